#include "Scripts/PopUps/PopupManager.h"
#include "engine/data/Describe.h"

/// Opens the choice of a country for Essais/Pays.
class EssaiPays : public Component {
    COMPONENT(EssaiPays)
public:
    void Started() override {
        PopupManager::StopPreventPopup();
        PopupManager::AffichePopup(typePopUps::SelectionPays);
    }
};

DESCRIBE(EssaiPays, Component) {}
