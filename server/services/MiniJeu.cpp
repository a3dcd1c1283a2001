/*
 * Draws a mini-game's outcomes in advance, then counts what the client says it did against them.
 * Tirer builds the state as Json: the pieces or board, and the draws that TirerCoups or TirerCash
 * fills in. Avancer compares the steps told with those already counted and hands new ones to Pas,
 * which takes the first draw off the list and turns it into gold, tokens and stars; the claw game
 * reads a log in AvancerPince instead. Buying back changes the same state, so the caller must keep
 * Etat() afterwards.
 */
#include "server/services/MiniJeu.h"

#include <algorithm>
#include <numeric>

#include "Scripts/CoinPusher/GainSlotCP.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Merge/MiniJeux/Miner/PlanMiner.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Random.h"

using X = ExtensionsDico;
using Liste = std::vector<int>;

namespace {

constexpr int COUPS = 6, COUPS_RACHETES = 3, SECONDES_RACHETEES = 30;

// The dice board: where the pig is, and what a roll does to it

struct Plateau {
    static constexpr int FIN = 20, RECUL = 4;  // the last square; how far a wolf sends the pig back
    Liste cases;
    int position = 0;
    bool marteau = false, doubles = false;
    int gold = 0, jetons = 0;  // squares of each that the pig passed

    // Cases puts the arranged squares at 3, 6 and 9, and DesArranges rolls a sum of 3, so both
    // depend on this number.
    static constexpr int PAS = 3;  // squares from one arranged roll to the next

    /// Where the first rolls lead when they are not left to chance.
    static std::vector<TypeCaseDice> Arrivees(const std::string& fin) {
        using enum TypeCaseDice;
        // Square 3 doubles the dice, 1 and 2 then lead to square 6, and SuperMan there carries the
        // pig to the end.
        if (fin == "gagne") return {DoubleDe, SuperMan};
        if (fin == "loup") return {Marteau, Loup, Loup};  // the first one is stopped
        if (fin == "perdu") return {Vide, Vide};
        return {};
    }

    // The pool holds 19 squares; the empty start and the last square make it 21, numbered 0 to 20.
    // Arranged squares leave the pool before the shuffle and come back at their places, so the
    // totals stay the same.
    static Liste Cases(const std::vector<TypeCaseDice>& arrivees) {
        using enum TypeCaseDice;
        std::vector<TypeCaseDice> squares;
        for (auto [square, count] : {std::pair(GainGold, 6), {GainJeton, 3}, {Loup, 3}, {Marteau, 1}, {DoubleDe, 1},
                                     {SuperMan, 1}, {Vide, 4}})
            squares.insert(squares.end(), count, square);
        // The search must succeed, so an ending may not ask for more of a kind than the pool
        // holds; "loup" takes two of the three wolves.
        for (TypeCaseDice arrivee : arrivees) squares.erase(std::ranges::find(squares, arrivee));
        ExtensionsList::Shuffle(squares);
        squares.insert(squares.begin(), Vide);
        for (int i = 0; i < int(arrivees.size()); ++i) squares.insert(squares.begin() + PAS * (i + 1), arrivees[i]);
        squares.push_back(FinNiveau);
        Liste cases;
        for (TypeCaseDice square : squares) cases.push_back(int(square));
        return cases;
    }

    // Counts gold and tokens on the way, the stop included. Those squares and the stop become
    // empty, so a pig that was sent back finds no gold twice; a wolf or hammer that is merely
    // passed stays.
    void Marcher(int to) {
        while (position < to) {
            int& square = cases[++position];
            gold += square == int(TypeCaseDice::GainGold);
            jetons += square == int(TypeCaseDice::GainJeton);
            if (position == to || square == int(TypeCaseDice::GainGold) || square == int(TypeCaseDice::GainJeton))
                square = int(TypeCaseDice::Vide);
        }
    }

    /// The roll as the client gets it: [dice, square, place, place after what the square does].
    Json Lancer(const Liste& des) {
        int to = std::min(position + std::accumulate(des.begin(), des.end(), 0), FIN);
        // Read before Marcher, which empties the square where the pig stops.
        TypeCaseDice square = TypeCaseDice(cases.at(to));
        Marcher(to);
        doubles = square == TypeCaseDice::DoubleDe;
        if (square == TypeCaseDice::SuperMan) Marcher(FIN);
        // A wolf uses up the hammer if there is one; otherwise the pig goes from 9 to 5, or from 2
        // to 0. The exchange runs on a wolf's square only, so the hammer lasts until then.
        if (square == TypeCaseDice::Loup && !std::exchange(marteau, false)) position = std::max(position - RECUL, 0);
        marteau |= square == TypeCaseDice::Marteau;
        return Json::List({Json::ListOf(des), int(square), to, position});
    }

    Liste DesArranges() const { return doubles ? Liste{1, PAS - 1} : Liste{PAS}; }
    Liste Des() const {  // never beyond the last square
        Liste des;
        int left = FIN - position;
        // With 2 squares left and two dice due, a first die of 2 ends the roll, and a first die of
        // 1 leaves only a 1 for the second.
        for (int i = 0; i < (doubles ? 2 : 1) && left > 0; ++i)
            left -= des.emplace_back(Random::Range(1, std::min(left, 6) + 1));
        return des;
    }
};

Json Reste(const Json& liste) { return Json::List({liste.Items().begin() + 1, liste.Items().end()}); }

// [place, gold, stars]; the wolf is the one that takes stars
Json Pieces(int bille, std::initializer_list<int> etoiles) {
    Json pieces = Json::List();
    int place = 0;
    for (int gain : etoiles) pieces.Add(Json::List({place++, gain < 0 ? 0 : gain * 2 * bille, gain}));
    return pieces;
}

// One spin in three wins; at least one does. Half of the others nearly win.
void TirerCash(Json& etat, const Json& gains, const std::string& fin) {
    Json tirages = Json::List();
    int total = 0;
    // With "gagne" draws 0 and 5 win, with "perdu" only draw 1. Otherwise one at random is
    // certain, and the others win one time in three.
    const int sure = fin == "gagne" ? 0 : fin == "perdu" ? 1 : Random::Range(0, COUPS);
    auto gagne = [&](int i) { return i == sure || (fin == "gagne" ? i == COUPS - 1 : fin != "perdu" && Random::Range(0, 3) == 0); };
    // At least 2, or the shift that breaks up three of a kind would lead back to the same symbol.
    const int symbols = std::max(int(gains.Items().size()), 2);
    for (int i = 0; i < COUPS; ++i) {
        int gold = 0;
        Liste slot = {Random::Range(0, symbols), Random::Range(0, symbols), Random::Range(0, symbols)};
        if (gagne(i)) {
            const Json& gain = gains.At(Random::Range(0, int(gains.Items().size())));
            slot.assign(3, X::GetListInt(gain).value_or(Liste{0}).at(0));
            gold = TypeFromServer::GetInt(gain.At(2));
        } else {
            if (Random::Range(0, 2) == 0) slot[1] = slot[0];
            // Chance may have made three of a kind: with 4 symbols, 3 3 3 becomes 3 3 0.
            if (slot[0] == slot[1] && slot[1] == slot[2]) slot[2] = (slot[2] + 1) % symbols;
        }
        total += gold;
        tirages.Add(Json::Object(
            {{"slot", Json::ListOf(slot)}, {"gains", Json::List({gold})}, {"gain_total", gold}, {"gain_bouclier", 0}}));
    }
    etat.Set("tirage_actu", 0).Set("tirages", tirages).Set("gain_total", total);
}

void PoserNiveauPince(Json& etat, int niveau) {
    const PlanMiner plan = PlanMiner::De(niveau);
    const auto gold = std::count_if(plan.places.begin(), plan.places.end(), [](const PlaceMiner& p) { return !p.obstacle; });
    etat.Set("params", plan.Params()).Set("etat_items", Json::ListOf(Liste(plan.places.size())));
    etat.Set("duree_niveau", plan.duree).Set("activation_pince", Json::ListOf(plan.pinces));
    etat.Set("malus_poids", 0).Set("bonus_actif", int(plan.bonus)).Set("gold_collected", 0).Set("nb_etoiles_total", int(gold));
}

}  // namespace

int MiniJeu::Nombre(std::string_view key) const { return X::GetInt(etat_, key); }
MiniJeuxType MiniJeu::Jeu() const { return etat_ ? MiniJeuxType(Nombre("id_jeu")) : MiniJeuxType::Aucun; }
bool MiniJeu::Gagne() const {  // the dice board's squares count from 0
    return Nombre("nb_etoiles_recolte") >= Nombre("nb_etoiles_total") - (Jeu() == MiniJeuxType::Dice);
}

// Drawing

MiniJeu MiniJeu::Tirer(MiniJeuxType jeu, int niveau, int nivPusher, const Json& params, const std::string& fin) {
    MiniJeu partie(Json::Object({{"id_jeu", int(jeu)}, {"num_niveau", niveau}, {"niv_pusher", nivPusher},
                                 {"is_niv_last", int(niveau == DERNIER_NIVEAU)}, {"cout_rachat", 5}, {"cout_rachat_loup", 3},
                                 {"nb_etoiles_recolte", 0}, {"nb_etoiles_total", 5}}));
    Json& etat = partie.etat_;
    const int bille = int(params["coin_pusher"]["valeur_des_billes_par_niveau"].At(nivPusher).Int());  // games pay like the level
    switch (jeu) {
        // These two games return early, since TirerCoups would deal cards for any game that is
        // neither Dice nor Wheel.
        case MiniJeuxType::Cash: TirerCash(etat, params["cashmode"]["liste_gains"], fin); return partie;
        case MiniJeuxType::Miner: PoserNiveauPince(etat, niveau); return partie;
        case MiniJeuxType::Clubs: etat.Set("info_niv", Pieces(bille, {1, 2, -2, 3})); break;
        case MiniJeuxType::Wheel:
            etat.Set("info_niv", Pieces(bille, {1, 2, 1, -2, 3, 2}));
            // the first wheel stands where the game begins
            etat.Set("arrive_roue", int(niveau == 0)).Set("jetons_avant", niveau == 0 ? 0 : 3).Set("jetons_apres", 2);
            break;
        case MiniJeuxType::Dice:
            // Replaces the 5 stars set above: for the dice, the stars collected are the square
            // where the pig stands.
            etat.Set("info_niv", Json::ListOf(Plateau::Cases(Plateau::Arrivees(fin)))).Set("nb_etoiles_total", Plateau::FIN + 1);
            etat.Set("gains_cases_gold", bille)
                .Set("gains_cases_jetons", 1)
                .Set("marteau", 0)
                .Set("double_des", 0);
            break;
        default: return MiniJeu(Json());
    }
    etat.Set("actions_valides", Json::List());
    // Comes last, as it reads the pieces or the board from the state. A losing game has two draws:
    // the piece of 1 star twice, or the squares 3 and 6.
    partie.TirerCoups(fin == "perdu" ? 2 : COUPS, fin);
    return partie;
}

static Plateau PlateauDe(const Json& etat) {
    return {X::GetListInt(etat, "info_niv").value_or(Liste()), X::GetInt(etat, "nb_etoiles_recolte"),
            X::GetIntBool(etat, "marteau"), X::GetIntBool(etat, "double_des")};
}

/// The piece that a draw of the cards or of the wheel brings: the best one wins a game in two draws, the first one never.
static int Piece(const Json& pieces, const std::string& fin, int coup) {
    const int nb = int(pieces.Items().size());
    auto etoiles = [&](int piece) { return pieces.At(piece).At(2).Int(); };
    // On equal stars the lower place stays. In the wheel's 1, 2, 1, -2, 3, 2 the best is place 4
    // and the wolf is place 3.
    int meilleure = 0, loup = 0;
    for (int i = 1; i < nb; ++i) {
        if (etoiles(i) > etoiles(meilleure)) meilleure = i;
        if (etoiles(i) < etoiles(loup)) loup = i;
    }
    return fin == "gagne" ? meilleure : fin == "loup" ? (coup == 1 ? loup : meilleure) : fin == "perdu" ? 0 : Random::Range(0, nb);
}

void MiniJeu::TirerCoups(int nombre, const std::string& fin) {
    Json tirages = Json::List();
    Plateau plateau;
    // The rolls are tried on a separate board; the one in the state changes only when Pas plays
    // the same dice again.
    if (Jeu() == MiniJeuxType::Dice) plateau = PlateauDe(etat_);
    for (int i = 0; i < nombre; ++i) {
        if (Jeu() == MiniJeuxType::Dice) {
            if (plateau.position == Plateau::FIN) break;
            tirages.Add(plateau.Lancer(i < int(Plateau::Arrivees(fin).size()) ? plateau.DesArranges() : plateau.Des()));
        } else if (Jeu() == MiniJeuxType::Wheel) {
            tirages.Add(etat_["info_niv"].At(Piece(etat_["info_niv"], fin, i)));
        } else {
            Liste cartes = {0, 1, 2, 3};
            ExtensionsList::Shuffle(cartes);
            // The piece drawn changes places with the last card, so the four stay different. The
            // draw then holds the first pair, the second pair, and the piece with its stars.
            std::swap(*std::ranges::find(cartes, Piece(etat_["info_niv"], fin, i)), cartes[3]);
            const Json& gagnee = etat_["info_niv"].At(cartes[3]);
            tirages.Add(Json::List({Json::List({cartes[0], cartes[1]}), Json::List({cartes[2], cartes[3]}),
                                    Json::List({cartes[3], 0, gagnee.At(2)})}));
        }
    }
    etat_.Set("tirages", tirages).Set("nb_coups_restants", nombre);
}

// Playing

void MiniJeu::GagnerEtoiles(int gain) {
    // The loss can be smaller than the wolf's number: with 1 star, -2 leaves 0 and a loss of 1,
    // and only that can be bought back.
    int before = Nombre("nb_etoiles_recolte"), after = std::max(before + gain, 0);
    Poser("nb_etoiles_recolte", after);
    Poser("perte_loup", std::max(before - after, 0));
}

MiniJeu::Gains MiniJeu::Avancer(const std::string& liste_tirages) {
    if (Jeu() == MiniJeuxType::Miner) return AvancerPince(liste_tirages);
    Gains gains;
    Liste steps = liste_tirages.empty() ? Liste() : ExtensionsList::ToListInt(liste_tirages);
    Liste known = X::GetListInt(etat_, "actions_valides").value_or(Liste());
    // A report must begin with all the steps counted before; a shorter or different one gives
    // nothing and leaves the state alone. After 1,1 a report of 1,1,1 counts only its last step.
    if (steps.size() < known.size() || !std::equal(known.begin(), known.end(), steps.begin())) return gains;
    for (size_t i = known.size(); i < steps.size(); ++i) {
        if (Jeu() == MiniJeuxType::Wheel && steps[i] == 0) gains.jetons += JetonEnChemin({steps.begin(), steps.begin() + int(i)});
        else Pas(steps[i], gains);
    }
    etat_.Set("actions_valides", Json::ListOf(steps));
    return gains;
}

/// Whether one more token lies on the pig's path after these steps: some lie before the wheel, and some behind it.
bool MiniJeu::JetonEnChemin(const std::vector<int>& steps) const {
    const int avant = Nombre("jetons_avant");
    // The first 1, a turn of the wheel, divides the path. With 3 tokens before and 2 behind, a
    // fourth 0 ahead of it gives nothing, while a 0 after it counts again. With none before, the
    // whole path lies behind the wheel.
    const auto roue = avant > 0 ? std::ranges::find(steps, 1) : steps.begin();
    return avant > 0 && roue == steps.end() ? std::ranges::count(steps, 0) < avant : std::count(roue, steps.end(), 0) < Nombre("jetons_apres");
}

void MiniJeu::Pas(int pas, Gains& gains) {
    const Json tirages = etat_["tirages"], tirage = tirages.At(0);
    // A step other than 1, or one told when no draw is left, changes nothing.
    if (pas != 1 || !tirage) return;
    Poser("perte_loup", 0);  // who plays on has left it to the wolf

    // A draw of cards takes two steps. The first only strips the first pair, which leaves a list
    // of 2, so the next step goes on below and uses up the draw.
    if (Jeu() == MiniJeuxType::Clubs && tirage.Items().size() == 3) {  // the first two cards
        std::vector<Json> rest = tirages.Items();
        rest[0] = Reste(tirage);
        etat_.Set("tirages", Json::List(rest));
        return;
    }
    etat_.Set("tirages", Reste(tirages));
    Ajouter("nb_coups_restants", -1);

    if (Jeu() == MiniJeuxType::Dice) {
        // The same dice on the same board give the outcome that was drawn; here the gold and
        // tokens passed are paid as well.
        Plateau plateau = PlateauDe(etat_);
        plateau.Lancer(X::GetListInt(tirage.At(0)).value_or(Liste()));
        gains.gold += plateau.gold * Nombre("gains_cases_gold");
        gains.jetons += plateau.jetons * Nombre("gains_cases_jetons");
        etat_.Set("info_niv", Json::ListOf(plateau.cases))
            .Set("marteau", int(plateau.marteau))
            .Set("double_des", int(plateau.doubles));
        Poser("nb_etoiles_recolte", plateau.position);
        // The third value is the square reached before the wolf acts: 9 - 5 leaves 4 squares to
        // buy back. After SuperMan the difference is not positive and counts as 0.
        Poser("perte_loup", std::max(TypeFromServer::GetInt(tirage.At(2)) - plateau.position, 0));
        return;
    }
    if (Jeu() == MiniJeuxType::Wheel) Poser("arrive_roue", 1);
    const int place = TypeFromServer::GetInt(Jeu() == MiniJeuxType::Clubs ? tirage.At(1).At(0) : tirage.At(0));
    const Json& piece = etat_["info_niv"].At(place);
    gains.gold += TypeFromServer::GetInt(piece.At(1));
    GagnerEtoiles(TypeFromServer::GetInt(piece.At(2)));
}

// The claw's log, "code_time_index": 1 brings an object up, 2 breaks its ice. Each report tells it from the beginning, and
// a client that was started again begins a new one.
MiniJeu::Gains MiniJeu::AvancerPince(const std::string& log) {
    enum Code { REMONTER = 1, ETAT_ITEM = 2 };
    Gains gains;
    std::vector<Json> params = etat_["params"].Items(), objets = etat_["params"].At(0).Items();
    Liste etats = X::GetListInt(etat_, "etat_items").value_or(Liste());
    std::string begin = log.substr(0, log.find(','));
    // The first entry tells one log from another: if it is the same, reading goes on behind the
    // characters already read, otherwise from 0.
    size_t from = begin == etat_["debut_log"].Text() ? size_t(Nombre("lu")) : 0;
    etat_.Set("debut_log", begin).Set("lu", int(log.size()));

    while (from < log.size()) {
        size_t to = std::min(log.find(',', from), log.size());
        std::string entry = log.substr(from, to - from);
        from = to + 1;
        int code = TypeFromServer::GetInt(entry.substr(0, entry.find('_')), -1);
        int index = TypeFromServer::GetInt(entry.substr(entry.rfind('_') + 1), -1);
        if (index < 0 || index >= int(objets.size())) continue;
        if (code == ETAT_ITEM && index < int(etats.size())) ++etats[index];
        const Json objet = objets[index];
        if (code != REMONTER || TypeFromServer::GetInt(objet.At(0)) != 1) continue;
        // The leading 1 becomes 0, so an object pays once, even when a new log brings it up again.
        objets[index] = Json::List({0, objet.At(1), objet.At(2), objet.At(3)});
        if (TypeFromServer::GetInt(objet.At(3)) == int(TypeGainSTD::MinerBonus)) Poser("bonus_actif", 1);
        gains.gold += TypeFromServer::GetInt(objet.At(2));
        if (TypeFromServer::GetInt(objet.At(3)) == int(TypeGainSTD::Gold)) Ajouter("nb_etoiles_recolte", 1);
    }
    params.resize(4);
    params[0] = Json::List(objets);
    etat_.Set("params", Json::List(params)).Set("etat_items", Json::ListOf(etats));
    Ajouter("gold_collected", gains.gold);
    return gains;
}

// Changes nothing, so a second call gives the same sum; FinCash drops the game once it has paid.
MiniJeu::Gains MiniJeu::Tout() const {
    Gains gains;
    for (const Json& tirage : etat_["tirages"].Items()) {
        gains.gold += X::GetInt(tirage, "gain_total");
        gains.boucliers += X::GetInt(tirage, "gain_bouclier");
    }
    return gains;
}

// Buying back

int MiniJeu::Racheter() {
    if (Jeu() == MiniJeuxType::Miner) {
        Poser("nb_coups_restants", SECONDES_RACHETEES);
        return SECONDES_RACHETEES;
    }
    // A result of 0 makes the caller charge nothing: the game is won, or draws are left.
    if (Gagne() || Nombre("nb_coups_restants") > 0) return 0;
    Poser("perte_loup", 0);
    TirerCoups(COUPS_RACHETES);
    return COUPS_RACHETES;
}

int MiniJeu::RacheterLoup() {
    int perte = Nombre("perte_loup");
    if (perte < 1) return 0;
    Poser("perte_loup", 0);
    Ajouter("nb_etoiles_recolte", perte);
    if (Jeu() == MiniJeuxType::Dice) TirerCoups(Nombre("nb_coups_restants"));  // the old rolls began at the old place
    return perte;
}
