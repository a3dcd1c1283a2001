#pragma once
#include <string>

/// A short message that rises in the middle of the screen and fades.
class AffichageTexte {
public:
    static void AfficheMessage(int texte, float DelayFade = -1, float TempsMonter = -1, float StartY = 0.55f, float MovY = 0) {}
    /// In red, for a refusal.
    static void AfficheMessageErreur(const std::string& texte, float DelayFade = -1, float TempsMonter = -1, float StartY = 0.55f,
                                     float MovY = 0) {}
};
