/*
 * Moves levers and pistons by turning time into a part from 0 to 1 and that part into angles,
 * heights or a place on a path. PistonsActifs holds the flags that decide which pistons take part.
 * LevierEtPistonsVidage and LevierPoser both lay their lever through AppuiLevier, which derives
 * its angle from points of support. In the emptying, the pistons tilt first, the lever settles on
 * them next, and the callbacks come last.
 */
#include "Scripts/Effets/LeviersEtPistons.h"

#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Cadence.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

static void Tourner(SceneObject& object, float z) {
    const Vec3 angles = object.LocalAngles();
    object.SetLocalAngles({angles.x, angles.y, z});
}

static float Entre(const std::vector<Vec2>& ends, size_t index, float part) {
    const Vec2 range = ExtensionsList::GetOrEmpty(ends, int(index));
    return Lerp(range.x, range.y, part);
}

// Which pistons move

DESCRIBE(PistonsActifs, Component) {
    REQUIRED(Pistons);
    FIELD(PistonsActif);
}

void PistonsActifs::SetPistonActif(const std::vector<int>& etats) {
    for (size_t i = 0; i < etats.size(); ++i) SetPistonActif(int(i), etats[i] == 0);
}

void PistonsActifs::SetPistonActif(const std::vector<bool>& actifs) {
    for (size_t i = 0; i < actifs.size(); ++i) SetPistonActif(int(i), actifs[i]);
}

void PistonsActifs::SetPistonActif(int index, bool actif) {
    // Indices beyond the list are ignored; it does not grow here, so a longer list of states loses
    // its tail.
    if (index >= 0 && index < int(PistonsActif.size())) PistonsActif[index] = actif;
}

// Pumping

DESCRIBE(LevierEtPistons, PistonsActifs) {
    REQUIRED(Levier);
    FIELD(RotationLevierMinMax);
    FIELD(PositionYPistonsMinMax);
    FIELD(duration);
    FIELD(Ease);
    FIELD(PlayOnAwake);
    METHOD(LancerAnime);
    METHOD(StopperAnime);
}

void LevierEtPistons::Created() {
    playing_ = PlayOnAwake;
    PeutDurer(*this, "duration", duration);
}

void LevierEtPistons::FrameStep() {
    if (!playing_ || duration <= 0) return;
    AllerRetour(t_, up_, Time::Delta(), duration);
    // The :: is needed because the field Ease hides the function. The clamp holds eases that
    // overshoot within both ends.
    const float part = Clamp01(::Ease(Ease, t_ / duration));
    Tourner(*Levier, Lerp(RotationLevierMinMax.x, RotationLevierMinMax.y, part));
    for (size_t i = 0; i < Pistons.size(); ++i)
        if (IsActif(i)) Pistons[i]->SetLocalY(Entre(PositionYPistonsMinMax, i, part));
}

// A lever on its supports

RECORD(AppuiLevier) {
    REQUIRED(Levier);
    FIELD(MinRotation);
    FIELD(MaxRotation);
    FIELD(OffsetRotation);
    FIELD(MinOuMax);
    FIELD(SensRotation);
}

bool AppuiLevier::Poser(const std::vector<Vec3>& appuis) const {
    // The stop is the value to beat: a support changes the angle only if its own is larger in
    // size, or smaller with SensRotation.
    float angle = MinOuMax ? MaxRotation : MinRotation;
    for (const Vec3& appui : appuis) {
        const Vec3 way = (Levier->Position() - appui).Unit();
        // The angle of the line from the support to the lever: a support at (-2, -1) from it gives
        // about 26.6 degrees.
        const float offered = std::atan2(way.y, way.x) / DEG;
        if (SensRotation ? std::abs(offered) < std::abs(angle) : std::abs(offered) > std::abs(angle)) angle = offered;
    }
    angle += OffsetRotation;
    Tourner(*Levier, Clamp(angle, MinRotation, MaxRotation));
    // Judged before the clamp and strictly, so an angle exactly at a stop returns false.
    return angle < MinRotation || angle > MaxRotation;
}

// Emptying

DESCRIBE(LevierEtPistonsVidage, PistonsActifs) {
    REQUIRED(appui);
    FIELD(RotationZPistonsMinMax);
    FIELD(TetesPistons);
    FIELD(RotationZTetePistonsMinMax);
    REQUIRED(PosTop);
    FIELD(duration);
    FIELD(Ease);
}

void LevierEtPistonsVidage::LancerAnimeVidage(const Action<>& onComplete, float tpsVidage, const BilleVidage& bille) {
    OnVidageComplete = onComplete;
    // A ball without a path, or a path without a ball, is dropped whole, its onComplete included.
    bille_ = bille.bille && bille.trajet ? bille : BilleVidage();
    parentBille_ = bille_.bille ? bille_.bille->Parent() : nullptr;
    duree_ = tpsVidage > 0 ? tpsVidage : duration;
    t_ = 0;
    up_ = playing_ = true;
}

void LevierEtPistonsVidage::LancerAnimeRemontee(const Action<>& onComplete) {
    OnRemonteComplete = onComplete;
    // Starts from fully tilted wherever the emptying had got to, and takes the own duration even
    // if that one was given another.
    t_ = duree_ = duration;
    up_ = false;
    playing_ = true;
}

void LevierEtPistonsVidage::FrameStep() {
    if (!playing_) return;
    // Time runs up while emptying and back down while rising, so the same part and ranges serve
    // both ways.
    t_ = Clamp(t_ + (up_ ? Time::Delta() : -Time::Delta()), 0, duree_);
    playing_ = up_ ? t_ < duree_ : t_ > 0;
    const bool ends = !playing_, empties = up_;
    const Action<> rolledOut = bille_.onComplete;  // a callback may start the next run
    // With no duration the first frame goes straight to the end: 1 when emptying, 0 when rising.
    const float part = duree_ > 0 ? t_ / duree_ : float(up_);
    Incliner(Clamp01(::Ease(Ease, part)));
    if (empties) Rouler(part);

    // Read after Incliner, so the lever lies on the tops as they stand in this frame.
    std::vector<Vec3> tops;
    for (size_t i = 0; i < PosTop.size(); ++i)
        if (IsActif(i)) tops.push_back(PosTop[i]->Position());
    const bool atStop = appui.Poser(tops);

    // The exchange clears the callback before it runs: reaching the stop and ending later report
    // once, and a callback that starts a new run keeps the one it sets.
    if (empties && (atStop || ends)) std::exchange(OnVidageComplete, {})();
    if (empties && ends) rolledOut();
    if (!empties && ends) std::exchange(OnRemonteComplete, {})();
}

void LevierEtPistonsVidage::Incliner(float part) {
    for (size_t i = 0; i < Pistons.size(); ++i) {
        if (!IsActif(i)) continue;
        Tourner(*Pistons[i], Entre(RotationZPistonsMinMax, i, part));
        if (i < TetesPistons.size()) Tourner(*TetesPistons[i], Entre(RotationZTetePistonsMinMax, i, part));
    }
}

void LevierEtPistonsVidage::Rouler(float part) {
    if (!bille_.bille || !bille_.trajet) return;
    // The ball follows the plain part, not the eased one that tilts the pistons: from 0.2 to 0.6
    // it is at 0.4 at half time.
    const Vec3 place = bille_.trajet->GetPositionRatio(Lerp(bille_.from, bille_.to, part));
    bille_.bille->SetLocalPosition(parentBille_ ? parentBille_->ToLocal(place) : place);
}

// Resting

DESCRIBE(LevierPoser, Component) {
    REQUIRED(appui);
    REQUIRED(PosTop);
    FIELD(PosTopOffset);
    FIELD(Negatif);
    METHOD(ActiverDetection);
    METHOD(DesctiverDetection);
}

void LevierPoser::FrameStep() {
    if (!playing_) return;
    constexpr float PEU = 0.001f;
    const float lever = appui.Levier->Position().y;
    std::vector<Vec3> supports;
    for (size_t i = 0; i < PosTop.size(); ++i) {
        Vec3 top = PosTop[i]->Position();
        top.y += ExtensionsList::GetOrEmpty(PosTopOffset, int(i));
        // Holds each support just to one side of the lever, so that the angle cannot flip its
        // sign. When the two flags are equal that side is below: with the lever at 2, a top at 2.3
        // counts as 1.999.
        top.y = Negatif == appui.SensRotation ? std::min(top.y, lever - PEU) : std::max(top.y, lever + PEU);
        supports.push_back(top);
    }
    appui.Poser(supports);
}

// A chain

DESCRIBE(Transmission, Component) {
    FIELD(meneur);
    FIELD(rapport);
}

void Transmission::LateStep() {
    if (!meneur) return;
    const float angle = meneur->LocalAngle();
    // Angles above 180 are taken as negative before scaling: 350 at a ratio of 0.5 gives -5, not
    // 175.
    Tourner(Object(), (angle > 180 ? angle - 360 : angle) * rapport);
}
