#pragma once

class Json;

/// The worldwide ranking, and the player's place in it.
class ModelClassementMondial {
public:
    static void InfosFromServer(const Json& infos);
    static void FromSocketMsg(const Json& grade_infos);  ///< the grade before, and the new one

    static int rang;
    static int grade;
    static int GradeNEW;  ///< above the grade while a new one waits to be shown
    static int GainBillePassageDeGrade();  ///< balls for the next grade; 0 when none is due
    static int JetonsRestantsToday() { return 0; }  ///< tokens that likes still give today
};
