/*
 * Counts a shown number towards a target in steps and animates each step with two texts laid over
 * each other. The setters store the target; Compter moves the value and awaits Rouler, which lays
 * out the old and new strings, records the resting places of their glyphs in places_ and has
 * Deformer move them every frame. A running Compter reads the target again at each step, so a
 * setter can redirect it without a restart. The simple and the x/y count share one cancel source,
 * so starting one ends the other.
 */
#include "Scripts/UI/TextPro_RotatingCounter2.h"

#include <fmt/format.h>

#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(TextPro_RotatingCounter2, Component) {
    FIELD(m_scrollDistance);
    FIELD(m_fadeDistance);
    FIELD(m_alphaDelay);
}

namespace {

constexpr float PAS_LISIBLE = 0.06f;  // seconds; shorter steps skip values
constexpr const char* SANS_ENCRE = "\u200E";

std::array<Vec3, 4> Coins(const TextLayout& layout, const TextCharacter& character) {
    std::array<Vec3, 4> coins{character.bottomLeft, character.topLeft, character.topRight, character.bottomRight};
    // The character's own box stands in for a glyph without ink, since Rouler still needs its
    // place to slide a neighbour towards.
    if (!character.visible) return coins;
    std::copy_n(&layout.meshes[character.mesh].positions[character.vertex], 4, coins.begin());
    return coins;
}

}  // namespace

void TextPro_RotatingCounter2::Aligner(std::string& a, std::string& b) {
    // For "9" and "10" reste is 1: the first string gets one mark in front, and the 9 then shares
    // its index with the 0.
    int reste = Utf::Length(b) - Utf::Length(a);
    std::string marques;
    for (int i = std::abs(reste); i > 0; --i) marques += SANS_ENCRE;
    (reste > 0 ? a : b).insert(0, marques);
}

std::string FormatCompteur::Ecrire(int value) const {
    if (!isGold) return Texte::ToSpacedString(value);
    if (showCurencySymbolForGold) return Texte::ToTextGold(value, true, maxValueGold, fallbackToGoldIcon);
    return Texte::ToTextCent(value, true, maxValueGold);
}

void TextPro_RotatingCounter2::Created() { m_currentText = Principal().text; }

Text& TextPro_RotatingCounter2::Principal() {
    // Hooked up once, at first use, so this also works before Created and Deformer is not added
    // again.
    if (!m_TextComponent) {
        m_TextComponent = Get<Text>();
        m_TextComponent->shaping.Add({this, &TextPro_RotatingCounter2::Deformer});
    }
    return *m_TextComponent;
}

void TextPro_RotatingCounter2::SetText(std::string newText) {
    // Emptied before the text changes: without places Deformer returns at once and the glyphs stay
    // at rest.
    places_.clear();
    m_currentText = newText;
    Principal().SetText(std::move(newText));
    if (m_TextComponentNext) m_TextComponentNext->SetText("");
}

// Values

void TextPro_RotatingCounter2::SetValue(int newValue, FormatCompteur format, bool continueAnimationIfAnimating) {
    simple_.cible = newValue;
    // Compter compares with cible before each step, so storing the new target is enough.
    if (simple_.enCours && continueAnimationIfAnimating) return;
    tokenSourceLoop.Cancel();
    simple_.actuel = newValue;
    SetText(Ecrire(false, format));
}

Task<> TextPro_RotatingCounter2::SetValueAnimated(int newValue, FormatCompteur format, float animDuration, float acceleration,
                                                 bool logs) {
    simple_.cible = newValue;
    // A count under way keeps its own format and pace; the ones given here are then dropped.
    if (!simple_.enCours) co_await Compter(false, format, animDuration, acceleration, logs);
}

void TextPro_RotatingCounter2::SetValueXY(int newValueX, int newValueY, bool continueAnimationIfAnimating) {
    xy_.cible = newValueX, yCible_ = newValueY;
    if (xy_.enCours && continueAnimationIfAnimating) return;
    tokenSourceLoop.Cancel();
    xy_.actuel = newValueX, y_ = newValueY;
    SetText(Ecrire(true, {}));
}

Task<> TextPro_RotatingCounter2::SetValueXYAnimated(int newValueX, int newValueY, float animDuration, float acceleration,
                                                   bool logs) {
    // The old y stays on show while x is counted; Compter takes over yCible_ at the end.
    xy_.cible = newValueX, yCible_ = newValueY;
    if (xy_.enCours) co_return;
    FormatCompteur nombre;
    co_await Compter(true, nombre, animDuration, acceleration, logs);
}

std::string TextPro_RotatingCounter2::Ecrire(bool xy, const FormatCompteur& format) const {
    return xy ? format.Ecrire(xy_.actuel) + "/" + format.Ecrire(y_) : format.Ecrire(simple_.actuel);
}

Task<> TextPro_RotatingCounter2::Compter(bool xy, FormatCompteur format, float duree, float acceleration, bool logs) {
    tokenSourceLoop.Cancel();  // another way that was counted ends here, at its end
    // The local keeps this loop on its own source even after a later call has put another one in
    // tokenSourceLoop.
    CancelSource arret(*this);
    tokenSourceLoop = arret;
    Compte& compte = xy ? xy_ : simple_;
    compte.enCours = true;
    std::int64_t saut = 1;
    while (compte.actuel != compte.cible && !arret.IsCancelled()) {
        // The lower bound keeps the division below away from zero and limits saut to about 600000.
        duree = std::max(duree * acceleration, 1e-7f);
        // With 0.2 s and 0.9 the first step lasts 0.18 s and moves by 1; the nineteenth lasts
        // about 0.027 s, and 0.06 / 0.027 makes it move by 2. The max keeps saut from shrinking.
        saut = std::max(saut, std::int64_t(PAS_LISIBLE / duree));
        std::int64_t pas = format.isGold && compte.actuel > format.maxValueGold ? saut * 100 : saut;
        // Worked out anew at each step, since a setter may have moved the target to the other
        // side.
        int sens = compte.actuel < compte.cible ? 1 : -1;
        std::int64_t reste = std::int64_t(compte.cible) - compte.actuel;
        // The last step lands exactly on the target. Otherwise the result lies between two ints,
        // so the cast can't overflow.
        compte.actuel = std::abs(reste) <= pas ? compte.cible : int(compte.actuel + sens * pas);
        if (logs) Hey::LOGSTD(fmt::format("{}: {} of {} in {} s", Object().name, compte.actuel, compte.cible, duree));
        co_await Rouler(Ecrire(xy, format), duree, sens, arret);
    }
    compte.enCours = false;
    // A cancelled count ends on its target too, so value and text agree afterwards.
    compte.actuel = compte.cible;
    if (xy) y_ = yCible_;
    SetText(Ecrire(xy, format));
}

// The roll of one step

Task<> TextPro_RotatingCounter2::Rouler(std::string texte, float duree, int sens, CancelToken arret) {
    Text& ancien = Principal();
    PrepareTextNext();
    Text& nouveau = *m_TextComponentNext;
    // Must be empty before the layouts below, or Deformer would shift the glyphs and Coins would
    // record places that are not at rest.
    places_.clear();
    std::string avant = m_currentText, apres = texte;
    Aligner(avant, apres);
    ancien.SetText(avant);
    nouveau.SetText(apres);
    nouveau.LayOut(true);
    ancien.LayOut(true);

    const TextLayout &a = ancien.Layout(), &b = nouveau.Layout();
    bool change = false;
    for (size_t k = 0; k < std::min(a.characters.size(), b.characters.size()); ++k) {
        const TextCharacter &sortant = a.characters[k], &entrant = b.characters[k];
        Place place{sortant.character != entrant.character, Coins(a, sortant), Coins(b, entrant)};
        // What leaves without a successor goes along with its neighbour.
        if (!entrant.visible) {
            // Brings the old glyph's right edge to the left edge of the new place: from 2 to 5
            // with a new place at 4, it moves by -1 and ends from 1 to 4.
            float vers = place.nouveau[0].x - place.ancien[3].x;
            for (int i = 0; i < 4; ++i) place.nouveau[i] = place.ancien[i] + Vec3(vers, 0);
        }
        places_.push_back(place);
        change |= places_.back().change;
    }
    sens_ = sens;
    // A step that changes no glyph takes no time. The frames need no new layout, because Deformer
    // works from places_ and not from the frame before.
    for (float temps = 0; change && temps < duree && !arret.IsCancelled();) {
        temps += Time::Delta();
        progres_ = Clamp01(temps / duree);
        for (Text* text : {&ancien, &nouveau}) {
            Deformer(text->Layout());
            text->ShowVertices();
        }
        co_await NextFrame().Unless(arret);
    }
    SetText(std::move(texte));
}

/// A second text that lies on the first one and shows the glyphs that come in.
void TextPro_RotatingCounter2::PrepareTextNext() {
    Text& ancien = Principal();
    if (!m_TextComponentNext) {
        SceneObject& object = Scene::Create("Suivant", ancien.Object());
        object.layer = ancien.Object().layer;
        m_TextComponentNext = object.Add<Text>();
        m_TextComponentNext->shaping.Add({this, &TextPro_RotatingCounter2::Deformer});
    }
    // Copied at every step, so that a change to the first text's settings reaches the second one
    // too.
    static_cast<TextSettings&>(*m_TextComponentNext) = ancien;
    m_TextComponentNext->material = ancien.material;
    m_TextComponentNext->sortingLayer = ancien.sortingLayer;
    m_TextComponentNext->order = ancien.order;
    m_TextComponentNext->clip = ancien.clip;
}

/// Places the glyphs for the present progress. Those that stay slide to their new place; the others roll and fade.
void TextPro_RotatingCounter2::Deformer(TextLayout& layout) {
    if (places_.empty()) return;
    bool entrant = m_TextComponentNext && &layout == &m_TextComponentNext->Layout();
    const Text& text = entrant ? *m_TextComponentNext : *m_TextComponent;
    // Counting up by 0.24, at progress 0.25 the old glyph stands 0.06 above its place and the new
    // one 0.18 below.
    float p = progres_, demiHauteur = text.box.y / 2, parcours = m_scrollDistance * float(sens_);
    // With a delay of 0.5 the new glyph is full at half the step, and the old one begins to fade
    // there. A delay of zero skips the division.
    float fondu = m_alphaDelay <= 0 ? 1 : Clamp01((entrant ? p : 1 - p) / m_alphaDelay);
    for (size_t k = 0; k < std::min(places_.size(), layout.characters.size()); ++k) {
        const TextCharacter& character = layout.characters[k];
        if (!character.visible) continue;
        const Place& place = places_[k];
        TextMesh& mesh = layout.meshes[character.mesh];
        for (int i = 0; i < 4; ++i) {
            Vec3& coin = mesh.positions[character.vertex + i];
            // A glyph that stays is drawn by the old text alone; in the new one it is hidden, or
            // it would show twice.
            float alpha = place.change ? fondu : !entrant;
            if (!entrant) coin.x = Lerp(place.ancien[i].x, place.nouveau[i].x, p);
            if (place.change) {
                coin.y = entrant ? place.nouveau[i].y + parcours * (p - 1) : place.ancien[i].y + parcours * p;
                // Measured from y = 0. With a fade distance of 0.12, a corner 0.03 beyond the box
                // keeps at most 0.75 of its alpha; with a distance of 0 it is cut off at the edge.
                float dehors = std::max(std::abs(coin.y) - demiHauteur, 0.f);
                alpha = std::min(alpha, dehors < m_fadeDistance ? 1 - dehors / m_fadeDistance : float(dehors <= 0));
            }
            // Set from the text's colour and not multiplied into the last value, so repeated
            // frames don't darken it.
            mesh.colors[character.vertex + i].a = std::uint8_t(255 * text.color.a * alpha);
        }
    }
}
