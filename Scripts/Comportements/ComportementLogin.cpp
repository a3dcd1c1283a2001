#include "Scripts/Comportements/ComportementLogin.h"

void ComportementLogin::Start(const Action<bool>&) {}
std::string ComportementLogin::GetDeviceLang() { return "en"; }
bool ComportementLogin::OnDeepLinkReceived(const std::string&) { return true; }
void ComportementLogin::AndroidUpdateReadyToDownload(float) {}
void ComportementLogin::AndroidUpdateReadyToInstall(float) {}
void ComportementLogin::TryUpdateFlex() {}
Task<> ComportementLogin::DoInstallUpdateWaiting() { co_return; }
