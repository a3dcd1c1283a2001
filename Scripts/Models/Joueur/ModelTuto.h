#pragma once
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"

/// The steps of the tutorial that wait, one list for each kind. The server rewrites the main list after each step.
class ModelTuto {
public:
    static void FromServer(const Json& liste, TypeTuto type);  ///< a main list, even a missing one, empties all others

    static EtapeTuto GetTutoActu();               ///< the head of the main list, or none
    static EtapeTuto GetTutoActu(TypeTuto type);  ///< takes the head off any other list
    static EtapeTuto GetSequence(int idx);  ///< of the main list, by the last two digits of its number
    static EtapesTuto& GetListeTuto(TypeTuto type);
    static bool PauseVidageSalleDesPerles;  ///< its list gives no step for now

    static void GestionAutoValidationSequences();  ///< validates a step that the player did elsewhere
    static void ResetStatics();
};
