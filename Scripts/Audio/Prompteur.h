#pragma once
#include <map>
#include <string>
#include <vector>

#include "Scripts/Audio/ParolePrompteur.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Wait.h"
#include "engine/math/Color32.h"

class Text;
struct TextCharacter;

enum class MethodeDecoupe { Lignes, Phrase, Ponctuation };
enum class MethodeDuree { Sqrt, Norm, Pow };  ///< of a word's letters, for the time that it gets

/// A word, with what follows it up to the next one.
struct WordInfo {
    enum class TypeStop { UNSET, WHITESPACE, PONCTUALTION_COURTE, PONCTUALTION_LONGUE };
    int start = 0, end = 0;   ///< characters, the last one included
    TypeStop typeStop = TypeStop::UNSET;
    std::string word;
    std::string securedword;  ///< with <nobr> around what must stay on one line
    int charCount = 0;        ///< letters, digits and underscores
    int length = 0;
    double duration = 0;           ///< seconds
    std::string ToString() const;  ///< not used yet
};

/// A text that is read out: it shows as much as its box holds, and lights each word as it is spoken. Its pace is that of a
/// sound, or its own.
class Prompteur : public AsyncBehaviour {
    COMPONENT(Prompteur)
public:
    Task<> PlayText(std::string txt, Action<> OnStart = {});
    void Lire(std::string txt) { PlayText(std::move(txt)); }  ///< for templates
    Task<> PlayTextWithSound(std::string txt, ParolePrompteur::Clip sound) { return PlayTextWithSound(std::move(txt), {}, std::move(sound)); }
    Task<> PlayTextWithSound(std::string txt, Action<> OnStart, ParolePrompteur::Clip sound);
    Task<> GetSoundAndPlayTextStream(std::string txt, Action<> OnStart = {});  ///< not used yet
    void LoadMusicAndPlay(std::string url) { Jouer(std::move(url)); }          ///< not used yet
    void StopText();

    Action<bool, bool> ForceMeshUpdateFunction;  ///< lays the text out in place of the text's own way

    void Created() override;
    void Destroyed() override { Arreter(); }
    void Quitting() override { TokenCancel.Cancel(); }

    // Words and pieces of the text that was prepared last

    std::vector<WordInfo> Mots() const;
    const std::vector<std::string>& Morceaux() const { return TxtChunks; }  ///< only tests use it yet
    void PrepareText(const std::string& text, float dureeTotale);
    float DureeTotale() const { return _dureeTotale; }  ///< only tests use it yet

private:
    WordInfo GetNextWordInfo(int index, bool searchShortQuotes) const;
    WordInfo::TypeStop StopDe(char32_t c) const;
    float Pause(const WordInfo& mot) const;
    void Ajuster();
    void Chronometrer(std::vector<WordInfo>& mots, float dureeTotale);
    void Decouper(const std::vector<WordInfo>& mots);
    void AddToChunks(const std::string& groupe);
    void Disposer();
    Task<> PlayAnimeTexte();
    Task<> PlayChunk(std::string txt, CancelToken token);
    void Eclairer(int start, int end, int lettre);
    void MajWordScale(int startIndex, int endIndex, float scale);
    void Arreter();
    Task<> Jouer(std::string url);

    // Authored

    Ref<SceneObject> LoadingIcon;
    float MinFontSize = 0, MaxFontSize = 0;  ///< 0: the text's own
    MethodeDecoupe methodeDecoupe = MethodeDecoupe::Ponctuation;
    float delaiChar = 0.02f, delaiMot = 0.2f, delaiPonctuationCourte = 0.2f, delaiPonctuationLongue = 0.5f;  ///< seconds
    bool useWeightedWordDuration = true;     ///< long words take longer
    MethodeDuree methodeDuree = MethodeDuree::Norm;
    std::string PonctuationLongueChars = ".!…?:;", PonctuationCourteChars = ",";
    Color ColorOn, ColorOff;
    float scaleOn = 0.1f;                    ///< by which the word grows that is spoken
    bool fisheye = false;                    ///< instead, all its corners move out by that distance
    ParolePrompteur parole;

    Ref<Text> texte;
    AudioSource audioSource;
    std::vector<std::string> TxtChunks;      ///< still to show
    float _originalHeight = 0, _fontSize = 0;
    float _dureeTotale = 0, _delaiMot = 0, _dureeTotaleSansPonctuation = 0;
    std::map<std::string, double> DureeDesMots;
    CancelSource TokenCancel;
    std::vector<std::vector<Vec3>> repos;    ///< the piece's vertices as they were laid out
};
