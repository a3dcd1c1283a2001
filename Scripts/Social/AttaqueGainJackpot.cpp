/*
 * Plays the attack bonus from the choice of a victim to the gain. Init prepares the scene with its
 * pieces hidden and must run before Apparition, which reads the record it stored, shows the victim
 * and offers the buttons. AttaquerJoueur then runs the main sequence, in which two server requests
 * travel while animations play. infoAttaque holds the latest server record and newJoueur a victim
 * picked from a list. Of the two callbacks, _onFinAttaque fires when the chest is about to be
 * carried off and onCompleteAttaque at the very end.
 */
#include "Scripts/Social/AttaqueGainJackpot.h"

#include <algorithm>

#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Effets/FXGains.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Social/InterfaceAttaque.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(AttaqueGainJackpot, AsyncBehaviour) {
    REQUIRED(btnRevenge);
    REQUIRED(btnFriends);
    REQUIRED(btnAttaque);
    REQUIRED(parentUser);
    REQUIRED(interfaceAttaque);
    REQUIRED(toMoveCochon);
    REQUIRED(toBalance);
    REQUIRED(poulie);
    REQUIRED(cochon);
    REQUIRED(coffreFerme);
    REQUIRED(coffreOuvert);
    REQUIRED(eclat);
    REQUIRED(parentGoldGain);
    REQUIRED(txtGoldGain);
    REQUIRED(bouclier);
    REQUIRED(txtBloqued);
    FIELD(posFinalCoffreAnim);
    // Both speeds divide PAGE to give a duration, so neither may be zero.
    FIELD(vitesseDescente);
    FIELD(vitesseRemonte);
    FIELD(jumpPower);
    FIELD(tpsjump);
}

static constexpr float HORS_ECRAN = 9, PAGE = 11.55f;  // above the screen; the height of a page
static constexpr int BOUCLIER = -1;                    // in place of a gain
static const Color BLANC{1, 1, 1, 1}, ROUGE{1, 0, 0, 1};

void AttaqueGainJackpot::Init() {
    infoAttaque = FromServicesPusher::InfoAttaque;
    // Without a record the victim's panel stays unfilled, and Apparition ends the bonus at once.
    if (infoAttaque) parentUser->Init(infoAttaque->Rang, infoAttaque);
    for (const auto& cache : {Ref<SceneObject>(parentUser->Object()), toMoveCochon, poulie, coffreFerme, coffreOuvert, eclat, parentGoldGain, bouclier})
        cache->SetActive(false);
    interfaceAttaque->Init();
    // Parked one page below the screen; ScrollToInterfaceAttaque brings it to 0, and Emporter
    // sends it back here after a result other than the shield.
    interfaceAttaque->Object().SetLocalY(-PAGE);
    txtBloqued->SetText(ModelTexte::GetTexte(1165));

    const struct {
        Ref<BoutonSprite> bouton;
        int texte;
        Action<> action;
    } BOUTONS[] = {{btnAttaque, 684, {this, &AttaqueGainJackpot::AttaquerJoueur}},
                   {btnFriends, 639, {this, &AttaqueGainJackpot::AfficherPopUpAmis}},
                   {btnRevenge, 641, {this, &AttaqueGainJackpot::AfficherPopUpRevenge}}};
    for (const auto& [bouton, texte, action] : BOUTONS) {
        bouton->SetText(texte);
        bouton->action = action;
        bouton->DisableCollider();
        bouton->DisableColliderAndSetScale(1, 0);
        // Being inactive matters to DisplayBtn: a button that was never shown is then skipped when
        // all are hidden.
        bouton->Object().SetActive(false);
    }
    Texte::FitTextsSize({btnFriends->texte(), btnRevenge->texte()});
}

// Who is attacked

Task<> AttaqueGainJackpot::Apparition(Action<> onComplete, Action<> onFin) {
    // Both are stored before the early exit below, which already calls them.
    onCompleteAttaque = onComplete;
    _onFinAttaque = onFin;
    if (!infoAttaque) {  // nobody to attack
        // Fires the two callbacks in the same order as a full attack, so the caller's flow still
        // goes on.
        _onFinAttaque();
        co_return Fin();
    }
    SceneObject& victime = parentUser->Object();
    // The size set in the scene is kept first, since the steps go to half, 1.2 times and then
    // exactly this size.
    const Vec3 taille = victime.LocalScale();
    victime.SetActive(true);
    victime.SetLocalScale(taille * 0.5f);
    SFXManager::PlayFX(CommonSFX::ApparitionPopup);
    co_await Tweens::Scale(victime, taille * 1.2f, 0.2f);
    co_await Tweens::Scale(victime, taille, 0.2f).Ease(Easing::OutBack);
    // When the record forbids another choice, only the attack button appears. Otherwise the three
    // buttons pop up one after the other, each waiting for the one before.
    if (!infoAttaque->ChoixJoueurDesactive) {
        co_await DisplayBtn(btnRevenge, true);
        co_await DisplayBtn(btnFriends, true);
    }
    DisplayBtn(btnAttaque, true);
    BoutonSprite::ClearAutoriseClic();
}

Task<> AttaqueGainJackpot::DisplayBtn(Ref<BoutonSprite> btn, bool active) {
    SceneObject& objet = btn->Object();
    // Without this exit, hiding a button that never appeared would activate it below and show it
    // shrinking.
    if (!active && !objet.IsActive()) co_return;
    // Stops a scaling still under way, so that showing and hiding do not pull at the same object.
    Tweens::Kill(Ref<SceneObject>(objet));
    btn->DisableCollider();
    objet.SetActive(true);
    co_await Tweens::Scale(objet, active ? 1 : 0, 0.2f).Ease(active ? Easing::OutBack : Easing::InBack);
    // The button takes clicks only at full size, and is switched off only once it has shrunk.
    if (active) btn->EnableCollider();
    else btn->Object().SetActive(false);
}

/// The list stands there again after a reward that came over it.
static void AfficherCibles(const PopupData& liste) {
    liste->Indispensable = true;
    PopupManager::AffichePopup(liste, false, true);
}

void AttaqueGainJackpot::AfficherPopUpRevenge() {
    // With nobody to take revenge on, a message appears in place of an empty list.
    if (ModelHistoAttaque::GetListeRevanche().empty()) return AffichageTexte::AfficheMessage(500);
    AfficherCibles(std::make_shared<Data_RevengeAttaque>(Action<std::shared_ptr<HistoAttaque>>(this, &AttaqueGainJackpot::OnChooseAutreJoueur)));
}

void AttaqueGainJackpot::AfficherPopUpAmis() {
    Abs_vue::ActionSociale({this, [this](bool possible) {
        if (!possible) return;
        AfficherCibles(std::make_shared<Data_AmisAttaque>(Action<std::shared_ptr<HistoAttaque>>(this, &AttaqueGainJackpot::OnChooseAutreJoueur)));
    }}, false, {}, ActionsSociales::AttaqueAmis, true);
}

// Only remembers the choice and updates the panel. The server hears of it in AttaquerJoueur, so
// the player can still change it before then; a null choice keeps the current victim.
void AttaqueGainJackpot::OnChooseAutreJoueur(std::shared_ptr<HistoAttaque> cible) {
    if (!cible) return;
    newJoueur = cible;
    parentUser->Init(cible->Rang, cible);
}

// The attack

Task<> AttaqueGainJackpot::AttaquerJoueur() {
    // Not awaited, so the three shrink together while the sequence goes on. DisplayBtn turns off
    // the collider before its first wait, which keeps a second tap from starting another attack.
    for (const auto& bouton : {btnRevenge, btnFriends, btnAttaque}) DisplayBtn(bouton, false);
    Navigation::MasquerFooter(true);
    interfaceAttaque->UpdateProfil(newJoueur ? newJoueur : infoAttaque);

    // Any later reply of the pusher clears the server's record, so each is taken when it comes.
    Signal cible, issue;
    // Makes the callback for one request. The record is stored before the signal fires, so
    // whatever waits on the signal reads the new one; a reply without a record leaves the former
    // in place.
    auto recevoir = [this](Signal arrive) {
        return Action<>(this, [this, arrive]() mutable {
            if (FromServicesPusher::InfoAttaque) infoAttaque = FromServicesPusher::InfoAttaque;
            arrive.Fire();
        });
    };
    {
        const CouvreEcran couvre("ChoixAttaque", 0);
        // Sent before the scroll so that the reply travels during the animation; 0 stands for no
        // change of victim. Until then waits only for what remains.
        ActionsPusher::ChoixAttaque(newJoueur ? newJoueur->no_joueur : 0, recevoir(cible));
        co_await ScrollToInterfaceAttaque();
        co_await Until(cible);
    }
    co_await interfaceAttaque->AffichageInterface(infoAttaque);
    // Outside both covered blocks, because here the sequence waits for the player's choice.
    const Ref<SocleCoffre> choisi = co_await interfaceAttaque->Choisir();
    {
        const CouvreEcran couvre("Attaquer", 0);
        // The request does not say which chest was picked: the gain comes from the reply alone.
        ActionsPusher::Attaquer(recevoir(issue));
        co_await choisi->AnimationGainCoffre();
        // The other chests are opened with gain_attaque, so the reply must have come by now, even
        // if the chest's animation ended first.
        co_await Until(issue);
        co_await interfaceAttaque->OuvrirLesAutres(infoAttaque->gain_attaque);
        co_await interfaceAttaque->Assombrir();
        co_await Emporter(choisi);
    }
    Fin();
}

Task<> AttaqueGainJackpot::ScrollToInterfaceAttaque() {
    // At a speed of 7.7 the page of 11.55 takes 1.5 s. The background and the interface share this
    // duration so that they move together.
    const float duree = PAGE / vitesseDescente;
    Vue_CoinPusher::ScrollNiveauAttaque(duree);
    co_await Tweens::MoveLocalY(interfaceAttaque->Object(), 0, duree).Ease(Easing::InOutQuad);

    SceneObject& victime = parentUser->Object();
    // The later scales are fractions of this size, not of the one before: 1.15 times for the hop,
    // then 0.43 times on the way to the avatar.
    const Vec3 taille = victime.LocalScale();
    Tweens::Scale(victime, taille * 1.15f, 0.3f);
    co_await Tweens::MoveLocalY(victime, victime.LocalPosition().y - 0.5f, 0.3f);
    Tweens::Scale(victime, taille * 0.43f, 0.3f);
    co_await Tweens::Move(victime, interfaceAttaque->Avatar(), 0.3f);
    // Runs alongside AfficherProfil, so the panel shrinks away while the profile appears; it is
    // switched off only at the end.
    Tweens::Scale(victime, 0, 0.15f).OnEnd({&victime, [&victime] { victime.SetActive(false); }});
    co_await interfaceAttaque->AfficherProfil();
}

Task<> AttaqueGainJackpot::Emporter(Ref<SocleCoffre> choisi) {
    // Tells the caller that the outcome is settled, while the carrying off still has to play.
    _onFinAttaque();
    SceneObject& coffre = *coffreFerme;
    const Vec3 arrivee(posFinalCoffreAnim.x, posFinalCoffreAnim.y, 0);
    coffre.SetActive(true);
    // The movable chest takes the exact place of the chosen one before that one is hidden, so the
    // exchange does not show.
    coffre.SetPosition(choisi->Coffre()->Position());
    choisi->Coffre()->SetActive(false);
    co_await Tweens::Jump(coffre, arrivee, jumpPower, 1, tpsjump);
    Tweens::ScaleY(coffre, 0.8f, 0.1f).BackAndForth(2);

    // The mascot comes down, grabs it, and both go up
    poulie->SetActive(true);
    toMoveCochon->SetActive(true);
    toMoveCochon->SetLocalY(HORS_ECRAN);
    cochon->PlayAnimation(AnimeCochon::VolIddle);
    SFXAttaqueManager::PlayFX(AttaqueSFX::CochonCorde);
    co_await Tweens::MoveLocalY(*toMoveCochon, 0, 0.7f).Ease(Easing::OutBack, 0.8f);
    SFXAttaqueManager::PlayFX(AttaqueSFX::ChoppeCoffre);
    // Done only once the mascot has come down, since from here on the chest follows it.
    coffre.SetParent(toBalance->Object());
    co_await Tweens::Scale(coffre, 1.15f, 0.2f).BackAndForth(2);

    const int gain = infoAttaque->gain_attaque;
    // Must come before MontrerGain, which would take -1 for an empty chest. This path also leaves
    // out the scroll back.
    if (gain == BOUCLIER) co_return co_await MontrerBouclier();
    toBalance->LancerAnime();
    // The way back takes half of what the speed alone would give: 0.75 s at 7.7.
    const float duree = PAGE / vitesseRemonte / 2;
    Vue_CoinPusher::ScrollGainVideAttaque(duree);
    Tweens::MoveLocalY(*toMoveCochon, 1.5f, duree);
    co_await Tweens::MoveLocalY(interfaceAttaque->Object(), -PAGE, duree).Ease(Easing::InOutQuad);
    co_await MontrerGain(gain);
    co_await Tweens::MoveLocalY(*toMoveCochon, HORS_ECRAN, 1).Ease(Easing::InBack);
}

Task<> AttaqueGainJackpot::MontrerBouclier() {
    Tweens::MoveLocalY(*toMoveCochon, 1, 0.8f);
    // Shorter than the 0.8 s rise, so the shield strikes while the mascot is still moving up.
    co_await Seconds(0.6);
    SFXAttaqueManager::PlayFX(AttaqueSFX::CrashBouclier);
    SFXManager::PlayFXDelayed(CommonSFX::Perdu, 0.3f);
    bouclier->SetActive(true);
    // Starts at three times its size and shrinks to normal in 0.25 s, which makes it seem to slam
    // down.
    bouclier->SetLocalScale(3);
    co_await Tweens::Scale(*bouclier, 1, 0.25f).Ease(Easing::InQuad);
    Navigation::SetColorContours(ROUGE, false);
    Navigation::AfficheClignoteContours(0.3f);
    cochon->PlayAnimation(AnimeCochon::Larmes);
    // Drops the mascot to -18, well below the screen, while the shield shakes.
    Tweens::MoveLocalY(*toMoveCochon, -2 * HORS_ECRAN, 1).Ease(Easing::InBack);
    co_await Tweens::ShakePlace(*bouclier, 0.5f, {.strength = {0.15f, 0.15f, 0}});
    co_await Seconds(1.3);
    Navigation::StopClignoteContours();
    co_await Tweens::Scale(*bouclier, 0, 0.2f).Ease(Easing::InBack);
}

Task<> AttaqueGainJackpot::MontrerGain(int gain) {
    coffreOuvert->SetParent(toBalance->Object());
    // The open chest takes over the closed one's place before that one is hidden.
    coffreOuvert->SetPosition(coffreFerme->Position());
    coffreFerme->SetActive(false);
    coffreOuvert->SetActive(true);
    co_await Seconds(0.1);
    // An empty chest ends here with a message and a sad mascot; no coins fly and the counter stays
    // as it is.
    if (gain <= 0) {
        SFXManager::PlayFX(CommonSFX::FxNegatif2);
        cochon->PlayAnimation(AnimeCochon::Triste);
        Navigation::ScaleFadeHaut(ModelTexte::GetTexte(1166), BLANC, -1.4f, -0.8f, false, 1);  // below the chest
        co_await Seconds(1.5);
        co_return;
    }
    const Vec3 depart = coffreOuvert->Position();
    eclat->SetParent(toBalance->Object());
    eclat->SetPosition(depart);
    eclat->SetActive(true);
    txtGoldGain->SetText(Texte::ToTextGold(gain, true, 999999));
    parentGoldGain->SetActive(true);
    parentGoldGain->SetPosition(depart + Vec3(0, -1.5f, 0));
    parentGoldGain->SetLocalScale(0.2f);
    Tweens::Scale(*parentGoldGain, 1, 0.2f).Ease(Easing::OutBack);

    // Gold is in cents
    const int pieces = std::clamp(gain / 100, 1, 10);
    // Up to three coins leave 0.3 s apart; more follow each other at 0.1 s so that the flight
    // stays short.
    const float delai = pieces < 4 ? 0.3f : 0.1f;
    Signal arrivees;
    // Held by a shared pointer so that all copies of the callback see the same flag.
    auto premiere = std::make_shared<bool>(true);
    FXGains::StartFXGain({.type = FXGains::TypeGain::GOLD3D,
                          .nb = pieces,
                          .from = {depart.x, depart.y},
                          .to = ConsommableCommun::GetPieceGold(),
                          .itemStartScale = 0.2f,
                          .delaiDepartMin = delai,
                          .delaiDepartMax = delai,
                          .scaleOnHit = false,
                          .sortingLayer = SortingLayer::SurFX,
                          .sortingOrder = 3,
                          .OnStepComplete = Unowned{[gain, premiere] {
                              ConsommableCommun::PlayAnimVerte();
                              // The first coin to land adds the whole gain to the counter. The
                              // exchange clears the flag, so later coins only play the animation
                              // and the gain is not counted again.
                              if (std::exchange(*premiere, false)) ConsommableCommun::StaticAnimIncrementeGold(gain, true, false);
                          }},
                          .onComplete = arrivees});
    // Keeps the burst and the amount on screen until the coin effect reports its end.
    co_await Until(arrivees);
    eclat->SetActive(false);
    co_await Tweens::Scale(*parentGoldGain, 0, 0.2f).Ease(Easing::InBack);
}

// The last step of both a finished attack and one that never began, so onCompleteAttaque is called
// on either path.
void AttaqueGainJackpot::Fin() {
    poulie->SetActive(false);
    onCompleteAttaque();
}
