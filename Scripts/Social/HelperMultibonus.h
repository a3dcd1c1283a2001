#pragma once
#include <string>

#include "Scripts/Social/ModelInfosMultibonus.h"
#include "engine/core/Action.h"
#include "engine/core/Ref.h"

class SceneObject;

/// What the player asks of the bonus that the maker's games share, and how its objectives and rewards read.
class HelperMultibonus {
public:
    static void AfficheMultibonus(const Action<>& onComplete);
    static void Collecter(int jour, int jeu, const Action<>& onComplete);  ///< ModelInfosMultibonus tells what came of it

    static std::string GetObjectifString(int no_jeu);
    static std::string GetObjectifDetail(int no_jeu);  ///< what is left to do
    static std::string GetGainString(int gain, ParamGainsMultibonus::TypeGain type, bool forCollect);

    /// Shows a reward that was collected at POSITION: no effect here, the game's own counters tell it.
    static void LancerFXGain(Ref<SceneObject> position, int gem, int rhum, int jetons, int gold, int cent_tirelire,
                             const Action<>& onComplete) {
        onComplete();
    }

    static void PlayOrInstallGame(int no_jeu);
};
