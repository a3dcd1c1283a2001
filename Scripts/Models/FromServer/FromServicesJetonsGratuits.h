#pragma once
#include "Scripts/Models/ModelPrincipal.h"

/// Reads the replies about tokens between friends, and keeps what came of the last request. 0 is success.
class FromServicesJetonsGratuits {
public:
    static constexpr int SANS_REPONSE = -10, ENVOI_REFUSE = -3;
    static RetourServeur PaseDatas(const Json& reply);

    static int StatusEnvoi, StatusReception;
};
