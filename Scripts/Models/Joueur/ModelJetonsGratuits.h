#pragma once

/// Tokens that friends send.
class ModelJetonsGratuits {
public:
    static int JetonsRestantPossibles() { return 0; }  ///< that may still be received today
    static int NbJetonsACollecter() { return 0; }
};
