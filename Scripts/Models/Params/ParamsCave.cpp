/*
 * Holds the treasure step of the cave, read from the section caverne.
 */
#include "Scripts/Models/Params/ParamsCave.h"

#include "Scripts/Models/Params/SectionParams.h"
#include "engine/core/Statics.h"

int ParamsCave::nb_etapes_tresor = AtLoad(nb_etapes_tresor);

SectionParams ParamsCave::section("caverne", {{"nb_etapes_tresor", nb_etapes_tresor}});
