#include "Scripts/Mains/VueLogin.h"

#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(VueLogin, Abs_vue) {}

Ref<VueLogin> VueLogin::Instance = AtLoad(Instance);

void VueLogin::AfficheModeLoading() {
    if (Instance) Instance->Object().SetActive(true);
}
void VueLogin::AfficheModeLogin() {}
void VueLogin::AfficheModeCGU(const Action<>& onAccepte) { onAccepte(); }
void VueLogin::MasquerLoading() {
    if (Instance) Instance->Object().SetActive(false);
}
Ref<VueLogin> VueLogin::GetVueLoading() { return Instance; }
void VueLogin::SetLoading(float) {}
