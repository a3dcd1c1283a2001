#include "Scripts/Models/FromServer/Parsers.h"

#include "Scripts/Models/FromServer/FromServicesMiniJeux.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Utilities/Json.h"

using Parser = RetourServeur (*)(const Json& reply);

static RetourServeur ClesCommunesSeules(const Json&) { return RetourServeur::SUCCESS; }

static constexpr struct {
    ActionsServeur action;
    Parser parser;
} PARSERS[] = {
    {ActionsServeur::BOUTIQUE, FromValidePaiementMobile::PaseDatas},
    {ActionsServeur::SERVICE_GET_TEXTES, ClesCommunesSeules},
    {ActionsServeur::PING, ClesCommunesSeules},
    {ActionsServeur::MAJ_STATUS_TRACKING, ClesCommunesSeules},
    {ActionsServeur::ATTRIBUTION, ClesCommunesSeules},
    {ActionsServeur::PUSHER, FromServicesPusher::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_CASH, FromServiceGrumboCash::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_CLUBS, FromServiceGrumboClubs::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_WHEEL, FromServiceGrumboWheel::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_DICE, FromServiceGrumboDice::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_MINER, FromServiceGrumboMiner::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_BALL, FromServiceGrumboBall::PaseDatas},
};

RetourServeur Parsers::Run(ActionsServeur action, const Json& reply) {
    for (const auto& row : PARSERS)
        if (row.action == action) return row.parser(reply);
    return RetourServeur::ACTION_NON_VALIDE;
}
