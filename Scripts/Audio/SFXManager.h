#pragma once

/// The sound effects that every screen uses.
enum class CommonSFX {
    Undefined = -2,
    None = -1,
    AchatOK, ApparitionPopup, ClicBouton, FxNegatif, ClicAchat, Ting, AjoutJetons, RoulementPerleTuyau,
    EntreRepartiteur, SortieRepartiteur, PassageAccuMort, GenerationItem, MangePerle, EjectBille, Chimes,
    MusiqueGainBouclier, PerleObstacleFerme, FxNegatif2, AfficheCarte, FxBigWin, GainBouclierJackpot,
    CrabeMangePerle, PerleRentreDansCagnotte, SalleDesPerles, DeblocageNiveau, DeblocageMaya, OuverturePorteMaya,
    PerleDistributeur, PerleRentreStock, PerleTourneJackpot, LoupAspirateur, TaupeGardePerle1, TaupeGardePerle2,
    TaupeEnvoiePerle1, TaupeEnvoiePerle2, Swoosh, Multiplicateur, SpinMachine, MangeCadenas, GainBouclier,
    CleSerrure, FeuxArtifice, ModeX10, Perdu, TaupeEnvoiePerle3,
};

class SFXManager {
public:
    static void SetVolume(float volume);
    static int PlayFX(CommonSFX id, bool onlyOne = true, float volume = 1, bool loop = false);
};
