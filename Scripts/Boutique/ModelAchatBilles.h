#pragma once
#include <vector>

#include "engine/core/Shared.h"

class Json;
struct OffreInstantBille;
struct OffreJetonEnBille;

/// The balls that the shop offers this player: for tokens, and for real money.
class ModelAchatBilles {
public:
    using Instant = std::vector<Shared<OffreInstantBille>>;

    static void FromServer(const Json& offresEnCours);
    static void FromServerInstant(const Json& datas);
    static void MajOffresPourClient();  ///< the player's highest level changed

    // For tokens

    static std::vector<Shared<OffreJetonEnBille>> ListeOffres;  ///< without balls for levels that are still closed
    static bool AssezDeJetonsPourAchat();                       ///< for one of them at least

    // For real money

    static Instant GetOffresInstant();  ///< the welcome offer alone, else the special one alone, else the standard ones
    static Instant GetOffresInstantNiveau(int niveau);  ///< for one level; none for the first
    static Shared<OffreInstantBille> OffresInstantWelcome, OffresInstantSpeciale;
    static Instant OffresInstantNormales;
    static std::vector<Instant> OffresInstantNiveaux;
};
