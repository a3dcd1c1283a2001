#pragma once
#include <string>
#include <vector>

#include "Scripts/Social/ModelInfosMultibonus.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class SortingGroup;
class Sprite;
class SpriteClignotte;
class SpriteProgressBar;
class SpriteRenderer;
class Text;

/// The card of one day in one game: what is to do, or when it is the turn of that day, and the reward.
class PopupMultibonusUGCItem : public AsyncBehaviour {
    COMPONENT(PopupMultibonusUGCItem)
public:
    /// DELAI: seconds after which it pops up; below 0 it is there at once.
    void Init(int jour, int jeu, const Action<Ref<PopupMultibonusUGCItem>>& OnBoutonClick, float delai);
    void ReInit() { Init(jour, jeu, OnBoutonClicked, -1); }  ///< its state has changed
    Task<> CollecteComplete();  ///< its reward has arrived: it gets its check mark
    void SurLesAutres(bool actif);

    int jour = 0, jeu = 0;
    EtatItemMultibonus etat() const { return ModelInfosMultibonus::GetInfoJeu(jeu).GetEtatItem(jour); }
    Ref<SceneObject> GetPostitionRecompense() const;  ///< where the reward starts

    void FrameStep() override;

private:
    Ref<SpriteRenderer> fond, SRIcon;
    std::vector<Shared<Sprite>> IconsJeux;  ///< by game
    Shared<Sprite> fondNormal, fondGris;    ///< grey: a later day
    Ref<BoutonSprite> BtnIcon, Bouton;
    Ref<Text> txtObjectif, TxtJauge, TxtRecompense, TxtTempsRestant;
    Ref<SpriteProgressBar> Jauge;
    Ref<SpriteClignotte> JaugeCompleteEffect;
    Ref<SceneObject> Tick;
    Ref<SortingGroup> SortingGroupe;

    Action<Ref<PopupMultibonusUGCItem>> OnBoutonClicked;
    int resteavant = -1;
};
