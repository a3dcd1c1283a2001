#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"

class InfoNiveauPusher;
class NiveauBloquer;
class RepartiteurFin;
class Sprite;
class SpriteRenderer;
class Text;
class TextClignotant;

/// What every level has beside its machines: its banner, the arrows that offer a launch, and what covers it while locked.
class NiveauCommun : public AsyncBehaviour {
    COMPONENT(NiveauCommun)
public:
    Ref<RepartiteurFin> repartiteurFin;
    Ref<InfoNiveauPusher> infoNiveau;
    Ref<RepartiteurFin> GetRepartiteurFin() const { return repartiteurFin; }
    Ref<InfoNiveauPusher> GetInfoNiveau() const { return infoNiveau; }

    // The locked display, made when it is first needed

    void DisplayNiveauBloquer(int index, bool isBloquer);
    Task<> AnimationDeblocage(int index);  ///< opens the level, with a show

    // Launch arrows

    void LancerBille(bool aDroite);  ///< that side was chosen
    void CacherFleches();
    void AfficherFleches();
    void StopAnimFleche();
    void SequenceFlechesGaucheDroite(bool delay = true);  ///< offers one side, then the other, until it is stopped

    void Created() override;

private:
    Task<> AlternerFleches(bool delay, CancelToken token);
    void ActiverFleche(bool droite, bool clignote);

    Ref<SceneObject> flechesDroiteGauche;
    Ref<SpriteRenderer> spFlecheDroite, spFlecheGauche;
    std::vector<Shared<Sprite>> spritesFleche;  ///< of the side that is offered, of the other
    Ref<Text> txtFlecheGauche, txtFlecheDroit;
    Ref<TextClignotant> txtClignoteFlecheBtnDroit, txtClignoteFlecheBtnGauche;
    float tpsEntreFleches = 1, delayAffichageFleches = 8;

    Ref<NiveauBloquer> _niveauBloquer;
    CancelSource tokenSourceFleches;
};
