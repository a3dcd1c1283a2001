#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Scripts/Models/Joueur/ModelCollections.h"

class ModelAmi;

/// A trade: copies of a card for one of a friend's. Cards count from 1 over all puzzles.
class ModelEchangeCartes {
public:
    enum { EN_COURS = 0, ACCEPTE = 1, REFUSE = 2, RECOLTE = 3, A_REPONDRE = 6 };  ///< A_REPONDRE: a friend waits for the player

    std::string id;
    int no_joueur = 0;       ///< who sent it; of a trade that the player must answer, himself
    int no_joueur_ami = 0;   ///< the other one
    int id_carte = 0;        ///< offered
    int nb_cartes = 0;
    int id_carte_reponse = 0;  ///< given for it
    int status = EN_COURS;
    std::shared_ptr<ModelAmi> info_joueur, info_joueur_ami;
    std::pair<int, int> GetNumPuzzle() const;  ///< puzzle and piece of the card offered

    using Liste = std::vector<std::shared_ptr<ModelEchangeCartes>>;

    static Liste ListeEchangesCartesJoueur;  ///< the player's own, in any state
    static Liste ListeEchangesCartesJoueur_EnCours() { return DuJoueur(EN_COURS); }
    static Liste ListeEchangesCartesJoueur_Accepte() { return DuJoueur(ACCEPTE); }
    static Liste ListeEchangesCartesJoueur_Refuse() { return DuJoueur(REFUSE); }
    static Liste ListeEchangesCartesAmis;    ///< received

    static void FromPHPDatas(const Json& data_echanges);
    static std::shared_ptr<ModelEchangeCartes> FromPHPData(const Json& liste);  ///< none when values are missing
    /// CEJOUEUR: it is one of the player's own. False when nobody is known who could have sent it.
    static bool AddEchangeJoueur(const Json& echange, bool cejoueur);
    static void RemoveEchangeJoueur(const std::string& id);
    static void RemoveEchangeAmi(const std::string& id);

    // How many there are; none while trades with friends are locked

    static int NbEchangesAmi() { return Nombre(ListeEchangesCartesAmis); }
    static int NbEchangeJoueur_EnCours() { return Nombre(DuJoueur(EN_COURS)); }
    static int NbEchangeJoueur_Accepte() { return Nombre(DuJoueur(ACCEPTE)); }
    static int NbEchangeJoueur_Refuse() { return Nombre(DuJoueur(REFUSE)); }

    static std::optional<ModelEchangeTaupe> GetEchangeTaupe();  ///< the mole's last offer

private:
    static Liste DuJoueur(int status);
    static int Nombre(const Liste& liste) { return ModelCollections::EchangesAmiDispo() ? int(liste.size()) : 0; }
};
