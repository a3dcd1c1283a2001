#pragma once
#include "Scripts/Mains/Abs_vue.h"
#include "engine/core/Task.h"

class BoutonSprite;
class DefilementGagnants;
class SortingGroup;
class SpriteProgressBar;
class SpriteRenderer;
class Text;

/// The first screen: the loading bar while the game logs in, the terms on a first run, then the ways into the game.
/// One lives for the whole run.
class VueLogin : public Abs_vue {
    COMPONENT(VueLogin)
public:
    static Ref<VueLogin> Instance;

    static void AfficheModeLoading();
    static void AfficheModeLogin();                         ///< only tests use it yet
    static void AfficheModeCGU(const Action<>& onAccepte);  ///< the terms
    static void MasquerLoading();                           ///< fades out: another view has taken over
    static Ref<VueLogin> GetVueLoading();
    static void SetLoading(float progression);  ///< 0 to 1

    void PrepareVue() override;
    void StartVue() override;
    bool OnResize() override;

    void Started() override;
    void Enabled() override { Instance = this; }
    void Destroyed() override;

protected:
    void OnViewAwake() override;

private:
    // What it shows. A view that is not the one of the whole run only shows its background.

    void ModeLoading();
    void ModeLogin();
    void ModePlay();
    void Hide();
    void MasquerBoutons();

    void Init();  ///< all texts, in the player's language
    void DisplayLangues();
    void ChangeLangue(std::string langue);
    void LangueChangee();

    // The terms

    void ModeCGU(const Action<>& onAccepte);
    void AccepteCGU();
    void MasquerCGU(const Action<>& OnComplete, bool forModeLoading);
    void ResetStatics();

    bool IsModeCGU = false, CGUOK = false;
    Action<> OnAccepteCGU;
    Task<> apparitionCGU;  ///< its text appears

    // The winners who pass by

    void AfficherListGagnants();
    void ResetItemsGagnants();

    // The ways into the game

    void PlayWithApple();
    void PlayWithGoogle();
    static void SignInComplete();

    void DeplacerLogo(float y) const;
    /// Grows after DELAI and can then be touched.
    static void Apparaitre(BoutonSprite& bouton, float scale, float delai);
    /// Grows, or shrinks and is gone.
    static void Montrer(SceneObject& object, bool visible);

    // Its parts

    bool IsLoadingView = false;
    Ref<SortingGroup> LoadingSGroup;  ///< above everything else while the game loads
    Ref<SpriteRenderer> OverlayFadeOut;
    Ref<SpriteProgressBar> progressBar;
    Ref<SpriteRenderer> ImgLogo;
    Ref<BoutonSprite> BoutonConnectGoogle, BoutonConnectApple, BoutonConnectGuest;
    Ref<Text> TxtConnectGoogle, TxtConnectApple, TxtConnectGuest;
    Ref<BoutonSprite> BoutonPlay;  ///< in place of those three, for a player with a linked account

    std::vector<Ref<BoutonSprite>> Drapeaux;  ///< each named after its language
    Ref<SceneObject> DrapeauSelection, ParentDrapeaux;
    bool AfficheDrapeaux = true, FirstAffichage = true;

    Ref<SceneObject> GroupeGagnants;
    float placeGagnants = 0;  ///< its height at rest
    Ref<::DefilementGagnants> DefilementGagnants;
    Ref<Text> txtGagnant;

    Ref<SceneObject> GroupeCGU;
    Ref<Text> TxtCGU;
    Ref<BoutonSprite> BtnCGUReglement, BtnCGUReglement2, BtnCGUAccepter;
    Ref<SpriteRenderer> patternCGU;
};
