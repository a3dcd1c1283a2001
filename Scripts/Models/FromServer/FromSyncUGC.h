#pragma once
#include "Scripts/Models/ModelPrincipal.h"

/// Reads the reply to a sign-in with an account of another company.
class FromSyncUGC {
public:
    static RetourServeur PaseDatas(const Json& reply);
    static void Reset();  ///< for whoever has used the result

    static int action;  ///< 0 or 1: linked to this player; 2: it belongs to another player, below; above: refused
    static int nouveau_no_joueur, nouveau_no_base;
    static std::string nouveau_mdp;
    static int GainGemConnectFB, GainJetonsConnectFB;
};
