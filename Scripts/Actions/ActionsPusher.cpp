#include "Scripts/Actions/ActionsPusher.h"

void ActionsPusher::AcheterBilles(const Shared<OffreJetonEnBille>&, const Action<bool>& onComplete) { onComplete(false); }
void ActionsPusher::ValiderMinuteGrumbo(const Action<>& onComplete) { onComplete(); }
void ActionsPusher::ValiderAttaqueRecue(const std::shared_ptr<HistoAttaque>&) {}
