#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scripts/Utilities/Json.h"
#include "server/Graphe.h"

/// One level of the pusher as it stands for a player.
struct NiveauJoueur {
    int billes = 0;                               ///< in the launcher
    std::map<std::string, EtatMachine> machines;  ///< by their ids
    EtatMachine& Etat(const Machine& machine);    ///< a machine that no ball has met yet is set up first

    template <class F>
    void Champs(F champ) {
        champ("billes", billes), champ("machines", machines);
    }
};

/// All that the server knows of a player. What stands in Champs is saved; a new member needs only a word there.
struct Joueur {
    int no_joueur = 0, no_base = 1;
    std::string mdp, idj_public, id_device, langue = "fr";
    bool muet = false;  ///< has asked for nothing since he was made: perhaps his device never learnt who he is

    bool remplace = false;  ///< a guest whose device has signed in to another account, or begun anew: he does not come back

    int jetons = 0, jetonsReserve = 0;  ///< within the cap, and beyond it
    int jetonNext = -1;                 ///< when the next free token comes; negative when none does
    int gold = 0;                       ///< cents
    int medailles = 0, boucliers = 0, nbBillesJouees = 0;

    std::string pseudo, genre = "m", pays, region, ville;
    std::vector<NiveauJoueur> niveaux;
    int niveauMax = 0;         ///< the highest open level
    int niveauMaxVu = 0;       ///< the highest one whose opening the player has seen
    int tuto = 0;              ///< the next step of the first tutorial
    bool suspendu = false;
    int messagesNonLus = 0, heureMessages = 0;  ///< from the support
    int prochainJour = 0;      ///< when the daily allowances begin anew

    /// What each service keeps for itself, by the service's name. It is saved as it stands.
    std::map<std::string, Json> donnees;

    template <class F>
    void Champs(F champ) {
        champ("no_joueur", no_joueur), champ("no_base", no_base), champ("mdp", mdp), champ("idj_public", idj_public);
        champ("id_device", id_device), champ("langue", langue), champ("muet", muet), champ("remplace", remplace);
        champ("jetons", jetons), champ("jetonsReserve", jetonsReserve), champ("jetonNext", jetonNext), champ("gold", gold);
        champ("medailles", medailles), champ("boucliers", boucliers), champ("nbBillesJouees", nbBillesJouees);
        champ("pseudo", pseudo), champ("genre", genre), champ("pays", pays), champ("region", region), champ("ville", ville);
        champ("niveaux", niveaux), champ("niveauMax", niveauMax), champ("niveauMaxVu", niveauMaxVu), champ("tuto", tuto);
        champ("suspendu", suspendu), champ("messagesNonLus", messagesNonLus), champ("heureMessages", heureMessages), champ("prochainJour", prochainJour), champ("donnees", donnees);
    }

    /// The name that others see until he gives one.
    std::string NomProvisoire() const { return "Cochon" + std::to_string(no_joueur); }
    bool supprime = false;  ///< he asked for it; he goes after the reply

    // Balances

    void AjouterJetons(int nombre);      ///< into the reserve when the purse is full
    bool PayerJetons(int nombre);        ///< false, and nothing taken, when there are not enough
    bool PayerGold(int cents);
    bool PayerMedailles(int nombre);
    void MajJetons(int heure);           ///< the free tokens that came since

    // What replies tell

    Json Jetons() const;      ///< {jetons, jeton_next, jeton_reserve}
    Json DataJoueur() const;  ///< "data_joueur"
    Json Niveau(int numero);  ///< a level's state in its list form
    Json Niveaux();
};
