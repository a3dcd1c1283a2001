/*
 * Lists the available chests, buys one and plays its opening. A tap on an offer reaches
 * AcheterOffre, which sends the request and starts AfficherOffre without waiting for the answer.
 * The two meet in canOuvrirBoite: OnAchat sets it on success, and AfficherOffre checks it frame by
 * frame before it shows the button for OuvrirBoite. FinOuvrirBoite then hands the cards to the
 * albums through OnClosed and closes. Offers are known throughout by their index in the full list,
 * not by their place on the screen.
 */
#include <array>
#include <memory>

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Collections/ItemCoffreLingot.h"
#include "Scripts/Collections/ItemOffreCoffre.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Effets/Pulsations.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

/// Chests of cards for gold, over the albums. The one that is bought comes closed; the player opens it, and its cards fly
/// to their albums once the pop-up has gone.
class PopupOffresCoffre : public Abs_PopUp {
    COMPONENT(PopupOffresCoffre)
public:
    PopupOffresCoffre() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;
    void PopupOK() override;
    void CloseMe() override;
    // The pop-up can go without passing through FinOuvrirBoite, for instance when the gold was
    // refused, so the sound loop is stopped here too. IdSonLoop is still -1 if no chest was shown.
    void Destroyed() override {
        SFXForgeManager::StopSFX(IdSonLoop);
        Abs_PopUp::Destroyed();
    }

private:
    void MontrerOffres();
    void AcheterOffre(int numOffre);
    void OnAchat(int numOffre, ResultatAchatCle resultat, ActionsCollections::Listes cartes);
    void CacherOffres();
    Task<> AfficherOffre(int numOffre);
    Task<> OuvrirBoite();
    void FinOuvrirBoite();

    Ref<ItemOffreCoffre> itemOffrePrefab;
    Ref<SceneObject> ParentOffres, rosace;
    Ref<BoutonSprite> BoutonClose;
    Ref<SpriteRenderer> fondOffres;
    Ref<Text> txtAchatEffectue, txtUtiliseTaTirelire;
    Ref<ItemCoffreLingot> itemCoffreAchat;
    Ref<MonterDescendre2> monterDescendre2;
    Ref<ScaleUpAndDown> animrosace, animboite;
    // Distance between the centres of two offers, and the margin above and below them in the
    // frame.
    float SpacingOffres = 1.8f, offset = 0.2f;
    static constexpr float HAUTEUR_SEULE = 6.4f;  ///< of the frame around a single offer
    static constexpr float SOUS_HEADER = 3.4f;    ///< no higher: the header would cut the close button
    float roate = 20;           ///< degrees by which the chest shakes

    std::vector<Ref<ItemOffreCoffre>> _offreCles;
    // Also the lock against a second purchase: it is set from the tap until OnAchat.
    std::unique_ptr<CouvreEcran> demande;  ///< the server is asked
    // NumOffreCOffre is the index of the bought offer; it picks the opening sound.
    int IdSonLoop = -1, NumOffreCOffre = 0;
    ActionsCollections::Listes listeCartes;
    bool canOuvrirBoite = false;  ///< the cards are the player's
};

DESCRIBE(PopupOffresCoffre, Abs_PopUp) {
    REQUIRED(itemOffrePrefab);
    REQUIRED(ParentOffres);
    REQUIRED(rosace);
    REQUIRED(BoutonClose);
    REQUIRED(fondOffres);
    REQUIRED(txtAchatEffectue);
    REQUIRED(txtUtiliseTaTirelire);
    REQUIRED(itemCoffreAchat);
    REQUIRED(monterDescendre2);
    REQUIRED(animrosace);
    REQUIRED(animboite);
    FIELD(SpacingOffres);
    FIELD(offset);
    FIELD(roate);
}

// The chest's scale at rest: AfficherOffre grows it to this, and OuvrirBoite comes back to it
// after the squeeze.
static constexpr float TAILLE_COFFRE = 0.7f;

// The offers

bool PopupOffresCoffre::InitialiserPopup() {
    isInit = true;
    PreparerBouton(BoutonClose, {this, &PopupOffresCoffre::CloseMe});
    txtUtiliseTaTirelire->SetText(ModelTexte::GetTexte(473));
    txtAchatEffectue->SetText(ModelTexte::GetTexte(472));
    txtAchatEffectue->color.a = 0;
    itemCoffreAchat->Object().SetActive(false);
    animrosace->StopAnime();
    animboite->StopAnime();
    // Starts from nothing; OuvrirBoite grows it to 0.3 when the chest opens.
    rosace->SetLocalScale(0);
    MontrerOffres();
    return Abs_PopUp::InitialiserPopup();
}

void PopupOffresCoffre::MontrerOffres() {
    const auto& offres = ParamsCollections::liste_offres_coffre;
    // Holds indices into the full list, since texts, price and purchase are looked up by them.
    std::vector<int> dispo;
    // Stops at the shorter list, so an offer without a title is left out. Descriptions and banners
    // are read with the same index and must reach as far as the titles.
    for (int i = 0; i < int(std::min(offres.size(), std::size(ModelTexte::COLLECTION_POPUP_TITRES_OFFRES_COFFRE))); ++i)
        if (offres[size_t(i)].IsDispo()) dispo.push_back(i);

    const bool seule = dispo.size() == 1;
    // Three offers with the default spacing give 3 * 1.8 + 0.4 = 5.8. The first then stands at
    // (5.8 - 1.8) / 2 - 0.2 = 1.8, the others at 0 and -1.8, centred in the frame. A single one
    // has a fixed frame and sits slightly below its middle.
    const float hauteur = seule ? HAUTEUR_SEULE : float(dispo.size()) * SpacingOffres + 2 * offset;
    fondOffres->SetHeight(hauteur);
    float posY = seule ? -0.5f : (hauteur - SpacingOffres) / 2 - offset;
    Texte::Textes titres, prix, bannieres;
    for (int i : dispo) {
        const auto texte = [i](const auto& ids) { return ModelTexte::GetTexte(ids[size_t(i)]); };
        const Ref<ItemOffreCoffre> item = Scene::Copy(itemOffrePrefab, *ParentOffres);
        item->Object().SetLocalPosition({0, posY, 0});
        item->Init(offres[size_t(i)], texte(ModelTexte::COLLECTION_POPUP_TITRES_OFFRES_COFFRE),
                   texte(ModelTexte::COLLECTION_POPUP_DESCRIPTION_OFFRES_COFFRE), texte(ModelTexte::COLLECTION_POPUP_TEXTE_BANNIERE_OFFRES_COFFRE),
                   {this, &PopupOffresCoffre::AcheterOffre}, i, i != 0, seule);
        titres.push_back(item->GetTitre());
        prix.push_back(item->GetTxtCout());
        bannieres.push_back(item->GetTxtBanniere());
        _offreCles.push_back(item);
        posY -= SpacingOffres;
    }
    // Titles, prices and banners are fitted as three separate groups.
    for (const auto& textes : {titres, prix, bannieres}) Texte::FitTextsSize(textes);
    // Four offers are 7.6 high, and half of that, 3.8, is over the limit: the upper edge stays at
    // 3.4 and the offers move down by 0.4. Three offers reach only 2.9 and stay centred.
    const float haut = std::min(hauteur / 2, SOUS_HEADER);
    ParentOffres->SetLocalY(haut - hauteur / 2);
    BoutonClose->Object().SetLocalY(haut);
    // Measured from a centred frame. That holds with the default sizes, as the hint shows for one
    // or two offers only and neither frame reaches the limit.
    txtUtiliseTaTirelire->Object().SetLocalY(-hauteur / 2 - 0.45f);
    txtUtiliseTaTirelire->Object().SetActive(dispo.size() == 1 || dispo.size() == 2);
}

void PopupOffresCoffre::PopupOK() {
    Abs_PopUp::PopupOK();
    Navigation::AfficherHeader(true, true);
    ConsommableCommun::DisplayFlecheGold(!_offreCles.empty());
}

// The purchase: the chest comes while the server is asked

void PopupOffresCoffre::AcheterOffre(int numOffre) {
    // While an answer is pending, further taps on offers do nothing.
    if (demande) return;
    demande = std::make_unique<CouvreEcran>("AcheterOffreCle");
    // Cleared before the request goes out, so that even an immediate answer is not overwritten.
    canOuvrirBoite = false;
    const bool parti = ActionsCollections::AchatOffreCoffre(numOffre, {this, [this, numOffre](ResultatAchatCle resultat, ActionsCollections::Listes cartes) {
        OnAchat(numOffre, resultat, cartes);
    }});
    // The chest's arrival covers the time the server takes. If no request went out, the offers
    // stay where they are.
    if (parti) AfficherOffre(numOffre);
}

void PopupOffresCoffre::OnAchat(int numOffre, ResultatAchatCle resultat, ActionsCollections::Listes cartes) {
    // Released whatever the result, so that another purchase can be tried after a refusal.
    demande.reset();
    if (resultat == ResultatAchatCle::OK) {
        listeCartes = std::move(cartes);
        canOuvrirBoite = true;
        ConsommableCommun::UpdateStaticTextGold(-1);
    } else if (resultat == ResultatAchatCle::PAS_ASSEZ_GOLD) {
        Abs_vue::PasAssezDeGold(ParamsCollections::liste_offres_coffre[size_t(numOffre)].prix_gold);
        // ParentOffres is inactive once AfficherOffre has run. That method would go on waiting for
        // cards that do not come, so the pop-up closes; otherwise the offers stay for another try.
        if (!ParentOffres->IsActive()) CloseMe();  // the server knew better, and the chest stands there already
    } else {
        ComportementErreurs::ResetGameFromError("erreur achat offre cle: " + std::to_string(int(resultat)));
    }
}

// Only takes away the taps and the gold arrow; the items themselves vanish when AfficherOffre
// deactivates their parent. It can run twice, on the purchase and again in CloseMe.
void PopupOffresCoffre::CacherOffres() {
    for (const auto& offre : _offreCles) offre->DesactiveBoutonAchat();
    ConsommableCommun::DisplayFlecheGold(false);
}

Task<> PopupOffresCoffre::AfficherOffre(int numOffre) {
    aRepondu = true;  // a reward that comes now waits until the chest was opened
    NumOffreCOffre = numOffre;
    Fondu::Enchainer();
    CacherOffres();
    BoutonClose->DisableCollider();
    // A tween still running on the button would work against the one that shrinks it.
    Tweens::Kill(Ref<SceneObject>(BoutonClose->Object()));
    Tweens::Scale(BoutonClose->Object(), 0, 0.25f).Ease(Easing::InBack);
    ParentOffres->SetActive(false);
    txtUtiliseTaTirelire->Object().SetActive(false);

    SceneObject& coffre = itemCoffreAchat->Object();
    itemCoffreAchat->Init(numOffre);
    SFXForgeManager::PlayFX(ForgeSFX::CoffreFX);
    // The id is kept, because this sound goes on until FinOuvrirBoite or Destroyed stops it.
    IdSonLoop = SFXForgeManager::PlayFX(ForgeSFX::CoffreLoop, true, 1, true);
    Tweens::Fade(*txtAchatEffectue, 1, 0.3f);
    txtAchatEffectue->Object().SetLocalScale(0.3f);
    Tweens::Scale(txtAchatEffectue->Object(), 1, 0.3f);
    coffre.SetActive(true);
    coffre.SetLocalScale(0.2f);
    // Awaited, so the chest begins to bob only at its full size.
    co_await Tweens::Scale(coffre, TAILLE_COFFRE, 0.3f);
    monterDescendre2->LancerAnime(true, AxeMouvement::VERTICAL);

    while (!canOuvrirBoite) co_await WaitForNextFrame();
    // Reached only after OnAchat has stored the cards, so OuvrirBoite can rely on listeCartes.
    Navigation::AfficherFooter(true, true, true);
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(474), {this, &PopupOffresCoffre::OuvrirBoite}, CouleurTextClignote::Jaune, false);
}

// The chest opens

Task<> PopupOffresCoffre::OuvrirBoite() {
    SceneObject& coffre = itemCoffreAchat->Object();
    // The button goes first: a second tap would start the opening again over the running one.
    Navigation::DisplayBoutonCommun(false, false);
    Tweens::Fade(*txtAchatEffectue, 0, 0.2f);
    Tweens::Scale(txtAchatEffectue->Object(), 0.3f, 0.2f);
    monterDescendre2->StopAnime();
    for (float taille : {0.6f, TAILLE_COFFRE}) co_await Tweens::Scale(coffre, taille, 0.15f);
    // With ROATE at 20 the chest turns to 20, then -20, then back upright, in 0.8 seconds, with a
    // rattle for each turn.
    for (const auto& [angle, duree] : {std::pair(roate, 0.3f), {-roate, 0.3f}, {0.f, 0.2f}}) {
        SFXForgeManager::PlayFX(ForgeSFX::RemueCoffre);
        co_await Tweens::RotateLocal(coffre, {0, 0, angle}, duree);
    }
    constexpr std::array SONS{ForgeSFX::Coffre1, ForgeSFX::Coffre2, ForgeSFX::Coffre3, ForgeSFX::Coffre4};
    // Four sounds for indices 0 to 3; at throws for an offer beyond them, so a fifth chest needs a
    // fifth sound.
    SFXForgeManager::PlayFX(SONS.at(size_t(NumOffreCOffre)));
    itemCoffreAchat->OuvertureBoite(listeCartes);
    itemCoffreAchat->PlayFxEtoiles();
    itemCoffreAchat->DisplayGlow(true);
    co_await Tweens::Scale(*rosace, 0.3f, 0.3f);
    animrosace->StartAnime();
    animboite->StartAnime();
    co_await AsyncDelay(0.5f);
    // The same button and text as before the opening, but now it leads to FinOuvrirBoite.
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(474), {this, &PopupOffresCoffre::FinOuvrirBoite}, CouleurTextClignote::Jaune, false);
}

void PopupOffresCoffre::FinOuvrirBoite() {
    SFXForgeManager::StopSFX(IdSonLoop);
    SFXManager::PlayFX(CommonSFX::Swoosh);
    Navigation::DisplayBoutonCommun(false, false);
    // Runs when the pop-up has gone, so it holds its own copy of the cards and does not touch
    // this. The shared pointer keeps the RetientFile alive as long as the action or a copy of it
    // exists.
    OnClosed = Unowned{[cartes = listeCartes, vol = std::make_shared<RetientFile>()] { Vue_Collections::_AnimationGainCartesBoite(cartes); }};
    Vue_Collections::HideListeCleCollection(false);
    Navigation::HeaderSurPopup(false, true);
    CloseMe();
}

// The common way out for the close button, a refusal and the end of the opening. The offers lose
// their taps here, as they may still be on screen while the pop-up leaves.
void PopupOffresCoffre::CloseMe() {
    Abs_PopUp::CloseMe();
    CacherOffres();
    Navigation::AfficherHeader(true, false);
}
