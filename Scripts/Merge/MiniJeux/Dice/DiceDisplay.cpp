/*
 * Builds the board as one list of squares in walking order and keeps the land pictures in step
 * with what the screen overlaps. PlaceItems has to run first, since the square lookups read the
 * list it fills. After each scroll CheckFondDansEcran loads and frees land, sharing the state in
 * fonds_ with ChargerNiveauStart. Portals and the arrow change only when the game asks for it.
 */
#include "Scripts/Merge/MiniJeux/Dice/DiceDisplay.h"

#include <algorithm>

#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CaseJeuOie, AsyncBehaviour) {
    REQUIRED(dalleRenderer);
    REQUIRED(groupGold);
    REQUIRED(groupJeton);
    REQUIRED(loup);
    REQUIRED(marteau);
    REQUIRED(doubleDe);
    REQUIRED(superCochon);
}
RECORD(InfoCaseOie) {
    FIELD(nbCases);
    FIELD(directionGauche);
}
DESCRIBE(NiveauOie, AsyncBehaviour) { REQUIRED(listInfos); }
DESCRIBE(PortailDice, AsyncBehaviour) {
    REQUIRED(_renderers);
    REQUIRED(parentEtoiles);
    FIELD(couleurEffet);
    FIELD(tintoEffet);
    FIELD(durationEffet);
}
DESCRIBE(DiceDisplay, AsyncBehaviour) {
    REQUIRED(casePrefab);
    REQUIRED(listePremierNiveauCasesOie);
    REQUIRED(_niveauOie);
    REQUIRED(fondsRenderer);
    REQUIRED(maxEcran);
    REQUIRED(minEcran);
    REQUIRED(parentCases);
    REQUIRED(portailsNiveau);
    REQUIRED(halo);
    REQUIRED(fleche);
    FIELD(degree);
    FIELD(tailleDebutNiveau);
    FIELD(tailleSocle);
}

// Squares

void CaseJeuOie::SetCaseAlt(TypeCaseDice typeCase) {
    using enum TypeCaseDice;
    // At most one group stays on; a type not listed here, such as Vide, leaves the square bare.
    for (auto& [groupe, type] : {std::pair(groupGold, GainGold), {groupJeton, GainJeton}, {loup, Loup}, {marteau, Marteau},
                                 {doubleDe, DoubleDe}, {superCochon, SuperMan}})
        groupe->SetActive(type == typeCase);
}

void CaseJeuOie::SetCaseDirection(bool directionGauche, bool isCoin) {
    _isCoin = isCoin;
    if (directionGauche == isCoin) return;  // after a corner the way climbs to the other side
    // The pictures are made for a way to the right: a left run mirrors them, a left corner does
    // not, since the way goes right after it. Each call multiplies by -1, so a second one on the
    // same square would undo the first.
    for (const Ref<SceneObject>& image : {marteau, doubleDe, superCochon}) image->SetLocalScale(image->LocalScale() * Vec3(-1, 1, 1));
}

void CaseJeuOie::SetOrdre(int ordre) { dalleRenderer->order = ordre; }

void DiceDisplay::PlaceItems() {
    for (size_t niveau = 0; niveau < _niveauOie.size(); ++niveau) {
        const bool dernier = niveau + 1 == _niveauOie.size();
        // The last level has no square placed by hand, so its first one follows straight on from
        // the level below.
        if (!dernier) listeCasesOie.push_back(listePremierNiveauCasesOie.at(niveau));
        bool premiere = niveau > 0 && !dernier;
        int ordre = 40;
        const auto& infos = _niveauOie[niveau]->listInfos;
        for (size_t i = 0; i < infos.size(); ++i)
            for (int posees = 1; posees <= infos[i].nbCases; ++posees) {
                // The last square of a run is a corner, save at the end of the level: runs of 5
                // and 4 turn at the 5th only.
                const bool isCoin = posees == infos[i].nbCases && i + 1 < infos.size();
                PoserCase(int(niveau), infos[i], isCoin, std::exchange(premiere, false) ? tailleDebutNiveau : 2 * tailleSocle, ordre--);
            }
    }
}

void DiceDisplay::PoserCase(int niveau, const InfoCaseOie& info, bool isCoin, float espacement, int ordre) {
    const SceneObject& precedente = listeCasesOie.back()->Object();
    // From an upright square, 60 degrees give a direction of 0.87 sideways and 0.5 up. The spacing
    // is in the parent's units, hence its world scale below.
    const Vec3 direction = Quat::AngleZ(info.directionGauche ? degree : -degree) * precedente.Up();
    Ref<CaseJeuOie> nouvelle = Scene::Copy(casePrefab.at(niveau), parentCases);
    nouvelle->SetCaseDirection(info.directionGauche, isCoin);
    nouvelle->SetOrdre(ordre);
    nouvelle->Object().SetActive(false);
    nouvelle->Object().SetPosition(precedente.Position() + direction * (espacement * parentCases->WorldScale().x));
    listeCasesOie.push_back(nouvelle);
}

void DiceDisplay::DisplayCasesStart() {
    for (int i = 0; i < CASES_PAR_NIVEAU; ++i) GetCase(i)->Object().SetActive(true);
}

Ref<CaseJeuOie> DiceDisplay::GetCaseLoup(int index) const { return listeCasesOie.at(std::clamp(index, 0, GetCountCases() - 1)); }

// Square 4 of level 2 is 4 + 21 * 2 = 46 on the whole board.
int DiceDisplay::GetIndexCochonPourLoup(int indexCochon) { return indexCochon + CASES_PAR_NIVEAU * ParamsMiniJeux::NiveauActu; }

int DiceDisplay::GetCaseLoupDepart(int indexCochon) const {
    // The search goes down from the pig to the first square under the lower edge, at the scroll of
    // this moment; if all are in view it ends at 0.
    int index = std::min(GetIndexCochonPourLoup(indexCochon), GetCountCases() - 1);
    while (index > 0 && GetCaseLoup(index)->Object().Position().y >= minEcran->Position().y) --index;
    return index;
}

// Ends of levels

void DiceDisplay::HidePortail(int niveau) {
    if (niveau < int(portailsNiveau.size())) portailsNiveau[niveau]->HidePortail();
}

Task<> DiceDisplay::AnimationPortails(int niveau) {
    if (niveau < int(portailsNiveau.size())) co_await portailsNiveau[niveau]->DisappearPortails();
}

void DiceDisplay::ChangeOrderLayerFleche(bool devantPortail) {
    halo->order = devantPortail ? 24 : 11;
    fleche->order = devantPortail ? 25 : 12;
}

void PortailDice::HidePortail() { Object().SetActive(false); }

Task<> PortailDice::DisappearPortails() {
    for (const Ref<SpriteRenderer>& image : _renderers) {
        image->color.a = 1;
        // The tints are not awaited; the delays below keep time with them. With a duration of 1
        // the stars show from 0.5 to 1.8 seconds and the whole takes 2.
        SpriteUtils::AnimeTint(image, couleurEffet, durationEffet, 0, tintoEffet);
    }
    co_await AsyncDelay(durationEffet / 2);
    parentEtoiles->SetActive(true);
    co_await AsyncDelay(durationEffet / 2);
    for (const Ref<SpriteRenderer>& image : _renderers) {
        SpriteUtils::AnimeTint(image, couleurEffet, durationEffet, tintoEffet, 0);
        Tweens::Fade(*image, 0, durationEffet).Ease(Easing::Linear);
    }
    co_await AsyncDelay(durationEffet * 0.8f);
    parentEtoiles->SetActive(false);
    co_await AsyncDelay(durationEffet * 0.2f);
}

// The land

Task<> DiceDisplay::ChargerNiveauStart(int niveau) {
    static constexpr struct { int premier, dernier; } FONDS[] = {{0, 2}, {1, 3}, {2, 3}, {3, 4}, {4, 5}, {4, 6}, {5, 6}, {6, 7}, {7, 8}, {7, 9}};
    const auto [premier, dernier] = FONDS[std::clamp(niveau, 0, 9)];
    fonds_.resize(fondsRenderer.size());
    std::vector<Task<>> charges;
    // Pictures already active are skipped, even while they are still loading; the others are all
    // started before the first is awaited.
    for (int i = premier; i <= dernier && i < int(fonds_.size()); ++i)
        if (!fonds_[i].actif) charges.push_back(ChargerFond(i));
    for (Task<>& charge : charges) co_await charge;
}

Task<> DiceDisplay::ChargerFond(int index) {
    fonds_[index].actif = true;
    const int demande = ++fonds_[index].demande;
    Shared<Sprite> image = co_await AtlasLoader::LoadImage("OieDecor_" + std::to_string(index));
    // If the picture left the screen while loading, the number has moved on: request 1 finds 2, or
    // 3 after a return, and its image is dropped.
    if (fonds_[index].demande == demande) fondsRenderer[index]->SetSprite(image);
}

void DiceDisplay::CheckFondDansEcran() {
    constexpr float DEMI_HAUTEUR = 20.48f;
    const float haut = maxEcran->Position().y, bas = minEcran->Position().y;
    fonds_.resize(fondsRenderer.size());
    for (int i = 0; i < int(fonds_.size()); ++i) {
        const SceneObject& fond = fondsRenderer[i]->Object();
        const float y = fond.Position().y, demi = DEMI_HAUTEUR * fond.WorldScale().x;
        // The picture's edges decide, not its centre: at scale 1 a centre at 25 reaches down to
        // 4.52 and so shows under an upper edge of 10.
        const bool visible = y - demi < haut && y + demi > bas;
        if (visible == fonds_[i].actif) continue;
        if (visible) {
            ChargerFond(i);
        } else {
            // The new number cancels a load under way, which would otherwise set the sprite again
            // after it was cleared.
            fonds_[i] = {false, fonds_[i].demande + 1};
            fondsRenderer[i]->SetSprite(nullptr);
        }
    }
}
