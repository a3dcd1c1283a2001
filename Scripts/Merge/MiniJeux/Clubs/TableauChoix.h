#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/ItemGain.h"
#include "engine/core/Action.h"

class SRMovieClip;
class SpriteRenderer;
class SpriteRendererColorHelper;

/// A card: on the table it lies face down until it turns over, in the list of what can be won it lies open.
class ItemChoix : public ItemGain {
    COMPONENT(ItemChoix)
public:
    void InitItem();  ///< face down, as new
    void SetBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi);      ///< open at once; a cross when not ITEMCHOISI
    void AfficheBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi);  ///< turns over; the one that is won grows and glows
    Task<> Hesiter();  ///< almost turns over, twice: it may be the wolf
    void AfficherCroix(bool active, bool anim);
    void FadeCarte(float alpha, float duration);

private:
    Task<> ShowCase(float duration, bool itemChoisi);
    void MontrerFace();

    Ref<Text> txtCroix;
    Ref<SceneObject> parentNormal, parentFlip;  ///< what turns, and its face
    Ref<SRMovieClip> parentFx;
    Ref<SpriteRendererColorHelper> rendererHelper;
    Ref<SpriteRenderer> spriteDosClair;
};

/// The table. Of four cards the player takes away a column, of the last two one; the other is his. The cards show what
/// was drawn, whichever side he chose.
class TableauChoix : public AsyncBehaviour {
    COMPONENT(TableauChoix)
public:
    void AfficherCartes(int nbCartesAfficher, bool anim);
    /// ONRETOURNER: once the cards lie open.
    Task<> SelectionEtape1(std::vector<int> eliminees, bool gauche, Action<> onRetourner);
    Task<> SelectionEtape2(int eliminee, int gagnee, bool gauche, Action<> onRetourner);
    const Ref<ItemChoix>& GetCartes(int index) const { return cartes.at(size_t(index)); }

private:
    void SetPositionsCartes(int nbCartesAfficher);
    void Glisser(int carte, const Vec3& place);

    std::vector<Ref<ItemChoix>> cartes;
    Ref<SceneObject> posFin, posDebut;
    float offsetXCartes = 1.5f, offsetYCartes = 1.5f;
    float attenteRetourneCarte = 0.6f;

    std::vector<Vec3> positionsCartes;
    Vec3 milieuCartes;
};
