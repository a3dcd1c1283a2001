#include "Scripts/Comportements/InactivityChecker.h"

#include "Scripts/Models/PreferencesJoueur.h"

float InactivityChecker::TempsPasse() { return PreferencesJoueur::TempsPasseInApp(); }
void InactivityChecker::ResetTempsPasse() { PreferencesJoueur::SetTempsPasseInApp(0); }
void InactivityChecker::PauseInactivityCheck() {}
void InactivityChecker::ResumeInactivityCheck() {}
void InactivityChecker::PreventResetAfterFocusIn(const std::string&) {}
void InactivityChecker::StopPreventResetAfterFocusIn(const std::string&) {}
void InactivityChecker::StartInactivityCheck() {}
void InactivityChecker::StopInactivityCheck() {}
void InactivityChecker::ResetInactiveTime() {}
void InactivityChecker::ExtendInactivityCheck(int) {}
void InactivityChecker::StopPreventResetAfterFocusInPrefix(const std::string&) {}
void InactivityChecker::ResetPreventResetAfterFocusIn() {}
