/*
 * Shows a number of balls as a tray of slots, and plays them in and out. The balls in the slots
 * are copied once; after that they are switched on or off to match nbBilles. Recevoir rolls one
 * ball in and takes the new total from the step, while PlayAnimSortie takes balls from the last
 * filled slot backwards and ends when those on their way have arrived.
 */
#include "Scripts/CoinPusher/Machines/MachineSortie.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/AnimGainWinBox.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(MachineSortie, MachineFinale) {
    REQUIRED(posDepart);
    FIELD(h);
    FIELD(l);
    FIELD(sizeBille);
    FIELD(offsetPosYBille);
    REQUIRED(glowAnim);
    FIELD(glowAnimSortie);
    FIELD(offsetGlow);
}

// What it holds

void MachineSortie::SetNumNiveau(int numNiveau) {
    MachineFinale::SetNumNiveau(numNiveau);
    NbBillesPourCollecte = ParamsCoinPusher::GetMinBillesSortiePourRecolte(numNiveau);
}

void MachineSortie::SetParam(const Json& param) { InitNbBillesMachine(std::max(0, TypeFromServer::GetInt(param.At(0))), true); }

void MachineSortie::InitNbBillesMachine(int nb, bool isStart) {
    MachineFinale::InitNbBillesMachine(nb, isStart);
    MontrerBilles();
}

// A threshold of 5 passes "/5"; with 0 or 1 the suffix is empty.
void MachineSortie::MajTextBilles(bool) { EcrireNombre(NbBillesPourCollecte < 2 ? "" : "/" + std::to_string(NbBillesPourCollecte)); }

Vec3 MachineSortie::Place(int bille) const {
    // Numbers past the last slot share its place. With the default sizes ball 7 is in row 1,
    // column 2; odd rows are shifted by half a ball, so x is 0.096 * 2.5 = 0.24 and y is 0.046.
    const int place = std::clamp(bille, 0, h * l - 1), rang = place / l;
    return {sizeBille * (float(place % l) + (rang % 2 ? 0.5f : 0)), float(rang) * (sizeBille - offsetPosYBille)};
}

void MachineSortie::InitBilles() {
    // Once the list is full this does nothing, so it can be called on each display. The list's
    // size before the push is the index of the slot being filled.
    while (int(listBilles.size()) < h * l) {
        const Ref<BilleCoinPusher> bille = Scene::Copy(trBille, *posDepart);
        bille->Object().SetLocalPosition(Place(int(listBilles.size())));
        listBilles.push_back(bille);
    }
}

void MachineSortie::MontrerBilles() {
    InitBilles();
    for (int i = 0; i < int(listBilles.size()); ++i) listBilles[i]->Object().SetActive(i < nbBilles);
}

// A ball comes

Task<> MachineSortie::Recevoir(EtapeBille etape, Action<> onComplete, bool multibille) {
    if (!etape->Est<SequenceRepartiteur>()) {
        onComplete();
        co_return;
    }
    // Done before the checks below, so the tray is registered even when the ball itself is
    // skipped.
    if (ModelPusher::GetNiveau(NumNiveau).IsSortieCollectable()) Vue_CoinPusher::machineSortie = this;
    const Ref<TrajetBille> trajet = TrajetDe(etape->from);
    const int nombre = etape->As<SequenceRepartiteur>().nbBilles;
    if (!trajet || nombre < 1) {
        Passer(etape, trajet ? "it counts no ball" : "no way leads there", onComplete);
        co_return;
    }
    {
        const EnMouvement mouvement(*this);
        co_await Rouler(trajet, GetBilleLibre());
    }
    SFXManager::PlayFX(CommonSFX::SalleDesPerles);
    // Assigned, not added: the step carries the total after this ball.
    nbBilles = nombre;
    MajTextBilles(false);
    MontrerBilles();
    // A ball beyond the last slot has no place of its own, so nothing glows for it.
    if (nombre <= int(listBilles.size())) Briller(glowAnim, nombre - 1);
    if (std::exchange(firstBille, false)) AnimGainWinBox::PlayAnimationSortie(multibille);
    // Without a callback nobody waits for this ball, and it skips the wait for the group and the
    // mascot's return to rest.
    if (!onComplete) co_return;
    co_await FinirGroupe();
    Vue_CoinPusher::StaticPlayAnimCochon(AnimeCochon::Iddle);
    onComplete();
}

// The glows

void MachineSortie::Briller(const Ref<SRMovieClip>& glow, int place) {
    glow->Object().SetPosition(posDepart->ToWorld(Place(place) + offsetGlow));
    glow->Play(0);
}

// When all of them are playing the result is empty, and the ball leaves without a glow.
Ref<SRMovieClip> MachineSortie::GetGlowSortie() const {
    for (const Ref<SRMovieClip>& glow : glowAnimSortie)
        if (!glow->isPlaying()) return glow;
    return {};
}

// Balls go on to the next level

Task<> MachineSortie::PlayAnimSortie(int nb, Action<> onCompleteBille) {
    constexpr float ECART = 0.04f;
    if (!trajetSortie) co_return;
    // Shared with the callbacks, so the counter lives as long as the last of them.
    auto enRoute = std::make_shared<int>(0);
    for (; nb > 0 && nbBilles > 0; --nb) {
        const int place = nbBilles - 1;
        if (const Ref<SRMovieClip> glow = GetGlowSortie()) Briller(glow, place);
        ++*enRoute;
        trajetSortie->PlayTrajet(GetBilleLibre(), {this, [enRoute, onCompleteBille] {
            --*enRoute;
            onCompleteBille();
        }});
        // Lowers the count that the loop tests and hides the slot just emptied: with 3 balls,
        // place is 2, and slots 0 and 1 stay lit.
        InitNbBillesMachine(place);
        co_await AsyncDelay(ECART);
    }
    while (*enRoute > 0) co_await WaitForNextFrame();
}
