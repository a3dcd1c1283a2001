#pragma once
#include <array>
#include <string>

#include "engine/data/Event.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

class Text;
class TextLayout;

/// How a counter writes its value.
struct FormatCompteur {
    bool isGold = false;               ///< cents
    int maxValueGold = 99999999;       ///< above it gold is shown, and counted, without cents
    bool showCurencySymbolForGold = false;
    bool fallbackToGoldIcon = false;   ///< for a player without a currency symbol

    std::string Ecrire(int value) const;
};

/// A number on its object's text. A new one is counted up or down to: at each step the digits that change roll.
/// The steps get shorter and then skip values, so that any way takes a few seconds.
///
///     or->SetValueAnimated(joueur.gold, {.isGold = true});
class TextPro_RotatingCounter2 : public Component {
    COMPONENT(TextPro_RotatingCounter2)
public:
    /// At once. While it counts: the new end of its way, unless CONTINUEANIMATIONIFANIMATING is off.
    void SetValue(int newValue, FormatCompteur format = {}, bool continueAnimationIfAnimating = true);
    /// Ends when it has counted to the end; at once when it was counting and only got another end to its way.
    /// The first step takes ANIMDURATION * ACCELERATION seconds, each next one ACCELERATION times the one before.
    /// LOGS: each step in the log.
    Task<> SetValueAnimated(int newValue, FormatCompteur format = {}, float animDuration = 0.2f, float acceleration = 0.9f,
                            bool logs = false);

    /// The same for "x/y". Only x is counted.
    void SetValueXY(int newValueX, int newValueY, bool continueAnimationIfAnimating = true);
    Task<> SetValueXYAnimated(int newValueX, int newValueY, float animDuration = 0.2f, float acceleration = 0.9f, bool logs = false);

    void SetText(std::string newText);

    int CurrentValue() const { return simple_.actuel; }  ///< only tests use it yet
    int TargetValue() const { return simple_.cible; }
    bool AnimeEnCours() const { return simple_.enCours; }
    bool AnimeEnCoursXY() const { return xy_.enCours; }

    void Created() override;

protected:
    Task<> Compter(bool xy, FormatCompteur format, float duree, float acceleration, bool logs = false);
    /// Shows the step to a text.
    virtual Task<> Rouler(std::string texte, float duree, int sens, CancelToken arret);
    virtual void Deformer(TextLayout& layout);
    Text& Principal();
    /// Puts marks without ink before the shorter text, so that units stand over units.
    static void Aligner(std::string& a, std::string& b);

    struct Compte {
        int actuel = 0, cible = 0;
        bool enCours = false;
    };
    float m_scrollDistance = 0.24f;  ///< how far a glyph rolls
    std::string m_currentText;
    Compte simple_, xy_;
    CancelSource tokenSourceLoop;
    float progres_ = 0;
    int sens_ = 1;

private:
    /// A place of the number while it rolls: where the corners of its old and its new glyph stand at rest.
    struct Place {
        bool change;
        std::array<Vec3, 4> ancien, nouveau;
    };
    std::string Ecrire(bool xy, const FormatCompteur& format) const;
    void PrepareTextNext();

    float m_fadeDistance = 0.12f;    ///< glyphs fade over this length beyond the text's box
    float m_alphaDelay = 0.5f;       ///< share of a step over which one glyph fades in, and the other out

    Ref<Text> m_TextComponent, m_TextComponentNext;
    int y_ = 0, yCible_ = 0;

    std::vector<Place> places_;      ///< empty when nothing rolls
};
