#pragma once
#include <string>

#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class BulleCochonChoix;
class CochonCoinPusher;
class SelecteurPays;
class Text;
class TextField;

/// The full-screen conversation with the mascot: it says a step of the tutorial, the player answers, and those that the
/// server chains to it follow, until one belongs to the home view. Inactive between conversations.
class VueInteractionCochon : public AsyncBehaviour {
    COMPONENT(VueInteractionCochon)
public:
    void AfficheOverlay();  ///< the dark screen alone, at once, before it opens
    /// ONCOMPLETEINTERACTION runs when it closes, unless it ends with pearls: their flight brings the player to his level.
    void Open(const EtapeTuto& sequenceTuto, const Action<>& onCompleteInteraction);
    void TestMinuteGrumbo();  ///< lays out the timed bonus, to look at it; not used yet

    void Created() override;
    void FrameStep() override;

private:
    void AfficherSequence(const EtapeTuto& step);
    void OnClickBouton(int idx);
    void OnPaysSelected(std::string iso_pays);
    void OnClickBoutonComplete(StatusValidationEtapeTuto status, EtapeTuto next);
    void AnimeGainComplete();
    void Close();

    void SequencePrenomInvalide(const EtapeTuto& step);
    void OnCompleteTimerPrenom(const EtapeTuto& step);
    void AfficherTimerPrenom();

    void PreparerInput(const std::string& texte, int exemple);
    void PositionnerInput(Ref<SceneObject> posBulle);
    void PositionnerMinuteGrumbo(Ref<SceneObject> posBulle);
    void PlaySequenceAnimesCochon();
    static std::string FilterName(const std::string& text);
    void InputChanged(std::string text);
    void SuivreClavier();
    bool EstPays() const { return sequenceDialogueActu && sequenceDialogueActu->typeDialogue == TypeDialogueGrumbo::DialogueChoixPays; }
    bool EstNom() const { return sequenceDialogueActu && sequenceDialogueActu->typeDialogue == TypeDialogueGrumbo::DialogueInputNom; }

    // On the screen

    Ref<CochonCoinPusher> cochon;
    Ref<BulleCochonChoix> _bulleCochonChoix;
    Ref<SceneObject> positionBulle, bulle;  ///< where it points, and what holds it
    Ref<SceneObject> posDepartGainJeton;
    Ref<SceneObject> TextInputGroup;
    Ref<TextField> TextInputTexte;
    float offsetYInput = 0.2f;
    Ref<SceneObject> SelectPaysGroup;
    Ref<SelecteurPays> SelectPaysComponent;
    float offsetYListePays = 0.2f;
    Ref<SceneObject> prenomInvalide;
    Ref<Text> txtPrenomNonReconnu, txtPrenomFaitSieste, txtPrenomTimer;
    Ref<SceneObject> goMinuteGrumbo;
    Ref<Text> txtChoisirOptions;
    float offsetTxtMinuteGrumbo = 0.4f, offsetBtnsMinuteGrumbo = 0.4f;

    // The conversation

    EtapeTuto sequenceDialogueActu, sequenceTutoNext;
    Action<> _onCompleteInteraction;
    bool hasFooter = false;
    float timerAttentePrenom = 0;  ///< seconds until the name may be changed
    bool isPrenomInvalide = false;
    Action<> OnCompletePrenom;

    // The device's keyboard: what is typed stays above it

    bool FakeClavier = false, FakeClavierAffiche = false;  ///< to try the layout without one
    float FakeHauteurClavier = 0;
    float InputPosY = 0, KBHeight = 0;
    bool KBIsShow = false;
};
