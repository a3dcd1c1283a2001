#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/MiniJeux.h"

class Animator;
class BoutonSprite;
class CaseJeuOie;
class CochonCoinPusher;
class DiceDisplay;
class SRMovieClip;
class SortingGroup;
class Text;

/// The board game. Dice say how far the pig walks; it picks up what lies on its way, and the square where it stops acts: a
/// wolf, a hammer against it, a double throw, a flight to the end. The last square wins the level.
class JeuOieMiniJeu : public MiniJeux {
    COMPONENT(JeuOieMiniJeu)
public:
    void InitMiniJeu(const Action<bool>& onComplete) override;
    void AffichageStartJeu() override;
    void RachatCompleteOk() override;
    void MontrerAide() override;
    void GestionScale() override;
    void FrameStep() override;

    // To try what squares bring, one by one: places of the level for the pig, of the whole board for the wolf

    Task<> TestMovePion(int index);
    Task<> TestMoveLoup(int index);
    Task<> TestMarteau();
    Task<> TestDoubleDe();

private:
    Task<> ChargerNiveauStart(int niveau);
    void CommenceLaPartie();

    // A throw

    void ActionLancerDe();
    Task<> LancerDesCochon();
    Task<> PartieCochon(std::vector<int> des);
    void AfficheFleche();
    Task<> MovePion(int index, bool isSuperCochon);
    void Recolter(int index);
    void SetCochon();
    void ViderCaseRecolte(int index);

    // What a square does

    Task<> LoupAttrapeCochon();
    Task<> MoveLoup(int index);
    void SetLoup();
    Task<> AssommerLoup();
    void AfficheLoupAssomer();
    Task<> LoupPartApresMarteau();
    void EncartMarteau(bool anim, bool sansMarteau);
    Task<> GainMarteau();
    Task<> AnimSuperCochon();
    Task<> AnimDoubleDe();
    void TournerVers(SceneObject& figure, bool droite);

    // The board under the pig

    void CheckNewScroll(float temps);
    void ScrollBonnePositionStart();
    void PlacerScroll(float y);

    Ref<Animator> animGainDoubleDes, animGainMarteau, animSuperPig, animTriche;
    Ref<SceneObject> toMoveGainMarteau, destinationToMoveGainMarteau;  ///< the hammer flies to its place
    Ref<Text> txtmontantCase;                    ///< what a square of gold is worth
    Ref<SceneObject> trEncartMarteau, goMarteau;  ///< at the screen's edge while the pig has it
    Ref<SceneObject> pion;
    Ref<Animator> animatorSuperCochon;
    Ref<CochonCoinPusher> cochon, superCochon;
    Ref<Text> nbDeCochon;  ///< squares still to walk
    Ref<SRMovieClip> fumeeDecolage;
    Ref<SceneObject> parentScroll;
    Ref<SceneObject> flecheMontreCase;
    Ref<DiceDisplay> diceDisplay;
    Ref<SortingGroup> groupeLoup, groupeCochon;  ///< before the dice or behind them
    Ref<SceneObject> parentLoup, loupToFaceDirection, etourdissement;
    Ref<Animator> animLoup;
    Ref<SceneObject> parentMarteau;

    float vitessePion = 2.2f, vitesseLoup = 7;  ///< units a second
    float tempsMoveMarteau = 0.5f, attenteVoirDe = 1, attenteAnimApresMove = 1;
    float maxYMoveScroll = 2.5f, deltaScroll = 0.5f;

    int currentIndex = 0, indexFinal = 0;  ///< of the level
    int currentIndexLoup = 0;              ///< of the whole board
    float multiplicateurVitesse = 1;
    float scrollVoulu = 0, vitesseScroll = 0;
    bool isMovingScroll = false;
};
