// Keys: collected from full albums, and forged.

#include <fmt/format.h>

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Collections/AnimUpgradeCle.h"
#include "Scripts/Collections/GrilleCollection.h"
#include "Scripts/Collections/ListTypeCle.h"
#include "Scripts/Collections/ParentPuzzles.h"
#include "Scripts/Collections/RecompensePuzzle.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/EnumNames.h"
#include "engine/scene/Scene.h"

// A full album gives its keys

void Vue_Collections::ActionRecolterRecompense() {
    ScreenLoader::ShowOverlay("RecolterPuzzle", 0.3f);
    CacheBulleCochon();
    parentPuzzles->ActiveSwipe(false);
    Navigation::CacheBoutonCentral(true);
    // Set before the request, as two others rely on it: ForceRecoltePuzzle then leaves the hand
    // hidden, and LivrerCle sends the keys to the shelf. OnCompleteRecolte clears it.
    gainRecompenseUseDirect = true;
    ActionsCollections::RecolterPuzzle(parentPuzzles->idGrilleActu, {this, &Vue_Collections::OnCompleterRecolterRecompense});
}

void Vue_Collections::OnCompleterRecolterRecompense(ResultatRecolterPuzzle resultat, Listes cleRecolte) {
    // The name must match the one given to ShowOverlay, and the overlay goes whatever the result
    // is.
    ScreenLoader::HideOverlay("RecolterPuzzle");
    switch (resultat) {
        case ResultatRecolterPuzzle::OK: RecolterCles(cleRecolte); break;
        case ResultatRecolterPuzzle::NON_COLLECTABLE:
            AffichageTexte::AfficheMessageErreur(932);
            AbandonnerRecolte();
            break;
        default: ComportementErreurs::ResetGameFromError(fmt::format("erreur RecolterPuzzle: {}", EnumName(resultat)));
    }
}

Task<> Vue_Collections::AbandonnerRecolte() {
    Signal aJour;
    ActionsCollections::MajCollections(aJour, true, false);  // or the same album would be offered for ever
    co_await Until(aJour);
    // A refusal ends like a success, which also clears gainRecompenseUseDirect, gives swiping back
    // and renews the offer.
    OnCompleteRecolte();
}

Task<> Vue_Collections::RecolterCles(Listes cles) {
    // Tied to the scope of the coroutine: clicks stay held through the flights and
    // OnCompleteRecolte, and are released when it ends.
    const RetientClics vole(*this);
    const Ref<RecompensePuzzle> recompense = parentPuzzles->GetPuzzle(parentPuzzles->idGrilleActu)->GetRecompensePuzzle();
    // The keys start from where the album shows them, at the same size, and HideCle is called with
    // the index of the one that leaves, so that it isn't seen twice.
    const VolCles vol = co_await EmpilerCles(cles, {recompense->GetCleRecompense(), recompense->GetScaleCleRecompense(), false,
                                                    {&*recompense, &RecompensePuzzle::HideCle}});
    co_await AsyncDelay(0.3f);
    parentPuzzles->MajPuzzleActu();
    co_await LivrerCles(cles, vol, false);
    OnCompleteRecolte();
}

void Vue_Collections::OnCompleteRecolte() {
    Fondu::Enchainer(*supportCle);
    AfficherListeItemCle();
    // Must be cleared before SetBoutonAchat: if another album is full, ForceRecoltePuzzle reads
    // this flag to decide whether to show the hand.
    gainRecompenseUseDirect = false;
    parentPuzzles->ActiveSwipe(true);
    parentPuzzles->MajPuzzles(false);
    parentPuzzles->MajPastilleRecolte();
    SetBoutonAchat(false);
}

// Keys are forged, while the server is asked

void Vue_Collections::UpgradeCle(int type, int modele) {
    ScreenLoader::ShowOverlay(true, "UpgradeCle", true, true, 0.3f);
    // What there was before: the answer may come first
    previousModelesUpgrade.clear();
    // Forging makes keys of the next type, so forging type 1 records the counts of type 2, one per
    // model. OpenTypeCle later receives them as the counts from before.
    for (int m = 0; m < ParamsCollections::GetNbModele(type + 1); ++m)
        previousModelesUpgrade.push_back(ModelCollections::GetNbCle(type + 1, m));
    if (ActionsCollections::UpgradeCle(type, modele, {this, &Vue_Collections::OnCompleteDemandeUpgrade})) UpgradeUneCleAttente(type, modele);
}

void Vue_Collections::UpgradeUneCleAttente(int type, int modele) {
    BoutonSprite::ClearAutoriseClic();
    // A member because the hold outlives this method: the coroutine that handles the answer moves
    // it into a local and so releases it at its own end.
    forge = std::make_unique<RetientClics>(*this);
    Navigation::DisplayBoutonCommun(false, false);
    Navigation::MasquerFooter(true);
    _animUpgradeCle->Object().SetActive(true);
    _animUpgradeCle->PlayAnimationAttente(type, modele, listTypeCle->GetTransformCle(type, modele));
}

void Vue_Collections::OnCompleteDemandeUpgrade(ResultatUpgradeCle resultat, Listes cleUpgrade) {
    switch (resultat) {
        case ResultatUpgradeCle::OK: UpgradeUneCleRetour(cleUpgrade); break;
        case ResultatUpgradeCle::PAS_ASSEZ_DE_CLE:
        case ResultatUpgradeCle::NIV_MAX:
            AffichageTexte::AfficheMessageErreur(resultat == ResultatUpgradeCle::NIV_MAX ? 470 : 471);
            AbandonnerForge();
            break;
        default: ComportementErreurs::ResetGameFromError(fmt::format("erreur inconnue sur l'upgrade de clé {}", EnumName(resultat)));
    }
    ScreenLoader::HideOverlay("UpgradeCle");
}

Task<> Vue_Collections::AbandonnerForge() {
    const auto clics = std::move(forge);
    Signal aJour;
    // Asked for before the animation is waited on, so that the two waits overlap; the signal is
    // awaited further down.
    ActionsCollections::MajCollections(aJour, true, false);  // the server knows of other keys
    // The animation may not have been started. If it has, it must reach canUpgrade before it can
    // be sent away.
    if (_animUpgradeCle->Object().IsActive()) {
        while (!_animUpgradeCle->canUpgrade) co_await WaitForNextFrame();
        _animUpgradeCle->Disparition();
    }
    co_await Until(aJour);
    OnCompleteUpgrade();
}

Task<> Vue_Collections::UpgradeUneCleRetour(Listes cleUpgrade) {
    // The answer can come before the waiting animation is ready, hence the check once a frame
    // below.
    const auto clics = std::move(forge);
    while (!_animUpgradeCle->canUpgrade) co_await WaitForNextFrame();
    // Opens the list, or closes it for the shelf, before the keys take off, because LivrerCle
    // looks for its target in one of the two.
    AfficherListeCleAnim(cleUpgrade);
    co_await _animUpgradeCle->PlayAnimationRetour(cleUpgrade);
    const Ref<SceneObject> place = _animUpgradeCle->GetTrCle();
    const VolCles vol = co_await EmpilerCles(cleUpgrade, {{place->Position()}, place->WorldScale().x, true,
                                                          {&*_animUpgradeCle, &AnimUpgradeCle::CacherNouvelle}});
    _animUpgradeCle->Disparition();
    co_await LivrerCles(cleUpgrade, vol, true);
    OnCompleteUpgrade();
}

/// Into the list of their type, or onto the shelf when nothing can be forged of them.
void Vue_Collections::AfficherListeCleAnim(const Listes& cles) {
    // The lists are indexed by type and the first that isn't empty names the type won; without
    // one, nothing is opened or closed.
    const auto gagnees = std::find_if(cles.begin(), cles.end(), [](const auto& modeles) { return !modeles.empty(); });
    if (gagnees == cles.end()) return;
    const int type = int(gagnees - cles.begin());
    // With 4 types, keys of type 3 are the last and go to the shelf, while keys of type 2 open
    // their list.
    gainRecompenseUseDirect = type + 1 == ParamsCollections::nb_type_cles;
    if (gainRecompenseUseDirect) OnCloseTypeCleAnimUpgrade();
    else OpenTypeCle(type, previousModelesUpgrade);
}

void Vue_Collections::OnCompleteUpgrade() {
    AfficherListeItemCle();
    // Reads the flag and clears it in one step. In the shelf case the list is already closed, so
    // what remains of OnCloseTypeCle is done here.
    if (std::exchange(gainRecompenseUseDirect, false)) {
        parentPuzzles->ActiveSwipe(true);
        Navigation::AfficherFooter(true, false, true);
        SetBoutonAchat(false);
    } else {
        // The list stays open for more forging. A refused request comes this way too, with the
        // flag still false.
        listTypeCle->MajListe({}, false);
        listTypeCle->AfficherBouton();
        listTypeCle->RendreForge();
    }
}
