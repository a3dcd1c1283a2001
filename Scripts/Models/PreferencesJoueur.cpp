/*
 * Keeps the client's version strings and gives typed access to the values stored on the device. A
 * Preference holds only a key and a default, so its reads and writes go straight to the Store.
 * Play time is the exception: it is counted in memory and handed to the Store by Save. Changing
 * from one player to another wipes the store through ResetAll before the new number is written.
 */
#include "Scripts/Models/PreferencesJoueur.h"

#include <algorithm>

#include "Scripts/Audio/MusicManager.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "engine/core/Log.h"
#include "engine/core/Statics.h"
#include "engine/files/Store.h"

std::string ParamClient::VERSION_CLIENT = AtLoad(VERSION_CLIENT, "0.0");
std::string ParamClient::VERSION_CLIENT_COMPLETE = AtLoad(VERSION_CLIENT_COMPLETE, "0.0");

// Cuts the last part only when there are two dots or more: "1.4.2" gives "1.4", while "1.4" stays
// whole.
void ParamClient::SetVersion(const std::string& version) {
    VERSION_CLIENT_COMPLETE = version;
    bool patch = std::count(version.begin(), version.end(), '.') >= 2;
    VERSION_CLIENT = patch ? version.substr(0, version.rfind('.')) : version;
}

// Nothing is kept in the object, so a read sees the latest write, and the default applies while
// the key has no stored value.
template <>
Preference<int>::operator int() const {
    return Store::GetInt(key_, absent_);
}
template <>
Preference<float>::operator float() const {
    return Store::GetFloat(key_, absent_);
}
template <>
Preference<std::string>::operator std::string() const {
    return Store::GetText(key_, absent_);
}
// Can be const because it changes the store and not the object, which is how the constants below
// can be assigned to.
template <>
const Preference<int>& Preference<int>::operator=(const int& value) const {
    Store::SetInt(key_, value);
    return *this;
}
template <>
const Preference<float>& Preference<float>::operator=(const float& value) const {
    Store::SetFloat(key_, value);
    return *this;
}
template <>
const Preference<std::string>& Preference<std::string>::operator=(const std::string& value) const {
    Store::SetText(key_, value);
    return *this;
}

using P = PreferencesJoueur;

const P::Int P::Accepted_CGU = "Accepted_CGU";
const P::Text P::IsProd = "IsProd", P::idj_public = "idj_public", P::mdp = "mdp";
const P::Int P::no_base = "no_base";
const P::Text P::PLAYER_UID = "PLAYER_UID", P::langue_joueur = "langue_joueur";

const P::Int P::NbLancerBilles = "NbLancerBilles", P::LastPopupRating = "LastPopupRating", P::DemandeNotifs = "DemandeNotifs";
// The stored key starts with a small letter, unlike the field. Aligning the two would lose the
// values already on devices.
const P::Text P::NotifRegID = "notifRegID";
const P::Int P::NextTimeNotifRegID = "NextTimeNotifRegID", P::LastTimeNotifRegID = "LastTimeNotifRegID",
             P::LastPopupPromo = "LastPopupPromo", P::nbClicInfobullesPusher = "nbClicInfobullesPusher",
             P::AVuInfobulleSlotPusher = "AVuInfobulleSlotPusher", P::CaverneVue = "CaverneVue",
             P::NbDisclaimerForceChasee = "NbDisclaimerForceChasee", P::NbDisclaimerForceCave = "NbDisclaimerForceCave";

const P::Text P::TxtPerso_Langue = "TxtPerso_Langue", P::TxtPerso_Genre = {"TxtPerso_Genre", "m"},
              P::TxtPerso_VersionActu = "TxtPerso_VersionActu", P::TxtPerso_VersionActuPerso = "TxtPerso_VersionActuPerso",
              P::TxtPerso_VersionActuPays = "TxtPerso_VersionActuPays", P::TxtPerso_Textes = "TxtPerso_Textes",
              P::TxtPerso_TextesPerso = "TxtPerso_TextesPerso", P::TxtPerso_TextesPays = "TxtPerso_TextesPays",
              P::TxtPerso_InfoRandom = "TxtPerso_InfoRandom", P::TxtPerso_IsoPays = "TxtPerso_IsoPays",
              P::TxtPerso_IsoRegion = "TxtPerso_IsoRegion", P::TxtPerso_IsoVille = "TxtPerso_IsoVille";

namespace {

constexpr P::Int GRATUIT_LAST = "AffichagePopupGratuit_LAST", GRATUIT_CNT = "AffichagePopupGratuit_CNT";
constexpr P::Int NO_JOUEUR = "no_joueur";
constexpr P::Float PREF_SON = {"Pref_Son", 0.8f}, PREF_MUSIC = {"Pref_Music", 0.5f}, TEMPS_PASSE = "TempsPasseInApp";

// "known" means that seconds holds the current count, loaded or set; "waiting" means that it has
// yet to be handed to the Store.
struct PlayTime {
    float seconds = 0;
    bool known = false, waiting = false;
} playTime = AtLoad(playTime);

// Two limits apply: one on both disclaimers together and one on this kind. With a common limit of
// 3 and 2 allowed, a kind seen twice is refused even if the other was never shown.
bool MustAfficheDisclaimer(int seen, int allowed) {
    return P::NbDisclaimerForceChasee + P::NbDisclaimerForceCave < ModelPrincipal::affiche_popup_diclaimer_max && seen < allowed;
}

}  // namespace

int P::no_joueur() { return NO_JOUEUR; }

void P::SetNoJoueur(int numero) {
    // Wipes only between two real numbers: going from 5 to 7 clears the store, from 0 to 7 or from
    // 5 to 0 doesn't. The number is written afterwards, as the wipe would delete it.
    if (numero != 0 && no_joueur() != 0 && numero != no_joueur()) ResetAll();
    NO_JOUEUR = numero;
}

void P::NommerAuJournal() {
    // Without a player the fact is set to an empty text rather than "0".
    Log::SetFact("IDJ", no_joueur() ? std::to_string(no_joueur()) : "");
    Log::SetFact("IDJP", idj_public);
}

float P::Pref_Son() { return PREF_SON; }
// Stores the volume and also applies it to the running sound effects at once.
void P::SetPrefSon(float volume) {
    PREF_SON = volume;
    SFXManager::SetVolume(volume);
}

float P::Pref_Music() { return PREF_MUSIC; }
void P::SetPrefMusic(float volume) {
    PREF_MUSIC = volume;
    MusicManager::SetVolume(volume);
}

// Loads the stored count on the first call only; later calls answer from memory.
float P::TempsPasseInApp() {
    if (!playTime.known) playTime = {TEMPS_PASSE, true, false};
    return playTime.seconds;
}
// Marks the count as known, so that a later read doesn't replace it with the older stored one.
void P::SetTempsPasseInApp(float secondes) { playTime = {secondes, true, true}; }

// Saves at once, where the other setters leave that to a later Save.
void P::SetMenuOuvert(int ouvert) {
    Store::SetInt("MenuOuvert", ouvert);
    Save();
}

void P::Save() {
    // The play time has to enter the Store before Store::Save, or this save would miss it.
    if (playTime.waiting) TEMPS_PASSE = playTime.seconds;
    playTime.waiting = false;
    Store::Save();
}

void P::ResetAll() {
    // Read into a plain variable before the wipe, since the Preference itself would afterwards
    // give only its default.
    int accepted = Accepted_CGU;
    Store::DeleteAll();
    Accepted_CGU = accepted;
    // Known and not waiting: the old player's time is neither loaded again nor written by the Save
    // that follows.
    playTime = {0, true, false};
    Save();
}

bool P::CanAffichePopupGratuit() {
    return GRATUIT_CNT < 2 && GRATUIT_LAST < ModelPrincipal::GetTimeStampDevice() - 3600;
}

void P::AffichagePopupGratuit() {
    int now = ModelPrincipal::GetTimeStampDevice();
    // Up to 3600 seconds after the stored time the count grows and the time stays. With 10000
    // stored, a call at 12000 adds one, while a call at 14000 stores 14000 and starts again at 1.
    if (GRATUIT_LAST >= now - 3600) {
        GRATUIT_CNT = GRATUIT_CNT + 1;
    } else {
        GRATUIT_LAST = now;
        GRATUIT_CNT = 1;
    }
}

// Only asks; the count moves when the caller reports the display through
// AffichageDisclaimerChasseAuTresor.
bool P::MustAfficheDisclaimerChasseAuTresor() {
    return MustAfficheDisclaimer(NbDisclaimerForceChasee, ModelPrincipal::affiche_popup_diclaimer_chasse);
}
void P::AffichageDisclaimerChasseAuTresor() { NbDisclaimerForceChasee = NbDisclaimerForceChasee + 1; }
bool P::MustAfficheDisclaimerCaverne() {
    return MustAfficheDisclaimer(NbDisclaimerForceCave, ModelPrincipal::affiche_popup_diclaimer_cave);
}
// Also uses up part of the limit shared with the treasure hunt's disclaimer.
void P::AffichageDisclaimerCaverne() { NbDisclaimerForceCave = NbDisclaimerForceCave + 1; }
