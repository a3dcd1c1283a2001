/*
 * Rolls balls along a way and stops each at its place in the queue at the far end. PlayTrajet
 * starts Jouer, which awaits Rouler and then runs the two callbacks; Rouler itself can be awaited
 * when the caller wants the final speed. Rouler works in fractions of the way, so distances pass
 * through Longueur, which is measured once and kept. Several runs share the marks in Events,
 * lastSpeed and the count of rolling sounds, while position and speed belong to one run.
 */
#include "Scripts/CoinPusher/TrajetBille.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BilleCoinPusher.h"
#include "Scripts/CoinPusher/Machines/MachineCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/Utilities/VectorUtils.h"
#include "Scripts/Utilities/Waypoints.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/LineRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(TrajetBille, AsyncBehaviour) {
    FIELD(_idMachineDepart);
    FIELD(_idMachineFin);
    REQUIRED(_waypoints);
    FIELD(_niveauStaticSo);
    FIELD(speed);
    FIELD(UseGravity);
    FIELD(_curve);
    FIELD(isTuyau);
    FIELD(activeSorting);
    FIELD(sizeBille);
}

float TrajetBille::gravite = AtLoad(gravite, 1);

namespace {

constexpr float LE_PLUS_LENT = 0.1f;  // units a second: a ball always arrives

/// The sound of a ball in a pipe. A few say it all: more would only silence the rest.
class Roulement {
public:
    // Only a sound that really started is counted, so the destructor gives back exactly what was
    // taken. Outside a pipe, or with three already playing, son_ stays -1 and both ends do
    // nothing.
    explicit Roulement(bool dansTuyau) {
        if (dansTuyau && enCours < ENSEMBLE) son_ = SFXManager::PlayFX(CommonSFX::RoulementPerleTuyau, false, 1, true);
        enCours += son_ >= 0;
    }
    ~Roulement() {
        if (son_ < 0) return;
        --enCours;
        SFXManager::StopSFX(son_);
    }
    // A copy would stop the same sound and lower the count twice.
    Roulement(const Roulement&) = delete;

private:
    static constexpr int ENSEMBLE = 3;
    static inline int enCours = AtLoad(enCours);
    int son_ = -1;
};

}  // namespace

// Places

float TrajetBille::Longueur() {
    // Measured at the first call and kept from then on; a length of 0 is measured again at the
    // next call.
    if (lengthSpline <= 0) lengthSpline = _waypoints->GetLength();
    return lengthSpline;
}

// With a length of 3 and balls of 0.12096, ball 2 stops at 3 - 0.24192 = 2.75808. A queue longer
// than the way gives a negative distance.
float TrajetBille::GetPositionBilleSpline(int numBille, float offset) { return Longueur() - sizeBille * numBille - offset; }
Vec3 TrajetBille::GetPositionBille(int numBille, float offset) { return GetPosition(GetPositionBilleSpline(numBille, offset)); }
Vec3 TrajetBille::GetPosition(float distance) { return GetPositionRatio(Longueur() > 0 ? distance / Longueur() : 1); }
Vec3 TrajetBille::GetPositionRatio(float fraction) const { return _waypoints->EvaluatePosition(fraction); }

TrajetBille::Point TrajetBille::Get(float pointPrecedent) const {
    auto [t, position] = _waypoints->GetPositionAtDistanceRelative(pointPrecedent, sizeBille, true, 0.01f, true);
    return {t, position};
}

void TrajetBille::Tracer(SceneObject& dessin, float jusqua) const {
    const auto& points = _waypoints->smoothPoints;
    dessin.SetPosition(Object().Position());
    // Takes the first points only: 0.5 of 40 points copies 20. JUSQUA has to lie between 0 and 1,
    // or the range would leave the list.
    for (const Ref<LineRenderer>& trait : dessin.GetAll<LineRenderer>())
        trait->points.assign(points.begin(), points.begin() + std::lround(float(points.size()) * jusqua));
}

float TrajetBille::GetSpeed() const { return speed * _curve.At(0); }

// Its ends

bool TrajetBille::IsSameId(const std::string& id) const { return _idMachineDepart && _idMachineDepart->IsSameId(id); }
bool TrajetBille::IsSameIdMachineFin(const std::string& id) const { return _idMachineFin && _idMachineFin->IsSameId(id); }

void TrajetBille::RecupMachineId() {
    // Without such a parent the end that was set before stays.
    if (Ref<MachineCoinPusher> machine = Object().GetInParents<MachineCoinPusher>()) _idMachineFin = machine;
}

// Marks on the way

void TrajetBille::AddEvent(int perc, Action<> action) { Events[perc] = std::move(action); }

// Given an action, it erases the mark only if that same action is still there, so a caller can't
// remove one that has replaced its own. A percent holds one action at a time.
void TrajetBille::RemoveEvent(int perc, const Action<>& action) {
    auto found = Events.find(perc);
    if (found != Events.end() && (!action || found->second == action)) Events.erase(found);
}

// A ball's run

void TrajetBille::PlayTrajet(Ref<BilleCoinPusher> Bille, Action<> onComplete, CourseBille course) {
    Jouer(std::move(Bille), std::move(onComplete), std::move(course));
}

Task<> TrajetBille::Jouer(Ref<BilleCoinPusher> bille, Action<> onComplete, CourseBille course) {
    // The arguments are taken by value because the run lasts many frames after the caller has
    // returned. Both callbacks also come when the ball vanished on the way, since Rouler returns
    // then too.
    const float vitesse = co_await Rouler(bille, course);
    onComplete();
    course.onCompleteWithSpeed(vitesse);
}

Task<float> TrajetBille::Rouler(Ref<BilleCoinPusher> bille, CourseBille course) {
    // The floor keeps the divisions below from dividing by zero.
    const float longueur = std::max(Longueur(), 1e-3f);
    const float fin = course.destination0 > -1 ? course.destination0
                                               : GetPositionBilleSpline(course.numBille, course.offset) / longueur;
    float position = course.isDepart0 ? course.depart : course.depart / longueur;
    float vitesse = UseGravity && course.speedAvant > 0 ? course.speedAvant : speed;
    if (course.isVidage && _niveauStaticSo) vitesse *= _niveauStaticSo->multiplicateurVitesseVidage;
    // Under gravity the speed grows in proportion to itself, so from 0 it would never grow and the
    // loop would not end.
    vitesse = std::max(vitesse, LE_PLUS_LENT);

    SceneObject& objet = bille->Object();
    // Placed before it is shown, so that it does not appear for a moment where it last lay.
    objet.SetPosition(GetPositionRatio(position));
    bille->ResetBille();
    if (activeSorting) bille->ActivateSortingGroup(true);
    bille->ActivateTrail(true, isTuyau);
    objet.SetActive(true);

    {
        // A ball that starts at or past its end makes no sound and skips the loop, but still goes
        // through the arrival below.
        Roulement son(isTuyau && position < fin);
        constexpr float COUVERT = 0.1f;  // the direction is that of so many units
        Vec2 repere = objet.Position().xy(), direction{0, -1};
        for (int marque = int(position * 100); position < fin;) {
            const float pas = UseGravity ? vitesse : std::max(vitesse * _curve.At(position), LE_PLUS_LENT);
            // At 2 units a second, a frame of 0.02 s on a way of 4 units adds 0.01, one percent.
            position += pas * Time::Delta() / longueur;
            const Vec3 ici = GetPositionRatio(position);
            if (UseGravity) {
                if (Vec2 couvert = ici.xy() - repere; couvert.Length() > COUVERT) {
                    direction = couvert;
                    repere = ici.xy();
                }
                const float acceleration = VectorUtils::GetAccelerationFromDirection(direction, gravite);
                // Slowing down is left out: under gravity a ball keeps the highest speed it has
                // reached.
                if (acceleration > 0) vitesse += acceleration * vitesse * Time::Delta();
            }
            objet.SetPosition(ici);
            // Catches up on marks that one frame jumped over: from 0.102 to 0.135 it looks at 10,
            // 11, 12 and 13. The action is copied before the call, so that it may remove its own
            // mark while it runs.
            for (const int jusqua = int(position * 100); marque <= jusqua; ++marque)
                if (auto la = Events.find(marque); la != Events.end()) Action<>(la->second)();
            marque = int(position * 100);  // a mark counts as long as the ball is there
            co_await WaitForNextFrame();
            if (!bille) break;  // its machine was built anew
        }
    }

    lastSpeed = vitesse;
    if (bille) {
        // The last frame usually goes a little too far; this puts the ball exactly on its place.
        // OBJET belongs to the ball and must not be touched once the ball is gone.
        objet.SetPosition(GetPositionRatio(fin));
        bille->ActivateTrail(false);
        objet.SetActive(false);
        if (activeSorting) bille->ActivateSortingGroup(false);
    }
    // Told even if the ball vanished, so the machine it came from hears of the end of every run.
    if (_idMachineDepart) _idMachineDepart->BilleArrivee();
    co_return vitesse;
}
