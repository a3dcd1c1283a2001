#include "Scripts/PopUps/PopupManager.h"

#include "engine/data/Describe.h"

DESCRIBE(PopupManager, Component) {}

void PopupManager::AffichePopup(const PopupData&, bool, bool, bool, const Action<>&) {}
void PopupManager::AffichePopup(typePopUps, bool, bool, const Action<>&, bool, const Action<>&, const Action<>&, const Action<>&, bool,
                                const std::string&, const Action<>&) {}
void PopupManager::PreventPopup() {}
void PopupManager::StopPreventPopup() {}
void PopupManager::DestroyAllPopups(bool) {}
void PopupManager::ClearQueue() {}
void PopupManager::OnBoutiqueAffiche() {}
void PopupManager::OnBoutiqueClose() {}
void PopupManager::OnTopOfAll() {}
void PopupManager::HideOverlayPopup() {}
void PopupManager::OnResize() {}
void PopupManager::UpdateView() {}
bool PopupManager::HasPopup() { return false; }
bool PopupManager::HasPopupAffiche() { return false; }
bool PopupManager::HasPopupWaiting() { return false; }
bool PopupManager::Contient(typePopUps) { return false; }
