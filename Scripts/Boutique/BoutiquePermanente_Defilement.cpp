// Where the player is in the shop: the list and its awning, what the mascot says of the section in view, and where the hand points.

#include <algorithm>

#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Boutique/CarteBoutique.h"
#include "Scripts/Boutique/Gratuit/EspaceJetonsGratuit.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/RoundedRectMask.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

using B = BoutiquePermanente;

// Header and foot keep their height on screen whatever the scale, so their local heights are
// divided by it. A view 4.68 wide gives a scale of 0.8: 4.55 becomes 5.6875, -4.2 becomes -5.25,
// and 10.9375 is visible.
void B::Echelle() {
    constexpr float SOUS_ENTETE = 4.55f, SUR_COCHON = -4.2f, LARGEUR = 5.85f;
    const float echelle = std::min(1.15f, ResolutionUtils::SpriteViewWidth() / LARGEUR);
    panneau->SetLocalScale(echelle);
    espaceJetonsGratuit->Object().SetLocalScale(std::min(1.f, echelle));
    const float haut = SOUS_ENTETE / echelle, bas = SUR_COCHON / echelle;
    entete->SetLocalY(haut);
    pied->SetLocalY(bas);
    hautVisible = haut - bas;
    liste->Object().SetLocalY((haut + bas) / 2);
    // Touch area and mask must have the same height, or a finger could move the list where none of
    // it is seen.
    liste->Get<TouchArea>()->size.y = hautVisible;
    masque->Get<SpriteRenderer>()->SetHeight(hautVisible);
}

// Moving

B::Carte B::MeilleureOffre() const {
    // Cards and offers are matched by index, and the last one he can pay wins, so the offers must
    // go from cheap to dear. At 100, 300 and 900 with 500 tokens it is the second. The smaller
    // size bounds the index, and an empty Carte means that he can pay none.
    const auto& offres = ModelAchatBilles::ListeOffres;
    for (size_t i = std::min(offres.size(), cartesBilles.size()); i-- > 0;)
        if (offres[i]->nbJetons <= ModelJoueur::jetonsTotal()) return cartesBilles[i];
    return {};
}

// An absent section gives 0, the top. For the balls, the centre of the best card must lie at least
// 2.6 above the lower edge. With 9 visible, a card at -8 and a section that begins at 4: 4.5 + 8 -
// 6.4 = 6.1, so the list goes to 6.1.
float B::PlaceDe(TypeAchatBoutique type) const {
    const auto place = std::find_if(places.begin(), places.end(), [&](const Place& p) { return p.type == type; });
    float vers = place == places.end() ? 0 : place->y;
    // A card that lies far down its section comes into view.
    if (const Carte carte = type == TypeAchatBoutique::Billes ? MeilleureOffre() : Carte())
        vers = std::max(vers, hautVisible / 2 - carte->Object().LocalPosition().y - (hautVisible - HAUTEUR_CARTE));
    // The last sections may begin lower than the list can scroll; it then stops at its end.
    return std::clamp(vers, 0.f, liste->OverflowYMax());
}

void B::Defiler(TypeAchatBoutique type, bool anime, bool doigt) {
    // Runs when the list has arrived. SuivreDefilement comes first so that the comment is about
    // the section reached, and the exchange keeps FrameStep from starting the same one again. An
    // immediate move leaves commenting to the caller.
    const Action<> fin(this, [this, type, doigt, anime] {
        if (doigt) Montrer(type);
        if (!anime) return;
        SuivreDefilement();
        if (std::exchange(aCommenter, false)) CommenterSection();
    });
    liste->SetScrollPositionYUnit(PlaceDe(type), anime ? 0.25f : 0, Easing::OutQuart, fin);
}

void B::Montrer(TypeAchatBoutique type) {
    if (modeTuto) return MontrerTuto();
    Ref<SceneObject> cible;
    // The same test as in Retenir: the hand points at the free card only if he can receive
    // something there. Without a target no hand appears.
    if (type == TypeAchatBoutique::Jetons && ModelJoueur::jetons < ParamsGlobal::JetonsMax && ModelJetonsGratuits::JetonsGratuitsRestantGlobal() >= 1)
        cible = carteGratuite;
    if (type == TypeAchatBoutique::Billes)
        if (const Carte carte = MeilleureOffre()) cible = carte->btnAchat->Object();
    if (cible) MainTuto::ShowMain(cible->Position());
}

void B::FrameStep() {
    if (!isOpen || !panneau->IsActive() || places.empty()) return;
    SuivrePopup();
    // Must precede the use of sectionVue as an index below: it is -1 until a section has been
    // found.
    SuivreDefilement();
    const bool defile = liste->IsDown() || liste->isScrolling();
    if (modeTuto) SuivreTuto(defile);
    else if (defile && !defilait) MainTuto::HideMain();
    tire |= liste->isScrolling();
    if (!defile && defilait && !modeTuto) {
        constexpr float PROCHE = 1;  // a section that stops so near to its beginning goes there
        // The section in view counts from 1.7 before its beginning. If it begins at 6, a list left
        // between 4.3 and 7 goes to 6, and one left at 7.2 stays. A beginning beyond the end of
        // the list is not tried.
        const float place = places[size_t(sectionVue)].y;
        // After a mere tap it may be on its way elsewhere: the button wanted it so.
        if (std::exchange(tire, false) && contenu->LocalPosition().y <= place + PROCHE && place <= liste->OverflowYMax())
            liste->SetScrollPositionYUnit(place, 0.15f);
        if (std::exchange(aCommenter, false)) CommenterSection();
    }
    defilait = defile;
}

/// The top bar lies below any pop-up, also one that comes by itself: its cross would close the shop and leave the pop-up.
void B::SuivrePopup() {
    const Ref<Abs_PopUp> popup = PopupManager::PopupActu();
    // A pop-up that is closing no longer counts, so the header rises again without waiting for it
    // to vanish.
    const bool couvert = popup && !popup->SeFerme();
    if (std::exchange(sousPopup, couvert) == couvert) return;
    // Noted only when a pop-up arrives: a header that someone else had already lowered is neither
    // lowered nor raised here.
    if (couvert) enteteBaisse = Navigation::SurPopup();
    if (enteteBaisse) Navigation::HeaderSurPopup(!couvert, couvert);
}

void B::SuivreDefilement() {
    constexpr float MARGE = 0.02f;
    constexpr float AUVENT = 1.7f;  // so far below the top of the list the awning hides all of the section before
    const float ici = contenu->LocalPosition().y;
    int vue = 0;
    // The last section that is near enough wins, so places must be in order from the top. With
    // beginnings 0, 6 and 13 and the list at 4.5, the second is 1.5 away and takes the awning
    // while its own title still shows. That title goes once it reaches the top, where the awning
    // bears it.
    for (int i = 0; i < int(places.size()); ++i) {
        const float reste = places[size_t(i)].y - std::max(0.f, ici);
        if (reste <= AUVENT) vue = i;
        places[size_t(i)].bandeau->SetActive(reste > MARGE);
    }
    // Only a change of section goes on. The comment is merely noted, so that the mascot does not
    // speak of each section that flies past.
    if (places.empty() || std::exchange(sectionVue, vue) == vue) return;
    aCommenter = true;
    titreBanniere->SetText(places[size_t(vue)].titre);
    auvent->SetSprite(sprauvent[places[size_t(vue)].promo ? 1 : 0]);
}

// The mascot

void B::CommenterSection() {
    if (sectionVue < 0) return;
    const Place& place = places[size_t(sectionVue)];
    switch (place.type) {
        case TypeAchatBoutique::Promos: return Commenter(TypeSequenceDialogue::BoutiquePromoCalendaire);
        case TypeAchatBoutique::Billes: return Commenter(TypeSequenceDialogue::BoutiquePerles);
        case TypeAchatBoutique::Boucliers: return Commenter(TypeSequenceDialogue::BoutiqueBoucliers);
        case TypeAchatBoutique::Jetons: return Commenter(place.promo ? TypeSequenceDialogue::BoutiqueWelcomePack : TypeSequenceDialogue::BoutiqueSuperJetons);
        default:
            return Dire({}, ModelTexte::GetTexte(1199));
    }
}

void B::Commenter(TypeSequenceDialogue dialogue) { Dire(ParamsDialoguesGrumbo::GetSequence(dialogue), ""); }

void B::Dire(EtapesTuto etapes, std::string texte) {
    if (ModelPrincipal::BoutiqueNoBulle || modeTuto) return;
    // The speech under way ends before the next begins, or two would share one bubble.
    discours.Cancel();
    discours = CancelSource(*this);
    Parler(std::move(etapes), std::move(texte), discours);
}

// Takes its steps by value because it goes on after Dire has returned. Steps win over the text; a
// text alone counts as one step, and with neither it only waits and clears the bubble.
Task<> B::Parler(EtapesTuto etapes, std::string texte, CancelToken token) {
    const size_t nombre = std::max<size_t>(etapes.size(), texte.empty() ? 0 : 1);
    for (size_t i = 0; i < nombre; ++i) {
        if (i > 0) co_await AsyncDelay(tpsAttenteMultipleDialogue).With(token);
        if (etapes.empty()) cochon->PlayAnimation(AnimeCochon::Iddle);
        else cochon->RunPlaySequenceAnimation(etapes[i]->sequences_anime);
        Signal dit;
        bulleParler->AfficherBulleCochon(etapes.empty() ? texte : etapes[i]->Texte(), cochon->GetPosBulle(EmplacementBulle::DROIT), dit,
                                         {.emplacement = EmplacementBulle::DROIT, .cochon = cochon});
        // The next step waits until this one is fully said; the signal is local to the loop and
        // must outlive the bubble's use of it.
        co_await Until(dit).With(token);
    }
    co_await AsyncDelay(tpsAttenteFinDialogue).With(token);
    bulleParler->DisappearBulleParlerCochon();
    cochon->PlayAnimation(AnimeCochon::Iddle);
    co_await AsyncDelay(tpsNextDialogue).With(token);
    // Starts over with whatever section is in view by now, so the mascot goes on talking until the
    // speech is cancelled.
    CommenterSection();
}

void B::Taire() {
    // Cancelled before the bubble goes, or the next step could bring it back.
    discours.Cancel();
    if (bulleParler->IsActive()) bulleParler->DisappearBulleParlerCochon();
}

// The first purchases: all but the balls that he can pay lies in the dark

void B::MontrerTuto() {
    constexpr int ACHAT_GUIDE = 1;
    constexpr float MARGE = 0.15f;
    const Carte carte = MeilleureOffre();
    // Without a ball offer that he can pay nothing is darkened, and tutoMontre keeps a repeated
    // call from starting the mask again.
    if (!isOpen || !carte || tutoMontre) return;
    tutoMontre = true;
    const Vec2 taille = carte->Get<SpriteRenderer>()->Size();  // a wide one counts balls level by level
    maskTutoTarget->SetPosition(carte->Object().Position());
    maskTutoTarget->SetLocalScale({taille.x + MARGE, taille.y + MARGE, 1});
    maskTuto->SetMaskAutoAnime(*maskTutoTarget, 0.6f, 0.8f, Easing::OutCubic, true);
    BoutonSprite::ClearAutoriseClic();
    // Only in this state is the card's button the sole one allowed; otherwise mask and hand guide
    // him but leave the buttons free.
    if (ModelPrincipal::EtatBoutique == ACHAT_GUIDE) BoutonSprite::AutoriseClicOn(*carte->btnAchat);
    MainTuto::ShowMain(carte->btnAchat->Object().Position());
}

// A finger that only slips while it taps leaves all as it is, or it would buy what lies in the dark.
void B::SuivreTuto(bool defile) {
    constexpr float LOIN = 0.5f;
    const bool loin = std::abs(contenu->LocalPosition().y - PlaceDe(TypeAchatBoutique::Billes)) > LOIN;
    // Also cancels a pending return, so the delay starts afresh after he has scrolled again.
    if (defile && loin) CacherTuto();
    if (defile || !defilait) return;
    if (loin) RamenerTuto();
    else Defiler(TypeAchatBoutique::Billes, true, true);
}

/// Who has scrolled away from these balls is led back to them.
Task<> B::RamenerTuto() {
    constexpr float DELAI = 3;
    retourTuto.Cancel();
    retourTuto = CancelSource(*this);
    co_await AsyncDelay(DELAI).With(retourTuto);
    // During the delay the shop may have closed or given way to the free tokens.
    if (isOpen && panneau->IsActive()) Defiler(TypeAchatBoutique::Billes, true, true);
}

void B::CacherTuto() {
    // Before the test below, because a return can be pending while the mask is already hidden.
    retourTuto.Cancel();
    if (!std::exchange(tutoMontre, false)) return;
    // The limit on buttons is static, so it would outlast the shop if it were not lifted here.
    BoutonSprite::ClearAutoriseClic();
    MainTuto::HideMain();
    maskTuto->Hide(0.6f, true, 1);
}
