/*
 * Opens one view or pop-up, chosen by its template name, in a game that plays against a local
 * server with a sample player. Montrer turns unknown names away, empties a folder for the game's
 * data, points the game at the server and the shop, starts it and leaves the rest to Jouer. That
 * task waits for the login and the pusher view, then calls the opener that OUVERTURES holds, or
 * queues a pop-up made from its kind alone.
 */
#include "server/Exemples.h"

#include <cstdlib>
#include <filesystem>
#include <map>

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/Boutique/PopupAmis.h"
#include "Scripts/Boutique/PopupRanking.h"
#include "Scripts/Boutique/PopupSortieBoutique.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/RecompenseExterne.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Social/PopupsMultibonusUGC.h"
#include "engine/core/EnumNames.h"
#include "engine/files/Files.h"
#include "server/Magasin.h"
#include "server/ServeurLocal.h"

void StartGame();

// Pairs of a word and a number, handed to the server as one order. The two literals are joined as
// they stand: the blank that ends the first keeps its last number apart from "tresor".
static constexpr char JOUEUR[] = "niveau 8 billes 19 gold 250000 jetons 12 boucliers 2 medailles 30 albums 0 amis 6 troc 2 compte 1 "
                                 "tresor 2 messages 1 promo 36000 speciale 36000";

// Built at the first call and shared from then on, so that the order AvecTroc gives reaches the
// server that Montrer set up.
static ServeurLocal& Serveur() {
    static ServeurLocal serveur;
    return serveur;
}

// Records

static std::shared_ptr<ModelAmi> Ami() { return ModelAmis::liste_amis_externes.front(); }
// The list and the caller hold the same record through one shared pointer. The friends must be
// loaded by now, since Ami takes the first of them.
static std::shared_ptr<HistoAttaque> Attaque() {
    const auto attaque = std::make_shared<HistoAttaque>(*Ami());
    attaque->gold_vol = 12550, attaque->recu_valide = 1;
    ModelHistoAttaque::Attaques.push_back(attaque);
    return attaque;
}

// The types are deduced from the arguments, which is why callers write an empty Action out in
// full: bare braces would deduce nothing.
template <class Data, class... Valeurs>
static void Popup(Valeurs... valeurs) {
    PopupManager::AffichePopup(std::make_shared<Data>(valeurs...));
}
/// With a gift of the cave.
static void AvecCadeau(void (*montrer)(const std::shared_ptr<ModelCadeauCaverne>&)) {
    // The gifts are looked up in the callback, not before the cave is asked for. With an empty
    // list the cave is shown and nothing opens over it.
    ActionsCaverne::AfficheCaverne(Unowned{[montrer] {
        if (!ModelCaverne::GetListeCadeaux().empty()) montrer(ModelCaverne::GetListeCadeaux().front());
    }});
}

/// Over the albums, once their buttons stand.
static Task<> SurAlbums(void (*montrer)()) {
    Signal ouverts;
    Vue_Collections::AfficherCollections(ouverts);
    co_await Until(ouverts);
    co_await Seconds(1);
    montrer();
}
/// The same, once the player has offered a card, and REPONSE came for it.
static void AvecTroc(const char* reponse, void (*montrer)()) {
    // The order goes to the server after the offer is made and before the albums are refreshed.
    // With an empty REPONSE no order is given, as for the pop-up of sent offers; the one for a
    // successful swap passes "oui".
    ActionsCollections::CreerEchange(0, 0, *Ami(), Unowned{[=](ResultatCreerEchange) {
        if (*reponse) Serveur().Ordonner("troc", reponse);
        ActionsCollections::MajCollections(Unowned{[montrer] { SurAlbums(montrer); }}, true, false);
    }});
}

// Null and an empty function differ: for Vues/Login Jouer stops at once, while for Vues/CoinPusher
// it still waits for the login and the pusher view, then opens nothing more. The entries are plain
// function pointers and cannot capture, so they fetch their records when they are called.
static const std::map<std::string, void (*)()> OUVERTURES = {
    {"Vues/Login", nullptr},  // the game begins there
    {"Vues/CoinPusher", [] {}},
    {"Vues/Reglages", [] { Navigation::AfficheVue(TypeVue::Home); }},
    {"Vues/BoutiquePermanente", [] { ConsommableCommun::AfficherBoutique(TypeAchatBoutique::Neutre); }},
    {"Vues/Collections", [] { Vue_Collections::AfficherCollections(); }},
    {"Pusher/Caverne", [] { Vue_CoinPusher::GoToNiveau(Vue_CoinPusher::PAGE_CAVERNE, {}); }},
    // Beside the queue of pop-ups
    {"Popups/PopupAmis", [] { PopupAmis::AfficherPopupAmis({}, {}); }},
    {"Popups/PopupRanking", [] { PopupRanking::AfficherPopupRanking({}, {}); }},
    {"Popups/PopupSortieBoutique", [] {
         PopupSortieBoutique::AfficherPopupSortieBoutique({}, {}, ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue::BoutiqueSortieCAS1));
     }},
    {"Popups/PopupsMultibonusUGC_alt", [] { PopupsMultibonusUGCNew::AffichePopupMultibonus_INTERNAL({}); }},
    {"Popups/PopupsMultibonusUGC_info", [] {
         PopupsMultibonusUGCInfo::TxtWaiting = ModelTexte::GetTexte(227);
         PopupsMultibonusUGCInfo::AffichePopupMultibonusInfo({});
     }},
    {"Popups/PopupCreerTroc", [] { SurAlbums([] { Trocs::AfficherPopupCreerTroc({}, -1, 0); }); }},
    {"Popups/PopupTrocAEnvoye", [] { SurAlbums([] { Trocs::AfficherPopupTrocAEnvoye(Ami(), 1, {}); }); }},
    {"Popups/PopupTrocDemande", [] { SurAlbums([] { Trocs::AfficherPopupTrocDemande({}, {}); }); }},
    {"Popups/PopupTrocsEnvoyes", [] { AvecTroc("", [] { Trocs::AfficherPopupTrocsEnvoyes({}, 0); }); }},
    {"Popups/PopupTrocReussi", [] { AvecTroc("oui", [] { Trocs::AfficherPopupTrocReussi({}); }); }},
    // Records that hold more than their kind
    {"Popups/PopupProfilJoueur", [] { Popup<Data_ProfilJoueur>(Ami(), Action<>()); }},
    {"Popups/PopupSignalerJoueur", [] { Popup<Data_SignalerJoueur>(Ami(), Action<>()); }},
    {"Popups/PopupSupprimerAmi", [] { Popup<Data_SupprimerAmi>(Ami()); }},
    {"Popups/PopupAmisAttaque", [] { Popup<Data_AmisAttaque>(Action<std::shared_ptr<HistoAttaque>>()); }},
    {"Popups/PopupRevengeAttaque", [] {
         // Called for the record it adds to the list of attacks; the pop-up itself is handed no
         // attack, only an empty callback.
         Attaque();
         Popup<Data_RevengeAttaque>(Action<std::shared_ptr<HistoAttaque>>());
     }},
    {"Popups/PopupAttaqueRecue", [] { Popup<Data_AttaqueRecue>(Attaque()); }},
    {"Popups/PopupPassageDeGrade", [] { Popup<Data_PassageDeGrade>(1, 2, 10); }},
    {"Popups/PopupMiniJeuPerduChoix", [] { Popup<Data_MiniJeuPerduChoix>(Action<>(), Action<>(), false, -3, true); }},
    {"Popups/PopupDeviensVIP", [] { Popup<Data_DeviensVIP>(true, Data_DeviensVIP::GainJeton()); }},
    {"Popups/PopupInfoBoutique", [] { Popup<Data_InfoBoutique>(ModelTexte::GetTexte(70), ParamsAchatsBilles::GetOffre(0), nullptr); }},
    {"Popups/PopupInstantane", [] { Popup<Data_Instantane>(ParamsAchatsBilles::OffresInstantNiveaux.front(), 0); }},
    {"Popups/PopupRecompenseRecue", [] {
         Popup<Data_RecompenseRecue>(std::make_shared<RecompenseExterne>(RecompenseExterne{.GainJeton = 10, .Type = "jetons"}));
     }},
    {"Popups/PopupTitreTexteBouton", [] {
         Popup<Data_TitreTexteBouton>(ModelTexte::GetTexte(1588), ModelTexte::GetTexte(1586), ModelTexte::GetTexte(1587), true);
     }},
    {"Popups/PopupDebloquerCadeau", [] {
         AvecCadeau([](const std::shared_ptr<ModelCadeauCaverne>& cadeau) {
             const auto data = std::make_shared<Data_DebloquerCadeau>();
             // Set after construction, so Popup, which hands everything to the constructor, does
             // not fit here.
             data->_modele = cadeau;
             PopupManager::AffichePopup(data);
         });
     }},
    {"Popups/PopupSelectionCadeau", [] {
         AvecCadeau([](const std::shared_ptr<ModelCadeauCaverne>& cadeau) {
             Popup<Data_SelectionCadeau>(ModelTexte::GetTexte(1229), ModelTexte::GetTexte(1230), ModelTexte::GetTexte(1225), cadeau, true,
                                         Action<std::shared_ptr<ModelCadeauCaverne>>());
         });
     }},
    {"Popups/PopupInfoCadeau", [] {
         AvecCadeau([](const std::shared_ptr<ModelCadeauCaverne>& cadeau) { Popup<Data_InfoCadeau>(cadeau, Action<>()); });
     }},
};

/// Those whose record is only their kind.
static std::optional<typePopUps> Simple(const std::string& nom) {
    // Cuts the prefix off and looks for the rest among the names of typePopUps: "Popups/PopupX"
    // asks for "X", and a name that begins with "Vues/" gives none.
    constexpr std::string_view DEBUT = "Popups/Popup";
    return nom.starts_with(DEBUT) ? EnumValue<typePopUps>(nom.substr(DEBUT.size())) : std::nullopt;
}

// NOM is taken by value because the task goes on after Montrer has returned, when a reference
// could lead nowhere.
static Task<> Jouer(std::string nom) {
    const auto ouverture = OUVERTURES.find(nom);
    if (ouverture != OUVERTURES.end() && !ouverture->second) co_return;
    while (!GameController::IsLoginOK) co_await NextFrame();
    GameController::AfficheVueStart();
    while (!GameController::CurVue().As<Vue_CoinPusher>()) co_await NextFrame();
    co_await Seconds(6);  // its mascot has greeted the player
    Vue_CoinPusher::StaticActiveDetectInactive(false);  // and he gives no hints
    // The table goes first, since its pop-ups need more than their kind. Simple is read without a
    // test because Montrer lets through only names that one of the two knows.
    if (ouverture != OUVERTURES.end()) ouverture->second();
    else PopupManager::AffichePopup(*Simple(nom));
}

bool Exemples::Montrer(const std::string& nom) {
    if (!OUVERTURES.contains(nom) && !Simple(nom)) return false;
    // Worked out once, before PUSHER_HOME changes below, so that a later call empties this same
    // folder and not one derived from the new value.
    static const std::string dossier = Files::CacheFolder() + "/exemple";
    std::filesystem::remove_all(dossier);
    setenv("PUSHER_HOME", dossier.c_str(), 1);
    static const Magasin magasin;
    Serveur().AvecMagasin(magasin.Adresse());
    Serveur().Ordonner("joueur", JOUEUR);
    Doublures::Choisir("Magasin=" + magasin.Adresse());
    ParamServeur::SetService(Serveur().Adresse());
    // Has to come before the three settings below, which it would otherwise wipe.
    PreferencesJoueur::ResetAll();
    PreferencesJoueur::Accepted_CGU = 1;
    PreferencesJoueur::DemandeNotifs = -1;
    PreferencesJoueur::NbLancerBilles = 100;  // no hints for beginners
    StartGame();
    // Not awaited: Montrer returns true while the task still waits for the login.
    Jouer(nom);
    return true;
}
