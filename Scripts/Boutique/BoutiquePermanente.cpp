/*
 * Opens and closes the shop and guards what it holds of the rest of the game while it is up.
 * Opening first asks the server for the offers, then creates the object. Started lays it out,
 * scrolls to a section and slides it in, and the end of that slide picks tutorial, review pop-ups
 * or mascot. Closing passes through Retenir, which may ask the player to stay, then Fermer, which
 * undoes what Started did to the header, footer and view. Destroyed releases what is left, so a
 * shop destroyed without Fermer holds nothing back either.
 */
#include "Scripts/Boutique/BoutiquePermanente.h"

#include <optional>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Boutique/CarteBoutique.h"
#include "Scripts/Boutique/Gratuit/EspaceJetonsGratuit.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Boutique/PopupSortieBoutique.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/RoundedRectMask.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// The code below uses these references without testing them for null. The three delays have
// defaults in the header: 1.5, 3 and 6.
DESCRIBE(BoutiquePermanente, AsyncBehaviour) {
    REQUIRED(contenu);
    REQUIRED(panneau);
    REQUIRED(entete);
    REQUIRED(pied);
    REQUIRED(liste);
    REQUIRED(masque);
    REQUIRED(auvent);
    REQUIRED(sprauvent);
    REQUIRED(titreBanniere);
    REQUIRED(cochon);
    REQUIRED(bulleParler);
    REQUIRED(maskTuto);
    REQUIRED(maskTutoTarget);
    REQUIRED(espaceJetonsGratuit);
    FIELD(tpsAttenteMultipleDialogue);
    FIELD(tpsAttenteFinDialogue);
    FIELD(tpsNextDialogue);
}

static Ref<BoutiquePermanente> instance = AtLoad(instance);
static bool ouvre = AtLoad(ouvre);  // it waits for the offers
static std::optional<RetientPopups> retient;

static constexpr float HORS_ECRAN = 11;

// The abrupt way out: no slide and no onCloseBoutique. Clearing ouvre makes a server answer that
// is still on its way open nothing.
static void Detruire() {
    ouvre = false;
    retient.reset();
    if (instance) Scene::Destroy(&instance->Object());
}
PROGRAM_LOAD(BoutiquePermanente) {
    // Unlike the two statics above, retient has no AtLoad, so it is emptied by hand.
    retient.reset();
    StaticManager::AddResetStaticAction(&Detruire);
}

// During the slide out instance still exists but isOpen is already false: the shop then counts as
// closed, though AfficherBoutique still refuses to open another.
bool BoutiquePermanente::IsOpen() { return instance && instance->isOpen; }
void BoutiquePermanente::MontrerJetons() {
    if (IsOpen() && !instance->modeTuto) instance->Defiler(TypeAchatBoutique::Jetons, true);
}

// Opening

void BoutiquePermanente::AfficherBoutique(bool onVuePusher, const Action<>& onCloseBoutique, TypeAchatBoutique typeAchatBoutique,
                                          const Action<>& onAffichedBoutique) {
    if (ouvre || instance) return;
    ouvre = true;
    auto attente = std::make_shared<CouvreEcran>("loadboutique", 0.3f, false);
    // Whatever the answer: then the offers are those that were known.
    ActionsBoutique::MajBoutique(Unowned{[=](bool) mutable {
        // The callback shares ownership of the cover, which therefore stays up until the answer
        // comes.
        attente.reset();
        if (!std::exchange(ouvre, false)) return;
        PopupManager::OnBoutiqueAffiche();
        retient.emplace("AfficherBoutique");
        instance = Templates::Instantiate<BoutiquePermanente>("Vues/BoutiquePermanente");
        if (!instance) {
            retient.reset();
            return onCloseBoutique();
        }
        // Started reads onVuePusher and demandee, so they must be set before it runs.
        instance->onVuePusher = onVuePusher;
        instance->_onCloseBoutique = onCloseBoutique;
        instance->demandee = typeAchatBoutique;
        instance->isOpen = true;
        onAffichedBoutique();
    }}, false, true);
}

void BoutiquePermanente::Started() {
    constexpr int COMPLETE = 2;
    modeTuto = ModelPrincipal::EtatBoutique != COMPLETE;
    // Taken before the lines below change the header; Fermer runs it once to put things back.
    retablirEntete = Navigation::GetResetHeaderFunction(true);
    Navigation::AfficherHeader(true, true);
    Navigation::ModeBoutonClose(&BoutiquePermanente::FermerBoutique, true, true);
    Navigation::AfficherBoutonHeader(true);
    // Remembers whether there was a footer to hide, so that Fermer does not show one that was not
    // there.
    avaitPied = Navigation::MasquerFooter(true);
    if (ModelJoueur::medailles >= 0 && !modeTuto) {
        ConsommableCommun::DisplayCompteurMedaille(true);
        ConsommableCommun::UpdateStaticTextMedaille(-1);
    }
    MainTuto::HideMain();
    Vue_CoinPusher::StaticActiveDetectInactive(false);
    // Sizes come before content, and both before Defiler: PlaceDe needs the visible height from
    // Echelle as well as the places and cards of the sections.
    Echelle();
    Remplir();
    const bool promo = ModelAchatPromos::PromoEnCours();
    if (promo && !modeTuto) PreferencesJoueur::LastPopupPromo = ModelAchatPromos::HeureFinPromo;  // no badge tells of it any more
    const bool automatique = demandee == TypeAchatBoutique::Neutre;
    // Neutre lets the shop choose. Over the home screen, enough tokens lead to the balls,
    // otherwise a running promotion comes first, otherwise the tokens. Opened from elsewhere it
    // shows the tokens even during a promotion, and the tutorial takes the balls in both cases.
    if (automatique)
        demandee = modeTuto || (onVuePusher && ModelAchatBilles::AssezDeJetonsPourAchat()) ? TypeAchatBoutique::Billes
                   : onVuePusher && promo                                                  ? TypeAchatBoutique::Promos
                                                                                           : TypeAchatBoutique::Jetons;
    Defiler(demandee, false);
    SuivreDefilement();
    // The first SuivreDefilement goes from section -1 to a real one and so asks for a comment. It
    // is dropped here because the end of the slide decides what the mascot says.
    aCommenter = false;
    SFXManager::PlayFX(CommonSFX::ApparitionPopup);
    Object().SetX(HORS_ECRAN);
    constexpr float DUREE = 0.3f;
    RetenirDoigtHatif(DUREE);
    Tweens::MoveX(Object(), 0, DUREE).Ease(Easing::OutBack, 0.6f).OnEnd({this, [this, promo, automatique] {
        // The player may have closed during the slide. Fermer has then already uncovered the view,
        // and covering it again would leave the mini-game hidden, since Destroyed only releases
        // cacheVue.
        if (isOpen) CouvrirVue(true);
        if (ModelPrincipal::BoutiqueAllSales) {
            const auto& groupes = ParamsAchatsBilles::GetAllOffresInstantReview();
            OffresReview.assign(groupes.begin(), groupes.end());
            Navigation::HeaderSurPopup(false, true);
            return OuvrirOffresSuivantes();
        }
        if (modeTuto) return MontrerTuto();
        if (demandee == TypeAchatBoutique::Billes) Montrer(demandee);
        if (onVuePusher && automatique) Commenter(promo ? TypeSequenceDialogue::BoutiquePromoCalendaire : TypeSequenceDialogue::BoutiqueBienvenue);
        else CommenterSection();
    }});
}

void BoutiquePermanente::GestionScale(bool) {
    if (!instance || !instance->isOpen) return;
    // Done even while the panel is hidden, because Echelle also sizes the free token space that is
    // then in view.
    instance->Echelle();
    if (instance->panneau->IsActive()) instance->Remplir();  // otherwise when the free tokens are left, where the hand may point
}

void BoutiquePermanente::OuvrirOffresSuivantes() {
    while (!OffresReview.empty() && OffresReview.front().empty()) OffresReview.pop_front();
    if (OffresReview.empty()) return Navigation::HeaderSurPopup(true, false);
    // A copy, since pop_front destroys the group in the queue. Empty groups are skipped above, so
    // front() below has an offer to give its level.
    const auto offres = OffresReview.front();
    OffresReview.pop_front();
    auto data = std::make_shared<Data_Instantane>(offres, offres.front()->niveau);
    data->OnAchatSurBoutique = {this, [this] {
        // Over the home screen a purchase closes the shop without calling back whoever opened it.
        if (onVuePusher) _onCloseBoutique = {};
        Fermer();
    }};
    data->BillesVolent = onVuePusher;
    // Closing one pop-up opens the next. With groups of 0, 2 and 3 offers there are two pop-ups,
    // then the header is raised again.
    data->OnClosed = {this, &BoutiquePermanente::OuvrirOffresSuivantes};
    PopupManager::AffichePopup(data, false, true);
}

// Free tokens

void BoutiquePermanente::DemanderEspaceGratuit() {
    Navigation::HeaderSurPopup(false, true);
    Abs_vue::ActionSociale({this, [this](bool possible) {
        if (possible) OuvrirEspaceGratuit();
        else Navigation::HeaderSurPopup(true, false);
    }}, false, {}, ActionsSociales::EspaceGratuitGlobal, true);
}

void BoutiquePermanente::OuvrirEspaceGratuit() {
    // At the maximum there is no room for free tokens. Each way out of this branch has to raise
    // the header again, as DemanderEspaceGratuit lowered it; with the pop-up, depenser does so.
    if (ModelJoueur::jetons >= ParamsGlobal::JetonsMax) {
        const Action<> depenser(this, [this] {
            Navigation::HeaderSurPopup(true, false);
            DepenserJetons();
        });
        if (onVuePusher) return PopupManager::AffichePopup(typePopUps::DepenseJetons, false, true, {}, false, depenser);
        AffichageTexte::AfficheMessage(1302);
        return Navigation::HeaderSurPopup(true, false);
    }
    Navigation::PlayFlash();
    Navigation::MasquerHeader(false);
    // With the panel inactive FrameStep returns at once, so neither scrolling nor pop-ups are
    // followed until FermerEspaceGratuit.
    panneau->SetActive(false);
    espaceJetonsGratuit->Object().SetActive(true);
    espaceJetonsGratuit->InitEspaceJetonsGratuit({this, &BoutiquePermanente::FermerEspaceGratuit}, {this, &BoutiquePermanente::DepenserJetons});
}

void BoutiquePermanente::FermerEspaceGratuit() {
    // A second call must not flash and refill the list again.
    if (!espaceJetonsGratuit->Object().IsActive()) return;
    Navigation::PlayFlash();
    espaceJetonsGratuit->Object().SetActive(false);
    panneau->SetActive(true);
    Navigation::AfficherHeader(false, true);
    ConsommableCommun::UpdateStaticJetonText(-1, false);
    Remplir();
}

void BoutiquePermanente::DepenserJetons() {
    if (onVuePusher) Defiler(TypeAchatBoutique::Billes, true);
}

// Closing

void BoutiquePermanente::FermerBoutique() {
    if (instance && instance->isOpen && !instance->Retenir()) instance->Fermer();
}

// True means that the question is on screen and the shop stays open for now; Fermer is then one of
// the two answers. A total of 10 balls still brings the question, 11 lets him leave at once.
bool BoutiquePermanente::Retenir() {
    constexpr int PRESQUE_PLUS_DE_BILLES = 10;
    const std::int64_t billes = ModelPusher::NBBillesTotal() + ModelPusher::GetNiveau(ModelPusher::NiveauMaxApres).nbBillesNiveau;
    if (!onVuePusher || modeTuto || ModelPrincipal::NoBoutiqueFermeture || billes > PRESQUE_PLUS_DE_BILLES) return false;
    const bool peutPayer = ModelAchatBilles::AssezDeJetonsPourAchat();
    const bool gratuits = ModelJoueur::jetons < ParamsGlobal::JetonsMax && ModelJetonsGratuits::JetonsGratuitsRestantGlobal() >= 1;
    // Able to pay: CAS1, and staying leads to the balls with the hand. Not able, but free tokens
    // left and room for them: CAS3, to the tokens with the hand. Neither: CAS2, to the tokens
    // without it.
    const EtapesTuto question = ParamsDialoguesGrumbo::GetSequence(peutPayer  ? TypeSequenceDialogue::BoutiqueSortieCAS1
                                                                   : gratuits ? TypeSequenceDialogue::BoutiqueSortieCAS3
                                                                              : TypeSequenceDialogue::BoutiqueSortieCAS2);
    // Nothing has been changed up to here, so the caller can simply close.
    if (question.empty()) return false;
    Taire();
    MainTuto::HideMain();  // it would lie over the answers
    Navigation::HeaderSurPopup(false, true);
    PopupSortieBoutique::AfficherPopupSortieBoutique({this, &BoutiquePermanente::Fermer}, {this, [this, peutPayer, gratuits] {
        Navigation::HeaderSurPopup(true, false);
        Defiler(peutPayer ? TypeAchatBoutique::Billes : TypeAchatBoutique::Jetons, true, peutPayer || gratuits);
    }}, question);
    return true;
}

void BoutiquePermanente::CouvrirVue(bool couvre) {
    if (couvre) cacheVue = std::make_unique<CacheVue>("boutique");
    else cacheVue.reset();
    // Covering stops the mini-game in any case, but uncovering brings it back only when no pop-up
    // is displayed.
    if (couvre || !PopupManager::HasPopupAffiche()) MiniJeux::StaticDisplayMiniJeu(!couvre);
}

void BoutiquePermanente::Fermer() {
    // Makes a second call harmless and stops FrameStep from here on, although the object lives
    // until the slide ends.
    if (!std::exchange(isOpen, false)) return;
    fermeture = std::make_unique<CouvreEcran>("fermeture_boutique", 0);  // its cards sell no more
    // Uncovered before the slide, since the view below shows as the shop moves away.
    CouvrirVue(false);
    CacherTuto();
    MainTuto::HideMain();
    Taire();
    ModelAchatPromos::CancelLoadingImage();
    ConsommableCommun::DisplayCompteurMedaille(false);
    std::exchange(retablirEntete, {})();
    Navigation::AfficherHeader(true, false);
    if (avaitPied) Navigation::AfficherFooter(true, false, true);
    // Emptied before the call, so it runs once. The shop is still sliding out then, and an
    // AfficherBoutique called from it is ignored because instance still exists.
    std::exchange(_onCloseBoutique, {})();
    Tweens::MoveX(Object(), HORS_ECRAN, 0.3f).Ease(Easing::InBack, 0.6f).OnEnd({this, [this] { Scene::Destroy(&Object()); }});
}

// Reached after Fermer and after Detruire alike, hence the releases that Fermer may already have
// made. The hold on pop-ups lasts until here, not just until the cross is tapped.
void BoutiquePermanente::Destroyed() {
    cacheVue.reset();
    CacherTuto();
    majEnCours.reset();
    fermeture.reset();
    retient.reset();
    PopupManager::OnBoutiqueClose();
}
