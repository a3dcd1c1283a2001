#pragma once
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

class BoutonSprite;

/// Man, woman or other: a highlight slides under the chosen word.
class SelecteurGenre : public Component {
    COMPONENT(SelecteurGenre)
public:
    void Init(const Action<std::string>& OnChangeGenre);  ///< "m", "f" or "a"; shows the player's own
    void SetGenre(const std::string& genre, bool anim);

private:
    void Choisir(int id);

    Ref<SceneObject> Selecteur;
    std::vector<Ref<BoutonSprite>> zones;  ///< in that order
    Color ColorTxtSelect, ColorTxtNonSelect;
    Action<std::string> OnChange;
};
