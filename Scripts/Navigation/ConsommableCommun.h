#pragma once
#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class CompteurGold;
class CompteurJetons;
class CompteurMedaille;
class SRMovieClip;
class SortingGroup;

/// The three counters of the header, as every other feature uses them. Without a header nothing happens, and what is
/// asked for is none. A value below 0 stands for what the player has; gold is in cents.
class ConsommableCommun : public AsyncBehaviour {
    COMPONENT(ConsommableCommun)
public:
    // Values: up from 1 the digits roll to them

    static void UpdateStaticTextGold(int value, const Action<>& onComplete = {});
    static void UpdateStaticTextMedaille(int value);
    static void UpdateStaticJetonText(int value, bool hasFxSon);  ///< the sound when there are more than before
    static void AnimationTxtJeton(int montant, float duration);

    // Gains that fly in

    static void StaticAnimIncrementeGold(int montant, bool afficherMontant, bool fxEtoile);
    /// FORCEVALUE: what the counter shows then; FORCENB: how many fly, at most 50 otherwise. -1 for neither.
    static void AnimationGainJeton(int nb, Ref<SceneObject> depart, const Action<>& onComplete = {}, int forceValue = -1,
                                   int forceNB = -1, bool hasSonFx = true);
    static Ref<SceneObject> GetPieceGold();  ///< where gains fly to
    static Ref<SceneObject> GetPosJeton();

    // How they look

    static void DisplayCompteurMedaille(bool active);  ///< in the place of gold
    static void StartLumieresGainGold();
    static void StopLumieresGainGold();
    static void ActiveGroupGold(bool active);  ///< gold above the other layers
    static void DisplayFlecheGold(bool active);
    static void PlayAnimVerte();
    static Ref<SceneObject> GetPosCompteurJetons();

    // The shop, from the plus button or from any screen

    static void AfficherBoutique(TypeAchatBoutique typeAchatBoutique);
    static void SetActionsBoutique(bool onVuePusher, const Action<>& onAfficherBoutique = {}, const Action<>& onCloseBoutique = {},
                                   const Action<>& onAffichedBoutique = {});
    static void DisplayBoutonJetonPlus(bool active);
    static Ref<SceneObject> GetPosBtnBoutique();
    static void ForceAccesBoutique();  ///< a tutorial leads there

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override { JetonTimer(); }
    void LateStep() override;
    void Destroyed() override;

private:
    void UpdateTextGold(int value, const Action<>& onComplete);
    void UpdateJetonText(int value, const Action<>& onComplete, bool hasFxSon);
    void JetonTimer();
    void AnimIncrementeGold(int montant, bool afficherMontant, bool fxEtoile);
    Task<> AnimationGainJetons(int nb, Ref<SceneObject> depart, Action<> onComplete, int forceValue, int forceNB, bool hasSonFx);
    Ref<SceneObject> Placer(SceneObject& destination, SceneObject& icone) const;
    void BoutonBoutiqueClicked();
    void ResetConsommable();

    Ref<CompteurJetons> compteurJetons;
    Ref<CompteurGold> compteurGold;
    Ref<CompteurMedaille> compteurMedaille;
    Ref<SceneObject> destinationJeton, destinationGold;
    Ref<SRMovieClip> glowAnimVerte, particuleEtoiles;
    Ref<SortingGroup> sortingGroupGold;
    Ref<SceneObject> flecheGold;
    float posYTextGold = 0.3f;
    float vitesse = 4;      ///< of flying tokens
    float durationTxt = 2;  ///< seconds for which an amount floats

    int precedMontantGold = 0, precedMontantJeton = -1;  ///< last given to the counters
    bool HasAnimJeton = false;
    int lastResteJeton = -1;
    bool majTimer = false;  ///< the server is being asked for the tokens
    bool forceAccesBoutique = false;
};
