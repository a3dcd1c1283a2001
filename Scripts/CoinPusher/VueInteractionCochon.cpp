/*
 * Runs a full-screen conversation one step at a time. Open shows a step through AfficherSequence,
 * or the wait of SequencePrenomInvalide when a name is asked for too early. A button or a chosen
 * country hands the answer to the step's ClicBouton, and OnClickBoutonComplete then shows the next
 * step, plays a gain or closes. The layout, the answers and the keyboard code all read
 * sequenceDialogueActu, so it has to be set before anything is laid out. FrameStep runs the
 * countdown of the wait and lifts the view above the keyboard.
 */
#include "Scripts/CoinPusher/VueInteractionCochon.h"

#include <fmt/format.h>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/CoinPusher/BulleCochonChoix.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Social/SelecteurPays.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Time.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/input/TextField.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Font.h"
#include "engine/text/Fonts.h"
#include "engine/text/Text.h"

using Etape = SequenceTutoDialogue;

// The REQUIRED entries are references that the methods use without testing them; the FIELD ones
// are numbers and switches with defaults in the header.
DESCRIBE(VueInteractionCochon, AsyncBehaviour) {
    REQUIRED(cochon);
    REQUIRED(_bulleCochonChoix);
    REQUIRED(positionBulle);
    REQUIRED(bulle);
    REQUIRED(posDepartGainJeton);
    REQUIRED(TextInputGroup);
    REQUIRED(TextInputTexte);
    FIELD(offsetYInput);
    REQUIRED(SelectPaysGroup);
    REQUIRED(SelectPaysComponent);
    FIELD(offsetYListePays);
    REQUIRED(prenomInvalide);
    REQUIRED(txtPrenomNonReconnu);
    REQUIRED(txtPrenomFaitSieste);
    REQUIRED(txtPrenomTimer);
    REQUIRED(goMinuteGrumbo);
    REQUIRED(txtChoisirOptions);
    FIELD(offsetTxtMinuteGrumbo);
    FIELD(offsetBtnsMinuteGrumbo);
    FIELD(FakeClavier);
    FIELD(FakeClavierAffiche);
    FIELD(FakeHauteurClavier);
}

void VueInteractionCochon::Created() {
    constexpr int LETTRES_AU_PLUS = 20;
    for (const auto& cache : {TextInputGroup, SelectPaysGroup, prenomInvalide, goMinuteGrumbo}) cache->SetActive(false);
    txtChoisirOptions->Object().SetActive(false);
    TextInputTexte->limit = LETTRES_AU_PLUS;
    TextInputTexte->changed.Add({this, &VueInteractionCochon::InputChanged});
}

// Opening and closing

void VueInteractionCochon::AfficheOverlay() {
    Object().SetActive(true);
    cochon->Object().SetActive(false);
    Vue_CoinPusher::StaticDisplayCochon(false);
}

void VueInteractionCochon::Open(const EtapeTuto& sequenceTuto, const Action<>& onCompleteInteraction) {
    VariablesGlobales::animationEnCours = true;
    Fondu::Enchainer();
    Object().SetActive(true);
    cochon->Object().SetActive(true);
    // Read before MasquerFooter: afterwards it could already say hidden, and Close would not bring
    // the footer back.
    hasFooter = Navigation::FooterAffiche;
    Navigation::MasquerFooter(false);
    Navigation::MasquerHeader(false);
    _onCompleteInteraction = onCompleteInteraction;
    if (sequenceTuto->typeDialogue == TypeDialogueGrumbo::DialogueInputNom && ModelJoueur::GetTempsRestantEditionPrenom() > 0)
        SequencePrenomInvalide(sequenceTuto);
    else AfficherSequence(sequenceTuto);
}

void VueInteractionCochon::Close() {
    Fondu::Enchainer();
    if (hasFooter) Navigation::AfficherFooter(false, false, true);
    Navigation::AfficherHeader(false, false);
    Navigation::HeaderSorting(false, SortingLayer::SurFX, 0);
    VariablesGlobales::animationEnCours = false;
    _bulleCochonChoix->ResetBulleNoAnim();
    sequenceDialogueActu = {};
    Object().SetActive(false);
    // The field is emptied before the action runs, so an Open from inside it can store its own
    // action without losing it.
    std::exchange(_onCompleteInteraction, {})();  // it may open the next conversation
}

// A step

void VueInteractionCochon::AfficherSequence(const EtapeTuto& step) {
    constexpr int EXEMPLE_NOM = 1134, EXEMPLE_PAYS = 1295, CHOISIR = 1566;
    Fondu::Enchainer();
    // Set first, since EstPays and EstNom below look at this field and not at the parameter.
    sequenceDialogueActu = step;
    std::vector<InfoBoutonChoix> boutons;
    // A country step shows one button at most. With two buttons only number 0 appears; number 1 is
    // what OnPaysSelected answers when a country is picked.
    for (int i = 0; i < (EstPays() ? std::min(1, step->NbBoutons()) : step->NbBoutons()); ++i)
        boutons.push_back({.txtBtn = step->TxtBouton(i), .onClick = {this, [this, i] { OnClickBouton(i); }}});

    TextInputGroup->SetActive(false);
    SelectPaysGroup->SetActive(false);
    goMinuteGrumbo->SetActive(step->isMinuteGrumbo);
    txtChoisirOptions->Object().SetActive(false);
    OptionsBulleChoix options{.cochon = cochon, .resetBulle = true, .onResetComplete = {this, &VueInteractionCochon::PlaySequenceAnimesCochon}};
    if (EstNom()) {
        const std::string pseudo = ModelProfilSocial::Pseudo();
        PreparerInput(pseudo == ModelJoueur::fake_nom ? "" : pseudo, EXEMPLE_NOM);
        options.posBasBulle = {this, &VueInteractionCochon::PositionnerInput};
    }
    if (EstPays()) {
        SelectPaysComponent->ResetPays();
        PreparerInput("", EXEMPLE_PAYS);
        options.posBasBulle = {this, &VueInteractionCochon::PositionnerInput};
        options.taille = {4, 1.5f};
    }
    if (step->isMinuteGrumbo) {
        txtChoisirOptions->SetText(ModelTexte::GetTexte(CHOISIR));
        // Replaces a posBasBulle set above: a timed bonus places its own group and not the input.
        options.posBasBulle = {this, &VueInteractionCochon::PositionnerMinuteGrumbo};
        if (step->NbBoutons() >= 2) options.offsetBtns = offsetBtnsMinuteGrumbo;
    }
    // The list of countries needs the room
    cochon->Object().SetLocalY(EstPays() ? 4.14f : 3.32f);
    cochon->Object().SetLocalScale(EstPays() ? 0.66f : 0.8f);
    for (const auto& pointe : {positionBulle, bulle}) pointe->SetLocalY(EstPays() ? 3.92f : 3.1f);
    // Asked once the figure has this step's height and scale. The bubble's anchor has been moved
    // by now too, before its position is passed on below.
    options.forcePosPicot = cochon->GetPosBulleCoteBouche();
    _bulleCochonChoix->AfficherBulleChoix(step->Texte(), boutons, positionBulle->Position(), options);
    if (EstPays()) _bulleCochonChoix->ForcePositionBoutons(-3.3f);
}

// Runs when the bubble has been reset, so it reads the step of that moment; there may be none if
// the view has closed meanwhile.
void VueInteractionCochon::PlaySequenceAnimesCochon() {
    if (sequenceDialogueActu) cochon->RunPlaySequenceAnimation(sequenceDialogueActu->sequences_anime);
}

void VueInteractionCochon::PreparerInput(const std::string& texte, int exemple) {
    TextInputTexte->SetText(FilterName(texte));
    TextInputTexte->placeholder->SetText(ModelTexte::GetTexte(exemple));
}

void VueInteractionCochon::PositionnerInput(Ref<SceneObject> posBulle) {
    Fondu::Enchainer();
    TextInputGroup->SetActive(true);
    TextInputGroup->SetY(posBulle->Position().y - offsetYInput);
    if (!EstPays()) return;
    SelectPaysGroup->SetActive(true);
    // Needs the group in its place already. With the bubble's bottom at 1 and both offsets at 0.2,
    // the input goes to 0.8 and the list starts at 0.6.
    SelectPaysComponent->SetPositionDebutListe(TextInputGroup->Position().y - offsetYListePays);
    SelectPaysComponent->Init({this, &VueInteractionCochon::OnPaysSelected}, TextInputTexte);
}

void VueInteractionCochon::PositionnerMinuteGrumbo(Ref<SceneObject> posBulle) {
    txtChoisirOptions->Object().SetActive(sequenceDialogueActu && sequenceDialogueActu->NbBoutons() > 1);
    goMinuteGrumbo->SetY(posBulle->Position().y - offsetTxtMinuteGrumbo);
}

void VueInteractionCochon::TestMinuteGrumbo() {
    goMinuteGrumbo->SetActive(true);
    _bulleCochonChoix->AfficherBulleChoix("test", {{.txtBtn = "choix"}, {.txtBtn = "choix"}}, positionBulle->Position(),
        {.cochon = cochon, .resetBulle = true, .posBasBulle = {this, &VueInteractionCochon::PositionnerMinuteGrumbo}, .offsetBtns = offsetBtnsMinuteGrumbo});
}

// Keeps the letters that the default font can draw. It goes by whole characters and not bytes, so
// an accented letter is kept or dropped in one piece.
std::string VueInteractionCochon::FilterName(const std::string& text) {
    std::string dessinables;
    for (char32_t lettre : Utf::ToCharacters(text))
        if (const std::string une = Utf::FromCharacters({&lettre, 1}); Fonts::Default()->HasAll(une, true)) dessinables += une;
    return dessinables;
}

void VueInteractionCochon::InputChanged(std::string text) {
    // Writes back only when a letter was dropped. Filtering the result again changes nothing, so a
    // change raised by this SetText ends here.
    if (const std::string dessinables = FilterName(text); dessinables != text) TextInputTexte->SetText(dessinables);
}

// An answer

void VueInteractionCochon::OnClickBouton(int idx) {
    constexpr int TROP_COURT = 1135, LETTRES = 3;
    // Taken before ClicBouton: an answer that comes at once may put another step into
    // sequenceDialogueActu or empty it.
    const EtapeTuto step = sequenceDialogueActu;
    const std::string nom = EstNom() ? TextInputTexte->Content() : "";
    // Counts characters: "Zoé" has 3 and passes, though UTF-8 stores it in 4 bytes. Only the test
    // uses the result of Rogner; ClicBouton gets the text as typed.
    if (EstNom() && Utf::Length(Texte::Rogner(nom)) < LETTRES) {
        AffichageTexte::AfficheMessageErreur(Texte::Replace(ModelTexte::GetTexte(TROP_COURT), {"{nb}"}, {std::to_string(LETTRES)}));
        AfficherSequence(step);
        // AfficherSequence has just filled the field with the stored name, so what the player
        // typed goes back in after it.
        return TextInputTexte->SetText(nom);
    }
    step->ClicBouton(idx, {this, &VueInteractionCochon::OnClickBoutonComplete}, nom);
}

void VueInteractionCochon::OnPaysSelected(std::string iso_pays) {
    sequenceDialogueActu->ClicBouton(1, {this, &VueInteractionCochon::OnClickBoutonComplete}, iso_pays);
}

void VueInteractionCochon::OnClickBoutonComplete(StatusValidationEtapeTuto status, EtapeTuto next) {
    const EtapeTuto validee = sequenceDialogueActu;
    // An answer that arrives after Close finds no step and is dropped.
    if (!validee) return;
    if (status == StatusValidationEtapeTuto::PrenomInvalide) return SequencePrenomInvalide(next ? next : validee);
    if (status != StatusValidationEtapeTuto::Success)
        return ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, fmt::format("erreur StatusValidationEtapeTuto {}", EnumName(status)), 10001);

    // Tokens come before pearls: a step that has both shows the tokens only. Without a gain, the
    // next step decides whether the conversation goes on.
    if (validee->gainJetons > 0) {
        // Kept in a field because AnimeGainComplete runs after the flight and the delay, and takes
        // no argument.
        sequenceTutoNext = next;
        Navigation::AfficheCompteurJetons();
        Navigation::AfficherHeader(true, false);
        Navigation::HeaderSorting(true, SortingLayer::SurFX, 11);
        constexpr float COMPTE = 1.5f;  // the header stays until it has counted them
        ConsommableCommun::AnimationGainJeton(validee->gainJetons, posDepartGainJeton, {this, [this] {
            SetTimeout::Add({this, &VueInteractionCochon::AnimeGainComplete}, COMPTE);
        }});
    } else if (validee->gainPerles > 0) {
        sequenceTutoNext = next;
        Vue_CoinPusher::FxGainBilles({validee->gainPerles}, posDepartGainJeton->Position(), true);
        // Emptied now, or Close would run it one second later.
        _onCompleteInteraction = {};
        SetTimeout::Add({this, &VueInteractionCochon::Close}, 1);
    } else if (!next) {
        Close();
    } else if (next->IsFullscreenDialog()) {
        AfficherSequence(next);
    } else {
        Close();
        if (next->action_user != InteractionTuto::overlay_fullscreen) return;
        // Has to follow Close, whose own HeaderSorting call would undo the one below.
        Vue_CoinPusher::StaticDisplayOverlay(true, 0.9f, false);
        Navigation::HeaderSorting(true, SortingLayer::FX, 0);
    }
}

void VueInteractionCochon::AnimeGainComplete() {
    Navigation::MasquerHeader(true);
    if (sequenceTutoNext && sequenceTutoNext->IsFullscreenDialog()) AfficherSequence(sequenceTutoNext);
    else Close();
}

// The server refused a name: the mascot sleeps until another may be given

void VueInteractionCochon::SequencePrenomInvalide(const EtapeTuto& step) {
    constexpr int TOUJOURS = 1267, OUI = 1268, NON_RECONNU = 1182, SUR = 1183, SIESTE = 1167, PRESQUE = 3;
    const int time = ModelJoueur::GetTempsRestantEditionPrenom();
    sequenceDialogueActu = step;
    TextInputGroup->SetActive(false);
    const auto avecNom = [](int id) { return Texte::Replace(ModelTexte::GetTexte(id), {"{prenom}"}, {ModelJoueur::Pseudo()}); };
    // A wait of 0 to 2 seconds is not worth a countdown: the bubble offers a button that shows the
    // step again. From 3 seconds on the mascot sleeps until the time is up.
    if (time < PRESQUE) {
        _bulleCochonChoix->AfficherBulleChoix(avecNom(TOUJOURS),
            {{.txtBtn = ModelTexte::GetTexte(OUI), .onClick = {this, [this, step] { AfficherSequence(step); }}}}, positionBulle->Position(),
            {.cochon = cochon, .forcePosPicot = cochon->GetPosBulleCoteBouche(), .resetBulle = true,
             .onResetComplete = {this, [this] { cochon->PlayAnimation(AnimeCochon::ColereParle); }}});
        return;
    }
    isPrenomInvalide = true;
    _bulleCochonChoix->ResetBulleNoAnim();
    timerAttentePrenom = float(time);
    const std::string pseudo = ModelProfilSocial::Pseudo();
    txtPrenomNonReconnu->SetText(pseudo.empty() || pseudo == ModelJoueur::fake_nom ? ModelTexte::GetTexte(NON_RECONNU) : avecNom(SUR));
    txtPrenomFaitSieste->SetText(ModelTexte::GetTexte(SIESTE));
    AfficherTimerPrenom();
    prenomInvalide->SetActive(true);
    cochon->PlayAnimation(AnimeCochon::Dormir);
    // The lambda holds its own copy of the step, because the parameter is a reference and the
    // timer ends long after this call.
    OnCompletePrenom = {this, [this, step] { OnCompleteTimerPrenom(step); }};
}

void VueInteractionCochon::AfficherTimerPrenom() {
    constexpr int REVEIL = 1188;
    // Whole seconds, rounded down: 2.9 shows as 2. The last frame may take the time below zero,
    // which shows as 0.
    txtPrenomTimer->SetText(Texte::Replace(ModelTexte::GetTexte(REVEIL), {"{timer}"}, {Texte::ToTime2Points(int(std::max(0.f, timerAttentePrenom)))}));
}

void VueInteractionCochon::OnCompleteTimerPrenom(const EtapeTuto& step) {
    prenomInvalide->SetActive(false);
    AfficherSequence(step);
}

void VueInteractionCochon::FrameStep() {
    if (isPrenomInvalide) {
        timerAttentePrenom -= Time::Delta();
        AfficherTimerPrenom();
        if (timerAttentePrenom <= 0) {
            // Lowered before the action, so that it runs once and a new wait begun from inside it
            // would keep its flag.
            isPrenomInvalide = false;
            OnCompletePrenom();
        }
    }
    SuivreClavier();
}

void VueInteractionCochon::SuivreClavier() {
    // With FakeClavier on, the device is not asked: the height is FakeHauteurClavier, or 0 while
    // FakeClavierAffiche is off.
    const float hauteur = FakeClavier ? FakeClavierAffiche ? FakeHauteurClavier : 0 : ResolutionUtils::GetKeyboardSpriteHeight();
    const bool affiche = hauteur > 0;
    // Measured only while no keyboard is shown. Once the view is lifted, the position would
    // contain the lift itself.
    if (!affiche && sequenceDialogueActu)
        InputPosY = (EstPays() ? SelectPaysComponent->GetInputPosition().y : TextInputTexte->Object().Position().y) - 1;
    if (affiche == KBIsShow && std::abs(hauteur - KBHeight) < 1e-4f) return;
    KBIsShow = affiche;
    KBHeight = hauteur;
    constexpr float BAS = 5.775f;
    const bool saisie = EstNom() || EstPays();
    // With the input at -2, InputPosY is -3, and a keyboard of height 4 lifts the view by 4 -
    // 2.775 = 1.225. With the input at 2 the result is negative, so the view stays at 0. Steps
    // without typing stay there too.
    Object().SetLocalY(saisie && affiche ? std::max(0.f, KBHeight - (InputPosY + BAS)) : 0);
}
