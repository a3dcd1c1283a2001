#pragma once
#include "Scripts/Models/ModelPrincipal.h"

// Small replies about the player's account

class FromMajApresMessages {
public:
    static RetourServeur PaseDatas(const Json& reply);
};

/// Messages between the player and the support.
class FromServicesMessages {
public:
    static RetourServeur PaseDatas(const Json& reply);
};

class FromMajApresProfil {
public:
    static RetourServeur PaseDatas(const Json& reply);
};

class FromNotifsPush {
public:
    static RetourServeur PaseDatas(const Json& reply);
    static int next_maj_notifID;  ///< server time of the next registration
};

class FromServiceChangeLangue {
public:
    static RetourServeur PaseDatas(const Json& reply);
};
