#pragma once
#include "Scripts/Models/ModelPrincipal.h"

enum class ResultatLikerRanking {
    OK,
    OK_ET_GAIN_JETON,
    LIKE_INDISPONIBLE_NOMBRE,  ///< none left today
    LIKE_INDISPONIBLE_TEMPS,   ///< too soon after the last one
    JETONS_FULL,
    DEJA_LIKE,
    FAIL
};

/// Reads the replies about the worldwide ranking, and keeps what came of the last request.
class FromServicesClassement {
public:
    static RetourServeur PaseDatas(const Json& reply);

    static int BillesRecuesPassageGrade;  ///< for the last new grade
    static ::ResultatLikerRanking ResultatLikerRanking;
};
