#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/math/Easing.h"

class BoutonSprite;
class SpriteRenderer;

/// A small upright map of the dice board: its levels, where the pig and the wolf are, and, while the player scrolls by
/// hand, the part of the board that he sees. Positions are those of the board.
class OieMapPreview : public AsyncBehaviour {
    COMPONENT(OieMapPreview)
public:
    void Init(int nbNiv, float scrollPos, float minScroll, float maxScroll, float posLoup, float posCochon,
              const Action<>& scrollToCochon, const Action<>& scrollToLoup);

    void MajPositionPx(float posCochon, float posLoup, bool anim);  ///< a wolf below the board is hidden
    void MajPosCochonPx(float posCochon) { MajPositionPx(posCochon, PosLoupPx, true); }
    void MajPosLoupPx(float posLoup) { MajPositionPx(PosCochonPx, posLoup, true); }
    void MajScroll(float scrollPos, bool manuel);

    void SetEtatLoup(bool assome);
    void ApparitionLoup();  ///< at the start of the map

    void FrameStep() override;

private:
    struct Icone {
        float previous = 0, target = 0, actu = 0;  ///< heights on the map
    };
    float SurCarte(float position) const;
    void MajItems();

    Ref<SceneObject> icoCochon, icoLoup, icoCamera, icoEnd;
    Ref<SceneObject> loupNomal, loupAssome;
    Ref<SpriteRenderer> srCamera;
    Ref<BoutonSprite> BoutonCochon, BoutonLoup;
    Ref<SceneObject> itemSeparationNiveau, parentItems;
    float dureeAffichageAscenceur = 2;
    float minPosCochon = -0.12f, maxPosCochon = 64.6f;  ///< ends of the board
    float EspacementItems = 0.5f;                       ///< height of a level on the map
    float offsetScrollTopBottom = 0.2f;
    float easingDuration = 0.2f;
    Easing easingType = Easing::Linear;

    int NbNiv = 0;
    float MinScroll = 0, MaxScroll = 0, srCamAlphaMax = 1;
    float PosLoupPx = -1, PosCochonPx = 0;
    Icone cochon, loup;
    float t = 0;                 ///< seconds left of the glide
    float tManualScrolling = 0;  ///< seconds for which the window still shows
};
