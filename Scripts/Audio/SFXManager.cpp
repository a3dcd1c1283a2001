/*
 * Plays short sound effects, with one family of clips and sources for each enumeration of effects.
 * The static methods of SFXFamille turn an effect into its number and hand it to the family that
 * FamilleDe makes at its first use. That family reads the clip when it is first needed, picks one
 * of its sources and starts it, at once or from a coroutine after a delay. Families enter
 * themselves in one list, through which a program load or a static reset silences them together.
 */
#include "Scripts/Audio/SFXManager.h"

#include "Scripts/Audio/SFXVraskManager.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Statics.h"
#include "engine/core/Wait.h"

static constexpr float VOLUME_SANS_JEU = 0.5f;
static float volumeGeneral = AtLoad(volumeGeneral, VOLUME_SANS_JEU);

namespace {

struct Son {
    int effet;
    bool onlyOne;
    float volume;
    bool loop;
};

/// The clips of an area, and the sources that they share.
class Famille {
public:
    Famille(std::string dossier, const EnumNames::Names& noms) : dossier(std::move(dossier)) {
        // The list is indexed by the enumerator's value, so the loop starts at the name of member
        // 0 and leaves out the negative ones. It ends at the first empty name: members must count
        // up from 0 without a gap.
        for (size_t i = -EnumNames::FIRST; !noms[i].empty(); ++i) effets.push_back({std::string(noms[i])});
        Toutes().push_back(this);
    }
    static std::vector<Famille*>& Toutes() {
        static std::vector<Famille*> toutes;
        return toutes;
    }

    int Jouer(const Son& son, float delay) {
        if (!Existe(son.effet)) return -1;
        int numero = prochain++;
        if (delay > 0) attentes[numero] = JouerApres(numero, son, delay);
        else Jouer(numero, son);
        return numero;
    }

    void ArreterEffet(int effet) {
        // Sources are found by their clip, so an effect without one must return here: null could
        // match sources that hold nothing. Delayed sounds that still wait are not stopped by this
        // method.
        if (!Existe(effet) || !effets[effet].clip) return;
        for (Place& place : places)
            if (place.source.Clip() == effets[effet].clip) place.source.Stop();
    }
    void ArreterSon(int numero) {
        if (auto attente = attentes.extract(numero)) attente.mapped().Stop();
        auto place = std::ranges::find(places, numero, &Place::numero);
        // Places without a sound to stop carry -1, so a negative number must not be taken for
        // theirs.
        if (numero < 0 || place == places.end()) return;
        place->source.Stop();
        place->numero = -1;
    }
    void ToutArreter() {
        for (Place& place : places) place.source.Stop();
    }
    void Recommencer() {
        ToutArreter();
        // Numbers start again at 0, so an old one left in a place would let StopSFX hit the wrong
        // sound.
        for (Place& place : places) place.numero = -1;
        attentes.clear();
        prochain = derniere = 0;
    }

private:
    struct Effet {
        std::string nom;
        std::shared_ptr<const AudioClip> clip = {};  ///< read when it is first played
        bool lu = false;
    };
    struct Place {
        AudioSource source;
        int numero = -1;  ///< of the sound that it was last given
    };

    bool Existe(int effet) const { return effet >= 0 && effet < int(effets.size()); }

    // The sound is taken by value, as the coroutine resumes after the caller's temporary is gone.
    Task<> JouerApres(int numero, Son son, float delay) {
        co_await Seconds(delay).Unbound();
        attentes.erase(numero);
        Jouer(numero, son);
    }

    void Jouer(int numero, const Son& son) {
        Effet& effet = effets[son.effet];
        // The flag turns true even if the load gives nothing, so a missing file is looked for only
        // once.
        if (!std::exchange(effet.lu, true)) effet.clip = AudioClip::Load(dossier + effet.nom);
        if (!effet.clip) return;
        Place& place = Choisir(effet.clip, son.onlyOne);
        place.numero = numero;
        place.source.Stop();
        place.source.SetClip(effet.clip);
        place.source.SetLoop(son.loop);
        place.source.SetVolume(volumeGeneral * son.volume);
        place.source.Play();
    }

    /// The one that has the clip, or that is free; else they take turns.
    Place& Choisir(const std::shared_ptr<const AudioClip>& clip, bool onlyOne) {
        for (Place& place : places)
            if (onlyOne ? place.source.Clip() == clip : !place.source.IsPlaying()) return place;
        // Starting from 0, the turns go to places 1, 2 and on to 15, then 0. An onlyOne clip that
        // no source holds yet comes here directly, without a look for a free source.
        derniere = (derniere + 1) % places.size();
        return places[derniere];
    }

    std::string dossier;
    std::vector<Effet> effets;
    std::array<Place, 16> places;
    std::map<int, Task<>> attentes;  ///< by the number of the sound
    int prochain = 0;
    size_t derniere = 0;
};

}  // namespace

template <class SFX>
static Famille& FamilleDe();

template <class SFX>
int SFXFamille<SFX>::PlayFXDelayed(SFX id, float delay, bool onlyOne, float volume, bool loop) {
    return FamilleDe<SFX>().Jouer({int(id), onlyOne, volume, loop}, delay);
}
template <class SFX>
void SFXFamille<SFX>::PlayFXRandom(const std::vector<SFX>& ids) {
    if (!ids.empty()) PlayFX(ExtensionsList::PickRandom(ids));
}
template <class SFX>
void SFXFamille<SFX>::StopSFX(SFX id) {
    FamilleDe<SFX>().ArreterEffet(int(id));
}
template <class SFX>
void SFXFamille<SFX>::StopSFX(int playId) {
    FamilleDe<SFX>().ArreterSon(playId);
}

/// The sounds of an area lie in the folder that is called like its enumeration, one file a member.
#define FAMILLE(SFX)                                                      \
    template <>                                                           \
    Famille& FamilleDe<SFX>() {                                           \
        static Famille famille("sounds/" #SFX "/", EnumNames::Of<SFX>()); \
        return famille;                                                   \
    }                                                                     \
    template class SFXFamille<SFX>

// AchatOK, for example, is loaded as sounds/CommonSFX/AchatOK. The macro has to specialise
// FamilleDe before it instantiates the class, whose methods call it.
FAMILLE(CommonSFX);
FAMILLE(AttaqueSFX);
FAMILLE(CadeauSFX);
FAMILLE(CarteSFX);
FAMILLE(DiceSFX);
FAMILLE(ForgeSFX);
FAMILLE(GainGoldSFX);
FAMILLE(MinerSFX);
FAMILLE(MiniJeuSFX);
FAMILLE(SpinSFX);
FAMILLE(VraskSFX);

static void ToutArreter() {
    for (Famille* famille : Famille::Toutes()) famille->ToutArreter();
}

PROGRAM_LOAD(SFXManager) {
    for (Famille* famille : Famille::Toutes()) famille->Recommencer();
    StaticManager::AddResetStaticAction(&ToutArreter);
}

// Volume() answers the product, not what was passed in: 0.5 with a multiplier of 0.8 gives 0.4.
// Handing that back to SetVolume would apply the multiplier twice.
void SFXManager::SetVolume(float volume) { volumeGeneral = volume * GameController::VOLUME_MULTIPLICATOR_SFX(); }
float SFXManager::Volume() { return volumeGeneral; }

using enum CommonSFX;
const std::vector<CommonSFX> SFXManager::TaupeEnvoiPerle = {TaupeEnvoiePerle1, TaupeEnvoiePerle2, TaupeEnvoiePerle3},
                             SFXManager::TaupeGardePerle = {TaupeGardePerle1, TaupeGardePerle2};

void SFXForgeManager::PlayFXRandoMarteau() {
    using enum ForgeSFX;
    PlayFXRandom({Marteau1, Marteau2, Marteau3, Marteau4, Marteau5, Marteau6, Marteau7, Marteau8, Marteau9});
}
