/*
 * Runs the board game turn by turn: a throw, the pig's walk, what its square brings, then the next
 * throw or the end. The rules live in ParamsMiniJeu_GrumboDice and ParamsMiniJeux, and the
 * animations here catch up with them. LancerDesCochon leads a turn through PartieCochon and
 * MovePion, then branches on the action of the square. The pig's currentIndex counts within the
 * level, while currentIndexLoup counts over the whole board, so GetIndexCochonPourLoup has to
 * stand between the two. indexFinal is where the present walk ends; the scroll and the harvest
 * read it too.
 */
#include "Scripts/Merge/MiniJeux/Dice/JeuOieMiniJeu.h"

#include <algorithm>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Dice/DiceDisplay.h"
#include "Scripts/Merge/MiniJeux/Dice/DiceManager.h"
#include "Scripts/Merge/MiniJeux/Dice/ParamsMiniJeu_GrumboDice.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/anim/Animator.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

using Jeu = ParamsMiniJeu_GrumboDice;

DESCRIBE(JeuOieMiniJeu, MiniJeux) {
    REQUIRED(animGainDoubleDes);
    REQUIRED(animGainMarteau);
    REQUIRED(animSuperPig);
    REQUIRED(animTriche);
    REQUIRED(toMoveGainMarteau);
    REQUIRED(destinationToMoveGainMarteau);
    REQUIRED(txtmontantCase);
    REQUIRED(trEncartMarteau);
    REQUIRED(goMarteau);
    REQUIRED(pion);
    REQUIRED(animatorSuperCochon);
    REQUIRED(cochon);
    REQUIRED(superCochon);
    REQUIRED(nbDeCochon);
    REQUIRED(fumeeDecolage);
    REQUIRED(parentScroll);
    REQUIRED(flecheMontreCase);
    REQUIRED(diceDisplay);
    REQUIRED(groupeLoup);
    REQUIRED(groupeCochon);
    REQUIRED(parentLoup);
    REQUIRED(loupToFaceDirection);
    REQUIRED(etourdissement);
    REQUIRED(animLoup);
    REQUIRED(parentMarteau);
    FIELD(vitessePion);
    FIELD(vitesseLoup);
    FIELD(tempsMoveMarteau);
    FIELD(attenteVoirDe);
    FIELD(attenteAnimApresMove);
    FIELD(maxYMoveScroll);
    FIELD(deltaScroll);
}

namespace {

constexpr float BAS_SCROLL = -2.23f, HAUT_SCROLL = -71.6f;  // where the board shows its lowest and its highest squares
constexpr float ECHELLE_SCROLL = 1.15f;
constexpr int DEVANT_DES = 30, DERRIERE_DES = 10;  // their picture has the order 20
constexpr int LOUP = 1;                            // more than the pig, onto which it jumps

Vec3 Place(const Ref<CaseJeuOie>& la) { return la->Object().Position(); }

}  // namespace

// Its beginning

void JeuOieMiniJeu::InitMiniJeu(const Action<bool>& onComplete) {
    constexpr int TEXTE_CASE_OR = 1159;
    MiniJeux::InitMiniJeu(onComplete);
    flecheMontreCase->SetActive(false);
    animTriche->Object().SetActive(false);
    txtmontantCase->SetText(Texte::Replace(ModelTexte::GetTexte(TEXTE_CASE_OR), {"{nb}"}, {Texte::ToTextGoldWithSprite(Jeu::GainCasesGold)}));

    // The squares have to be laid before the calls below, which look them up by index.
    diceDisplay->PlaceItems();
    // Items go to the squares of the current level only, and a list longer than 21 is cut there.
    for (int i = 0; i < std::min(int(Jeu::ListItems.size()), DiceDisplay::CASES_PAR_NIVEAU); ++i)
        diceDisplay->GetCase(i)->SetCaseAlt(Jeu::ListItems[i]);
    diceDisplay->DisplayCasesStart();
    for (int niveau = 0; niveau < ParamsMiniJeux::NiveauActu; ++niveau) diceDisplay->HidePortail(niveau);

    // The pig starts from the progress already made, not from square 0. SetCochon comes before the
    // scroll, which reads the pawn's place.
    currentIndex = indexFinal = ParamsMiniJeux::NbEtoileRecolte;
    SetCochon();
    ScrollBonnePositionStart();
    parentLoup->SetActive(false);
    // Not awaited, so the game goes on while the land loads; NiveauReady tells when it is there.
    ChargerNiveauStart(ParamsMiniJeux::NiveauActu);
}

void JeuOieMiniJeu::GestionScale() {
    MiniJeux::GestionScale();
    // The inset's place depends on the width of the view, so it is set anew here, without a slide.
    EncartMarteau(false, false);
}

Task<> JeuOieMiniJeu::ChargerNiveauStart(int niveau) {
    NiveauReady = false;
    co_await diceDisplay->ChargerNiveauStart(niveau);
    // The first load goes by level but the view by the pig's square, so this adds what is missing
    // and frees what lies out of sight.
    diceDisplay->CheckFondDansEcran();
    NiveauReady = true;
}

void JeuOieMiniJeu::AffichageStartJeu() {
    // The order matters: ActionLancerDe lets the player act, and CommenceLaPartie takes that back
    // until the welcome bubble is done.
    ActionLancerDe();
    CommenceLaPartie();
}

void JeuOieMiniJeu::CommenceLaPartie() {
    constexpr int TEXTE_BIENVENUE = 1263;
    AttendreJoueur(false);
    ResetTailleBulle();
    const Vec3 place = cochon->GetPosBulle(EmplacementBulle::HAUT);
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(TEXTE_BIENVENUE), {0, place.y, place.z},
                                           {this, [this] { AttendreJoueur(true); }}, {.cochon = cochon});
}

// A throw

void JeuOieMiniJeu::ActionLancerDe() {
    constexpr int TEXTE_LANCER = 84, TEXTE_LANCER_DEUX = 1158;
    communMiniJeu->DisplayCompteurTirages(true);
    AttendreJoueur(true);
    BoutonSprite::ClearAutoriseClic();
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(Jeu::DoubleDesDispo ? TEXTE_LANCER_DEUX : TEXTE_LANCER),
                                       {this, &JeuOieMiniJeu::LancerDesCochon}, CouleurTextClignote::Jaune, false);
    MainTuto::PauseMainTuto();
}

Task<> JeuOieMiniJeu::LancerDesCochon() {
    // The result is known before anything moves; the dice are made to fall on these faces.
    const std::optional<InfoTirageDice> tirage = Jeu::TirageDesCochon();
    if (!tirage) co_return ComportementErreurs::ResetGameFromError("the dice game has no throw left");
    CacheActionEcran();
    AttendreJoueur(false);
    Navigation::CacheBoutonCentral(true);
    co_await PartieCochon(tirage->des);
    // Applied only after the walk, because it can change NbEtoileRecolte, which PartieCochon takes
    // as the square to walk to.
    const ActionCaseDice actionCase = Jeu::AppliquerActionCase();
    multiplicateurVitesse = 1;
    flecheMontreCase->SetActive(false);
    nbDeCochon->Object().SetActive(false);
    BoutonSprite::ClearAutoriseClic();
    Navigation::DisplayBoutonCommun(false, false);

    // These two cases play nothing in the switch below, so there is nothing to pause for.
    if (actionCase != ActionCaseDice::Rien && actionCase != ActionCaseDice::FinNiveau) co_await AsyncDelay(attenteAnimApresMove);
    switch (actionCase) {
        case ActionCaseDice::Loup:
            SFXManager::PlayFX(CommonSFX::FxNegatif2);
            co_await LoupAttrapeCochon();
            communMiniJeu->DisplayCompteurTirages(false);
            ViderCaseRecolte(currentIndex);
            // The pig still stands where it was caught while the progress has already been
            // reduced: at square 12 with 9 left, the pop-up gets 3.
            AffichePopUpLoupPasPerdu(currentIndex - ParamsMiniJeux::NbEtoileRecolte, true);
            // No new throw is offered here; RachatCompleteOk takes the game up again.
            co_return;
        case ActionCaseDice::LoupBloque:
            co_await LoupAttrapeCochon();
            // The inset is placed again from MarteauDispo before the hammer is seen to strike.
            EncartMarteau(false, false);
            co_await AssommerLoup();
            co_await LoupPartApresMarteau();
            break;
        case ActionCaseDice::Marteau: co_await GainMarteau(); break;
        case ActionCaseDice::DoubleDes: co_await AnimDoubleDe(); break;
        case ActionCaseDice::SuperMan:
            ViderCaseRecolte(currentIndex);
            co_await AnimSuperCochon();
            // The square has moved the goal on, so it is read a second time and the pig flies
            // there from where it landed.
            indexFinal = ParamsMiniJeux::NbEtoileRecolte;
            co_await MovePion(indexFinal, true);
            break;
        case ActionCaseDice::FinNiveau:
        case ActionCaseDice::Rien: break;
    }
    ViderCaseRecolte(currentIndex);
    if (ParamsMiniJeux::Gagne() || ParamsMiniJeux::NbCoupsRestants < 1) communMiniJeu->DisplayCompteurTirages(false);
    // The portal goes once the level is won, and is awaited so that FinTirage does not cut its
    // animation short.
    if (ParamsMiniJeux::Gagne()) co_await diceDisplay->AnimationPortails(ParamsMiniJeux::NiveauActu);
    if (!FinTirage()) ActionLancerDe();
}

Task<> JeuOieMiniJeu::PartieCochon(std::vector<int> des) {
    constexpr int LOIN = 4;  // squares: a wolf so far behind the pig is not reached by the dice
    communMiniJeu->MajTxtTirage(false);
    co_await AsyncDelay(0.2f);
    SFXDiceManager::PlayFX(DiceSFX::LanceDe);
    const bool dessus = DiceManager::SetDicePosition(pion->Position().xy());
    Signal finiDes;
    DiceManager::LancerLesDes(des, finiDes);
    // The dice picture has the order 20: the pig goes to 30 when they fly over what is above it,
    // otherwise to 10 behind them.
    groupeCochon->order = dessus ? DEVANT_DES : DERRIERE_DES;
    // With the pig on 30 and the wolf on 25 of the whole board the gap is 5, more than 4, so the
    // wolf is drawn in front whichever way the dice fly.
    groupeLoup->order = LOUP + (dessus || DiceDisplay::GetIndexCochonPourLoup(currentIndex) - currentIndexLoup > LOIN ? DEVANT_DES : DERRIERE_DES);
    co_await Until(finiDes);

    // The throw has already moved the progress on, while currentIndex is still the square the pig
    // stands on.
    indexFinal = ParamsMiniJeux::NbEtoileRecolte;
    AfficheFleche();
    co_await AsyncDelay(attenteVoirDe);
    DiceManager::MasquerLesDes();
    groupeCochon->order = DERRIERE_DES;
    groupeLoup->order = DERRIERE_DES + LOUP;
    co_await MovePion(indexFinal, false);
}

void JeuOieMiniJeu::AfficheFleche() {
    nbDeCochon->SetText("+" + std::to_string(indexFinal - currentIndex));
    nbDeCochon->Object().SetActive(true);
    diceDisplay->ChangeOrderLayerFleche(true);
    flecheMontreCase->SetPosition(Place(diceDisplay->GetCase(indexFinal)));
    flecheMontreCase->SetActive(true);
}

// The walk

Task<> JeuOieMiniJeu::MovePion(int index, bool isSuperCochon) {
    if (isSuperCochon) {
        fumeeDecolage->Object().SetPosition(Place(diceDisplay->GetCase(currentIndex)));
        fumeeDecolage->Play(0);
        SFXManager::PlayFX(CommonSFX::Swoosh);
    } else {
        SFXDiceManager::PlayFX(DiceSFX::BruitPas, true, 1, true);
    }
    // Two separate figures share the pawn, and just one of them is on at a time.
    cochon->Object().SetActive(!isSuperCochon);
    animatorSuperCochon->Object().SetActive(isSuperCochon);
    if (isSuperCochon) superCochon->PlayAnimation(AnimeCochon::IddleSuperman);

    const float vitesse = vitessePion * multiplicateurVitesse;
    float longueur = 0;
    // The squares are not evenly spaced, so the way is added up step by step; the scroll then gets
    // the same time as the walk.
    for (int i = currentIndex; i < index; ++i) longueur += (Place(diceDisplay->GetCase(i + 1)) - Place(diceDisplay->GetCase(i))).Length();
    CheckNewScroll(longueur / vitesse);

    bool deDos = false;
    while (currentIndex < index) {
        const SceneObject& depart = diceDisplay->GetCase(currentIndex)->Object();
        const SceneObject& arrivee = diceDisplay->GetCase(++currentIndex)->Object();
        const Vec3 pas = arrivee.Position() - depart.Position();
        TournerVers(isSuperCochon ? animatorSuperCochon->Object() : cochon->Object(), pas.x > 0);
        // The view is chosen at the first step only, since starting the animation at each square
        // would break the stride.
        if (!isSuperCochon && !std::exchange(deDos, true)) cochon->PlayAnimation(pas.y > 0 ? AnimeCochon::BackView : AnimeCochon::Marcher);
        // The time follows from the length of the step, which keeps the speed the same over short
        // and long gaps.
        co_await Tweens::MoveLocal(*pion, arrivee.LocalPosition(), pas.Length() / vitesse).Ease(Easing::Linear);
        nbDeCochon->SetText("+" + std::to_string(index - currentIndex));
        Recolter(currentIndex);
        communMiniJeu->MajJauge(true, currentIndex);
    }
    // If the goal lies behind the pig the loop does not run, and SetCochon puts it there at once.
    currentIndex = index;
    SFXDiceManager::StopSFX(DiceSFX::BruitPas);
    SetCochon();
    // The walk is over, so what is left of the scroll is dropped too.
    isMovingScroll = false;
}

void JeuOieMiniJeu::Recolter(int index) {
    // The rules are told whether the pig stops here or only passes, as the gain can depend on it.
    const auto [gold, jetons] = Jeu::RecolterCase(index, index == indexFinal);
    if (gold <= 0 && jetons <= 0) return;
    SFXManager::PlayFX(CommonSFX::SalleDesPerles);
    const Ref<CaseJeuOie> la = diceDisplay->GetCase(index);
    if (gold > 0) AnimationGainGold({.montant = gold, .posDepart = Place(la), .vitesse = 9, .hasSonFx = false});
    if (jetons > 0) ConsommableCommun::AnimationGainJeton(jetons, la->GetTrJeton(), {}, -1, 1, false);
    // Emptied last, because the token's flight starts from a picture that this hides.
    ViderCaseRecolte(index);
}

void JeuOieMiniJeu::SetCochon() {
    const Vec3 ici = Place(diceDisplay->GetCase(currentIndex));
    // On the last square of the board there is no next one; the pig is compared with its own place
    // and looks left.
    const int suivante = diceDisplay->IsMax(currentIndex + 1) ? currentIndex : currentIndex + 1;
    pion->SetPosition(ici);
    cochon->Object().SetActive(true);
    animatorSuperCochon->Object().SetActive(false);
    TournerVers(cochon->Object(), ici.x < Place(diceDisplay->GetCase(suivante)).x);
    cochon->PlayAnimation(AnimeCochon::Iddle);
}

void JeuOieMiniJeu::TournerVers(SceneObject& figure, bool droite) {
    const Vec3 taille = figure.LocalScale();
    // The width is taken from the height, so the call can be repeated without flipping back:
    // (-0.8, 0.8, 1) turned right gives (0.8, 0.8, 1). It needs figures as wide as they are high
    // in scale.
    figure.SetLocalScale({droite ? taille.y : -taille.y, taille.y, taille.z});
}

void JeuOieMiniJeu::ViderCaseRecolte(int index) { diceDisplay->GetCase(index)->SetCaseAlt(TypeCaseDice::Vide); }

// The board under the pig

void JeuOieMiniJeu::PlacerScroll(float y) {
    // The board moves down to show higher squares, so the highest position is the lower bound.
    parentScroll->SetLocalY(std::clamp(y, HAUT_SCROLL, BAS_SCROLL));
}

void JeuOieMiniJeu::ScrollBonnePositionStart() {
    constexpr int MILIEU = 10;
    const float debut = diceDisplay->GetCase(0)->Object().LocalPosition().y;
    // Up to square 10 the view rests on the start of the level; beyond it follows the pig. A pawn
    // at a height of 20 gives (1 - 20) * 1.15 = -21.85.
    PlacerScroll((currentIndex <= MILIEU ? BAS_SCROLL - debut - 1 : 1 - pion->LocalPosition().y) * ECHELLE_SCROLL);
}

void JeuOieMiniJeu::CheckNewScroll(float temps) {
    constexpr int MILIEU = 10;
    const SceneObject& but = diceDisplay->GetCase(indexFinal)->Object();
    const float debut = diceDisplay->GetCase(0)->Object().LocalPosition().y, ici = parentScroll->LocalPosition().y;
    scrollVoulu = (indexFinal <= MILIEU ? BAS_SCROLL - debut - 1 : -but.LocalPosition().y) * ECHELLE_SCROLL;
    // The board stays put when the pig has no way to go, when its goal is still low on the screen,
    // or when the shift would be too small to matter. The first test also keeps the division below
    // from a time of 0.
    if (temps <= 0 || but.Position().y < maxYMoveScroll || std::abs(scrollVoulu - ici) < deltaScroll) return;
    scrollVoulu = std::clamp(scrollVoulu, HAUT_SCROLL, BAS_SCROLL);
    // From -10 to -16 in 3 seconds makes 2 units a second, so the board arrives together with the
    // pig.
    vitesseScroll = std::abs(scrollVoulu - ici) / temps;
    isMovingScroll = true;
}

void JeuOieMiniJeu::FrameStep() {
    MiniJeux::FrameStep();
    if (!isMovingScroll) return;
    const float ici = parentScroll->LocalPosition().y, pas = vitesseScroll * Time::Delta();
    // The step is limited to the distance left, so the board cannot swing past its goal in a long
    // frame.
    PlacerScroll(ici + std::clamp(scrollVoulu - ici, -pas, pas));
    diceDisplay->CheckFondDansEcran();
}

// The wolf, and the hammer against it

Task<> JeuOieMiniJeu::LoupAttrapeCochon() {
    // Chosen at the present scroll, so that the wolf enters from below the screen. SetLoup needs
    // this index to place it.
    currentIndexLoup = diceDisplay->GetCaseLoupDepart(currentIndex);
    etourdissement->SetActive(false);
    parentLoup->SetActive(true);
    animLoup->Play("loupIddle");
    SetLoup();
    co_await MoveLoup(DiceDisplay::GetIndexCochonPourLoup(currentIndex));
}

Task<> JeuOieMiniJeu::MoveLoup(int index) {
    // The wolf goes square by square both ways: from 30 to 33 sens is 1, from 33 to 30 it is -1.
    while (currentIndexLoup != index) {
        const int sens = index > currentIndexLoup ? 1 : -1;
        const float avant = Place(diceDisplay->GetCaseLoup(currentIndexLoup)).x;
        currentIndexLoup += sens;
        const SceneObject& but = diceDisplay->GetCaseLoup(currentIndexLoup)->Object();
        // Going back to a square on the left gives a negative difference times -1, so the wolf
        // still looks right, up the way.
        TournerVers(*loupToFaceDirection, (but.Position().x - avant) * float(sens) > 0);  // it retreats backwards
        co_await Tweens::MoveLocal(*parentLoup, but.LocalPosition(), (but.Position() - parentLoup->Position()).Length() / vitesseLoup).Ease(Easing::Linear);
    }
    SetLoup();
}

void JeuOieMiniJeu::SetLoup() {
    const Vec3 ici = Place(diceDisplay->GetCaseLoup(currentIndexLoup));
    parentLoup->SetPosition(ici);
    // On the top square the next index is clamped to the same place, and the wolf looks left.
    TournerVers(*loupToFaceDirection, Place(diceDisplay->GetCaseLoup(currentIndexLoup + 1)).x > ici.x);
}

Task<> JeuOieMiniJeu::AssommerLoup() {
    DisplayOverlay(true, 0.8f);
    animTriche->Object().SetActive(true);
    // The blow before left the hammer over the wolf, so it starts again from its own origin.
    parentMarteau->SetLocalPosition({});
    SFXManager::PlayFX(CommonSFX::Swoosh);
    co_await AnimatorExtensions::PlayAsync(animTriche, "apparition_marteau");
    DisplayOverlay(false, 1);
    // Not awaited: the hammer travels while its striking clip plays, and the wolf is stunned when
    // that clip ends.
    Tweens::Move(*parentMarteau, Place(diceDisplay->GetCaseLoup(currentIndexLoup)), tempsMoveMarteau);
    co_await AnimatorExtensions::PlayAsync(animTriche, "marteau_hit");
    SFXDiceManager::PlayFX(DiceSFX::Explosion);
    AfficheLoupAssomer();
    co_await AnimatorExtensions::PlayAsync(animTriche, "disparition_marteau");
    animTriche->Object().SetActive(false);
}

void JeuOieMiniJeu::AfficheLoupAssomer() {
    // With the wolf on square 0 this gives -1; GetCaseLoup still returns square 0, and MoveLoup
    // counts up again from there.
    --currentIndexLoup;  // thrown back by the blow
    SetLoup();
    if (diceDisplay->GetCaseLoup(currentIndexLoup)->_isCoin)  // where the way turns it would look away from the pig
        loupToFaceDirection->SetLocalScale(loupToFaceDirection->LocalScale() * Vec3(-1, 1, 1));
    animLoup->Play("loupEtourdi");
    etourdissement->SetActive(true);
}

Task<> JeuOieMiniJeu::LoupPartApresMarteau() {
    co_await AsyncDelay(1.f);
    etourdissement->SetActive(false);
    animLoup->Play("loupIddle");
    // The way out is looked for again at the present scroll; the wolf is hidden only once it has
    // arrived.
    co_await MoveLoup(diceDisplay->GetCaseLoupDepart(currentIndex));
    parentLoup->SetActive(false);
}

void JeuOieMiniJeu::EncartMarteau(bool anim, bool sansMarteau) {
    constexpr float LARGEUR = 0.7f;
    const float bord = ResolutionUtils::SpriteViewWidth() / 2;
    goMarteau->SetActive(!sansMarteau);
    // In a view 10 wide the edge is at 5: the inset stands at 4.3 with a hammer and at 5.7, beyond
    // the edge, without one.
    if (Jeu::MarteauDispo && anim) Tweens::MoveX(*trEncartMarteau, bord - LARGEUR, 0.2f);
    else trEncartMarteau->SetX(Jeu::MarteauDispo ? bord - LARGEUR : bord + LARGEUR);
}

// What else squares bring

Task<> JeuOieMiniJeu::GainMarteau() {
    SFXManager::PlayFX(CommonSFX::FxBigWin);
    DisplayOverlay(true, 0.9f);
    Navigation::PlayFlash();
    co_await AsyncDelay(0.2f);
    // Kept so that the picture can go back to its place, ready for the next hammer won.
    const Vec3 depart = toMoveGainMarteau->LocalPosition();
    animGainMarteau->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animGainMarteau, "animGainMarteau");
    co_await AsyncDelay(0.5f);
    // The inset slides in empty, because the hammer is still in the middle of the screen and only
    // now about to fly there.
    EncartMarteau(true, true);
    co_await AsyncDelay(0.2f);
    DisplayOverlay(false, 1);
    animGainMarteau->Play("animGainMarteauDisparition");
    co_await Tweens::Move(*toMoveGainMarteau, destinationToMoveGainMarteau->Position() + Vec3(0, 0.2f, 0), 0.5f).Ease(Easing::InBack);
    // Hidden before it is put back, or it would be seen jumping to its starting place.
    animGainMarteau->Object().SetActive(false);
    toMoveGainMarteau->SetLocalPosition(depart);
    // The flying hammer is gone, and the one in the inset appears in its stead.
    EncartMarteau(false, false);
    co_await AsyncDelay(0.2f);
}

Task<> JeuOieMiniJeu::AnimSuperCochon() {
    SFXMiniJeuManager::PlayFX(MiniJeuSFX::GainSuper);
    DisplayOverlay(true, 0.9f);
    // The flight that follows in LancerDesCochon reads this in MovePion, so it has to be set
    // before that walk begins.
    multiplicateurVitesse = 1.5f;
    cochon->PlayAnimation(AnimeCochon::IddleSuperman);
    animSuperPig->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animSuperPig, "animSuperPig");
    DisplayOverlay(false, 1);
    co_await AnimatorExtensions::PlayAsync(animSuperPig, "animSuperPigDisparition");
    animSuperPig->Object().SetActive(false);
}

Task<> JeuOieMiniJeu::AnimDoubleDe() {
    SFXManager::PlayFX(CommonSFX::FxBigWin);
    DisplayOverlay(true, 0.9f);
    animGainDoubleDes->Object().SetActive(true);
    co_await AnimatorExtensions::PlayAsync(animGainDoubleDes, "animDoubleDes");
    co_await AsyncDelay(1.5f);
    co_await AnimatorExtensions::PlayAsync(animGainDoubleDes, "animDoubleDesDisparition");
    animGainDoubleDes->Object().SetActive(false);
    // The dark overlay stays until the picture has gone, unlike in AnimSuperCochon, where it lifts
    // first.
    DisplayOverlay(false, 1);
}

// Tried one by one

Task<> JeuOieMiniJeu::TestMovePion(int index) {
    // Set by hand because the scroll and Recolter read indexFinal and not the index that is
    // passed.
    indexFinal = index;
    co_await MovePion(index, false);
}

Task<> JeuOieMiniJeu::TestMoveLoup(int index) {
    parentLoup->SetActive(true);
    // The index counts over the whole board, and the wolf sets out from wherever currentIndexLoup
    // stands.
    co_await MoveLoup(index);
}

Task<> JeuOieMiniJeu::TestMarteau() {
    // EncartMarteau brings the inset in only while MarteauDispo holds, so the flag comes before
    // the animation.
    Jeu::MarteauDispo = true;
    co_await GainMarteau();
    Jeu::MarteauDispo = false;
}

Task<> JeuOieMiniJeu::TestDoubleDe() { co_await AnimDoubleDe(); }

// After a buy-back, or what the wolf took

void JeuOieMiniJeu::RachatCompleteOk() {
    communMiniJeu->MajTxtTirage(false);
    parentLoup->SetActive(false);
    // The progress now holds either the square bought back or the one the wolf left, and the pig
    // is put there without a walk.
    currentIndex = indexFinal = ParamsMiniJeux::NbEtoileRecolte;
    SetCochon();
    // The pawn has to be placed first, as the scroll is computed from it. The board then jumps, so
    // the land is checked at once and not by FrameStep.
    ScrollBonnePositionStart();
    diceDisplay->CheckFondDansEcran();
    if (!FinTirage()) ActionLancerDe();
}

// The hint

void JeuOieMiniJeu::MontrerAide() {
    constexpr int TEXTE_AIDE = 1265, TEXTE_AIDE_DEUX = 1266;
    const Vec3 place = cochon->GetPosBulle(EmplacementBulle::HAUT);
    // The bubble stands over the pig itself, whereas the welcome is centred at x = 0.
    bulleParlerCochon->AfficherBulleCochon(ModelTexte::GetTexte(Jeu::DoubleDesDispo ? TEXTE_AIDE_DEUX : TEXTE_AIDE), place, {}, {.cochon = cochon});
    MainTuto::ShowMain({}, false, false, true);
}
