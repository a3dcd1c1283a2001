#pragma once
#include <string>
#include <vector>

#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"

/// The occasions on which the mascot speaks.
enum class TypeSequenceDialogue {
    ParcoursBienvenue = 1,
    ParcoursInactivite,
    ParcoursMonte,
    ParcoursDescend,
    ParcoursBoutiqueCAS1,
    ParcoursBoutiqueCAS3,
    ParcoursBoutiqueCAS4,
    ParcoursBoutiqueCAS5,
    MayasBienvenue,
    MayasDevantObstacle,
    MayasDansObstacle,
    MayasDansPorte,
    MayasDevantPorte,
    MayasAvecClef,
    MayasSansClef,
    BoutiqueBienvenue,
    BoutiquePromoCalendaire,
    BoutiquePerles,
    BoutiqueSuperJetons,
    BoutiqueBoucliers,
    BoutiqueWelcomePack,
    ChasseAuTresorCOMMON,
    BoutiqueSortieCAS1,
    BoutiqueSortieCAS2,
    BoutiqueSortieCAS3,
    ChasseAuTresorCAS1,
    ChasseAuTresorCAS2,
    ChasseAuTresorCAS3,
    MinuteRecompense,
    MayasBienvenueCaverneOuverte,
    MinijeuPlusDeTirages,
    MinijeuLoup,
    MinijeuVictoire,
    MinijeuEntreDansClassement,
    MinijeuAuClassement,
    CaverneFermee,
    CaverneOuverte,
    CaverneCadeauxEnCoursAvecCle,
    CaverneCadeauxEnCoursSansCle,
    CaverneCadeauxEnCoursSuite,
    ComplimentTirelire = 44,
    ComplimentJackpotMultiple,
    ComplimentSortieMultiple,
    ComplimentJackpotUnique = 48,
    ComplimentSortieUnique
};

/// What the mascot says on each occasion, in several variants: the player sees all of them, shuffled, before one comes
/// again, also over restarts.
class ParamsDialoguesGrumbo {
public:
    /// The steps to play; none when the occasion has no dialogue, or none for now.
    static EtapesTuto GetSequence(TypeSequenceDialogue type);
    static EtapesTuto GetSequenceMaya(bool isPorte, bool hasKey);  ///< at the wall of the treasure map

    static std::vector<std::string> FromServerDatas(const Json& liste);  ///< gives the versions by type
    static Json ToDatas();
    static void ForceRegenDialogueAutorises();  ///< the conditions of display changed
};
