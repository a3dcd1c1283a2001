/*
 * Fills the pop-ups about ranking grades: two tables that explain them and one that celebrates a
 * new grade. The tables take their figures from ParamsConcours and their words from ModelTexte;
 * the longer table lays out its rules and scroll range first, then hands over to the set-up it
 * inherits. The new-grade pop-up runs as a chain: set-up, badge animation, panel, tap on the
 * button, validation, flying balls, removal. Two flags join the end of that chain, since the
 * closing and the flight of the balls may finish in either order.
 */
#include <algorithm>

#include "Scripts/Actions/ActionsRanking.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Social/EncartGrade.h"
#include "Scripts/Social/SOSpritesClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// What the grades are

/// A grade, the likes that it takes and, where there is room, the balls that it brings.
class ItemRankingPopup : public Component {
    COMPONENT(ItemRankingPopup)
public:
    // Whether txtBille is bound selects the layout. Without it the item stops after the likes,
    // written in full; with it the likes take the form of ToKString and the reward part is filled
    // too.
    void Init(int grade) {
        // A grade that ParamsConcours does not know gets a default InfoGradeRanking instead of
        // stopping the set-up.
        const InfoGradeRanking infos = ParamsConcours::GetInfoGrade(grade).value_or(InfoGradeRanking());
        encart->Init(grade);
        txtGrade->SetText(ParamsConcours::GetTexteGrade(grade, ""));
        txtCoeur->SetText(txtBille ? Texte::ToKString(infos.nbLikes, 0, 1000) : Texte::ToSpacedString(infos.nbLikes));
        if (!txtBille) return;
        // The plus sign is for real gains only: a reward of 0 is written without it.
        txtBille->SetText((infos.recompensePerles > 0 ? "+" : "") + Texte::ToSpacedString(infos.recompensePerles));
        titreObjectif->SetText(ModelTexte::GetTexte(86));
        titreRecompense->SetText(ModelTexte::GetTexte(88));
        Texte::FitTextsSize({titreObjectif, titreRecompense});
    }
    const Ref<Text>& TxtGrade() const { return txtGrade; }

private:
    Ref<EncartGrade> encart;
    Ref<Text> txtGrade, txtCoeur, txtBille;
    Ref<Text> titreObjectif, titreRecompense;  ///< above likes and balls
};

DESCRIBE(ItemRankingPopup, Component) {
    REQUIRED(encart);
    REQUIRED(txtGrade);
    REQUIRED(txtCoeur);
    // Optional, but tied to the two titles below: Init uses both titles without a test as soon as
    // txtBille is bound, so bind all three or none.
    FIELD(txtBille);
    FIELD(titreObjectif);
    FIELD(titreRecompense);
}

/// All grades, in a short table.
class PopUpInfoRanking : public Abs_PopUp {
    COMPONENT(PopUpInfoRanking)
public:
    PopUpInfoRanking() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;

protected:
    // Protected because the longer table rewrites the title while the player scrolls.
    Ref<Text> titre;

private:
    Ref<BoutonSprite> BtnOk;
    std::vector<Ref<ItemRankingPopup>> itemRanking;  ///< one a grade
};

DESCRIBE(PopUpInfoRanking, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(BtnOk);
    REQUIRED(itemRanking);
}

// The rows are already in the scene and are only filled or hidden here. With 12 rows and 10
// grades, rows 10 and 11 are switched off; grades beyond the last row are not shown.
bool PopUpInfoRanking::InitialiserPopup() {
    titre->SetText(ModelTexte::GetTexte(881));
    PreparerBouton(BtnOk, {this, &PopUpInfoRanking::CloseMe});
    BtnOk->SetText(513);
    Texte::Textes noms;
    for (size_t grade = 0; grade < itemRanking.size(); ++grade) {
        const bool existe = grade < ParamsConcours::liste_des_rangs.size();
        itemRanking[grade]->Object().SetActive(existe);
        if (!existe) continue;
        itemRanking[grade]->Init(int(grade));
        // Only the names of visible rows take part in the common text size, so a hidden row's
        // leftover text cannot shrink the others.
        noms.push_back(itemRanking[grade]->TxtGrade());
    }
    Texte::FitTextsSize(noms);
    return Abs_PopUp::InitialiserPopup();
}

/// What a mini-game asks of those who enter the ranking.
class ItemInfoRangAlt : public Component {
    COMPONENT(ItemInfoRangAlt)
public:
    void Init(int minijeu, int niveau, int rang) {
        const auto& noms = ModelTexte::POPUP_INFO_RANGS__MINIJEUX;
        // The game's number is checked against both ends of the list before it is used as an
        // index; an unknown game gets an empty title.
        const bool connu = minijeu >= 0 && minijeu < int(noms.size());
        titreMiniJeu->SetText(connu ? ModelTexte::GetTexte(noms[size_t(minijeu)]) : "");
        spIconMiniJeu->SetSprite(ExtensionsList::GetOrEmpty(iconesMiniJeu, minijeu));
        // Levels count from 0 in the rules and from 1 on screen: niveau 4 is written as 5.
        txtNiv->SetText(Texte::ToSpacedString(niveau + 1));
        // Ranks 1 to 3 each have their own sprite, so the number stays empty. From rank 4 on the
        // sprite is shared and the number tells the ranks apart.
        txtRang->SetText(rang > 3 ? Texte::ToSpacedString(rang) : "");
        encardRang->SetSprite(soSpritesClassement->GetIconesClassement(rang));
    }

private:
    Ref<Text> titreMiniJeu, txtNiv, txtRang;
    Ref<SpriteRenderer> encardRang, spIconMiniJeu;
    std::vector<Shared<Sprite>> iconesMiniJeu;  ///< by the game's number
    Shared<SOSpritesClassement> soSpritesClassement;
};

DESCRIBE(ItemInfoRangAlt, Component) {
    REQUIRED(titreMiniJeu);
    REQUIRED(txtNiv);
    REQUIRED(txtRang);
    REQUIRED(encardRang);
    REQUIRED(spIconMiniJeu);
    FIELD(iconesMiniJeu);
    REQUIRED(soSpritesClassement);
}

/// The same with what each grade brings, and the rules of the ranking below.
class PopUpInfoRankingAlt : public PopUpInfoRanking {
    COMPONENT(PopUpInfoRankingAlt)
public:
    bool InitialiserPopup() override;

private:
    void OnScroll(float position);

    Ref<Text> text_infoRangAvant, text_infoRangApres, text_sectionMinijeu, text_sectionNiv, text_sectionRang;
    Ref<ItemInfoRangAlt> modele;
    Ref<SceneObject> premiere;        ///< the first rule's place
    float sizeItemInfoRang = 0.9f;    ///< from one rule to the next
    float posYScrollClassement = 4;   ///< from there on the title speaks of the ranking
    Ref<SpriteScrollController> scroll;
    Ref<StencilMaskGroup> masque;
};

DESCRIBE(PopUpInfoRankingAlt, PopUpInfoRanking) {
    REQUIRED(text_infoRangAvant);
    REQUIRED(text_infoRangApres);
    REQUIRED(text_sectionMinijeu);
    REQUIRED(text_sectionNiv);
    REQUIRED(text_sectionRang);
    REQUIRED(modele);
    REQUIRED(premiere);
    FIELD(sizeItemInfoRang);
    FIELD(posYScrollClassement);
    REQUIRED(scroll);
    REQUIRED(masque);
}

// Order matters here: the copies fix how far down the content goes, and both the closing text and
// the scroll range are derived from that. The inherited set-up runs last and gives the title its
// first text, the one that fits scroll position 0.
bool PopUpInfoRankingAlt::InitialiserPopup() {
    const struct {
        Ref<Text> texte;
        int id;
    } TEXTES[] = {{text_infoRangAvant, 92}, {text_infoRangApres, 93}, {text_sectionMinijeu, 89}, {text_sectionNiv, 90}, {text_sectionRang, 91}};
    for (const auto& [texte, id] : TEXTES) texte->SetText(ModelTexte::GetTexte(id));

    Vec3 place = premiere->LocalPosition();
    const auto& regles = ParamsConcours::regles_inclusion_ranking;
    for (size_t rang = 0; rang < regles.size(); ++rang) {
        // The index is the rank, and the entry holds the game, then the level. An entry with fewer
        // than two numbers is skipped without using up a place, so the visible rules stay evenly
        // spaced.
        if (regles[rang].size() < 2) continue;
        const Ref<ItemInfoRangAlt> regle = Scene::Copy(modele, Ref<SceneObject>(premiere->Parent()));
        regle->Object().SetLocalPosition(place);
        regle->Init(regles[rang][0], regles[rang][1], int(rang));
        // After the loop this is the first free place. Three rules from y = -5 stand at -5, -5.9
        // and -6.8 with the default spacing, and leave -7.7.
        place.y -= sizeItemInfoRang;
    }
    // An exact comparison of floats works because the value is an untouched copy when no rule was
    // placed.
    if (place.y == premiere->LocalPosition().y)  // no rules, no table
        for (const auto& texte : {text_infoRangAvant, text_sectionMinijeu, text_sectionNiv, text_sectionRang}) texte->Object().SetActive(false);
    text_infoRangApres->Object().SetLocalY(place.y - 0.1f);
    masque->ForceMaj();
    const float hauteur = scroll->Get<TouchArea>()->size.y;
    // The content is taken to end 0.7 below the free place, and half the visible height is
    // subtracted because y is measured from the middle. With place.y = -7.7 and a height of 10,
    // 8.4 - 5 leaves 3.4 to scroll; content that fits gives 0.
    scroll->SetContentOverflowY(0, std::max(0.f, -(place.y - 0.7f) - hauteur / 2));
    scroll->SetScrollPositionY(0);
    scroll->OnScrollYPosition.Add({this, &PopUpInfoRankingAlt::OnScroll});
    return PopUpInfoRanking::InitialiserPopup();
}

// The argument is ignored: the threshold is compared with the position that the controller gives
// in units. With the default of 4, a position of 3.9 keeps the first title and 4 already switches.
void PopUpInfoRankingAlt::OnScroll(float) {
    titre->SetText(ModelTexte::GetTexte(scroll->GetScrollYPositionUnit() >= posYScrollClassement ? 1193 : 881));
}

// A new grade

/// The old badge turns over into the new one; then the panel comes with the balls that it brings. The pop-up stays in the
/// queue until they have landed.
class PopupPassageDeGrade : public Abs_PopUp {
    COMPONENT(PopupPassageDeGrade)
public:
    PopupPassageDeGrade() : Abs_PopUp(0.9f) {}
    bool InitialiserPopup() override;
    void PopupClosed() override;

private:
    Task<> AnimePassageDeGrade();
    void ValiderCollecte();
    void PassageDeGradeValidationComplete();
    void AnimeCollecteComplete();
    void EnleverPopupIfPossible();

    Ref<Text> TxtTitre, txtClassement, TxtBille;
    Ref<CochonCoinPusher> cochon;
    Ref<BoutonSprite> BtnCollecter;
    Ref<EncartGrade> encartGrade;
    Shared<SOSpritesClassement> soSpritesClassement;
    Ref<SceneObject> GroupeBille;  ///< where the balls leave from

    Ref<SceneObject> GroupeAnime, rayons;
    Ref<EncartGrade> encartGradeAvant, encartGradeApres;
    Ref<Text> txtGradeAnime;

    std::shared_ptr<Data_PassageDeGrade> _dataPopup;
    // IsAnimeComplete starts true so that a pop-up closed before any balls fly does not wait for
    // them.
    bool IsPopupClosed = false, IsAnimeComplete = true;
};

DESCRIBE(PopupPassageDeGrade, Abs_PopUp) {
    REQUIRED(TxtTitre);
    REQUIRED(txtClassement);
    REQUIRED(TxtBille);
    REQUIRED(cochon);
    REQUIRED(BtnCollecter);
    REQUIRED(encartGrade);
    REQUIRED(soSpritesClassement);
    REQUIRED(GroupeBille);
    REQUIRED(GroupeAnime);
    REQUIRED(rayons);
    REQUIRED(encartGradeAvant);
    REQUIRED(encartGradeApres);
    REQUIRED(txtGradeAnime);
}

bool PopupPassageDeGrade::InitialiserPopup() {
    // Everything below reads _dataPopup, so data of another type ends the set-up before anything
    // is touched.
    _dataPopup = std::dynamic_pointer_cast<Data_PassageDeGrade>(Datas);
    if (!_dataPopup) return false;
    PreparerBouton(BtnCollecter, {this, &PopupPassageDeGrade::ValiderCollecte});
    BtnCollecter->ToujoursCliquable = true;
    BtnCollecter->SetText(1298);
    TxtTitre->SetText(ModelTexte::GetTexte(1297));
    // The style tag comes first so that it applies to the name after it; the same string serves
    // the panel and the animation.
    const std::string nom = soSpritesClassement->GetFontClassement(_dataPopup->GradeApres) +
                            ParamsConcours::GetTexteGrade(_dataPopup->GradeApres, ModelJoueur::genre);
    txtClassement->SetText(nom);
    txtGradeAnime->SetText(nom);
    encartGrade->Init(_dataPopup->GradeApres);
    TxtBille->SetText("+" + Texte::ToSpacedString(_dataPopup->GainBilles));
    PreparerCochon(cochon, AnimeCochon::Dance);
    if (!Abs_PopUp::InitialiserPopup()) return false;
    // Without AfficherOnInit the panel is not shown by the set-up: the animation plays first and
    // shows it at its end.
    if (!Datas->AfficherOnInit) AnimePassageDeGrade();
    return true;
}

Task<> PopupPassageDeGrade::AnimePassageDeGrade() {
    SceneObject &avant = encartGradeAvant->Object(), &apres = encartGradeApres->Object(), &nom = txtGradeAnime->Object();
    // Read before the scales are cleared. The old badge grows to this size too, so both look
    // equally large at the turn.
    const Vec3 taille = apres.LocalScale();
    encartGradeAvant->Init(_dataPopup->GradeAvant);
    encartGradeApres->Init(_dataPopup->GradeApres);
    // Everything is shrunk to nothing before the group is switched on, so no badge appears at full
    // size for a moment.
    for (SceneObject* cache : {&avant, &apres, &nom, rayons.Get()}) cache->SetLocalScale(0);
    GroupeAnime->SetActive(true);

    co_await Tweens::Scale(avant, taille, 0.35f).Ease(Easing::OutBack);
    co_await Seconds(0.4);
    SFXManager::PlayFX(CommonSFX::Swoosh);
    // The turn is made of two halves: the old badge narrows to zero width, then the new one starts
    // from zero width at full height and widens.
    co_await Tweens::ScaleX(avant, 0, 0.15f).Ease(Easing::InQuad);
    apres.SetLocalScale({0, taille.y, taille.z});
    Navigation::PlayFlash();
    SFXManager::PlayFX(CommonSFX::FeuxArtifice);
    // The rays and the name are not awaited, so they grow while the new badge swells to 1.3 times
    // its size and settles back.
    Tweens::Scale(*rayons, 1, 0.4f).Ease(Easing::OutBack);
    Tweens::Scale(nom, 1, 0.3f).Ease(Easing::OutBack).Delay(0.2f);
    co_await Tweens::Scale(apres, taille * 1.3f, 0.2f).Ease(Easing::OutQuad);
    co_await Tweens::Scale(apres, taille, 0.25f).Ease(Easing::OutBack);
    co_await Seconds(1.2);
    co_await Tweens::Scale(*GroupeAnime, 0, 0.25f).Ease(Easing::InBack);
    GroupeAnime->SetActive(false);
    DoAfficherPopup();
}

void PopupPassageDeGrade::ValiderCollecte() {
    // Stops a second tap from sending the validation again while the first is under way.
    BtnCollecter->DisableCollider();
    aRepondu = true;
    Demander("passageDeGrade");
    ActionsRanking::ValiderPassageDeGrade({this, &PopupPassageDeGrade::PassageDeGradeValidationComplete});
}

void PopupPassageDeGrade::PassageDeGradeValidationComplete() {
    FinDemande();
    // Must be cleared before the balls start: the closing can come while they still fly, and
    // PopupClosed would otherwise remove the pop-up at once.
    IsAnimeComplete = false;
    const Action<> fermer(this, &PopupPassageDeGrade::CloseMe);
    // The first callback closes the pop-up half a second after it is called; the second reports
    // that the flight is over. The lambda keeps its own copy of fermer, so it does not depend on
    // this function's local variable.
    Vue_CoinPusher::FxGainBilles({_dataPopup->GainBilles}, GroupeBille->Position(), false, Unowned{[fermer] { SetTimeout::Add(fermer, 0.5f); }},
                                 {this, &PopupPassageDeGrade::AnimeCollecteComplete});
}

void PopupPassageDeGrade::AnimeCollecteComplete() {
    IsAnimeComplete = true;
    EnleverPopupIfPossible();
}

// Hides the pop-up and its overlay straight away but leaves the inherited removal to
// EnleverPopupIfPossible, since the object is still needed for the callback of the balls.
void PopupPassageDeGrade::PopupClosed() {
    IsPopupClosed = true;
    DesactiveParent();
    PopupManager::HideOverlayPopup();
    EnleverPopupIfPossible();
}

// Called from both ends. The first caller finds the other flag unset and does nothing; the second
// one removes the pop-up.
void PopupPassageDeGrade::EnleverPopupIfPossible() {
    if (IsPopupClosed && IsAnimeComplete) Abs_PopUp::PopupClosed();
}
