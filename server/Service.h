#pragma once
#include <string>
#include <utility>
#include <vector>

#include "server/Monde.h"

/// One request of a player, and the reply that it gets.
struct Demande {
    Monde& monde;
    Joueur& joueur;
    Json champs;               ///< of the request
    Json bloc;                 ///< the service's own part of the reply; "service_demande" is in it already
    Json racine = Json::Object();  ///< for keys that any reply may carry, such as "jetons" or "popup_rating"

    std::string Texte(const char* nom) const;
    int Entier(const char* nom, int defaut = 0) const;
    /// The operation is refused: the client reads MSG and shows why.
    void Refuser(const char* msg, int code = 0);

    /// An error in place of the reply; the client then starts again from login.
    enum Echec {
        AUCUN = 0,
        RECONNEXION = 101,
        SUSPENDU = 103,
        JOUEUR_INCONNU = 1002,
        MAUVAIS_MOT_DE_PASSE = 3004,
        REFUSEE = 4001,  ///< what no client asks that knows the state
        SCRIPT_INCONNU = 4004
    };
    Echec echec = AUCUN;
};

/// A script of the server. To answer a request:
/// - find its service in server/services (one file each) and the operation's number, "service_demande";
/// - write a function that takes the Demande, changes `joueur` and sets keys in `bloc`;
/// - add the row {number, function} to the service's table.
/// The client's half of a new one:
/// - the request, with the fields that it sends, in Scripts/Models/ToServer;
/// - a case for its number in the service's parser in Scripts/Models/FromServer: a reply that it does not know starts the
///   game again, and the log tells the number;
/// - what the screens call, in Scripts/Actions.
/// A number without a row is answered by an empty block, which the client takes as "nothing changed".
/// What only this service needs to remember goes into joueur.donnees["its name"] and is saved by itself; Dossier in
/// Sauvegarde.h gives it a type.
/// `auLogin` adds what the first reply after a start must tell of the service; a list that is left out there keeps what
/// the previous player had. A test decides an outcome with ServeurLocal::Ordonner("name", "value"); the operation asks for
/// it with monde.Prendre("name"). Texts that a feature shows stand in a file of its own in assets/textes/fr and /en.
struct Service {
    using Operation = void (*)(Demande&);

    const char* cle;             ///< under which the client is told the script's name
    const char* bloc = nullptr;  ///< the reply's key for what the operations fill
    std::vector<std::pair<int, Operation>> operations{};
    Operation auLogin = nullptr;
    bool avantLogin = false;  ///< answered before anyone is logged in; `joueur` is then nobody
    bool parametres = true;   ///< its replies bring the parameter sections that the client lacks
    bool lecture = false;     ///< changes nothing that must outlive the server

    static constexpr int SANS_NUMERO = -1;  ///< the row of a script with one operation only
    void Repondre(Demande& demande) const;

    static const std::vector<const Service*>& Tous();
    static const Service* Trouver(const std::string& cle);
};

/// One each, defined in server/services.
struct Services {
    static const Service init, login, textes, ping, notifPush, changerLangue, apresProfil, apresMessages, debug;
    static const Service pusher, tuto;
    static const Service boutique, cash, clubs, wheel, dice, miner, ball;
    static const Service collections, tresor, preCaverne, recompenses, videos, jetonsGratuits, classement;
    static const Service ugc, syncUgc, pays;
};
