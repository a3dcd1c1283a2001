/*
 * Holds the settings of the ranking and its likes, and finds a grade's data and its text. A grade
 * is a position in liste_des_rangs. GetInfoGrade answers a wrong one with an empty optional and no
 * message, while GetTexteGrade builds on it, logs the mistake and gives an empty text.
 */
#include "Scripts/Models/Params/ParamsConcours.h"

#include <fmt/format.h>

#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Statics.h"

using M = ParamsConcours;

int M::max_jetons_par_jour = AtLoad(max_jetons_par_jour);
int M::nb_likes_pour_un_jeton = AtLoad(nb_likes_pour_un_jeton);
int M::temps_rechargement_like = AtLoad(temps_rechargement_like);
int M::delai_rechargement_like = AtLoad(delai_rechargement_like);
ListeParams<int> M::tops_a_afficher = AtLoad(tops_a_afficher, std::vector<int>());
std::vector<InfoGradeRanking> M::liste_des_rangs = AtLoad(liste_des_rangs);
ListeParams<std::vector<int>> M::regles_inclusion_ranking = AtLoad(regles_inclusion_ranking, std::vector<std::vector<int>>());

SectionParams M::section("ranking", {
    {"max_jetons_par_jour", max_jetons_par_jour},
    {"nb_likes_pour_un_jeton", nb_likes_pour_un_jeton},
    {"temps_rechargement_like", temps_rechargement_like},
    {"delai_rechargement_like", delai_rechargement_like},
    {"tops_a_afficher", tops_a_afficher},
    {"liste_des_rangs", liste_des_rangs},
    {"regles_inclusion_ranking", regles_inclusion_ranking},
});

std::optional<InfoGradeRanking> M::GetInfoGrade(int grade) {
    if (grade < 0 || grade >= int(liste_des_rangs.size())) return {};
    // Gives a copy, so the result stays usable when the list is replaced.
    return liste_des_rangs[grade];
}

std::string M::GetTexteGrade(int grade, std::string_view genre) {
    if (auto info = GetInfoGrade(grade)) return ModelTexte::GetTexte(info->idTexte, genre);
    // With no grades at all the message reads max=-1.
    Hey::LOGError(fmt::format("grade {} invalide min=0, max={}", grade, int(liste_des_rangs.size()) - 1));
    return {};
}
