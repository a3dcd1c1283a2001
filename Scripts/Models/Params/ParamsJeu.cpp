/*
 * Moves parameters between the server, memory and a local cache file. A delivery and the cache
 * both end in FromDictionary, which lets each section read its own part and keeps the digest it
 * returns as the version held. A delivery that changed something is then written to the cache in
 * the background. GetDicoVersions reports the versions held, and ResetVersion drops them when the
 * cache can't be used. The section objects and the pending write are shared by all of these
 * methods.
 */
#include "Scripts/Models/Params/ParamsJeu.h"

#include <optional>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiner.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsBoucliers.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/ParamsAchatsMedailles.h"
#include "Scripts/Models/Params/ParamsAnimsGains.h"
#include "Scripts/Models/Params/ParamsCashmode.h"
#include "Scripts/Models/Params/ParamsCave.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Declarations.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Wait.h"
#include "engine/files/Files.h"

namespace {

constexpr const char* SEPARATEUR = "!|!";

// In the order in which a delivery applies them.
SectionParams* const SECTIONS[] = {
    &ParamsCashmode::section,
    &ParamsConcours::section,
    &ParamsGlobal::section,
    &ParamsMiner::section,
    &ParamsCollections::section,
    &ParamsAnimsGains::section,
    &ParamsAchatsBilles::section,
    &ParamsAchatsMedailles::section,
    &ParamsAchatsJetons::section,
    &ParamsAchatsBoucliers::section,
    &ParamsCoinPusher::section,
    &ParamsCave::section,
    &ParamsJetonsGratuits::section,
};

// Other places list them in orders of their own, which digests depend on. The dialogues have a form of their own.
constexpr const char* ORDRE_CACHE[] = {
    "ranking", "global", "miner", "collections", "anims_gains", "achat_billes", "achat_medailles",
    "achat_jetons", "achat_boucliers", "coin_pusher", "caverne", "jetons_gratuits", "dialogues", "cashmode"};
// Without the dialogues, which GetDicoVersions adds itself for a login.
constexpr const char* ORDRE_VERSIONS[] = {
    "global", "miner", "collections", "anims_gains", "achat_billes", "achat_jetons", "achat_boucliers",
    "achat_medailles", "coin_pusher", "jetons_gratuits", "caverne", "ranking", "cashmode"};

// Per dialogue type; none until dialogues were applied.
std::optional<std::vector<std::string>> versionsDialogues = AtLoad(versionsDialogues);

Files::Writing cache;  // what was last written to it

// Gives null for a name that has no section object, such as "dialogues", so callers test the
// result.
SectionParams* Find(std::string_view nom) {
    for (SectionParams* section : SECTIONS)
        if (section->nom == nom) return section;
    return nullptr;
}

}  // namespace

PROGRAM_LOAD(ParamsJeu) {
    for (SectionParams* section : SECTIONS) section->Oublier();
}

// Passing false marks the data as coming from the server, which is what gets it written to the
// cache.
void ParamsJeu::FromServerDatas(const std::string& text) {
    FromDictionary(Json::Read(Vigenere::DecrypteVigenere(text, BuildSettings::Get().CLE_PARAMETRES, false)), false);
}

// A cache written by another client version is dropped before any of it is applied.
void ParamsJeu::FromDictionary(const Json& datas, bool FromLocalDatas) {
    if (FromLocalDatas && datas["version_client"].Text() != ParamClient::VERSION_CLIENT_COMPLETE) return ResetVersion();

    bool applied = false;
    // An absent or empty dialogue list leaves the dialogues and their versions as they were.
    if (const Json& dialogues = datas["dialogues"]; !dialogues.Items().empty()) {
        versionsDialogues = ParamsDialoguesGrumbo::FromServerDatas(dialogues);
        applied = true;
    }
    for (SectionParams* section : SECTIONS) {
        const Json& data = datas[section->nom];
        // Only the sections present are applied; the others keep their values and versions.
        if (!data.IsObject()) continue;
        // The version is computed from the values just applied, not copied from the data.
        section->version = section->FromDictionary(data);
        applied = true;
    }
    // Data that came from the cache is not written back to it.
    if (applied && !FromLocalDatas) ToLocalFile();
}

Json ParamsJeu::ToDictionary() {
    Json all = Json::Object();
    // Dialogues are no SectionParams, so Find misses them and the second branch supplies them.
    for (const char* nom : ORDRE_CACHE)
        if (SectionParams* section = Find(nom)) all.Set(nom, section->ToDictionary());
        else if (std::string_view(nom) == "dialogues") all.Set(nom, ParamsDialoguesGrumbo::ToDatas());
    all.Set("version_client", ParamClient::VERSION_CLIENT_COMPLETE);
    all.Set("versions", GetDicoVersions(false));
    return all;
}

static std::string CachePath() { return ParamServeur::ParamPath() + "/params_jeu.af"; }

// Looks once per frame until the write is done, so that a failure is logged without blocking the
// game.
static Task<> DireEchec(Files::Writing writing) {
    while (!writing.Done()) co_await NextFrame();
    if (!writing.Error().empty()) Hey::LOGError("ERROR " + writing.Error());
}

// The hash of the plain JSON serves twice: as the key that scrambles it, and as the check when it
// is read back. It therefore follows the separator in plain form.
void ParamsJeu::ToLocalFile() {
    std::string json = ToDictionary().Write(), hash = Vigenere::GetHashString(json);
    // Waits for an earlier write to the same file, so that two never overlap.
    cache.Wait();
    cache = Files::WriteInBackground(CachePath(), Vigenere::CrypteVigenere(json, hash, false) + SEPARATEUR + hash);
    DireEchec(cache);
}

void ParamsJeu::FromLocalFile() {
    // Whatever goes wrong while the cache is read must not restart the game.
    AtExit restore([before = ComportementErreurs::PreventResetGame] { ComportementErreurs::PreventResetGame = before; });
    ComportementErreurs::PreventResetGame = true;
    // A write still under way has to finish first, or a partial file could be read.
    cache.Wait();
    try {
        std::string file = Files::Read(CachePath()).value_or("");
        // The last separator counts, so the scrambled text may itself contain those characters.
        // For "abc!|!9f" the cut is 3, and the hash starts at 6, past the separator's three
        // characters.
        size_t cut = file.rfind(SEPARATEUR);
        if (cut == file.npos) return ResetVersion();
        std::string hash = file.substr(cut + 3), json = Vigenere::DecrypteVigenere(file.substr(0, cut), hash, false);
        // A hash that doesn't match gives a null value, which the next test treats like a file
        // without an object.
        Json root = hash == Vigenere::GetHashString(json) ? Json::Read(json) : Json();
        if (!root.IsObject()) return ResetVersion();
        FromDictionary(root, true);
    } catch (const std::exception& e) {
        Hey::LOGError(std::string("ERROR ") + e.what());
        ResetVersion();
    }
}

// Drops the versions but leaves the values in use, so the game keeps running on them until new
// sections arrive.
void ParamsJeu::ResetVersion() {
    versionsDialogues.reset();
    for (SectionParams* section : SECTIONS)
        if (section->nom != "caverne") section->version.reset();  // the cave's is kept, as servers know it
}

// A section without a version is reported as null rather than left out.
Json ParamsJeu::GetDicoVersions(bool login) {
    Json versions = Json::Object();
    for (const char* nom : ORDRE_VERSIONS) {
        SectionParams* section = Find(nom);
        versions.Set(nom, section && section->version ? Json(*section->version) : Json());
    }
    // Before any dialogues were applied, the list reported is the single entry "a".
    if (login) versions.Set("dialogues", Json::ListOf(versionsDialogues.value_or(std::vector<std::string>{"a"})));
    return versions;
}
