#pragma once
#include <map>
#include <optional>

#include "engine/data/Event.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

class SpriteRenderer;

/// Plays a list of sprites as a flip-book on its object's sprite. Others wait for its end by asking IsPlaying each frame.
class SRMovieClip : public Component {
    COMPONENT(SRMovieClip)
public:
    /// Which clock drives it.
    enum class TimeMode { FIXED, NORMAL, UNSCALED };

    /// Sprites FROM up to TO, which is not included. A FROM below 0 counts from the end of the list, and so does a TO
    /// of 0 or less: {0, 0} is the whole list, {-3, 0} its last three.
    struct Plage {
        int from = 0, to = 0;
    };
    /// What is left out stays as it is; the direction too, which a finished yoyo leaves turned round.
    struct Options {
        std::optional<int> frame;
        std::optional<bool> reverse, loop, yoyo;
        std::optional<Plage> plage;
    };

    // Playing

    void Play(int frame) { PlayWithOptions({.frame = frame}); }
    void Play() { PlayWithOptions({}); }  ///< on from the current frame
    void PlayWithOptions(const Options& options);
    void Stop() { Arreter({}); }             ///< rests on the frame where a run starts
    void Stop(int frame) { Arreter(frame); }  ///< rests on that frame
    void Pause() { IsPlaying = false; }
    void Resume() { IsPlaying = true; }

    bool isPlaying() const { return IsPlaying; }
    bool isReverse() const { return IsReverse; }  ///< as configured; a yoyo may be on its way back; not used yet
    int getFrame() const { return _frame; }

    // The played part of the list. An end of 0 means the last sprite.

    int StartFrame() const { return _startFrame >= 0 ? _startFrame : 0; }
    int EndFrame() const { return _endFrame >= 1 ? _endFrame : Derniere(); }
    void SetStartFrame(int frame);
    void SetEndFrame(int frame);

    // Called when a step lands on a frame, in the order in which they were added

    /// Only tests use it yet.
    void AddFrameEvent(int frame, Action<> callback) { FrameEvents[frame].push_back(std::move(callback)); }
    void RemoveFrameEvents(int frame) { FrameEvents.erase(frame); }  ///< not used yet
    void RemoveFrameEvent(int frame, const Action<>& callback);      ///< only tests use it yet

    std::vector<Shared<Sprite>> Sprites;
    bool IsReverse = false;
    bool YoYo = false;  ///< at the end of a run, back instead of stopping or starting over
    bool Loop = false;
    int FrameRate = 30;
    TimeMode timeMode = TimeMode::NORMAL;
    bool IsPlaying = false;
    bool DontSetFrameOnAwake = false;                        ///< keeps the sprite that the object has
    bool ReplayOnEnable = false, RandomFrameOnEnable = false;  ///< each time its object becomes active

    Event<> OnComplete;      ///< it has ended; never when it loops
    Event<> OnStepComplete;  ///< a run has reached its end: also at each start over, and each turn of a yoyo
    Event<> OnYoyoComplete;  ///< there and back again

    void Created() override;
    void Enabled() override;
    void FixedStep() override;
    void FrameStep() override;
    void Destroyed() override { Sprites.clear(); }

private:
    int Derniere() const { return int(Sprites.size()) - 1; }
    void Arreter(std::optional<int> frame);
    void Avancer(float elapsed);
    bool NextFrame();  ///< false when the clip has just ended
    bool PrevFrame();
    bool BoutAtteint(bool enArriere, int ici, int enFace);
    void ExecuteFrameEvents(int frame);
    void MajFrame();

    Ref<SpriteRenderer> _image;
    bool _isReverse = false;  ///< the way it goes now
    int _startFrame = -1, _endFrame = -1;
    float _time = 0;
    int _frame = 0;
    std::map<int, std::vector<Action<>>> FrameEvents;
};
