/*
 * Links each server action to the function that reads its reply, and logs the replies that nobody
 * understands. Run searches a constant table, calls the function it finds and hands its result
 * back unchanged. An action without a row gives ACTION_NON_VALIDE, and no parser runs.
 */
#include "Scripts/Models/FromServer/Parsers.h"

#include <fmt/format.h>

#include <algorithm>

#include "Scripts/Models/FromServer/FromInit.h"
#include "Scripts/Models/FromServer/FromLogin.h"
#include "Scripts/Models/FromServer/FromServicesClassement.h"
#include "Scripts/Models/FromServer/FromServiceTresor.h"
#include "Scripts/Models/FromServer/FromServicesCollections.h"
#include "Scripts/Models/FromServer/FromServicesCompte.h"
#include "Scripts/Models/FromServer/FromServicesJetonsGratuits.h"
#include "Scripts/Models/FromServer/FromServicesMiniJeux.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/FromServer/FromServicesRecompenses.h"
#include "Scripts/Models/FromServer/FromServicesUGC.h"
#include "Scripts/Models/FromServer/FromServicesVideosAds.h"
#include "Scripts/Models/FromServer/FromSyncUGC.h"
#include "Scripts/Models/FromServer/FromTuto.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/EnumNames.h"

using Parser = RetourServeur (*)(const Json& reply);

// Accepts the reply without looking at it, for actions whose reply has nothing of its own to read.
// Such actions still need a row with this function, or Run would reject them.
static RetourServeur ClesCommunesSeules(const Json&) { return RetourServeur::SUCCESS; }
// The table holds functions of one argument, while the login parser takes two. The wrapper also
// reads xml_id at the moment of the call, not when the table is built.
static RetourServeur Login(const Json& reply) { return FromLogin::PaseDatas(reply, ModelPrincipal::xml_id); }

// The search stops at the first match, so a second row for the same action would never be reached.
// The order of the rows has no other effect.
static constexpr struct Ligne {
    ActionsServeur action;
    Parser parser;
} PARSERS[] = {
    {ActionsServeur::INIT, FromInit::PaseDatas},
    {ActionsServeur::LOGIN, Login},
    {ActionsServeur::BOUTIQUE, FromValidePaiementMobile::PaseDatas},
    {ActionsServeur::SYNC_UGC, FromSyncUGC::PaseDatas},
    {ActionsServeur::SERVICES_UGC, FromServicesUGC::PaseDatas},
    {ActionsServeur::GEO_LOCALISATION, FromServicesGeoloc::PaseDatas},
    {ActionsServeur::VIDEOS_ADS, FromServicesVideosAds::PaseDatas},
    {ActionsServeur::JETONS_GRATUITS, FromServicesJetonsGratuits::PaseDatas},
    {ActionsServeur::RANKING, FromServicesClassement::PaseDatas},
    {ActionsServeur::SERVICE_GET_TEXTES, ClesCommunesSeules},
    {ActionsServeur::PING, ClesCommunesSeules},
    {ActionsServeur::MAJ_NOTIF_PUSH, FromNotifsPush::PaseDatas},
    {ActionsServeur::CHANGER_LANGUE, FromServiceChangeLangue::PaseDatas},
    {ActionsServeur::MAJ_STATUS_TRACKING, ClesCommunesSeules},
    {ActionsServeur::MAJ_APRES_PROFIL, FromMajApresProfil::PaseDatas},
    {ActionsServeur::ATTRIBUTION, ClesCommunesSeules},
    {ActionsServeur::TUTO, FromTuto::PaseDatas},
    {ActionsServeur::PUSHER, FromServicesPusher::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_CASH, FromServiceGrumboCash::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_CLUBS, FromServiceGrumboClubs::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_WHEEL, FromServiceGrumboWheel::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_DICE, FromServiceGrumboDice::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_MINER, FromServiceGrumboMiner::PaseDatas},
    {ActionsServeur::MINIJEU_GRUMBO_BALL, FromServiceGrumboBall::PaseDatas},
    {ActionsServeur::COLLECTIONS, FromServicesCollections::PaseDatas},
    {ActionsServeur::TRESOR, FromServiceTresor::PaseDatas},
    {ActionsServeur::PRE_CAVERNE, FromServicesPreCaverne::PaseDatas},
    {ActionsServeur::RECOMPENSES, FromServicesRecompenses::PaseDatas},
    {ActionsServeur::MESSAGES, FromServicesMessages::PaseDatas},
    {ActionsServeur::MAJ_APRES_MESSAGES, FromMajApresMessages::PaseDatas},
};

/// The number of the operation that a reply answers, for the log.
static int Operation(const Json& reply) {
    // The number sits inside a block, not at the top of the reply, and the first block that has
    // one wins: {"CLIENT__boutique": {"service_demande": 5}} gives 5. A result of 0 can mean
    // either operation 0 or no number at all.
    for (const auto& [key, block] : reply.Members())
        if (const Json* numero = block.Find("service_demande")) return int(numero->Int());
    return 0;
}

RetourServeur Parsers::Run(ActionsServeur action, const Json& reply) {
    const auto row = std::ranges::find(PARSERS, action, &Ligne::action);
    // The table is tested for a missing row before the pointer is used; the end of the array must
    // not be dereferenced.
    const RetourServeur result = row != std::end(PARSERS) ? row->parser(reply) : RetourServeur::ACTION_NON_VALIDE;
    // Covers both an action without a row and a parser that gave up. A shop reply with
    // service_demande 9, for instance, falls to the default case of its parser and is logged here
    // with operation 9. Other results pass without a log.
    if (result == RetourServeur::ACTION_NON_VALIDE)
        Hey::LOGWarning(fmt::format("[Parsers] a reply of {} is not understood, operation {}", EnumName(action), Operation(reply)));
    return result;
}
