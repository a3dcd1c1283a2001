#pragma once
#include <string>
#include <vector>

#include "Scripts/CoinPusher/AnimeCochon.h"
#include "Scripts/Effets/Bonus/GainBonus.h"

class Animator;
class ParticleSystem;
class Text;

/// Won balls: their number bursts in with lightning, and leaves when the last ball has come. Without a number to show,
/// only its states play.
class GainBonusBilles : public GainBonus {
    COMPONENT(GainBonusBilles)
public:
    Task<> PlayAnimation() override;
    Task<> PlayAnimation(int nbBilles) override;
    Task<> PlayAnimationFinBilles() override;
    void PlayAnimationCochon() override;

    void Created() override;

private:
    Ref<Animator> animator;
    std::string animGain = "gainBilleX10", animGainFin = "gainBilleX10Fin";  ///< its states
    AnimeCochon animeCochon = AnimeCochon::BilleX3;
    Ref<Text> texte, texteBlanc;  ///< the number, and a white copy that lies over it
    std::vector<Ref<SceneObject>> eclairs;
    Ref<ParticleSystem> billes;
};
