#pragma once
#include "Scripts/Models/ModelPrincipal.h"

/// Reads the first reply of a session: languages, addresses, what the build's services may do.
class FromInit {
public:
    static RetourServeur PaseDatas(const Json& reply);
};
