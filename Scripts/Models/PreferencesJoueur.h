#pragma once
#include <string>

/// The version strings of this client, "0.0" until the application controller sets them.
class ParamClient {
public:
    static std::string VERSION_CLIENT;           ///< "1.4" of version 1.4.2
    static std::string VERSION_CLIENT_COMPLETE;  ///< sent with every request
    static void SetVersion(const std::string& version);
};

/// One stored value with its key and default, read and written like a variable.
template <class T>
class Preference {
public:
    constexpr Preference(const char* key, T absent = T()) : key_(key), absent_(absent) {}
    operator T() const;
    const Preference& operator=(const T& value) const;

private:
    const char* key_;
    T absent_;
};

/// What the player's device keeps between runs: identity, settings, text packs, seen flags and throttles.
/// Keys and defaults are a stored format. A write reaches the disk with the next Save.
class PreferencesJoueur {
public:
    using Int = Preference<int>;
    using Float = Preference<float>;
    using Text = Preference<std::string>;

    // Who plays

    static const Int Accepted_CGU;  ///< 1 once the terms were accepted; the one value that survives a wipe
    static const Text IsProd;
    static int no_joueur();
    static void SetNoJoueur(int numero);  ///< another player than the one stored wipes the store first
    static const Text idj_public;
    static const Text mdp;  ///< only for the wire: never in a log line, never in crash data
    static const Int no_base;
    static void NommerAuJournal();  ///< crash reports tell the player's numbers
    static const Text PLAYER_UID;
    static const Text langue_joueur;

    // Settings

    static float Pref_Son();
    static void SetPrefSon(float volume);
    static float Pref_Music();
    static void SetPrefMusic(float volume);

    // Play time in seconds since the server last took the count, kept in memory between two saves

    static float TempsPasseInApp();
    static void SetTempsPasseInApp(float secondes);

    // Push registration, and what was seen or counted

    static const Int NbLancerBilles, LastPopupRating, DemandeNotifs;
    static const Text NotifRegID;
    static const Int NextTimeNotifRegID, LastTimeNotifRegID, LastPopupPromo;
    static const Int nbClicInfobullesPusher, AVuInfobulleSlotPusher, CaverneVue;
    static void SetMenuOuvert(int ouvert);
    static const Int NbDisclaimerForceChasee, NbDisclaimerForceCave;

    // Text packs

    static const Text TxtPerso_Langue, TxtPerso_Genre;
    static const Text TxtPerso_VersionActu, TxtPerso_VersionActuPerso, TxtPerso_VersionActuPays;
    static const Text TxtPerso_Textes, TxtPerso_TextesPerso, TxtPerso_TextesPays, TxtPerso_InfoRandom;
    static const Text TxtPerso_IsoPays, TxtPerso_IsoRegion, TxtPerso_IsoVille;

    static void Save();
    static void ResetAll();  ///< forgets everything but the accepted terms

    // At most two free-token pop-ups an hour, by the device's clock

    static bool CanAffichePopupGratuit();
    static void AffichagePopupGratuit();

    // Disclaimers, as often as the server allows

    static bool MustAfficheDisclaimerChasseAuTresor();
    static void AffichageDisclaimerChasseAuTresor();
    static bool MustAfficheDisclaimerCaverne();
    static void AffichageDisclaimerCaverne();
};
