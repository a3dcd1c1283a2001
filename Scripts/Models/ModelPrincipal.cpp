/*
 * Takes each server reply, checks that it answers the expected request, and spreads its contents
 * over the models. UpdateModels first runs the parser of the action, then ClesCommunes for the
 * keys that may come with any action, among them the server's time and the encrypted display
 * conditions. The conditions are read through two tables that point straight at the public static
 * fields, which screens then consult. The time becomes an offset in _deltaTime, on which
 * GetTimeStamp and GetTimeStampMs rest. A reply that is refused or fails to parse never reaches
 * the common keys.
 */
#include "Scripts/Models/ModelPrincipal.h"

#include <fmt/format.h>

#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Merge/MiniJeux/Butin.h"
#include "Scripts/Models/FromServer/Parsers.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/ServerDatas/EtatRequetes.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Random.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/locale/Culture.h"

using M = ModelPrincipal;

std::string M::game_id = AtLoad(game_id);
std::string M::xml_id = AtLoad(xml_id);
std::optional<M::ErreurService> M::LastError = AtLoad(LastError);
int M::EtatJeu = AtLoad(EtatJeu, -1);
int M::EtatBoutique = AtLoad(EtatBoutique);
bool M::ChasseAuTresorActive = AtLoad(ChasseAuTresorActive);
bool M::must_show_popup_rating = AtLoad(must_show_popup_rating);
int M::NbMessagesCRMNonLus = AtLoad(NbMessagesCRMNonLus);
int M::HeureMessagesCRMNonLus = AtLoad(HeureMessagesCRMNonLus);
int M::DelaiForceLectureMessage = AtLoad(DelaiForceLectureMessage);
bool M::_LimitedFunctionnality = AtLoad(_LimitedFunctionnality);
int M::_LimitedFunctionnalityTxt = AtLoad(_LimitedFunctionnalityTxt);
bool M::IsInscription = AtLoad(IsInscription);
bool M::_ForceBouclierDansBoutique = AtLoad(_ForceBouclierDansBoutique);
bool M::ModeDecouverteDuJeu = AtLoad(ModeDecouverteDuJeu);
std::string M::url_apple_store = AtLoad(url_apple_store);
std::string M::url_google_store = AtLoad(url_google_store);
bool M::BlocageInvites = AtLoad(BlocageInvites);
int M::_deltaTime = AtLoad(_deltaTime);

// Conditions of display: at load every feature is off.

bool M::BoutiqueAllSales = AtLoad(BoutiqueAllSales, false);
// The starting values in this group are those that ConditionsAffichageFromServer gives when a flag
// reads as false: false for a row marked TelQuel, true for one marked Inverse. A new flag must
// follow the same pairing, or its feature would show before the server has spoken.
bool M::CaverneNoAffichage = AtLoad(CaverneNoAffichage, true);
bool M::NavigationSpriteMenu = AtLoad(NavigationSpriteMenu, true);
bool M::AffichagePopupGratuit = AtLoad(AffichagePopupGratuit, false);
bool M::AffichageProfilLegal = AtLoad(AffichageProfilLegal, false);
bool M::PreloadAssetsSideLoad = AtLoad(PreloadAssetsSideLoad, false);
bool M::DialoguesCaverne = AtLoad(DialoguesCaverne, false);
bool M::NoEtapeMurMayaInactivite = AtLoad(NoEtapeMurMayaInactivite, true);
bool M::NoMayaInactivite = AtLoad(NoMayaInactivite, true);
bool M::MayaNoSequenceWelcome = AtLoad(MayaNoSequenceWelcome, true);
bool M::MayaNoSequenceDialogue = AtLoad(MayaNoSequenceDialogue, true);
bool M::PusherBienvenue = AtLoad(PusherBienvenue, false);
bool M::ChasseTresorBulle = AtLoad(ChasseTresorBulle, true);
bool M::NoBoutiqueFermeture = AtLoad(NoBoutiqueFermeture, true);
bool M::BoutiqueNoBulle = AtLoad(BoutiqueNoBulle, true);
bool M::NoPusherCreerBille = AtLoad(NoPusherCreerBille, true);
bool M::NoCompliment = AtLoad(NoCompliment, true);
bool M::NoPusherInactivite = AtLoad(NoPusherInactivite, true);
bool M::TxtCommunReserveNormal = AtLoad(TxtCommunReserveNormal, false);
bool M::AfficheCoutCadeaux = AtLoad(AfficheCoutCadeaux, false);
bool M::ChasseTresorDisclaimerTxtLink = AtLoad(ChasseTresorDisclaimerTxtLink, true);
bool M::ChasseTresorTxtInfo = AtLoad(ChasseTresorTxtInfo, true);
bool M::affiche_gagnants_home = AtLoad(affiche_gagnants_home, false);
int M::affiche_txt_diclaimer_chasse = AtLoad(affiche_txt_diclaimer_chasse);
int M::affiche_popup_diclaimer_chasse = AtLoad(affiche_popup_diclaimer_chasse);
int M::affiche_popup_diclaimer_cave = AtLoad(affiche_popup_diclaimer_cave);
int M::affiche_popup_diclaimer_max = AtLoad(affiche_popup_diclaimer_max);

namespace {

// Bool values are read under a catch in LireCondition, IntBool values are not.
enum class Lu { Bool, IntBool };       // which getter
// Inverse fields are true when the feature is off. Not all of them say so in their name:
// NavigationSpriteMenu, ChasseTresorBulle, ChasseTresorDisclaimerTxtLink and ChasseTresorTxtInfo
// are also stored inverted.
enum class Garde { TelQuel, Inverse };  // as read, or as the feature's absence

// One row ties a server key to its field, so adding a condition takes a row here and no change to
// the reading loop. The references write directly to the static members.
constexpr struct {
    const char* key;
    Lu lu;
    bool& field;
    Garde garde;
} CONDITIONS[] = {
    {"m_boutique_all_sales", Lu::Bool, M::BoutiqueAllSales, Garde::TelQuel},
    {"m_affiche_caverne", Lu::IntBool, M::CaverneNoAffichage, Garde::Inverse},
    {"m_affiche_ico_cadeau", Lu::Bool, M::NavigationSpriteMenu, Garde::Inverse},
    {"m_affiche_popup_gratuit", Lu::Bool, M::AffichagePopupGratuit, Garde::TelQuel},
    {"m_affiche_profil_legal", Lu::Bool, M::AffichageProfilLegal, Garde::TelQuel},
    {"m_preload_asset_direct", Lu::Bool, M::PreloadAssetsSideLoad, Garde::TelQuel},
    {"m_affiche_dialogues_caverne", Lu::IntBool, M::DialoguesCaverne, Garde::TelQuel},
    {"m_affiche_idle_maya_etape", Lu::Bool, M::NoEtapeMurMayaInactivite, Garde::Inverse},
    {"m_affiche_idle_maya", Lu::Bool, M::NoMayaInactivite, Garde::Inverse},
    {"m_affiche_welcome_maya", Lu::Bool, M::MayaNoSequenceWelcome, Garde::Inverse},
    {"m_affiche_dialogues_maya", Lu::Bool, M::MayaNoSequenceDialogue, Garde::Inverse},
    {"m_affiche_welcome_pusher", Lu::Bool, M::PusherBienvenue, Garde::TelQuel},
    {"m_affiche_dialogues_chasse", Lu::Bool, M::ChasseTresorBulle, Garde::Inverse},
    {"m_boutique_dialogues_fermeture", Lu::Bool, M::NoBoutiqueFermeture, Garde::Inverse},
    {"m_boutique_dialogues_grumbo", Lu::IntBool, M::BoutiqueNoBulle, Garde::Inverse},
    {"m_nopearls_boutique_flow", Lu::Bool, M::NoPusherCreerBille, Garde::Inverse},
    {"m_affiche_compliments", Lu::Bool, M::NoCompliment, Garde::Inverse},
    {"m_affiche_idle_pusher", Lu::Bool, M::NoPusherInactivite, Garde::Inverse},
    {"m_affiche_txt_reserve_normal", Lu::Bool, M::TxtCommunReserveNormal, Garde::TelQuel},
    {"affiche_cout_cadeaux", Lu::Bool, M::AfficheCoutCadeaux, Garde::TelQuel},
    {"lien_disclaimer_affiche_aide", Lu::Bool, M::ChasseTresorDisclaimerTxtLink, Garde::Inverse},
    {"affiche_txt_diclaimer_chasse_txtnormal", Lu::Bool, M::ChasseTresorTxtInfo, Garde::Inverse},
    {"affiche_gagnants_home", Lu::IntBool, M::affiche_gagnants_home, Garde::TelQuel},
};

// These keep the number itself instead of reducing it to a flag.
constexpr struct {
    const char* key;
    int& field;
} NOMBRES[] = {
    {"affiche_txt_diclaimer_chasse", M::affiche_txt_diclaimer_chasse},
    {"affiche_popup_diclaimer_chasse", M::affiche_popup_diclaimer_chasse},
    {"affiche_popup_diclaimer_cave", M::affiche_popup_diclaimer_cave},
    {"affiche_popup_diclaimer_max", M::affiche_popup_diclaimer_max},
};

}  // namespace

std::string M::ErreurService::ToString() const { return fmt::format("msg: {}, code: {}", msg, code); }

// Drawn at random and kept as text, since it is only an identifier and not a quantity.
void M::Init() { game_id = std::to_string(Random::Range(1, 1999999999)); }

RetourServeur M::UpdateModels(ActionsServeur num_action, const Json& reply, const std::string& xml_id_valide) {
    // Stored before the checks, so after a refusal xml_id holds what the refused reply carried, or
    // an empty string.
    xml_id = ExtensionsDico::GetString(reply, "xml_id");
    if (xml_id.empty()) return RetourServeur::NO_XML_ID;
    // A reply to some other request stops here, before any model has been touched.
    if (xml_id != xml_id_valide) return RetourServeur::WRONG_XML;
    ControllerExternalData::PrepareRefreshSession();

    // Cleared for each accepted reply, so an error never outlives the reply that brought it.
    // Filling it does not stop the processing: the rest of the reply is still applied.
    LastError.reset();
    if (Json erreur = ExtensionsDico::GetDictionary(reply, "erreur"))
        LastError = {ExtensionsDico::GetString(erreur, "msg"), ExtensionsDico::GetInt(erreur, "code")};
    // The game parameters go in ahead of the action's parser, so that a parser which reads them
    // finds the values of this same reply.
    if (std::string params = ExtensionsDico::GetString(reply, "data_param"); !params.empty()) ParamsJeu::FromServerDatas(params);

    // A named local, so it lives until the function returns, by whichever path, and spans both the
    // parser and the common keys. Without a name it would be destroyed at once.
    const Butin::Reponse butin;
    // Done before parsing, so the action counts as answered even when its parser then fails.
    if (requetes.actionActu) requetes.actionActu->Repondue();
    // Must be read before the parser runs, because a parser can restart the game and raise the
    // counter. Comparing afterwards is the only sign of it here, as the parser still returns
    // SUCCESS.
    const int clears = requetes.nbClears;
    // On failure the common keys, the popups and the save are all skipped, and the caller receives
    // the parser's own result.
    if (RetourServeur parsed = Parsers::Run(num_action, reply); parsed != RetourServeur::SUCCESS) return parsed;
    if (clears != requetes.nbClears) return RetourServeur::SUCCESS;  // it restarted the game: the rest is of the old session

    ClesCommunes(reply);
    PopupsInterActions::AffichePopupsIfPossible();
    AtlasLoader::CheckUnautorisedAtlases();
    PreferencesJoueur::Save();
    return RetourServeur::SUCCESS;
}

// What any reply may carry.
void M::ClesCommunes(const Json& reply) {
    using X = ExtensionsDico;
    if (Json jetons = X::GetDictionary(reply, "jetons")) ModelJoueur::JetonsFromBDD(jetons);
    // The fallback is -1 and not 0, so that a real 0 from the server is taken while a missing key
    // changes nothing.
    if (int next = X::GetInt(reply, "jeton_next", -1); next != -1) ModelJoueur::jeton_next = next;
    // If the server says 1000 when the device reads 940, the offset is 60, and at device time 950
    // GetTimeStamp gives 1010. A reply without a positive time keeps the previous offset.
    if (int heure = X::GetInt(reply, "heure"); heure > 0) _deltaTime = heure - GetTimeStampDevice();
    for (const char* key : {"attr_event", "attr_event_2"})
        if (std::string event = reply[key].Text(); !event.empty()) AttributionProvider::SendEvent(event);
    if (int value = X::GetInt(reply, "ios_conversion"); value > 0) AttributionProvider::SetIOSConversionValue(value);
    if (X::GetIntBool(reply, "maj_temps_jeu")) InactivityChecker::ResetTempsPasse();
    // Only ever raised here: a reply without the key leaves a pending request standing.
    if (X::GetIntBool(reply, "popup_rating")) must_show_popup_rating = true;
    ConditionsAffichageFromServer(reply["m_rul"].Text());
    if (Json profil = X::GetList(reply, "profil_social")) ModelProfilSocial::MajProfilSocial(profil);
    if (Json amis = X::GetList(reply, "liste_amis")) ModelAmis::FromListAmis(amis);
    if (Json attaques = X::GetList(reply, "new_attaque")) ModelHistoAttaque::FromList(attaques, true, false);
    // The key serves as the trigger, but the whole reply is passed on, since the details lie
    // beside it and not under it.
    if (X::GetInt(reply, "minute_grumbo_disponible", -1) > 0) ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas(reply);
    if (reply["deeplink"].IsText()) DeepLinking::OnDeepLinkUrl(reply["deeplink"].Text());
}

void M::ConditionsAffichageFromServer(const std::string& crypteddatas) {
    // No conditions in the reply means no change, unlike an object with keys left out, which
    // switches those features off.
    if (crypteddatas.empty()) return;
    Json conditions = Json::Read(Vigenere::DecrypteVigenere(crypteddatas, BuildSettings::Get().CLE_CONDITIONS, false));
    // Text that does not decrypt to a JSON object is ignored as a whole, so the flags keep their
    // last state instead of all going off.
    if (conditions.IsObject()) ConditionsAffichageFromServer(conditions);
}

static bool LireCondition(const Json& conditions, const char* key, Lu lu) {
    if (lu == Lu::IntBool) return ExtensionsDico::GetIntBool(conditions, key);
    try {
        // GetBool can throw on a value it cannot read. Taking that as false treats the bad key
        // like a feature switched off and lets the remaining rows be read.
        return ExtensionsDico::GetBool(conditions, key);
    } catch (const std::exception& e) {
        Hey::LOGError(e.what());
        return false;
    }
}

// The server sends them together: a key that it leaves out turns its feature off.
void M::ConditionsAffichageFromServer(const Json& conditions) {
    for (const auto& row : CONDITIONS)
        row.field = LireCondition(conditions, row.key, row.lu) != (row.garde == Garde::Inverse);
    for (const auto& row : NOMBRES) row.field = ExtensionsDico::GetInt(conditions, row.key);
    // An empty symbol makes AfficheDollarTirelire false, and FormatTirelire then writes amounts
    // without a currency.
    ModelJoueur::DeviseSymbol = ExtensionsDico::GetString(conditions, "devise_user");
    // Comes last, so that a regeneration which consults the conditions sees the new ones.
    ParamsDialoguesGrumbo::ForceRegenDialogueAutorises();
}

bool M::AfficheDollarTirelire() { return !ModelJoueur::DeviseSymbol.empty(); }
// Shields show in the shop once the player has at least one recorded attack, or earlier when
// forced.
bool M::AfficheBoucliersDansBoutique() { return _ForceBouclierDansBoutique || !ModelHistoAttaque::Attaques.empty(); }

// The fraction of a second is dropped: 1000.9 gives 1000.
int M::GetTimeStampDevice() { return int(Time::DeviceUtc()); }
// Milliseconds since 1970 are far beyond a 32-bit int, hence the wider type.
std::int64_t M::GetTimeStampDeviceMs() { return std::int64_t(Time::DeviceUtc() * 1000); }
int M::GetTimeStamp() { return GetTimeStampDevice() + _deltaTime; }
// The offset is widened before the multiplication. As an int product it would overflow once the
// clocks differ by more than 2147483 seconds, about 25 days.
std::int64_t M::GetTimeStampMs() { return GetTimeStampDeviceMs() + std::int64_t(_deltaTime) * 1000; }
std::string M::DateTimeToHumanReadble(double unixTimeStamp) { return Culture::Current().ShortDate(unixTimeStamp); }

std::string M::FormatTirelire(float value, bool fixe) {
    // Asks for two decimals when fixe is set, otherwise none. DeviseSymbol only decides whether a
    // currency appears; the sign passed is the dollar.
    const int decimales = fixe ? 2 : 0;
    return AfficheDollarTirelire() ? Texte::ToSpacedStringWithCurrency(value, "$", decimales) : Texte::ToSpacedString(value, decimales);
}
