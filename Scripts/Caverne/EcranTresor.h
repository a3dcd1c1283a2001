#pragma once
#include <string>

#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class Waypoints;

/// What the treasure map, its walls and the cave share: the mascot's talk in the home view's bubble, his walks, a hint after
/// some idle seconds, and the keys that fly into locks.
class EcranTresor : public AsyncBehaviour {
    COMPONENT(EcranTresor)
public:
    void ResetSequenceDialogue();  ///< the bubble has gone: a dialogue does not go on

protected:
    virtual OptionsParole Parole() const { return {}; }  ///< who speaks, and where the bubble stands

    /// ENSUITE runs a moment after its end, also of an empty one; without it the bubble hides.
    void SequenceDialogue(EtapesTuto etapes, const std::string& clesRequises = {}, const Action<>& ensuite = {});
    void AfficherBulle(int texte);
    void Taire();
    void CompterInactivite(int texte);  ///< in each frame in which the player could do something

    /// Along a path. CORPS is moved, and MARCHE played until the end.
    Task<> Marcher(Ref<Waypoints> trajet, Ref<SceneObject> corps, AnimeCochon marche);
    virtual void Regarder(bool) {}  ///< the mascot turns to the right, or to the left

    /// The server has refused a key: it knows of others than the game, which would offer the same one for ever.
    Task<> RelireCles();
    /// To a lock, in its size. The key stays there.
    Task<> VolCle(Ref<SceneObject> cle, Vec3 depart, float echelle, Ref<SceneObject> serrure);

    CancelSource tokenSourceBulle;
    float _inactiveTime = 0;
    AnimeCochon animeRepos = AnimeCochon::Iddle;  ///< of the mascot; with another one he shows no emotions
    float vitesseCochon = 2;
    float tpsAttenteMultipleDialogue = 1.5f, tpsAttenteFinDialogue = 3;
    float tpsAvantDialogue = 0;  ///< until the mascot stands where he speaks

private:
    Task<> Dialoguer(EtapesTuto etapes, std::string clesRequises, Action<> ensuite, CancelToken token);
    bool dialogue_ = false;
};
