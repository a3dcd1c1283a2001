#pragma once
#include "Scripts/Models/Params/ListeParams.h"

class SectionParams;

/// Tokens for watching videos, and from friends.
class ParamsJetonsGratuits {
public:
    static ListeParams<int> liste_offres_videos;  ///< what each further video of the day gives
    static int max_jetons_amis_par_jour;
    static int delai_lancement_video;

    static SectionParams section;
};
