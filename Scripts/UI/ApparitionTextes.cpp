/*
 * Brings on titles glyph by glyph and takes them away again. A new showing first calls Commencer,
 * which halts the running animation and puts a fresh Frein in arret; that token travels with the
 * settings, so StopAnim can reach an animation already under way through its two flags.
 * Disparition runs the virtual StartDisparition, which lets a forced ending be seen before a
 * subclass fades its text. Created must have run first, since the titles use texte without a
 * check.
 */
#include <queue>

#include "Scripts/Models/ModelTexte.h"
#include "Scripts/UI/TextAnimeCharByCharAdvanced.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// Titles that come in glyph by glyph and go at once. Templates and clips call them by name.

/// What they share. A new animation silences the one before it.
class ApparitionTextesCartes : public AsyncBehaviour, public ApparitionTexte {
    COMPONENT(ApparitionTextesCartes)
public:
    virtual void StartApparition() { Commencer(); }
    // Clips reach the subclass's version through this plain call, as StartDisparition is virtual;
    // its task is not awaited here.
    virtual void Disparition() { StartDisparition(); }
    void StopAnim(bool forceComplete);  ///< jumps to the end, or stops where it is
    void SetText(std::string txt) { texte->SetText(std::move(txt)); }
    void DoFade() { Tweens::Fade(*texte, 0, 0.2f); }

    void Created() override { texte = Get<Text>(); }

protected:
    virtual Task<> StartDisparition();
    explicit ApparitionTextesCartes(const ApparitionTexte& usuelle = {}) : ApparitionTexte(usuelle) {}
    void Commencer();  ///< a new animation
    void FadeVertex(float duration);

    Ref<Text> texte;
};

DESCRIBE(ApparitionTextesCartes, AsyncBehaviour) {
    FIELD(duration);
    FIELD(delaiDepart);
    FIELD(delaiInter);
    FIELD(delaiMots);
    FIELD(delaiLigne);
    FIELD(ease);
    FIELD(overshoot);
    FIELD(alphaStart);
    FIELD(alphaEnd);
    FIELD(decalageCouleur);
    METHOD(StartApparition);
    METHOD(Disparition);
    METHOD(StopAnim);
    METHOD(SetText);
    METHOD(DoFade);
}

void ApparitionTextesCartes::Commencer() {
    // Running animations hold the old Frein, so they must be told to cease before arret points to
    // a new one.
    StopAnim(false);
    arret = std::make_shared<Frein>();
}

void ApparitionTextesCartes::StopAnim(bool forceComplete) {
    // The flags are not cleared again: finir stays set until the next Commencer, and
    // StartDisparition relies on that. Before the first animation there is no Frein and the call
    // does nothing.
    if (arret) (forceComplete ? arret->finir : arret->cesser) = true;
}

Task<> ApparitionTextesCartes::StartDisparition() {
    if (!arret || !arret->finir) co_return;
    for (int frame = 0; frame < 2; ++frame) co_await WaitForNextFrame();  // what was told to end is seen at its end
}

void ApparitionTextesCartes::FadeVertex(float duration) {
    // Comes first so that an entry still under way stops writing the same glyphs, and so that the
    // settings below carry the new arret.
    Commencer();
    Texte::ShowTextCharByCharFromSide(*texte, {.alphaStart = 1, .alphaEnd = 0, .delaiInter = 0, .duration = duration, .decalageCouleur = 0, .arret = arret});
}

/// The title of an attack: its lines slide in from both sides.
class ApparitionTexteAttaque : public ApparitionTextesCartes {
    COMPONENT(ApparitionTexteAttaque)
public:
    ApparitionTexteAttaque()
        : ApparitionTextesCartes({.delaiDepart = 0.5f, .delaiInter = 0.05f, .delaiMots = 0.15f, .duration = 0.25f,
                                  .ease = Easing::OutBack, .overshoot = 0.8f, .decalageCouleur = 1, .decalageX = 20}) {}
    void SetTexteLancerAttaque() { Annoncer(431); }
    void SetTexteAttaqueSuccess() { Annoncer(117); }
    void StartApparition() override {
        Commencer();
        // The first glyph waits for delaiDepart, 0.5 seconds by default, and the whole text would
        // show meanwhile.
        texte->SetAlpha(0);
        Texte::ShowTextCharByCharFromSide(*texte, *this);
    }

private:
    void Annoncer(int id) {
        SetText(ModelTexte::GetTexte(id));
        StartApparition();
    }
    Task<> StartDisparition() override {
        co_await ApparitionTextesCartes::StartDisparition();
        FadeVertex(0.2f);
    }
};

DESCRIBE(ApparitionTexteAttaque, ApparitionTextesCartes) {
    FIELD(decalageX);
    METHOD(SetTexteLancerAttaque);
    METHOD(SetTexteAttaqueSuccess);
}

/// A title of two words: the first flies in from afar, the second is typed with a splash for each glyph, and something
/// slides across.
class ApparitionTexteRaisin : public ApparitionTextesCartes {
    COMPONENT(ApparitionTexteRaisin)
public:
    ApparitionTexteRaisin()
        : ApparitionTextesCartes({.delaiDepart = 0.5f, .delaiInter = 0.05f, .delaiMots = 0.15f, .duration = 0.25f,
                                  .ease = Easing::OutBack, .overshoot = 0.8f, .decalageCouleur = 1, .couleur = WHITE, .zStart = -20}) {}
    void StartApparition() override;

private:
    Task<> Glisser(Arret arret);
    Task<> OnCharAppear(int charID, Vec3 charPos, float tempsRestant);
    Task<> StartDisparition() override {
        co_await ApparitionTextesCartes::StartDisparition();
        Tweens::Fade(*texte2, 0, 0.2f).Delay(0.05f);
    }

    Ref<Text> texte2;
    Ref<TextAnimeCharByCharAdvanced> txt2Anim;
    Ref<SceneObject> RaisinQuiAvance;  ///< what slides
    Easing easeRaisin = Easing::Linear;
    float dureeRaisin = 0;
    int DelaySplash = 200;             ///< milliseconds after its glyph
    Ref<SceneObject> Splash;           ///< copied for each that is under way
    std::queue<Ref<SceneObject>> Splashes;
};

DESCRIBE(ApparitionTexteRaisin, ApparitionTextesCartes) {
    FIELD(zStart);
    FIELD(zEnd);
    REQUIRED(texte2);
    REQUIRED(txt2Anim);
    REQUIRED(RaisinQuiAvance);
    FIELD(easeRaisin);
    FIELD(dureeRaisin);
    FIELD(DelaySplash);
    REQUIRED(Splash);
}

void ApparitionTexteRaisin::StartApparition() {
    Commencer();
    texte->SetText("fabuleux");
    texte2->SetText("raisin");
    // An earlier Disparition has faded this word to 0.
    texte2->SetAlpha(1);
    Texte::ShowTextCharByCharAlphaScaled(*texte, *this);
    txt2Anim->OnCharAppear = {this, &ApparitionTexteRaisin::OnCharAppear};
    txt2Anim->StartAnimation();
    Glisser(arret);
}

// Takes arret by value: a later Commencer replaces the member, yet this run must go on reading its
// own flags. finir cuts the wait short and leads to A; cesser leaves the object where it is,
// though a wait in progress still runs out.
Task<> ApparitionTexteRaisin::Glisser(Arret arret) {
    constexpr float DE = -2.5f, A = 3.14f;
    RaisinQuiAvance->SetLocalX(DE);
    for (float t = 0; t < txt2Anim->delaiDepart && !arret->finir; t += Time::Delta()) co_await WaitForNextFrame();
    // A dureeRaisin of 0 skips the loop and with it the division. With 2 seconds and a linear
    // ease, t = 1 gives Lerp(-2.5, 3.14, 0.5) = 0.32.
    for (float t = 0; t < dureeRaisin && !arret->cesser; t = arret->finir ? dureeRaisin : t + Time::Delta()) {
        RaisinQuiAvance->SetLocalX(Lerp(DE, A, Ease(easeRaisin, t / dureeRaisin)));
        co_await WaitForNextFrame();
    }
    // The loop ends before t / dureeRaisin is drawn at 1, so the end position is set here.
    if (!arret->cesser) RaisinQuiAvance->SetLocalX(A);
}

Task<> ApparitionTexteRaisin::OnCharAppear(int, Vec3 charPos, float) {
    // The cast keeps the fraction: 200 milliseconds give 0.2 seconds, where whole numbers would
    // give 0.
    co_await AsyncDelay(float(DelaySplash) / 1000);
    Ref<SceneObject> splash;
    // A splash is out of the queue while it shows, so two glyphs cannot share one. If the six
    // glyphs of the second word come within a second, six copies are made, and later runs reuse
    // them once they are back.
    if (Splashes.empty()) splash = Scene::Copy(Splash, Object());
    else splash = Splashes.front(), Splashes.pop();
    splash->SetPosition(charPos);
    splash->SetActive(true);
    co_await AsyncDelay(1.f);
    splash->SetActive(false);
    Splashes.push(splash);
}
