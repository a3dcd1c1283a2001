/*
 * Feeds a ball to the mascot, sends it up the exit pipe and then raises the gold counter. Monter
 * keeps the pipe's line as built, and RejoindreLeCompteur bends a copy of it towards the counter
 * each time the overlay opens with gold to come. Created ties a point of that pipe to the blinking
 * value. Manger plays a ball from entry to payment, and avalees_ decides how many coins show until
 * SetParam empties the box.
 */
#include "Scripts/CoinPusher/Machines/MachineTirelire.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimGainWinBox.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/Machines/FlechesTuyau.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/LumieresCompteur.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/data/Describe.h"
#include "engine/draw/LineRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MachineTirelire, MachineFinale) {
    REQUIRED(posCochon);
    FIELD(textMontantGold);
    REQUIRED(bec);
    REQUIRED(gainParBille);
    REQUIRED(gainParBilleBlanc);
    FIELD(pieces);
    FIELD(piecesAuRepos);
    FIELD(nbClignote);
    FIELD(tpsEntreClignote);
    FIELD(tpsAffichageVert);
    FIELD(scalePetit);
    FIELD(scaleNormale);
    METHOD(StartScale);
    METHOD(ScaleGain);
}

// Built. Its exit pipe, for gold, shows only while gold climbs in it.

void MachineTirelire::Monter(const PlanNiveau::Machine& plan, const std::vector<Ref<TrajetBille>>& sorties) {
    MachineFinale::Monter(plan, sorties);
    // Copied before anything bends the pipe, as RejoindreLeCompteur starts from it each time.
    if (trajetSortie) trace_ = trajetSortie->_waypoints->smoothPoints;
    if (_trajetBilles.empty()) return;
    const Ref<TrajetBille> entree = _trajetBilles.front();
    const auto& points = entree->_waypoints->smoothPoints;
    const float y = entree->Object().ToLocal(bec->Position()).y;
    // Counts the points above the beak and keeps that many from the start of the path, which works
    // as long as the pipe comes down to the beak. If 15 of 20 points are higher, the first 15 are
    // drawn. The path itself stays whole, so the ball still rolls to its end.
    const auto visibles = std::count_if(points.begin(), points.end(), [y](const Vec3& point) { return point.y > y; });
    for (SceneObject* dessin : {&entree->Object(), tuyau.Get(), fondtuyau.Get()})
        for (const Ref<LineRenderer>& trait : dessin->GetAll<LineRenderer>()) trait->points.assign(points.begin(), points.begin() + visibles);
}

void MachineTirelire::Created() {
    MachineFinale::Created();
    constexpr int AVEC_LA_VALEUR = 1;
    // Index 1 is used in both lists, so each needs at least two entries.
    if (!trajetSortie || int(std::min(flechesTuyau.size(), pourcentageFlechesTuyau.size())) <= AVEC_LA_VALEUR) return;
    trajetSortie->AddEvent(pourcentageFlechesTuyau[AVEC_LA_VALEUR], {this, [this] {
        StartScale();
        flechesTuyau[AVEC_LA_VALEUR]->AnimFlecheBilleCasino();
    }});
}

void MachineTirelire::RejoindreLeCompteur() {
    const Ref<SceneObject> compteur = ConsommableCommun::GetPieceGold();
    if (!trajetSortie || trace_.empty()) return;
    // Starting again from the built line keeps the shifts of several launches from adding up.
    std::vector<Vec3>& points = trajetSortie->_waypoints->smoothPoints = trace_;
    if (compteur) {
        const Vec3 fin = trace_.back(), ecart = trajetSortie->Object().ToLocal(compteur->Position()) - fin;
        for (Vec3& point : points) {
            // The share of the shift is 0 up to HAUT_TUYAU and 1 at the pipe's end. If the end is
            // at 5.2, a point at 4.2 moves half the way. The lower bound of 0.01 avoids a division
            // by zero when the end is no higher than the bend.
            const float part = std::clamp((point.y - HAUT_TUYAU) / std::max(fin.y - HAUT_TUYAU, 0.01f), 0.f, 1.f);
            point += Vec3(ecart.x, ecart.y) * part;
        }
    }
    // Lines and arrows are placed from the points, so both have to be laid again after these
    // change.
    TracerSortie();
    for (const Ref<FlechesTuyau>& fleches : flechesTuyau) fleches->PlacerFleches();
}

// Its state

void MachineTirelire::SetNumNiveau(int numNiveau) {
    MachineFinale::SetNumNiveau(numNiveau);
    for (const Ref<Text>& texte : {gainParBille, gainParBilleBlanc}) texte->SetText("+ " + Texte::ToTextGold(coutBille));
}

void MachineTirelire::SetParam(const Json&) {
    MontrerTuyauGold(false);
    // Cleared with each new state, so it has to be set after this call and before the overlay is
    // shown.
    hasSequenceTirelire = false;
    RemplirDe(0);
}

void MachineTirelire::RemplirDe(int billes) {
    avalees_ = billes;
    // With 2 coins at rest and 3 balls eaten, the first 5 coins show. Beyond the size of the list
    // nothing more appears.
    for (int i = 0; i < int(pieces.size()); ++i) pieces[i]->SetActive(i < piecesAuRepos + billes);
}

void MachineTirelire::DisplaySurOverlay(bool active, bool tuyauGold) {
    Elever(active);
    const bool gold = active && tuyauGold && hasSequenceTirelire;
    if (gold) RejoindreLeCompteur();
    // An active overlay without gold leaves the pipe as it is; closing the overlay hides it.
    if (gold || !active) MontrerTuyauGold(gold);
}

void MachineTirelire::MontrerTuyauGold(bool active) {
    // Called before the switch, while the old state still shows, and skipped when nothing changes.
    if (active != tuyauSortieDevantBille->IsActive()) Fondu::Enchainer(*tuyauSortieDevantBille);
    tuyauSortieDerriereBille->SetActive(active);
    tuyauSortieDevantBille->SetActive(active);
}

// A ball

void MachineTirelire::PlayTrajet(EtapeBille sequenceBille, Action<> onComplete) {
    if (sequenceBille->Est<SequenceCoffre>()) Manger(sequenceBille, onComplete);
    else onComplete();
}

Task<> MachineTirelire::Manger(EtapeBille etape, Action<> onComplete) {
    {
        const EnMouvement mouvement(*this);
        const Ref<BilleCoinPusher> bille = GetBilleLibre();
        // Without a way in, the ball is not rolled, but the rest still runs, so its gold is paid
        // all the same.
        if (const Ref<TrajetBille> trajet = TrajetDe(etape->from)) {
            Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::OuvreBouche);
            co_await Rouler(trajet, bille);
        }
        SFXManager::PlayFX(CommonSFX::MangePerle);
        Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::FermeBouche, Unowned{[] { Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Iddle); }});
        RemplirDe(avalees_ + 1);
        constexpr int DANS_LE_TUYAU = 3;
        bille->DisplayFXGainTirelire(true);
        if (trajetSortie) co_await Rouler(trajetSortie, bille, DANS_LE_TUYAU);
        bille->DisplayFXGainTirelire(false);
    }
    if (std::exchange(firstBille, false)) {
        AnimGainWinBox::PlayAnimationTirelire();
        LumieresGainGold::PlayAnim();
    }
    // Paid for each ball after its climb, also when no callback came with it.
    ConsommableCommun::StaticAnimIncrementeGold(etape->As<SequenceCoffre>().gain_gold, true, true);
    ConsommableCommun::StartLumieresGainGold();
    // A ball without a callback leaves the lights on; the one that has a callback waits for the
    // group and then puts them out.
    if (!onComplete) co_return;
    co_await FinirGroupe();
    ConsommableCommun::StopLumieresGainGold();
    LumieresGainGold::StopAnim();
    onComplete();
}

// The value of a ball

void MachineTirelire::StartScale() {
    // The running blink is cancelled first, or two of them would switch the same texts against
    // each other.
    tokenSource.Cancel();
    tokenSource = CancelSource(*this);
    Clignoter(tokenSource);
}

// With the default times a round takes 0.05 + 0.1 + 0.05 = 0.2 seconds, and six rounds 1.2. A
// cancelled run can stop with the white text on or the value small; the rounds of the run that
// replaces it put both back.
Task<> MachineTirelire::Clignoter(CancelToken token) {
    SceneObject &vert = gainParBille->Object(), &blanc = gainParBilleBlanc->Object();
    for (int i = 0; i < nbClignote; ++i) {
        blanc.SetActive(true);
        co_await AsyncDelay(tpsEntreClignote).With(token);
        blanc.SetActive(false);
        vert.SetLocalScale(scalePetit);
        co_await AsyncDelay(tpsAffichageVert).With(token);
        vert.SetLocalScale(scaleNormale);
        co_await AsyncDelay(tpsEntreClignote).With(token);
    }
}

void MachineTirelire::ScaleGain() { Tweens::Scale(gainParBille->Object(), 1.1f, 0.15f).BackAndForth(4); }
