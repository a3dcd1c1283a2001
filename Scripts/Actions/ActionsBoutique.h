#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"

struct OffreBouclier;
struct OffreInstantBille;
struct OffreJeton;
struct OffreMedaillesEnBilles;

/// What the player buys. A purchase that the player cannot pay is refused here, without asking the server.
class ActionsBoutique {
public:
    // For real money, one at a time: whether it was bought, and else what to tell the player

    static void AchatOffre(const Shared<OffreJeton>& offre, const Action<bool, std::string>& OnComplete);
    static void AchatOffre(const Shared<OffreInstantBille>& offre, const Action<bool, std::string>& OnComplete);

    // With what the player holds

    static void AchatBoucliers(const Shared<OffreBouclier>& offre, const Action<bool>& OnComplete);
    static void AcheterBillesAvecDesMedailles(const Shared<OffreMedaillesEnBilles>& offre, const Action<bool>& OnComplete);

    /// Asks which offers are live, when what is known is too old; else, and unless forced, completes with false.
    static void MajBoutique(const Action<bool>& OnComplete, bool force, bool ouvertureBoutique);
    static bool maj_boutique_en_cours;

    static void ResetStatics();
};
