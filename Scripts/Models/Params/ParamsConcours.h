/*
 * Declares the settings of the ranking and the lookups of a grade, which is a position in
 * liste_des_rangs and not a number held in InfoGradeRanking.
 */
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"

class SectionParams;

struct InfoGradeRanking {
    int nbLikes = 0;  ///< needed for the grade
    int recompensePerles = 0;
    // The number that GetTexteGrade passes to ModelTexte.
    int idTexte = 0;
    auto Valeurs() { return std::tie(nbLikes, recompensePerles, idTexte); }
};

/// The ranking, its grades, and the likes between players.
class ParamsConcours {
public:
    static int max_jetons_par_jour;
    static int nb_likes_pour_un_jeton;
    static int temps_rechargement_like;  ///< seconds between two likes
    static int delai_rechargement_like;
    static ListeParams<int> tops_a_afficher;
    static std::vector<InfoGradeRanking> liste_des_rangs;
    static ListeParams<std::vector<int>> regles_inclusion_ranking;

    // Empty for a grade outside the list, also while the list is empty.
    static std::optional<InfoGradeRanking> GetInfoGrade(int grade);
    static std::string GetTexteGrade(int grade, std::string_view genre);

    static SectionParams section;
};
