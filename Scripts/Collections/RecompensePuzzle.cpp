/*
 * Shows the reward of an album as a row of keys, with a button that pays tokens for another
 * picture on them. InitRecompense stores the album and wires the button, then MajRecompense reads
 * the current reward, rebuilds the row if the number of keys has changed and decides whether the
 * button is shown. A press goes through OnChangeMotif to the server action and comes back in
 * OnCompleteChangeMotif, which on success runs MajRecompense again with its animation. The counter
 * maj is shared by overlapping refreshes, so that an older one stops after its next wait.
 */
#include "Scripts/Collections/RecompensePuzzle.h"

#include <fmt/format.h>

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(RecompensePuzzle, AsyncBehaviour) {
    REQUIRED(parentRecompenses);
    REQUIRED(txtRecompenses);
    REQUIRED(posxMin);
    REQUIRED(posxMax);
    REQUIRED(cle);
    REQUIRED(btnChangeMotif);
    FIELD(scaleCle);
}

// Must come before MajRecompense, which reads afficheBtnChangeMotif. The button later works with
// the album stored here, not with the one given to MajRecompense, so both calls need the same
// number.
void RecompensePuzzle::InitRecompense(int numPuzzle, bool ChangerMotifRecompense) {
    _numPuzzle = numPuzzle;
    afficheBtnChangeMotif = ChangerMotifRecompense;
    btnChangeMotif->action = {this, &RecompensePuzzle::OnChangeMotif};
}

Task<> RecompensePuzzle::MajRecompense(int numPuzzle, bool animChangeMotif) {
    const int celleCi = ++maj;
    const auto [type, modele, nombre] = ModelCollections::GetRewardPuzzle(numPuzzle);
    txtRecompenses->SetText(ModelTexte::GetTexte(nombre <= 1 ? 1289 : 1290));
    // Keys are reused while their number stays the same, so a change of picture alone destroys
    // nothing.
    if (int(listCle.size()) != nombre) CreerCles(nombre);
    for (int i = 0; i < nombre; ++i) {
        const Ref<AnimCleOffre> une = listCle[i];
        une->Object().SetLocalScale(scaleCle);
        // A reused key may have been switched off by HideCle.
        une->Object().SetActive(true);
        une->InitCle(type, modele, 10, false, true);
        une->SetSortingGroup(SortingLayer::Machine);
        if (!animChangeMotif) continue;
        co_await AsyncDelay(0.2f);
        // A newer refresh may have rebuilt listCle with fewer keys during the wait, so going on
        // with this index could leave the list. The newer one also takes care of the button.
        if (celleCi != maj) co_return;
    }

    btnChangeMotif->SetText(Texte::Replace(ModelTexte::GetTexte(54), {"{nbJetons}"},
                                           {Texte::ToTextJetonWithSprite(ParamsCollections::GetCoutChangementMotif(numPuzzle))}));
    // The button needs the caller's consent, a key type with icons that is not the highest one
    // reached, and an album that is not yet ready to collect.
    const bool affiche = afficheBtnChangeMotif && ParamsCollections::TypeHasIcon(type) && type != ModelTresor::type_cle_max &&
                         !ModelCollections::IsPuzzleCollectable(numPuzzle);
    btnChangeMotif->ReactiveBouton();
    btnChangeMotif->Object().SetActive(affiche);
    parentRecompenses->SetLocalX(affiche ? -1.11f : 0);
}

void RecompensePuzzle::CreerCles(int nombre) {
    for (const auto& une : listCle) Scene::Destroy(Ref<SceneObject>(une->Object()));
    listCle.clear();
    for (int i = 0; i < nombre; ++i) listCle.push_back(Scene::Copy(cle, parentRecompenses));
    PlacerCles();
}

void RecompensePuzzle::PlacerCles() {
    const Vec3 debut = posxMin->LocalPosition(), fin = posxMax->LocalPosition();
    for (size_t i = 0; i < listCle.size(); ++i) {
        // The row is spread with equal gaps that also count at both ends: three keys stand at 1/4,
        // 2/4 and 3/4 of the way, a single key at 1/2.
        const Vec3 place = Lerp(debut, fin, float(i + 1) / float(listCle.size() + 1));
        listCle[i]->Object().SetLocalPosition({place.x, place.y, 0});
    }
}

// Another motif

void RecompensePuzzle::OnChangeMotif() {
    // The overlay stays until OnCompleteChangeMotif hides it by the same name.
    ScreenLoader::ShowOverlay("ChangerMotifPuzzle", 0.3f);
    ActionsCollections::ChangerMotifPuzzle(_numPuzzle, {this, &RecompensePuzzle::OnCompleteChangeMotif});
}

void RecompensePuzzle::OnCompleteChangeMotif(ResultatChangementMotif resultat) {
    ScreenLoader::HideOverlay("ChangerMotifPuzzle");
    switch (resultat) {
        case ResultatChangementMotif::OK:
            // Blocked while the keys change one by one; MajRecompense reactivates it at its end.
            btnChangeMotif->DesactiveBouton(false);
            ConsommableCommun::AnimationTxtJeton(-1, 0.3f);
            MajRecompense(_numPuzzle, true);
            break;
        case ResultatChangementMotif::PAS_ASSEZ_JETONS:
            // Passes only the shortfall: a cost of 5 with 3 tokens held gives 2.
            Abs_vue::PasAssezJeton(ParamsCollections::GetCoutChangementMotif(_numPuzzle) - ModelJoueur::jetonsTotal());
            break;
        case ResultatChangementMotif::PUZZLE_COLLECTABLE: AffichageTexte::AfficheMessage(1283); break;
        default: ComportementErreurs::ResetGameFromError(fmt::format("erreur ChangerMotifPuzzle: {}", EnumName(resultat)));
    }
}

void RecompensePuzzle::ActiveBtnChangeMotif(bool active) {
    if (active) btnChangeMotif->ReactiveBouton();
    else btnChangeMotif->DesactiveBouton(false);
}

// For the keys that fly away

std::vector<Vec3> RecompensePuzzle::GetCleRecompense() const {
    // In the order of listCle, so place i belongs to the key that HideCle(i) hides.
    std::vector<Vec3> places;
    for (const auto& une : listCle) places.push_back(une->Object().Position());
    return places;
}
// Each key gets the same scaleCle under one parent, so the first speaks for the row. With no key,
// the local scale is returned instead of a world scale.
float RecompensePuzzle::GetScaleCleRecompense() const { return listCle.empty() ? scaleCle : listCle[0]->Object().WorldScale().x; }
void RecompensePuzzle::HideCle(int index) {
    if (index < int(listCle.size())) listCle[index]->Object().SetActive(false);
}
