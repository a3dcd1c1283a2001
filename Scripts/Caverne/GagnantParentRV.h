#pragma once
#include "Scripts/Caverne/ModelGagnantCaverne.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class PhotoCadeau;
class Text;

/// A card of a winner: the gift and its value.
class GagnantParent : public AsyncBehaviour {
    COMPONENT(GagnantParent)
public:
    int indexActu = 0;  ///< its place in its scroller

    virtual void SetGagnant(const ModelGagnantCaverne& gagnant);
    virtual void ModeLoading();  ///< its gift is not known yet
    void UnloadDatas();          ///< without a photo, and none on its way

private:
    Ref<Text> TxtValeur;
    Ref<PhotoCadeau> photo;
};

/// The same with a back that tells who won when. A touch turns it; from its back it turns round again by itself.
class GagnantParentRV : public GagnantParent {
    COMPONENT(GagnantParentRV)
public:
    void SetGagnant(const ModelGagnantCaverne& gagnant) override;       ///< shows its back for a moment first
    void SetGagnantG(const ModelGagnantCaverne& gagnant);               ///< turned to its front at once
    void SetGagnantGFirst(const ModelGagnantCaverne& gagnant, int idx);  ///< the first one that it shows

    void ModeLoading() override;
    void ResetDatas();  ///< turns to its back, which empties

    Action<> onRetournee;  ///< the player turns it
    int IDAff = -1;        ///< its place in a list of all gifts

    void AfficheRecto(bool anim, float duration = 0.25f, float delai = 0);
    void AfficheVerso(bool anim, float duration = 0.25f, float delai = 0);
    void RetournerCarte();

    void Created() override;
    void Destroyed() override;
    void PointerClicked(const PointerEvent& event) override;

private:
    void SetInfos(const ModelGagnantCaverne& gagnant);
    void Apparaitre(const ModelGagnantCaverne& gagnant, float delaiTexte, float delaiRecto);
    void Tourner(float angle, bool anim, float duration, float delai);
    void OnRotate();  ///< shows the side that looks at the player
    void RetourRecto() { AfficheRecto(true); }

    Ref<SceneObject> Recto, Verso, LoaderVerso;
    Ref<Text> TxtVerso;
    bool isRecto = false;
};
