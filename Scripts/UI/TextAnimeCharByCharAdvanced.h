#pragma once
#include <memory>
#include <vector>

#include "engine/core/Action.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/scene/Component.h"

class Text;

/// How the glyphs of a text appear: each runs the same short animation, one after the other. Curves go from 0 to 1, the
/// glyph's progress; each counts only when it is switched on.
struct AnimeCharByChar {
    bool alpha = false, scale = false, yPos = false, zPos = false, color = false;
    Curve alphaCurve = Curve::Linear(0, 0, 1, 1);
    Curve scaleCurve = Curve::Linear(0, 0, 1, 1);  ///< about the glyph's middle
    Curve yPosCurve, zPosCurve;                    ///< added to its place
    Gradient colorCurve;                           ///< times its own colour

    // Seconds

    float duration = 0.2f;      ///< of one glyph
    float delaiInter = 0.1f;    ///< from one glyph to the next
    float delaiMots = 0;        ///< more for each blank before it
    float delaiLigne = 0;       ///< more for each line break before it
    float delaiDepart = 0, delaiFin = 0;  ///< before the first glyph and after the last

    bool reversed = false;      ///< each glyph's animation runs backwards
    bool reversedsens = false;  ///< from the last glyph to the first
    bool resetTextAfterAnim = true;  ///< at the end every glyph is at rest

    bool addCaret = false;      ///< a typing mark goes before the glyphs and blinks
    float caretOn = 0.5f, caretOff = 0.5f;
};

/// How a running reveal is to end.
struct TextAnimeCancelInfos {
    bool IsCancelled = false;
    bool CallOnComplete = true;
    bool CompleteAnime = false;  ///< jumps to its end; otherwise it stops where it is
    bool ClearText = false;      ///< stopped, it leaves no text
    CancelSource arret;          ///< ends it at once

    void CancelAnime(bool callOnComplete, bool completeAnime, bool clearText);
};

/// Reveals texts glyph by glyph.
class TextAnimeCharByCharAdvanced : public Component, public AnimeCharByChar {
    COMPONENT(TextAnimeCharByCharAdvanced)
public:
    using Cancel = std::shared_ptr<TextAnimeCancelInfos>;

    std::vector<Ref<Text>> textes;  ///< none authored: the one of its object

    /// A reveal that still runs stays as it is, and nobody is told of its end.
    void StartAnimation(Action<> onComplete = {});
    /// Jumps to the end, or stops there and then, with or without its text.
    void StopAnimation(bool callOnCompleteAction, bool completeAnimation, bool clearText);
    float GetDuration() const;  ///< of the first text, without the waits before and after

    /// Each glyph that starts: its turn, the middle of its place in the world, and the seconds left until the end.
    Action<int, Vec3, float> OnCharAppear;
    /// Lays the texts out in place of their own layout.
    Action<> ForceMeshUpdateFuntion;

    static float GetDuration(Text& text, const AnimeCharByChar& anime, const Action<>& ForceMeshUpdateFuntion = {});
    /// Reveals one text, and ends with it.
    static Task<> ShowTextCharByCharAdvanced(Ref<Text> text, AnimeCharByChar anime, Cancel cancelationInfos,
                                             Action<> ForceMeshUpdateFuntion = {}, Action<int, Vec3, float> OnCharAppear = {});

    void Created() override;

private:
    Task<> Montrer(Action<> onComplete, Cancel infos);

    Cancel _cancelInfos;  ///< of the last reveal
};
