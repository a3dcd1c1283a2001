/*
 * Plays a short intro for a lost mini-game, then puts two answers in a speech bubble.
 * InitialiserPopup hides what the intro is to reveal, PopupOK starts Arriver, and Arriver ends in
 * Demander, which shows the texts and actions made by Boutons. Both answers go through Choisir,
 * which stores the chosen action in OnClosed and closes. Texts, amounts and actions depend on
 * dataMiniJeuPerdu, so InitialiserPopup has to succeed before the other steps run.
 */
#include <cstdlib>

#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

/// A mini-game is lost, or the wolf takes something: the player gives it up, or pays. What he chose runs once the pop-up
/// has gone.
class PopupMiniJeuPerduChoix : public Abs_PopUp {
    COMPONENT(PopupMiniJeuPerduChoix)
public:
    bool InitialiserPopup() override;
    void PopupOK() override;
    void CloseMe() override;

private:
    std::vector<InfoBoutonChoix> Boutons();
    Task<> Arriver();
    void Installer(float duree);  ///< wolf and mascot make room for the question
    void Demander();
    void Choisir(Action<> choix);

    Ref<SpriteRenderer> fondRouge, glow;
    Ref<Text> txtPerdu;
    Ref<SceneObject> parentTxtPerdu, scaleLoupCochon, trCochon, parentFeu, positionBulle;
    Ref<CochonCoinPusher> cochon;
    Ref<BulleCochonChoix> bulleCochonChoix;
    // In seconds: the text's fade, the moves in Installer and the wait before the question share
    // it, so they end together.
    float tpsMove = 0.3f;
    bool aChoisi = false;
    // CheckBool true means the game is lost; false selects the texts and the price for the wolf.
    std::shared_ptr<Data_MiniJeuPerduChoix> dataMiniJeuPerdu;
};

DESCRIBE(PopupMiniJeuPerduChoix, Abs_PopUp) {
    REQUIRED(fondRouge);
    REQUIRED(glow);
    REQUIRED(txtPerdu);
    REQUIRED(parentTxtPerdu);
    REQUIRED(scaleLoupCochon);
    REQUIRED(trCochon);
    REQUIRED(parentFeu);
    REQUIRED(positionBulle);
    REQUIRED(cochon);
    REQUIRED(bulleCochonChoix);
    FIELD(tpsMove);
}

bool PopupMiniJeuPerduChoix::InitialiserPopup() {
    // Data of another kind refuses the pop-up here, before the tutorial is paused or the header
    // raised, so nothing has to be undone.
    dataMiniJeuPerdu = std::dynamic_pointer_cast<Data_MiniJeuPerduChoix>(Datas);
    if (!dataMiniJeuPerdu) return false;
    MainTuto::PauseMainTuto();
    MainTuto::HideMain();
    Navigation::HeaderSurPopup(true, true);

    txtPerdu->SetText(ModelTexte::GetTexte(dataMiniJeuPerdu->CheckBool ? 340 : 324));
    txtPerdu->color.a = fondRouge->color.a = glow->color.a = 0;
    parentTxtPerdu->SetLocalScale(4);
    parentFeu->SetActive(false);
    scaleLoupCochon->SetActive(false);
    scaleLoupCochon->SetLocalScale(0.3f);
    const bool traite = Abs_PopUp::InitialiserPopup();
    // Whatever lies behind cannot close it: the game waits for a choice.
    CloseWithOverlay = false;
    return traite;
}

// The show

void PopupMiniJeuPerduChoix::PopupOK() {
    Abs_PopUp::PopupOK();
    SFXManager::PlayFX(CommonSFX::Perdu);
    // Not awaited: the intro goes on by itself after PopupOK has returned.
    Arriver();
}

// With tpsMove at 0.3 the question comes after about 3 seconds: 0.1 + 0.4 + 0.2 + 2.0 + 0.3.
Task<> PopupMiniJeuPerduChoix::Arriver() {
    scaleLoupCochon->SetActive(true);
    // Without the intro everything takes its final place at once, and txtPerdu keeps the alpha of
    // 0 it got in InitialiserPopup.
    if (!dataMiniJeuPerdu->_jouerAnimDebut) {
        fondRouge->color.a = 1;
        Installer(0);
        co_return Demander();
    }
    Tweens::Fade(*fondRouge, 1, 0.05f);
    co_await AsyncDelay(0.1f);
    Tweens::Fade(*txtPerdu, 1, 0.2f);
    // The text drops from scale 4 to 0.8 and bounces to 1.5, one after the other. The step back to
    // 1 is not awaited, so wolf and mascot grow meanwhile.
    for (float taille : {0.8f, 1.5f}) co_await Tweens::Scale(*parentTxtPerdu, taille, 0.2f);
    Tweens::Scale(*parentTxtPerdu, 1, 0.2f).Ease(Easing::OutBack);
    co_await Tweens::Scale(*scaleLoupCochon, 1.5f, 0.2f);
    Tweens::Scale(*scaleLoupCochon, 1, 0.2f).Ease(Easing::OutBack);
    cochon->PlayAnimation(AnimeCochon::Colere);
    co_await AsyncDelay(2.0f);
    Tweens::Fade(*txtPerdu, 0, tpsMove);
    Installer(tpsMove);
    // Installer only starts its tweens; this wait keeps the bubble back until they are through.
    co_await AsyncDelay(tpsMove);
    Demander();
}

// A DUREE of 0 is for the way without intro. The glow keeps its own 0.2 seconds in both cases.
void PopupMiniJeuPerduChoix::Installer(float duree) {
    Tweens::Scale(*scaleLoupCochon, 0.85f, duree).Ease(Easing::InBack);
    Tweens::MoveLocal(*scaleLoupCochon, {-0.1f, 2.6f, 0}, duree).Ease(Easing::InBack);
    Tweens::Scale(*trCochon, 0.5f, duree);
    Tweens::Fade(*glow, 0.7f, 0.2f);
    parentFeu->SetActive(true);
}

// The question

std::vector<InfoBoutonChoix> PopupMiniJeuPerduChoix::Boutons() {
    const bool perdu = dataMiniJeuPerdu->CheckBool, des = ParamsMiniJeux::MinijeuActu == MiniJeuxType::Dice;
    // The loss may come with a minus sign, but the text shows a plain count: -3 becomes 3.
    const int perte = std::abs(dataMiniJeuPerdu->_gainEtoilePerdu), cout = perdu ? ParamsMiniJeux::CoutRachat : ParamsMiniJeux::CoutRachatLoup;
    auto avec = [](int id, const char* place, int nombre, const std::string& mot) {
        return Texte::Replace(ModelTexte::GetTexte(id), {place}, {std::to_string(nombre) + " " + mot});
    };
    // A lost game comes before the kind of game; Dice and Wheel only matter when the wolf takes
    // something.
    const int info = perdu ? 351 : des ? 1502 : ParamsMiniJeux::MinijeuActu == MiniJeuxType::Wheel ? 1503 : 344;
    // The order is crossed: the first button gives up and runs OnClickBouton2, the second pays and
    // runs OnClickBouton1.
    return {{.txtBtn = perdu ? ModelTexte::GetTexte(380)
                       : des ? avec(362, "{nbCases}", perte, ModelTexte::GetTexteCases(perte))
                             : avec(361, "{nbEtoiles}", perte, ModelTexte::GetTexteEtoiles(perte)),
             .onClick = {this, [this] { Choisir(dataMiniJeuPerdu->OnClickBouton2); }}},
            {.txtBtn = avec(377, "{cout}", cout, ModelTexte::GetTexteSuperJetons(cout)),
             .txtInfoBtn = ModelTexte::GetTexte(info),
             .colorText = CouleurTextClignote::RougeBlanc,
             .onClick = {this, [this] { Choisir(dataMiniJeuPerdu->OnClickBouton1); }}}};
}

void PopupMiniJeuPerduChoix::Demander() {
    // Only the first line of the sequence is spoken. An empty sequence leaves the bubble without a
    // sentence, but the buttons still come.
    const EtapesTuto dialogue = ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue::MinijeuLoup);
    bulleCochonChoix->AfficherBulleChoix(dialogue.empty() ? "" : dialogue.front()->Texte(), Boutons(), positionBulle->Position(),
                                         {.onComplete = {this, [this] {
                                              ConsommableCommun::DisplayBoutonJetonPlus(true);
                                              Navigation::AfficheCompteurJetons();
                                              cochon->PlayAnimation(AnimeCochon::Pleure);
                                          }},
                                          .forcePosPicot = Vec3{1.3f, 0, 0}});
}

void PopupMiniJeuPerduChoix::Choisir(Action<> choix) {
    // exchange returns the old value: the first tap reads false and goes on, a second one reads
    // true and cannot replace the choice.
    if (std::exchange(aChoisi, true)) return;
    // Set before CloseMe, so the action is in place by the time the pop-up has gone.
    OnClosed = choix;
    CloseMe();
}

// Takes back the token button that Demander's onComplete showed and the header that
// InitialiserPopup raised.
void PopupMiniJeuPerduChoix::CloseMe() {
    ConsommableCommun::DisplayBoutonJetonPlus(false);
    Abs_PopUp::CloseMe();
    Navigation::HeaderSurPopup(false, true);
}
