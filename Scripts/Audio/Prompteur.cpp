/*
 * Shows a text piece by piece in a box and lights it up word by word, timed to fit a sound if
 * there is one. PrepareText must come first: it finds the words, settles the letter size, shares
 * out the time and fills TxtChunks. PlayAnimeTexte then empties that queue, and PlayChunk colours
 * and enlarges the word being read. Words are read from the text's layout, so Disposer has to run
 * after a change of text and before Mots. A reading ends early when TokenCancel is cancelled, by
 * StopText or by the next reading.
 */
#include "Scripts/Audio/Prompteur.h"

#include <fmt/format.h>

#include <cmath>

#include "Scripts/Audio/SFXManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Time.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/locale/Letters.h"
#include "engine/math/Easing.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(Prompteur, AsyncBehaviour) {
    FIELD(LoadingIcon);
    FIELD(MinFontSize);
    FIELD(MaxFontSize);
    FIELD(methodeDecoupe);
    FIELD(delaiChar);
    FIELD(delaiMot);
    FIELD(delaiPonctuationCourte);
    FIELD(delaiPonctuationLongue);
    FIELD(useWeightedWordDuration);
    FIELD(methodeDuree);
    FIELD(PonctuationLongueChars);
    FIELD(PonctuationCourteChars);
    FIELD(ColorOn);
    FIELD(ColorOff);
    FIELD(scaleOn);
    FIELD(fisheye);
    METHOD(Lire);
    METHOD(StopText);
}

using Stop = WordInfo::TypeStop;

std::string WordInfo::ToString() const {
    return fmt::format("start: {}, end: {}, typeStop: {}, word: |{}|, charCount: {}", start, end, EnumName(typeStop), word, charCount);
}

void Prompteur::Created() {
    texte = Get<Text>();
    // Kept because Ajuster changes the box height for a while, and the cutting needs the real one.
    _originalHeight = texte->box.y;
    // A bound of 0 or less means the one set on the text itself.
    if (MinFontSize <= 0) MinFontSize = texte->minSize;
    if (MaxFontSize <= 0) MaxFontSize = texte->maxSize;
    if (LoadingIcon) LoadingIcon->SetActive(false);
}

// Words

Stop Prompteur::StopDe(char32_t c) const {
    auto dans = [c](const std::string& signes) { return Utf::ToCharacters(signes).find(c) != std::u32string::npos; };
    // A sign listed in both strings counts as long. UNSET marks the ordinary characters of a word.
    return dans(PonctuationLongueChars)   ? Stop::PONCTUALTION_LONGUE
           : dans(PonctuationCourteChars) ? Stop::PONCTUALTION_COURTE
           : Letters::IsBlank(c)          ? Stop::WHITESPACE
                                          : Stop::UNSET;
}

/// A mark after a blank ("mot !"), a word with a hyphen and a short quotation are held together.
WordInfo Prompteur::GetNextWordInfo(int index, bool searchShortQuotes) const {
    // The index must lie inside the layout. A word takes the blanks and marks that follow it and
    // ends before the next ordinary character: with "!" among the marks, "Oui ! Non" first gives
    // "Oui ! ".
    constexpr int CITATION = 20, BLANCS = 3;  // longer quotations are read word by word
    const auto& c = texte->Layout().characters;
    const int last = int(c.size()) - 1;
    const bool citation = searchShortQuotes && c[index].character == '"';
    WordInfo mot{.start = index, .end = index};
    bool ouverte = citation, separe = false, protege = false;
    int blancs = 0, marque = 0;
    for (int i = index + 1; i <= last; ++i) {
        // A quotation that is too long is read again from its start with the search off, so this
        // recurses once at most.
        if (citation && (i - index > CITATION || blancs > BLANCS)) return GetNextWordInfo(index, false);
        const char32_t signe = c[i].character;
        const Stop stop = StopDe(signe);
        if (stop == Stop::UNSET) {
            // A final character after a blank joins the current word instead of starting one: "a
            // b" is a single word.
            if (separe && !ouverte && i < last) break;
            marque = i;
            protege |= signe == '-';
            if (i == last) mot.typeStop = std::max(mot.typeStop, Stop::WHITESPACE);
            // Clearing separe as well lets what touches the closing quote still belong to it.
            if (ouverte && signe == '"') ouverte = separe = false, protege = true;
        } else {
            separe = true;
            // The strongest stop wins, which relies on the values of TypeStop rising from UNSET to
            // the long mark.
            mot.typeStop = std::max(mot.typeStop, stop);
            if (stop == Stop::WHITESPACE) ++blancs;
            else protege |= blancs > 0, marque = i;
        }
        mot.end = i;
    }
    std::u32string signes;
    for (int i = mot.start; i <= mot.end; ++i) {
        signes += c[i].character;
        mot.charCount += Letters::IsWordCharacter(c[i].character);
    }
    // One less than the number of characters: "Oui ! " has 6 and a length of 5.
    mot.length = mot.end - mot.start;
    mot.word = mot.securedword = Utf::FromCharacters(signes);
    // The unbroken part runs to the last letter or mark, 5 characters in "Oui ! ". The blank after
    // it stays outside, where a line may still break.
    const size_t tenus = size_t(marque - mot.start + 1);
    if (protege && marque > 0)
        mot.securedword = "<nobr>" + Utf::FromCharacters(signes.substr(0, tenus)) + "</nobr>" + Utf::FromCharacters(signes.substr(tenus));
    return mot;
}

std::vector<WordInfo> Prompteur::Mots() const {
    std::vector<WordInfo> mots;
    // Starting right after the previous end, the words cover the text without gap or overlap; an
    // empty text has none.
    for (int i = 0; i < int(texte->Layout().characters.size()); i = mots.back().end + 1) mots.push_back(GetNextWordInfo(i, true));
    return mots;
}

// Before it is read

void Prompteur::Disposer() {
    if (ForceMeshUpdateFunction) ForceMeshUpdateFunction(true, true);
    else texte->LayOut(true, true);
}

void Prompteur::PrepareText(const std::string& text, float dureeTotale) {
    if (LoadingIcon) LoadingIcon->SetActive(false);
    TxtChunks.clear();
    texte->SetText(text);
    Disposer();
    std::string tenu;
    // The first pass finds what must not be broken and rebuilds the text with it held together.
    // The words are then read again from the resized layout, for timing and cutting.
    for (const WordInfo& mot : Mots()) tenu += mot.securedword;
    texte->SetText(tenu);
    Ajuster();
    std::vector<WordInfo> mots = Mots();
    Chronometrer(mots, dureeTotale);
    Decouper(mots);
    texte->SetText("");
    Disposer();
}

/// The largest letters of which every word is as wide as the box at most; in height, the text is cut instead.
void Prompteur::Ajuster() {
    texte->box.y = 1000;
    texte->wraps = texte->autoSize = true;
    texte->minSize = MinFontSize, texte->maxSize = MaxFontSize;
    Disposer();
    _fontSize = texte->size;
    texte->box.y = _originalHeight;
    // Automatic sizing ends here, so that the pieces laid out later share this size instead of
    // each finding its own.
    texte->autoSize = false;
    texte->size = _fontSize;
    Disposer();
}

float Prompteur::Pause(const WordInfo& mot) const {
    return mot.typeStop == Stop::PONCTUALTION_LONGUE ? delaiPonctuationLongue : mot.typeStop == Stop::PONCTUALTION_COURTE ? delaiPonctuationCourte : 0;
}

void Prompteur::Chronometrer(std::vector<WordInfo>& mots, float dureeTotale) {
    float pauses = 0, poids = 0;
    auto poidsDe = [this](const WordInfo& mot) {
        const float lettres = float(mot.charCount);
        // Words of 4 and 16 letters weigh 2 and 4 with Sqrt, 16 and 256 with Pow, and 4 and 16
        // otherwise.
        return methodeDuree == MethodeDuree::Sqrt ? std::sqrt(lettres) : methodeDuree == MethodeDuree::Pow ? lettres * lettres : lettres;
    };
    for (const WordInfo& mot : mots) {
        // Lighting up the letters counts as a pause, since PlayChunk waits for it on top of the
        // word's own time.
        pauses += Pause(mot) + delaiChar * float(mot.length);
        poids += poidsDe(mot);
    }
    const float nombre = float(mots.size());
    const bool connue = dureeTotale > 0;
    // With a sound of 10 s, pauses of 2 s and 4 words, 8 s remain and _delaiMot is 2. Without a
    // sound the total is built up from delaiMot instead.
    _dureeTotaleSansPonctuation = connue ? dureeTotale - pauses : delaiMot * nombre;
    _delaiMot = connue && nombre > 0 ? _dureeTotaleSansPonctuation / nombre : delaiMot;
    _dureeTotale = connue ? dureeTotale : _dureeTotaleSansPonctuation + pauses;

    DureeDesMots.clear();
    // Of those 8 s, a word weighing 2 out of 10 gets 1.6. Equal words weigh the same, so they can
    // share a key. A total weight of 0 is replaced by 1 to avoid dividing by it.
    for (WordInfo& mot : mots) DureeDesMots[mot.word] = mot.duration = _dureeTotaleSansPonctuation / (poids > 0 ? poids : 1) * poidsDe(mot);
}

void Prompteur::Decouper(const std::vector<WordInfo>& mots) {
    std::vector<std::string> groupes(1);
    if (methodeDecoupe == MethodeDecoupe::Lignes) {
        const TextLayout& layout = texte->Layout();
        float hauteur = 0;
        for (const TextLine& ligne : layout.lines) {
            hauteur += ligne.height;
            // With a box of 100 and lines of 40, the third line would reach 120; it opens the next
            // group, whose height starts at 40.
            if (hauteur > _originalHeight) groupes.emplace_back(), hauteur = ligne.height;
            for (int i = ligne.first; i <= ligne.last; ++i) groupes.back() += Utf::FromCharacters(std::u32string(1, layout.characters[i].character));
            groupes.back() += "\n";
        }
        texte->wraps = false;  // the pieces have their own line breaks
        for (std::string& groupe : groupes)
            if (!groupe.empty()) TxtChunks.push_back(std::move(groupe));
        return;
    }
    const Stop fin = methodeDecoupe == MethodeDecoupe::Phrase ? Stop::PONCTUALTION_LONGUE : Stop::PONCTUALTION_COURTE;
    for (const WordInfo& mot : mots) {
        groupes.back() += mot.securedword;
        // A mark at the very end opens a group that stays empty; the loop below drops it.
        if (mot.typeStop >= fin) groupes.emplace_back();
    }
    for (const std::string& groupe : groupes)
        if (!groupe.empty()) AddToChunks(groupe);
}

/// A group that is higher than the box is cut between words, into pieces of about a line each.
void Prompteur::AddToChunks(const std::string& groupe) {
    texte->SetText(groupe);
    Disposer();
    const TextLayout& layout = texte->Layout();
    if (layout.height < _originalHeight) return TxtChunks.push_back(groupe);
    const float part = _originalHeight > 0 && !layout.lines.empty() ? layout.lines[0].height / _originalHeight : 0;
    // For example, 4 lines with 120 characters in all, each lower than the box, make 4 pieces of
    // about 30 characters.
    const int morceaux = int(layout.lines.size()) / std::max(int(part), 1);
    const int place = morceaux > 0 ? int(layout.characters.size()) / morceaux : 0;
    std::string morceau;
    int longueur = 0;
    for (const WordInfo& mot : Mots()) {
        // A word longer than place gets a piece to itself; the test for emptiness keeps an empty
        // piece from being pushed before it.
        if (!morceau.empty() && longueur + mot.length > place) {
            TxtChunks.push_back(std::exchange(morceau, {}));
            longueur = 0;
        }
        morceau += mot.securedword;
        longueur += mot.length + 1;
    }
    if (!morceau.empty()) TxtChunks.push_back(morceau);
}

// Reading

Task<> Prompteur::PlayText(std::string txt, Action<> OnStart) { return PlayTextWithSound(std::move(txt), std::move(OnStart), nullptr); }

Task<> Prompteur::PlayTextWithSound(std::string txt, Action<> OnStart, ParolePrompteur::Clip sound) {
    // The reading under way is cancelled before PrepareText replaces the queue that it draws from.
    StopText();
    PrepareText(txt, sound ? sound->Length() : 0);
    // Called once the preparation is over, just before sound and animation start together.
    OnStart();
    if (sound) {
        audioSource.SetClip(sound);
        audioSource.SetVolume(SFXManager::Volume());
        audioSource.Play();
    }
    co_await PlayAnimeTexte();
}

Task<> Prompteur::GetSoundAndPlayTextStream(std::string txt, Action<> OnStart) {
    if (LoadingIcon) LoadingIcon->SetActive(true);
    StopText();
    TokenCancel = CancelSource(*this);
    // A local copy, because another call can replace TokenCancel during the wait. If this one is
    // cancelled by then, the text is not played.
    const CancelToken token = TokenCancel;
    const ParolePrompteur::Clip clip = co_await parole.GetSound(txt, token);
    if (LoadingIcon) LoadingIcon->SetActive(false);
    if (!token.IsCancelled()) co_await PlayTextWithSound(txt, OnStart, clip);
}

Task<> Prompteur::Jouer(std::string url) {
    const CancelToken token = TokenCancel;
    const ParolePrompteur::Clip clip = co_await parole.LoadMusicStream(url, token);
    if (!clip || token.IsCancelled()) co_return;
    audioSource.SetClip(clip);
    audioSource.SetVolume(SFXManager::Volume());
    audioSource.Play();
}

void Prompteur::Arreter() {
    audioSource.Stop();
    TokenCancel.Cancel();
}

void Prompteur::StopText() {
    Arreter();
    if (texte) texte->SetText("");
}

Task<> Prompteur::PlayAnimeTexte() {
    TokenCancel.Cancel();
    TokenCancel = CancelSource(*this);
    const CancelToken token = TokenCancel;
    while (!TxtChunks.empty() && !token.IsCancelled()) {
        std::string morceau = std::move(TxtChunks.front());
        // The piece leaves the queue before the wait, since PrepareText can clear TxtChunks
        // meanwhile.
        TxtChunks.erase(TxtChunks.begin());
        co_await PlayChunk(std::move(morceau), token);
    }
}

Task<> Prompteur::PlayChunk(std::string txt, CancelToken token) {
    texte->SetText(txt);
    Disposer();
    // MajWordScale starts from these resting positions each time; scaling vertices already moved
    // would add up.
    repos.clear();
    for (const TextMesh& mesh : texte->Layout().meshes) repos.push_back(mesh.positions);

    // What a wait takes too long comes off the next one, or the rhythm would drift.
    float attenteLettre = 0, attenteMot = 0;
    for (const WordInfo& mot : Mots()) {
        int lettre = mot.start;
        do {
            ++lettre;
            // With a delay of 0.05 and frames of 0.016, four frames overshoot by 0.014, and the
            // next letter waits 0.036.
            attenteLettre += delaiChar;
            Eclairer(mot.start, mot.end, lettre);
            while (attenteLettre > 0) {
                const float reste = delaiChar > 0 ? (delaiChar - attenteLettre) / delaiChar : 1;
                // Progress through the word: at a length of 4 the first letter goes from 0.25 to
                // 0.5, and the fourth starts at 1, where Clamp01 holds it.
                const float p = Clamp01((reste + float(lettre - mot.start)) / float(std::max(mot.end - mot.start, 1)));
                if (scaleOn > 0) MajWordScale(mot.start, mot.end, Ease(Easing::OutBack, p, 5) * scaleOn);
                texte->ShowVertices();
                if (!co_await NextFrame().Unless(token)) co_return;
                attenteLettre -= Time::Delta();
            }
        } while (lettre < mot.end);
        const auto duree = DureeDesMots.find(mot.word);
        // DureeDesMots is keyed by the word's text; a word that is not found there takes the
        // average time.
        attenteMot += (useWeightedWordDuration && duree != DureeDesMots.end() ? float(duree->second) : _delaiMot) + Pause(mot);
        for (; attenteMot > 0; attenteMot -= Time::Delta())
            if (!co_await NextFrame().Unless(token)) co_return;
    }
}

// Repaints the whole piece, so the word read before returns to ColorOff. In a word from 10 to 14,
// letter 12 lights characters 10 to 12. PlayChunk makes the colours visible with ShowVertices.
void Prompteur::Eclairer(int start, int end, int lettre) {
    TextLayout& layout = texte->Layout();
    for (int i = 0; i < int(layout.characters.size()); ++i) {
        const TextCharacter& c = layout.characters[i];
        if (!c.visible) continue;
        Color32 couleur = i >= start && i <= std::min(end, lettre) ? ColorOn : ColorOff;
        // Overrides the alpha of both colours, so the letters are painted opaque.
        couleur.a = 255;
        std::fill_n(&layout.meshes[c.mesh].colors[c.vertex], 4, couleur);
    }
}

// Moves the corners of a word away from their common centre, the average of its visible
// characters' resting corners.
void Prompteur::MajWordScale(int startIndex, int endIndex, float scale) {
    TextLayout& layout = texte->Layout();
    Vec3 centre;
    float coins = 0;
    for (int i = startIndex; i <= endIndex && i < int(layout.characters.size()); ++i)
        if (const TextCharacter& c = layout.characters[i]; c.visible)
            for (int v = c.vertex; v < c.vertex + 4; ++v) centre += repos[c.mesh][v], ++coins;
    if (coins > 0) centre = centre * (1 / coins);
    for (int i = 0; i < int(layout.characters.size()); ++i) {
        const TextCharacter& c = layout.characters[i];
        if (!c.visible) continue;
        // A scale of 0 puts the other characters back at rest, among them the word enlarged
        // before.
        const float grandir = i >= startIndex && i <= endIndex ? scale : 0;
        for (int v = c.vertex; v < c.vertex + 4; ++v) {
            const Vec3 place = repos[c.mesh][v], dehors = place - centre;
            // At a scale of 0.2 a corner 10 from the centre moves out to 12. With fisheye it moves
            // by 0.2 whatever its distance, here to 10.2, and the tiny minimum avoids a division
            // by zero at the centre.
            layout.meshes[c.mesh].positions[v] = place + dehors * (fisheye ? grandir / std::max(dehors.Length(), 0.00001f) : grandir);
        }
    }
}
