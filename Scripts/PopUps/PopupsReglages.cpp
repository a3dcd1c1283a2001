/*
 * The settings pop-up and the language pop-up that opens from it, on a common base. The base's
 * InitialiserPopup notes the current language, then calls the derived Init and DisplayLangues
 * before the general pop-up initialisation. On closing, the base saves the preferences and
 * compares the language with the one it noted; a difference resets the game instead of just
 * closing. The sliders pass their values to PreferencesJoueur, while a choice of language goes
 * through ModelLangue and comes back to OnChangeLangue.
 */
#include <map>

#include "Scripts/CoinPusher/AnimeCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/ItemLangueSettings.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/PopUps/SupprimerCompte.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/UI/Slider.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/locale/Culture.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

/// What the pop-ups share in which the language may change: closed after a change, they restart the game, so that every
/// screen is made anew in the language.
class Abs_PopupReglages : public Abs_PopUp {
    COMPONENT(Abs_PopupReglages)
public:
    bool InitialiserPopup() override;
    void CloseMe() override;
    void GestionScale() override;

protected:
    explicit Abs_PopupReglages(float baisse = 0) : Abs_PopUp(0.9f), baisse(baisse) {}
    virtual void Init() = 0;  ///< its texts
    virtual void DisplayLangues() = 0;

    Ref<Text> titre;

private:
    Ref<BoutonSprite> BoutonClose;
    Ref<CochonCoinPusher> cochon;
    float baisse;  ///< of the close button below the screen's top
    // The language code at the time the pop-up was prepared. It stays unchanged while the player
    // tries other languages.
    std::string LangueAvant;
};

DESCRIBE(Abs_PopupReglages, Abs_PopUp) {
    REQUIRED(titre);
    REQUIRED(BoutonClose);
    REQUIRED(cochon);
}

bool Abs_PopupReglages::InitialiserPopup() {
    PreparerCochon(cochon, AnimeCochon::Commercant);
    PreparerBouton(BoutonClose, {this, &Abs_PopupReglages::CloseMe});
    LangueAvant = ModelJoueur::Langue();
    Init();
    DisplayLangues();
    return Abs_PopUp::InitialiserPopup();
}

void Abs_PopupReglages::CloseMe() {
    // Saved first, because the reset below returns without reaching the base's CloseMe.
    PreferencesJoueur::Save();
    // Only the first and last languages count: going from "fr" to "en" and back to "fr" closes
    // normally. The test of isInit comes first because LangueAvant is empty until the preparation,
    // and would differ from any code.
    if (isInit && ModelJoueur::Langue() != LangueAvant) return GameController::ResetGame();
    Abs_PopUp::CloseMe();
}

void Abs_PopupReglages::GestionScale() {
    Abs_PopUp::GestionScale();
    // Placed after the base has done its scaling, and again at each call, so that the button
    // follows a change of scale.
    PlacerFermeture(BoutonClose, baisse);
}

/// The settings: volumes, language, and what else the player may look for.
class PopupSettings : public Abs_PopupReglages {
    COMPONENT(PopupSettings)
public:
    PopupSettings() : Abs_PopupReglages(0.5f) {}
    bool InitialiserPopup() override;

private:
    void Init() override;
    void DisplayLangues() override;
    void RangerBoutons();

    Ref<Text> TxtMusique, TxtSFX, TxtLangue, TxtFooter;
    Ref<BoutonSprite> BoutonContact, BoutonProfil, BoutonReglement, BoutonRecompenses, BoutonManageAds, BoutonDeleteAccount;
    Ref<Slider> SliderMusique, SliderSFX;
    Ref<PastilleNotif> notifCRM, notifUGC;
    Ref<ItemLangueSettings> ItemLangueActu;
};

DESCRIBE(PopupSettings, Abs_PopupReglages) {
    REQUIRED(TxtMusique);
    REQUIRED(TxtSFX);
    REQUIRED(TxtLangue);
    REQUIRED(TxtFooter);
    REQUIRED(BoutonContact);
    REQUIRED(BoutonProfil);
    REQUIRED(BoutonReglement);
    REQUIRED(BoutonRecompenses);
    REQUIRED(BoutonManageAds);
    REQUIRED(BoutonDeleteAccount);
    REQUIRED(SliderMusique);
    REQUIRED(SliderSFX);
    REQUIRED(notifCRM);
    REQUIRED(notifUGC);
    REQUIRED(ItemLangueActu);
}

/// Over the settings, which come back afterwards.
static void Ouvrir(typePopUps type) { PopupManager::AffichePopup(type, true, true, {}, true); }

bool PopupSettings::InitialiserPopup() {
    BoutonContact->action = [] { ComportementsPlateforme::OpenMessagerie({}); };
    BoutonProfil->action = [] { PopupManager::AffichePopup(std::make_shared<Data_ProfilUGC>(), true, true, true); };
    BoutonReglement->action = &ComportementsPlateforme::OpenLegal;
    BoutonRecompenses->action = [] { Ouvrir(typePopUps::CodeRecompense); };
    BoutonManageAds->action = [] { ModelVideoAds::ShowGDPRConsentForm({}); };
    BoutonDeleteAccount->action = &SupprimerCompte;

    SliderMusique->OnSlide = &PreferencesJoueur::SetPrefMusic;
    SliderSFX->OnSlide = &PreferencesJoueur::SetPrefSon;
    // The sound waits for the release, so the player hears the volume just chosen without a sound
    // at every movement.
    SliderSFX->OnSlideStop = [] { SFXManager::PlayFX(CommonSFX::Ting); };
    Abs_PopupReglages::InitialiserPopup();
    // SetPos has to follow the base's InitialiserPopup.
    SliderMusique->SetPos(PreferencesJoueur::Pref_Music());  // they know their ends once they show
    SliderSFX->SetPos(PreferencesJoueur::Pref_Son());
    return true;
}

void PopupSettings::Init() {
    const std::pair<Ref<Text>, int> libelles[] = {{titre, 1221}, {TxtMusique, 34}, {TxtSFX, 35}, {TxtLangue, 36}};
    for (const auto& [texte, id] : libelles) texte->SetText(ModelTexte::GetTexte(id));
    // The three labels are fitted as a group; the title is left out and keeps its own size.
    Texte::FitTextsSize({TxtMusique, TxtSFX, TxtLangue});

    const std::pair<Ref<BoutonSprite>, int> boutons[] = {{BoutonContact, 37}, {BoutonProfil, 38}, {BoutonReglement, 39},
                                                         {BoutonRecompenses, 1222}, {BoutonManageAds, 41}, {BoutonDeleteAccount, 42}};
    Texte::Textes textes;
    // Labels are collected before the buttons below are shown or hidden, so a hidden button's
    // words also count in the common fit.
    for (const auto& [bouton, id] : boutons) {
        bouton->SetText(id);
        textes.push_back(bouton->texte());
    }
    Texte::FitTextsSize(textes);
    BoutonRecompenses->Object().SetActive(ModelPrincipal::EtatBoutique > 1);
    BoutonManageAds->Object().SetActive(GoogleUserMessagingPlatform::IsFormAvailable());
    // Must follow both SetActive calls, since it reads which buttons are active.
    RangerBoutons();

    // Marks and values are paired by position. A client version "1.2" and a server version "7"
    // would read "1.2p7".
    TxtFooter->SetText(Texte::Replace(ModelTexte::GetTexte(43), {"{idj}", "{version}"},
        {ModelJoueur::IDJPublic, ParamClient::VERSION_CLIENT_COMPLETE + "p" + ParamServeur::GetServerVersion()}));
    notifCRM->SetNB(ModelPrincipal::NbMessagesCRMNonLus, 9);
    notifUGC->SetNB(ModelPastillesNotifs::NotifProfilSocial(), 0);
}

/// In pairs from the top, whichever are hidden; a last one without a neighbour stands in the middle.
void PopupSettings::RangerBoutons() {
    std::vector<Ref<BoutonSprite>> visibles;
    for (const auto& bouton : {BoutonContact, BoutonProfil, BoutonReglement, BoutonRecompenses, BoutonManageAds, BoutonDeleteAccount})
        if (bouton->Object().IsActive()) visibles.push_back(bouton);
    // The first and last buttons give the grid: the left column, its mirror on the right, and the
    // height of the rows. Both places are read before the loop, which moves these two buttons as
    // well.
    const Vec3 premier = BoutonContact->Object().LocalPosition(), dernier = BoutonDeleteAccount->Object().LocalPosition();
    // Six buttons in pairs make three rows, so two steps lie between first and last. With heights
    // 3 and -1 the step is -2, and the rows stand at 3, 1 and -1.
    const float pas = (dernier.y - premier.y) / 2;
    for (size_t i = 0; i < visibles.size(); ++i) {
        // An even index opens a row, so a last button with an even index has no neighbour. Of
        // five, the one at index 4 goes to the third row with x at 0; of six, index 5 is odd and
        // takes the right column.
        const bool seul = i + 1 == visibles.size() && i % 2 == 0;
        visibles[i]->Object().SetLocalPosition({seul ? 0 : i % 2 ? -premier.x : premier.x, premier.y + pas * float(i / 2)});
    }
}

void PopupSettings::DisplayLangues() {
    // A player may have a language that the server does not list, and wants out of it.
    const std::string code = ModelJoueur::Langue();
    const auto langue = std::ranges::find(ModelLangue::ListeLangues, code, &ModelLangue::iso2);
    // Without an entry in the list, the code itself stands in for both the flag and the name.
    if (langue == ModelLangue::ListeLangues.end()) ItemLangueActu->Init(code, code, true);
    else ItemLangueActu->Init(langue->GetDrapeau(Culture::Current().Name()), langue->nom, true);
    ItemLangueActu->action = [] { Ouvrir(typePopUps::Langue); };
}

/// The languages that the server offers. The game's texts change at once.
class PopupLangue : public Abs_PopupReglages {
    COMPONENT(PopupLangue)
public:
    PopupLangue() : Abs_PopupReglages(1) {}

private:
    void Init() override { titre->SetText(ModelTexte::GetTexte(36)); }
    void DisplayLangues() override;
    // The texts are redone in the callback, not right after the call, so that they are read once
    // the new language is in place.
    void ChangerLangue(std::string langue) { ModelLangue::SetLangueActuelle(langue, {this, &PopupLangue::OnChangeLangue}); }
    void OnChangeLangue();

    Ref<SceneObject> DrapeauxParent;
    Ref<ItemLangueSettings> ItemLangue;  ///< copied for each
    float offsetY = 1;
    float scaleLangue = 1.5f, scaleLangueChoisi = 1.45f;
    // Filled by the first DisplayLangues and reused afterwards. The map sorts by code, but the
    // places on screen follow the order of ListeLangues.
    std::map<std::string, Ref<ItemLangueSettings>> ItemsLangues;  // by code
};

DESCRIBE(PopupLangue, Abs_PopupReglages) {
    REQUIRED(DrapeauxParent);
    REQUIRED(ItemLangue);
    FIELD(offsetY);
    FIELD(scaleLangue);
    FIELD(scaleLangueChoisi);
}

void PopupLangue::DisplayLangues() {
    // This method runs at the opening and after each change of language. The items are made once,
    // and later passes only refresh which one is chosen.
    if (ItemsLangues.empty()) {
        Texte::Textes textes;
        for (const ModelLangue& langue : ModelLangue::ListeLangues) {
            auto item = Scene::Copy(ItemLangue, *DrapeauxParent);
            // The map's size before the insertion is the row number: with offsetY at 1 the items
            // stand at 0, -1, -2. The insertion must therefore stay below this line, and each code
            // must be distinct.
            item->Object().SetLocalPosition({0, -offsetY * float(ItemsLangues.size())});
            item->Object().SetActive(true);
            item->Init(langue.GetDrapeau(Culture::Current().Name()), langue.nom, false);
            // The code that the item hands to ChangerLangue when it is pressed.
            item->STR = langue.iso2;
            item->actionSTR = {this, &PopupLangue::ChangerLangue};
            ItemsLangues[langue.iso2] = item;
            textes.push_back(item->texte());
        }
        Texte::FitTextsSize(textes);
    }
    for (const auto& [code, item] : ItemsLangues) {
        const bool choisi = code == ModelJoueur::Langue();
        const float scale = choisi ? scaleLangueChoisi : scaleLangue;
        item->MajItem(choisi);
        // The base scale and the present scale are set together so that they agree. With the
        // default values the chosen language is slightly smaller, 1.45 against 1.5.
        item->SetBaseScale(scale);
        item->Object().SetLocalScale(scale);
    }
}

void PopupLangue::OnChangeLangue() {
    // Calls Init and DisplayLangues directly, not InitialiserPopup, which would overwrite
    // LangueAvant with the new language and keep CloseMe from seeing the change.
    Init();
    DisplayLangues();
    GameController::OnChangeLangue();
}
