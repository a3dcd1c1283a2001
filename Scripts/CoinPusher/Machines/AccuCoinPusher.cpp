/*
 * Runs an accumulator: balls roll in past a lamp or are thrown in, take their places, and leave
 * together for the distributor below. PlayTrajet hands each step to Entrer or Recevoir, and both
 * end in Placer unless a pillar carries the ball. A step with vidage announces the emptying, which
 * PlayVidage starts unless the pillar has already done so. Vider then opens the machine, waits for
 * every delivery and resets balls and lamps. The coroutines overlap, so the count of falling
 * balls, ouvert_, vidageTermine and two signals keep them in order.
 */
#include "Scripts/CoinPusher/Machines/AccuCoinPusher.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/MangeBille.h"
#include "Scripts/CoinPusher/Machines/Repartiteur.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/PlanNiveau.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Machines/AnimationAccu.h"
#include "Scripts/Effets/Machines/FlechesTuyau.h"
#include "Scripts/Effets/MouvementsCourbes.h"
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Guard.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// A way in

DESCRIBE(CheminAccu, AsyncBehaviour) {
    REQUIRED(trajetChemin);
    FIELD(destinationTrajet);
    FIELD(suite);
    FIELD(flechesEntree);
    FIELD(pourcentageFlechesBille);
}

void CheminAccu::Created() {
    // The last smoothed point is moved onto suite, in the local space of the waypoints, so the
    // roll ends exactly there. Arrondir has to come after the change.
    if (suite) {
        Waypoints& fin = *trajetChemin.back()->_waypoints;
        fin.smoothPoints.back() = fin.Object().ToLocal(suite->Position());
        fin.Arrondir();
    }
    // flechesEntree comes from Monter and must be set by now, as the event is registered only
    // here.
    if (flechesEntree) GetTrajet(0)->AddEvent(pourcentageFlechesBille, {flechesEntree.Get(), &FlechesTuyau::AnimFlecheBille2});
}

// Takes the event back from the path, which may already be gone when this runs.
void CheminAccu::Destroyed() {
    if (flechesEntree && GetTrajet(0)) GetTrajet(0)->RemoveEvent(pourcentageFlechesBille);
}

Ref<TrajetBille> CheminAccu::GetTrajet(int index) const { return ExtensionsList::GetOrEmpty(trajetChemin, index); }
float CheminAccu::GetDestination(int index) const {
    return index < int(destinationTrajet.size()) ? destinationTrajet[index] : 1;
}

// A missing part hands the speed back unchanged and leaves the ball where it is, so a way with a
// single part needs no special case in Entrer.
Task<float> CheminAccu::PlayChemin(int partie, Ref<BilleCoinPusher> bille, float speedAvant) {
    const Ref<TrajetBille> trajet = GetTrajet(partie);
    if (!trajet) co_return speedAvant;
    const float vitesse = co_await trajet->Rouler(bille, {.destination0 = GetDestination(partie), .speedAvant = speedAvant});
    bille->Object().SetActive(true);
    co_return vitesse;
}

// Its state

DESCRIBE(AccuCoinPusher, MachineCoinPusher) {
    FIELD(cheminsAccu);
    FIELD(cheminsAccuMort);
    FIELD(animationAccu);
    REQUIRED(parentBilles);
    REQUIRED(posBilleMangeBille);
    REQUIRED(animeJumpBille);
    FIELD(flechesSortie);
    FIELD(tutoAccu);
    FIELD(animVidageDirect);
    FIELD(animCheminVidageAutoriseTuto);
}

// Needs at least one exit, since at(0) throws on an empty list. The exit may end at something
// other than a distributor; repartiteurVidage is then null and OnCompleteVidage only counts.
void AccuCoinPusher::Monter(const PlanNiveau::Machine&, const std::vector<Ref<TrajetBille>>& sorties) {
    trajetVidage = sorties.at(0);
    repartiteurVidage = trajetVidage->_idMachineFin.As<Repartiteur>();
    flechesSortie = trajetVidage->Object().GetInChildren<FlechesTuyau>(true);
    for (const Ref<TrajetBille>& arrivee : _trajetBilles) {
        const Ref<CheminAccu> chemin = arrivee->chemin == PlanNiveau::MORT ? cheminsAccuMort : ExtensionsList::GetOrEmpty(cheminsAccu, arrivee->chemin);
        if (chemin) chemin->flechesEntree = arrivee->Object().GetInChildren<FlechesTuyau>(true);
    }
}

void AccuCoinPusher::SetMangeur(Ref<MangeBille> mangeur, Ref<TrajetBille> trajet) {
    mangeBille = std::move(mangeur);
    for (SceneObject* trait : trajet->Object().Children()) trait->SetActive(false);
}

// The list holds the ball count, the lamp states and two values for the next possible ways. It is
// ignored while a ball is playing, so that it does not overwrite a running step.
void AccuCoinPusher::SetParam(const Json& param) {
    if (!param.IsList() || isBillePlaying) return;
    _etatChemins = ExtensionsDico::GetListInt(param.At(1)).value_or(std::vector<int>());
    // Places must be found before the count is set, because InitNbBillesMachine lays the balls on
    // them.
    PrepareStart();
    InitNbBillesMachine(TypeFromServer::GetInt(param.At(0)), true);
    if (animationAccu)
        animationAccu->SetEtatsChemin(_etatChemins, {TypeFromServer::GetInt(param.At(2)), TypeFromServer::GetInt(param.At(3))});
}

void AccuCoinPusher::InitNbBillesMachine(int nb, bool isStart) {
    MachineCoinPusher::InitNbBillesMachine(nb, isStart);
    Reposer(nb);
}

Task<> AccuCoinPusher::RemplissageRapideAsync(int nbAvant, int nbApres, Action<> onComplete) {
    constexpr float PAR_BILLE = 0.15f;
    // Starts at the old count itself: from 3 to 5 it shows 3, 4 and 5 and takes 0.45 seconds. When
    // nbApres is below nbAvant, nothing is shown and onComplete runs at once.
    for (int nb = nbAvant; nb <= nbApres; ++nb) {
        InitNbBillesMachine(nb, true);
        co_await AsyncDelay(PAR_BILLE);
    }
    onComplete();
}

std::vector<int> AccuCoinPusher::EtatsApres(const SequenceAccu& etape) const {
    // A list shorter than the present one is not used even in part: with three lamps, a step that
    // tells two leaves all three as they are.
    return etape.etats.size() < _etatChemins.size() ? _etatChemins : etape.etats;
}

/// Shows what a step leaves that was not played.
void AccuCoinPusher::Constater(const SequenceAccu& etape) {
    // An emptying step ends with no balls and all lamps out, whatever count and states it carries.
    _etatChemins = EtatsApres(etape);
    if (etape.vidage) _etatChemins.assign(_etatChemins.size(), 0);
    InitNbBillesMachine(etape.vidage ? 0 : etape.nbBilles);
    if (animationAccu) animationAccu->SetEtatsChemin(_etatChemins, etape.NextCheminsPossibles);
}

// Blocks canLanceBille for as long as it lives. Chutes may overlap: with two alive the counter is
// 2, the end of the first leaves 1 and still blocks, and the end of the second brings 0 and frees
// the launch. A copy would count down twice, hence the deleted constructor.
class AccuCoinPusher::Chute {
public:
    explicit Chute(AccuCoinPusher& accu) : accu_(accu), bouge_(accu) { accu.canLanceBille = ++accu.cntBillesRemplissage <= 0; }
    ~Chute() { accu_.canLanceBille = --accu_.cntBillesRemplissage <= 0; }
    Chute(const Chute&) = delete;

private:
    AccuCoinPusher& accu_;
    EnMouvement bouge_;
};

Ref<BilleCoinPusher> AccuCoinPusher::Rentrer() {
    constexpr float DUREE = 0.25f;
    Ref<BilleCoinPusher> bille = GetBilleLibre(parentBilles);
    // The world scale is set first and then eased to a local scale of 1, so the size does not jump
    // when this ball replaces the one outside.
    bille->Object().SetWorldScale(Object().WorldScale());
    Tweens::Scale(bille->Object(), 1, DUREE);
    return bille;
}

// Steps

void AccuCoinPusher::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    // Every branch must lead to onComplete, even for a step of another kind, or the sequence would
    // stall here.
    if (!sequenceBille->Est<SequenceAccu>()) return onComplete();
    switch (sequenceBille->As<SequenceAccu>().typeAction) {
        case SequenceAccu::TypeAction::IN:
        case SequenceAccu::TypeAction::IN_RESET: Entrer(sequenceBille, onComplete); break;
        case SequenceAccu::TypeAction::REMPLISSAGE: Recevoir(sequenceBille, onComplete); break;
        case SequenceAccu::TypeAction::ACCU_PLEIN: onComplete(); break;
    }
}

static bool EstMort(const SequenceAccu& etape) { return etape.typeAction == SequenceAccu::TypeAction::IN_RESET; }
static bool AvecTuto(const SequenceAccu& etape) { return etape.TutoLampe >= 1 && etape.TutoLampeDialogues; }

// A reset step uses the way that puts the lamps out, whatever its numChemin says. The result may
// be null, which Entrer checks.
Ref<CheminAccu> AccuCoinPusher::CheminDe(const EtapeBille& etape) const {
    const auto& sequence = etape->As<SequenceAccu>();
    return EstMort(sequence) ? cheminsAccuMort : ExtensionsList::GetOrEmpty(cheminsAccu, sequence.numChemin);
}

// A ball comes past a lamp

Task<> AccuCoinPusher::Entrer(EtapeBille etape, Action<> onComplete) {
    const auto& sequence = etape->As<SequenceAccu>();
    const Ref<CheminAccu> chemin = CheminDe(etape);
    const Ref<TrajetBille> arrivee = TrajetDe(etape->from, EstMort(sequence) ? PlanNiveau::MORT : sequence.numChemin);
    if (!chemin || !arrivee) {
        // Without a way the ball cannot be shown, but the state after the step still has to be
        // right for the steps that follow.
        Constater(sequence);
        Passer(etape, "no way leads there", onComplete);
        co_return;
    }
    if (sequence.etats.size() < _etatChemins.size()) Hey::LOGError(_idMachine + " keeps its lamps, which a step does not tell: " + sequence.ToString());
    const std::vector<int> etats = EtatsApres(sequence);
    // The loop below keeps a ball outside while the machine runs out. A ball that will empty it
    // also waits until canLanceBille is true, so that no thrown ball is still on its way to its
    // place when the emptying begins.
    const EnMouvement bouge(*this);
    while (ouvert_ || (sequence.vidage && !canLanceBille)) co_await WaitForNextFrame();
    const float vitesse = co_await arrivee->Rouler(GetBilleLibre(), {.isVidage = _niveau && _niveau->IsVidageRepartiteur()});
    // From here on another ball, inside parentBilles, goes on with the speed of the one that
    // arrived.
    const Ref<BilleCoinPusher> bille = Rentrer();
    co_await chemin->PlayChemin(0, bille, vitesse);
    co_await OnActivationChemin(etape);

    if (sequence.vidage && animVidageDirect && animationAccu) {
        co_await PorterParPilier(etape, bille);
    } else {
        co_await chemin->PlayChemin(1, bille);
        if (flechesSortie) flechesSortie->AnimFlecheBille2();
        if (!sequence.vidage) {
            if (animationAccu) animationAccu->SetEtatsChemin(etats, sequence.NextCheminsPossibles);
            // Not awaited: the ball rolls to its place while onComplete already lets the sequence
            // go on.
            Placer(bille, sequence.nbBilles);
        } else {
            // Awaited, unlike above, because the emptying may only be announced once the last ball
            // lies in its place.
            co_await Placer(bille, sequence.nbBilles);
            AnnoncerVidage(etape);
        }
    }
    onComplete();
}

Task<> AccuCoinPusher::OnActivationChemin(EtapeBille etape) {
    const auto& sequence = etape->As<SequenceAccu>();
    // The old state is read before _etatChemins is replaced; comparing both tells whether the lamp
    // went on, went out or stayed, and so which sound plays.
    const int avant = ExtensionsList::GetOrEmpty(_etatChemins, sequence.numChemin);
    _etatChemins = EtatsApres(sequence);
    const int apres = ExtensionsList::GetOrEmpty(_etatChemins, sequence.numChemin);
    if (EstMort(sequence)) {
        SFXManager::PlayFX(CommonSFX::FxNegatif2);
        if (animationAccu) co_await animationAccu->AnimationCheminMort(_etatChemins);
        co_return;
    }
    if (!avant && apres) SFXManager::PlayFX(CommonSFX::PerleObstacleFerme);
    else if (avant && !apres) SFXManager::PlayFX(CommonSFX::FxNegatif2);
    const bool tuto = AvecTuto(sequence);
    // On an emptying step the lamp is animated only for a tutorial that allows it; otherwise the
    // change is left to AnimationVidage in Vider.
    if (animationAccu && (!sequence.vidage || (tuto && animCheminVidageAutoriseTuto)))
        co_await animationAccu->AnimationEtatChemin(sequence.numChemin, _etatChemins);
    if (tuto) co_await Tutoriel(etape);
}

Task<> AccuCoinPusher::Tutoriel(EtapeBille etape) {
    const Shared<SequenceTutoDialogue> dialogues = etape->As<SequenceAccu>().TutoLampeDialogues;
    Signal lu;
    TutoPusher::PlacerAccu(Object().Position());
    Vue_CoinPusher::StaticAfficherTuto(dialogues, lu, tutoAccu, -1, TypeTuto::STD);
    // Holds the step until the dialogue fires lu; only then do the pauses for the first and second
    // lamp follow, 0.5 and 1 second.
    co_await Until(lu);
    Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Iddle);
    Navigation::CacheBoutonCentral(true);
    switch (dialogues->action_user) {
        case InteractionTuto::accu_lampe__1: co_await AsyncDelay(0.5f); break;
        case InteractionTuto::accu_lampe__2: co_await AsyncDelay(1.f); break;
        default: break;
    }
}

/// A ball that is inside takes its place among the others.
Task<> AccuCoinPusher::Placer(Ref<BilleCoinPusher> bille, int nb) {
    const Chute chute(*this);
    // nb is the count with this ball included. With 10 places and 10 balls, a step that again
    // tells 10 overflows, and so does one that tells 11. This must be worked out before the next
    // line raises nbBilles, or nb <= nbBilles would hold for every ball.
    const bool deborde = nb <= nbBilles || nb > int(Places().size());  // it was full: nothing is left of the ball
    if (nb > nbBilles) MachineCoinPusher::InitNbBillesMachine(nb);     // balls that come at once may land in another order
    // Places count from 0, so the fifth ball goes to place 4.
    if (!deborde) co_await Remplissage(bille, nb - 1);
    bille->ActivateTrail(false);
    bille->Object().SetActive(false);
    // Uses the present count and not nb, since another ball may have raised it during the roll.
    Reposer(nbBilles);
}

// A ball is thrown in

Task<> AccuCoinPusher::Recevoir(EtapeBille etape, Action<> onComplete) {
    const auto& sequence = etape->As<SequenceAccu>();
    // Taken before the throw, so the block also covers the flight; Placer adds its own on top.
    const Chute chute(*this);
    if (!sequence.vidage) onComplete();  // the launch goes on
    if (mangeBille) co_await AnimMangeBille();
    co_await Placer(Rentrer(), sequence.nbBilles);
    if (!sequence.vidage) co_return;
    AnnoncerVidage(etape);
    onComplete();
}

// The position is asked for only after LancerBille has finished, so the ball appears where the
// eater lets go of it.
Task<Ref<BilleCoinPusher>> AccuCoinPusher::BilleDuMangeur() {
    co_await mangeBille->LancerBille(posBilleMangeBille->Position());
    Ref<BilleCoinPusher> bille = GetBilleLibre();
    bille->Object().SetPosition(mangeBille->GetPosLanceBille());
    bille->Object().SetActive(true);
    bille->ResetBille();
    co_return bille;
}

Task<> AccuCoinPusher::AnimMangeBille() {
    const Ref<BilleCoinPusher> bille = co_await BilleDuMangeur();
    bille->ActivateSortingGroup(true);
    bille->ActivateTrail(true, false);
    Signal tombee;
    // The curve runs by itself and fires tombee at its end. The ball that landed is hidden below,
    // and Recevoir goes on with a new one from Rentrer.
    animeJumpBille->AnimeOnRandomCurve(bille->Object(), tombee);
    co_await Until(tombee);
    co_await BilleMangeBille(bille);
    bille->ActivateSortingGroup(false);
    bille->ActivateTrail(false);
    bille->Object().SetActive(false);
}

// It empties. The step of the last lamp announces it; with the next one the distributor below asks for the balls.

void AccuCoinPusher::AnnoncerVidage(const EtapeBille& etape) {
    // Fresh signals are needed for each emptying: one already fired by the last would let Vider
    // run through its waits.
    vidageTermine = false;
    vidageDemande_ = {};
    vidageLivre_ = {};
    _niveauStaticSo->SetVidageEnAttente(etape, true);
}

void AccuCoinPusher::PlayVidage(Action<> onComplete) {
    // Stored before Vider starts, as Vider takes it at its end. After PorterParPilier
    // vidageTermine is already true, so only the request is fired and the machine does not empty
    // twice.
    finVidage_ = std::move(onComplete);
    if (!vidageTermine) Vider(_niveauStaticSo->vidageEnAttente);
    vidageDemande_.Fire();
}

/// It opens while the ball is still at the lamp: a pillar carries it along.
Task<> AccuCoinPusher::PorterParPilier(EtapeBille etape, Ref<BilleCoinPusher> bille) {
    const Ref<CheminAccu> chemin = CheminDe(etape);
    Signal rendue;
    _niveauStaticSo->InfoPilier = InfoVidagePilier{chemin->GetDestination(0), 1, bille, chemin->GetTrajet(0), rendue};
    const int nb = etape->As<SequenceAccu>().nbBilles;
    // The count includes the carried ball but the pile does not: with nb at 10, nine balls lie.
    // The base method is called because the override would lay all ten.
    MachineCoinPusher::InitNbBillesMachine(nb);
    Reposer(nb - 1);
    AnnoncerVidage(etape);
    // Runs up to its first wait before it returns. Whoever carries the ball must have taken
    // InfoPilier out by then; if it is still set, rendue is not awaited.
    Vider(etape);
    if (_niveauStaticSo->InfoPilier) _niveauStaticSo->InfoPilier.reset();  // nobody carries it
    else co_await Until(rendue);
    bille->Object().SetActive(false);
}

Task<> AccuCoinPusher::Vider(EtapeBille etape) {
    // Set before any wait, so that a PlayVidage during the animation does not start a second
    // emptying.
    vidageTermine = true;
    const auto& sequence = etape->As<SequenceAccu>();
    {
        const EnMouvement bouge(*this);
        ouvert_ = true;
        const AtExit ferme([this] { ouvert_ = false; });
        const bool tuto = AvecTuto(sequence);
        if (animationAccu) co_await animationAccu->AnimationVidage(sequence.numChemin, EtatsApres(sequence), tuto);
        // Must be set before the balls move, since OnCompleteVidage counts it down. With 0 balls
        // nothing would ever fire vidageLivre_, so the wait is skipped.
        nbBillesVidage = sequence.nbBilles;
        if (nbBillesVidage > 0) {
            PlayVidageAccu(nbBillesVidage, tuto);
            co_await Until(vidageLivre_);
        }
        if (animationAccu) animationAccu->ResetAnim();
        // The places are found again because a kind may have shifted them while emptying, as
        // AccuNormal does for the tutorial.
        PrepareStart();
        InitNbBillesMachine(0);
        _etatChemins.assign(_etatChemins.size(), 0);
    }
    // The balls may be out before the distributor asks, or after; the signal covers both orders.
    co_await Until(vidageDemande_);
    _niveauStaticSo->SetVidageEnAttente({}, true);
    co_await AsyncDelay(attenteFinIncrementeRepartiteur);
    // The member is emptied before the call, so a callback that leads to another PlayVidage can
    // store its own.
    std::exchange(finVidage_, {})();
}

void AccuCoinPusher::OnBilleVidage(Ref<BilleCoinPusher> bille) {
    constexpr float DUREE = 0.25f;
    // The ball inside is swapped for one outside, which starts at the scale of parentBilles and
    // grows to 1 while it rolls down.
    UneDeMoins();
    bille->Object().SetActive(false);
    const Ref<BilleCoinPusher> dehors = GetBilleLibre();
    dehors->Object().SetWorldScale(parentBilles->WorldScale());
    Tweens::Scale(dehors->Object(), 1, DUREE);
    trajetVidage->PlayTrajet(dehors, {this, &AccuCoinPusher::OnCompleteVidage}, {.isVidage = true});
}

void AccuCoinPusher::OnCompleteVidage() {
    // Called once for each ball that arrives: with 3 balls the counter goes 2, 1, 0, and the last
    // one releases Vider.
    if (repartiteurVidage) repartiteurVidage->IncrementeRepartiteur();
    if (--nbBillesVidage <= 0) vidageLivre_.Fire();
}
