/*
 * Accompanies the mini-game under way, the one in MinijeuActu, from the data that start it to its
 * end. Requete builds the server request for a step of that game, and resets everything when the
 * game has none. The player's moves are reported at once by ActionMinijeu or later through a
 * timeout, whose pending state ActionMinijeuWaiting mirrors so that a loss of focus can send the
 * report early. The claw game's methods turn its current level into what the screen needs and keep
 * the time that was left.
 */
#include "Scripts/Actions/ActionsMiniJeu.h"

#include <fmt/format.h>

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamNiveauMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/FromServer/FromServicesMiniJeux.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ToServer/RequetesMiniJeux.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"

using M = ActionsMiniJeu;
using Etape = PHP_Minijeu::Etape;

static bool ActionMinijeuWaiting = AtLoad(ActionMinijeuWaiting);
static float _tempsRestant = AtLoad(_tempsRestant);

PROGRAM_LOAD(ActionsMiniJeu) {
    StaticManager::AddResetStaticAction(&ActionsMiniJeu::ResetStatics);
    StaticManager::AddOnFocusOutActionAction(&ActionsMiniJeu::CallActionMinijeuIfWaiting);
}

// A report that waits is dropped: the game's end tells all steps, and a new session knows no such game.
static void PlusDeRapport() {
    ActionMinijeuWaiting = false;
    SetTimeout::Remove(&M::ActionMinijeu);
}

void M::ResetStatics() {
    PlusDeRapport();
    _tempsRestant = 0;
}

// Returns null after the reset was asked for, so callers must test the result. The error text is
// followed by the game's number: for a game of value 4 the message ends in ": 4".
static std::shared_ptr<PHP_Base> Requete(Etape etape, const char* erreur) {
    auto request = PHP_Minijeu::Pour(ParamsMiniJeux::MinijeuActu, etape);
    if (!request) {
        std::string message = fmt::format("{}: {}", erreur, int(ParamsMiniJeux::MinijeuActu));
        Hey::LOGError(message);
        ComportementErreurs::ResetGameFromError(message);
    }
    return request;
}

// From its start to its end

void M::StartMinijeuFromGainEnAttente(const Json& minijeu) {
    // Comes before the null test, so that a launch which won no game also clears the previous one.
    ParamsMiniJeux::ResetMinijeuEnCours();
    if (!minijeu.IsObject()) return;
    if (!ParamsMiniJeux::FromServerDatas(minijeu)) return ComportementErreurs::ResetGameFromError("a mini-game that cannot be played");
    if (ParamsMiniJeux::MinijeuActu == MiniJeuxType::Miner) ParamsMiniJeu_Miner::NiveauRecu();
}

void M::LancementMinijeu(const Action<>& onComplete) {
    // Only the claw game announces its start; the others go on at once.
    if (ParamsMiniJeux::MinijeuActu != MiniJeuxType::Miner) return onComplete();
    EnvoiServeur::SousOverlayInvisible("DebutMinijeu", PHP_Minijeu::Pour(MiniJeuxType::Miner, Etape::Debut), onComplete);
}

void M::FinMinijeu(const Action<>& onComplete) {
    // Done first, so that the timeout cannot send an action after the game's end was told.
    PlusDeRapport();
    auto request = Requete(Etape::Fin, "SuiteMinijeu - minijeu inconnu");
    if (!request) return;
    EnvoiServeur::SousOverlayInvisible("SuiteMinijeu", request, Unowned{[onComplete] {
        // Tested inside the completion, so it goes by the game that holds once the reply has come.
        if (ParamsMiniJeux::MinijeuActu == MiniJeuxType::Miner) ParamsMiniJeu_Miner::NiveauRecu();
        onComplete();
    }});
}

// Reports

void M::ActionMinijeu() {
    // Cancels the pending report before sending, so that the same steps are not told twice. It
    // also lowers the flag when the timeout itself made this call.
    PlusDeRapport();
    if (auto request = Requete(Etape::Action, "ActionMinijeu - minijeu inconnu")) EnvoiServeur::Envoyer(request);
}

void M::ActionMinijeuDelayed() {
    // With the flag raised, a loss of focus sends the report without waiting for the 3 seconds to
    // pass.
    ActionMinijeuWaiting = true;
    SetTimeout::Add(&M::ActionMinijeu, 3);
}

// Called on loss of focus; does nothing when no report is pending.
void M::CallActionMinijeuIfWaiting() {
    if (ActionMinijeuWaiting) ActionMinijeu();
}

// Buying back

static void Racheter(Etape etape, int prix, const char* erreur, const bool& accepte, const Action<bool>& onComplete) {
    // Common to both ways of buying back. Too few tokens complete with false before a request is
    // built; a balance equal to the price passes. The server's verdict is held by reference,
    // because its value counts only after the reply, so it must be a static.
    if (ModelJoueur::jetonsTotal() < prix) return onComplete(false);
    if (auto request = Requete(etape, erreur))
        EnvoiServeur::SousOverlayInvisible("RachatMinijeu", request,
                                           Unowned{[&accepte, onComplete] { onComplete(accepte); }});
}

void M::RachatMinijeu(const Action<bool>& onComplete) {
    Racheter(Etape::Rachat, ParamsMiniJeux::CoutRachat, "RachatMinijeu - minijeu inconnu",
             FromServiceMinijeuBase::RachatMiniJeuOK, onComplete);
}

void M::RachatLoupMinijeu(const Action<bool>& onComplete) {
    Racheter(Etape::RachatLoup, ParamsMiniJeux::CoutRachatLoup, "RachatLoupMinijeu - minijeu non supporté",
             FromServiceMinijeuBase::RachatLoupMiniJeuOK, onComplete);
}

// The claw game

void M::InitNiveauMiner(const Action<const ParamNiveauMiner&>& onComplete) {
    // Works on the level as it stands, items already caught included. The completion runs before
    // this returns and gets a reference to a local, so it must copy what it wants to keep.
    const DataNiveauMiner& niveau = ParamsMiniJeu_Miner::NiveauEnCours;
    ParamNiveauMiner param{{}, niveau.duree, niveau.gains, niveau.BonusActif};
    // The size before each insertion serves as the item's index: 0 for the first, 2 for the third,
    // the same positions as in liste_items.
    for (const DataCadeauMiner& item : niveau.liste_items)
        param._listItemMiner.emplace_back(int(item.typeitem), item.image, item.gain, int(param._listItemMiner.size()),
                                          float(item.poids), 0.f, !item.attrape, item.typeitem == TypeGainSTD::MinerBonus,
                                          item.etat_item);
    onComplete(param);
}

bool M::RemonterItemMiner(int index, bool isGold, bool isBonus) {
    return ParamsMiniJeu_Miner::RemonterPinceMiner(index, isGold, isBonus);
}

void M::FinTempsMiner(const Action<bool>& onComplete, float timerRestant) {
    // Stored before the completion runs, so that it can already call GetTempsRestant.
    _tempsRestant = timerRestant;
    onComplete(ParamsMiniJeu_Miner::NiveauEnCours.NbItems < 1);
}

// Holds the value of the last FinTempsMiner, or 0 after a reset. With 12.5 seconds left,
// GetDureeNiveau gives -12.5.
float M::GetTempsRestant() { return _tempsRestant; }
