/*
 * Gives views their common behaviour: set-up, showing and hiding, refusal messages, links, and the
 * steps before a social action. ActionSociale is the longest path: it opens a login or profile
 * pop-up as needed, then tells After whether the player qualifies. The way to the ranking covers
 * the screen under one key until OkPourAffichagePopupRanking lifts it.
 */
#include "Scripts/Mains/Abs_vue.h"

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/device/Browser.h"
#include "engine/scene/Scene.h"

DESCRIBE(Abs_vue, AsyncBehaviour) {
    FIELD(DEBUG_ELEMENTS);
    FIELD(ParentVue);
}

void Abs_vue::Created() {
    // These elements stay when there is no GameController.
    if (GameController::Instance) {
        for (const Ref<SceneObject>& element : DEBUG_ELEMENTS) Scene::Destroy(element);
        DEBUG_ELEMENTS.clear();
    }
    // HideVue and ShowVue need a target, and OnViewAwake runs once it is set.
    if (!ParentVue) ParentVue = Object();
    OnViewAwake();
}

void Abs_vue::HandleDeeplinkWhenReady() { DeepLinking::StartListening(&ComportementLogin::OnDeepLinkReceived); }
void Abs_vue::HideVue() { ParentVue->SetActive(false); }
void Abs_vue::ShowVue() { ParentVue->SetActive(true); }

// Refusals

void Abs_vue::PasAssezJeton(int, const Action<>& onComplete) {
    // The amount plays no part in these refusals; onComplete follows the message call directly.
    AffichageTexte::AfficheMessage(1279);
    onComplete();
}
void Abs_vue::PasAssezDeGold(int, const Action<>& onComplete) {
    AffichageTexte::AfficheMessage(1280);
    onComplete();
}
void Abs_vue::PasAssezDeMedaille(int, const Action<>& onComplete) {
    AffichageTexte::AfficheMessage(1281);
    onComplete();
}

// Links

void Abs_vue::AfficheLink(const std::string& linkID) {
    // The prefix is cut before the rest is shown in the game: "iframe::page" gives "page".
    for (const char* inGame : {"i::", "iframe::"})
        if (linkID.starts_with(inGame)) return ComportementsPlateforme::AfficheIFrame(linkID.substr(std::string(inGame).size()));
    Browser::Open(replaceInURL(linkID));
}

std::string Abs_vue::replaceInURL(std::string url) {
    if (url.starts_with("mailto:")) return url;
    // {idp} and {idjp} both become this public id.
    const std::string joueur = ModelJoueur::IDJPublic;
    return Texte::Replace(url, {"{lang}", "{idp}", "{idjp}", "{plateforme}"}, {ModelJoueur::Langue(), joueur, joueur, "android"});
}

// Social actions

void Abs_vue::ActionSociale(const Action<bool>& After, bool repasse, const Action<>& onNoConnected, ActionsSociales typeAction,
                            bool needProfilSocial) {
    static constexpr char OVERLAY[] = "ugcconnect";
    // Reads the player's state when called, not now, so it sees what changed while a pop-up was
    // open. It also lowers the overlay, which the early return below relies on.
    Action<> repondre(Unowned{[After, needProfilSocial] {
        ScreenLoader::HideOverlay(OVERLAY);
        After(needProfilSocial ? ModelJoueur::EspaceSocialDispo() : ModelJoueur::CompteUGC());
    }});
    ScreenLoader::ShowOverlay(OVERLAY, 0.3f);
    bool compte = ModelJoueur::CompteUGC();
    if (!compte && repasse) return repondre();
    ScreenLoader::HideOverlay(OVERLAY);
    if (!compte) {
        // Runs this method again with repasse true: still without an account, it answers After
        // instead of opening the login again; with one, it goes on to the profile if that is not
        // filled in.
        Action<> repasser(Unowned{[=] { ActionSociale(After, true, {}, typeAction, true); }});
        int titre = typeAction == ActionsSociales::Unknown ? 1243 : ModelTexte::TITRES_LOGIN_UGC.at(size_t(typeAction));
        onNoConnected();
        PopupManager::AffichePopup(typePopUps::Login, false, false, repasser, false, {}, {}, {}, false, ModelTexte::GetTexte(titre));
    } else if (!ModelJoueur::ProfilSocialRempli() && (needProfilSocial || repasse)) {
        onNoConnected();
        auto profil = std::make_shared<Data_ProfilUGC>();
        // After is answered when the profile closes, filled in or not.
        profil->OnClose = repondre;
        PopupManager::AffichePopup(profil);
    } else {
        After(true);
    }
}

// No view holds the screen longer so far.
static void QuitterPourClassement() {
    GameController::OnBeforeExitView();
    Abs_vue::OkPourAffichagePopupRanking();
}
void Abs_vue::AfficheRankingIfConnected(bool connected) {
    if (!connected) return;
    ScreenLoader::ShowOverlay("gotoranking", 0.3f);
    // The overlay goes up before the exit is scheduled, and QuitterPourClassement lowers it after
    // OnBeforeExitView.
    SetTimeout::Add(&QuitterPourClassement, 1);
}
void Abs_vue::OkPourAffichagePopupRanking() { ScreenLoader::HideOverlay("gotoranking"); }
