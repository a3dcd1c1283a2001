#pragma once

/// Pop-ups that events of the game bring: a received attack, a new grade, a message that must be read.
class PopupsInterActions {
public:
    static void AffichePopupsIfPossible();
};
