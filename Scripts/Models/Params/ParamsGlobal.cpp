/*
 * Holds the game-wide settings and binds each to its name in the "global" section, through which
 * they are read, written and digested. The host text stays scrambled in memory and is only
 * unscrambled on request.
 */
#include "Scripts/Models/Params/ParamsGlobal.h"

#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "engine/core/Statics.h"

using M = ParamsGlobal;

int M::DelaiPings = AtLoad(DelaiPings);
int M::TempsLivraisonJeton = AtLoad(TempsLivraisonJeton);
int M::JetonsMax = AtLoad(JetonsMax);
int M::max_attaque_par_jour = AtLoad(max_attaque_par_jour);
ListeParams<int> M::medailles_minijeux = AtLoad(medailles_minijeux);
int M::atk_temps_max_changement_joueur = AtLoad(atk_temps_max_changement_joueur);
int M::atk_temps_max_choix_boite = AtLoad(atk_temps_max_choix_boite);
std::optional<std::string> M::RedisHost = AtLoad(RedisHost);

// Names and order enter the section's digest, so changing either changes the version this client
// reports.
SectionParams M::section("global", {
    {"delai_pings", DelaiPings},
    {"temps_livraison_jeton", TempsLivraisonJeton},
    {"jetons_max", JetonsMax},
    {"max_attaque_par_jour", max_attaque_par_jour},
    {"medailles_minijeux", medailles_minijeux},
    {"atk_temps_max_changement_joueur", atk_temps_max_changement_joueur},
    {"atk_temps_max_choix_boite", atk_temps_max_choix_boite},
    {"rh", RedisHost},
});

// Unscrambles anew on each call, so a newly applied section takes effect at once.
std::string M::GetRedisHost() {
    return Vigenere::DecrypteVigenere(RedisHost.value_or(""), BuildSettings::Get().CLE_REDIS, false);
}
