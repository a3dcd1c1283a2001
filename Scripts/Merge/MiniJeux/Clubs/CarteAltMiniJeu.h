#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "engine/math/Color.h"

class BoutonSprite;
class CochonCoinPusher;
class ItemChoix;
class ParticleSystem;
class SpriteRenderer;
class TableauChoix;
class Text;

/// The game of cards. Four lie face down; the player takes away a side, then one of the last two, and wins the one that
/// is left: gold and stars, or the wolf.
class CarteAltMiniJeu : public MiniJeux {
    COMPONENT(CarteAltMiniJeu)
public:
    void InitMiniJeu(const Action<bool>& onComplete) override;
    void AffichageStartJeu() override;
    void RachatCompleteOk() override { FinPartie(); }
    void MontrerAide() override;
    void CacheActionEcran() override;

private:
    Task<> ChargerNiveau();
    void DisplayCochonOcean(bool active);

    // A deal

    void AffichageDebutPartie();
    void CommenceLaPartie();
    Task<> LancerPartie();
    void AfficherCartes();
    void ActiverChoix();
    Task<> Choisir(bool gauche);
    Task<> Gagner(int piece, bool gauche);
    void FinPartie();

    void SetEncart(const std::vector<int>& indexElimines);
    void ResetEncart();
    Task<> RangerEncart();
    void HideBtns();
    void FitTexBoutons();
    Task<> PulserBoutons();

    Ref<TableauChoix> _tableauCarte;
    Ref<BoutonSprite> boutonGauche, boutonDroit;
    Ref<SceneObject> parentEncard;  ///< what can be won
    std::vector<Ref<ItemChoix>> cartesEncard;
    Ref<Text> txtEncart;
    Ref<SpriteRenderer> ombreCochon;
    Ref<CochonCoinPusher> cochon;
    Color colorWater{0.88f, 0.95f, 1};
    Ref<ParticleSystem> bullesCochon;
    Ref<SceneObject> parentNiveau;  ///< holds the level's land
};
