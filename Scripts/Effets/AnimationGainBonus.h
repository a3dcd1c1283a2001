#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class GainBonus;
class Les3Slots;

/// What the jackpot shows when its reels have won something: the symbols that match pulse above the reels, then the bonus
/// of its template plays. The jackpot makes a copy below the level for each gain. In a template it stands where the level
/// does, and its three symbols where the reels are: see Machines/FB_.
class AnimationGainBonus : public AsyncBehaviour {
    COMPONENT(AnimationGainBonus)
public:
    /// RESULTATJACKPOT: what the reels show. NBBILLES: won balls, 0 for other gains. The reels may be missing.
    Task<> PlayAnimation(std::vector<int> resultatJackpot, Ref<Les3Slots> jackpot, int nbBilles = 0);
    Task<> PlayAnimationBouclier(std::vector<int> resultatJackpot, int nbBouclier, Ref<Les3Slots> jackpot);
    Task<> PlayAnimationFinBille();  ///< the last won ball has come: closes and goes
    virtual Task<> DisparitionAttaque();
    void DestroyAnimation();
    void PlayFlashBlanc();

    /// The reels that match: two, or all when none do.
    static std::vector<int> IndexGagnants(const std::vector<int>& resultatJackpot);

    // For the bonus

    const std::vector<int>& GetIndexJackpotAffiche() const { return indexJackpotAffiche; }
    Ref<SceneObject> GetItemJackpot(int index) const;
    void HideItemJackpot(int index);

private:
    Task<> AfficherItems(std::vector<int> resultatJackpot, Ref<Les3Slots> jackpot, bool scaleNormalFin);
    void Agrandir(float echelle);

    std::vector<Ref<SceneObject>> itemsJackpot;  ///< copies of the symbols, from left to right
    Ref<GainBonus> animGainBonus;
    std::vector<int> indexJackpotAffiche;
    float scale = 1.4f;
    int nbScale = 2;
};
