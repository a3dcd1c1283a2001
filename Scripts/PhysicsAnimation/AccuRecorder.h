#pragma once
#include "Scripts/PhysicsAnimation/BillesBin.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BillesRecorder;

/// Shows the balls that a machine holds by recorded runs: ball after ball falls in, and all leave together.
class AccuRecorder : public AsyncBehaviour {
    COMPONENT(AccuRecorder)
public:
    /// The runs to play: set INDEX of this file.
    void SetDatasFromFile(const Shared<DataFile>& data, int index);
    int GetNbBillesMax() const { return NbBillesMaxActu - 1; }  ///< known once a run was read

    void InitNbBilles(int nbBilles);  ///< so many lie there
    void PlayAnime(int nbBille, const Action<>& onComplete);  ///< the one with this number, from 1, falls in
    void PlayVidage(const Action<>& onComplete, const Action<>& OnBilleComplete);  ///< told of each one that leaves

private:
    /// Run IDXBILLE of the set, or the one that empties when it is below 0; null when there is none.
    const RecordingMultiple* GetAnimeBille(int idxBille);
    const RecordingMultiple* GetRemplissage(int nbBilles);
    void InstancierNbBilles(int n);

    Ref<BillesRecorder> Recorder;
    Shared<DataFile> RawDatas;
    int IndexAnimeActu = -1;
    int NbBillesMaxActu = -1;  ///< runs in the set
    Ref<SceneObject> BilleLecture;  ///< what the balls are copied from
    Ref<SceneObject> BilleParent, BillePos;
    std::vector<Ref<SceneObject>> BillesLecture;
    std::map<int, RecordingMultiple> AnimDatas;  ///< those read so far
};
