#pragma once

/// The balls that the shop offers this player.
class ModelAchatBilles {
public:
    static void MajOffresPourClient();  ///< the player's highest level changed
};
