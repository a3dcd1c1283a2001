/*
 * Lays out a scrolling ranking of players, lets the player like them, and turns a run of likes
 * into a free token. Init decides on the tutorial and the simplified mode, then CreateList places
 * rows and separators by height and hands them to two LignesEnVue, which LateStep keeps up to
 * date. A like goes from a row's button through OnLiker to the model and returns in
 * OnCompleteLiker, which refreshes the rows and then moves the gauge, shows a message or starts
 * GainJeton. The flag attenteNewLike links this to FrameStep, which watches for the moment when
 * the next like is allowed.
 */
#include "Scripts/Boutique/Gratuit/CoinClassement.h"

#include <algorithm>

#include "Scripts/Boutique/Gratuit/InfoJetonsTimer.h"
#include "Scripts/Boutique/Gratuit/SuiviJetonsGratuits.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/FromServer/FromServicesClassement.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/SpriteProgressBar.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

using Ranking = ModelClassementMondial;

// A player

DESCRIBE(ItemClassementMondial, Component) {
    REQUIRED(_itemClassement);
    FIELD(toDesactiveModeTuto);
    REQUIRED(toHideJoueurMoi);
    REQUIRED(parentAEteAime);
    REQUIRED(txtAEteAime);
    REQUIRED(btnAimer);
    REQUIRED(btnAttente);
}

// The same row can be given another player later: its model, texts and actions are simply
// replaced. MajItem comes last because it reads joueur and modeSimple.
void ItemClassementMondial::Init(std::shared_ptr<ModelJoueurClassement> model, const OnLike& onLike, const Action<>& onAfficheProfil,
                                 const Action<>& onCloseProfil, bool simple) {
    joueur = model;
    modeSimple = simple;
    _itemClassement->Init(model->Rang, model, true, onAfficheProfil, onCloseProfil);
    txtAEteAime->SetText(ModelTexte::GetTexte(1181));
    btnAimer->action = {this, [this, onLike] { onLike(joueur, btnAimer->Object()); }};
    btnAttente->action = [] { AffichageTexte::AfficheMessage(1189); };
    MajItem();
}

void ItemClassementMondial::MajItem() {
    _itemClassement->MajLikes();
    toHideJoueurMoi->SetActive(joueur->Rang > 0);
    // On the player's own row the three like elements are hidden; for another player exactly one
    // shows. Someone not yet liked while NextLikeIn is 30 gets btnAttente, and btnAimer once the
    // value is below 1.
    const bool moi = joueur->IsMoi(), aime = joueur->Liked(), maintenant = Ranking::NextLikeIn() < 1;
    parentAEteAime->SetActive(!moi && aime);
    btnAimer->Object().SetActive(!moi && !aime && maintenant);
    btnAttente->Object().SetActive(!moi && !aime && !maintenant);
    // Must follow the lines above, so that it has the last word on an object they switched on.
    if (modeSimple)
        for (const auto& objet : toDesactiveModeTuto) objet->SetActive(false);
}

// "Top 10"

DESCRIBE(SeparationClassement, Component) {
    REQUIRED(txtTop);
    REQUIRED(colorsTxt);
    REQUIRED(spriteRenderers);
    REQUIRED(spriteMedailles);
    REQUIRED(rendererMedaille);
}

void SeparationClassement::Init(int classement, int color, int top) {
    txtTop->SetText(Texte::Replace(ModelTexte::GetTexte(1180), {"{num}"}, {Texte::ToSpacedString(classement)}));
    // A section past the last medal reuses the last one: with three medals, top 3 gives index 2.
    // The medals must not be empty, and colorsTxt needs entries 0 and 1, the two values CreateList
    // passes.
    rendererMedaille->SetSprite(spriteMedailles[std::min(size_t(top), spriteMedailles.size() - 1)]);
    for (const auto& renderer : spriteRenderers) renderer->color = colorsTxt[size_t(color)];
}

// The corner

DESCRIBE(CoinClassement, CoinJoueurs) {
    REQUIRED(modele);
    REQUIRED(separation);
    REQUIRED(btnInfo);
    REQUIRED(jauge);
    REQUIRED(camembert);
    FIELD(toDesactiveModeTuto);
    FIELD(offsetAvantSeparation);
    FIELD(offsetApresSeparation);
}

void CoinClassement::Init(const Hote& nouvelHote, int classement, bool modeSimplifie) {
    Installer(nouvelHote);
    ModeSimplifie = modeSimplifie;
    const auto& joueurs = Ranking::Ranking;
    const bool autres = std::any_of(joueurs.begin(), joueurs.end(), [](const auto& joueur) { return !joueur->IsMoi(); });
    // The tutorial needs somebody else to like, a token still to be won today, counters that show
    // no like yet, and room in the purse, since a full one would end the like in JetonsPleins.
    ModeTuto = !ModeSimplifie && autres && Ranking::JetonsRestantsToday() >= 1 && Ranking::last_like <= 0 && Ranking::nb_jetons_today <= 0 &&
               ModelJoueur::jetons < ParamsGlobal::JetonsMax;
    communCoinGratuit->Init(ModelTexte::GetTexte(1193), {this, [this] {
        MajJauge(Ranking::nb_likes_jeton, true);
        CreateList();
    }});
    for (const auto& objet : toDesactiveModeTuto) objet->SetActive(!ModeSimplifie);
    // Has to precede CreateList, whose TerminerListe derives the scroll range from the height of
    // the touch area.
    if (ModeSimplifie) AgrandirListe();
    btnInfo->action = {this, &CoinClassement::AfficherPopUpInfoRanking};
    MajJauge(Ranking::nb_likes_jeton, false);
    attenteNewLike = Ranking::NextLikeIn() >= 1;
    CreateList();
    // CLASSEMENT is only compared with -1; the target is the player's own row, recorded by
    // CreateList. A row at -10.65 gives a scroll of 9.15, which leaves it 1.5 below the top,
    // unless the list ends sooner.
    const float vers = classement == -1 || ModeTuto ? 0 : std::min(scrollController->OverflowYMax(), std::max(0.f, -posMoiClassement - 1.5f));
    scrollController->SetScrollPositionYUnit(vers, ModeTuto ? 0 : 0.25f);  // the hand points at the first row once the corner stands
    if (ModeTuto) ArreterListe();
}

/// Up to the title: without likes there is nothing between them.
void CoinClassement::AgrandirListe() {
    constexpr float HAUTEUR = 8.4f;
    TouchArea& zone = *scrollController->Get<TouchArea>();
    // Measured from the present height, so a second call finds no growth and moves nothing. A box
    // centred on its object grows by half at either end; raising it by that half keeps the lower
    // edge in place.
    const float plus = HAUTEUR - zone.size.y;
    zone.size.y = HAUTEUR;
    masque->Get<SpriteRenderer>()->SetHeight(HAUTEUR);
    for (const Ref<SceneObject>& objet : {Ref<SceneObject>(scrollController->Object()), parentList}) objet->SetLocalY(objet->LocalPosition().y + plus / 2);
}

// Heights start at 0 and fall. With the default offsets the first separator is at -0.65 and the
// first row at -1.60; after ten rows y is -14.10, the next separator stands at -13.95 and row
// eleven at -14.90.
void CoinClassement::CreateList() {
    const auto& tops = ParamsConcours::tops_a_afficher;
    float y = -offsetDebutList;
    std::vector<std::shared_ptr<ModelJoueurClassement>> joueurs;
    std::vector<float> places, placesSeparations;
    bool moiVu = false;
    const auto ajouter = [&](const std::shared_ptr<ModelJoueurClassement>& joueur) {
        if (joueur->IsMoi()) {
            posMoiClassement = y;
            moiVu = true;
        }
        joueurs.push_back(joueur);
        places.push_back(y);
        y -= espaceYEntreItems;
    };
    for (const auto& joueur : Ranking::Ranking) {
        const size_t section = placesSeparations.size();
        // The first separator opens the list, and each later one follows the last player of the
        // section before. With tops of 10 and 50 they stand before players 1 and 11. The tops must
        // rise strictly: a count already passed is never met again, and blocks the separators
        // after it.
        if (section < tops.size() && int(places.size()) == (section ? tops[section - 1] : 0)) {
            if (section) y -= offsetAvantSeparation;
            placesSeparations.push_back(y);
            y -= offsetApresSeparation;
        }
        ajouter(joueur);
    }
    // A player outside the loaded ranking still gets a row at the end, which also gives Init a
    // position to scroll to.
    if (!moiVu) ajouter(Ranking::GetMoi());

    const auto tailles = modele->Joueur()->TaillesPour({joueurs.begin(), joueurs.end()});
    // The action holds copies of the players and sizes, so it can fill rows after this method has
    // returned. Closing a profile restarts the list and builds it again from the current ranking.
    lignes.Montrer(masque, parentList, modele, places, {this, [this, joueurs, tailles](ItemClassementMondial& item, size_t rang) {
        item.Init(joueurs[rang], {this, &CoinClassement::OnLiker}, {this, &CoinClassement::ArreterListe}, {this, [this] {
            ReprendreListe();
            CreateList();
        }}, ModeSimplifie);
        item.Joueur()->SetTailles(tailles);
    }});
    separations.Montrer(masque, parentList, separation, placesSeparations, [](SeparationClassement& item, size_t section) {
        item.Init(ParamsConcours::tops_a_afficher[section], section != 0, int(section));
    });
    // y is already one full step below the last row's middle; going back half a step gives that
    // row's lower edge.
    TerminerListe(y + espaceYEntreItems / 2);
}

void CoinClassement::MajList() {
    for (const auto& [rang, item] : lignes.EnVue()) item->MajItem();
}

void CoinClassement::MajJauge(int nb, bool anim) {
    const float part = std::clamp(float(nb) / float(std::max(1, ParamsConcours::nb_likes_pour_un_jeton)), 0.f, 1.f);
    // partJauge keeps the target, not the value on screen, so a new animation starts from the
    // previous target even if that one was cut short. 2 likes of 5 give 0.4.
    const float avant = std::exchange(partJauge, part);
    Tweens::Kill(jauge);
    if (!anim) return jauge->SetProgression(part);
    Tweens::Value(*jauge, avant, part, 0.3f, [this](float valeur) { jauge->SetProgression(valeur); });
}

void CoinClassement::FrameStep() {
    if (!attenteNewLike) return;
    camembert->OwnProperties().Set("_FillAmount", Ranking::NextLikeRatio());
    // The switch happens once: the flag is lowered before the rows are refreshed, and the next
    // completed like may raise it again.
    if (Ranking::NextLikeIn() >= 1) return;
    attenteNewLike = false;
    MajList();
}

void CoinClassement::LateStep() {
    lignes.Suivre();
    separations.Suivre();
}

// A like

void CoinClassement::OnAfficheComplete() {
    if (!ModeTuto) return;
    // The first row that is not the player himself. Init found such a player before it set
    // ModeTuto, and put the scroll at 0 without animation, so that this row is among those in
    // view.
    const auto& bouton = lignes.EnVue().at(Ranking::Ranking.front()->IsMoi() ? 1 : 0)->BtnAimer();
    BoutonSprite::AutoriseClicOn(*bouton);
    hote.compteur->AllumerBtnClose(false);
    MainTuto::ShowMain(bouton->Object().Position());
}

void CoinClassement::FinirTuto() {
    // Reached from a like and from Disabled, so the exchange lets the undoing run once, and not at
    // all if there was no tutorial.
    if (!std::exchange(ModeTuto, false)) return;
    ReprendreListe();
    BoutonSprite::ClearAutoriseClic();
    if (hote.compteur) hote.compteur->AllumerBtnClose(true);
    MainTuto::HideMain();
}

void CoinClassement::OnLiker(std::shared_ptr<ModelJoueurClassement> joueur, Ref<SceneObject> depart) {
    FinirTuto();
    lastLikeButton = depart;
    hote.compteur->PauseTimerJeton(true);
    // The cover is shared between this method and the reply. The reply drops its share before
    // handling the result, so the cover does not last as long as the action is kept.
    auto couvre = std::make_shared<CouvreEcran>("OnLike", 0.3f, false);
    joueur->LikerLeJoueur({this, [this, couvre](ResultatLikerRanking resultat) mutable {
        couvre.reset();
        OnCompleteLiker(resultat);
    }});
}

void CoinClassement::OnCompleteLiker(ResultatLikerRanking resultat) {
    using R = ResultatLikerRanking;
    attenteNewLike = Ranking::NextLikeIn() >= 1;
    MajList();
    // Here the timer stays paused; GainJeton releases it when the token has landed. The other
    // results release it at once.
    if (resultat == R::OK_ET_GAIN_JETON) {
        GainJeton();
        return;
    }
    hote.compteur->PauseTimerJeton(false);
    switch (resultat) {
        case R::OK: return MajJauge(Ranking::nb_likes_jeton, true);
        case R::LIKE_INDISPONIBLE_NOMBRE: return Dire(1179);
        case R::LIKE_INDISPONIBLE_TEMPS: return Dire(1189);
        case R::JETONS_FULL: return JetonsPleins();
        case R::DEJA_LIKE: return Dire(1212);
        default:
            ComportementErreurs::ResetGameFromError("OnCompleteLiker mondial ERROR : " + std::string(EnumName(resultat)));
    }
}

Task<> CoinClassement::GainJeton() {
    // Shows a full gauge first, whatever the model's count is by now; when the token lands, the
    // gauge moves to that count.
    MajJauge(ParamsConcours::nb_likes_pour_un_jeton, true);
    communCoinGratuit->Maj(true);
    co_await AsyncDelay(0.25f);
    hote.compteur->AnimationGainJetons(1, lastLikeButton, {this, [this] {
        hote.compteur->PauseTimerJeton(false);
        MajJauge(Ranking::nb_likes_jeton, true);
    }});
}

void CoinClassement::AfficherPopUpInfoRanking() {
    // The list stands still behind the pop-up, which is handed the action that restarts it.
    ArreterListe();
    PopupManager::AffichePopup(typePopUps::InfoRankingAlt, false, false, {}, false, {this, &CoinClassement::ReprendreListe});
}
