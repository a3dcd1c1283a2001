/*
 * Runs what the mini-games share around their own play: the gauge of stars, the counter of draws,
 * and the mascot's bubbles at the end. The figures are read from ParamsMiniJeux and
 * FromServiceMinijeuBase at the moment of display, so they must be up to date before a call; the
 * class itself remembers just what it last showed, to tell a rise from a loss. Each bubble goes
 * through Parler, with the mascot already put up by MontrerCochon. After a victory the path runs
 * from the first bubble to the one with the rank and ends in ClickClassement, which hands control
 * back to the caller.
 */
#include "Scripts/Merge/MiniJeux/CommunMiniJeu.h"

#include <algorithm>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Boutique/PopupRanking.h"
#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Effets/Clignotants.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Models/FromServer/FromServicesMiniJeux.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(CommunMiniJeu, AsyncBehaviour) {
    REQUIRED(overlay);
    REQUIRED(scaleJauge);
    REQUIRED(textJauge);
    REQUIRED(modeleEtoile);
    REQUIRED(positionEtoile);
    REQUIRED(txtTirage);
    FIELD(jaugeSortingGroup);
    REQUIRED(txtNivFin);
    REQUIRED(finMedaille);
    REQUIRED(bulleParlerCochon);
    REQUIRED(bulleCochonChoix);
    REQUIRED(cochonChoix);
    REQUIRED(glowCochon);
    REQUIRED(parentCochonChoix);
    REQUIRED(parentTirageRestants);
    REQUIRED(txtTirageRestants);
    REQUIRED(txtTirageRestantsNB);
    REQUIRED(txtDecrementeTirage);
    REQUIRED(glowTirage);
    REQUIRED(restantClignote);
    FIELD(tpsMoveEtoile);
    FIELD(sizeXCompteur);
    FIELD(posXGaucheBtn);
    FIELD(scaleCompteurPetit);
    FIELD(maxEspace);
}

void CommunMiniJeu::Created() {
    Object().SetActive(true);
    txtDecrementeTirage->Object().SetActive(false);
    ResetChoix();
    ResolutionUtils::OnResolutionChangeSimple.Add({this, &CommunMiniJeu::GestionScale});
    GestionScale();
}
void CommunMiniJeu::Destroyed() { ResolutionUtils::OnResolutionChangeSimple.Remove({this, &CommunMiniJeu::GestionScale}); }

/// The counter stands in the middle of what is free beside the common button.
void CommunMiniJeu::GestionScale() {
    // The free width runs from the left edge of the view to the button. For a view 5 wide and the
    // default sizes it is 2.5 - 1.54 = 0.96, so the counter of 0.9 fits at full size with a gap of
    // 0.03 and stands at -2.02. For a view 4.8 wide it is 0.86, so the counter shrinks to 0.72
    // with gaps of 0.07.
    const float libre = posXGaucheBtn + ResolutionUtils::SpriteViewWidth() * 0.5f;
    const bool large = sizeXCompteur < libre;
    const float taille = large ? sizeXCompteur : sizeXCompteur * scaleCompteurPetit;
    // On a wide view the gap stops at maxEspace, which keeps the counter near the button instead
    // of in the middle.
    const float espace = large ? std::min(maxEspace, (libre - taille) * 0.5f) : (libre - taille) * 0.5f;
    parentTirageRestants->SetLocalScale(large ? 1 : scaleCompteurPetit);
    parentTirageRestants->SetLocalX(posXGaucheBtn - espace - taille * 0.5f);
}

// The gauge

void CommunMiniJeu::MajJauge(bool anim, int forceValue) {
    constexpr int TEXTE_PLEINE = 1173;
    constexpr float PLEINE = 0.5f;
    const bool des = ParamsMiniJeux::MinijeuActu == MiniJeuxType::Dice;
    // The bool counts as 1: with dice the gauge is full one star below NbEtoileTotal.
    const int total = ParamsMiniJeux::NbEtoileTotal - des, valeur = forceValue < 0 ? ParamsMiniJeux::NbEtoileRecolte : forceValue;
    // The sounds compare with the value shown last, so etoileActu may change only after both
    // tests. With dice a rise is silent, but a loss is still heard.
    if (anim && valeur > etoileActu && !des) SFXMiniJeuManager::PlayFX(MiniJeuSFX::JaugeRemplie);
    if (anim && valeur < etoileActu) SFXMiniJeuManager::PlayFX(MiniJeuSFX::JaugeDiminue);
    etoileActu = valeur;
    // The text for a full gauge depends on Gagne(), not on valeur: once the game is won, a forced
    // value no longer shows as a number.
    textJauge->SetText(ParamsMiniJeux::Gagne() ? ModelTexte::GetTexte(TEXTE_PLEINE)
                                               : Texte::ToSpacedString(valeur) + "/" + Texte::ToSpacedString(total));
    // For 3 stars of 10 the width is 3 * 0.5 / 10 = 0.15; 12 of 10 stay at 0.5. A total of 0 or
    // less shows a full gauge and avoids the division.
    const float largeur = total > 0 ? std::min(valeur * PLEINE / total, PLEINE) : PLEINE;
    Tweens::Kill(scaleJauge);
    if (anim) Tweens::ScaleX(*scaleJauge, largeur, 0.2f);
    else scaleJauge->SetLocalScale({largeur, scaleJauge->LocalScale().y, 1});
}

void CommunMiniJeu::SetFinJauge() {
    constexpr int TEXTE_NIVEAU = 799;
    finMedaille->SetActive(ParamsMiniJeux::IsLastLevel);
    txtNivFin->Object().SetActive(!ParamsMiniJeux::IsLastLevel);
    // NiveauActu counts from 0 and the text names the next level from 1: at 0 it says 2.
    txtNivFin->SetText(Texte::Replace(ModelTexte::GetTexte(TEXTE_NIVEAU), {"{lvl}"}, {Texte::ToSpacedString(ParamsMiniJeux::NiveauActu + 2)}));
}

void CommunMiniJeu::ActiveSortingJaugeEtoile(bool active) {
    // The group is optional, as its FIELD in the description shows, hence the test.
    if (jaugeSortingGroup) jaugeSortingGroup->SetEnabled(active);
}

// At most one star flies per place, but the gauge then shows NbEtoileRecolte, whatever number
// flew. That count must be current before the first star lands. The copies in listEtoile are kept
// and reused by index, so one flight of stars must end before the next begins.
Task<> CommunMiniJeu::AnimGainEtoile(int nbEtoile, float scale, std::vector<Ref<SceneObject>> positionsDepart, Action<int> onCacheEtoile) {
    const int nb = std::min(nbEtoile, int(positionsDepart.size()));
    while (int(listEtoile.size()) < nb) {
        listEtoile.push_back(Scene::Copy(modeleEtoile, Object()));
        listEtoile.back()->SetActive(false);
    }
    int arrivees = 0;
    // The first star to land moves the gauge to its final value; later ones just vanish. The
    // counter is held by reference, which works because the coroutine does not end before all
    // stars have landed.
    const Action<int> atterrir(this, [this, &arrivees](int i) {
        listEtoile[i]->SetActive(false);
        if (arrivees++ == 0) MajJauge(true);
    });
    for (int i = 0; i < nb; ++i) {
        if (i > 0) co_await AsyncDelay(0.1f);
        onCacheEtoile(i);
        SceneObject& etoile = *listEtoile[i];
        etoile.SetPosition(positionsDepart[i]->Position());
        etoile.SetLocalScale(scale);
        etoile.SetActive(true);
        Tweens::Move(etoile, positionEtoile->Position(), tpsMoveEtoile).OnEnd({this, [atterrir, i] { atterrir(i); }});
        // The star swells to twice its size on the first half of the way, then shrinks to the size
        // of its target.
        Tweens::Sequence({Tweens::Scale(etoile, 2 * scale, tpsMoveEtoile / 2),
                          Tweens::Scale(etoile, positionEtoile->WorldScale().x, tpsMoveEtoile / 2)});
    }
    while (arrivees < nb) co_await WaitForNextFrame();
    // Without any starting place nothing lands, so the gauge has to be updated here.
    if (nb < 1 && nbEtoile > 0) MajJauge(true);
}

// The draws

Task<> CommunMiniJeu::MajTxtTirage(bool forceFakeTirage) {
    // The forced call takes one off ahead of time. With 5 left it shows 4 and plays the loss; when
    // NbCoupsRestants is 4 later, a plain call finds 4 already shown and does not play it again.
    const int coups = ParamsMiniJeux::NbCoupsRestants, affiches = coups - forceFakeTirage;
    int nom = 0;
    switch (ParamsMiniJeux::MinijeuActu) {
        case MiniJeuxType::Dice: txtTirage->SetText("x" + Texte::ToSpacedString(coups)), nom = 1264; break;
        case MiniJeuxType::Miner: txtTirage->SetText(ModelTexte::GetTexte(ParamsMiniJeux::IsLastLevel ? 800 : 810)); break;
        default:
            txtTirage->SetText(ModelTexte::GetTexteTiragesRestantsAvecNB(coups));
            if (ParamsMiniJeux::MinijeuActu == MiniJeuxType::Clubs) nom = 1203;
            if (ParamsMiniJeux::MinijeuActu == MiniJeuxType::Wheel) nom = 1201;
    }
    // The exchange stands first so that tirageActu is updated in the forced case too. Its initial
    // -1 keeps the first plain call from looking like a loss.
    if (std::exchange(tirageActu, affiches) > affiches || forceFakeTirage) {
        AnimPerdTirage();
        co_await AsyncDelay(1.f);
        restantClignote->SetEnabled(false);
    }
    // Reads the field again after the wait: if another call has changed it in the meantime, the
    // newer number is written.
    txtTirageRestantsNB->SetText("x" + Texte::ToSpacedString(tirageActu));
    txtTirageRestants->SetText(nom ? ModelTexte::GetTexte(nom) : "");
}

void CommunMiniJeu::DisplayCompteurTirages(bool active) {
    parentTirageRestants->SetActive(active);
    if (!active) glowTirage->Stop(glowTirage->EndFrame());
}

// Starts the blinking without ending it; MajTxtTirage switches it off a second later.
void CommunMiniJeu::AnimPerdTirage() {
    glowTirage->Play(0);
    restantClignote->SetEnabled(true);
}

// The mascot's big bubbles

static constexpr float APPARITION = 0.2f;  // of the mascot

void CommunMiniJeu::FadeOverlay(bool active, float alpha, float duration) {
    Tweens::Kill(overlay);
    Tweens::Fade(*overlay, active ? alpha : 0, duration);
}

void CommunMiniJeu::ResetChoix() {
    parentCochonChoix->SetActive(false);
    Tweens::Kill(glowCochon);
    glowCochon->color.a = 0;
    SceneObject& cochon = cochonChoix->Object();
    Tweens::Kill(cochon);
    cochon.SetActive(false);
    // The mascot is left squashed to a height of 0.2, from which MontrerCochon stretches it up.
    // That is why MontrerCochon resets before it shows anything.
    cochon.SetLocalScale({cochon.LocalScale().x, 0.2f, 1});
}

void CommunMiniJeu::MontrerCochon() {
    constexpr float TAILLE = 2.5f;
    FadeOverlay(true, 0.85f, 0.15f);
    ResetChoix();
    parentCochonChoix->SetActive(true);
    cochonChoix->Object().SetActive(true);
    cochonChoix->PlayAnimation(AnimeCochon::Iddle);
    Tweens::Fade(*glowCochon, 0.7f, APPARITION);
    Tweens::ScaleY(cochonChoix->Object(), TAILLE, APPARITION);
}

/// A dialogue that the server has not sent still has its buttons: there is no other way out.
Task<> CommunMiniJeu::Parler(TypeSequenceDialogue sequence, std::string suite, std::vector<InfoBoutonChoix> boutons, Action<> onComplete,
                             std::vector<std::pair<std::string, std::string>> valeurs) {
    std::string texte;
    if (const EtapesTuto etapes = ParamsDialoguesGrumbo::GetSequence(sequence); !etapes.empty()) {
        cochonChoix->RunPlaySequenceAnimation(etapes[0]->sequences_anime);
        texte = etapes[0]->Texte();
    }
    // The values go into the dialogue only. The suite is added afterwards, so its own placeholders
    // must be filled in by the caller.
    for (const auto& [nom, valeur] : valeurs) texte = Texte::Replace(texte, {nom}, {valeur});
    co_await AsyncDelay(APPARITION);  // the bubble points at where the mascot stands by then
    co_await bulleCochonChoix->AfficherBulleChoix(texte + suite, boutons, cochonChoix->GetPosBulle(EmplacementBulle::BAS),
                                                  {.cochon = cochonChoix, .onComplete = onComplete});
}

Task<> CommunMiniJeu::AfficherBulleChoixFinTirage(Action<> onQuit, Action<> onContinuer, Action<> onCompleteAfficheBulle_) {
    constexpr int TEXTE_QUITTER = 814, TEXTE_CONTINUER = 811, TEXTE_RELANCER_DES = 1466, TEXTE_RELANCER_ROUE = 1467;
    SFXMiniJeuManager::PlayFX(MiniJeuSFX::PlusTirages);
    onCompleteAfficheBulle = onCompleteAfficheBulle_;
    ActiveSortingJaugeEtoile(true);
    MontrerCochon();
    const int cout = ParamsMiniJeux::CoutRachat;
    const MiniJeuxType jeu = ParamsMiniJeux::MinijeuActu;
    const int texte = jeu == MiniJeuxType::Wheel ? TEXTE_RELANCER_ROUE : jeu == MiniJeuxType::Dice ? TEXTE_RELANCER_DES : TEXTE_CONTINUER;
    // The price and the name of the currency, in the form for that number, replace one placeholder
    // together.
    const std::string continuer = Texte::Replace(ModelTexte::GetTexte(texte), {"{nbSuperJetons}"},
                                                 {Texte::ToSpacedString(cout) + " " + ModelTexte::GetTexteSuperJetons(cout)});
    co_await Parler(TypeSequenceDialogue::MinijeuPlusDeTirages, "",
                    {{.txtBtn = ModelTexte::GetTexte(TEXTE_QUITTER), .onClick = onQuit},
                     {.txtBtn = continuer, .colorText = CouleurTextClignote::RougeBlanc, .onClick = onContinuer}},
                    onCompleteAfficheBulle);
}

// The order must be that of the buttons in AfficherBulleChoixFinTirage: quit first, then continue.
void CommunMiniJeu::ReactiveBtnsFinTirage(const Action<>& onQuit, const Action<>& onContinuer) {
    bulleCochonChoix->ReactiveActionsBoutons({{.onClick = onQuit}, {.onClick = onContinuer}});
}

void CommunMiniJeu::HideBulleChoixFinTirage() {
    ActiveSortingJaugeEtoile(false);
    bulleCochonChoix->ResetBulle(true, {});
    FadeOverlay(false, 0, 0.15f);
    ResetChoix();
}

// Won: the medals or the next level, then the player's rank, then back

Task<> CommunMiniJeu::AfficherBulleVictoire(bool isLastLevel, int niveauActu, Action<> onCompleteAfficheBulle_) {
    constexpr int TEXTE_VOIR_CLASSEMENT = 796, TEXTE_MEDAILLES = 792, TEXTE_NIVEAU_SUIVANT = 795;
    isLastLevel ? SFXMiniJeuManager::PlayFX(MiniJeuSFX::Victoire) : SFXManager::PlayFX(CommonSFX::FeuxArtifice);
    onCompleteAfficheBulle = onCompleteAfficheBulle_;
    MontrerCochon();
    const int medailles = FromServiceMinijeuBase::MedaillesGagnees;
    const std::string gain =
        isLastLevel ? Texte::Replace(ModelTexte::GetTexte(TEXTE_MEDAILLES), {"{nbMedailles}"},
                                     {Texte::ToSpacedString(medailles) + " " + ModelTexte::GetTexteMedailles(medailles)})
                    : Texte::Replace(ModelTexte::GetTexte(TEXTE_NIVEAU_SUIVANT), {"{niv}"}, {Texte::ToSpacedString(niveauActu + 2)});
    // Parler gets no completion action here. The caller's action waits in onCompleteAfficheBulle
    // until ClickClassement runs it, after the rank has been shown.
    co_await Parler(TypeSequenceDialogue::MinijeuVictoire, "<br>" + gain,
                    {{.txtBtn = ModelTexte::GetTexte(TEXTE_VOIR_CLASSEMENT), .onClick = {this, &CommunMiniJeu::AfficherBulleClassement}}}, {});
}

Task<> CommunMiniJeu::AfficherBulleClassement() {
    constexpr int TEXTE_MON_RANG = 1395, TEXTE_CONTINUER = 1175;
    Signal partie;
    bulleCochonChoix->ResetBulle(true, partie);
    // The victory bubble must be gone first, as the same bubble object shows the rank next. The
    // mascot stays up from before, so MontrerCochon is not called again.
    co_await Until(partie);
    const int rang = FromServiceMinijeuBase::RangApres;
    // A smaller rank is better: from 12 to 8 is a rise, while 8 to 8 gets the other dialogue.
    const bool monte = FromServiceMinijeuBase::RangAvant > rang;
    Parler(monte ? TypeSequenceDialogue::MinijeuEntreDansClassement : TypeSequenceDialogue::MinijeuAuClassement, "",
           {{.txtBtn = ModelTexte::GetTexte(TEXTE_MON_RANG), .onClick = {this, &CommunMiniJeu::CheckOpenRanking}}},
           {this, [this] {
               Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(TEXTE_CONTINUER), {this, &CommunMiniJeu::ClickClassement},
                                                  CouleurTextClignote::Jaune, false);
               MainTuto::PauseMainTuto();
           }},
           {{"{rang}", ModelTexte::GetOrdinalNumber(rang)},
            {"{rang_m}", ModelTexte::GetOrdinalNumber(rang, "m")},
            {"{rang_f}", ModelTexte::GetOrdinalNumber(rang, "f")}});
}

// The ranking popup and the common button both receive ClickClassement, so either way leads back
// to the game. When permission is refused, the bubble's only button is armed again for another
// try.
void CommunMiniJeu::CheckOpenRanking() {
    Abs_vue::ActionSociale({this, [this](bool permis) {
        if (permis)
            PopupRanking::AfficherPopupRanking({this, &CommunMiniJeu::ClickClassement}, Unowned{[] {
                Navigation::MasquerHeader(false);
                Navigation::MasquerFooter(false);
            }}, FromServiceMinijeuBase::RangApres, true);
        else bulleCochonChoix->ReactiveActionsBoutons({{.onClick = {this, &CommunMiniJeu::CheckOpenRanking}}});
    }}, false, {}, ActionsSociales::EspaceGratuitRanking, true);
}

void CommunMiniJeu::ClickClassement() {
    Navigation::DisplayBoutonCommun(false, false);
    // The field is emptied before the action runs, so an action that opens a new bubble can store
    // its own without losing it.
    std::exchange(onCompleteAfficheBulle, {})();
}

// Pieces

DESCRIBE(ItemMiniJeu, AsyncBehaviour) { FIELD(listItems); }

// Empty slots are skipped. Call this before activating the image to show, since it hides that one
// too.
void ItemMiniJeu::ResetItems() {
    for (const NbImgTypeMiniJeu& type : listItems)
        for (const Ref<SceneObject>& image : type.listImg)
            if (image) image->SetActive(false);
}
