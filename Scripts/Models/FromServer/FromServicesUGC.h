#pragma once
#include "Scripts/Models/ModelPrincipal.h"

/// Reads the replies about the player's profile and his friends, and keeps what came of the last request.
class FromServicesUGC {
public:
    static RetourServeur PaseDatas(const Json& reply);
    static void Reset();  ///< not used yet

    static bool LastStatusSignalement;  ///< the report of a player was accepted
    static bool PrenomInvalide;         ///< the first name was refused
};

/// Reads the places among which the player chooses a home.
class FromServicesGeoloc {
public:
    static RetourServeur PaseDatas(const Json& reply);
};
