#pragma once
#include <string>
#include <vector>

class Json;

/// One day's reward.
struct ParamGainsMultibonus {
    enum TypeGain : int { AUCUN = 0, GEMS = 1, CASH = 2, JETONS = 3, COURONNES = 4, POINTS_CADEAUX = 5, BOUTEILLES = 6, GOLD = 7 };
    int gain = 0;  ///< of CASH in cents
    TypeGain type_gain = AUCUN;

    static ParamGainsMultibonus FromList(const Json& datas);
    static ParamGainsMultibonus Default() { return {1, GEMS}; }
};

enum class EtatItemMultibonus { COLLECTED, EN_COURS, EN_ATTENTE, PROCHAINEMENT };

/// How far the player is in one game.
struct ModelInfoMultibonus {
    enum TypeObjectif : int { CHAMPIGNON = 1, PARTIE = 2, PERLES = 3 };
    enum { OBJECTIF_EN_COURS = 0, A_RECOLTER = 1, RECOLTE = 2 };

    int jour_actu = 0;
    int objectif_actu = 0, objectif_a_faire = 10;
    TypeObjectif type_objectif = PARTIE;
    int etat_recolte = OBJECTIF_EN_COURS;
    bool rotation_jour = false;

    static ModelInfoMultibonus FromDatas(const Json& datas);
    EtatItemMultibonus GetEtatItem(int jour) const;
    std::string ToString() const;  ///< for the log; not used yet
};

/// The daily bonus that the maker's games share: each day, and in each game, one reward for reaching an objective. Games
/// have numbers.
class ModelInfosMultibonus {
public:
    static constexpr int CE_JEU = 2;

    static void FromServerDatas(const Json& liste);
    static void ResetStatics();

    static bool BonusActif;
    static bool AfficheTuto;             ///< its introduction is due, and comes before it
    static bool CanAfficheMultibonus();  ///< not used yet
    static int NumEtapeMultibonus;
    static int ProchaineRotationDans();  ///< seconds until the next day begins

    // The games

    static std::vector<int> JeuxDispos;
    static bool IsJeuDispo(int no_jeu);
    static int NbJeuDispo();
    static ModelInfoMultibonus GetInfoJeu(int no_jeu);
    static std::string GetSingularLinkForApp(int numApp);
    static std::vector<std::string> SINGULAR_LINKS;  ///< by game; "{datas}" in each stands for what the game is told

    // Their rewards

    static std::vector<int> infos_recoltes;  ///< as the server sends them
    static ParamGainsMultibonus GetParamGain(int no_jeu, int jour);
    static int JeuRecolteEnAttente();  ///< a game whose reward waits, this one first; -1: none; only tests use it yet
    static bool HasRecolteEnAttente() { return CanAfficheMultibonus() && JeuRecolteEnAttente() >= 0; }  ///< not used yet
    static int GetJetonsCollectablesToday();

    /// What the last request to collect brought.
    struct Recolte {
        std::string status;  ///< "OK", or why not; empty for no answer
        ParamGainsMultibonus::TypeGain type = ParamGainsMultibonus::AUCUN;
        int gem = 0, tirelire = 0, jeton = 0, rhum = 0, gold = 0;
    };
    static Recolte last_recolte;
    static void FromRecolte(const Json& block);
    static void ResetRecolte() { last_recolte = {}; }
};
