#pragma once
#include <memory>

#include "Scripts/Boutique/Gratuit/CoinJoueurs.h"
#include "Scripts/UI/LignesEnVue.h"
#include "engine/core/Shared.h"
#include "engine/math/Color.h"

class BoutonSprite;
class ItemClassement;
class ModelJoueurClassement;
class Sprite;
class SpriteProgressBar;
class SpriteRenderer;
class Text;
enum class ResultatLikerRanking;

/// The row of a player in the world's ranking, whom the player may like now, later, or has liked today.
class ItemClassementMondial : public Component {
    COMPONENT(ItemClassementMondial)
public:
    using OnLike = Action<std::shared_ptr<ModelJoueurClassement>, Ref<SceneObject>>;  ///< with the place where a token starts
    void Init(std::shared_ptr<ModelJoueurClassement> model, const OnLike& onLike, const Action<>& onAfficheProfil,
              const Action<>& onCloseProfil, bool modeSimple);
    void MajItem();

    const Ref<ItemClassement>& Joueur() const { return _itemClassement; }
    const Ref<BoutonSprite>& BtnAimer() const { return btnAimer; }

private:
    Ref<ItemClassement> _itemClassement;
    std::vector<Ref<SceneObject>> toDesactiveModeTuto;
    Ref<SceneObject> toHideJoueurMoi;  ///< for who has a rank
    Ref<SceneObject> parentAEteAime;
    Ref<Text> txtAEteAime;
    Ref<BoutonSprite> btnAimer, btnAttente;

    std::shared_ptr<ModelJoueurClassement> joueur;
    bool modeSimple = false;
};

/// "Top 10", above the players that belong there.
class SeparationClassement : public Component {
    COMPONENT(SeparationClassement)
public:
    void Init(int classement, int color, int top);

private:
    Ref<Text> txtTop;
    std::vector<Color> colorsTxt;
    std::vector<Ref<SpriteRenderer>> spriteRenderers;
    std::vector<Shared<Sprite>> spriteMedailles;
    Ref<SpriteRenderer> rendererMedaille;
};

/// The world's ranking. The player likes others, and every few likes bring him a free token.
class CoinClassement : public CoinJoueurs {
    COMPONENT(CoinClassement)
public:
    /// CLASSEMENT: the rank that it opens on; -1: it begins at the top. MODESIMPLIFIE: without likes.
    void Init(const Hote& hote, int classement, bool modeSimplifie);
    void OnAfficheComplete();  ///< it has slid in

    void Disabled() override { FinirTuto(); }

    void FrameStep() override;
    void LateStep() override;

private:
    void AgrandirListe();
    void CreateList();
    void MajList();
    void MajJauge(int nb, bool anim);
    void OnLiker(std::shared_ptr<ModelJoueurClassement> joueur, Ref<SceneObject> depart);
    void OnCompleteLiker(ResultatLikerRanking resultat);
    Task<> GainJeton();
    void FinirTuto();
    void AfficherPopUpInfoRanking();

    Ref<ItemClassementMondial> modele;
    Ref<SeparationClassement> separation;
    Ref<BoutonSprite> btnInfo;
    Ref<SpriteProgressBar> jauge;  ///< likes toward the next token
    Ref<SpriteRenderer> camembert;  ///< fills until the next like
    std::vector<Ref<SceneObject>> toDesactiveModeTuto;
    float offsetAvantSeparation = -0.15f, offsetApresSeparation = 0.95f;  ///< from one middle to the next

    bool ModeTuto = false;  ///< nobody was liked yet: the hand shows how
    bool ModeSimplifie = false;
    bool attenteNewLike = false;
    float posMoiClassement = 0, partJauge = 0;
    LignesEnVue<ItemClassementMondial> lignes;
    LignesEnVue<SeparationClassement> separations;
    Ref<SceneObject> lastLikeButton;
};
