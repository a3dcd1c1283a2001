#pragma once
#include <string>

#include "engine/core/Shared.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

class Material;
class Sprite;
class SpriteRenderer;
class Text;

/// A short message that rises in the middle of the screen and fades. A new one takes the place of the last.
class AffichageTexte : public Component {
    COMPONENT(AffichageTexte)
public:
    /// A text, or the number of one.
    struct Message {
        Message(std::string texte) : texte(std::move(texte)) {}
        Message(const char* texte) : texte(texte) {}
        Message(int id);
        std::string texte;
    };

    static void AfficheMessage(const Message& texte);  ///< for as long as it takes to read
    static void AfficheMessageErreur(const Message& texte);

    // DELAYFADE: seconds until it fades; TEMPSMONTER: how long it rises, by MOVY, from STARTY. The template knows the
    // usual values, which negative times and a MOVY of 0 stand for

    static void AfficheMessage(const Message& texte, float DelayFade, float TempsMonter = -1, float StartY = 0.55f, float MovY = 0);
    static void AfficheMessageErreur(const Message& texte, float DelayFade, float TempsMonter = -1, float StartY = 0.55f, float MovY = 0);
    static void AfficheMessage(const Message& texte, const Color& couleur, const Vec3& start, float DelayFade = -1,
                               float TempsMonter = -1, float MovY = 0);
    static void StopMessage();  ///< not used yet

    void Created() override;

    /// What lies behind the text, as large as it, and how the letters look on it.
    struct Fond {
        Shared<Sprite> sprite;
        Shared<Material> lettres;
    };

private:
    void Afficher(const std::string& texte, const Color& couleur, const Vec3& start, float delayFade, float tempsMonter, float movY);
    void Cacher();

    Ref<Text> texte_infos;
    Ref<SpriteRenderer> fond;
    Fond sombre, clair;  ///< for light and for dark colours
    Vec2 marge;          ///< around the text
    float delayFadeDefault = 1, tempsMonteeDefault = 2.5f, movYDefault = 0.3f;
};
