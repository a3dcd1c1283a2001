#pragma once
#include <initializer_list>

#include "Scripts/Models/ModelPrincipal.h"
#include "engine/core/EnumNames.h"

/// A refusal that a service may answer. Most messages of the server are the names of the results.
template <class Resultat>
struct Refus {
    Refus(Resultat resultat) : resultat(resultat), message(EnumName(resultat)) {}
    Refus(Resultat resultat, std::string_view message) : resultat(resultat), message(message) {}
    Resultat resultat;
    std::string_view message;

    /// True when the last reply refuses; RESULTAT then tells why, or is UNKNOWN for another message. Else it is OK.
    static bool Lire(Resultat& resultat, std::initializer_list<Refus> refus) {
        resultat = Resultat::OK;
        if (!ModelPrincipal::LastError) return false;
        resultat = Resultat::UNKNOWN;
        for (const Refus& r : refus)
            if (r.message == ModelPrincipal::LastError->msg) resultat = r.resultat;
        return true;
    }
};
