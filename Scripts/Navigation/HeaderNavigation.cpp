/*
 * Spreads the counters and the close or menu button over the width of the view, and can show a
 * title or a row of keys in their place. Preparer must run first, because it fills the two button
 * records that the other methods use. OnResize computes the layout and runs again when the token
 * counter or the presence of a button changes. It also places the two markers between which MajCle
 * lays out the keys.
 */
#include "Scripts/Navigation/HeaderNavigation.h"

#include <algorithm>

#include "Scripts/Caverne/ChasseAuTresorItemCle.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/Compteurs.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(HeaderNavigation, Component) {
    REQUIRED(GroupeJetons);
    REQUIRED(GroupeGold);
    REQUIRED(GroupeMedaille);
    REQUIRED(GroupeScalable);
    REQUIRED(parentConsommable);
    REQUIRED(Jetons);
    REQUIRED(Gold);
    REQUIRED(Medailles);
    REQUIRED(BoutonClose);
    REQUIRED(BoutonMenu);
    REQUIRED(BoutonCloseBtn);
    REQUIRED(BoutonMenuBtn);
    REQUIRED(texteHeader);
    REQUIRED(parentCles);
    REQUIRED(posMinCles);
    REQUIRED(posMaxCles);
    FIELD(SizeJetons);
    FIELD(SizeGold);
    FIELD(SizeBouton);
    FIELD(TailleModeLarge);
    FIELD(TailleMin);
    FIELD(PosModeLarge);
    FIELD(PosModeLarge1Compteur);
    FIELD(MaxSpacing);
    FIELD(MaxToAdd);
    FIELD(MaxToAdd1Compteur);
    FIELD(Scale1Compteur);
    FIELD(MaxEspaceCles);
    FIELD(TailleItemCle);
    FIELD(EspaceMaxCentrageCle);
    FIELD(PosYCles);
}

// The frame uses it while both are being created.
void HeaderNavigation::Preparer() {
    // The menu button starts as present and the close button as absent. The latter is scaled to 0
    // so that its first appearance grows from nothing.
    fermer = {BoutonClose, BoutonCloseBtn}, menu = {BoutonMenu, BoutonMenuBtn, true};
    BoutonClose->SetLocalScale(0);
    BoutonClose->SetActive(false);
    texteHeader->Object().SetActive(false);
}

void HeaderNavigation::InitCompteurs() { Jetons->Init(); }

void HeaderNavigation::ResetHeader() {
    Gold->DisplayAnimPiece(false);
    DisplayCle(false);
    DisplayTexte(false);
}

Vec3 HeaderNavigation::GetPosBouton() const { return BoutonMenu->Position(); }

// Laying out

void HeaderNavigation::Placer(SceneObject& groupe, Tween& deplacement, float x, bool anime, float delai) {
    // An older move would go on writing its own x, so it is stopped even when the new place is set
    // at once.
    deplacement.Kill();
    if (anime) deplacement = Tweens::MoveLocalX(groupe, x, 0.25f).Ease(Easing::Linear).Delay(delai);
    else groupe.SetLocalX(x);
}

// Narrow views with a token counter get a row with equal gaps; the others use fixed places. The
// vertical offset follows the safe top within limits: 5.2 gives -0.08, and 5.4 would give 0.12 but
// is held at 0.06.
void HeaderNavigation::OnResize(bool anime, float delai) {
    _OffsetCompteurs = Clamp(ResolutionUtils::SpriteTopSafe() - 5.28f, -0.15f, 0.06f);
    GroupeScalable->SetLocalY(_OffsetCompteurs);

    float w = ResolutionUtils::SpriteViewWidth(), scale = 1, scaleGold = 1;
    float plusJetons, plusGold, xJetons, xGold, xBouton, clesMin, clesMax;
    const bool bouton = fermer.present || menu.present;
    if (w < TailleModeLarge && HasCompteurJetons) {
        // Below TailleMin the row is laid out at that width and shrunk as a whole. With a minimum
        // of 5 and a view of 4, the scale is 0.8.
        if (w < TailleMin) scale = w / TailleMin, w = TailleMin;
        const float somme = SizeJetons + SizeGold + (bouton ? SizeBouton : 0);
        const float n = bouton ? 4 : 3;
        float plus = 0, ecart = (w - somme) / n;
        // Gaps beyond MaxSpacing are turned into longer counters, half each, up to MaxToAdd. For w
        // = 8, a sum of 5, 4 gaps, MaxSpacing 0.5 and MaxToAdd 0.3, the gap starts at 0.75, each
        // counter gains 0.3 and the gap ends at 0.6.
        if (ecart > MaxSpacing) {
            plus = std::min((w - n * MaxSpacing - somme) / 2, MaxToAdd);
            ecart = (w - somme - 2 * plus) / n;
        }
        plusJetons = plusGold = plus;
        // These are right ends, from which half of each lengthened counter is taken to find its
        // centre.
        const float finJetons = -w / 2 + ecart + SizeJetons + plus, finGold = finJetons + ecart + SizeGold + plus;
        xJetons = finJetons - (SizeJetons + plus) / 2;
        xGold = finGold - (SizeGold + plus) / 2;
        xBouton = finGold + ecart + SizeBouton / 2;
        clesMin = -w / 2, clesMax = finGold + ecart;
    } else {
        plusJetons = MaxToAdd, plusGold = HasCompteurJetons ? MaxToAdd : MaxToAdd1Compteur;
        xJetons = -PosModeLarge, xGold = HasCompteurJetons ? PosModeLarge : PosModeLarge1Compteur;
        xBouton = w / 2 - 0.5f;
        if (!HasCompteurJetons) scaleGold = Scale1Compteur;
        // The keys keep to 2.2 on either side of the middle, or less beside a button: with w = 4
        // they run from -1.9 to 1.5.
        clesMin = bouton ? std::max(0.1f - w / 2, -2.2f) : -2.2f, clesMax = bouton ? std::min(xBouton, 2.2f) : 2.2f;
    }
    GroupeScalable->SetLocalScale(scale);
    Jetons->SetAddSize(plusJetons);
    Gold->SetAddSize(plusGold), Medailles->SetAddSize(plusGold);
    GroupeGold->SetLocalScale(scaleGold), GroupeMedaille->SetLocalScale(scaleGold);

    Placer(*GroupeJetons, deplacementJetons, xJetons, anime, delai);
    Placer(*GroupeGold, deplacementGold, xGold, anime, delai);
    Placer(*GroupeMedaille, deplacementMedaille, xGold, anime, delai);
    // Both buttons share one place, so swapping them needs no new layout. When neither is present
    // they aren't moved, and a leaving button shrinks where it is.
    if (bouton)
        for (Bouton* b : {&fermer, &menu}) Placer(*b->groupe, b->deplacement, xBouton, anime, delai);
    posMinCles->SetLocalX(clesMin), posMaxCles->SetLocalX(clesMax);
    // Multiplying by scale gives back the real width of the view: 5 at 0.8 is 4, which leaves 3.5
    // for the text.
    texteHeader->box.x = w * scale - 0.5f;
}

void HeaderNavigation::SetAfficheCompteurJetons(bool affiche) {
    if (HasCompteurJetons == affiche) return;
    HasCompteurJetons = affiche;
    Jetons->Object().SetActive(affiche);
    OnResize(false);
}

// The buttons

void HeaderNavigation::MajAfficheBoutons(bool close, bool montreMenu, bool anime) {
    // As long as the move in Placer, so a new button starts to grow when the counters have
    // arrived.
    constexpr float ATTENTE = 0.25f;
    montreMenu = montreMenu && !close;
    const bool avant = fermer.present || menu.present, apres = close || montreMenu;
    // The counters make room before a button comes, and take the room after it has gone. Of two buttons the old one goes first.
    const float delai = avant == apres ? ATTENTE : avant ? 0 : ATTENTE;
    // Going from menu to close, the menu shrinks at once and the close button grows after 0.25
    // seconds.
    Montrer(fermer, menu, close, anime, avant == apres && !close ? 0 : delai);
    Montrer(menu, fermer, montreMenu, anime, avant == apres && !montreMenu ? 0 : delai);
    // This must follow both Montrer calls, since OnResize reads the present flags they set.
    if (avant != apres) OnResize(anime, avant ? ATTENTE : 0);
}

// The flag holds the state asked for, not the one on screen, so repeating a request during the
// animation changes nothing. The other button stops taking clicks when this one comes, and this
// one takes them only once it is fully shown.
void HeaderNavigation::Montrer(Bouton& bouton, Bouton& autre, bool present, bool anime, float delai) {
    if (bouton.present == present) return;
    bouton.present = present;
    bouton.taille.Kill();
    if (present) autre.btn->DisableCollider();
    SceneObject& object = *bouton.groupe;
    if (!anime) {
        object.SetLocalScale(present ? 1 : 0);
        object.SetActive(present);
        if (present) bouton.btn->EnableCollider();
        return;
    }
    if (present) object.SetActive(true);
    bouton.btn->DisableCollider();
    bouton.taille = Tweens::Scale(object, present ? 1 : 0, 0.3f).Ease(present ? Easing::OutBack : Easing::InBack).Delay(delai);
    bouton.taille.OnEnd({this, [&bouton, present] {
        if (present) bouton.btn->EnableCollider();
        else bouton.groupe->SetActive(false);
    }});
}

// In place of the counters

void HeaderNavigation::DisplayTexte(bool active, const std::string& texte) {
    texteHeader->Object().SetActive(active);
    if (active) texteHeader->SetText(texte);
    parentConsommable->SetActive(!active);
    // An absent button is skipped, or the end of the title would bring it back.
    for (Bouton* bouton : {&fermer, &menu})
        if (bouton->present) bouton->groupe->SetActive(!active);
}

// The fade plays only on a real change, but showing the keys again rebuilds them. Assets are
// unloaded only if there were keys to remove, so a plain reset doesn't cost that.
void HeaderNavigation::DisplayCle(bool active) {
    if (parentCles->IsActive() != active) Fondu::Enchainer(Object());
    parentCles->SetActive(active);
    parentConsommable->SetActive(!active);
    if (active) return MajCle();
    if (itemsCle.empty()) return;
    ViderCles();
    GameController::UnloadUnusedAssets(false, 0);
}

void HeaderNavigation::ViderCles() {
    for (const auto& item : itemsCle) Scene::Destroy(Ref<SceneObject>(item->Object()));
    itemsCle.clear();
}

void HeaderNavigation::MajCle() {
    ViderCles();
    Texte::Textes nombres;
    for (int type = 0; type < ParamsCollections::nb_type_cles && type <= ModelTresor::type_cle_max; ++type) {
        int nb = ModelCollections::GetNbCle(type);
        // A negative count leaves the type out, while a count of 0 is still shown.
        if (nb < 0) continue;
        auto item = Templates::Instantiate<ChasseAuTresorItemCle>("HeaderCles", parentCles);
        if (!item) return;
        item->Init(nb, type, SortingLayer::HUD);
        itemsCle.push_back(item);
        nombres.push_back(item->GetText());
    }
    if (itemsCle.empty()) return;
    Texte::FitTextsSize(nombres);

    const float n = float(itemsCle.size()), min = posMinCles->LocalPosition().x;
    const float place = (posMaxCles->Position() - posMinCles->Position()).Length();
    // The gaps are equal, ends included. With 4.4 of room and 3 keys of 0.8, each is 0.5.
    float ecart = (place - TailleItemCle * n) / (n + 1), x = min + ecart;
    if (ecart > MaxEspaceCles) {
        ecart = MaxEspaceCles;
        const float rangee = TailleItemCle * n + ecart * (n - 1);
        // With gaps capped at 0.3, that row is 3 long and leaves 1.4. If this exceeds
        // EspaceMaxCentrageCle the row is centred on the parent's zero, starting at -1.5;
        // otherwise it is centred between the markers.
        x = place - rangee > EspaceMaxCentrageCle ? -rangee / 2 : min + (place - rangee) / 2;
    }
    for (const auto& item : itemsCle) {
        item->Object().SetLocalPosition({x, PosYCles, posMinCles->LocalPosition().z});
        x += TailleItemCle + ecart;
    }
}
