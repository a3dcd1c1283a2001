#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Social/ModelInfosMultibonus.h"
#include "Scripts/Utilities/Json.h"
#include "engine/data/Describe.h"
#include "engine/scene/Component.h"

/// The bonus that the maker's games share, for Essais/Multibonus: three games, of which one waits for tomorrow.
class EssaiMultibonus : public Component {
    COMPONENT(EssaiMultibonus)
public:
    void Created() override {
        constexpr int DEMAIN = 50'000;
        const Json jeux = Json::Read("[[3,4,10,0,0,1],[5,2,2,2,0,2],[1,20,20,1,0,3]]"), gains = Json::Read("[[[1,1]],[[500,2]],[[1,3],[2,3],[2,3],[3,3]]]");
        ModelInfosMultibonus::FromServerDatas(
            Json::List({jeux, ModelPrincipal::GetTimeStamp() + DEMAIN, Json::List({1, 1, 1}), 1, Json::List(), gains}));
    }
};

DESCRIBE(EssaiMultibonus, Component) {}
