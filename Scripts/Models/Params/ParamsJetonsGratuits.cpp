/*
 * Defines the free-token settings and binds them to the "jetons_gratuits" section.
 */
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"

#include "Scripts/Models/Params/SectionParams.h"
#include "engine/core/Statics.h"

using M = ParamsJetonsGratuits;

// Starts as a present but empty list, where a list read from missing data would be absent.
ListeParams<int> M::liste_offres_videos = AtLoad(liste_offres_videos, std::vector<int>());
int M::max_jetons_amis_par_jour = AtLoad(max_jetons_amis_par_jour);
int M::delai_lancement_video = AtLoad(delai_lancement_video);

SectionParams M::section("jetons_gratuits", {
    {"liste_offres_videos", liste_offres_videos},
    {"max_jetons_amis_par_jour", max_jetons_amis_par_jour},
    {"delai_lancement_video", delai_lancement_video},
});
