#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/Miner/ParamNiveauMiner.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"

class Animator;
class BoutonSprite;
class Clignote;
class CochonCoinPusher;
class GrapinMiner;
class ItemMiner;
class MinerDisplay;
class SpriteRenderer;
class Text;

/// The claw game: bring up all gold before the time is over. The only game that the player's skill decides, so the server
/// gets a log of what happened when.
///
///     start button -> ready -> throw -> winding -> catch counted -> ready ... -> FinTemps: won, or the wolf comes
class GoldMinerMiniJeu : public MiniJeux {
    COMPONENT(GoldMinerMiniJeu)
public:
    void InitMiniJeu(const Action<bool>& onComplete) override;
    void AffichageStartJeu() override;
    void RachatCompleteOk() override;
    void MontrerAide() override;
    void GestionScale() override;

    void FixedStep() override;
    void Destroyed() override;

protected:
    bool FinTirage() override;

private:
    // A level

    Task<> ChargerNiveauStart();
    void InitialiserNiveau(const ParamNiveauMiner& niveau);
    void LancerPartie();

    // A throw

    void ActionLancerGrapin(bool enableBtn);
    void LancerGrapin();
    void Enrouler();
    void FinRemonteGrapin();
    Task<> AttraperOnComplete(Ref<ItemMiner> item);
    Task<> GagnerGold(int montant, bool pepite);
    void Deraciner(int index);
    Task<> SuperBonus();
    void SetSuperForce(bool active);

    // The clock, and the end

    void Decompter(float dt);
    void ArreterDecompte();
    void ChangerPince();
    void SetTexteTemps();
    Task<> FinTemps(bool tempsUpdate);
    Task<> Perdre();
    void OnContinuerPerdu();
    Task<> AnimAjoutTemps();

    void AnimationCochonManivelle(bool active, bool grapinVide);
    void AnimationBouton(bool active);

    Ref<GrapinMiner> grapin;
    Ref<MinerDisplay> _minerDisplay;
    Ref<Text> txtTemps, txtTempsEcoule, textBonusReveil;
    Ref<CochonCoinPusher> cochon;
    Ref<Animator> manivelle, bobine, animPowerUp, animLoup, animReveil;
    Ref<Clignote> ampouleBobine;
    Ref<SceneObject> objetsSuperForce;
    Ref<SceneObject> murGauche, murDroit;  ///< send the claw back at the screen's edges
    Ref<SpriteRenderer> overlayPerduNiv;
    float tpsIddle = 10;       ///< seconds left at which the countdown begins
    float speedScale = 0.25f;  ///< of the button's pulse while the claw points at something

    std::vector<ResultatMiner> listeResultatMiner;
    float timer = 0;
    int nbLancee = 0, secondeAffichee = -1;
    int gains = 0;  ///< whose coins still fly
    bool lancePartie = false, tempsFini = false;
};
