#pragma once
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/input/Touch.h"

class Camera;
class SpriteRenderer;
class SpriteProgressBar;
class Text;

/// A text of a stand-in's own, in the languages of the game's makers.
struct TexteDoublure {
    Ref<Text> texte;
    std::string fr, en, es;
};

/// A window in which the player answers in place of a phone's service. It stands above everything, also above the overlays,
/// and takes all touches. Its template lies in assets/templates/Doublures and names the answers: `onclick Repondre Tout`.
class FenetreDoublure : public Component, public TouchCover {
    COMPONENT(FenetreDoublure)
public:
    /// REPONDU learns the answer, once; nothing when the window was closed by something else.
    static Ref<FenetreDoublure> Ouvrir(const std::string& template_, const Action<std::string>& repondu);
    /// The same, for something that only this session asks: a restart of the game closes it.
    static Ref<FenetreDoublure> OuvrirPourLaSession(const std::string& template_, const Action<std::string>& repondu);
    static Ref<FenetreDoublure> Ouverte();  ///< the topmost, or none

    void Repondre(std::string reponse);  ///< and closes it
    void Signaler(std::string quoi);     ///< something happened in it that leaves it open
    void Retirer();                      ///< closes it, and nobody is told
    Action<std::string> signale;

    bool Covers(Vec2) const override { return IsRunning(); }
    TouchHit Within(Vec2 pixel) const override;
    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    void Fermer();
    std::vector<TexteDoublure> textes;
    Ref<SceneObject> Contenu;  ///< pops up
    Ref<SpriteRenderer> voile;  ///< behind it
    // Some take their time: until then PENDANT shows, from then on APRES
    float duree = 0;
    Ref<SceneObject> pendant, apres;
    Ref<SpriteProgressBar> barre;

    Ref<Camera> camera;
    Action<std::string> repondu;
    float passe = 0;
};
