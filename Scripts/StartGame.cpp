#include "engine/data/Templates.h"

/// Called once when the program has started and its static state has its start values.
void StartGame() { Templates::Instantiate("Jeu"); }
