#include "Scripts/Merge/MiniJeux/MiniJeux.h"

#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "engine/core/Statics.h"

Action<> MiniJeux::OnTransition = AtLoad(OnTransition);
bool MiniJeux::pauseMiniJeu = AtLoad(pauseMiniJeu);

bool MiniJeux::Ouvrir(MiniJeuxType jeu, Ref<SceneObject> parent, const Ref<SceneObject>& cashMode, const Action<bool>& onComplete) {
    ScreenLoader::HideOverlay("mini_jeu");
    std::exchange(OnTransition, {})();
    ParamsMiniJeux::ResetMinijeuEnCours();
    onComplete(false);
    return true;
}
