#pragma once
#include <vector>

/// The sound effects of one area of the game. Effects below 0 and those without a sound stay silent.
template <class SFX>
class SFXFamille {
public:
    /// ONLYONE: an effect that sounds already starts again, rather than sounding twice. Answers a number by which
    /// StopSFX finds this very sound; -1 when there is no such effect.
    static int PlayFX(SFX id, bool onlyOne = true, float volume = 1, bool loop = false) {
        return PlayFXDelayed(id, 0, onlyOne, volume, loop);
    }
    static int PlayFXDelayed(SFX id, float delay = 0, bool onlyOne = true, float volume = 1, bool loop = false);
    static void PlayFXRandom(const std::vector<SFX>& ids);  ///< any one of them

    static void StopSFX(SFX id);
    static void StopSFX(int playId);  ///< also one that still waits for its start
};

/// Used by every screen.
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
class SFXManager : public SFXFamille<CommonSFX> {
public:
    /// The player's volume, from 0 to 1: that of all areas. Sounds that have begun keep theirs.
    static void SetVolume(float volume);
    static float Volume();  ///< with the server's share in it

    static const std::vector<CommonSFX> TaupeEnvoiPerle, TaupeGardePerle;
};

/// Attacks on money boxes.
enum class AttaqueSFX { Undefined = -2, None = -1, ChoppeCoffre, CrashBouclier, CochonCorde };
class SFXAttaqueManager : public SFXFamille<AttaqueSFX> {};

/// The cave of gifts.
enum class CadeauSFX { Undefined = -2, None = -1, CadeauDeboque, CadeauRemporte };
class SFXCadeauManager : public SFXFamille<CadeauSFX> {};

/// The mini-game of cards.
enum class CarteSFX { Undefined = -2, None = -1, CarteTourne };
class SFXCarteManager : public SFXFamille<CarteSFX> {};

/// The mini-game of dice.
enum class DiceSFX { Undefined = -2, None = -1, LanceDe, BruitPas, Explosion, DeSol, DeChoc, DeAllume };
class SFXDiceManager : public SFXFamille<DiceSFX> {};

/// Collections, keys and chests.
enum class ForgeSFX {
    Undefined = -2,
    None = -1,
    CarteTourne, Marteau1, Coffre1, Coffre2, Coffre3, Coffre4, CoffreLoop, CoffreFX, CartePose, RemueCoffre,
    Marteau2, Marteau3, Marteau4, Marteau5, Marteau6, Marteau7, Marteau8, Marteau9, CartePoseLast,
};
class SFXForgeManager : public SFXFamille<ForgeSFX> {
public:
    static void PlayFXRandoMarteau();  ///< any blow of the hammer
};

/// Large gains of gold.
enum class GainGoldSFX { Undefined = -2, None = -1, Gain1, Gain2, Gain3, Gain4 };
class SFXGainGoldManager : public SFXFamille<GainGoldSFX> {};

/// The claw game.
enum class MinerSFX { None = -1, GrapinRemonte, AttrapePepite, Countdown, FinCountdown };
class SFXMinerManager : public SFXFamille<MinerSFX> {};

/// What all mini-games share.
enum class MiniJeuSFX { None = -1, JaugeRemplie, JaugeDiminue, GainTirelire, GainSuper, Victoire, GainMedaille, PlusTirages };
class SFXMiniJeuManager : public SFXFamille<MiniJeuSFX> {};

/// The wheel.
enum class SpinSFX { None = -1, SpinLoop, tac1, tac2, tac3, gainRoue, sautGrumbo, BruitPas, SautRoue };
class SFXSpinManager : public SFXFamille<SpinSFX> {};
