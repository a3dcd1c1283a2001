/*
 * Opens, fills and closes the pop-ups about trades, with one entry per sort in a table that
 * Ouvrir, Created and Destroyed share. Ouvrir copies a template, the copy's Created puts itself in
 * the table, the caller's init fills it, and only then does it slide in. Close goes the other way:
 * the buttons leave, the pop-up slides out, _OnClose is called, and the object is destroyed unless
 * that call has opened it again. The helpers at the end place the buttons, cards and friends for
 * the pop-ups that derive from this one.
 */
#include "Scripts/Collections/PopupTroc.h"

#include <array>

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PopupTroc, PopupCoulissant) { FIELD(BoutonClose); }

// Indexed by PopupTroc::Sorte, so the rows must stand in the order of that enum. The last one
// starts from -7 where the others start from 7, so it comes from the opposite side.
static constexpr struct {
    const char *modele, *overlay;
    bool demandeMaj;  // the lists of trades are asked for first, at most once a minute
    float depart;     // where it slides in from
} SORTES[] = {
    {"Popups/PopupCreerTroc", "PopupCreerTroc", true, 7},
    {"Popups/PopupTrocAEnvoye", "PopupTrocAEnvoye", false, 7},
    {"Popups/PopupTrocsEnvoyes", "popupTrocsEnvoyes", true, 7},
    {"Popups/PopupTrocDemande", "PopupTrocDemande", false, 7},
    {"Popups/PopupTrocReussi", "PopupTrocReussi", false, -7},
};

static std::array<Ref<PopupTroc>, PopupTroc::NB_SORTES> actus = AtLoad(actus);
// True while Ouvrir runs for that sort. It stops a second opening, and it tells Created that the
// new object was asked for.
static std::array<bool, PopupTroc::NB_SORTES> charge = AtLoad(charge);
static CancelSource ouvertures = AtLoad(ouvertures);
PROGRAM_LOAD(PopupTroc) { StaticManager::AddResetStaticAction(&Trocs::DestroyPopups); }

PopupTroc::PopupTroc(Sorte sorte) : sorte(sorte) {
    voile = 0.85f;
    depart = SORTES[sorte].depart;
}

// Coming

/// No other one of this sort begins to open, and the screen takes no touch.
struct PopupTroc::Ouverture {
    Sorte sorte;
    CouvreEcran couvre;
    // The flag follows the life of this object, so each co_return of Ouvrir lowers it again
    // without a line of its own.
    explicit Ouverture(Sorte sorte) : sorte(sorte), couvre(SORTES[sorte].overlay, 0.3f, false) { charge[sorte] = true; }
    ~Ouverture() { charge[sorte] = false; }
};

Task<> PopupTroc::Ouvrir(Sorte sorte, Action<> onClose, Action<Ref<PopupTroc>> init) {
    Ref<PopupTroc>& actu = actus[sorte];
    if (charge[sorte] || (actu && actu->etat == Etat::Ouvert)) co_return;
    // One that is sliding out can't be taken back, so the table lets go of it and a new copy is
    // made. One that is Dehors stays in the table and is filled again without a copy.
    if (actu && actu->etat == Etat::SeFerme) actu = {};
    const CancelToken token(ouvertures);
    const Ouverture ouverture(sorte);
    Signal aJour;
    // Asked for before the template loads, so that the two waits overlap.
    if (SORTES[sorte].demandeMaj) ActionsCollections::MajCollections(aJour, false, false);
    if (!actu) {
        const Ref<SceneObject> modele = co_await Templates::LoadAsync(SORTES[sorte].modele);
        co_await NextFrame().With(token);
        // The result isn't kept here: Created writes the copy into actus, and actu is a reference
        // to that entry.
        Scene::Copy(modele);
        if (SORTES[sorte].demandeMaj) co_await Until(aJour).With(token);
    }
    // Nothing stands in the table, so there is nothing to fill; the caller still gets its onClose
    // and can go on.
    if (!actu) co_return onClose();
    PopupTroc& popup = *actu;
    // Set before init, because Close does nothing in any other state and init may want to close at
    // once.
    popup.etat = Etat::Ouvert;
    popup._OnClose = onClose;
    init(actu);
    if (popup.etat != Etat::Ouvert) co_return;
    SFXManager::PlayFX(CommonSFX::ApparitionPopup);
    popup.Entrer();
}

void PopupTroc::Created() {
    // Refuses an object that Ouvrir did not ask for.
    if (!charge[sorte]) return Scene::Destroy(Ref<SceneObject>(Object()));
    actus[sorte] = this;
    Overlay->SetAlpha(0);
    LePopup->SetLocalPosition({HORS_ECRAN, 0, -0.5f});
}

void PopupTroc::Started() { SuivreEcran(); }  // it slides in once it is filled

// Going

void PopupTroc::FermerPopup(Sorte sorte) {
    if (const Ref<PopupTroc> popup = actus[sorte]) popup->Close();
}

Task<> PopupTroc::Close() {
    if (etat != Etat::Ouvert) co_return;
    etat = Etat::SeFerme;
    Cacher();
    co_await Partir();
    Parti();
    // Ouvrir reuses a pop-up in this state and sets it to Ouvert, which is how the test below
    // knows that it must not be destroyed.
    etat = Etat::Dehors;
    // Emptied before the call, not after, so that an _OnClose set by a new opening during the call
    // is kept.
    std::exchange(_OnClose, {})();
    if (etat == Etat::Dehors) Scene::Destroy(Ref<SceneObject>(Object()));
}

Task<> PopupTroc::Relire() {
    Demander("MajEchanges");
    Signal aJour;
    ActionsCollections::MajCollections(aJour, true, false);
    co_await Until(aJour);
    Repondu();
}
Task<> PopupTroc::FermerPerime() {
    co_await Relire();
    Close();
}

void PopupTroc::Cacher() {
    Navigation::DisplayBoutonCommun(false, false);
    if (BoutonClose) HideBtnClose();
}

void PopupTroc::Destroyed() {
    // A newer pop-up of the same sort may have taken the entry while this one slid out; it must
    // not be wiped.
    if (actus[sorte] == Ref<PopupTroc>(this)) actus[sorte] = {};
    demande.reset();
    ControllerChargement::ClearAllLoadedImages();
    PopupCoulissant::Destroyed();
}

void Trocs::DestroyPopups() {
    // Openings that still wait are cancelled first, so that they don't go on after the pop-ups are
    // gone. The fresh source serves the openings that come later.
    std::exchange(ouvertures, {}).Cancel();
    for (const Ref<PopupTroc>& popup : Scene::FindAll<PopupTroc>()) Scene::Destroy(Ref<SceneObject>(popup->Object()));
}

// Buttons

void PopupTroc::Display(BoutonSprite& bouton, bool active, const Taille& taille) {
    if (active) bouton.Surgir(taille.repos, taille.apparait);
    else bouton.Rentrer(taille.disparait);
}

constexpr PopupTroc::Taille PopupTroc::CLOSE{0.96f, 0.35f, 0.25f};

void PopupTroc::PreparerClose() {
    BoutonClose->DisableCollider();
    BoutonClose->DisableColliderAndSetScale(CLOSE.repos, 0);
    BoutonClose->action = {this, &PopupTroc::Close};
}
void PopupTroc::DisplayBtnClose(const Ref<SceneObject>& place) {
    BoutonClose->Object().SetPosition(place->Position());
    Display(*BoutonClose, true, CLOSE);
}
void PopupTroc::HideBtnClose() { Display(*BoutonClose, false, CLOSE); }

void PopupTroc::ProposerCommun(int texte, const Action<>& action, CouleurTextClignote couleur) {
    Navigation::SetActionsBoutonCommun(action);
    Navigation::DisplayBoutonCommun(true, false);
    Navigation::SetBonDisplayBoutonCommun(ModelTexte::GetTexte(texte), couleur, false);
}

// Goes through ProposerCommun first, which sets the action and the text, and then marks the button
// as one that closes.
void PopupTroc::ProposerFermer(int texte) {
    ProposerCommun(texte, {this, &PopupTroc::Close}, CouleurTextClignote::Jaune);
    Navigation::BoutonCommunFerme();
}

// What they show

void PopupTroc::MontrerCarte(ItemGrilleCollection& carte, int id, int nb) {
    carte.DesactiveCollider();
    carte.Init(ParamsCollections::GetInfosCartePuzzle(id).first, id, nb, 10, true, false, false);
    carte.ActiveSortingGroup();
}

void PopupTroc::MontrerAmi(ItemClassement& place, const std::shared_ptr<ModelAmi>& ami, const Action<>& onAfficheProfil,
                           const Action<>& onCloseProfil) {
    place.Object().SetActive(bool(ami));
    if (ami) place.Init(ami->Rang, ami, false, onAfficheProfil, onCloseProfil);
}
