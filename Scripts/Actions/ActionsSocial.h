#pragma once
#include <memory>
#include <string>

#include "engine/core/Action.h"

class ModelAmi;

/// What the player asks about his friends.
class ActionsSocial {
public:
    static void ValiderLienInvite(const std::string& id_ami, bool parrain, const Action<>& OnComplete);
    static void DeleteFriend(int ugc_id_ami, int idj_ami, const Action<>& OnComplete);
};

/// What he says about others.
class ActionsUGC {
public:
    /// Their photo, their name or both. ONCOMPLETE learns whether the report was accepted.
    static void SignalerUnJoueur(const ModelAmi& joueurSignale, bool signaleImg, bool signalePseudo, const std::string& commentaire,
                                 const Action<bool>& onComplete);
};
