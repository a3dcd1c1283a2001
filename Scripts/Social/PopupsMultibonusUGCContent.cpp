/*
 * Builds the list of bonus cards, collects a reward on tap and rearranges the cards afterwards. A
 * tap locks the list, scrolls to the card and asks the server; success leads into a long
 * animation, failure into a rebuilt list. Meanwhile the frame step watches for the change of day
 * and asks for fresh data when it is near. Both paths meet in CollecteEnCours and aRefaire: a new
 * day that arrives during a collection waits until the cards are at rest.
 */
#include "Scripts/Social/PopupsMultibonusUGCContent.h"

#include <algorithm>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Social/HelperMultibonus.h"
#include "Scripts/Social/MultibonusUGCSousPopup.h"
#include "Scripts/Social/PopupMultibonusUGCItem.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

using Infos = ModelInfosMultibonus;
using Etat = EtatItemMultibonus;

DESCRIBE(PopupsMultibonusUGCContent, AsyncBehaviour) {
    REQUIRED(scroller);
    REQUIRED(masque);
    REQUIRED(parentList);
    REQUIRED(Item);
    REQUIRED(sousPopup);
    FIELD(OffsetY);
    FIELD(SpacingY);
}

void PopupsMultibonusUGCContent::InitContent(const Hote& nouvelHote) {
    hote = nouvelHote;
    CollecteEnCours = false;
    SetListe();
}

// Makes 12 cards for each available game. A game on day 5 that is not collected starts with 5
// among the current cards; once collected it starts with 6 among the waiting ones, and the rest
// follow among the later days.
void PopupsMultibonusUGCContent::SetListe() {
    constexpr int JOURS = 12;
    constexpr float DELAI_ITEM = 0.2f;
    // This rebuild fulfils any postponed one. No card is counted as collected at the top of the
    // new list, hence -1.
    aRefaire = false;
    LastCollected = -1;
    for (const auto& item : Items) Scene::Destroy(&item->Object());
    Items.clear();

    std::vector<std::pair<int, int>> enCours, enAttente, plusTard;  // day and game
    for (int i = 0; i < JOURS; ++i)
        for (const int jeu : Infos::JeuxDispos) {
            const ModelInfoMultibonus infos = Infos::GetInfoJeu(jeu);
            const bool recolte = infos.etat_recolte == ModelInfoMultibonus::RECOLTE;
            (i > 0 ? plusTard : recolte ? enAttente : enCours).emplace_back(infos.jour_actu + recolte + i, jeu);
        }
    for (const auto* liste : {&enCours, &enAttente, &plusTard})
        for (const auto& [jour, jeu] : *liste) {
            const size_t rang = Items.size();
            const auto& item = Items.emplace_back(Scene::Copy(Item, parentList));
            item->Object().SetLocalPosition({0, Y(rang), 0});
            // The cards appear one after another: the third one waits 0.4 seconds.
            item->Init(jour, jeu, {this, &PopupsMultibonusUGCContent::OnClickBouton}, DELAI_ITEM * float(rang));
        }
    // Y(size) is one step below the last card's centre, so half a step is given back to reach its
    // lower edge. With the default values, 24 cards end 32.425 below the top; a window 8 high
    // leaves 24.425 to scroll.
    scroller->SetContentOverflowY(0, std::max(0.f, -Y(Items.size()) - SpacingY / 2 - scroller->Get<TouchArea>()->size.y));
    scroller->SetScrollPositionYUnit(0, 0);
    masque->ForceMaj();
}

void PopupsMultibonusUGCContent::FrameStep() {
    constexpr int PROCHE = 6;
    constexpr double ENTRE_VERIFS = 25;
    // The countdown going back to 6 or more is the sign that the new day's data is in. That is why
    // the request below needs no callback.
    if (Infos::ProchaineRotationDans() >= PROCHE) {
        if (!attendRotation) return;
        attendRotation.reset();  // the new day is here, whoever asked for it
        // The running animation holds a card and places in Items, which a rebuild would destroy
        // under it; AnimerCollecte does the rebuild at its end.
        if (CollecteEnCours) aRefaire = true;
        else SetListe();
        return;
    }
    if (!attendRotation) {
        attendRotation = std::make_unique<CouvreEcran>("VerifMajMultibonus", 0.3f, false);
        // Zero makes the first check happen in this very frame; later ones follow every 25 seconds
        // of unscaled time.
        prochaineVerif = 0;
    }
    if (Time::UnscaledNow() < prochaineVerif) return;
    prochaineVerif = Time::UnscaledNow() + ENTRE_VERIFS;
    HelperMultibonus::AfficheMultibonus({});
}

// Releases both screen covers, which would otherwise outlive the visible list.
void PopupsMultibonusUGCContent::Disabled() {
    attendRotation.reset();
    demande.reset();
}

void PopupsMultibonusUGCContent::PlayOrInstallGame(int no_jeu) {
    // The sub-pop-up stays open only when the host has no action of its own and another game is to
    // be started.
    if (hote.jouer || no_jeu == Infos::CE_JEU) sousPopup->FermerInfoCollecte();
    if (hote.jouer) hote.jouer(no_jeu);
    else HelperMultibonus::PlayOrInstallGame(no_jeu);
}

// A reward

Task<> PopupsMultibonusUGCContent::OnClickBouton(Ref<PopupMultibonusUGCItem> carte) {
    if (CollecteEnCours) co_return;
    const int jeu = carte->jeu;
    const ModelInfoMultibonus infos = Infos::GetInfoJeu(jeu);
    // The state is read afresh at the tap. Only the card of the game's current day, still to be
    // collected, goes on; the others open an explanation with a button for the game.
    if (carte->jour != infos.jour_actu || infos.etat_recolte != ModelInfoMultibonus::A_RECOLTER) {
        const bool joue = ModelProfilSocial::JoueAuJeu(jeu);
        sousPopup->AfficherInfoCollecte(joue ? HelperMultibonus::GetObjectifDetail(jeu) : ModelTexte::GetTexte(227),
                                        ModelTexte::GetTexte(!joue ? 228 : jeu == Infos::CE_JEU ? 235 : 226),
                                        {this, [this, jeu] { PlayOrInstallGame(jeu); }});
        co_return;
    }
    // Set before the first wait, so that a tap during the scroll is refused.
    CollecteEnCours = true;
    demande = std::make_unique<CouvreEcran>("multibonusugc", 0.3f, false);
    // Brings the card to the place of the first one. With the default values the fourth card lies
    // at -4.75, so the list scrolls by 4.05; the clamp keeps the last cards from pulling it past
    // its end.
    scroller->SetScrollPositionYUnit(std::clamp(OffsetY - carte->Object().LocalPosition().y, 0.f, scroller->OverflowYMax()), 0.2f);
    co_await AsyncDelay(0.25f);
    hote.pause(true);
    HelperMultibonus::Collecter(carte->jour, jeu, {this, [this, carte] { OnCollecte(carte); }});
}

void PopupsMultibonusUGCContent::OnCollecte(Ref<PopupMultibonusUGCItem> carte) {
    demande.reset();
    // Copied before the reset, since the status and the tokens are still needed below.
    const Infos::Recolte recolte = Infos::last_recolte;
    Infos::ResetRecolte();
    if (recolte.status == "OK") {
        // Starts before the gain because it clears gainFini, which the gain's callback sets. The
        // other way round, a quick callback could be wiped out and the animation would wait
        // without end.
        AnimerCollecte(carte);
        hote.gain(recolte.jeton, carte->GetPostitionRecompense(), {this, [this] { gainFini = true; }});
        return;
    }
    // After a refusal the list is unlocked and the counter released before the rebuild shows the
    // current state. Only an unexpected status resets the game.
    CollecteEnCours = false;
    hote.pause(false);
    SetListe();
    if (recolte.status == "NON_RECOLTABLE") AffichageTexte::AfficheMessage(240);
    else if (recolte.status == "DEJA_COLLECTE") AffichageTexte::AfficheMessage(239);
    else ComportementErreurs::ResetGameFromError("ERREUR RECOLTE MULTIBONUS " + recolte.status, ComportementErreurs::ListeErreurs::UNDEFINED);
}

Task<> PopupsMultibonusUGCContent::AnimerCollecte(Ref<PopupMultibonusUGCItem> carte) {
    demande = std::make_unique<CouvreEcran>("multibonusugc_collecte", 0);
    gainFini = false;
    carte->SurLesAutres(true);
    constexpr float GRANDE = 1.14f;  // as wide as a narrow screen
    Tweens::Scale(carte->Object(), GRANDE, 0.2f).Ease(Easing::InBack);
    while (!gainFini) co_await WaitForNextFrame();
    hote.pause(false);

    co_await carte->CollecteComplete();
    // Collected cards stack from the top in the order they were taken: the first goes to place 0,
    // the second to place 1.
    const size_t place = size_t(++LastCollected);
    Deplacer(size_t(std::find(Items.begin(), Items.end(), carte) - Items.begin()), place);
    co_await AsyncDelay(0.3f);
    co_await Tweens::Scale(carte->Object(), 1, 0.2f).Ease(Easing::OutBack);
    carte->SurLesAutres(false);

    // The game's next day now waits: it comes after what can still be done today in the other games.
    const auto premiere = [&](auto convient) {
        // Searches from the card just placed downwards, so earlier collected ones are left out.
        // Without a match the result is Items.size(), which the callers test.
        return size_t(std::find_if(Items.begin() + std::ptrdiff_t(place), Items.end(), convient) - Items.begin());
    };
    const size_t suivante = premiere([&](const auto& item) {
        return item->jeu == carte->jeu && (item->etat() == Etat::EN_COURS || item->etat() == Etat::EN_ATTENTE);
    });
    size_t apres = place;
    // The later state overrides the earlier one: the first EN_COURS card of another game counts,
    // and an EN_ATTENTE one only if there is none.
    for (const Etat etat : {Etat::EN_ATTENTE, Etat::EN_COURS})
        if (const size_t autre = premiere([&](const auto& item) { return item->jeu != carte->jeu && item->etat() == etat; }); autre < Items.size())
            apres = autre;
    if (suivante < Items.size()) {
        // Held as a copy because the index points to another card once Deplacer has turned the
        // vector.
        const auto item = Items[suivante];
        // Moves only when the card is not already next. Take P5 Q5 P6 Q6: collecting Q5 gives Q5
        // P5 P6 Q6, and Q6 at place 3 then moves up to place 2, behind P5.
        if (suivante > apres + 1) {
            co_await Tweens::Scale(item->Object(), 0, 0.15f).Ease(Easing::InBack);
            Deplacer(suivante, apres + 1);
            co_await AsyncDelay(0.3f);
        }
        item->ReInit();
        Tweens::Scale(item->Object(), 1, 0.15f).Ease(Easing::OutBack);
    }
    CollecteEnCours = false;
    demande.reset();
    // Catches up on a day change that FrameStep put off during the collection.
    if (aRefaire) SetListe();
}

// Moves cards upwards only; any other request does nothing. From place 3 to 1, a b c d becomes a d
// b c: those in between go down by one, and just the changed range slides. It returns at once, so
// callers wait the 0.3 seconds themselves.
void PopupsMultibonusUGCContent::Deplacer(size_t de, size_t vers) {
    if (de <= vers) return;
    const auto debut = Items.begin();
    std::rotate(debut + std::ptrdiff_t(vers), debut + std::ptrdiff_t(de), debut + std::ptrdiff_t(de) + 1);
    for (size_t i = vers; i <= de; ++i) Tweens::MoveLocalY(Items[i]->Object(), Y(i), 0.3f);
}
