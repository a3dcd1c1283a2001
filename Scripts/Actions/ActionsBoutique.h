#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"

struct OffreBouclier;
struct OffreInstantBille;
struct OffreJeton;
struct OffreMedaillesEnBilles;

/// What the player buys.
class ActionsBoutique {
public:
    // For real money: whether it was bought, and else what to tell the player
    static void AchatOffre(const Shared<OffreJeton>& offre, const Action<bool, std::string>& onComplete);
    static void AchatOffre(const Shared<OffreInstantBille>& offre, const Action<bool, std::string>& onComplete);

    static void AchatBoucliers(const Shared<OffreBouclier>& offre, const Action<bool>& onComplete);
    static void AcheterBillesAvecDesMedailles(const Shared<OffreMedaillesEnBilles>& offre, const Action<bool>& onComplete);
};
