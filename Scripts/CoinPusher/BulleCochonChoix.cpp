/*
 * Asks a question in a bubble and lays the answer buttons out beneath it. AfficherBulleChoix
 * clears the previous question, waits for the bubble to be complete, then fills, places and shows
 * the buttons in that order. The buttons are a pool that grows to the largest question and is
 * reused. Hiding them cancels question_, so a question that is still waiting gives up when another
 * one or a reset comes.
 */
#include "Scripts/CoinPusher/BulleCochonChoix.h"

#include "Scripts/CoinPusher/BoutonChoix.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BulleCochonChoix, AsyncBehaviour) {
    REQUIRED(_bulleParlerCochon);
    REQUIRED(modeleBoutonChoix);
    FIELD(espaceEntreBtns);
}

static constexpr float sizeBtnInit = 1.13f;  // the height of a button

/// Narrow windows shrink the buttons.
static float Retrait() {
    constexpr float LARGEUR = 5.75f;  // with the badge, and the other side alike
    // A view 4.6 wide gives 4.6 / 5.75 = 0.8; from 5.75 upwards the buttons keep their full size.
    return std::min(ResolutionUtils::SpriteViewWidth() / LARGEUR, 1.f);
}

Task<> BulleCochonChoix::AfficherBulleChoix(std::string txt, std::vector<InfoBoutonChoix> listBtns, Vec3 posBulle,
                                            OptionsBulleChoix options) {
    posYForce.reset();
    ResetBulle(options.resetBulle, options.onResetComplete);
    // Made after ResetBulle, which cancels whatever question_ holds; the other way round this
    // question would cancel itself.
    const CancelToken question = question_ = CancelSource(*this);
    InstancierBoutons(listBtns.size());
    if (!co_await WaitForNextFrame().Unless(question)) co_return;

    Signal toutEstLa;
    const Vec2 taille = options.taille.value_or(Vec2{4, 2.5f});
    _bulleParlerCochon->SetTailleBulle(taille.x, taille.y);
    _bulleParlerCochon->AfficherBulleCochon(txt, posBulle, toutEstLa,
                                            {.emplacement = options.emplacementBulle,
                                             .cochon = options.cochon,
                                             .forcePosPicot = options.forcePosPicot});
    if (!co_await Until(toutEstLa).Unless(question)) co_return;
    options.onComplete();
    options.posBasBulle(_bulleParlerCochon->GetPosYMin());
    // The two callbacks above may have reset the bubble or asked something else, and the buttons
    // would then belong to that.
    if (question.IsCancelled()) co_return;
    Remplir(listBtns);  // not before: the old answers still shrink
    Placer(listBtns.size(), options.offsetBtns);
    Montrer(listBtns.size(), options.sizeBtn);
}

// The buttons

void BulleCochonChoix::InstancierBoutons(size_t nb) {
    while (listBoutonChoix.size() < nb) {
        listBoutonChoix.push_back(Scene::Copy(modeleBoutonChoix, Object()));
        listBoutonChoix.back()->Object().SetActive(false);
    }
}

void BulleCochonChoix::Remplir(const std::vector<InfoBoutonChoix>& listBtns) {
    Texte::Textes labels;
    for (size_t i = 0; i < listBtns.size(); ++i) {
        BoutonChoix& bouton = *listBoutonChoix[i];
        Tweens::Vanish(bouton.Object(), 0);
        // A single answer gets '!', the first fourteen of several get 'a' to 'n', and later ones a
        // blank.
        const char letter = listBtns.size() == 1 ? '!' : i < 14 ? char('a' + i) : ' ';
        bouton.Init({letter}, listBtns[i].colorText, listBtns[i].txtInfoBtn);
        bouton.SetText(listBtns[i].txtBtn, false);
        bouton.SetSpriteBase();
        labels.push_back(bouton.texte());
    }
    ReactiveActionsBoutons(listBtns);
    Texte::FitTextsSize(labels);
}

void BulleCochonChoix::ReactiveActionsBoutons(const std::vector<InfoBoutonChoix>& listBtns) {
    // The smaller count keeps the index inside both lists, as the pool may hold more buttons than
    // there are answers.
    for (size_t i = 0; i < std::min(listBtns.size(), listBoutonChoix.size()); ++i)
        listBoutonChoix[i]->actionOneTime = listBtns[i].onClick;
}

void BulleCochonChoix::Placer(size_t nb, float offsetBtns) {
    if (posYForce) return Object().SetLocalY(*posYForce);
    const float nearer = std::min(Object().Position().z, 0.f);  // the screen ends earlier there
    const float lowest = (Navigation::FooterAffiche ? -4.4f : -5.8f) - nearer;
    const float bubble = _bulleParlerCochon->GetPosYMin()->Position().y;
    const float height = (float(nb) * sizeBtnInit + espaceEntreBtns * float(nb - 1)) * Retrait();
    // Centres the column between bubble and lower limit. With one button at full width, the
    // bubble's bottom at -1, the limit at -4.4 and no offset, the free space is 3.4 - 1.13 = 2.27;
    // the column starts at -2.135 and leaves 1.135 above and below.
    Object().SetY(bubble - (bubble - lowest - height) / 2 - offsetBtns);
}

void BulleCochonChoix::Montrer(size_t nb, float sizeBtn) {
    constexpr float DUREE = 0.25f, ECART = 0.15f;
    // Dividing by the world scale cancels the parent's own scale, so that buttons match the height
    // Placer reckoned with when sizeBtn is 1.
    const float scale = sizeBtn * Retrait() / Object().WorldScale().x;
    // Covers the whole entrance: for three buttons 0.25 + 0.45 = 0.7 s, while the last tween ends
    // at 0.55 s.
    RetenirDoigtHatif(DUREE + ECART * float(nb));
    for (size_t i = 0; i < nb; ++i) {
        BoutonChoix& bouton = *listBoutonChoix[i];
        SceneObject& object = bouton.Object();
        bouton.SetBaseScale(scale);
        object.SetLocalScale(0);
        // The extra half height puts the top edge of the first button, not its middle, at the
        // height set by Placer.
        object.SetLocalPosition({0, -scale * (float(i) * (espaceEntreBtns + sizeBtnInit) + sizeBtnInit / 2)});
        object.SetActive(true);
        bouton.EnableCollider();
        Tweens::Scale(object, scale, DUREE).Ease(Easing::OutBack).Delay(ECART * float(i));
    }
}

void BulleCochonChoix::CacherBoutons(float duree) {
    question_.Cancel();
    for (const auto& bouton : listBoutonChoix) {
        bouton->DisableCollider();
        Tweens::Vanish(bouton->Object(), duree);
    }
}

// Going

void BulleCochonChoix::ResetBulle(bool resetBulle, const Action<>& onResetComplete) {
    CacherBoutons(0.12f);
    // Without a bubble to hide there is nothing to wait for, so the callback runs at once.
    if (resetBulle) _bulleParlerCochon->DisappearBulleParlerCochon(onResetComplete);
    else onResetComplete();
}

void BulleCochonChoix::ResetBulleNoAnim() {
    CacherBoutons(0);
    _bulleParlerCochon->DisappearBulleParlerCochonNoAnime();
}
