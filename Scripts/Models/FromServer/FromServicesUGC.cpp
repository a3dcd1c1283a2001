/*
 * Handles replies about the profile, friends, invitations and bonuses, and about the places
 * offered for a home. PaseDatas picks the work by service number; short cases are done in place,
 * longer ones in the helpers above it. A refused first name or a rejected report is not a failed
 * reply: it returns SUCCESS and is told by the two static flags. A change of gender reloads the
 * texts behind an overlay.
 */
#include "Scripts/Models/FromServer/FromServicesUGC.h"

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/InfosMonde.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Social/ModelInfosMultibonus.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"

using F = FromServicesUGC;
using X = ExtensionsDico;

bool F::LastStatusSignalement = AtLoad(LastStatusSignalement), F::PrenomInvalide = AtLoad(PrenomInvalide);

void F::Reset() { LastStatusSignalement = PrenomInvalide = false; }

// Texts speak to a man or to a woman.
static void LireGenre(const std::string& genre) {
    // Static, so the callback can name it without a capture, even when it runs after this function
    // has returned.
    static constexpr char ATTENTE[] = "getTextes";
    // No reload unless a gender came and SetGenre returned true.
    if (genre.empty() || !ModelPersonalisationTextes::SetGenre(genre)) return;
    ScreenLoader::ShowOverlay(ATTENTE, 0.3f);
    ControllerChargement::ChangeLangue(ModelPersonalisationTextes::Langue, true, true, [] { ScreenLoader::HideOverlay(ATTENTE); }, false);
}

static void RefuserPrenom(const Json& block) {
    F::PrenomInvalide = true;
    ModelJoueur::NextEditionPrenom = X::GetInt(block, "next_edit_pseudo");
}

static RetourServeur MajProfil(const Json& block) {
    const std::string status = X::GetString(block, "status");
    if (status == "prenom_invalide") {
        // On a refusal nothing else of the profile is read; only the flag and NextEditionPrenom
        // change.
        RefuserPrenom(block);
        return RetourServeur::SUCCESS;
    }
    if (status != "OK") return RetourServeur::ACTION_NON_VALIDE;
    ModelProfilSocial::MajProfilSocial(block["profil_social"]);
    ModelJoueur::UGCSocialOK = X::GetInt(block, "ugc_social_ok");
    ModelAmis::FromListAmis(block["liste_amis"]);
    LireGenre(X::GetString(block, "genre"));
    F::PrenomInvalide = false;
    return RetourServeur::SUCCESS;
}

// Unlike MajProfil, reads the player's data even when the name is refused.
static void MajProfilInvite(const Json& block) {
    F::PrenomInvalide = false;
    if (X::GetIntBool(block, "prenom_invalide")) RefuserPrenom(block);
    ModelJoueur::FromPHP_data_joueur(block["data_joueur"]);
}

static void ValiderLienInvite(const Json& block) {
    enum { AMI_AJOUTE = 0 };
    static constexpr int ERREURS[] = {0, 1490, 1491, 1494, 1494, 1492, 1495, 1496, 1494, 1493};  // texts, by status
    // Read before the status, because the new friend's name is looked up in ModelAmis below.
    ModelAmis::FromListAmis(block["liste_amis"]);
    const int status = X::GetInt(block, "statusint");
    if (status == AMI_AJOUTE) {
        const int ami = X::GetInt(block, "ami");
        const std::string prenom = ami >= 1 ? ModelAmis::GetInfoFromUGCID(ami).pseudo : "";
        if (!prenom.empty()) AffichageTexte::AfficheMessage(Texte::Replace(ModelTexte::GetTexte(1497), {"{prenom}"}, {prenom}));
    } else if (status > 0 && status < int(std::size(ERREURS))) {
        // Status 5 shows text 1492; a status of 10 or more, or a negative one, is outside the
        // table and shows nothing.
        AffichageTexte::AfficheMessageErreur(ERREURS[status]);
    }
}

RetourServeur F::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__services_ugc"];
    switch (X::GetInt(block, "service_demande")) {
        case 1: return MajProfil(block);
        case 2:
        case 3:
        case 5:
        case 11: break;
        // Only a status that begins with droits_insuffisants counts as a refusal; any other, an
        // empty one included, counts as accepted.
        case 4: LastStatusSignalement = !X::GetString(block, "status").starts_with("droits_insuffisants"); break;
        case 6:
            ModelInfosMultibonus::FromServerDatas(block["infos_multibonus"]);
            ModelInfosMultibonus::AfficheTuto = false;
            break;
        case 7: ModelInfosMultibonus::FromRecolte(block); break;
        case 8: MajProfilInvite(block); break;
        case 9:
            ModelJoueur::isoPays = X::GetString(block, "iso_pays");
            ModelJoueur::PaysEligible = X::GetIntBool(block, "pays_eligible");
            break;
        case 12: ModelAmis::FromListAmis(block["liste_amis"]); break;
        case 14: ValiderLienInvite(block); break;
        default: return RetourServeur::ACTION_NON_VALIDE;
    }
    return RetourServeur::SUCCESS;
}

RetourServeur FromServicesGeoloc::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__geo_localisation"];
    const int service = X::GetInt(block, "service_demande");
    if (service < 1 || service > 4) return RetourServeur::ACTION_NON_VALIDE;
    InfosMonde::FromServer(block);
    const bool autourDuJoueur = service == 4;
    if (autourDuJoueur) InfosMonde::ListeVillePartielle = true;
    // Comes after FromServer, so that nothing it leaves in ListeRegions survives. Service 4 always
    // clears the list, service 2 only when LastRecup is villes, and 1 and 3 keep it.
    if (autourDuJoueur || (service == 2 && InfosMonde::LastRecup == "villes")) InfosMonde::ListeRegions.clear();
    return RetourServeur::SUCCESS;
}
