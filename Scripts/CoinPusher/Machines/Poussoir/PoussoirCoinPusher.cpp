/*
 * Rolls each incoming ball onto a tray, has the helper replay the push that the server worked out,
 * and sends the balls that fall off down trajetVidage. PlayTrajet starts Entrer, which parks the
 * arrived ball in enAttente_; the loop in Mouvoir hands it to Pousser, or plays idle strokes with
 * Coup when none waits. The state of a push travels in a shared Poussee, so that two steps can
 * overlap, and aJouer_ counts the steps still open. Monter has to run before balls can fall, since
 * it sets their way out.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/PoussoirCoinPusher.h"

#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/Poussoir/AnimationTaupePoussoir.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Guard.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PoussoirCoinPusher, MachineCoinPusher) {
    REQUIRED(poussoir);
    REQUIRED(_parentBilles);
    REQUIRED(_animationTaupePoussoir);
    FIELD(repartiteurVidage);
    FIELD(trajetVidage);
    FIELD(tailleBille);
    FIELD(decalageLigne);
    FIELD(vitesseGlobale);
    FIELD(vitessePoussoirIdle);
    FIELD(nbBillesMax);
    FIELD(decalageInit);
    FIELD(sortieX);
    FIELD(sortieBilles);
    FIELD(sortieDecalage);
    METHOD(PoussoirModeStepByStep);
    METHOD(PoussoirModeNormal);
    METHOD(StepSequenceBille);
    METHOD(DebugPoussoir);
}

using Rejeu = HelpersPoussoirPyramide;

const SequencePoussoir& PoussoirCoinPusher::Poussee::Sequence() const { return etape->As<SequencePoussoir>(); }

// Set-up

void PoussoirCoinPusher::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    // at(0) throws when there is no way out, so a tray needs at least one. Its end need not be a
    // Repartiteur: the cast then gives null, which OnFinVidage tests for.
    trajetVidage = sorties.at(0);
    repartiteurVidage = trajetVidage->_idMachineFin.As<Repartiteur>();
}

void PoussoirCoinPusher::Created() { CreerBilles(); }
void PoussoirCoinPusher::Started() { poussoir->SetLocalX(Repos()); }

/// The server's state may come before the level is on the screen for the first time.
void PoussoirCoinPusher::CreerBilles() {
    // rejeu_ doubles as the mark that the balls exist, so SetParam and Created may call this in
    // either order.
    if (rejeu_) return;
    rejeu_ = Object().GetOrAdd<HelpersPoussoirPyramide>();
    // listeBilles[i] is the ball that a grid writes as i + 1: a cell with 5 means listeBilles[4].
    // Coup and GetPositionBille rely on it.
    for (int i = 0; i < nbBillesMax; ++i) {
        Ref<SceneObject> bille = Scene::Copy(Ref<SceneObject>(trBille->Object()), _parentBilles);
        bille->name = "BillePoussoir" + std::to_string(i);
        bille->SetLocalPosition({});
        bille->SetActive(false);
        listeBilles.push_back(bille);
    }
}

void PoussoirCoinPusher::SetParam(const Json& param) {
    auto grille = ExtensionsDico::GetListListInt(param.At(1));
    // A grid that comes while a step is open is dropped, as it would move balls that the replay is
    // still moving.
    if (!grille || isBillePlaying) return;
    CreerBilles();
    tab = *grille;
    InitNbBillesMachine(Rejeu::GetNbBilles(tab), true);
    InitMachine(tab);
}

void PoussoirCoinPusher::InitMachine(const Grille& tableauBilles) {
    if (enAttente_) {
        SequenceComplete(std::exchange(enAttente_, nullptr));
        Finir();
    }
    Rejeu::SetPositionBilles(listeBilles, tailleBille, decalageLigne, {}, tableauBilles);
    TableauDesBilles = tableauBilles;
    // The stroke loop ends on an empty tray, so a new grid has to start it again. If it still
    // runs, this call returns at once.
    Mouvoir();
}

std::pair<int, int> PoussoirCoinPusher::GetPositionBille(int numBille) const {
    for (size_t y = 0; y < TableauDesBilles.size(); ++y)
        for (size_t x = 0; x < TableauDesBilles[y].size(); ++x)
            if (TableauDesBilles[y][x] == numBille + 1) return {int(x), int(y)};
    return {-1, -1};
}

// A ball comes in

void PoussoirCoinPusher::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    if (sequenceBille->Est<SequencePoussoir>()) Entrer(sequenceBille, onComplete);
    else onComplete();
}

Task<> PoussoirCoinPusher::Entrer(EtapeBille etape, Action<> onComplete) {
    const Ref<TrajetBille> trajet = TrajetDe(etape->from);
    if (!trajet) {
        Passer(etape, "no way leads there", onComplete);
        co_return;
    }
    // Counted before the wait below, so SetParam refuses grids from now on, even while the ball
    // has not left yet.
    ++aJouer_;
    isBillePlaying = true;
    while (!canLanceBille) co_await WaitForNextFrame();
    // Taken here and given back in Pousser: from its launch to the start of its push a ball has
    // the way to itself, so enAttente_ need not hold more than one.
    canLanceBille = false;
    const int vidage = etape->As<SequencePoussoir>().vidage;
    auto poussee = std::make_shared<Poussee>(etape, onComplete, GetBilleLibre(), vidage, vidage);
    trajet->PlayTrajet(poussee->billeIn, {this, [this, poussee] {
        SceneObject& bille = poussee->billeIn->Object();
        bille.SetParent(_parentBilles);  // behind the glass
        bille.SetActive(true);
        enAttente_ = poussee;
        Mouvoir();
    }}, {.isVidage = _niveau && _niveau->IsVidageRepartiteur()});
}

// The pusher

Task<> PoussoirCoinPusher::Mouvoir() {
    // One loop at a time moves the pusher. A second call can simply leave, since the loop looks at
    // enAttente_ and the idle flag again after each move.
    if (bouge_) co_return;
    bouge_ = true;
    AtExit arret([this] { bouge_ = false; });
    for (;;) {
        if (enAttente_) co_await Pousser(std::exchange(enAttente_, nullptr));
        else if (IsAnimePoussoirActive && Rejeu::GetNbBilles(TableauDesBilles) > 0) co_await Coup();
        else break;
    }
}

void PoussoirCoinPusher::StartAnimationPoussoir() {
    // The flag is set even when a ball is in play: the loop that pushes this ball goes on to the
    // strokes afterwards.
    if (std::exchange(IsAnimePoussoirActive, true)) return;
    if (isBillePlaying) Hey::LOGError("StartAnimationPoussoir sur un poussoir en cours d'animation");
    else Mouvoir();
}

Task<> PoussoirCoinPusher::Coup() {
    const int colonne = Rejeu::GetPositionPoussoirMax(TableauDesBilles);
    auto glisser = [this](float x) {
        // Duration follows distance, so the speed is constant. With the default sizes the pusher
        // rests at -0.282 and a stroke to column 2 ends at 0.188: 0.47 units at 0.35 s each take
        // about 0.16 s, or 0.05 s when a ball waits. This is read as a leg starts, so a ball that
        // arrives on the way out speeds up the way back.
        const float hate = enAttente_ ? 0.3f : 1;  // a ball waits for it
        return Tweens::MoveLocalX(*poussoir, x, std::abs(x - poussoir->LocalPosition().x) * vitessePoussoirIdle * hate).Ease(Easing::Linear);
    };
    _animationTaupePoussoir->ActionAvancer();
    Tweens::Kill(poussoir);
    co_await glisser(tailleBille * float(colonne));

    const float elan = tailleBille * Random::Range(0.1f, 0.16f);
    auto secouer = [elan](SceneObject& objet, float x) {
        constexpr float DUREE = 0.1f;
        Tweens::Sequence({Tweens::MoveLocalX(objet, x + elan, DUREE), Tweens::MoveLocalX(objet, x, DUREE)});
    };
    // Nothing waits for these tweens: the 0.2 s shake runs while the pusher goes back. Each ball
    // returns to the x of its cell, and a number beyond the list is skipped.
    for (int bille : Rejeu::GetBillesAvantTrou(colonne, TableauDesBilles))
        if (const auto [x, y] = GetPositionBille(bille); bille < int(listeBilles.size()))
            secouer(*listeBilles[bille], Rejeu::Place({float(x), float(y)}, tailleBille, decalageLigne).x);
    secouer(*_parentBilles, 0);
    _animationTaupePoussoir->ActionRecule();
    co_await glisser(Repos());
}

Task<> PoussoirCoinPusher::Pousser(EtapePoussee poussee) {
    // The reference holds across the waits because the coroutine keeps its own share of poussee.
    const SequencePoussoir& sequence = poussee->Sequence();
    enCours_ = poussee;
    canLanceBille = true;
    SceneObject& bille = poussee->billeIn->Object();
    Tweens::Scale(bille, 1, vitesseGlobale);
    // The count includes the balls yet to fall: with nbBilles 7 and 2 to leave it says 9, or 8 if
    // one has gone by the end of the tween.
    Tweens::MoveLocal(bille, {}, vitesseGlobale).Ease(Easing::OutBounce).OnEnd({this, [this, poussee] {
        InitNbBillesMachine(poussee->Sequence().nbBilles + poussee->aSortir);
    }});
    // The grid takes its final state before the balls move, so GetPositionBille already answers
    // for the end of the push.
    TableauDesBilles = sequence.BillesApres;
    Rejeu::Plateau plateau{
        .billes = listeBilles, .poussoir = poussoir, .tailleBille = tailleBille, .decalageLigne = decalageLigne,
        .decalagePoussoirInit = float(decalageInit), .tSequence = vitesseGlobale,
        .sortieX = sortieX, .sortieBilles = sortieBilles, .sortieDecalage = sortieDecalage,
        .OnBilleVidage = {this, [this, poussee](Ref<SceneObject>) { OnBilleVidage(poussee); }},
        .OnMouvementPoussoir = {this, [this, poussee](MouvementPoussoir mouvement) { ActionPoussoir(poussee, mouvement); }}};
    co_await rejeu_->PlaySequenceBilles(poussee->etape, bille, plateau);
    while (poussee->aSortir > 0) OnBilleVidage(poussee);  // whatever the moves said, as many leave as the server counts
    InitNbBillesMachine(sequence.nbBilles);
    enCours_ = nullptr;
    Finir();
}

void PoussoirCoinPusher::ActionPoussoir(const EtapePoussee& poussee, MouvementPoussoir mouvement) {
    // When no ball falls, the launch goes on as soon as the pusher advances. Otherwise it waits
    // until OnFinVidage has seen the last one arrive.
    const bool tombent = poussee->Sequence().vidage > 0;
    switch (mouvement) {
        case MouvementPoussoir::AVANCE:
            _animationTaupePoussoir->ActionAvancer();
            if (!tombent) SequenceComplete(poussee);
            break;
        case MouvementPoussoir::RECULE:
            if (!tombent) _animationTaupePoussoir->ActionRecule();
            break;
        case MouvementPoussoir::STOP: _animationTaupePoussoir->ActionStop(); break;
        case MouvementPoussoir::FORCE: _animationTaupePoussoir->ActionForce(); break;
    }
}

// Balls leave

void PoussoirCoinPusher::OnBilleVidage(const EtapePoussee& poussee) {
    if (poussee->aSortir <= 0) return;
    // Compares before it subtracts, so it holds for the first ball alone: with vidage 3, aSortir
    // reads 3, then 2, then 1. One report too many stops at the test above.
    if (poussee->aSortir-- == poussee->Sequence().vidage) {
        _animationTaupePoussoir->ActionVidage();
        _niveauStaticSo->SetVidageEnAttente(poussee->etape, false);
    }
    UneDeMoins();
    const Ref<BilleCoinPusher> bille = GetBilleLibre();
    bille->Object().SetWorldScale(_parentBilles->WorldScale());
    Tweens::Scale(bille->Object(), 1, vitesseGlobale);
    trajetVidage->PlayTrajet(bille, {this, [this, poussee] { OnFinVidage(poussee); }}, {.isVidage = true});
}

void PoussoirCoinPusher::OnFinVidage(const EtapePoussee& poussee) {
    if (repartiteurVidage) repartiteurVidage->IncrementeRepartiteur();
    if (--poussee->aLivrer > 0) return;
    _niveauStaticSo->SetVidageEnAttente({}, false);
    SequenceComplete(poussee);
}

void PoussoirCoinPusher::SequenceComplete(const EtapePoussee& poussee) {
    // The flag is set before the call, so onComplete runs once even if AVANCE comes again during
    // the push.
    if (!std::exchange(poussee->complete, true)) poussee->onComplete();
}

// With two steps open, the first to end leaves aJouer_ at 1 and isBillePlaying true; the second
// clears it.
void PoussoirCoinPusher::Finir() { isBillePlaying = --aJouer_ > 0; }

// For trying it out

void PoussoirCoinPusher::PoussoirModeStepByStep() { rejeu_->StepByStep = true; }
void PoussoirCoinPusher::PoussoirModeNormal() {
    rejeu_->StepByStep = false;
    rejeu_->Step();
}
void PoussoirCoinPusher::StepSequenceBille() { rejeu_->Step(); }
// Lays the balls out as in tab but leaves TableauDesBilles alone, so they may then lie elsewhere
// than GetPositionBille says.
void PoussoirCoinPusher::DebugPoussoir() {
    Rejeu::SetPositionBilles(listeBilles, tailleBille, decalageLigne, {}, tab);
    rejeu_->entonnoir.InitDatasAdv(int(tab.size()), sortieX, sortieBilles, sortieDecalage);
}
