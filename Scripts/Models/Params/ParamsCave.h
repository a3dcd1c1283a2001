#pragma once

class SectionParams;

class ParamsCave {
public:
    static int nb_etapes_tresor;  ///< the cave of gifts opens at this treasure step
    static SectionParams section;
};
