/*
 * Shows a distributor receiving balls, pointing to an exit and letting them go. Monter comes first
 * when a level is built: it turns the pipes into angles by exit number, which SetSortie then looks
 * up. In the round ones AnimationSortie points, waits, and calls Lacher, which the cannon version
 * replaces with a shot.
 */
#include "Scripts/Effets/Machines/AnimationRepartiteur.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/Machines/CanonPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TrajetBille.h"
#include "Scripts/Effets/Machines/FlechesTuyau.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimationRepartiteur, AsyncBehaviour) {}

void AnimationRepartiteur::OnCompleteTrajetBilleEntree(int nbBilles) { SFXManager::PlayFX(CommonSFX::EntreRepartiteur); }
void AnimationRepartiteur::IncrementeRepartiteur(int nbBilles) { SFXManager::PlayFX(CommonSFX::EntreRepartiteur); }
Task<> AnimationRepartiteur::AnimationSortie(int sortie, bool isVidage) { co_await WaitForNextFrame(); }

// Takes the straight line from the start of the pipe to a point further along, so a bend near the
// start counts in the angle. A line of (1, 1) gives 45 degrees, (0, -1) gives -90.
float AnimationRepartiteur::Direction(TrajetBille& sortie) {
    constexpr float PLUS_LOIN = 0.45f;
    const Vec3 vers = sortie.GetPosition(PLUS_LOIN) - sortie.GetPosition(0);
    return std::atan2(vers.y, vers.x) * 180 / std::numbers::pi_v<float>;
}

// Grows for 0.2 s, then settles for 0.2 s. The sizes are absolute, so pulses in quick succession
// do not add up.
void AnimationRepartiteur::Pulser(SceneObject& objet, float grand, float repos) {
    constexpr float TEMPS = 0.2f;
    // The lambda runs after this method has returned, so it keeps its own Ref instead of the
    // reference parameter.
    const Ref<SceneObject> qui = objet;
    Tweens::Complete(qui);
    Tweens::Scale(objet, grand, TEMPS).OnEnd({&objet, [qui, repos] { Tweens::Scale(*qui, repos, TEMPS); }});
}

// A needle

DESCRIBE(AnimationRepartiteurAiguilleur, AnimationRepartiteur) {
    REQUIRED(parentAiguille);
    FIELD(rotationsSortie);
}

void AnimationRepartiteurAiguilleur::Monter(const std::vector<Ref<TrajetBille>>& sorties) {
    rotationsSortie.clear();
    for (const Ref<TrajetBille>& sortie : sorties) rotationsSortie.push_back({0, 0, Direction(*sortie)});
}

void AnimationRepartiteurAiguilleur::SetSortie(int sortie) {
    // An exit without an angle leaves the needle where it stands.
    if (sortie >= 0 && sortie < int(rotationsSortie.size())) parentAiguille->SetLocalAngles(rotationsSortie[sortie]);
}

// Round

RECORD(EtatAiguilleur) {
    FIELD(numChemin);
    FIELD(aiguilleur);
    FIELD(rotation);
}

DESCRIBE(AnimationRepartiteurRond, AnimationRepartiteur) {
    REQUIRED(_niveauStaticSo);
    REQUIRED(_renderer);
    FIELD(ecran_renderer);
    REQUIRED(toScale);
    FIELD(_etatAiguilleurs);
    FIELD(aiguille);
    FIELD(animationFleches);
}

// Appends without clearing, so it should run once per level. States already listed stay in front
// and win in SetSortie, which stops at the first match; the shared needle serves the exits that
// have none.
void AnimationRepartiteurRond::Monter(const std::vector<Ref<TrajetBille>>& sorties) {
    for (int i = 0; i < int(sorties.size()); ++i) {
        if (aiguille) _etatAiguilleurs.push_back({i, {aiguille}, {Direction(*sorties[i])}});
        if (animationFleches) animationFleches->flechesSortie.push_back(sorties[i]->Object().GetInChildren<FlechesTuyau>(true));
    }
}

void AnimationRepartiteurRond::Allumer(bool allume) {
    _renderer->SetSprite(allume ? _niveauStaticSo->distributeurAllume : _niveauStaticSo->distributeurEteint);
    if (ecran_renderer) ecran_renderer->SetSprite(allume ? _niveauStaticSo->ecranAllume : _niveauStaticSo->ecranEteint);
}

void AnimationRepartiteurRond::OnCompleteTrajetBilleEntree(int nbBilles) {
    AnimationRepartiteur::OnCompleteTrajetBilleEntree(nbBilles);
    Allumer(true);
    Pulser(*toScale, 1.2f, 1);
}

// Goes dark with the last ball; the light comes on again when a ball enters.
void AnimationRepartiteurRond::MajAffichage(int nbBilles) {
    if (nbBilles <= 0) Allumer(false);
}

void AnimationRepartiteurRond::SetSortie(int sortie) {
    for (const EtatAiguilleur& etat : _etatAiguilleurs) {
        if (etat.numChemin != sortie) continue;
        // The shorter list sets the limit: three switch points with two angles turn the first two.
        for (size_t i = 0; i < std::min(etat.aiguilleur.size(), etat.rotation.size()); ++i) etat.aiguilleur[i]->SetLocalAngle(etat.rotation[i]);
        return;
    }
}

Task<> AnimationRepartiteurRond::AnimationSortie(int sortie, bool isVidage) {
    // Named with its class to bypass the override: the cannon version would also reset its cannons
    // here, just before the shot.
    AnimationRepartiteurRond::SetSortie(sortie);
    co_await AsyncDelay(isVidage ? 0.1f : 0.5f);
    co_await Lacher(sortie);
    // Lacher has finished by now, so with cannons the arrows follow the shots.
    if (animationFleches) animationFleches->AnimationFlechesSortie(sortie);
}

Task<> AnimationRepartiteurRond::Lacher(int) {
    SFXManager::PlayFX(CommonSFX::SortieRepartiteur);
    co_return;
}

// With cannons

RECORD(EtatCanon) {
    FIELD(numChemin);
    FIELD(canon);
}

DESCRIBE(AnimationRepartiteurRondCanon, AnimationRepartiteurRond) {
    FIELD(animEntonnoir);
    FIELD(_canons);
}

void AnimationRepartiteurRondCanon::Monter(const std::vector<Ref<TrajetBille>>& sorties) {
    AnimationRepartiteurRond::Monter(sorties);
    // A cannon whose numChemin matches no pipe is not aimed and keeps its angle.
    for (const EtatCanon& etat : _canons)
        if (etat.numChemin >= 0 && etat.numChemin < int(sorties.size())) etat.canon->Viser(Direction(*sorties[etat.numChemin]));
}

void AnimationRepartiteurRondCanon::OnCompleteTrajetBilleEntree(int nbBilles) {
    AnimationRepartiteurRond::OnCompleteTrajetBilleEntree(nbBilles);
    if (animEntonnoir) animEntonnoir->Play(0);
}

void AnimationRepartiteurRondCanon::SetSortie(int sortie) {
    AnimationRepartiteurRond::SetSortie(sortie);
    // Resets the cannons of the other exits too, so one that shot before does not keep that look.
    for (const EtatCanon& etat : _canons) etat.canon->ResetCanon(true);
}

// Awaits each shot before the next. With cannons for exits 0, 0 and 1, exit 0 fires two in turn,
// and exit 2 fires none and falls back to the plain release sound.
Task<> AnimationRepartiteurRondCanon::Lacher(int sortie) {
    bool tire = false;
    for (const EtatCanon& etat : _canons) {
        if (etat.numChemin != sortie) continue;
        tire = true;
        etat.canon->SetSprite(CouleurCanon::Vert);
        co_await etat.canon->PlayAnimLancement(false);
    }
    if (!tire) co_await AnimationRepartiteurRond::Lacher(sortie);
}
