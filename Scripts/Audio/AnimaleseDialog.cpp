/*
 * Turns a sentence into babble by joining letter sounds into one clip. Created publishes the
 * instance and starts loading the sounds in the background; Dire then strips the tags, splits the
 * text into sounds, joins their samples at random pitches and plays the result. Until the loading
 * ends audioClips holds no samples, so a sentence gives no clip and stays silent.
 */
#include "Scripts/Audio/AnimaleseDialog.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Background.h"
#include "engine/core/Random.h"
#include "engine/core/Statics.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/locale/Culture.h"
#include "engine/locale/Letters.h"

DESCRIBE(AnimaleseDialog, Component) {
    FIELD(pitchMin);
    FIELD(pitchMax);
    FIELD(volume);
    METHOD(TranslateSentence);
}

Ref<AnimaleseDialog> AnimaleseDialog::Instance = AtLoad(Instance);

static constexpr const char* SoundKeys[] = {"a", "b", "c", "d", "e", "f", "g", "h", "i", "j", "k", "l", "m", "n", "o",
                                            "p", "q", "r", "s", "t", "u", "v", "w", "x", "y", "z", "th", "sh", " ", "."};

/// The first that fits wins.
static constexpr struct {
    // "ough" has to stand before "ou": "though" gives "th" and "o", whereas "ou" tried first would
    // leave g and h to be voiced.
    const char *letters, *sound;
} PhoneticRulesSimple[] = {
    {"tion", "o"}, {"ough", "o"}, {"ight", "i"}, {"ture", "u"}, {"sion", "o"}, {"ch", "sh"}, {"sh", "sh"}, {"th", "th"},
    {"wh", "w"}, {"ck", "k"}, {"ph", "f"}, {"qu", "q"}, {"ea", "e"}, {"oo", "o"}, {"ou", "o"}, {"ow", "o"}, {"oy", "o"},
    {"oi", "o"}, {"ie", "e"}, {"ei", "e"}, {"on", "o"}, {"en", "e"}, {"an", "a"}, {"ar", "r"}, {"er", "r"},
    {",", "."}, {".", "."}, {"!", "."}, {"?", "."}, {" ", " "},
};

void AnimaleseDialog::SpeechText(const std::string& sentence, float seconds) {
    if (Instance) Instance->Dire(sentence, seconds);
}
void AnimaleseDialog::StopSpeech() {
    if (Instance) Instance->src.Stop();
}

std::vector<std::string> AnimaleseDialog::ConvertTextToPhoneticSounds(const std::string& text) {
    // The rules are written in plain lower case, so capitals and accents go first: "É" is heard as
    // "e".
    const std::string plain = Culture("en-US").Lower(Letters::WithoutAccents(text));
    std::vector<std::string> sounds;
    for (size_t at = 0; at < plain.size();) {
        const std::string_view rest = std::string_view(plain).substr(at);
        const auto rule = std::ranges::find_if(PhoneticRulesSimple, [&](const auto& r) { return rest.starts_with(r.letters); });
        if (rule != std::end(PhoneticRulesSimple)) {
            sounds.push_back(rule->sound);
            at += std::string_view(rule->letters).size();
            continue;
        }
        // UTF-8 continuation bytes have the form 10xxxxxx. Taking them along with the first byte
        // keeps the position at the start of a character.
        size_t length = 1;
        while (length < rest.size() && (rest[length] & 0xC0) == 0x80) ++length;
        // Digits and other signs that fit no rule are stepped over without a sound.
        if (Letters::IsLetter(Utf::ToCharacters(rest.substr(0, length))[0])) sounds.emplace_back(rest.substr(0, length));
        at += length;
    }
    return sounds;
}

void AnimaleseDialog::Created() {
    Instance = this;
    LireSons();
}

// Decoding them takes longer than a frame.
Task<> AnimaleseDialog::LireSons() {
    std::map<std::string, std::string> fichiers;
    for (const std::string son : SoundKeys)
        fichiers[son] = Resources::Path("sounds/Lettres/" + (son == " " ? "espace" : son == "." ? "pause" : son), {".ogg", ".mp3", ".wav"});
    // The job holds its own copy of the paths and touches no member, as it runs in the background.
    auto lire = [fichiers] {
        std::map<std::string, std::vector<float>> sons;
        for (const auto& [son, fichier] : fichiers)
            if (const auto clip = AudioClip::FromBytes(son, Files::Read(fichier).value_or(""))) sons[son] = clip->Samples();
        return sons;
    };
    const Ref<AnimaleseDialog> moi = this;
    auto lus = co_await InBackground(lire);
    // The component may have been destroyed during the wait.
    if (moi) audioClips = std::move(lus);
}

std::shared_ptr<const AudioClip> AnimaleseDialog::Combiner(const std::vector<std::string>& sons, float seconds) {
    constexpr int RATE = 44100;
    std::vector<float> output;
    for (const std::string& son : sons) {
        // Tested between sounds, so the last one is not cut short. With FLT_MAX the product
        // overflows to infinity and sets no limit.
        if (float(output.size()) > seconds * RATE) break;
        // A factor of 0 would read the first sample without end; the minimum of 0.1 prevents it.
        const float factor = std::max(Random::Range(pitchMin, pitchMax), 0.1f);
        const std::vector<float>& samples = audioClips[son];  // none for a letter of another alphabet
        // Skipping samples shortens and raises the sound: a factor of 2.5 takes samples 0, 2, 5, 7
        // and so on, and makes 400 out of 1000.
        for (size_t k = 0; size_t(factor * float(k)) < samples.size(); ++k) output.push_back(samples[size_t(factor * float(k))]);
    }
    return output.empty() ? nullptr : AudioClip::FromSamples("CombinedAudioClip", output, 1, RATE);
}

void AnimaleseDialog::Dire(const std::string& sentence, float seconds) {
    const auto clip = Combiner(ConvertTextToPhoneticSounds(ExtensionsMethods::TexteSansBalises(sentence)), seconds);
    // Stopping comes before the test, so a sentence without sounds still silences the previous
    // one.
    src.Stop();
    if (!clip) return;
    src.SetClip(clip);
    src.SetVolume(volume * SFXManager::Volume());
    src.Play();
}
