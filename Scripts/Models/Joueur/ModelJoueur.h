#pragma once
#include <string>

class Json;

/// The signed-in player from login to logout: who it is, and the balances that every screen shows.
class ModelJoueur {
public:
    static void FromPHP_data_joueur(const Json& data_joueur);  ///< a missing key mostly leaves its field unchanged
    static void JetonsFromBDD(const Json& jetons);
    static void ResetModel();

    // Identity

    static int IDJoueur;
    static std::string IDJPublic;
    static int NoBase;
    static std::string DEVICE_UID;
    static std::string ID_APPLE, ID_GOOGLE;
    static std::string etat;  ///< "actif" for an active account
    static std::string genre;  ///< "m", "f" or anything else
    static std::string fake_nom;
    static std::string isoPays, isoRegion, isoVille;
    static std::string Pseudo();
    static std::string Langue();
    static void SetLangue(const std::string& langue);
    static int UGC_ID();  ///< only tests use it yet

    // Balances

    static int jetons, jetonsReserve;  ///< within the cap, and beyond it
    static int jeton_next;             ///< server time of the next free token; negative when none is due
    static int gold;                   ///< in cents
    static int medailles, boucliers;
    static int jetonsTotal() { return jetons + jetonsReserve; }
    static void AjouterJetons(int nombre);  ///< into the reserve when the purse is full; below 0 out of the reserve first
    static int TempsRestantJeton();

    // Rights and counters

    static int UGCSocialOK;
    static bool PaysEligible;
    static int NextEditionPrenom;
    static bool AffichePopupLike;
    static int next_reset_jours;
    static int nb_billes_jouees;
    static std::string Devise;
    static float TauxDeChange;
    static std::string DeviseSymbol;
    static bool LimiteRecompense;
    static int ios_conversion, JourJoue, TempsJeuTotal, multiplicateurBonus;
    static int GetTempsRestantEditionPrenom();
    static int ResetFonctionsJournaliereDans();
    static int niveauActuel();  ///< not used yet
    static bool IsCompteActif() { return etat == "actif"; }
    static bool CompteApple() { return !ID_APPLE.empty(); }
    static bool IsNoGenre() { return genre != "m" && genre != "f"; }
    static bool CompteUGC();
    static bool ProfilSocialRempli();
    static bool EspaceSocialDispo() { return CompteUGC() && ProfilSocialRempli(); }
    static bool EspaceSocialValide();
};
