#pragma once
#include "engine/scene/Component.h"

class Text;

/// A badge on the corner of a button: it pulses, and counts what awaits the player.
class PastilleNotif : public Component {
    COMPONENT(PastilleNotif)
public:
    /// More than MAXNB read as "!"; below 1 it hides.
    void SetNB(int nb, int maxnb);
    int GetNB() const;  ///< 0 while it is not in the scene; not used yet
    void Show();
    void Hide();

    void Created() override;

private:
    void Grossir();

    Ref<Text> textNb;
    float scaleMax = 1.1f, scaleMin = 0.8f;
    float tempsScale = 0.35f;  ///< seconds from one to the other
    bool AnimeYoyo = true;     ///< it goes on pulsing

    int NB = 0;
    bool IsShow = false, IsAwake = false;
};
