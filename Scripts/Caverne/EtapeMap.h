#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class SRMovieClip;
class Text;

/// A stage of the treasure map that is still to be opened: a small wall with its number.
class EtapeMap : public AsyncBehaviour {
    COMPONENT(EtapeMap)
public:
    void InitEtape(int index);
    void ShowMur();
    Task<> AnimApparition();
    Task<> AnimDisparition();  ///< it crumbles

private:
    Ref<Text> numEtape;
    Ref<SRMovieClip> murApparition, murDisparition, smoke_1, smoke_2;
    int frameStop = 25;  ///< where the smoke rests
    float tpsAfficheNum = 0.2f;
};
