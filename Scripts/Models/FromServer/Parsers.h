#pragma once
#include "Scripts/Models/ModelPrincipal.h"

/// Which parser reads the reply of which action.
class Parsers {
public:
    /// Runs it. An action without a parser of its own gives SUCCESS when its reply holds common keys only, else
    /// ACTION_NON_VALIDE.
    static RetourServeur Run(ActionsServeur action, const Json& reply);
};
