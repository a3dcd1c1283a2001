#pragma once
#include <memory>

#include "engine/core/Action.h"

class ModelAmi;

/// Trades, as the collections screen opens them. Each hides what it covers beforehand and restores it in the callback.
class Trocs {
public:
    /// The player's own trades that wait or were refused. NUMPUZZLE: the album in view.
    static void AfficherPopupTrocsEnvoyes(const Action<>& onClose, int numPuzzle);
    /// A new one, for a card or, with -1, for one that is chosen in an album.
    static void AfficherPopupCreerTroc(const Action<>& onClose, int idCarte, int numPuzzle);
    static void AfficherPopupTrocAEnvoye(const std::shared_ptr<ModelAmi>& ami, int idCarte, const Action<>& onClose);  ///< it was sent
    /// A friend has accepted one. Its card flies by _AnimationGainPiecesTrocReussi; ONCLOSE only when none does.
    static void AfficherPopupTrocReussi(const Action<>& onClose);
    /// A friend or the mole asks for one. Its card flies by _AnimationGainPiecesTrocDemande. ONREFUSE may open the next one.
    static void AfficherPopupTrocDemande(const Action<>& onClose, const Action<>& onRefuse);
    static void DestroyPopups();  ///< the screen behind them has gone
};
