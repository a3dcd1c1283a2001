/*
 * Answers which sprite a key, its lock or its row uses, by lookups in lists filled from the
 * asset's data. An index without an entry gives GetOrEmpty's empty value, so callers must expect
 * an empty sprite.
 */
#include "Scripts/Collections/SOSpritesCles.h"

#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

DESCRIBE(SOSpritesCles, Asset) {
    REQUIRED(ClesTypes);
    REQUIRED(IconesModeles);
    REQUIRED(SerrureTypes);
    REQUIRED(CleDosTypes);
    REQUIRED(JaugeTypes);
    FIELD(OffsetModelCle);
    REQUIRED(FondCleCollection);
    REQUIRED(SupportTrouCle);
    REQUIRED(CleUpgradeTypes);
}

using SO = SOSpritesCles;
using Lists = ExtensionsList;

const Shared<Sprite>& SO::GetCle(int type) const { return Lists::GetOrEmpty(ClesTypes, type); }
const Shared<Sprite>& SO::GetCleDos(int type) const { return Lists::GetOrEmpty(CleDosTypes, type); }
const Shared<Sprite>& SO::GetSerrure(int type) const { return Lists::GetOrEmpty(SerrureTypes, type); }
const Shared<Sprite>& SO::GetJauge(int type) const { return Lists::GetOrEmpty(JaugeTypes, type); }
const Shared<Sprite>& SO::GetSupportTrouCleCollection(int type) const { return Lists::GetOrEmpty(SupportTrouCle, type); }
const Shared<Sprite>& SO::GetCleUpgrade(int type) const { return Lists::GetOrEmpty(CleUpgradeTypes, type); }

const Shared<Sprite>& SO::GetIcone(int type, int modele) const {
    // Icons are indexed by model alone and shared by the types that have them. For a type without
    // icons the index becomes -1, so model 3 of such a type gives no sprite rather than icon 3.
    return Lists::GetOrEmpty(IconesModeles, ParamsCollections::TypeHasIcon(type) ? modele : -1);
}
Vec2 SO::GetOffsetModelCle(int type) const { return Lists::GetOrEmpty(OffsetModelCle, type); }
// The order in the asset matters: the closed background comes first, the other second.
const Shared<Sprite>& SO::GetFondCleCollection(bool fermer) const { return Lists::GetOrEmpty(FondCleCollection, fermer ? 0 : 1); }
