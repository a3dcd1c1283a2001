/*
 * Runs one ball at a time: the mascot turns from side to side until the button is pressed, then a
 * recorded run moves the ball. RelanceLeCochon readies each ball and leads through
 * ActionLancerBille and ArmerBouton to LancerBille, whose clip calls CochonLanceBille to start the
 * run. isMoving and right carry the state between FrameStep and the throw. The table must be
 * loaded before a throw, as LancerBille and CochonLanceBille both use niveauActu.
 */
#include "Scripts/Merge/MiniJeux/Ball/GrumboBallMiniJeu.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/Merge/MiniJeux/Ball/AnimTicketFlipper.h"
#include "Scripts/Merge/MiniJeux/Ball/ElementsFlipper.h"
#include "Scripts/Merge/MiniJeux/Ball/NiveauFlipper.h"
#include "Scripts/Merge/MiniJeux/Ball/ParamsMiniJeu_GrumboBall.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PhysicsAnimation/BilleRecorder.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/LineRenderer.h"
#include "engine/physics/Body.h"
#include "engine/text/Text.h"

using Jeu = ParamsMiniJeu_GrumboBall;

DESCRIBE(GrumboBallMiniJeu, MiniJeux) {
    REQUIRED(Rigiball);
    REQUIRED(trailRenderer);
    REQUIRED(parentLanceBille);
    REQUIRED(boutonAction);
    REQUIRED(_flipperDisplay);
    FIELD(animTicket);
    REQUIRED(animCochonBille);
    REQUIRED(animCochonNormal);
    FIELD(tpsChangeDirection);
    REQUIRED(posXmin);
    REQUIRED(posXmax);
    REQUIRED(scoreSO);
    REQUIRED(scoreText);
    // The throw's clip calls it by name, so a rename has to be made in the clip too.
    METHOD(CochonLanceBille);
}

void GrumboBallMiniJeu::AfficherMiniJeu(const Action<bool>& onComplete) { TransitionMiniJeu("MiniJeux/GrumboBallMiniJeu", onComplete); }

void GrumboBallMiniJeu::Created() {
    MiniJeux::Created();
    cntChangeDirection = tpsChangeDirection;
    // The ball follows a recorded run, so forces and collisions must not move it.
    Rigiball->kinematic = true;
    RangerBille();
}

/// Far from any slot: another table would take it for one that has just arrived.
void GrumboBallMiniJeu::RangerBille() {
    // Goes off before the jump, or the trail would draw a streak out to the parking place.
    MontrerTrainee(false);
    Rigiball->Object().SetPosition({200, 200, 0});
}

void GrumboBallMiniJeu::Destroyed() {
    MiniJeux::Destroyed();
    // Pairs with the Add in InitMiniJeu: scoreSO is shared and can outlive this object.
    if (scoreSO) scoreSO->OnEventRaised.Remove({this, &GrumboBallMiniJeu::MajScore});
}

void GrumboBallMiniJeu::InitMiniJeu(const Action<bool>& onComplete) {
    MiniJeux::InitMiniJeu(onComplete);
    constexpr int TEXTE_LANCER = 1469;
    boutonAction->SetText(TEXTE_LANCER);
    scoreSO->OnEventRaised.Add({this, &GrumboBallMiniJeu::MajScore});
    MajTextScore();
    isMoving = true;
    animCochonBille->Object().SetActive(true);
    animCochonBille->Play("cochon_iddle_droite");
    // Not awaited: the game goes on while the table loads, and NiveauReady turns true once it is
    // set up.
    ChargerNiveauStart();
}

Task<> GrumboBallMiniJeu::ChargerNiveauStart() {
    NiveauReady = false;
    co_await _flipperDisplay->ChargerNiveau(ParamsMiniJeux::NiveauActu, true);
    // A failed first load leaves no table here, so NiveauReady stays false.
    if (!_flipperDisplay->niveauActu) co_return;
    SetNiveau();
    NiveauReady = true;
}

// Ties the game to the table in niveauActu. It has to run again for each new table, since slots
// and recorder belong to the table: the old list would point into one that is being destroyed.
void GrumboBallMiniJeu::SetNiveau() {
    RangerBille();
    multiplicateurGain = _flipperDisplay->niveauActu->GetMultiplicateur();
    SetLesMultiplicateurs();
    _flipperDisplay->niveauActu->SetBille(Rigiball);
}

void GrumboBallMiniJeu::SetLesMultiplicateurs() {
    std::vector<Ref<Text>> textes;
    // Stops at the shorter list: with 5 slots and 4 values, the fifth slot keeps what it had.
    for (size_t i = 0; i < std::min(Jeu::ListItems.size(), multiplicateurGain.size()); ++i) {
        multiplicateurGain[i]->SetMultiplicateur(int(i), Jeu::ListItems[i]);
        textes.push_back(multiplicateurGain[i]->GetMontant());
    }
    Texte::FitTextsSize(textes);
}

// Leaves the same gap between slots as at both ends. With 4 slots over a width of 4.3, the gap is
// (4.3 - 1.8) / 5 = 0.5, so the centres lie 0.725, 1.675, 2.625 and 3.575 from posXmin. The width
// is a full distance but only x is set, so both ends should be at the same height.
void GrumboBallMiniJeu::PlaceMultiplicateur() {
    constexpr float LARGEUR = 0.45f;
    const int nombre = int(multiplicateurGain.size());
    const Vec3 debut = posXmin->Position(), fin = posXmax->Position();
    const float ecart = ((fin - debut).Length() - LARGEUR * float(nombre)) / float(nombre + 1);
    for (int i = 0; i < nombre; ++i) multiplicateurGain[i]->Object().SetX(debut.x + ecart + LARGEUR / 2 + float(i) * (ecart + LARGEUR));
}

// Loads the new table hidden, so that the old one stays in view until the curtain. SetNiveau goes
// along as a callback because it must run between the two tables, before the new one shows.
// animCochonBille is hidden meanwhile, as TransitionNiveau flies a cochon of its own.
Task<> GrumboBallMiniJeu::NiveauSuivant() {
    co_await _flipperDisplay->ChargerNiveau(ParamsMiniJeux::NiveauActu, false);
    animCochonBille->Object().SetActive(false);
    co_await _flipperDisplay->Transition({this, &GrumboBallMiniJeu::SetNiveau});
    animCochonBille->Object().SetActive(true);
}

// The mascot

void GrumboBallMiniJeu::AffichageStartJeu() {
    Navigation::EnableBoutonCommun(true);
    RelanceLeCochon();
}

void GrumboBallMiniJeu::RachatCompleteOk() {
    SetLesMultiplicateurs();
    RelanceLeCochon();
}

void GrumboBallMiniJeu::RelanceLeCochon() {
    animCochonBille->Object().SetActive(true);
    animCochonNormal->Object().SetActive(false);
    RangerBille();
    // Undoes the mirroring that LancerBille sets for a throw to the right.
    parentLanceBille->SetLocalScale({1, 1, 1});
    animCochonBille->Play(right ? "cochon_iddle_droite" : "cochon_iddle_gauche");
    isMoving = true;
    ActionLancerBille();
}

// Turns the mascot on the first frame after the countdown has run out, and drops the overshoot.
// With 0.5 s and frames of 0.2 s it goes 0.3, 0.1, -0.1, and the fourth frame turns.
void GrumboBallMiniJeu::FrameStep() {
    if (!isMoving) return;
    if (cntChangeDirection > 0) {
        cntChangeDirection -= Time::Delta();
        return;
    }
    cntChangeDirection = tpsChangeDirection;
    // right still holds the old side here: facing right, it plays the turn to the left, and then
    // the flag flips.
    animCochonBille->Play(right ? "cochon_rotation_gauche" : "cochon_rotation_droite");
    right = !right;
}

/// The button works once the mascot has asked for a side, which it does for the first ball.
void GrumboBallMiniJeu::ActionLancerBille() {
    // exchange gives the old value: false on the first call, so the bubble shows and its callback
    // arms the button, and true from then on, so the button is armed at once.
    if (std::exchange(aDemande, true)) return ArmerBouton();
    constexpr int TEXTE_VISER = 1468;
    constexpr float AU_DESSUS = 0.9f;
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(TEXTE_VISER), parentLanceBille->Position() - Vec3(0, AU_DESSUS),
                                           {this, &GrumboBallMiniJeu::ArmerBouton}, {.emplacement = EmplacementBulle::BAS});
}

void GrumboBallMiniJeu::ArmerBouton() {
    boutonAction->Pressed = {};
    boutonAction->action = {this, &GrumboBallMiniJeu::LancerBille};
    boutonAction->ReactiveBouton();
}

// A throw

void GrumboBallMiniJeu::LancerBille() {
    // Off first, so that a second press cannot start another throw of the same ball.
    boutonAction->DesactiveBouton();
    Navigation::EnableBoutonCommun(false);
    bulleParlerCochon->DisappearBulleParlerCochon();
    // Freezes right: the mirroring below and the run that CochonLanceBille picks later must be for
    // the same side.
    isMoving = false;
    score = 0;
    MajTextScore();
    _flipperDisplay->niveauActu->ResetElements();
    parentLanceBille->SetLocalScale({right ? -1.f : 1.f, 1, 1});
    AnimatorExtensions::PlayAsync(animCochonBille, "cochon_lance_bille", {this, &GrumboBallMiniJeu::FinCochonLanceBille});
}

void GrumboBallMiniJeu::FinCochonLanceBille() {
    if (!BilleRecorder::IsSimulating) animCochonBille->Play("cochon_iddle_bille");
}

void GrumboBallMiniJeu::CochonLanceBille() {
    SFXManager::PlayFX(CommonSFX::Swoosh);
    // An index still at -1, as ResetVars leaves it, makes PlaySimulation restart the game. The
    // callback takes the trail away when the run ends.
    _flipperDisplay->niveauActu->PlaySimulation(right, right ? Jeu::IndexAnimeDroite : Jeu::IndexAnimeGauche,
                                                {this, [this] { MontrerTrainee(false); }});
    MontrerTrainee(true);
}

void GrumboBallMiniJeu::MontrerTrainee(bool visible) {
    trailRenderer->emitting = visible;
    trailRenderer->SetEnabled(visible);
}

void GrumboBallMiniJeu::MajScore(int montant) {
    score += montant;
    MajTextScore();
}

void GrumboBallMiniJeu::MajTextScore() {
    constexpr int TEXTE_SCORE = 1470;
    scoreText->SetText(Texte::Replace(ModelTexte::GetTexte(TEXTE_SCORE), {"{score}"}, {Texte::ToTextGoldWithSprite(score)}));
}
