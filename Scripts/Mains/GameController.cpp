#include "Scripts/Mains/GameController.h"

#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Resources.h"

DESCRIBE(GameController, Component) {}

Ref<GameController> GameController::Instance = AtLoad(Instance);
bool GameController::IsDeco = AtLoad(IsDeco, true);
bool GameController::IsLoginOK = AtLoad(IsLoginOK);
bool GameController::FirstSceneAfterLogin = AtLoad(FirstSceneAfterLogin);
bool GameController::FirstViewReady = AtLoad(FirstViewReady);
bool GameController::TchouTchouOK = AtLoad(TchouTchouOK);
bool GameController::IsPaused = AtLoad(IsPaused);
Shared<Sprite> GameController::ImgUGCEmpty = AtLoad(ImgUGCEmpty);
Shared<Texture> GameController::TexEmpty = AtLoad(TexEmpty);

void GameController::StartLogin() {}
void GameController::OnLoginComplete(bool) {}
void GameController::AfficheVueStart() {}

void GameController::ResetGame() { DoDeco(true); }

void GameController::DoDeco(bool) {
    IsDeco = true;
    ControllerExternalData::Clear();
    StaticManager::ResetStatics();
}

void GameController::QuitApp() {}
void GameController::StartAutoReset() {}
void GameController::StopAutoReset() {}
void GameController::AutoReset() {}

Task<> GameController::OnBeforeLoadView() { co_return; }
Task<> GameController::OnAfterLoadView(Ref<Abs_vue>) { co_return; }

Ref<Abs_vue> GameController::CurVue() { return {}; }
void GameController::UpdateView() {}
void GameController::UpdateViewApresAchat(bool) {}
void GameController::BoutiqueMaj() {}
void GameController::OnBeforeExitView() {}
void GameController::OnPopupShow() {}
void GameController::OnPopupHide() {}
void GameController::OnChangeLangue() {}
void GameController::HideVue() {}
void GameController::ShowVue() {}
void GameController::HideCurrentView(const std::string&, bool) {}
void GameController::ShowCurrentView(const std::string&) {}

void GameController::SetAppPaused(bool) {}
Task<> GameController::SendSauveWaitingAsync(float) { co_return; }
void GameController::CleanCacheFolder() {}
void GameController::UnloadUnusedAssets(bool, float) {}
Task<> GameController::UnloadUnusedAssetsAsync(bool, float) { co_return; }

float GameController::VOLUME_MULTIPLICATOR_MUSIC() { return 0.1f; }
float GameController::VOLUME_MULTIPLICATOR_SFX() { return 0.5f; }
void GameController::SeVolumeMusique(int) {}
void GameController::SeVolumeSFX(int) {}
void GameController::MajMusicVolume() {}
void GameController::ShakeCamera(float, float, float) {}

std::string GameController::GetOfflineTextLang(const std::string& lang) {
    return Resources::Text(lang == "fr" ? "texte_fr" : lang == "es" ? "texte_es" : "texte_en").value_or("");
}
