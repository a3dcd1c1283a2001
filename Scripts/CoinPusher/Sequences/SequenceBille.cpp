/*
 * Turns the server's Json for a launch into a list of typed steps. GetSequence picks the type from
 * the machine named in "to", and for some machines also from "from" and "action"; the constructor
 * of that type then reads its own keys. Steps that cannot be typed are dropped, so the list may be
 * shorter than what was sent. Tutorials are not in the steps but in FromServicesPusher::LastDatas,
 * which must already hold the launch's data when the steps are built.
 */
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"

#include <fmt/format.h>

#include "Scripts/CoinPusher/GenreMachine.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/EnumNames.h"

using X = ExtensionsDico;

// Choosing the kind

namespace {

template <class T>
EtapeBille Make(const Json& step) {
    return Shared<const T>::Make(step);
}

// The default keeps a step without a "from" from passing for one that stays within its machine.
bool SameMachine(const Json& step) { return X::GetString(step, "from", "0000") == step["to"].Text(); }

}  // namespace

std::vector<EtapeBille> SequenceBille::GetSequences(const Json& liste) {
    std::vector<EtapeBille> steps;
    for (const Json& item : liste.Items())
        if (item.IsObject())
            if (EtapeBille step = GetSequence(item)) steps.push_back(step);
    return steps;
}

std::vector<EtapeBille> SequenceBille::GetSequences(const std::string& text) { return GetSequences(Json::Read(text)); }

EtapeBille SequenceBille::GetSequence(const Json& step) {
    // A step without a target is logged, while one whose target is of an unknown kind is dropped
    // in silence below.
    if (!step["to"].IsText()) {
        Hey::LOGError("pas de TO dans la sequence ! " + step.Write());
        return {};
    }
    const std::optional<GenreMachine> genre = GenreDe(step["to"].Text());
    if (!genre) return {};
    switch (*genre) {
        case GenreMachine::Depart: return Make<SequenceStart>(step);
        // A step from a distributor to itself tells of balls that leave it; from another machine,
        // of balls that arrive.
        case GenreMachine::Repartiteur: return SameMachine(step) ? Make<SequenceRepartiteurOut>(step) : Make<SequenceRepartiteur>(step);
        // Arrivals are read as for a distributor. Within the machine itself, "OUT" lets balls go,
        // and another action gives the final sharing out.
        case GenreMachine::Cagnotte:
            if (!SameMachine(step)) return Make<SequenceRepartiteur>(step);
            return step["action"].Text() == "OUT" ? Make<SequenceRepartiteurOut>(step) : Make<SequenceRepartiteurFin>(step);
        case GenreMachine::Tirelire: return Make<SequenceCoffre>(step);
        // Built without Make, which passes on only the step: the extra flag allows the discovery
        // tutorial.
        case GenreMachine::Sortie: return Shared<const SequenceRepartiteur>::Make(step, true);
        case GenreMachine::Jackpot: return Make<SequenceBonus>(step);
        case GenreMachine::Accu: return Make<SequenceAccu>(step);
        case GenreMachine::Balance: return Make<SequenceAccuBalance>(step);
        case GenreMachine::Mangeur: return Make<SequenceMange>(step);
        case GenreMachine::Reserve: return Make<SequenceReserve>(step);
        case GenreMachine::Poussoir: return Make<SequencePoussoir>(step);
        case GenreMachine::Multiplicateur: return Make<SequenceMultiplicateur>(step);
    }
    return {};
}

// Reading each kind

SequenceBille::SequenceBille(const Json& step) : from(X::GetString(step, "from")), to(X::GetString(step, "to")) {
    // The number begins at the fourth character: "A3_7" gives 7. A name of three characters or
    // fewer leaves ID at its default.
    if (to.size() > 3) ID = TypeFromServer::GetInt(to.substr(3));
}

std::string SequenceBille::ToString() const { return fmt::format("{} - ID: {}, from: {}, to: {}", Nom(), ID, from, to); }

// A launch may bring a short tutorial: it waits in a list of its own, and the step that it goes with takes its head.
static EtapeTuto TutoOfLaunch(std::string_view key, TypeTuto type) {
    // An empty list ends it here, so ModelTuto is left untouched when the launch brings no such
    // tutorial.
    const Json& liste = FromServicesPusher::LastDatas[key];
    if (liste.Items().empty()) return {};
    ModelTuto::FromServer(liste, type);
    return ModelTuto::GetTutoActu(type);
}

using Ints = std::vector<int>;
// A value that gives no list becomes an empty one, so the constructors need no check of their own.
static Ints IntsOf(const Json& value) { return X::GetListInt(value).value_or(Ints()); }
static std::vector<Ints> ListsOf(const Json& value) { return X::GetListListInt(value).value_or(std::vector<Ints>()); }

/// Of balls that a machine lets go one by one: a wild number would keep the player waiting for ever.
static int Sortants(int billes) { return std::min(billes, 100); }

SequenceStart::SequenceStart(const Json& step)
    : SequenceBille(step),
      aDroite(X::GetIntBool(step, "droite")),
      nbBilles(X::GetInt(step, "nbBilles")),
      nbBillesLancees(X::GetInt(step, "nbBillesLancees")) {}

SequenceRepartiteur::SequenceRepartiteur(const Json& step, bool salleDesPerles)
    : SequenceBille(step), nbBilles(X::GetInt(step, "count")) {
    // The tutorial is only looked for when both the flag and "first_bille_in" are set.
    // TutoDecouverteSalleDesPerles then tells whether there really was one.
    if (!salleDesPerles || !X::GetIntBool(step, "first_bille_in")) return;
    TutoDecouverteSalleDesPerlesDialogues = TutoOfLaunch("decouverte_salle_des_perles", TypeTuto::DecouverteSalleDesPerles);
    TutoDecouverteSalleDesPerles = bool(TutoDecouverteSalleDesPerlesDialogues);
}

SequenceRepartiteurOut::SequenceRepartiteurOut(const Json& step)
    : SequenceBille(step),
      nbBilles(X::GetInt(step, "count")),
      sortie(X::GetInt(step, "sortie")),
      sortieNext(X::GetInt(step, "sortie_suivante")) {}

SequenceRepartiteurFin::SequenceRepartiteurFin(const Json& step)
    : SequenceRepartiteur(step),
      nbBillesVersJackpot(X::GetInt(step, "nb_jackpot")),
      nbBillesVersTirelire(X::GetInt(step, "nb_tirelire")),
      nbBillesVersSortie(X::GetInt(step, "next_lvl")) {}

// An accumulator empties when the key is there, whatever its number: 0 counts too.
static bool Vidage(const Json& step) { return X::GetInt(step, "vidage", -1) >= 0; }

static SequenceAccu::TypeAction ActionOf(const Json& step) {
    using Action = SequenceAccu::TypeAction;
    const Json& action = step["action"];
    // The action may come as a name or as a number. The name is tried first; a number that matches
    // no value of the enum falls back to IN.
    if (auto named = EnumValue<Action>(action.Text())) return *named;
    const auto numbered = Action(TypeFromServer::GetInt(action));
    return EnumName(numbered).empty() ? Action::IN : numbered;
}

SequenceAccu::SequenceAccu(const Json& step)
    : SequenceBille(step),
      nbBilles(Sortants(X::GetInt(step, "count"))),
      vidage(Vidage(step)),
      numChemin(X::GetInt(step, "chemin", -1)),
      typeAction(ActionOf(step)),
      etats(IntsOf(step["etats"])),
      NextCheminsPossibles(IntsOf(step["hint"])) {
    constexpr std::pair<const char*, TypeTuto> LAMPES[] = {{"lampe_accu_1", TypeTuto::LampeAccu1},
                                                           {"lampe_accu_3", TypeTuto::LampeAccu3}};
    // Both keys are tried, and the later one wins if both bring a tutorial. A lamp of 0 or less is
    // skipped before TutoOfLaunch, so its tutorial is not loaded.
    for (auto [key, type] : LAMPES) {
        int lampe = X::GetInt(step, key);
        if (lampe <= 0) continue;
        if (EtapeTuto tuto = TutoOfLaunch(key, type)) {
            TutoLampe = lampe;
            TutoLampeDialogues = tuto;
        }
    }
}

SequenceAccuBalance::SequenceAccuBalance(const Json& step)
    : SequenceBille(step),
      nbBilles(X::GetInt(step, "count")),
      nbBillesBalance(X::GetInt(step, "countBalance")),
      vidage(Vidage(step)),
      typeAction(ActionOf(step)) {}

// Members are built in the order of their declaration, whatever the order here: nbItems takes the
// size of GainsEnAttente and so has to be declared after it.
SequenceBonus::SequenceBonus(const Json& step)
    : SequenceRepartiteur(step),
      billesBonus(Sortants(X::GetInt(step, "billesBonus"))),
      Slots(IntsOf(step["slots"])),
      GainsEnAttente(GainSlotCP::ListeFrom(ListsOf(step["gains_en_attente"]))),
      LastGainSlot(GainSlotCP::FromList(IntsOf(step["gain"]))),
      nbItems(int(GainsEnAttente.size())) {}

// remplissage_actu can copy nbBilles because the base class, which reads it from "count", is built
// first.
SequenceCoffre::SequenceCoffre(const Json& step)
    : SequenceRepartiteur(step), remplissage_actu(nbBilles), gain_gold(X::GetInt(step, "gain_gold")) {}

SequenceMange::SequenceMange(const Json& step)
    : SequenceBille(step), mangeLaBille(X::GetIntBool(step, "mange")), accu_plein(X::GetIntBool(step, "plein")) {}

SequenceReserve::SequenceReserve(const Json& step)
    : SequenceBille(step), nbBilles(Sortants(X::GetInt(step, "count"))), vidage(step["action"].Text() == "VIDAGE") {
    // "params_apres" is only read for an emptying; otherwise ParamsApresVidage keeps its default.
    if (vidage) ParamsApresVidage = X::GetList(step, "params_apres");
}

SequenceMultiplicateur::SequenceMultiplicateur(const Json& step) : SequenceBille(step), count(Sortants(X::GetInt(step, "count"))) {}

// Here vidage is a number of balls, with the cap of Sortants, and not a yes or no as for the
// accumulators.
SequencePoussoir::SequencePoussoir(const Json& step)
    : SequenceBille(step),
      nbBilles(X::GetInt(step, "count")),
      BillesAvant(ListsOf(step["billesAvant"])),
      BillesApres(ListsOf(step["billesApres"])),
      vidage(Sortants(X::GetInt(step, "vidage"))),
      lastBilleIn(X::GetInt(step, "lastBilleIn")) {
    for (const Json& mouvement : step["mouvements"].Items()) {
        // Mouvements gets an entry for each movement, whatever its form, but MouvementsDic only
        // for those that come as objects. The two lists therefore share their indexes only when no
        // movement comes in another form.
        Mouvements.push_back(ListsOf(mouvement));
        if (!mouvement.IsObject()) continue;
        // A movement {"12": [1, 2]} becomes one pair, ball 12 with the codes 1 and 2. The pairs
        // keep the order in which Members() gives them.
        auto& billes = MouvementsDic.emplace_back();
        for (const auto& [bille, codes] : mouvement.Members())
            billes.emplace_back(TypeFromServer::GetInt(bille), IntsOf(codes));
    }
}
