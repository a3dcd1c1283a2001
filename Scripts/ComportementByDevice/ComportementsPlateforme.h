#pragma once

/// What differs between the stores and systems that the game runs on.
class ComportementsPlateforme {
public:
    static void AffichePopupRating(bool force);
};
