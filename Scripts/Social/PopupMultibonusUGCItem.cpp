/*
 * Draws the card of one day of one game in the daily bonus. Init takes the progress and the reward
 * from ModelInfosMultibonus, and the state of the day decides which parts are seen: gauge and
 * button for the current day, a tick for a collected one, a countdown for the one that comes next.
 * FrameStep keeps the countdown going, and CollecteComplete redraws the card and then stamps the
 * tick on it.
 */
#include "Scripts/Social/PopupMultibonusUGCItem.h"

#include <algorithm>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Social/HelperMultibonus.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteClignotte.h"
#include "Scripts/Utilities/SpriteProgressBar.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(PopupMultibonusUGCItem, AsyncBehaviour) {
    REQUIRED(fond);
    REQUIRED(SRIcon);
    REQUIRED(IconsJeux);
    REQUIRED(fondNormal);
    REQUIRED(fondGris);
    REQUIRED(BtnIcon);
    REQUIRED(Bouton);
    REQUIRED(txtObjectif);
    REQUIRED(TxtJauge);
    REQUIRED(TxtRecompense);
    REQUIRED(TxtTempsRestant);
    REQUIRED(Jauge);
    REQUIRED(JaugeCompleteEffect);
    REQUIRED(Tick);
    REQUIRED(SortingGroupe);
}

// Cash is held in cents and written as an amount without an icon; the others are a spaced number,
// a thin space and their icon. A type outside the table, AUCUN included, is logged and gives an
// empty text.
static std::string Recompense(const ParamGainsMultibonus& param) {
    using P = ParamGainsMultibonus;
    static constexpr struct {
        P::TypeGain type;
        const char* icone;
    } ICONES[] = {{P::GEMS, "<sprite=3>"}, {P::CASH, ""}, {P::JETONS, Texte::ICONE_JETON}, {P::COURONNES, "<sprite=15>"},
                  {P::POINTS_CADEAUX, "<sprite=10>"}, {P::BOUTEILLES, "<sprite=7>"}, {P::GOLD, Texte::ICONE_GOLD}};
    for (const auto& [type, icone] : ICONES)
        if (type == param.type_gain)
            return type == P::CASH ? Texte::FormatCentDollar(param.gain, false) : Texte::ToSpacedString(param.gain) + Texte::THIN_SPACE + icone;
    Hey::LOGError("recompense invalide pour ce jeu " + std::to_string(param.type_gain));
    return {};
}

// Sets each part for both cases, shown or hidden, started or stopped, so that a card already drawn
// can go through it again.
void PopupMultibonusUGCItem::Init(int _jour, int _jeu, const Action<Ref<PopupMultibonusUGCItem>>& OnBoutonClick, float delai) {
    jour = _jour, jeu = _jeu;
    OnBoutonClicked = OnBoutonClick;
    const ModelInfoMultibonus infos = ModelInfosMultibonus::GetInfoJeu(jeu);
    const ParamGainsMultibonus param = ModelInfosMultibonus::GetParamGain(jeu, jour);
    const EtatItemMultibonus ici = etat();
    const bool enCours = ici == EtatItemMultibonus::EN_COURS, plusTard = ici == EtatItemMultibonus::PROCHAINEMENT;
    const bool aRecolter = enCours && infos.etat_recolte == ModelInfoMultibonus::A_RECOLTER;

    // A game beyond the list takes the last icon: with 4 icons, game 5 shows number 3. The game
    // must not be negative.
    SRIcon->SetSprite(IconsJeux[std::min(size_t(jeu), IconsJeux.size() - 1)]);
    BtnIcon->action = plusTard ? Action<>() : Action<>(this, [this] { HelperMultibonus::PlayOrInstallGame(jeu); });
    fond->SetSprite(plusTard ? fondGris : fondNormal);
    constexpr float SEUL = 0.03f, AU_DESSUS = 0.24f;  // of the gauge, or of the time
    txtObjectif->Object().SetLocalY(enCours || ici == EtatItemMultibonus::EN_ATTENTE ? AU_DESSUS : SEUL);
    // Indexed by the values of EtatItemMultibonus, so the order must follow that enum. The 0
    // belongs to EN_COURS, which shows its objective instead.
    static constexpr int TEXTES[] = {245, 0, 241, 242};
    txtObjectif->SetText(enCours ? HelperMultibonus::GetObjectifString(jeu) : ModelTexte::GetTexte(TEXTES[size_t(ici)]));

    Jauge->Object().SetActive(enCours);
    // Progress past the target is cut for display: 12 of 10 reads "10/10". For 4 of 10 the gauge
    // stands at 0.4, and a target of 0 fills it.
    const int fait = std::min(infos.objectif_actu, infos.objectif_a_faire);
    TxtJauge->SetText(std::to_string(fait) + "/" + std::to_string(infos.objectif_a_faire));
    if (enCours) Jauge->SetProgression(infos.objectif_a_faire > 0 ? std::clamp(float(fait) / float(infos.objectif_a_faire), 0.f, 1.f) : 1);
    if (aRecolter) JaugeCompleteEffect->StartClignotte();
    else JaugeCompleteEffect->StopClignotte();

    Bouton->Object().SetActive(enCours);
    Bouton->action = {this, [this] { OnBoutonClicked(this); }};
    Bouton->SetText(enCours ? HelperMultibonus::GetGainString(param.gain, param.type_gain, true) : "");
    if (aRecolter) Bouton->StartScaleAnim();
    else Bouton->StopScaleAnim();

    Tick->SetActive(ici == EtatItemMultibonus::COLLECTED);
    TxtRecompense->Object().SetActive(!enCours);
    TxtRecompense->SetText(enCours ? "" : Recompense(param));
    TxtTempsRestant->Object().SetActive(ici == EtatItemMultibonus::EN_ATTENTE);
    // The time left is at least 0, so -1 matches no value and makes the next FrameStep write the
    // text.
    resteavant = -1;

    // A negative delay means no entrance: the card keeps its present scale.
    if (delai < 0) return;
    Object().SetLocalScale(0);
    Tweens::Scale(Object(), 1, 0.25f).Ease(Easing::OutBack).Delay(delai);
}

void PopupMultibonusUGCItem::FrameStep() {
    if (!TxtTempsRestant->Object().IsActive()) return;
    const int reste = std::max(0, ModelInfosMultibonus::ProchaineRotationDans());
    // Runs at each frame, but builds the text again only when the number of seconds has changed.
    if (std::exchange(resteavant, reste) != reste) TxtTempsRestant->SetText(Texte::ToCoCTime(reste, 2, 90));
}

void PopupMultibonusUGCItem::SurLesAutres(bool actif) { SortingGroupe->SetEnabled(actif); }

Ref<SceneObject> PopupMultibonusUGCItem::GetPostitionRecompense() const { return Bouton->Object(); }

Task<> PopupMultibonusUGCItem::CollecteComplete() {
    // Redraws first, so that the card has its new state before the tick moves. The tick starts at
    // four times its resting scale, from 2 down to 0.5 for example, and the sound waits for the
    // end of that movement.
    ReInit();
    const float repos = Tick->LocalScale().x;
    Tick->SetLocalScale(4 * repos);
    co_await Tweens::Scale(*Tick, repos, 0.35f).Ease(Easing::OutBack);
    SFXManager::PlayFX(CommonSFX::Ting);
}
