#pragma once
#include <optional>
#include <string>

#include "Scripts/CoinPusher/EmplacementBulle.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class CochonCoinPusher;
class SpriteRenderer;
class Text;
class TextAnimeCharByCharAdvanced;

/// Where a speech bubble stands, and who speaks.
struct OptionsBulle {
    EmplacementBulle emplacement = EmplacementBulle::HAUT;
    Ref<CochonCoinPusher> cochon{};        ///< talks while the text appears
    std::optional<Vec3> forcePosPicot{};   ///< for a bubble below its point: where the tip stands along its edge
    std::optional<Vec2> offset{};          ///< moves a bubble at the side, not its tip
};

/// The mascot's speech bubble. It pops up at a point, stays within the screen's width, points at the mouth and types its
/// text, while the mascot talks.
class BulleParlerCochon : public AsyncBehaviour {
    COMPONENT(BulleParlerCochon)
public:
    /// onComplete: the whole text is there. A new text takes the place of the old one, whose onComplete never comes.
    void AfficherBulleCochon(std::string textParler, Vec3 positionCochon, Action<> onComplete = {}, OptionsBulle options = {});
    void DisappearBulleParlerCochon(Action<> onResetComplete = {});
    void DisappearBulleParlerCochonNoAnime();
    bool IsActive() const { return isActive; }

    /// Of the whole bubble; below 0: as usual. A text that needs more makes it higher.
    void SetTailleBulle(float tailleX = -1, float tailleY = -1);
    void SetCochon(Ref<CochonCoinPusher> newCochon);  ///< none: its own
    Ref<SceneObject> GetPosYMin() const { return posYMin; }

    // Placing it by hand

    void PositionBulleMilieu(Vec3 positionCochon, EmplacementBulle emplacement, std::optional<Vec2> offset = {});
    void AfficherBulle();                                            ///< pops it up
    void TestBulle(const SceneObject& pos, EmplacementBulle picot);  ///< not used yet
    void AfficheBonPicot(const SceneObject& posCochon);              ///< the tip that points up or down at it; not used yet
    void SetPosPicot(EmplacementBulle emplacementBulle, Vec3 newPos);

    void Created() override;
    void Destroyed() override;

private:
    Task<> Parler(std::string texte, Vec3 position, Action<> onComplete, OptionsBulle options, CancelToken routine);
    void Placer(const Vec3& position);
    Task<> OnResize();
    void Dimensionner(Vec2 taille);
    void AdapterAuTexte(const std::string& texte);
    void PointerVersBouche();
    void Taire();
    float EchelleMonde() const;  ///< at which the bubble is as large as everywhere

    Ref<Text> textNormal;
    Ref<TextAnimeCharByCharAdvanced> animText;
    Ref<SpriteRenderer> fondBulle;
    Ref<SceneObject> scaleToMove;  ///< holds all that is seen
    Ref<SceneObject> parentText;   ///< the body, beside the point at which the bubble's own object stands
    Ref<SceneObject> picot_haut, picot_bas, picot_droit, picot_gauche;
    Ref<SceneObject> posXMin, posXMax, posYMin, posYMax;
    Ref<CochonCoinPusher> cochon;

    float tailleXBulle = 3.4f, tailleHBulle = 1.4f;
    float offsetTexteX = 0.2f, offsetTexteY = 0.2f;
    float durationAfficheBulle = 0.5f;

    OptionsBulle _options;  ///< of the last text
    Vec2 sizeBulle;
    float hauteur = 0;  ///< as it was asked for; a text that needs more gets it
    Ref<CochonCoinPusher> _cochon;
    CancelSource _routineBulle;
    bool isActive = false;
};
