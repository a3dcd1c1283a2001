#include "Scripts/Chargement/CoinFall.h"

#include "engine/data/Describe.h"

DESCRIBE(CoinFall, Component) {}

void CoinFall::In(const Action<>& onComplete) { onComplete(); }
void CoinFall::Out(const Action<>& onComplete) { onComplete(); }
void CoinFall::ResetAndHide() {}
float CoinFall::TempsAnim() { return 0; }
float CoinFall::GetTempsRestant() { return 0; }
