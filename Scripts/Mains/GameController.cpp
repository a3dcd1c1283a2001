#include "Scripts/Mains/GameController.h"

#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Statics.h"
#include "engine/files/Resources.h"

bool GameController::IsDeco = AtLoad(IsDeco);

void GameController::ResetGame() { DoDeco(true); }

void GameController::DoDeco(bool) {
    IsDeco = true;
    ControllerExternalData::Clear();
    StaticManager::ResetStatics();
}

void GameController::QuitApp() {}
void GameController::SeVolumeMusique(int) {}
void GameController::SeVolumeSFX(int) {}

std::string GameController::GetOfflineTextLang(const std::string& lang) {
    return Resources::Text(lang == "fr" ? "texte_fr" : lang == "es" ? "texte_es" : "texte_en").value_or("");
}

void GameController::UpdateView() {}
void GameController::UpdateViewApresAchat(bool) {}
