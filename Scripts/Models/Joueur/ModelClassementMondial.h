#pragma once

/// The worldwide ranking, and the player's place in it.
class ModelClassementMondial {
public:
    static int rang;
    static int grade;
    static int GradeNEW;  ///< above the grade while a new one waits to be shown
    static int GainBillePassageDeGrade();  ///< balls for the next grade; 0 when none is due
};
