/*
 * Sells balls for real money and delivers them before it closes. InitialiserPopup picks the kind
 * of offer, MontrerOffres lays out one large item or two small ones, and MajTemps counts the
 * promotion down in every frame and has the offers laid out again when it ends. Acheter remembers
 * the item in _offreAchat, which freezes that layout. After a successful purchase, levels are
 * unlocked first, then the balls fly, and the end of their flight closes the pop-up.
 */
#include <algorithm>
#include <array>

#include "Scripts/Boutique/ItemOffreBilleInstantane.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

/// Balls for real money, when a level has run out of them: a welcome or special offer alone, else one or two offers.
class PopUpInstantane : public Abs_PopUp {
    COMPONENT(PopUpInstantane)
public:
    PopUpInstantane() : Abs_PopUp(1) {}
    bool InitialiserPopup() override;
    void CloseMe() override;
    void FrameStep() override { MajTemps(); }
    void UpdatePopup() override {
        if (!_offreAchat) MontrerOffres();
    }

private:
    void MontrerOffres();
    void MajTemps();
    // A welcome or special offer has its own clock; the others share that of the current
    // promotion.
    int Reste() const { return offreWelcomeSpecial ? offreWelcomeSpecial->TempsRestant() : ModelAchatPromos::TempsRestant(); }
    void Acheter(Shared<OffreInstantBille> offre, Ref<SceneObject> item);
    void OnAchatOffreComplete(bool ok, std::string erreur);
    Task<> MajNiveauxEtLivreBilles(std::vector<int> nbBilles);

    Ref<BoutonSprite> BoutonClose;
    Ref<Text> titre, titreGroupeTitre, tpsPromoGroupeTitre;
    Ref<SceneObject> ParentTempsPromo, headerCochon, headerNiveau;
    Ref<SpriteRenderer> perleNiveau;
    std::vector<Shared<Sprite>> spritesNiveau;
    Ref<CochonCoinPusher> cochon;
    Ref<ItemOffreBilleInstantane> offreItemGrand, offreItemDouble1, offreItemDouble2;

    std::shared_ptr<Data_Instantane> _dataspopup;
    Shared<OffreInstantBille> offreWelcomeSpecial;  ///< it alone is shown, until its own end
    // The item being bought, set in Acheter and kept from then on. While it is set the offers are
    // not laid out again, and the balls start from its position.
    Ref<SceneObject> _offreAchat;
    // Keeps CloseMe from bringing up the free pop-up after a purchase.
    bool AchatEffectue = false;
};

DESCRIBE(PopUpInstantane, Abs_PopUp) {
    REQUIRED(BoutonClose);
    REQUIRED(titre);
    REQUIRED(titreGroupeTitre);
    REQUIRED(tpsPromoGroupeTitre);
    REQUIRED(ParentTempsPromo);
    REQUIRED(headerCochon);
    REQUIRED(headerNiveau);
    REQUIRED(perleNiveau);
    REQUIRED(spritesNiveau);
    REQUIRED(cochon);
    REQUIRED(offreItemGrand);
    REQUIRED(offreItemDouble1);
    REQUIRED(offreItemDouble2);
}

bool PopUpInstantane::InitialiserPopup() {
    _dataspopup = std::dynamic_pointer_cast<Data_Instantane>(Datas);
    if (!_dataspopup || _dataspopup->_listOffres.empty()) return false;
    const auto& premiere = _dataspopup->_listOffres.front();
    // The first offer decides. If it is neither special nor welcome, any level but 0 needs two
    // offers: _niveau 3 with a single one is refused, while _niveau 0 with a single one appears as
    // the large item.
    if (premiere->isSpecial || premiere->isWelcome) offreWelcomeSpecial = premiere;
    else if (_dataspopup->_niveau != 0 && _dataspopup->_listOffres.size() < 2) return false;

    MontrerOffres();
    PreparerCochon(cochon, AnimeCochon::BilleX2);
    PreparerBouton(BoutonClose, {this, &PopUpInstantane::CloseMe});
    return Abs_PopUp::InitialiserPopup();
}

void PopUpInstantane::MontrerOffres() {
    const bool isPromo = offreWelcomeSpecial || ModelAchatPromos::PromoEnCours();
    titre->SetText(ModelTexte::GetTexte(isPromo ? 1498 : 1499));
    // This object is also the switch for MajTemps, which does nothing while it is inactive.
    ParentTempsPromo->SetActive(isPromo && Reste() > 0);
    MajTemps();

    const auto& offres = _dataspopup->_listOffres;
    const int niveau = _dataspopup->_niveau;
    const bool premierNiveau = offreWelcomeSpecial || niveau == 0;
    headerCochon->SetActive(premierNiveau);
    headerNiveau->SetActive(!premierNiveau);
    // The index is held within the list: with 5 sprites, level 7 takes sprite 4 and a negative
    // level takes sprite 0.
    if (!premierNiveau && !spritesNiveau.empty())
        perleNiveau->SetSprite(spritesNiveau[std::min(size_t(std::max(niveau, 0)), spritesNiveau.size() - 1)]);
    // Levels count from 0 in the data and from 1 for the player: _niveau 2 is written as 3.
    titreGroupeTitre->SetText(offreWelcomeSpecial ? "" : premierNiveau ? ModelTexte::GetTexte(1500)
                              : Texte::Replace(ModelTexte::GetTexte(498), {"{niv}"}, {std::to_string(niveau + 1)}));

    const bool seule = offreWelcomeSpecial || offres.size() == 1;
    offreItemGrand->Object().SetActive(seule);
    offreItemDouble1->Object().SetActive(!seule);
    offreItemDouble2->Object().SetActive(!seule);
    const ItemOffreBilleInstantane::Achat achat{this, &PopUpInstantane::Acheter};
    // A welcome or special offer belongs to no level, so the item gets -1 instead.
    if (seule) return offreItemGrand->InitOffreBille(offres.front(), achat, offreWelcomeSpecial ? -1 : niveau);
    // At least two offers are left here, since an empty list was refused and a single one has
    // returned above. Any after the second are not displayed.
    offreItemDouble1->InitOffreBille(offres[0], achat, niveau);
    offreItemDouble2->InitOffreBille(offres[1], achat, niveau);
    // Goes through three text members by pointer, so that each text is fitted together with its
    // counterpart in the other item.
    for (auto texte : {&ItemOffreBilleInstantane::nbBillesOffre, &ItemOffreBilleInstantane::nbBillesEnPlusOffre, &ItemOffreBilleInstantane::txtPrix})
        Texte::FitTextsSize({(*offreItemDouble1).*texte, (*offreItemDouble2).*texte});
}

void PopUpInstantane::MajTemps() {
    if (!isInit || !ParentTempsPromo->IsActive()) return;
    // The promotion has ended: only who pays already still gets its balls.
    if (!offreWelcomeSpecial && !_offreAchat && Reste() < 1) return MontrerOffres();
    // A lone offer or a running purchase can outlast its time, so a negative rest is written as 0.
    tpsPromoGroupeTitre->SetText(Texte::Replace(ModelTexte::GetTexte(1197), {"{tps}"}, {Texte::ToCoCTime(std::max(Reste(), 0), 3, 90)}));
}

// The purchase

void PopUpInstantane::Acheter(Shared<OffreInstantBille> offre, Ref<SceneObject> item) {
    // A second tap, on this item or the other, must not start another purchase.
    if (!AttendReponse()) return;
    aRepondu = true;  // whatever comes while the store asks waits: the balls fly from here
    _offreAchat = item;
    offre->Acheter({this, &PopUpInstantane::OnAchatOffreComplete});
}

void PopUpInstantane::OnAchatOffreComplete(bool ok, std::string erreur) {
    if (!ok) {
        // Closing comes before the dialog. AchatEffectue is still false, so the free pop-up may
        // follow here as well.
        CloseMe();
        if (!erreur.empty()) NativeDialogs::AfficheDialog("", erreur, ModelTexte::GetTexte(28), {});
        return;
    }
    OnClosed = {};  // whoever opened it does not go on as if nothing had been bought
    AchatEffectue = true;
    // The action is taken out of the data before it runs, so it cannot run twice.
    std::exchange(_dataspopup->OnAchatSurBoutique, {})();
    MajNiveauxEtLivreBilles(FromValidePaiementMobile::EchangeJetonsBillesRecues);
}

// The list is taken by value because the task can wait over several frames, and a reference to the
// caller's list might change or end meanwhile.
Task<> PopUpInstantane::MajNiveauxEtLivreBilles(std::vector<int> nbBilles) {
    // Reading niv_max also resets it to 0, so one payment unlocks levels once. With 0 the whole
    // block is skipped and the balls fly at once.
    if (const int nivMax = std::exchange(FromValidePaiementMobile::niv_max, 0); nivMax >= 1) {
        // Lives until the end of the block, and so through all the waiting for the atlases.
        CouvreEcran attente("unlocklevelAndLoadAssets", 0.3f, false);
        Vue_CoinPusher::ForceDeblocageNiveaux(nivMax);
        AtlasLoader::CheckUnautorisedAtlases();
        while (AtlasLoader::Loading()) co_await WaitForNextFrame();
    }
    // Closing is left to the callback, because the flight still needs what this pop-up gives it.
    Vue_CoinPusher::FxGainBilles(nbBilles, _offreAchat ? _offreAchat->Position() : Object().Position(), _dataspopup->BillesVolent,
                                 {this, &PopUpInstantane::CloseMe});
}

void PopUpInstantane::CloseMe() {
    // The free pop-up follows only at level 0, without a purchase, with nothing else waiting, and
    // when the preferences allow it.
    if (isInit && !AchatEffectue && ModelPrincipal::AffichagePopupGratuit && _dataspopup->_niveau == 0 && !PopupManager::HasPopupWaiting() &&
        PreferencesJoueur::CanAffichePopupGratuit()) {
        PreferencesJoueur::AffichagePopupGratuit();
        auto gratuit = std::make_shared<Data_TitreTexteBouton>(ModelTexte::GetTexte(836), ModelTexte::GetTexte(837), ModelTexte::GetTexte(1517), false);
        // The opener's action moves over to the free pop-up, so that the opener goes on after that
        // one and not between the two.
        gratuit->OnClosed = std::exchange(OnClosed, {});
        // Called before the base closes this one: PopupManager still has a current pop-up and puts
        // the new one in its queue.
        PopupManager::AffichePopup(gratuit);
    }
    Abs_PopUp::CloseMe();
}
