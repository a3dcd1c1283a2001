/*
 * Rolls a number within a single text: the old digits move off in the first half of a step, the
 * new ones move in during the second. Rouler picks the string and lays the text out each frame,
 * which runs Deformer through the hook set in Principal. SetValue and SetValueAnimated hide the
 * base's methods, they don't override them.
 */
#include "Scripts/UI/TextPro_RotatingCounter.h"

#include "engine/core/Time.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

DESCRIBE(TextPro_RotatingCounter, TextPro_RotatingCounter2) {}

void TextPro_RotatingCounter::SetValue(int newValue, FormatCompteur format, float animDuration) {
    tokenSourceLoop.Cancel();
    simple_.actuel = simple_.cible = newValue;
    tokenSourceLoop = CancelSource(*this);
    if (animDuration > 0) Rouler(format.Ecrire(newValue), animDuration, 1, tokenSourceLoop);
    else SetText(format.Ecrire(newValue));
}

Task<> TextPro_RotatingCounter::SetValueAnimated(int newValue, FormatCompteur format, float animDuration, float acceleration) {
    tokenSourceLoop.Cancel();
    simple_.cible = newValue;
    co_await Compter(false, format, animDuration, acceleration);
}

Task<> TextPro_RotatingCounter::Rouler(std::string texte, float duree, int sens, CancelToken arret) {
    Text& text = Principal();
    std::string avant = m_currentText, apres = texte;
    Aligner(avant, apres);
    std::u32string de = Utf::ToCharacters(avant), vers = Utf::ToCharacters(apres);
    // Aligner has made both strings equally long, so one index serves both.
    change_.resize(de.size());
    for (size_t i = 0; i < de.size(); ++i) change_[i] = de[i] != vers[i];
    sens_ = sens;
    for (float temps = 0; de != vers && temps < duree && !arret.IsCancelled();) {
        temps += Time::Delta();
        progres_ = Clamp01(temps / duree);
        text.SetText(progres_ < 0.5f ? avant : apres);
        text.LayOut(true);  // back at rest, then Deformer
        co_await NextFrame().Unless(arret);
    }
    // Cleared before the last layout, so that Deformer leaves the final digits at rest.
    change_.clear();
    SetText(std::move(texte));
}

void TextPro_RotatingCounter::Deformer(TextLayout& layout) {
    bool entrant = progres_ >= 0.5f;
    float chemin = entrant ? (progres_ - 0.5f) * 2 : progres_ * 2;
    // With a distance of 0.1 and counting up, progress 0.25 puts old digits at +0.05 and 0.75 puts
    // new ones at -0.05.
    float hauteur = m_scrollDistance * float(sens_) * (entrant ? chemin - 1 : chemin);
    // Old digits start to fade at progress 0.3 and are gone at 0.5; new ones appear from 0.6 and
    // are full at 0.75.
    float fondu = Clamp01(entrant ? (chemin - 0.2f) / 0.3f : (0.5f - progres_) / 0.2f);
    for (size_t i = 0; i < std::min(change_.size(), layout.characters.size()); ++i) {
        const TextCharacter& c = layout.characters[i];
        if (!change_[i] || !c.visible) continue;
        TextMesh& mesh = layout.meshes[c.mesh];
        for (int v = c.vertex; v < c.vertex + 4; ++v) {
            mesh.positions[v].y += hauteur;
            mesh.colors[v].a = std::uint8_t(float(mesh.colors[v].a) * fondu);
        }
    }
}
