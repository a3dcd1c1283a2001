/*
 * Decides which steps each mini-game may report and builds the matching request. Pour searches a
 * table for the game and captures its action list, and the constructor captures the loot at the
 * same moment. Champs adds the game's current state when the fields are written, and Repondue
 * hands the captured loot back to Butin.
 */
#include "Scripts/Models/ToServer/RequetesMiniJeux.h"

#include <fmt/format.h>

#include "Scripts/Actions/ActionsMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Clubs/ParamsMiniJeu_GrumboClubs.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/Wheel/ParamsMiniJeu_GrumboWheel.h"

using M = PHP_Minijeu;
using Actions = std::optional<std::string>;

// Each row allows an unbroken range of Etape, so the order of that enum matters. Miner runs from
// Debut to Rachat and has no RachatLoup; Clubs, Wheel and Dice begin at Action and have no Debut;
// Cash has Fin alone.
static constexpr struct {
    MiniJeuxType jeu;
    ActionsServeur action;
    M::Etape premiere, derniere;
    // A plain function pointer; lambdas without captures convert to it, which lets Miner and Cash
    // fit the same signature.
    Actions (*liste)();
} JEUX[] = {
    {MiniJeuxType::Clubs, ActionsServeur::MINIJEU_GRUMBO_CLUBS, M::Action, M::RachatLoup,
     &ParamsMiniJeu_GrumboClubs::GetListeActionsNiveaux},
    {MiniJeuxType::Wheel, ActionsServeur::MINIJEU_GRUMBO_WHEEL, M::Action, M::RachatLoup,
     &ParamsMiniJeu_GrumboWheel::GetListeActionsNiveaux},
    {MiniJeuxType::Dice, ActionsServeur::MINIJEU_GRUMBO_DICE, M::Action, M::RachatLoup,
     &ParamsMiniJeu_GrumboDice::GetListeActionsNiveaux},
    {MiniJeuxType::Miner, ActionsServeur::MINIJEU_GRUMBO_MINER, M::Debut, M::Rachat,
     [] { return Actions(ParamsMiniJeu_Miner::GetListeActionsNiveaux()); }},
    {MiniJeuxType::Cash, ActionsServeur::MINIJEU_GRUMBO_CASH, M::Fin, M::Fin, [] { return Actions(); }},
};

// Clubs with Debut matches no row, as 0 is below Action's 1, and gives null, so callers must check
// the result. The constructor is private, which is why new is used here and not make_shared.
std::shared_ptr<M> M::Pour(MiniJeuxType jeu, Etape etape) {
    for (const auto& row : JEUX)
        if (row.jeu == jeu && etape >= row.premiere && etape <= row.derniere)
            return std::shared_ptr<M>(new M(row.action, etape, etape == Debut ? Actions() : row.liste()));
    return nullptr;
}

// The step doubles as the service number, so Fin is sent as service 2 and renumbering the enum
// would change the requests.
M::PHP_Minijeu(ActionsServeur action, Etape etape, Actions liste_actions)
    : PHP_Base(action, etape), etape(etape), liste_actions(std::move(liste_actions)), butin(Butin::Pris()) {}

void M::Repondue() const {
    // A Debut request reports no actions, so it has no loot to announce either.
    if (etape != Debut) Butin::Dire(butin);
}

void M::Champs(Json& champs) const {
    if (num_action == ActionsServeur::MINIJEU_GRUMBO_CASH) return;
    champs.Set("id_jeu", int(ParamsMiniJeux::MinijeuActu)).Set("niv_jeu", ParamsMiniJeux::NiveauActu);
    // An absent list leaves the field out, which differs from sending an empty one.
    if (liste_actions) champs.Set("liste_tirages", *liste_actions);
    // Only Miner's Action and Fin carry times, with two decimals: 12.5 is sent as "12.50".
    if (num_action == ActionsServeur::MINIJEU_GRUMBO_MINER && (etape == Action || etape == Fin)) {
        champs.Set("temps_du_niveau", fmt::format("{:.2f}", ActionsMiniJeu::GetDureeNiveau()));
        champs.Set("temps_restant", fmt::format("{:.2f}", ActionsMiniJeu::GetTempsRestant()));
    }
}
