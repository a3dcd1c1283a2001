#include "Scripts/PopUps/PopupsInterActions.h"

void PopupsInterActions::AffichePopupsIfPossible() {}
