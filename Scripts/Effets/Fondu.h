#pragma once

class SceneObject;

/// For what changes in one frame though nothing moves: the screen as the player last saw it stands over the new one, and
/// fades. It may be called before the change or after it, in the same frame, and by several who change something.
struct Fondu {
    static void Enchainer();
    static void Enchainer(const SceneObject& objet);  ///< only where it stands
    static bool Commence();  ///< of the whole screen, in this frame: what else changes in it need not fade by itself
};
