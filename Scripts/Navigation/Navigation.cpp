#include "Scripts/Navigation/Navigation.h"

#include "Scripts/Mains/Abs_vue.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"

DESCRIBE(Navigation, Component) {}

Ref<Navigation> Navigation::instance = AtLoad(instance);

void Navigation::ChangeDeVue(TypeVue) {}
void Navigation::ChangeToLogin() {}
void Navigation::ChangeToHome() {}
Ref<Abs_vue> Navigation::VueActu() { return {}; }
void Navigation::DoDeco() {}
void Navigation::OnResize() {}
