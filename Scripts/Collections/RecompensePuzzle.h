#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class AnimCleOffre;
class BoutonSprite;
class Text;
enum class ResultatChangementMotif;

/// What a full album gives: its keys in a row, and for tokens another picture on them.
class RecompensePuzzle : public AsyncBehaviour {
    COMPONENT(RecompensePuzzle)
public:
    void InitRecompense(int numPuzzle, bool ChangerMotifRecompense);
    /// ANIMCHANGEMOTIF: the keys change one after the other.
    Task<> MajRecompense(int numPuzzle, bool animChangeMotif);
    void ActiveBtnChangeMotif(bool active);

    // For the keys that fly away

    std::vector<Vec3> GetCleRecompense() const;  ///< where they are in the world
    float GetScaleCleRecompense() const;
    void HideCle(int index);

private:
    void CreerCles(int nombre);
    void PlacerCles();
    void OnChangeMotif();
    void OnCompleteChangeMotif(ResultatChangementMotif resultat);

    Ref<SceneObject> parentRecompenses, posxMin, posxMax;
    Ref<Text> txtRecompenses;
    Ref<AnimCleOffre> cle;  ///< the template of a key
    Ref<BoutonSprite> btnChangeMotif;
    float scaleCle = 0.1f;

    std::vector<Ref<AnimCleOffre>> listCle;
    int _numPuzzle = 0;
    bool afficheBtnChangeMotif = false;
    int maj = 0;  ///< the latest one: an older one that still runs ends
};
