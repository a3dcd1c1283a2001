#pragma once
#include <string>

#include "Scripts/CoinPusher/EmplacementBulle.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class BulleParlerCochon;
class MachineCoinPusher;
class NiveauStaticSO;
class SortingGroup;

/// Tells about a machine at a tap on it: in a bubble of its own, or by the mascot's mouth.
class InfoBulleMachine : public AsyncBehaviour {
    COMPONENT(InfoBulleMachine)
public:
    void AfficherInfo();  ///< a tap; nothing on a locked level
    void AfficherBulleInfo(const Action<>& onComplete = {});  ///< onComplete: its text is there
    void HideBulleInfo();
    void CacheBulle();  ///< its own bubble alone

    // After a launch the mascot says something of this machine

    void FocusMachine(const std::string& texte, const Action<>& onComplete);
    void EnleverFocusMachine();

    void ForceActionTuto();                ///< the tutorial waits for a tap on it: nothing else takes one
    Task<> AfficherBulleAccuPleinAsync();  ///< not used yet

    void InitInfo(int niveau) { _niveau = niveau; }
    void SetValeurBilles(int valeur) { _valeur = valeur; }

    void Created() override;

private:
    bool ParleElleMeme() const { return idElement <= 3; }
    void FaireParlerCochon(const std::string& texte, const Action<>& onComplete);

    Ref<BulleParlerCochon> bulle;
    Ref<SceneObject> posBulle;
    EmplacementBulle emplacementBulle = EmplacementBulle::HAUT;
    int idElement = 0;  ///< what it says, by ModelTexte; up to 3 in its own bubble
    float tailleX = 3, tailleY = 1.4f;
    Shared<NiveauStaticSO> _niveauStaticSo;
    Ref<BoutonSprite> bouton;
    Ref<SceneObject> target;  ///< stays lit meanwhile
    Ref<SortingGroup> sorting, sortingBulle;
    Ref<SceneObject> fleche;
    Ref<MachineCoinPusher> machineTarget;
    float tpsAfficheBulleAccuPlein = 3;

    int _niveau = 0, _valeur = 0;
    CancelSource tokenSourceBulle;
};
