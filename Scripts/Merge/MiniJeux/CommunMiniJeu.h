#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/InfoPieceMiniJeu.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BulleCochonChoix;
class BulleParlerCochon;
class CochonCoinPusher;
class SRMovieClip;
class SortingGroup;
class SpriteRenderer;
class Text;
class TextClignotant;
enum class TypeSequenceDialogue;
struct InfoBoutonChoix;

/// What every mini-game shows besides itself: the gauge of stars, the draws that are left, and the mascot's big bubbles
/// when the draws run out or the game is won. Its block is `MiniJeux/Commun`.
class CommunMiniJeu : public AsyncBehaviour {
    COMPONENT(CommunMiniJeu)
public:
    // The gauge

    void MajJauge(bool anim, int forceValue = -1);  ///< below 0: the stars that the player has
    void SetFinJauge();                             ///< what waits at its end: the next level, or a medal
    void ActiveSortingJaugeEtoile(bool active);     ///< above the overlay
    /// Stars fly into it from these places; the caller hides his own as each one leaves. Ends when all have landed.
    Task<> AnimGainEtoile(int nbEtoile, float scale, std::vector<Ref<SceneObject>> positionsDepart, Action<int> onCacheEtoile);

    // The draws

    Task<> MajTxtTirage(bool forceFakeTirage);  ///< the draw that is being played counts as gone already
    void DisplayCompteurTirages(bool active);
    void AnimPerdTirage();

    // The mascot asks, or celebrates

    Task<> AfficherBulleChoixFinTirage(Action<> onQuit, Action<> onContinuer, Action<> onCompleteAfficheBulle);
    void ReactiveBtnsFinTirage(const Action<>& onQuit, const Action<>& onContinuer);
    void HideBulleChoixFinTirage();
    Task<> AfficherBulleVictoire(bool isLastLevel, int niveauActu, Action<> onCompleteAfficheBulle);
    void ResetChoix();

    // The dark overlay behind bubbles

    void FadeOverlay(bool active, float alpha, float duration);
    void HideOverlay() { FadeOverlay(false, 0, 0.1f); }

    void GestionScale();
    const Ref<BulleParlerCochon>& GetBulleParlerCochon() const { return bulleParlerCochon; }

    void Created() override;
    void Destroyed() override;

private:
    void MontrerCochon();
    Task<> Parler(TypeSequenceDialogue sequence, std::string suite, std::vector<InfoBoutonChoix> boutons, Action<> onComplete,
                  std::vector<std::pair<std::string, std::string>> valeurs = {});
    Task<> AfficherBulleClassement();
    void CheckOpenRanking();
    void ClickClassement();

    Ref<SpriteRenderer> overlay;
    Ref<SceneObject> scaleJauge;  ///< half its width is full
    Ref<Text> textJauge;
    Ref<SceneObject> modeleEtoile, positionEtoile;  ///< what flies, and where to
    Ref<Text> txtTirage;
    Ref<SortingGroup> jaugeSortingGroup;
    Ref<Text> txtNivFin;
    Ref<SceneObject> finMedaille;

    Ref<BulleParlerCochon> bulleParlerCochon;
    Ref<BulleCochonChoix> bulleCochonChoix;
    Ref<CochonCoinPusher> cochonChoix;
    Ref<SpriteRenderer> glowCochon;
    Ref<SceneObject> parentCochonChoix;

    Ref<SceneObject> parentTirageRestants;
    Ref<Text> txtTirageRestants, txtTirageRestantsNB, txtDecrementeTirage;
    Ref<SRMovieClip> glowTirage;
    Ref<TextClignotant> restantClignote;

    Action<> onCompleteAfficheBulle;
    float tpsMoveEtoile = 0.5f;
    std::vector<Ref<SceneObject>> listEtoile;
    int etoileActu = 0, tirageActu = -1;
    float sizeXCompteur = 0.9f, posXGaucheBtn = -1.54f, scaleCompteurPetit = 0.8f, maxEspace = 0.3f;
};

/// Shows what a piece is: the objects of each type, of which one is active.
class ItemMiniJeu : public AsyncBehaviour {
    COMPONENT(ItemMiniJeu)
public:
    const std::vector<NbImgTypeMiniJeu>& GetListItem() const { return listItems; }
    void ResetItems();  ///< hides all

private:
    std::vector<NbImgTypeMiniJeu> listItems;
};
