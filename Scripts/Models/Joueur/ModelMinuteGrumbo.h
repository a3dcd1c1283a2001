#pragma once
#include <string>

#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"

/// The mascot's timed bonus: for a short time the player can win tokens or pearls.
class ModelMinuteGrumbo {
public:
    static void MinuteGrumboDispoFromServerDatas(const Json& reply);
    static void FromServerDatas(const Json& liste);
    static void ResetModel();

    static std::string TypeGain;  ///< "jetons", "perles", or "fin" once it is over
    static int Gain;
    static EtapesTuto Dialogues;  ///< what the mascot says of it
    static std::string GetTexte(int id_texte);  ///< the bonus brings its own texts

    static bool MinuteGrumboDisponible;
    static bool HasMinuteGrumboDispo() { return MinuteGrumboDisponible; }
    static bool IsMinuteGrumboValide();
    static bool _HasFinMinuteGrumbo();  ///< the closing words are due

private:
    static int HeureLimite;  ///< on the server's clock
};
