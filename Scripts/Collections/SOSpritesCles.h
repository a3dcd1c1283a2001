#pragma once
#include <vector>

#include "engine/data/Asset.h"
#include "engine/math/Vector.h"

class Sprite;

/// The pictures of keys and locks. What has none is answered by none.
class SOSpritesCles : public Asset {
    ASSET(SOSpritesCles)
public:
    // By key type

    const Shared<Sprite>& GetCle(int type) const;
    const Shared<Sprite>& GetCleDos(int type) const;  ///< as it stands in its lock
    const Shared<Sprite>& GetSerrure(int type) const;
    const Shared<Sprite>& GetJauge(int type) const;
    const Shared<Sprite>& GetSupportTrouCleCollection(int type) const;
    const Shared<Sprite>& GetCleUpgrade(int type) const;  ///< in the pile beside the forge

    const Shared<Sprite>& GetIcone(int type, int modele) const;  ///< only where the type has several models
    Vec2 GetOffsetModelCle(int type) const;                      ///< where it is on the key
    const Shared<Sprite>& GetFondCleCollection(bool fermer) const;  ///< of a row; not FERMER: it may be chosen

private:
    using Sprites = std::vector<Shared<Sprite>>;
    Sprites ClesTypes, IconesModeles, SerrureTypes, CleDosTypes, JaugeTypes, FondCleCollection, SupportTrouCle, CleUpgradeTypes;
    std::vector<Vec2> OffsetModelCle;
};
