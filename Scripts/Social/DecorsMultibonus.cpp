// What tells of the bonus that the maker's games share, on the screens that lead to it.

#include "Scripts/Social/ModelInfosMultibonus.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

/// A needle that goes on by a quarter each second.
class AiguilleBonusTourne : public Component {
    COMPONENT(AiguilleBonusTourne)
public:
    void FrameStep() override {
        t += Time::Delta();
        if (t < 1) return;
        t = 0;
        Tweens::SpinLocal(*Aiguille, {0, 0, -90}, 0.4f).Ease(Easing::OutBack);
    }

private:
    Ref<SceneObject> Aiguille;
    float t = 0;
};
DESCRIBE(AiguilleBonusTourne, Component) { REQUIRED(Aiguille); }

/// The games' icons: each that is offered comes to the front for a while.
class AlternerSpritesMultibonus : public Component {
    COMPONENT(AlternerSpritesMultibonus)
public:
    void Created() override {
        for (size_t jeu = 0; jeu < Sprites.size(); ++jeu) Sprites[jeu]->Object().SetLocalScale(jeu == 0 ? ScaleIn : ScaleOut);
    }

    void FrameStep() override {
        if (ModelInfosMultibonus::NbJeuDispo() < 1 || (tActu += Time::Delta()) < DureeAffichage) return;
        tActu -= DureeAffichage;
        Placer(ScaleOut, DureeOut, Easing::InBack, LayerOut);
        for (size_t essai = 0; essai < Sprites.size(); ++essai) {
            IDActu = (IDActu + 1) % Sprites.size();
            if (ModelInfosMultibonus::IsJeuDispo(int(IDActu))) break;
        }
        Placer(ScaleIn, DureeIn, Easing::OutBack, LayerIn);
    }

private:
    void Placer(float taille, float duree, Easing ease, int ordre) {
        SpriteRenderer& sprite = *Sprites[IDActu];
        Tweens::Kill(&sprite.Object());
        Tweens::Scale(sprite.Object(), taille, duree).Ease(ease);
        sprite.order = ordre;
    }

    std::vector<Ref<SpriteRenderer>> Sprites;  ///< by game
    float DureeAffichage = 2, DureeIn = 0.3f, DureeOut = 0.3f;
    float ScaleIn = 1, ScaleOut = 0.6f;
    int LayerIn = 1, LayerOut = 0;

    size_t IDActu = 0;  ///< in front
    float tActu = 0;
};
DESCRIBE(AlternerSpritesMultibonus, Component) {
    REQUIRED(Sprites);
    FIELD(DureeAffichage);
    FIELD(DureeIn);
    FIELD(DureeOut);
    FIELD(ScaleIn);
    FIELD(ScaleOut);
    FIELD(LayerIn);
    FIELD(LayerOut);
}
