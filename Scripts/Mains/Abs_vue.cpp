#include "Scripts/Mains/Abs_vue.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(Abs_vue, Component) {
    FIELD(DEBUG_ELEMENTS);
    FIELD(ParentVue);
}

void Abs_vue::Created() {
    if (!ParentVue) ParentVue = Object();
    OnViewAwake();
}

void Abs_vue::HandleDeeplinkWhenReady() {}
void Abs_vue::HideVue() { ParentVue->SetActive(false); }
void Abs_vue::ShowVue() { ParentVue->SetActive(true); }

void Abs_vue::PasAssezJeton(int, const Action<>& onComplete) { onComplete(); }
void Abs_vue::PasAssezDeGold(int, const Action<>& onComplete) { onComplete(); }
void Abs_vue::PasAssezDeMedaille(int, const Action<>& onComplete) { onComplete(); }

void Abs_vue::AfficheLink(const std::string&) {}
std::string Abs_vue::replaceInURL(std::string url) { return url; }

void Abs_vue::ActionSociale(const Action<bool>&, bool, const Action<>&, ActionsSociales, bool) {}
void Abs_vue::AfficheRankingIfConnected(bool) {}
void Abs_vue::OkPourAffichagePopupRanking() {}
