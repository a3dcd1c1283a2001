/*
 * Plays the scene of a ticket won, as a chain of coroutines that wait for tweens and clips.
 * ApparitionSachet stores the value, the targets and the callbacks in members, brings up the bag
 * and hands the common button to OuvertureSachet. From there PlayAnimTicket sets the tickets back
 * to their start, moves them to the display place, flashes the screen, runs the animation of the
 * value and ends with FinAnimTicket, which sends the ticket to its target. All steps read the same
 * members, so a second run must not start before _onComplete is called.
 */
#include "Scripts/Merge/MiniJeux/Ball/AnimTicketFlipper.h"

#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/AnimatorExtensions.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/draw/Particles.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AnimTicketFlipper, AsyncBehaviour) {
    REQUIRED(sachet);
    REQUIRED(posDepart);
    REQUIRED(posAffichage);
    REQUIRED(parentTickets);
    REQUIRED(tickets);
    REQUIRED(ecran_blanc);
    REQUIRED(flotteParentTickets);
    REQUIRED(glowAnim);
    REQUIRED(glowAnimTarget);
    REQUIRED(particulesJaune);
    REQUIRED(grumboSurprise);
    REQUIRED(parentX1);
    REQUIRED(parentX2);
    REQUIRED(parentX3);
    REQUIRED(parentX10);
    REQUIRED(textX1);
    REQUIRED(text1);
    REQUIRED(textX2);
    REQUIRED(text2);
    REQUIRED(textX3);
    REQUIRED(text3);
    REQUIRED(posHorsMachineX3);
    REQUIRED(posFinX3);
    REQUIRED(posFin3);
    REQUIRED(glowAnimX3);
    REQUIRED(persistenceX3);
    REQUIRED(textX10);
    REQUIRED(text10_1);
    REQUIRED(text10_0);
    REQUIRED(fxExplosionX10);
    REQUIRED(fxX10);
    REQUIRED(particulePiece);
    REQUIRED(fxLumiereBleue);
    REQUIRED(fxVieCoupe);
    REQUIRED(trVie);
    REQUIRED(glowX10Vie);
    REQUIRED(particuleCoeur);
    REQUIRED(confetti);
    FIELD(tpsMoveAffichage);
    FIELD(fadeEcranBlanc);
    FIELD(easeFadeEcranBlanc);
    FIELD(scaleTicketHaut);
    FIELD(tpsMoveTicketHaut);
    FIELD(tpsMoveTicketTarget);
    FIELD(attenteAvantTarget);
    METHOD(PlayAnimTicket);
}

// Places in tickets: 0 to 3 are whole tickets and match numAnim. Number 4 takes two entries, the
// ticket half at 4 and the heart half at 5, so tickets must hold six.
constexpr int X10 = 3, X10_VIE = 4, COEUR = 5;
constexpr Color BLANC{1, 1, 1, 1}, NOIR{0, 0, 0, 1};

void AnimTicketFlipper::Started() {
    constexpr int DERNIERE = 50;
    for (const Ref<SRMovieClip>& clip : {glowAnim, glowAnimX3, fxLumiereBleue, fxVieCoupe, fxX10, glowAnimTarget}) clip->Stop(DERNIERE);
    for (const Ref<SRMovieClip>& clip : fxExplosionX10) clip->Stop(DERNIERE);
    // CouperVie moves the two halves apart, so their places are noted here and PlayAnimTicket puts
    // them back at the start of a run.
    posTicketX10Vie = tickets.at(X10_VIE)->Object().LocalPosition();
    posTicketX10VieCoeur = tickets.at(COEUR)->Object().LocalPosition();
}

// The bag

Task<> AnimTicketFlipper::ApparitionSachet(int numAnim, Vec3 target, Vec3 targetCoeur, Action<> onComplete, Action<> fadeOverlay) {
    _numAnim = numAnim;
    _target = target;
    _targetCoeur = targetCoeur;
    _onComplete = onComplete;
    _fadeOverlay = fadeOverlay;

    flotteParentTickets->SetEnabled(false);
    for (const Ref<SceneObject>& cache : {parentTickets, parentX1, parentX2, parentX3, parentX10, glowX10Vie}) cache->SetActive(false);
    for (int i = 0; i < int(tickets.size()); ++i) {
        // Below 4 one ticket is shown: numAnim 2 turns on entry 2 alone. With 4 the test becomes i
        // >= 4, which turns on both halves, entries 4 and 5.
        tickets[i]->Object().SetActive(numAnim < X10_VIE ? i == numAnim : i >= numAnim);
        SpriteUtils::SetTint(*tickets[i], BLANC);
    }
    sachet->Object().SetActive(true);
    grumboSurprise->color.a = 1;
    co_await AnimatorExtensions::PlayAsync(sachet, "apparition_sachet");
    particulesJaune->Play();
    constexpr int TEXTE_RECOLTER = 449;
    Navigation::SetTextBoutonCommun(ModelTexte::GetTexte(TEXTE_RECOLTER));
    Navigation::SetActionsBoutonCommun({this, &AnimTicketFlipper::OuvertureSachet});
    Navigation::EnableBoutonCommun(true);
}

Task<> AnimTicketFlipper::OuvertureSachet() {
    // The button goes off before the first wait, or a second press during the clip would start
    // another run on the same members.
    Navigation::EnableBoutonCommun(false);
    co_await AnimatorExtensions::PlayAsync(sachet, "ouverture_sachet");
    // Not awaited: this task does not last until the end of the ticket, which is told through
    // _onComplete.
    PlayAnimTicket();
}

// The ticket

Task<> AnimTicketFlipper::PlayAnimTicket() {
    finEcranBlanc = false;
    SceneObject &vie = tickets[X10_VIE]->Object(), &coeur = tickets[COEUR]->Object();
    vie.SetLocalPosition(posTicketX10Vie);
    coeur.SetLocalPosition(posTicketX10VieCoeur);
    for (SceneObject* moitie : {&vie, &coeur}) moitie->SetLocalAngle(0);
    coeur.SetLocalScale(0.65f);

    parentTickets->SetPosition(posDepart->Position());
    parentTickets->SetRotation(posDepart->Rotation());
    parentTickets->SetLocalScale(posDepart->WorldScale().x);
    parentTickets->SetActive(true);
    // The three tweens are equally long, so waiting for the last one is enough to have the ticket
    // in place before the flash.
    Tweens::Move(*parentTickets, posAffichage->Position(), tpsMoveAffichage);
    Tweens::Scale(*parentTickets, posAffichage->WorldScale().x, tpsMoveAffichage);
    co_await Tweens::Rotate(*parentTickets, posAffichage->Angles(), tpsMoveAffichage);
    // Tickets 0 to 3 lose their tint after this flash. Number 4 keeps it until the second flash,
    // in AnimTicket_10. The range test also keeps a wrong number from being used as an index.
    EclairBlanc({this, [this] {
        finEcranBlanc = true;
        if (_numAnim >= 0 && _numAnim <= X10) SpriteUtils::AnimeTint(tickets[_numAnim], BLANC, 0.2f, 1, 0);
    }});
    sachet->Play("disparition_sachet");
    switch (_numAnim) {
        case 0: co_await AnimTicket_1(); break;
        case 1: co_await AnimTicket_2(); break;
        case 2: co_await AnimTicket_3(); break;
        case X10: co_await AnimTicket_10(false); break;
        case X10_VIE: co_await AnimTicket_10(true); break;
        // Another number shows no value and goes on to FinAnimTicket, so _onComplete is still
        // called.
        default: break;
    }
    co_await FinAnimTicket();
}

void AnimTicketFlipper::EclairBlanc(const Action<>& onComplete) {
    ecran_blanc->color.a = 1;
    Tweens::Fade(*ecran_blanc, 0, fadeEcranBlanc).Ease(easeFadeEcranBlanc).OnEnd(onComplete);
}

Task<> AnimTicketFlipper::Flotter() {
    flotteParentTickets->SetEnabled(true);
    co_await AsyncDelay(attenteAvantTarget);
    flotteParentTickets->SetEnabled(false);
}

void AnimTicketFlipper::Montrer(SceneObject& groupe, Vec3 position) {
    groupe.SetPosition(position);
    groupe.SetActive(true);
}

static void Paraitre(const Ref<SpriteRenderer>& signe, float taille) {
    signe->color.a = 1;
    signe->Object().SetLocalScale(taille);
}
// Reaches the scale from either side: after Paraitre at 0.5 a call with 0.24 shrinks the sign,
// while from 0.15 the same call makes it grow.
static Tween Grandir(const Ref<SpriteRenderer>& signe, float taille, float duree) { return Tweens::Scale(signe->Object(), taille, duree); }

Task<> AnimTicketFlipper::AnimTicket_1() {
    Montrer(*parentX1, {});
    text1->color.a = 0;
    textX1->color.a = 1;
    while (!finEcranBlanc) co_await WaitForNextFrame();
    co_await AsyncDelay(0.1f);
    Paraitre(text1, 0.5f);
    co_await Grandir(text1, 0.24f, 0.3f);
    co_await Flotter();
    // Not awaited: the fades run beside FinAnimTicket. Their delay is the time it takes to lift
    // the ticket, so with the defaults they start at 0.2 s, as it flies off, and end with its
    // flight at 0.4 s.
    for (const Ref<SpriteRenderer>& signe : {textX1, text1}) Tweens::Fade(*signe, 0, tpsMoveTicketTarget).Delay(tpsMoveTicketHaut);
}

Task<> AnimTicketFlipper::AnimTicket_2() {
    Montrer(*parentX2, {});
    text2->color.a = 0;
    glowAnim->Play(0);
    Paraitre(textX2, 0.6f);
    co_await Grandir(textX2, 0.15f, 0.35f);
    Paraitre(text2, 0.4f);
    Grandir(textX2, 0.24f, 0.3f).Ease(Easing::OutBack);
    co_await Grandir(text2, 0.15f, 0.35f);
    co_await Grandir(text2, 0.25f, 0.3f).Ease(Easing::OutBack);
    co_await Flotter();
    for (const Ref<SpriteRenderer>& signe : {textX2, text2}) Tweens::Fade(*signe, 0, tpsMoveTicketTarget).Delay(tpsMoveTicketHaut);
}

/// The digit comes from one side and overshoots; the sign, which leaves images of itself behind, jumps in from the other.
Task<> AnimTicketFlipper::AnimTicket_3() {
    SceneObject &signe = textX3->Object(), &chiffre = text3->Object();
    // The end of a run leaves this group at _target with scale 0.25 and its parts at alpha 0,
    // hence the full reset.
    parentX3->SetLocalScale(1);
    Montrer(*parentX3, {0, 1, 0});
    text3->color.a = textX3->color.a = 1;
    SpriteUtils::SetTint(*text3, BLANC);
    signe.SetPosition(posFinX3->Position());
    for (const Ref<SceneObject>& image : persistenceX3) Montrer(*image, posFinX3->Position());
    chiffre.SetPosition(posHorsMachineX3->Position());
    glowAnim->Play(0);

    constexpr float DEPASSE = 0.4f;
    const float fin = posFin3->Position().x, dehors = posHorsMachineX3->Position().x;
    // The digit waits 0.1 s, goes 0.4 past its place on each side, then settles: 0.1 + 0.2 + 0.2 +
    // 0.15 = 0.65 s. The sign below takes 0.5 s to leave and pauses 0.15 s, so it jumps in just as
    // the digit comes to rest. If one chain changes, the other has to follow.
    Tweens::MoveX(chiffre, fin - DEPASSE, 0.2f).Delay(0.1f).OnEnd({this, [this, fin] {
        Tweens::MoveX(text3->Object(), fin + DEPASSE, 0.2f).OnEnd({this, [this, fin] {
            SpriteUtils::AnimeTint(text3, BLANC, 0.2f, 1, 0, 0, Easing::InQuint);
            Tweens::MoveX(text3->Object(), fin, 0.15f).Ease(Easing::OutBack);
        }});
    }});
    for (size_t i = 0; i < persistenceX3.size(); ++i) Tweens::MoveX(*persistenceX3[i], dehors, 0.5f).Delay(0.05f * float(i + 1));
    co_await Tweens::MoveX(signe, dehors, 0.5f);
    for (const Ref<SceneObject>& image : persistenceX3) image->SetActive(false);
    co_await AsyncDelay(0.15f);
    co_await Tweens::Jump(signe, posFinX3->Position(), 1.1f, 1, 0.3f);
    glowAnimX3->Play(0);
    glowAnim->Play(0);
    co_await Tweens::ScaleY(signe, 0.14f, 0.2f);
    co_await Tweens::ScaleY(signe, 0.2f, 0.2f).Ease(Easing::OutBack);
    co_await Flotter();
    // Runs beside FinAnimTicket: both lift for tpsMoveTicketHaut, then fly to _target for
    // tpsMoveTicketTarget, so that value and ticket arrive together.
    Tweens::MoveY(*parentX3, 2.47f, tpsMoveTicketHaut).OnEnd({this, [this] {
        Tweens::Move(*parentX3, _target, tpsMoveTicketTarget);
        Tweens::Scale(*parentX3, 0.25f, tpsMoveTicketTarget);
        for (const Ref<SpriteRenderer>& reste : {textX3, text3}) Tweens::Fade(*reste, 0, tpsMoveTicketTarget);
    }});
}

/// Sign and digits burst in one after the other, each dark until the next one comes.
Task<> AnimTicketFlipper::AnimTicket_10(bool vie) {
    parentX10->SetLocalScale(1);
    Montrer(*parentX10, {0, 1, 0});
    const Ref<SpriteRenderer> signes[] = {textX10, text10_1, text10_0};
    for (const Ref<SpriteRenderer>& signe : signes) {
        signe->color.a = 0;
        SpriteUtils::SetTint(*signe, BLANC);
    }
    glowAnim->Play(0);
    fxX10->Play(0);
    if (vie) {
        trVie->SetActive(false);
        trVie->SetPosition({0.8f, 2.3f, 0});
        fxLumiereBleue->Play(0);
    }
    constexpr float DEPART[] = {0.5f, 0.6f, 0.6f}, FIN[] = {0.2f, 0.23f, 0.23f};
    // Each turn brings in sign i and meanwhile finishes sign i - 1, with its burst, its tint going
    // off and its spring back from 0.15. Only the entry is awaited; its 0.3 s cover the 0.25 s of
    // the rest. The last sign has no successor and is finished after the loop with burst 2, so
    // fxExplosionX10 needs three entries.
    for (size_t i = 0; i < std::size(signes); ++i) {
        if (i > 0) {
            if (i == 1) flotteParentTickets->SetEnabled(true);
            fxExplosionX10.at(i - 1)->Play(0);
            SpriteUtils::AnimeTint(signes[i - 1], NOIR, 0.25f, 1, 0);
            Grandir(signes[i - 1], FIN[i - 1], 0.25f).Ease(Easing::OutBack);
        }
        Paraitre(signes[i], DEPART[i]);
        SpriteUtils::AnimeTint(signes[i], NOIR, 0.3f, 0, 1, 0, Easing::InQuart);
        co_await Grandir(signes[i], 0.15f, 0.3f);
    }
    particulePiece->Play();
    fxExplosionX10.at(2)->Play(0);
    glowAnim->Play(0);
    EclairBlanc({this, [this, vie] {
        if (!vie) return;
        for (int moitie : {X10_VIE, COEUR}) SpriteUtils::AnimeTint(tickets[moitie], BLANC, 0.2f, 1, 0);
    }});
    if (vie) {
        for (const Ref<ParticleSystem>& pluie : confetti) pluie->Play();
        glowX10Vie->SetActive(true);
    }
    SpriteUtils::AnimeTint(text10_0, NOIR, 0.25f, 1, 0);
    co_await Grandir(text10_0, FIN[2], 0.25f).Ease(Easing::OutBack);
    if (vie) co_await CouperVie();

    co_await AsyncDelay(attenteAvantTarget);
    flotteParentTickets->SetEnabled(false);
    Tweens::Move(*parentX10, _target, tpsMoveTicketTarget).Delay(tpsMoveTicketHaut);
    Tweens::Scale(*parentX10, 0.25f, tpsMoveTicketTarget).Delay(tpsMoveTicketHaut);
    for (const Ref<SpriteRenderer>& signe : signes) Tweens::Fade(*signe, 0, tpsMoveTicketTarget).Delay(tpsMoveTicketHaut);
}

Task<> AnimTicketFlipper::CouperVie() {
    constexpr int COUPE = 7;
    constexpr float DUREE = 0.2f, ECART = 0.2f, ANGLE = 10;
    co_await AsyncDelay(1.f);
    // The cut is timed by the clip and not by a delay: the halves part once fxVieCoupe is past
    // frame 7. The clip must therefore run to frame 8 at least, or the wait does not end.
    fxVieCoupe->Play(0);
    while (fxVieCoupe->getFrame() <= COUPE) co_await WaitForNextFrame();
    particuleCoeur->Play();
    EclairBlanc({});
    // trVie takes over from the heart half: it appears at 0.7 and shrinks to 0.3, while the half
    // moves aside and goes to 0. It is trVie that FinAnimTicket sends off.
    trVie->SetLocalScale(0.7f);
    trVie->SetActive(true);
    Tweens::Scale(*trVie, 0.3f, DUREE);
    SceneObject &ticket = tickets[X10_VIE]->Object(), &coeur = tickets[COEUR]->Object();
    Tweens::MoveLocalX(ticket, posTicketX10Vie.x - ECART, DUREE);
    Tweens::RotateLocal(ticket, {0, 0, ANGLE}, DUREE);
    Tweens::RotateLocal(coeur, {0, 0, -ANGLE}, DUREE);
    co_await Tweens::MoveLocalX(coeur, posTicketX10VieCoeur.x + ECART, DUREE);
    co_await Tweens::Scale(coeur, 0, DUREE).Delay(0.15f);
}

// It leaves

Task<> AnimTicketFlipper::FinAnimTicket() {
    Tweens::MoveY(*parentTickets, 3.64f, tpsMoveTicketHaut);
    co_await Tweens::Scale(*parentTickets, scaleTicketHaut, tpsMoveTicketHaut);
    particulesJaune->Stop();
    particulesJaune->Clear();
    // Lasts 0.2 s, like the default tpsMoveTicketTarget, so for number 4 it is over when the move
    // to _targetCoeur begins. With a shorter flight two moves would pull at trVie at once.
    Tweens::Move(*trVie, {0, 3.36f, 0}, 0.2f);
    _fadeOverlay();
    Tweens::Fade(*grumboSurprise, 0, 0.2f);
    Tweens::Move(*parentTickets, _target, tpsMoveTicketTarget);
    co_await Tweens::Scale(*parentTickets, 0.2f, tpsMoveTicketTarget);
    for (const Ref<SpriteRenderer>& ticket : tickets) ticket->Object().SetActive(false);
    glowX10Vie->SetActive(false);
    glowAnimTarget->Object().SetPosition(_target);
    glowAnimTarget->Play(0);
    if (_numAnim == X10_VIE) {
        Tweens::Scale(*trVie, 0.1f, 0.2f);
        co_await Tweens::Move(*trVie, _targetCoeur, 0.2f);
        trVie->SetActive(false);
    }
    // Comes last, after the heart has landed, so nothing of this run is left to do when the caller
    // goes on.
    _onComplete();
}
