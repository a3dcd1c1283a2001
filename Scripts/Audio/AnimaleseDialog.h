#pragma once
#include <cfloat>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioSource.h"
#include "engine/core/Task.h"
#include "engine/scene/Component.h"

class AudioClip;

/// A voice without words: it babbles a sentence letter by letter, each a little higher or lower than the last.
class AnimaleseDialog : public Component {
    COMPONENT(AnimaleseDialog)
public:
    static Ref<AnimaleseDialog> Instance;

    // For who speaks; silent while there is no voice

    /// SECONDS: after so long it falls silent, at the end of a letter.
    static void SpeechText(const std::string& sentence, float seconds = FLT_MAX);
    static void StopSpeech();

    void TranslateSentence(std::string sentence) { Dire(sentence, FLT_MAX); }
    /// The sounds of a text, in the order in which they are heard: letters, "th", "sh", " " and "." for a pause.
    static std::vector<std::string> ConvertTextToPhoneticSounds(const std::string& text);

    void Created() override;
    void Destroyed() override { src.Stop(); }

private:
    void Dire(const std::string& sentence, float seconds);
    std::shared_ptr<const AudioClip> Combiner(const std::vector<std::string>& sons, float seconds);
    Task<> LireSons();

    AudioSource src;
    float pitchMin = 2.5f, pitchMax = 3;  ///< how much faster, and higher, a letter is played
    float volume = 1;
    std::map<std::string, std::vector<float>> audioClips;  ///< the samples of each sound
};
