#include "Scripts/Actions/ActionsBoutique.h"

using M = ActionsBoutique;

void M::AchatOffre(const Shared<OffreJeton>&, const Action<bool, std::string>& onComplete) { onComplete(false, {}); }
void M::AchatOffre(const Shared<OffreInstantBille>&, const Action<bool, std::string>& onComplete) { onComplete(false, {}); }
void M::AchatBoucliers(const Shared<OffreBouclier>&, const Action<bool>& onComplete) { onComplete(false); }
void M::AcheterBillesAvecDesMedailles(const Shared<OffreMedaillesEnBilles>&, const Action<bool>& onComplete) {
    onComplete(false);
}
