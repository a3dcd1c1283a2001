#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "Scripts/ServerDatas/ActionsServeur.h"

class Json;

/// The session: what the last reply said of the game and its services, the server's clock, and the conditions under
/// which features show. Its UpdateModels hands every accepted reply to the models.
class ModelPrincipal {
public:
    /// The result of a reply.
    enum class RetourServeur {
        SUCCESS,
        NO_XML_ID,
        ACTION_NON_VALIDE,
        JSON_DATA_ERROR,
        WRONG_XML,
        DECO,
        MULTI_NAVIGATEUR,
        WRONG_VERSION,
        JEU_FERME,
        ERREUR,
        SESSION_LOST,
        IDJ_FAIL,
        PASS_FAIL,
        NO_INTERNET,
        JOUEUR_SUSPENDU
    };

    /// A service's refusal, which leaves the reply good.
    struct ErreurService {
        std::string msg;
        int code = 0;
        std::string ToString() const;  ///< not used yet
    };

    static void Init();  ///< a new session id
    static RetourServeur UpdateModels(ActionsServeur num_action, const Json& jsonobject, const std::string& xml_id_valide);
    static void ConditionsAffichageFromServer(const std::string& crypteddatas);
    static void ConditionsAffichageFromServer(const Json& conditions);

    // The session

    static std::string game_id;  ///< sent as "uid" with every request
    static std::string xml_id;   ///< the request id that the last reply echoed
    static std::optional<ErreurService> LastError;
    static int EtatJeu;
    static int EtatBoutique;  ///< 0 closed
    static bool ChasseAuTresorActive;
    static bool must_show_popup_rating;
    static int NbMessagesCRMNonLus, HeureMessagesCRMNonLus, DelaiForceLectureMessage;
    static bool _LimitedFunctionnality;
    static int _LimitedFunctionnalityTxt;  ///< the id of its text
    static bool IsInscription;             ///< this login created the account
    static bool _ForceBouclierDansBoutique;
    static bool ModeDecouverteDuJeu;
    static std::string url_apple_store, url_google_store;
    static bool BlocageInvites;

    // Conditions of display, set together by the server. A "No…" tells that the feature does not show.

    static bool BoutiqueAllSales, CaverneNoAffichage, NavigationSpriteMenu, AffichagePopupGratuit, AffichageProfilLegal;
    static bool PreloadAssetsSideLoad, DialoguesCaverne, NoEtapeMurMayaInactivite, NoMayaInactivite;
    static bool MayaNoSequenceWelcome, MayaNoSequenceDialogue, PusherBienvenue, ChasseTresorBulle, NoBoutiqueFermeture;
    static bool BoutiqueNoBulle, NoPusherCreerBille, NoCompliment, NoPusherInactivite, TxtCommunReserveNormal;
    static bool AfficheCoutCadeaux, ChasseTresorDisclaimerTxtLink, ChasseTresorTxtInfo, affiche_gagnants_home;
    static int affiche_txt_diclaimer_chasse;
    static int affiche_popup_diclaimer_chasse, affiche_popup_diclaimer_cave, affiche_popup_diclaimer_max;

    static bool NotifCavene() { return !CaverneNoAffichage; }
    static bool MayaOuvertureCaverne() { return !CaverneNoAffichage; }
    static bool AfficheDollarTirelire();
    static bool AfficheBoucliersDansBoutique();

    // Clocks, in seconds since 1970. Every countdown is measured on the server's.

    static int GetTimeStampDevice();
    static std::int64_t GetTimeStampDeviceMs();
    static int GetTimeStamp();
    static std::int64_t GetTimeStampMs();
    static int GetTempsRestantTo(int value) { return value - GetTimeStamp(); }
    static int GetTempsPasseFrom(int value) { return GetTimeStamp() - value; }
    static std::string DateTimeToHumanReadble(double unixTimeStamp);  ///< the culture's short date, in local time

    // Money-box amounts

    static std::string FormatTirelire(float value, bool fixe);
    /// Not used yet.
    static std::string FormatCentTirelire(int value, bool fixe) { return FormatTirelire(float(value) / 100, fixe); }

private:
    static int _deltaTime;  ///< the server's clock minus the device's
    static void ClesCommunes(const Json& reply);
};

using RetourServeur = ModelPrincipal::RetourServeur;
