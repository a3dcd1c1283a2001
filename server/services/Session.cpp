// The start of a session and what keeps it alive: addresses, login, texts, keep-alive, small refreshes.

#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "server/Service.h"
#include "server/Textes.h"
#include "server/services/Collections.h"
#include "server/services/Social.h"

// Addresses

static constexpr int NB_MUSIQUES = 17;

// Served before login, so it works from d.monde alone and leaves d.joueur untouched. Paths are
// joined straight onto the address, which therefore has to end with a slash. Parts in braces, such
// as {type}, are sent as they stand.
static void Init(Demande& d) {
    const std::string& ici = d.monde.adresse;
    // Entry 0 of musiques is the folder's address, so volumes gets an entry 0 too and the lists
    // stay in step: "3.ogg" and its volume are both at index 3, and each list has 18 entries.
    Json musiques = Json::List({ici + "musiques/"}), volumes = Json::List({100});
    for (int n = 1; n <= NB_MUSIQUES; ++n) {
        musiques.Add(std::to_string(n) + ".ogg");
        volumes.Add(100);
    }
    Json scripts = Json::Object();
    for (const Service* service : Service::Tous()) scripts.Set(service->cle, std::string(service->cle) + ".php");

    d.bloc.Set("langues", Textes::Langues());
    d.bloc.Set("assets", Json::Object({
        {"musiques", musiques},
        {"volume_musiques", volumes},
        {"volume_musique_global", 70},
        {"volume_sfx_global", 75},
        {"images_cadeau", ici + "cadeaux/{type}/{id_lot}.png"},
        {"images_fake_users", ici + "visages/"},
        {"images_promo_base", ici + "promos/"},
        {"images_promo", Json::List()},
    }));
    d.bloc.Set("services", scripts);
    d.bloc.Set("urls", Json::Object({
        {"url_privacypolicy", ici + "pages/vie-privee"},
        {"url_ecrire_service_clientele", ici + "pages/messages"},
        {"url_profil", ici + "pages/profil"},
        {"url_invite", ici + "pages/invitation?ami={idjp}"},
        {"url_page_facebook", ici + "pages/communaute"},
        {"url_flags", ici + "drapeaux/{iso_pays}.png"},
        {"legal_home_ugc", ici + "pages/reglement"},
        {"aide_jeu_ugc", ici + "pages/aide"},
        {"direct_page_facebook_android", ici + "pages/communaute"},
        {"url_itunes_store", ici + "pages/boutique-d-applications"},
        {"url_google_play_store", ici + "pages/boutique-d-applications"},
        {"url_websocket", d.monde.adresseTempsReel},
    }));
    d.bloc.Set("bloquer_invite_android", 0);
    d.bloc.Set("singular_actif", int(d.monde.Ordre("attribution") == "1"));
    d.bloc.Set("firebase_log_android_purchase", int(d.monde.Ordre("mesure_achats") == "1"));
}

// Login

/// What the client may show. A key that is left out turns its feature off.
static std::string Conditions(Demande& d) {
    // Login puts the result in the reply's root as "m_rul": the JSON text of the keys, encrypted
    // with CLE_CONDITIONS.
    Json conditions = Json::Object();
    if (d.monde.Ordre("toutes_offres") == "1") conditions.Set("m_boutique_all_sales", 1);
    for (const char* allumee : {
             "m_affiche_caverne", "m_affiche_ico_cadeau", "m_affiche_popup_gratuit", "m_affiche_profil_legal",
             "m_preload_asset_direct", "m_affiche_dialogues_caverne", "m_affiche_idle_maya_etape", "m_affiche_idle_maya",
             "m_affiche_welcome_maya", "m_affiche_dialogues_maya", "m_affiche_welcome_pusher", "m_affiche_dialogues_chasse",
             "m_boutique_dialogues_fermeture", "m_boutique_dialogues_grumbo", "m_nopearls_boutique_flow", "m_affiche_compliments",
             "m_affiche_idle_pusher", "m_affiche_txt_reserve_normal", "affiche_cout_cadeaux", "affiche_txt_diclaimer_chasse",
             "lien_disclaimer_affiche_aide", "affiche_txt_diclaimer_chasse_txtnormal", "affiche_popup_diclaimer_chasse",
             "affiche_popup_diclaimer_cave", "affiche_popup_diclaimer_max", "affiche_gagnants_home"})
        conditions.Set(allumee, 1);
    conditions.Set("devise_user", "$");
    return Vigenere::CrypteVigenere(conditions.Write(), BuildSettings::Get().CLE_CONDITIONS, false);
}

// A game that ended before it read the reply to its first login asks as a newcomer again.
static Joueur& Inscrire(Demande& d) {
    const std::string appareil = d.Texte("id_device");
    // Everyone is searched for a muet player with this device before anyone is replaced, so a
    // repeated first login gets the same player back and creates no second one. An empty id_device
    // matches nobody here or below, otherwise devices that send none would share one player.
    for (auto& [numero, joueur] : d.monde.joueurs)
        if (joueur.muet && !appareil.empty() && joueur.id_device == appareil) return joueur;
    for (auto& [numero, joueur] : d.monde.joueurs)
        if (!appareil.empty() && joueur.id_device == appareil) Remplacer(joueur);  // the game was installed anew
    return d.monde.Nouveau();
}

// A no_joueur of 0 asks for a new player; other numbers must exist and come with the right mdp.
// Only then is a session opened and tied to the player, after which his state is refreshed and the
// services add their share to the reply.
static void Login(Demande& d) {
    const int numero = d.Entier("no_joueur");
    const bool nouveau = numero == 0;
    Joueur* joueur = nouveau ? &Inscrire(d) : d.monde.Trouver(numero);
    if (!joueur) {
        d.echec = Demande::JOUEUR_INCONNU;
        return;
    }
    if (!nouveau && joueur->mdp != d.Texte("mdp")) {
        d.echec = Demande::MAUVAIS_MOT_DE_PASSE;
        return;
    }
    Monde::Session& session = d.monde.OuvrirSession(d.Texte("uid"));
    session.no_joueur = joueur->no_joueur;
    // Checked before the player is touched: a login that has been overtaken leaves his language,
    // device and flags as they were, and no auLogin hook runs for it.
    if (d.monde.EstRemplacee(session)) {  // a slow one
        d.racine.Set("err_navigateur", 1);
        return;
    }
    // Set by the first login and cleared by one that gives a number, since the client can only
    // know that number from a reply it has read. Inscrire relies on it to recognise a first login
    // that is being repeated.
    joueur->muet = nouveau;
    joueur->remplace = false;
    // Taken from the request at the first login only; later logins keep the stored language, which
    // ChangerLangue can change.
    if (nouveau) joueur->langue = Textes::Servie(d.Texte("langue"));
    // Rewritten at each login, so Inscrire compares a newcomer's device with the one each player
    // last logged in from.
    joueur->id_device = d.Texte("id_device");
    joueur->MajJetons(d.monde.Heure());
    d.monde.dernierJoueur = joueur->no_joueur;

    // The hooks take their player from the request, so they are given one that carries the player
    // found above.
    Demande pour{d.monde, *joueur, d.champs, d.bloc, d.racine};
    Json& bloc = pour.bloc;
    bloc.Set("idj", joueur->no_joueur).Set("idj_public", joueur->idj_public).Set("no_base", joueur->no_base);
    bloc.Set("mdp_client", joueur->mdp).Set("inscription", nouveau);
    bloc.Set("message_suspension", 25).Set("empeche_reset_joueur", 0);
    bloc.Set("messages_non_lus_nb", joueur->messagesNonLus).Set("messages_non_lus_heure", joueur->heureMessages);
    // One week, in seconds: 604800.
    bloc.Set("delai_force_lecture_message", 7 * 24 * 3600);
    // Hooks run in the order of Service::Tous and may change the player as well as the reply: the
    // one of pusher can cost him a shield or gold after a long absence.
    for (const Service* service : Service::Tous())
        if (service->auLogin) service->auLogin(pour);
    bloc.Set("data_joueur", joueur->DataJoueur());  // last: others may have robbed him meanwhile
    d.racine.Set("m_rul", Conditions(d));
}

// Texts, the keep-alive, and refreshes after a page was closed

static void AjouterTextes(Demande& d, Json& ou) {
    // The versions repeat the language as it was asked for. Genre enters only the version, not the
    // choice of texts: "fr" with genre "x" gives "fr_x" for the first two sets and plain "fr" for
    // the countries.
    const std::string langue = d.Texte("langue"), genre = d.Texte("genre"), version = langue + "_" + genre;
    const Textes& textes = Textes::En(langue);
    ou.Set("textes", textes.simples.Write()).Set("textes_perso", textes.perso.Write()).Set("textes_pays", textes.pays.Write());
    ou.Set("version_texte", version).Set("version_texte_perso", version).Set("version_texte_pays", langue);
}

// Can be asked before login, so it relies on the request's own fields and not on a player's
// language.
static void GetTextes(Demande& d) { AjouterTextes(d, d.racine); }

static void ChangerLangue(Demande& d) {
    // The player keeps what Servie returns, while the texts below are looked up with the language
    // as requested.
    d.joueur.langue = Textes::Servie(d.Texte("langue"));
    AjouterTextes(d, d.bloc);
}

static void Ping(Demande& d) { d.racine.Set("jetons", d.joueur.Jetons()); }

static void NotifPush(Demande& d) {
    // Replaces the id kept before, so a player has one at a time.
    d.joueur.donnees["notifs"] = d.Texte("notif_id");
    d.bloc.Set("next_maj_notif", d.monde.Heure() + 24 * 3600);
}

static void ApresProfil(Demande& d) {
    d.bloc.Set("devise", "EUR").Set("taux_change", 1).Set("pays_eligible", 1).Set("data_caverne", DataCaverne(d));
}

static void ApresMessages(Demande& d) {
    // Stored on the player, so the next login reports no unread messages either.
    d.joueur.messagesNonLus = 0;
    d.bloc.Set("messages_non_lus_nb", 0).Set("messages_non_lus_heure", 0);
}

constexpr int SEUL = Service::SANS_NUMERO;
// In this table the operations that write to the player, Login, NotifPush, ChangerLangue and
// ApresMessages, do not set .lecture. One that starts changing him should lose the mark as well.
const Service Services::init = {.cle = "CLIENT__init", .bloc = "init", .operations = {{SEUL, Init}}, .avantLogin = true, .parametres = false, .lecture = true};
const Service Services::login = {.cle = "login", .bloc = "login", .operations = {{SEUL, Login}}, .avantLogin = true};
const Service Services::textes = {.cle = "service_get_textes_jeu", .operations = {{SEUL, GetTextes}}, .avantLogin = true, .parametres = false, .lecture = true};
const Service Services::ping = {.cle = "service_ping", .operations = {{SEUL, Ping}}, .lecture = true};
const Service Services::notifPush = {.cle = "service_notif_push_maj", .bloc = "CLIENT__mise_a_jour_notif_push_info", .operations = {{1, NotifPush}}};
const Service Services::changerLangue = {.cle = "service_changer_langue", .bloc = "CLIENT__changer_langue", .operations = {{SEUL, ChangerLangue}}};
const Service Services::apresProfil = {.cle = "service_maj_apres_profil", .bloc = "CLIENT__maj_apres_profil", .operations = {{1, ApresProfil}}, .lecture = true};
const Service Services::apresMessages = {.cle = "service_maj_apres_msg", .bloc = "CLIENT__maj_apres_messages", .operations = {{1, ApresMessages}}};
// Has no operations, yet being in Service::Tous it still gets its script name from Init.
const Service Services::debug = {.cle = "debug", .bloc = "debug"};
