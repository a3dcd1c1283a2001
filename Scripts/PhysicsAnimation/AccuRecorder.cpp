/*
 * Turns a number of balls into a recorded run and the ball objects that act it out.
 * SetDatasFromFile comes first; runs are then read when they are asked for and kept in AnimDatas.
 * Reading one also sets NbBillesMaxActu, which limits how many balls InstancierNbBilles makes, so
 * a run has to be fetched before the balls.
 */
#include "Scripts/PhysicsAnimation/AccuRecorder.h"

#include "Scripts/PhysicsAnimation/BillesRecorder.h"
#include "engine/core/Guard.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(AccuRecorder, AsyncBehaviour) {
    REQUIRED(Recorder);
    REQUIRED(BilleLecture);
    REQUIRED(BilleParent);
    REQUIRED(BillePos);
}

void AccuRecorder::SetDatasFromFile(const Shared<DataFile>& data, int index) {
    if (data == RawDatas && index == IndexAnimeActu) return;
    RawDatas = data;
    IndexAnimeActu = index;
    NbBillesMaxActu = -1;
    AnimDatas.clear();
}

const RecordingMultiple* AccuRecorder::GetAnimeBille(int idxBille) {
    if (!RawDatas) {
        Log::Error("impossible de charger l'anime de billes : PAS DE RAW DATAS");
        return nullptr;
    }
    if (auto read = AnimDatas.find(idxBille); read != AnimDatas.end()) return &read->second;
    std::optional<RecordingMultiple> run;
    Guarded("a recorded run of balls", [&] { run = BillesAccuBinIndex::ReadFromFile(*RawDatas, IndexAnimeActu, idxBille); });
    if (!run) return nullptr;
    NbBillesMaxActu = run->MaxCount;
    // A std::map doesn't move its entries, so the pointer holds until SetDatasFromFile clears the
    // cache.
    return &(AnimDatas[idxBille] = std::move(*run));
}

/// The last run of a set brings no ball.
const RecordingMultiple* AccuRecorder::GetRemplissage(int nbBilles) {
    // Reading comes first because it makes the maximum known. With 5 runs the maximum is 4: asking
    // for 5 balls fetches run 4, the one that empties, and gives null.
    const RecordingMultiple* run = nbBilles < 1 ? nullptr : GetAnimeBille(nbBilles - 1);
    return nbBilles <= GetNbBillesMax() ? run : nullptr;
}

void AccuRecorder::InitNbBilles(int nbBilles) {
    if (nbBilles < 1) return InstancierNbBilles(0);
    const RecordingMultiple* run = GetRemplissage(nbBilles);
    if (!run || run->RecordingDatas.empty()) return;
    InstancierNbBilles(nbBilles);
    // The last frame of the run shows where the balls lie once this one has fallen in.
    Recorder->SetFrame(run->RecordingDatas.back());
}

void AccuRecorder::PlayAnime(int nbBille, const Action<>& onComplete) {
    const RecordingMultiple* run = GetRemplissage(nbBille);
    if (!run) return onComplete();
    InstancierNbBilles(nbBille);
    Recorder->PlayRecording(run->RecordingDatas, onComplete);
}

void AccuRecorder::PlayVidage(const Action<>& onComplete, const Action<>& OnBilleComplete) {
    const RecordingMultiple* run = GetAnimeBille(-1);
    if (!run) return onComplete();
    InstancierNbBilles(GetNbBillesMax());
    const int last = int(run->RecordingDatas.size()) - 1;
    // Without recorded ends, the balls all leave on the last frame.
    std::vector<int> ends = run->FrameVidageComplete.value_or(std::vector(BillesLecture.size(), last));
    // Cut to the shorter list, so that k fits both.
    ends.resize(std::min(ends.size(), BillesLecture.size()));
    Recorder->PlayRecording(run->RecordingDatas, onComplete, Action<int>(this, [this, ends, OnBilleComplete](int frame) {
        for (size_t k = 0; k < ends.size(); ++k) {
            if (ends[k] != frame) continue;
            BillesLecture[k]->SetActive(false);
            OnBilleComplete();
        }
    }));
}

void AccuRecorder::InstancierNbBilles(int n) {
    // Balls are added but not destroyed; those from n on are switched off and serve again later.
    while (int(BillesLecture.size()) < std::min(n, GetNbBillesMax())) {
        Ref<SceneObject> bille = Scene::Copy(BilleLecture, BilleParent);
        bille->SetPosition(BillePos->Position());
        BillesLecture.push_back(bille);
        Recorder->AddBille(bille);
    }
    for (int k = 0; k < int(BillesLecture.size()); ++k) BillesLecture[k]->SetActive(k < n);
}
