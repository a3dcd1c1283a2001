#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"

class GagnantParentRV;

/// Cards of the latest winners that pass from the right to the left without end.
class DefilementGagnants : public AsyncBehaviour {
    COMPONENT(DefilementGagnants)
public:
    static constexpr int NB_PAR_LIGNE = 7, NB_GAGNANTS = 60;

    void Init();  ///< there must be that many winners
    void ResetItems();
    void Pause() { isPaused = true; }
    void Resume() { isPaused = false; }

    void FrameStep() override;
    void Destroyed() override { ResetItems(); }

protected:
    struct Ligne {
        int premier, fin;  ///< the winners that pass: from the first one to before the last
        float y = 0;
        bool versLaDroite = false;
        bool montreDos = false;  ///< who comes in shows his back first
        std::vector<Ref<GagnantParentRV>> cartes = {};
    };
    virtual std::vector<Ligne> Lignes() const { return {{0, NB_GAGNANTS}}; }

private:
    void Avancer(Ligne& ligne);

    float SpeedDefilement = 5;  ///< distance per second
    float Espacement = 260;     ///< from one card to the next
    bool StartEnDehors = false;  ///< they come in from outside
    Ref<SceneObject> ItemGagnant;

    std::vector<Ligne> lignes_;
    float PositionSortie = 0;  ///< past the edge: a card there goes on at the other one
    bool isPaused = false;
};

/// Three lines of them; the middle one passes to the right.
class DefilementGagnants3Lignes : public DefilementGagnants {
    COMPONENT(DefilementGagnants3Lignes)
protected:
    std::vector<Ligne> Lignes() const override;

private:
    bool AfficheLigne1 = true, AfficheLigne2 = true, AfficheLigne3 = true;
};
