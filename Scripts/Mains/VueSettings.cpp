/*
 * Lets the player set the volumes and the language, and leads to the messages, the profile, the
 * legal texts, the ad consent and the deletion of the account. Started connects buttons and
 * sliders once. Init only fills in texts and flags, and runs again on UpdateVue and after a change
 * of language, so it must stay repeatable. Values chosen here go straight to the preferences or
 * the language model; the view keeps no copy.
 */
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/PopUps/SupprimerCompte.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/Slider.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/locale/Culture.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

/// The settings as a view of their own. Players reach PopupSettings instead.
class VueSettings : public Abs_vue {
    COMPONENT(VueSettings)
public:
    void Started() override;
    void UpdateVue() override;

private:
    void Init();
    void DisplayLangues();
    // Init is handed over as the callback, so the texts are read again once the change of language
    // reports back.
    void ChangerLangue(std::string langue) { ModelLangue::SetLangueActuelle(langue, {this, &VueSettings::Init}); }

    Ref<Slider> SliderMusique, SliderSFX;
    Ref<Text> TxtMusique, TxtSFX, TxtLangue, TxtFooter;
    std::vector<Ref<BoutonSprite>> Drapeaux;  ///< each object is named after a language
    Ref<SceneObject> DrapeauSelection;        ///< lies under the player's
    Ref<BoutonSprite> BoutonContact, BoutonProfil, BoutonReglement, BoutonConfidentialite, BoutonManageAds, BoutonDeleteAccount;
    bool FirstAffichageLangues = true;
};

DESCRIBE(VueSettings, Abs_vue) {
    REQUIRED(SliderMusique);
    REQUIRED(SliderSFX);
    REQUIRED(TxtMusique);
    REQUIRED(TxtSFX);
    REQUIRED(TxtLangue);
    REQUIRED(TxtFooter);
    REQUIRED(Drapeaux);
    REQUIRED(DrapeauSelection);
    REQUIRED(BoutonContact);
    REQUIRED(BoutonProfil);
    REQUIRED(BoutonReglement);
    REQUIRED(BoutonConfidentialite);
    REQUIRED(BoutonManageAds);
    REQUIRED(BoutonDeleteAccount);
}

// Without a linked account there is no profile to show, so the same button leads to the login.
static void AfficheProfil() {
    if (ModelJoueur::CompteUGC()) PopupManager::AffichePopup(std::make_shared<Data_ProfilUGC>());
    else Navigation::ChangeToLogin();
}

// The volume is stored before the sound plays, so that the player can judge the new setting by
// ear.
static void SetVolumeSFX(float vol) {
    PreferencesJoueur::SetPrefSon(vol);
    SFXManager::PlayFX(CommonSFX::Ting);
}

void VueSettings::Started() {
    Abs_vue::Started();
    Init();
    BoutonContact->action = [] { PopupManager::AffichePopup(std::make_shared<Data_Messagerie>()); };
    BoutonProfil->action = &AfficheProfil;
    BoutonReglement->action = &ComportementsPlateforme::OpenLegal;
    BoutonConfidentialite->action = &ComportementsPlateforme::OpenPrivacyPolicies;
    BoutonManageAds->action = [] { ModelVideoAds::ShowGDPRConsentForm({}); };
    BoutonDeleteAccount->action = &SupprimerCompte;
    SliderMusique->OnSlide = &PreferencesJoueur::SetPrefMusic;
    SliderSFX->OnSlide = &SetVolumeSFX;
    // The sliders start from the stored volumes; from then on the values travel the other way,
    // through OnSlide.
    SliderSFX->SetPos(PreferencesJoueur::Pref_Son());
    SliderMusique->SetPos(PreferencesJoueur::Pref_Music());
}

void VueSettings::UpdateVue() {
    Hey::LOGSTD("[VueSettings] UpdateVue");
    Init();
}

void VueSettings::Init() {
    TxtMusique->SetText(ModelTexte::GetTexte(34));
    TxtSFX->SetText(ModelTexte::GetTexte(35));
    TxtLangue->SetText(ModelTexte::GetTexte(36));
    Texte::FitTextsSize({TxtMusique, TxtSFX, TxtLangue});
    Texte::Textes textes;
    // The ids run on with the order of the list: 37 for BoutonContact, 38 for BoutonProfil, up to
    // 42 for BoutonDeleteAccount. Moving a button or adding one in the middle shifts every label
    // after it, and a seventh would take 43, the footer's text.
    int id = 37;
    for (const auto& bouton : {BoutonContact, BoutonProfil, BoutonReglement, BoutonConfidentialite, BoutonManageAds, BoutonDeleteAccount}) {
        bouton->SetText(id++);
        textes.push_back(bouton->texte());
    }
    Texte::FitTextsSize(textes);
    // Placeholders and values are matched by position, so both lists must keep the same order.
    TxtFooter->SetText(Texte::Replace(ModelTexte::GetTexte(43), {"{idj}", "{version}"},
                                      {Texte::ToSpacedString(ModelJoueur::IDJoueur), ParamClient::VERSION_CLIENT_COMPLETE}));
    DisplayLangues();
}

void VueSettings::DisplayLangues() {
    constexpr float PAS_X = 0.65f, PAS_Y = -0.55f;
    constexpr int PAR_LIGNE = 3;
    const bool americain = Culture::Current().Name() == "en-US";  // there English has the other flag
    int place = 0;
    for (const Ref<BoutonSprite>& drapeau : Drapeaux) {
        SceneObject& object = drapeau->Object();
        std::string langue = Culture("en-US").Lower(object.name);
        // On an en-US device the object named "us" stands for "en" and the one named "en" becomes
        // "xx", so two flags do not claim English; "fr" stays "fr". The tap passes on this changed
        // code, not the object's name.
        if (americain) langue = langue == "us" ? "en" : langue == "en" ? "xx" : langue;
        object.SetActive(ModelLangue::IsLangueDispo(langue));
        if (!object.IsActive()) continue;
        drapeau->STR = langue;
        drapeau->actionSTR = {this, &VueSettings::ChangerLangue};
        // Three to a row, counting only the flags that are shown: place 4 gives column 1 and row
        // 1, so x = 0.65 and y = -0.55.
        object.SetLocalPosition({PAS_X * float(place % PAR_LIGNE), PAS_Y * float(place / PAR_LIGNE)});
        ++place;
        if (langue != ModelJoueur::Langue()) continue;
        // A slide from an earlier choice may still run and would pull the marker away from its new
        // place.
        Tweens::Kill(DrapeauSelection);
        if (FirstAffichageLangues) DrapeauSelection->SetLocalPosition(object.LocalPosition());
        else Tweens::MoveLocal(*DrapeauSelection, object.LocalPosition(), 0.2f);
    }
    FirstAffichageLangues = false;
}
