/*
 * Advances a frame number through a list of sprites by the clock and shows the sprite it lands on.
 * FixedStep or FrameStep, depending on timeMode, feeds Avancer, which cuts the elapsed time into
 * steps and moves with NextFrame or PrevFrame. BoutAtteint decides at either end whether to turn,
 * start over or stop. IsReverse holds the configured direction and _isReverse the current one,
 * which a yoyo flips.
 */
#include "Scripts/Effets/SRMovieClip.h"

#include <algorithm>

#include "engine/core/Failure.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

DESCRIBE(SRMovieClip, Component) {
    FIELD(Sprites);
    FIELD(IsReverse);
    FIELD(YoYo);
    FIELD(Loop);
    FIELD(FrameRate);
    FIELD(timeMode);
    FIELD(IsPlaying);
    FIELD(DontSetFrameOnAwake);
    FIELD(ReplayOnEnable);
    FIELD(RandomFrameOnEnable);
    FIELD(_startFrame);
    FIELD(_endFrame);
    FIELD(OnComplete);
    FIELD(OnStepComplete);
    FIELD(OnYoyoComplete);
    description.AddMethod("Play", static_cast<void (SRMovieClip::*)(int)>(&SRMovieClip::Play));
    description.AddMethod("Stop", static_cast<void (SRMovieClip::*)()>(&SRMovieClip::Stop));
    METHOD(Pause);
    METHOD(Resume);
}

namespace {

// Caps the speed at 200 frames a second: a FrameRate of 500 would ask for 0.002 and gets 0.005.
constexpr float SHORTEST_STEP = 0.005f;

// Unlike std::clamp, also right for the empty range of a clip without sprites.
int Borner(int frame, int from, int to) { return std::max(from, std::min(frame, to)); }

}  // namespace

void SRMovieClip::Created() {
    if (Sprites.empty()) throw Failure("[SRMovieClip] needs at least 1 sprite" + Object().name);
    // Unset bounds of -1 become 0 here, and EndFrame reads 0 as the last sprite. With 8 sprites
    // and no bounds given, frames 0 to 7 play.
    _startFrame = Borner(_startFrame, 0, Derniere());
    _endFrame = Borner(_endFrame, _startFrame, Derniere());
    _frame = IsReverse ? _endFrame : _startFrame;
    _image = Get<SpriteRenderer>();
    if (!DontSetFrameOnAwake) MajFrame();
    _isReverse = IsReverse;
}

void SRMovieClip::Enabled() {
    if (!_image) _image = Get<SpriteRenderer>();
    if (RandomFrameOnEnable) _frame = Random::Range(0, int(Sprites.size()));
    // Play clamps the frame to the played part, so 0 means its first frame.
    if (ReplayOnEnable) Play(RandomFrameOnEnable ? _frame : 0);
    else if (RandomFrameOnEnable) MajFrame();
}

void SRMovieClip::PlayWithOptions(const Options& options) {
    _time = 0;
    IsPlaying = true;
    // The range comes before the frame, which is then clamped to the new bounds. With 10 sprites,
    // {-3, 0} becomes 7 up to 10, and frames 7 to 9 play.
    if (options.plage) {
        int count = int(Sprites.size());
        int from = options.plage->from + (options.plage->from < 0 ? count : 0);
        int to = options.plage->to + (options.plage->to <= 0 ? count : 0);
        if (from < 0 || to < from || to > count) throw Failure("a range outside the sprites of " + Object().name);
        SetStartFrame(from);
        SetEndFrame(to - 1);
    }
    if (options.frame) _frame = Borner(*options.frame, StartFrame(), EndFrame());
    if (options.reverse) IsReverse = _isReverse = *options.reverse;
    if (options.loop) Loop = *options.loop;
    if (options.yoyo) YoYo = *options.yoyo;
    MajFrame();
}

void SRMovieClip::Arreter(std::optional<int> frame) {
    _time = 0;
    IsPlaying = false;
    // A yoyo may be on its way back, so the configured direction is restored along with the frame.
    _isReverse = IsReverse;
    _frame = Borner(frame.value_or(IsReverse ? EndFrame() : StartFrame()), StartFrame(), EndFrame());
    MajFrame();
}

void SRMovieClip::SetStartFrame(int frame) {
    _startFrame = Borner(frame, 0, Derniere());
    if (_frame >= _startFrame) return;
    _frame = _startFrame;
    MajFrame();
}

void SRMovieClip::SetEndFrame(int frame) {
    _endFrame = Borner(frame, 0, Derniere());
    if (_frame <= _endFrame) return;
    _frame = _endFrame;
    MajFrame();
}

void SRMovieClip::RemoveFrameEvent(int frame, const Action<>& callback) {
    auto events = FrameEvents.find(frame);
    if (events == FrameEvents.end()) return;
    auto found = std::find(events->second.begin(), events->second.end(), callback);
    // Removes one entry only; a callback added twice stays once.
    if (found != events->second.end()) events->second.erase(found);
}

void SRMovieClip::FixedStep() {
    if (IsPlaying && timeMode == TimeMode::FIXED) Avancer(Time::FixedStep());
}

void SRMovieClip::FrameStep() {
    if (IsPlaying && timeMode != TimeMode::FIXED)
        Avancer(timeMode == TimeMode::UNSCALED ? Time::UnscaledDelta() : Time::Delta());
}

// A late frame takes several steps and shows only where they lead.
void SRMovieClip::Avancer(float elapsed) {
    _time += elapsed;
    if (FrameRate == 0 || Sprites.empty()) return;
    float step = std::max(1.f / float(FrameRate), SHORTEST_STEP);
    if (_time < step) return;
    bool changed = false;
    // At a FrameRate of 10, 0.25 seconds make two steps and leave 0.05 for the next call. The loop
    // asks IsPlaying again because a callback may stop the clip in between.
    while (IsPlaying) {
        _time -= step;
        changed |= _isReverse ? PrevFrame() : NextFrame();
        if (changed) ExecuteFrameEvents(_frame);
        if (_time < step) break;
    }
    if (changed) MajFrame();
}

bool SRMovieClip::NextFrame() {
    // In a range of 0 to 7, the step from 7 gives 8, and BoutAtteint puts the frame back inside.
    return ++_frame <= EndFrame() || BoutAtteint(false, EndFrame(), StartFrame());
}

bool SRMovieClip::PrevFrame() {
    return --_frame >= StartFrame() || BoutAtteint(true, StartFrame(), EndFrame());
}

// A yoyo's turn shows the last frame for a second step.
bool SRMovieClip::BoutAtteint(bool enArriere, int ici, int enFace) {
    // Without Loop a yoyo turns only at the end of its way out. With frames 0 to 3 going forward,
    // it turns at 3, comes back and stops at 0, where OnComplete, OnYoyoComplete and
    // OnStepComplete follow in that order.
    bool turns = YoYo && (Loop || enArriere == IsReverse);
    bool startsOver = !YoYo && Loop;
    bool thereAndBack = YoYo && (!turns || enArriere != IsReverse);
    _frame = startsOver ? enFace : ici;
    if (turns) _isReverse = !enArriere;
    else if (!startsOver) {
        // Cleared before the callback, so a Play from inside OnComplete is not undone here.
        IsPlaying = false;
        OnComplete();
    }
    if (thereAndBack) OnYoyoComplete();
    OnStepComplete();
    return turns || startsOver;
}

// Looked up anew each time: a callback may change the lists.
void SRMovieClip::ExecuteFrameEvents(int frame) {
    for (size_t i = 0;; ++i) {
        auto events = FrameEvents.find(frame);
        if (events == FrameEvents.end() || i >= events->second.size()) return;
        // A copy, because the callback may remove itself from the list while it runs.
        Action<> callback = events->second[i];
        callback();
    }
}

void SRMovieClip::MajFrame() {
    if (_image && _frame >= 0 && _frame < int(Sprites.size())) _image->SetSprite(Sprites[_frame]);
}
