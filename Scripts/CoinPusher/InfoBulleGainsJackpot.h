#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Text;

/// The table of what a slot machine can give: a row for each gain.
class InfoBulleGains : public Component {
    COMPONENT(InfoBulleGains)
public:
    void Init();  ///< writes its texts
    bool isBulleAfficher = false;

    void Started() override;

protected:
    virtual std::vector<std::string> Gains() const = 0;
    void Montrer(float taille);
    void Cacher();

private:
    Ref<Text> txtGainPotentiel;
    std::vector<Ref<Text>> textsGain;
};

/// That of the jackpot machine, which opens it.
class InfoBulleGainsJackpot : public InfoBulleGains {
    COMPONENT(InfoBulleGainsJackpot)
public:
    void AfficherBulleInfo();  ///< not during an animation, a mini-game or an attack
    void CacherBulleInfo();

private:
    std::vector<std::string> Gains() const override;

    Ref<SceneObject> target;  ///< stays lit meanwhile
};
