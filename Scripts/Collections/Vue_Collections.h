#pragma once
#include "engine/core/Action.h"
#include "engine/core/Ref.h"

class SceneObject;

/// The albums of cards, over the current view.
class Vue_Collections {
public:
    /// ONAFFICHED: it covers the view; ONHIDEN: it begins to leave; ONCLOSE: it has gone. With a key's type and model it
    /// offers these keys, of which NBBESOIN are needed, and FORCEUTILISATION hands the one that is picked to ONUTILISERCLE.
    /// It has no screen yet: it closes at once.
    static void AfficherCollections(const Action<>& onAffiched, const Action<>& onHiden, const Action<>& onClose, int typeCle = -1,
                                    int modeleCle = -1, int nbBesoin = -1, bool forceUtilisation = false,
                                    const Action<Ref<SceneObject>, int, int>& onUtiliserCle = {}, const Action<>& onShowVue = {}) {
        onHiden();
        onClose();
    }
    static void FermerCollections(bool destroy) {}
    static void DestroyCollections() {}
    static void OnResize() {}
};
