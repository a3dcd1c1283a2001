#pragma once
#include "engine/core/Action.h"
#include "engine/core/Task.h"

/// Who keeps state for the length of a session registers here how to bring it back. Also: listeners of the loading
/// overlay, and actions for when the application loses focus. No list holds an equal action twice.
class StaticManager {
public:
    static void AddResetStaticAction(const Action<>& action);
    static void RemoveResetStaticAction(const Action<>& action);
    /// A logout or a restart from login: ends waits that belong to no object, too. The first action that fails ends the pass, and throws.
    static void ResetStatics();

    static void AddOnOverlayShowHideAction(const Action<bool>& listener);
    static void OnOverlayShowHide(bool visible);

    static void AddOnFocusOutActionAction(const Action<>& action);
    static void OnFocusOut();
};

/// The time between two resets. A static method that waits belongs to it when it takes it as its first parameter, as others
/// belong to their object: a reset ends it wherever it stands, and what it took is given back.
///
///     static Task<> Ouvrir(const SessionDeJeu&, std::string nom);
///     Ouvrir(SessionDeJeu::Actuelle(), "Collections");
class SessionDeJeu : public Tracked {
public:
    static const SessionDeJeu& Actuelle();
    static void Finir();  ///< the next one begins
};

/// What is under way, as many screens ask it. False at load and after every reset.
class VariablesGlobales {
public:
    static bool MiniJeuEnCours;
    static bool attaqueEnCours;
    static bool animationEnCours;

    static void SetBGCameraActive(bool actif);  ///< the background behind a picture that does not fill the screen
};
