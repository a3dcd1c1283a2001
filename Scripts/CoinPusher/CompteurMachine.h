#pragma once
#include "Scripts/Utilities/AsyncBehaviour.h"

class Text;
class TextPro_RotatingCounter2;

/// What a machine's balls are worth, in cents, beside a coin that turns when that changes.
class CompteurMachine : public AsyncBehaviour {
    COMPONENT(CompteurMachine)
public:
    void SetValue(int value);
    /// Rolls there. When it grows and AFFICHETXT, what one ball adds floats up.
    void SetValueAnimated(int value, int coutBille, bool afficheTxt);
    void StartAnim();  ///< the coin turns for a while

    void Enabled() override;

private:
    void AfficherTxtMontant(int coutBille);
    void TournerPiece(bool tourne);
    Task<> Tourner(CancelToken tour);

    Ref<SceneObject> pieceGold, pieceGoldAnim;  ///< still, turning
    Ref<TextPro_RotatingCounter2> txTextProRotatingCounter2;
    Ref<SceneObject> posTxtGoldAnim;
    float tpsAnim = 1.5f;
    float scaleTxt = 0.5f, durationTxt = 3;
    int currentValue = 0;
    CancelSource tour_;
};

/// The same amount inside the machine's info bubble; the machine's own counter hides meanwhile.
class CompteurInfoBulle : public Component {
    COMPONENT(CompteurInfoBulle)
public:
    void SetTextMontant(int valeur);
    void DisplayCompteurHide(bool active);

    void Started() override;

private:
    Ref<Text> txtValeurTotale, txtMontant;
    Ref<SceneObject> compteurToHide;
    bool hideOnStart = true;
};
