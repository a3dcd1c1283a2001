#pragma once
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class HistoAttaque;
struct OffreJetonEnBille;

/// What the player asks of the pusher. The server judges everything; what came of it stands in the models, and in
/// FromServicesPusher, when the completion runs.
class ActionsPusher {
public:
    static void LancerBille(int niv, bool aDroite, const Action<>& OnComplete = {});
    static void VidageWinbox(int niv, const Action<>& OnComplete = {});
    static void CollecterBilles(int niv, const Action<>& OnComplete = {});  ///< from the exit tray
    static void AcheterBilles(const Shared<OffreJetonEnBille>& offre, const Action<bool>& OnComplete);
    static void ValiderDeblocageNiveau(const Action<>& OnComplete = {});

    // Attacks

    static void ChoixAttaque(int num_joueur, const Action<>& OnComplete = {});
    static void Attaquer(const Action<>& OnComplete = {});
    static void ValiderAttaqueRecue(const std::shared_ptr<HistoAttaque>& attaque, const Action<>& OnComplete = {});  ///< the player has seen it

    // The mascot's timed bonus

    static void ValiderMinuteGrumbo(const Action<>& OnComplete = {});
    static void GetMinuteGrumbo(const Action<bool>& OnComplete);  ///< whether there is one
};
