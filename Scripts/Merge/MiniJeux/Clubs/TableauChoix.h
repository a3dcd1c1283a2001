#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class ItemMiniJeu;
class SRMovieClip;
class SpriteRenderer;
class SpriteRendererColorHelper;
class Text;

/// A card: on the table it lies face down until it turns over, in the list of what can be won it lies open.
class ItemChoix : public AsyncBehaviour {
    COMPONENT(ItemChoix)
public:
    void InitItem();  ///< face down, as new
    void SetBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi);      ///< open at once; a cross when not ITEMCHOISI
    void AfficheBonItem(const InfoPieceMiniJeuNew& info, bool itemChoisi);  ///< turns over; the one that is won grows and glows
    void AfficherCroix(bool active, bool anim);
    void FadeCarte(float alpha, float duration);

    // What flies off it

    float GetScaleEtoile() const;
    Vec3 GetPosPiece() const;
    const std::vector<Ref<SceneObject>>& GetEtoiles(int nb) const { return nb == 3 ? etoile3 : nb == 2 ? etoile2 : etoile1; }
    void HideEtoiles(int nb, int index);

private:
    void SetCarte(const InfoPieceMiniJeuNew& info);
    Task<> ShowCase(float duration, bool itemChoisi);
    void MontrerFace();

    Ref<ItemMiniJeu> listItems;
    Ref<Text> montant, txtCroix;
    Ref<SceneObject> parentNormal, parentFlip;  ///< what turns, and its face
    Ref<SRMovieClip> parentFx;
    Ref<SpriteRendererColorHelper> rendererHelper;
    Ref<SpriteRenderer> spriteDosClair;
    std::vector<Ref<SceneObject>> listFond;  ///< the usual one, and that of the best piece
    std::vector<Ref<SceneObject>> parentEtoiles, etoile1, etoile2, etoile3;
    Ref<SceneObject> _itemChoisi;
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
