#include "Scripts/Chargement/TchouTchou.h"

#include "engine/data/Describe.h"

DESCRIBE(TchouTchou, Component) {}

void TchouTchou::Prepare() {}
void TchouTchou::Play(const Action<>& onTchouSoundOK, const Action<>& onComplete) {
    onTchouSoundOK();
    onComplete();
}
void TchouTchou::ShowLoader() {}
void TchouTchou::ShowLoaderDelayed() {}
void TchouTchou::HideLoader() {}
void TchouTchou::SetProgress(float) {}
