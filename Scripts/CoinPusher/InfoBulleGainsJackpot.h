#pragma once
#include <vector>

#include "engine/scene/Component.h"

class Text;

/// The table of what the jackpot can give. The jackpot machine opens it.
class InfoBulleGainsJackpot : public Component {
    COMPONENT(InfoBulleGainsJackpot)
public:
    void Init();  ///< writes its texts
    void AfficherBulleInfo();  ///< not during an animation, a mini-game or an attack
    void CacherBulleInfo();
    bool isBulleAfficher = false;

    void Started() override;

private:
    Ref<Text> txtGainPotentiel;
    std::vector<Ref<Text>> textsGain;
    Ref<SceneObject> target;  ///< stays lit meanwhile
};
