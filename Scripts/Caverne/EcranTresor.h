#pragma once
#include <string>

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

/// What the treasure map and its walls share: the mascot's talk in the home view's bubble, and a hint after some idle seconds.
class EcranTresor : public AsyncBehaviour {
    COMPONENT(EcranTresor)
public:
    void ResetSequenceDialogue();  ///< the bubble has gone: a dialogue does not go on

protected:
    virtual OptionsParole Parole() const { return {}; }  ///< who speaks, and where the bubble stands

    void SequenceDialogue(EtapesTuto etapes, const std::string& clesRequises = {});  ///< hides the bubble at its end
    void AfficherBulle(int texte);
    void Taire();
    void CompterInactivite(int texte);  ///< in each frame in which the player could do something

    CancelSource tokenSourceBulle;
    float _inactiveTime = 0;
    float tpsAttenteMultipleDialogue = 1.5f, tpsAttenteFinDialogue = 3;

private:
    Task<> Dialoguer(EtapesTuto etapes, std::string clesRequises, CancelToken token);
    bool dialogue_ = false;
};
