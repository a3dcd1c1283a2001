/*
 * Keeps Grumbo's dialogues and chooses what is played on an occasion. FromServerDatas fills the
 * catalogue and ToDatas writes it in the same form. GetSequence checks that the occasion is
 * allowed, lets GetIdDialogue choose a variant and for some occasions adds steps of others. The
 * variants come in a shuffled order of which only a seed, a highest id and a position are saved,
 * so it goes on in the next run. The allowed occasions are worked out once and kept, so a changed
 * display condition counts only after ForceRegenDialogueAutorises.
 */
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Random.h"
#include "engine/core/Statics.h"

using M = ParamsDialoguesGrumbo;
using T = TypeSequenceDialogue;

namespace {

// In which order the variants of an occasion are shown
struct Ordre {
    // The seed gives the shuffled list of ids 0 to maxId; next is the place in it to show next,
    // not an id.
    int seed, maxId, next;
};

struct Catalogue {
    std::vector<std::vector<EtapesTuto>> dialogues;  // the variants of each occasion, by its number
    std::vector<std::string> versions;               // as long as the dialogues
    std::vector<T> autorises;                        // made again when empty
    std::optional<std::map<int, Ordre>> ordres;      // read when first needed
    Json datas;                                      // the form for the cache file, made once a run
} catalogue = AtLoad(catalogue);

const PreferencesJoueur::Text ORDRES = "InfosAffichageDialoguesGrumbo";
constexpr int TYPE_MAX = 999;

}  // namespace

// Deliveries

std::vector<std::string> M::FromServerDatas(const Json& liste) {
    auto& [dialogues, versions, autorises, ordres, datas] = catalogue;
    for (const Json& dialogue : liste.Items()) {
        if (!dialogue.IsObject()) continue;
        int type = ExtensionsDico::GetInt(dialogue, "type");
        // The type becomes an index, so it is bounded before the vectors grow to it. An entry
        // refused here leaves the stored variants as they were.
        if (type < 0 || type > TYPE_MAX || !dialogue["datas"].IsList()) {
            Hey::LOGError("no dialogue: type " + std::to_string(type));
            continue;
        }
        // A first type of 12 makes 13 places; those before it stay empty, with an empty version.
        if (type >= int(dialogues.size())) {
            dialogues.resize(type + 1);
            versions.resize(type + 1);
        }
        versions[type] = ExtensionsDico::GetString(dialogue, "version");
        // A delivery replaces the variants of its type; types it does not name keep theirs.
        dialogues[type].clear();
        for (const Json& variante : dialogue["datas"].Items())
            if (variante.IsList())
                dialogues[type].push_back(SequenceTutoDialogue::FromSequenceListeDialogue(variante, false, TypeTuto::STD));
    }
    return versions;
}

Json M::ToDatas() {
    if (catalogue.datas) return catalogue.datas;
    Json liste = Json::List();
    for (int type = 0; type < int(catalogue.dialogues.size()); ++type) {
        Json variantes = Json::List();
        for (const EtapesTuto& etapes : catalogue.dialogues[type]) {
            Json variante = Json::List();
            for (const EtapeTuto& etape : etapes) variante.Add(etape->ToListeDialogue());
            variantes.Add(variante);
        }
        // The keys are those that FromServerDatas reads; the position in the list is written as
        // the type.
        liste.Add(Json::Object({{"type", type}, {"version", catalogue.versions[type]}, {"datas", variantes}}));
    }
    return catalogue.datas = liste;
}

// Occasions that the conditions of display allow

void M::ForceRegenDialogueAutorises() { catalogue.autorises.clear(); }

static std::vector<T> GenererListeDialoguesAutorises() {
    using P = ModelPrincipal;
    using enum TypeSequenceDialogue;
    // These need no condition, so the list is never empty once made, and an empty one can mean
    // that it must be made.
    std::vector<T> types = {ParcoursDescend, ParcoursMonte,        MinijeuAuClassement, MinijeuEntreDansClassement,
                            MinijeuLoup,     MinijeuPlusDeTirages, MinijeuVictoire};
    auto allow = [&](bool condition, std::initializer_list<T> group) {
        if (condition) types.insert(types.end(), group);
    };
    allow(!P::NoCompliment, {ComplimentJackpotMultiple, ComplimentJackpotUnique, ComplimentSortieMultiple, ComplimentSortieUnique,
                             ComplimentTirelire});
    allow(!P::NoPusherInactivite, {ParcoursInactivite});
    allow(P::PusherBienvenue, {ParcoursBienvenue});
    allow(!P::NoPusherCreerBille, {ParcoursBoutiqueCAS1, ParcoursBoutiqueCAS3, ParcoursBoutiqueCAS4, ParcoursBoutiqueCAS5});
    allow(!P::NoBoutiqueFermeture, {BoutiqueSortieCAS1, BoutiqueSortieCAS2, BoutiqueSortieCAS3});
    allow(!P::BoutiqueNoBulle, {BoutiqueBienvenue, BoutiquePromoCalendaire, BoutiquePerles, BoutiqueSuperJetons,
                                BoutiqueBoucliers, BoutiqueWelcomePack});
    allow(!P::MayaNoSequenceWelcome, {MayasBienvenue});
    allow(!P::MayaNoSequenceWelcome && P::DialoguesCaverne && !P::CaverneNoAffichage, {MayasBienvenueCaverneOuverte});
    allow(!P::MayaNoSequenceDialogue,
          {MayasDevantObstacle, MayasDevantPorte, MayasDansObstacle, MayasDansPorte, MayasAvecClef, MayasSansClef});
    allow(!P::ChasseTresorBulle, {ChasseAuTresorCOMMON, ChasseAuTresorCAS1, ChasseAuTresorCAS2, ChasseAuTresorCAS3});
    allow(P::DialoguesCaverne, {CaverneCadeauxEnCoursAvecCle, CaverneCadeauxEnCoursSansCle, CaverneCadeauxEnCoursSuite,
                                CaverneFermee, CaverneOuverte});
    return types;
}

// Which variant comes next

static std::map<int, Ordre> DeserializeInfosAffichageDialogues() {
    std::map<int, Ordre> ordres;
    const std::string text = ORDRES;
    Json stored = Json::Read(text);
    for (const auto& [type, ordre] : stored.Members()) {
        auto value = [&](int i) { return TypeFromServer::GetInt(ordre.At(i)); };
        // An entry that has not exactly three values is dropped, and its type starts a new order.
        if (ordre.Items().size() == 3) ordres[TypeFromServer::GetInt(type)] = {value(0), value(1), value(2)};
    }
    return ordres;
}

static void SerializeInfosAffichageDialogues() {
    Json stored = Json::Object();
    for (const auto& [type, ordre] : *catalogue.ordres)
        stored.Set(std::to_string(type), Json::List({ordre.seed, ordre.maxId, ordre.next}));
    ORDRES = stored.Write();
}

static std::vector<int> GetRandomList(int randomSeed, int maxId) {
    std::vector<int> ids;
    for (int id = 0; id <= maxId; ++id) ids.push_back(id);
    // The same seed must give the same list at each call, or variants would repeat or be left out
    // before the order ends.
    ExtensionsList::ShuffleWithSeed(ids, randomSeed);
    return ids;
}

// A stored order runs to its end, also when there are more variants by now; a new one is drawn when there are fewer.
static int GetIdDialogue(int type, int nbVariantes) {
    if (!catalogue.ordres) catalogue.ordres = DeserializeInfosAffichageDialogues();
    // A type without an order gets one that is already used up, as 0 is beyond a maxId of -1, so
    // the next test fails and an order is drawn.
    Ordre& ordre = catalogue.ordres->try_emplace(type, Ordre{0, -1, 0}).first->second;
    int id = -1;
    if (ordre.next >= 0 && ordre.next <= ordre.maxId && ordre.next < nbVariantes)
        id = GetRandomList(ordre.seed, ordre.maxId)[ordre.next];
    // With three variants a new order has maxId 2: three calls take places 0, 1 and 2, and the
    // fourth finds next at 3 and draws again. nbVariantes must be at least 1, or the new list has
    // no first id.
    if (id < 0 || id >= nbVariantes) {
        ordre = {Random::Range(0, 99999999), nbVariantes - 1, 0};
        id = GetRandomList(ordre.seed, ordre.maxId)[0];
    }
    ++ordre.next;
    SerializeInfosAffichageDialogues();
    return id;
}

// What to play

EtapesTuto M::GetSequence(T type) {
    auto& autorises = catalogue.autorises;
    if (autorises.empty()) autorises = GenererListeDialoguesAutorises();
    // An occasion that is not allowed gives no steps and does not use up a variant.
    if (std::find(autorises.begin(), autorises.end(), type) == autorises.end()) return {};

    EtapesTuto etapes;
    const auto& variantes = ExtensionsList::GetOrEmpty(catalogue.dialogues, int(type));
    if (!variantes.empty()) etapes = variantes[GetIdDialogue(int(type), int(variantes.size()))];
    auto append = [&](const EtapesTuto& more, size_t from, size_t to) {
        for (size_t i = from; i < to; ++i) etapes.push_back(more[i]);
    };

    if (type == T::CaverneCadeauxEnCoursAvecCle || type == T::CaverneCadeauxEnCoursSansCle) {
        // The calls nest one deep, as the occasions borrowed from borrow nothing themselves.
        // Borrowing also moves on the order of the occasion that lends.
        EtapesTuto suite = GetSequence(T::CaverneCadeauxEnCoursSuite);
        append(suite, 0, suite.size());
    }

    // The treasure hunt borrows from its common dialogue: the first step where gifts can be won, and in two cases all
    // between the first and the last.
    bool milieu = type == T::ChasseAuTresorCAS1 || type == T::ChasseAuTresorCAS2;
    bool eligible = (milieu || type == T::ChasseAuTresorCAS3) && ModelJoueur::PaysEligible;
    if (milieu || eligible) {
        EtapesTuto commun = GetSequence(T::ChasseAuTresorCOMMON);
        if (eligible && !commun.empty()) append(commun, 0, 1);
        // From a common dialogue of steps 0 to 4, CAS1 adds 0 when eligible, then 1 to 3. The size
        // test also keeps size() - 1 from wrapping on an empty dialogue.
        if (milieu && commun.size() >= 3) append(commun, 1, commun.size() - 1);
    }
    return etapes;
}

EtapesTuto M::GetSequenceMaya(bool isPorte, bool hasKey) {
    // Asked here directly, since the kept list of allowed occasions can be older than the flag.
    if (ModelPrincipal::MayaNoSequenceDialogue) return {};
    EtapesTuto etapes = GetSequence(isPorte ? T::MayasDansPorte : T::MayasDansObstacle);
    for (const EtapeTuto& etape : GetSequence(hasKey ? T::MayasAvecClef : T::MayasSansClef)) etapes.push_back(etape);
    return etapes;
}
