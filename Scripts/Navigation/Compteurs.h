#pragma once
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class BoutonSprite;
class LumieresCompteurGold;
class ParticleSystem;
class SRMovieClip;
class SpriteRenderer;

/// A currency in the header: its icon and an amount whose digits roll, on a pill that takes the width which is left.
/// A value below 0 stands for what the player has.
class Abs_Compteur : public AsyncBehaviour {
    COMPONENT(Abs_Compteur)
public:
    const Ref<Text>& texte() const { return affichage; }
    SceneObject& Icone() const { return *icone; }
    void SetAddSize(float add);  ///< units longer than by itself
    /// Gives all amounts one size, which stays while they count.
    static void Accorder(const std::vector<Ref<Abs_Compteur>>& compteurs);

    virtual void SetValue(int value) { txTextProRotatingCounter2->SetValue(value < 0 ? Solde() : value, Format()); }
    virtual Task<> SetValueAnimated(int value, Action<> onComplete);

    void Created() override;

protected:
    virtual int Solde() const { return 0; }
    virtual FormatCompteur Format() const { return {}; }
    virtual void SetNormal();  ///< lays it out
    /// As long as TAILLE and the width that was added, whatever its scale.
    void Etirer(SpriteRenderer& fond, Vec2 taille) const;

    Ref<Text> affichage;
    Ref<SpriteRenderer> srFondOuter, srFondInner;
    Ref<SceneObject> icone;
    Ref<TextPro_RotatingCounter2> txTextProRotatingCounter2;
    float AddSize = 0;
    float xIcone = -0.753f;

private:
    bool MesureChange();  ///< since the last call

    std::string mesure;  ///< as wide as the text gets on its way
    bool aPlacer = true;
};

/// Gold, in cents.
class CompteurGold : public Abs_Compteur {
    COMPONENT(CompteurGold)
public:
    void DisplayAnimPiece(bool active);  ///< a spinning coin in place of the icon
    void StartLumieresGainGold();
    void StopLumieresGainGold();

protected:
    int Solde() const override;
    FormatCompteur Format() const override { return {.isGold = true, .showCurencySymbolForGold = true}; }
    void SetNormal() override;

private:
    Ref<SceneObject> pieceTourne;
    Ref<LumieresCompteurGold> lumieres;
};

/// Medals, in the place of gold while the shop is open.
class CompteurMedaille : public Abs_Compteur {
    COMPONENT(CompteurMedaille)
protected:
    int Solde() const override;
};

/// Tokens: up to their maximum they come back with time, which the tab below tells, and are shown as "3/25". The plus
/// button opens the shop.
class CompteurJetons : public Abs_Compteur {
    COMPONENT(CompteurJetons)
public:
    void Init();  ///< the header comes
    void SetValue(int value) override;
    Task<> SetValueAnimated(int value, Action<> onComplete) override;
    void SetTextTimer();  ///< the tab reads the models again

    // The plus button

    void DisplayBoutonJetonPlus(bool active);  ///< only while the shop is open
    void ForceAccesBoutique();                 ///< a tutorial that limits clicks allows it
    void SetBoutonAction(const Action<>& action);
    SceneObject& GetPosBouton() const;

    // Tokens arrive

    void PlayGlowJeton();
    void PlayParticuleJeton();
    void AnimScaleJeton();

    CompteurJetons() { xIcone = -0.814f; }
    void Created() override;
    void FrameStep() override;

protected:
    int Solde() const override;
    void SetNormal() override;

private:
    void MontrerEtiquette(bool nextIn);

    Ref<Text> affichageJetonTimer, affichageJetonTimerNextIn;
    Ref<BoutonSprite> btnJetonPlus;
    Ref<SpriteRenderer> srFondLanguette;
    Ref<SRMovieClip> glowGainJeton;
    Ref<ParticleSystem> particle;

    float DureeNext = 1.5f, DureeCount = 4;  ///< seconds for which the tab shows "next in", and the countdown
    float timerNextIn = -1;
    bool IsNextIn = false, IsModeFull = false;
    bool hasBoutonJetons = true, hasGroupeTimer = false;
    bool isAffichageXY = false;
    CancelSource animToken;
};
