#pragma once
#include "Scripts/Mains/Abs_vue.h"

/// The first screen: the loading bar while the game logs in, the terms on a first run, then the ways into the game.
/// One lives for the whole run.
class VueLogin : public Abs_vue {
    COMPONENT(VueLogin)
public:
    static Ref<VueLogin> Instance;

    static void AfficheModeLoading();
    static void AfficheModeLogin();
    static void AfficheModeCGU(const Action<>& onAccepte);  ///< the terms
    static void MasquerLoading();                           ///< fades out: another view has taken over
    static Ref<VueLogin> GetVueLoading();
    static void SetLoading(float progression);  ///< 0 to 1

    void Enabled() override { Instance = this; }
};
