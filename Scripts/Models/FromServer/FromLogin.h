#pragma once
#include "Scripts/Models/ModelPrincipal.h"

/// Reads the reply to a login: who plays, and nearly all models.
class FromLogin {
public:
    static RetourServeur PaseDatas(const Json& reply, const std::string& xml_id);

    // For a suspended player

    static int MessageSuspension;     ///< the text to show, or -1
    static int EmpecherResetJoueur;   ///< 1: the device does not forget this player
};
