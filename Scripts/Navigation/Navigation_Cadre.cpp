#include "Scripts/Navigation/Navigation.h"
#include "engine/core/Statics.h"

bool Navigation::HeaderAffiche = AtLoad(HeaderAffiche, true);
bool Navigation::FooterAffiche = AtLoad(FooterAffiche, true);
bool Navigation::ButtonHeaderHidden = AtLoad(ButtonHeaderHidden);
bool Navigation::contourClignote = AtLoad(contourClignote);

void Navigation::ResetCadre() {}
void Navigation::GestionScale() {}

void Navigation::AfficherHeader(bool, bool) {}
void Navigation::MasquerHeader(bool) {}
void Navigation::AfficherFooter(bool, bool, bool) {}
bool Navigation::MasquerFooter(bool) { return false; }
void Navigation::DisplayFondFooter(bool) {}
bool Navigation::SurPopup() { return false; }
void Navigation::HeaderSurPopup(bool, bool) {}
void Navigation::HeaderSorting(bool, const std::string&, int) {}
void Navigation::FooterSorting(bool, const std::string&, int, bool) {}

void Navigation::DisplayTexteHeader(bool, const std::string&) {}
void Navigation::DisplayCleHeader(bool) {}
void Navigation::MajCleHeader() {}
void Navigation::AfficheCompteurJetonsAuto() {}
void Navigation::AfficheCompteurJetons() {}
void Navigation::MasquerCompteurJetons() {}
float Navigation::GetOffsetCompteurs() { return 0; }
Vec3 Navigation::GetPosBtnHeader() { return {}; }

void Navigation::ModeBoutonClose(const Action<>&, bool, std::optional<bool>) {}
void Navigation::ModeBoutonFleche(bool, std::optional<bool>) {}
void Navigation::SetActionFleche(const Action<>&) {}
void Navigation::DisplayBtnFleche(bool) {}
void Navigation::DisplayBtnClose(bool) {}
void Navigation::MasquerBoutonHeader(bool) {}
void Navigation::AfficherBoutonHeader(bool) {}
void Navigation::ReactiverBoutonHeader() {}
void Navigation::DesactiverBoutonHeader() {}
void Navigation::SetSpriteBtnMenu(bool) {}
Action<> Navigation::GetResetHeaderFunction(bool) { return {}; }
Action<> Navigation::ActionClose() { return {}; }
bool Navigation::IsModeClose() { return false; }
bool Navigation::BoutonCloseIsVisible() { return false; }
bool Navigation::BoutonFlecheIsVisible() { return false; }
void Navigation::ShowMainTutoChasseAuTresor() {}
void Navigation::MajPastilleNotifStatic() {}

void Navigation::DisplayBoutonCommun(bool, bool) {}
void Navigation::EnableBoutonCommun(bool) {}
void Navigation::SetBtnCommunEtAfficher(const std::string&, const Action<>&, CouleurTextClignote, bool) {}
void Navigation::SetBonDisplayBoutonCommun(const std::string&, CouleurTextClignote, bool) {}
void Navigation::SetTextBoutonCommun(const std::string&) {}
void Navigation::SetActionsBoutonCommun(const Action<>&, const Action<>&, const Action<>&, float, float, const Action<int>&, int) {}
void Navigation::AutoriseClickBtnCentral() {}
void Navigation::CacheBoutonCentral(bool) {}
void Navigation::AnimScale(bool, float) {}
Vec3 Navigation::GetPosBtnCommun() { return {}; }
Ref<SceneObject> Navigation::GetBtnCommun() { return {}; }

void Navigation::DisplayContours(bool, float) {}
void Navigation::DoFadeContours(float, float, float) {}
void Navigation::AfficheClignoteContours(float) {}
void Navigation::StopClignoteContours() {}
void Navigation::SetColorContours(const Color&, bool) {}
void Navigation::ScaleFadeHaut(const std::string&, const Color&, float, float, bool, float) {}

void Navigation::DisplayOverlay(bool, float, std::optional<Color>) {}
void Navigation::PlayFlash(std::optional<Color>, float) {}
Task<> Navigation::AwaitFlash(std::optional<Color>) { co_return; }
