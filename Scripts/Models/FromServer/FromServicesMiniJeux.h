#pragma once
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/Json.h"

/// Reads the replies of all mini-games; each has a block of its own. The results stay until the next of the same kind.
class FromServiceMinijeuBase {
public:
    static RetourServeur PaseDatas(const Json& block);

    // The end of a game

    static int MedaillesGagnees;
    static int RangAvant, RangApres;  ///< in the worldwide ranking

    // The last buy-back

    static bool RachatMiniJeuOK, RachatLoupMiniJeuOK;
    static int TiragesLivres;
};

class FromServiceGrumboClubs {
public:
    static RetourServeur PaseDatas(const Json& reply) { return FromServiceMinijeuBase::PaseDatas(reply["CLIENT__grumbo_clubs"]); }
};
class FromServiceGrumboWheel {
public:
    static RetourServeur PaseDatas(const Json& reply) { return FromServiceMinijeuBase::PaseDatas(reply["CLIENT__grumbo_wheel"]); }
};
class FromServiceGrumboDice {
public:
    static RetourServeur PaseDatas(const Json& reply) { return FromServiceMinijeuBase::PaseDatas(reply["CLIENT__grumbo_dice"]); }
};
class FromServiceGrumboMiner {
public:
    static RetourServeur PaseDatas(const Json& reply) { return FromServiceMinijeuBase::PaseDatas(reply["CLIENT__grumbo_miner"]); }
};
class FromServiceGrumboBall {
public:
    static RetourServeur PaseDatas(const Json& reply) { return FromServiceMinijeuBase::PaseDatas(reply["CLIENT__grumbo_ball"]); }
};

/// The money box's slot only tells its end.
class FromServiceGrumboCash {
public:
    static RetourServeur PaseDatas(const Json& reply);
};
