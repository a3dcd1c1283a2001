/*
 * Reveals texts glyph by glyph by moving, scaling and recolouring the vertices of a finished
 * layout. StartAnimation stops an earlier run and starts Montrer, which runs one
 * ShowTextCharByCharAdvanced per text and waits for them together. Each has its own Apparition:
 * Preparer takes order and start times from the layout, then in each frame the loop sets progres
 * and Appliquer writes the vertices from the copy at rest. The reveals of one start share a
 * TextAnimeCancelInfos, through which StopAnimation or a new start ends them.
 */
#include "Scripts/UI/TextAnimeCharByCharAdvanced.h"

#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/locale/Letters.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(TextAnimeCharByCharAdvanced, Component) {
    FIELD(textes);
    FIELD(alpha);
    FIELD(alphaCurve);
    FIELD(scale);
    FIELD(scaleCurve);
    FIELD(yPos);
    FIELD(yPosCurve);
    FIELD(zPos);
    FIELD(zPosCurve);
    FIELD(color);
    FIELD(colorCurve);
    FIELD(delaiDepart);
    FIELD(delaiFin);
    FIELD(delaiInter);
    FIELD(delaiMots);
    FIELD(delaiLigne);
    FIELD(duration);
    FIELD(reversed);
    FIELD(reversedsens);
    FIELD(resetTextAfterAnim);
    FIELD(addCaret);
    FIELD(caretOn);
    FIELD(caretOff);
}

namespace {

bool EstFinDeLigne(char32_t c) { return c == '\n' || c == U'\u2028'; }

void Disposer(Text& text, const Action<>& autrement, bool relire) {
    if (autrement) autrement();
    else text.LayOut(relire, relire);
}

/// What the reveal of one text knows of its glyphs.
class Apparition {
public:
    explicit Apparition(const AnimeCharByChar& anime) : anime_(anime) {}

    int nombre = 0;              ///< of glyphs that appear
    std::vector<int> tours;      ///< the character of each turn
    std::vector<float> departs;  ///< when each turn starts
    std::vector<float> progres;  ///< of each character, 0 to 1
    float duree = 0;
    int curseur = -1;            ///< the character behind which the caret stands
    bool curseurVisible = false;

    void Preparer(const TextLayout& layout) {
        const auto& characters = layout.characters;
        // The caret is the last character and takes no turn. An empty layout with a caret gives
        // -1, hence the max further down.
        nombre = int(characters.size()) - anime_.addCaret;
        float depart = 0;
        for (int k = 0; k < nombre; ++k) {
            int i = anime_.reversedsens ? nombre - 1 - k : k;
            tours.push_back(i);
            departs.push_back(depart);
            char32_t c = characters[i].character;
            // A blank or a line end holds back the turns after it, not its own.
            depart += anime_.delaiInter + (Letters::IsBlank(c) ? anime_.delaiMots : 0) + (EstFinDeLigne(c) ? anime_.delaiLigne : 0);
        }
        // Three letters 0.1 apart start at 0, 0.1 and 0.2 and leave depart at 0.3; with duration
        // 0.5 the whole takes 0.3 - 0.1 + 0.5 = 0.7.
        duree = std::max(depart - anime_.delaiInter, 0.f) + anime_.duration;
        progres.assign(std::max(nombre, 0), 0);
        Retenir(layout);
    }

    /// The text as it is at rest.
    void Retenir(const TextLayout& layout) { repos_ = layout.meshes; }

    void Appliquer(TextLayout& layout) const {
        // A layout with another number of meshes does not fit the copy at rest and is left alone.
        if (layout.meshes.size() != repos_.size()) return;
        int fin = std::min(nombre, int(layout.characters.size()));
        for (int i = 0; i < fin; ++i)
            if (layout.characters[i].visible) Transformer(layout, layout.characters[i], progres[i]);
        if (anime_.addCaret && !anime_.reversedsens && nombre + 1 == int(layout.characters.size())) PoserCurseur(layout);
    }

private:
    void Transformer(TextLayout& layout, const TextCharacter& c, float p) const {
        TextMesh& mesh = layout.meshes[c.mesh];
        const TextMesh& repos = repos_[c.mesh];
        // A glyph is a quad of four vertices from c.vertex on; one that does not fit both meshes
        // is passed over.
        if (c.vertex + 4 > int(std::min(mesh.positions.size(), repos.positions.size()))) return;
        if (anime_.scale || anime_.yPos || anime_.zPos) {
            float s = anime_.scale ? anime_.scaleCurve.At(p) : 1;
            Vec3 decalage{0, anime_.yPos ? anime_.yPosCurve.At(p) : 0, anime_.zPos ? anime_.zPosCurve.At(p) : 0};
            Vec3 centre = (repos.positions[c.vertex] + repos.positions[c.vertex + 2]) * 0.5f;
            // Counted from the rest position, so the frames do not add up. Corners at 10 and 20
            // with s 0.5 go to 12.5 and 17.5, and decalage is added to that.
            for (int v = c.vertex; v < c.vertex + 4; ++v) mesh.positions[v] = (repos.positions[v] - centre) * s + decalage + centre;
        }
        if (!anime_.color && !anime_.alpha) return;
        for (int v = c.vertex; v < c.vertex + 4; ++v) {
            Color32 couleur = repos.colors[v];
            if (anime_.color) couleur = Color(couleur) * anime_.colorCurve.At(p);
            // The curve replaces the text's own alpha. It is clamped because a value above 1 would
            // not fit into the byte.
            if (anime_.alpha) couleur.a = std::uint8_t(255 * Clamp01(anime_.alphaCurve.At(p)));
            mesh.colors[v] = couleur;
        }
    }

    /// On the place of the next glyph that is no blank.
    void PoserCurseur(TextLayout& layout) const {
        const TextCharacter& marque = layout.characters[nombre];
        if (!marque.visible) return;
        float blancs = 0;
        int i = curseur + 1;
        // When only blanks remain, i stops at the caret itself, and the shift is then their width
        // backwards.
        for (; i < nombre && Letters::IsBlank(layout.characters[i].character); ++i)
            blancs += layout.characters[i].advance - layout.characters[i].origin;
        const TextCharacter& suivant = layout.characters[i];
        Vec3 decalage{suivant.advance - marque.advance - blancs, suivant.baseline - marque.baseline};
        TextMesh& mesh = layout.meshes[marque.mesh];
        for (int v = marque.vertex; v < marque.vertex + 4; ++v) {
            mesh.positions[v] = repos_[marque.mesh].positions[v] + decalage;
            mesh.colors[v].a = curseurVisible ? 255 : 0;
        }
    }

    const AnimeCharByChar anime_;
    std::vector<TextMesh> repos_;
};

}  // namespace

void TextAnimeCancelInfos::CancelAnime(bool callOnComplete, bool completeAnime, bool clearText) {
    IsCancelled = true;
    CallOnComplete = callOnComplete;
    CompleteAnime = completeAnime;
    ClearText = clearText;
}

void TextAnimeCharByCharAdvanced::Created() {
    if (textes.empty())
        if (Ref<Text> text = Get<Text>()) textes.push_back(text);
}

void TextAnimeCharByCharAdvanced::StartAnimation(Action<> onComplete) {
    if (_cancelInfos) {
        // The flags are set before the wait is cut short, since the woken reveal reads them. The
        // new run gets its own infos, so these flags do not reach it.
        _cancelInfos->CancelAnime(false, false, false);
        _cancelInfos->arret.Cancel();
    }
    _cancelInfos = std::make_shared<TextAnimeCancelInfos>();
    Montrer(std::move(onComplete), _cancelInfos);
}

Task<> TextAnimeCharByCharAdvanced::Montrer(Action<> onComplete, Cancel infos) {
    std::vector<Task<>> apparitions;
    for (const Ref<Text>& text : textes)
        apparitions.push_back(ShowTextCharByCharAdvanced(text, *this, infos, ForceMeshUpdateFuntion, OnCharAppear));
    co_await All(apparitions);
    if (infos->CallOnComplete && HasObject()) onComplete();
}

void TextAnimeCharByCharAdvanced::StopAnimation(bool callOnCompleteAction, bool completeAnimation, bool clearText) {
    // No wait is cut short here: the reveals see the flags when they next run on. With
    // completeAnimation the glyphs jump to their end, but delaiFin still runs.
    if (_cancelInfos) _cancelInfos->CancelAnime(callOnCompleteAction, completeAnimation, clearText);
}

float TextAnimeCharByCharAdvanced::GetDuration() const {
    return textes.empty() || !textes.front() ? 0 : GetDuration(*textes.front(), *this, ForceMeshUpdateFuntion);
}

// Lays the text out and comes to the same sum as Preparer, without delaiDepart and delaiFin.
float TextAnimeCharByCharAdvanced::GetDuration(Text& text, const AnimeCharByChar& anime, const Action<>& ForceMeshUpdateFuntion) {
    Disposer(text, ForceMeshUpdateFuntion, true);
    float duree = anime.duration;
    for (const TextCharacter& c : text.Layout().characters) {
        if (Letters::IsBlank(c.character)) duree += anime.delaiMots;
        if (EstFinDeLigne(c.character)) duree += anime.delaiLigne;
    }
    return duree + anime.delaiInter * float(std::max(int(text.Layout().characters.size()) - 1, 0));
}

// The parameters are taken by value because the coroutine outlives the call; the settings are a
// copy that later changes to the component do not reach.
Task<> TextAnimeCharByCharAdvanced::ShowTextCharByCharAdvanced(Ref<Text> text, AnimeCharByChar anime, Cancel cancelationInfos,
                                                               Action<> ForceMeshUpdateFuntion,
                                                               Action<int, Vec3, float> OnCharAppear) {
    if (!text) co_return;
    const std::string sansCurseur = text->text, avecCurseur = anime.addCaret ? sansCurseur + "_" : sansCurseur;
    const bool autoSize = text->autoSize;
    if (anime.addCaret) {
        if (autoSize) text->LayOut(true);  // the caret must not make the text smaller
        text->autoSize = false;
        text->SetText(avecCurseur);
    }
    Disposer(*text, ForceMeshUpdateFuntion, true);

    auto apparition = std::make_shared<Apparition>(anime);
    apparition->Preparer(text->Layout());
    // Whoever changes the text's look meanwhile has it laid out anew.
    Action<TextLayout&> refaire = Unowned{[apparition](TextLayout& layout) {
        // Appliquer computes from the copy at rest, so the fresh layout must be stored first.
        apparition->Retenir(layout);
        apparition->Appliquer(layout);
    }};
    text->shaping.Add(refaire);
    // To be called on each way out while the text exists, or the handler stays in shaping and the
    // caret in the text.
    auto rendre = [&] {
        text->shaping.Remove(refaire);
        if (!anime.addCaret) return;
        text->autoSize = autoSize;
        if (text->text == avecCurseur) text->SetText(sansCurseur);  // or it shows something else by now
    };

    const float bout = anime.reversed ? 0 : 1;
    // With nothing to show, fini starts true and tfin at 0, so the loop does not run at all.
    const bool vide = apparition->nombre < 1 && !anime.addCaret;
    float t = -anime.delaiDepart, tfin = vide ? 0 : anime.delaiFin, tCurseur = 0;
    // placeCurseur starts below -1, so that the first frame, where dernier may still be -1,
    // already places and shows the caret before the first glyph.
    int dernierTour = -1, placeCurseur = -2;
    for (bool fini = vide; !fini || tfin > 0;) {
        if (fini) tfin -= Time::Delta();
        t += Time::Delta();
        tCurseur += Time::Delta();
        if (tCurseur >= (apparition->curseurVisible ? anime.caretOn : anime.caretOff)) {
            apparition->curseurVisible = !apparition->curseurVisible;
            tCurseur = 0;
        }

        fini = true;
        int dernier = -1;
        for (int k = 0; k < apparition->nombre; ++k) {
            float passe = t - apparition->departs[k];
            // With duration 0.5 and start 0.1, t 0.35 gives 0.25 / 0.5 = 0.5. Without a duration
            // the glyph jumps from 0 to 1 at its turn.
            float o = anime.duration > 0 ? passe / anime.duration : float(passe >= 0);
            if (anime.reversed) o = 1 - o;
            if (cancelationInfos->IsCancelled && cancelationInfos->CompleteAnime) o = bout;
            int i = apparition->tours[k];
            apparition->progres[i] = Clamp01(o);
            fini &= anime.reversed ? o <= 0 : o >= 1;
            if (o <= 0) continue;
            dernier = k;
            // Each turn is reported once, even when a slow frame brings several.
            if (k <= dernierTour) continue;
            dernierTour = k;
            if (OnCharAppear && i < int(text->Layout().characters.size()))
                OnCharAppear(k, text->PlaceOf(text->Layout().characters[i]), apparition->duree - t);
        }
        if (anime.addCaret && !anime.reversedsens) {
            if (dernier > placeCurseur) {
                // A turn can serve as a character index here, because without reversedsens the two
                // are equal.
                placeCurseur = apparition->curseur = dernier;
                apparition->curseurVisible = true;
                tCurseur = 0;
            }
            // With a wait at its end the reveal ends while the caret is hidden.
            if (apparition->curseurVisible && anime.delaiFin > 0 && tfin <= 0) tfin = 1e-6f;
        }
        apparition->Appliquer(text->Layout());
        text->ShowVertices();

        co_await NextFrame().Unbound().Unless(cancelationInfos->arret);
        // The text may have gone during the wait, and rendre would touch it.
        if (!text) co_return;
        if (cancelationInfos->IsCancelled && !cancelationInfos->CompleteAnime) {
            rendre();
            if (cancelationInfos->ClearText) text->SetText("");
            co_return;
        }
    }
    rendre();
    // The end value becomes the text's own alpha, so that it outlasts the vertices written here.
    // bout is 0 when reversed: a curve rising from 0 to 1 then leaves the text unseen.
    if (anime.alpha) text->color.a = anime.alphaCurve.At(bout);
    if (anime.resetTextAfterAnim) Disposer(*text, ForceMeshUpdateFuntion, false);
}
