#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/EmplacementBulle.h"
#include "Scripts/Navigation/CouleurTextClignote.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BoutonChoix;
class BulleParlerCochon;
class CochonCoinPusher;

/// An answer that the player may give.
struct InfoBoutonChoix {
    std::string txtBtn, txtInfoBtn{};  ///< the second one below, smaller
    CouleurTextClignote colorText = CouleurTextClignote::Jaune;
    Action<> onClick{};  ///< for one click, see ReactiveActionsBoutons
};

struct OptionsBulleChoix {
    EmplacementBulle emplacementBulle = EmplacementBulle::BAS;
    Ref<CochonCoinPusher> cochon{};
    Action<> onComplete{};                     ///< the text is all there; the buttons come now
    std::optional<Vec3> forcePosPicot{};
    bool resetBulle = false;                   ///< the bubble before goes first
    Action<> onResetComplete{};                ///< and is gone
    Action<Ref<SceneObject>> posBasBulle{};    ///< with the bubble's lower end, for what the caller puts there
    std::optional<Vec2> taille{};              ///< of the bubble
    float sizeBtn = 1, offsetBtns = 0;         ///< the buttons' scale, and how much lower they stand
};

/// The mascot asks something: below its bubble stand the answers, in the middle of the free space.
class BulleCochonChoix : public AsyncBehaviour {
    COMPONENT(BulleCochonChoix)
public:
    /// Ends when the buttons come, or when another question took its place.
    Task<> AfficherBulleChoix(std::string txt, std::vector<InfoBoutonChoix> listBtns, Vec3 posBulle, OptionsBulleChoix options = {});
    void ForcePositionBoutons(float pos) { posYForce = pos; }  ///< this question's: their local height
    void ReactiveActionsBoutons(const std::vector<InfoBoutonChoix>& listBtns);

    void ResetBulle(bool resetBulle, const Action<>& onResetComplete);  ///< the answers go, and the bubble if wanted
    void ResetBulleNoAnim();

private:
    void InstancierBoutons(size_t nb);
    void CacherBoutons(float duree);
    void Remplir(const std::vector<InfoBoutonChoix>& listBtns);
    void Placer(size_t nb, float offsetBtns);
    void Montrer(size_t nb, float sizeBtn);

    Ref<BulleParlerCochon> _bulleParlerCochon;
    Ref<BoutonChoix> modeleBoutonChoix;
    float espaceEntreBtns = 0.3f;
    std::optional<float> posYForce;
    std::vector<Ref<BoutonChoix>> listBoutonChoix;
    CancelSource question_;
};
