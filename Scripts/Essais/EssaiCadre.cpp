/*
 * Sets up the player's balances and the parameters by hand, shows the header, the footer and the
 * common button, and then offers methods that each try out one part of the frame. Created fills
 * the models, and Started makes the first calls that display them. The methods mostly change a
 * model first and then tell the display to follow. The switches among them keep their state in a
 * field, in the model or in Navigation, so that a second call undoes the first.
 */
#include <algorithm>

#include "Scripts/Essais/EssaiSession.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/InviterUnAmi.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"

/// Brings the template Essais/Cadre to life: the frame of the screen and the pop-ups, without a server.
class EssaiCadre : public AsyncBehaviour {
    COMPONENT(EssaiCadre)
public:
    void Created() override;
    void Started() override;

    void Popup(std::string kind);  ///< a kind of pop-up by its name
    void Jetons(int nb);
    void Or(int cents);
    void Fermer();  ///< the close button in place of the menu button, and back
    void Cles();
    void Titre();
    void Main();
    void Ami();
    void SetModeJetonsFull();
    void SetModeJetonsDepasse();  ///< or without a reserve again
    void TestMajCle(int typemax);

private:
    Task<> Commencer();

    std::string langue = "fr";
    int boutique = 2;
    int jetons = 12, jetonsReserve = 0, gold = 125'050;
    // Called once, 0.6 seconds after the start; what it does is set in the template.
    Event<> auDepart;
    bool cles = false, titre = false;
};

DESCRIBE(EssaiCadre, AsyncBehaviour) {
    FIELD(langue);
    FIELD(boutique);
    FIELD(jetons);
    FIELD(jetonsReserve);
    FIELD(gold);
    FIELD(auDepart);
    METHOD(Popup);
    METHOD(Jetons);
    METHOD(Or);
    METHOD(Fermer);
    METHOD(Cles);
    METHOD(Titre);
    METHOD(Main);
    METHOD(Ami);
    METHOD(SetModeJetonsFull);
    METHOD(SetModeJetonsDepasse);
    METHOD(TestMajCle);
}

// The models have to be filled here, before Started asks the header and the counters to show them.
void EssaiCadre::Created() {
    EssaiSession::ChargerTextes(langue);
    ModelPrincipal::EtatBoutique = boutique;
    ModelJoueur::DeviseSymbol = "€";
    // Gold counts in cents, as Or adds to it: 125'050 stands for 1250.50.
    ModelJoueur::jetons = jetons, ModelJoueur::jetonsReserve = jetonsReserve, ModelJoueur::gold = gold;
    // 754 is 12 * 60 + 34, so the next token is due in 12 minutes and 34 seconds.
    ModelJoueur::jeton_next = ModelPrincipal::GetTimeStamp() + 754;
    ParamsGlobal::JetonsMax = 25;
    ParamsCollections::nb_type_cles = 4;
    ModelTresor::type_cle_max = 3;
    ModelCollections::ListeCles = {{3}, {12}, {0}, {1}};
}

// The texts drawn here come from ModelTexte, which Created has loaded in the chosen language.
void EssaiCadre::Started() {
    Navigation::AfficheCompteurJetonsAuto();
    Navigation::AfficherHeader(true, false);
    Navigation::AfficherFooter(true, false, true);
    Navigation::SetActionFleche({this, &EssaiCadre::Fermer});
    ConsommableCommun::DisplayBoutonJetonPlus(true);
    ConsommableCommun::UpdateStaticTextGold(-1);
    ConsommableCommun::UpdateStaticJetonText(-1, false);
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(1587), {this, &EssaiCadre::Main}, CouleurTextClignote::Jaune, false);
    PopupManager::StopPreventPopup();
    // Not waited for: Started returns, and auDepart follows later.
    Commencer();
}

Task<> EssaiCadre::Commencer() {
    co_await AsyncDelay(0.6f);  // the frame slides in
    auDepart();
}

// The name must be one of typePopUps. A name that is not found differs from TitreTexteBouton too,
// and so ends at value() with nothing to give.
void EssaiCadre::Popup(std::string kind) {
    const auto type = EnumValue<typePopUps>(kind);
    if (type != typePopUps::TitreTexteBouton) return PopupManager::AffichePopup(type.value());
    using T = ModelTexte;
    // This kind needs its texts handed over as data, while the others are opened by their kind
    // alone.
    PopupManager::AffichePopup(std::make_shared<Data_TitreTexteBouton>(T::GetTexte(1588), T::GetTexte(1586), T::GetTexte(1587), true), true, true,
                               true);
}

// The balance grows first; the animation is told the gain, and starts from this object.
void EssaiCadre::Jetons(int nb) {
    ModelJoueur::AjouterJetons(nb);
    ConsommableCommun::AnimationGainJeton(nb, Object());
}
void EssaiCadre::Or(int cents) {
    // The model takes the whole sum at once, and the counter is given the same sum to run up.
    ModelJoueur::gold += cents;
    ConsommableCommun::StartLumieresGainGold();
    ConsommableCommun::StaticAnimIncrementeGold(cents, true, true);
}

// The same method is the action of the arrow and of the close button. The first press finds no
// close mode and switches to it, the next one finds it and brings the arrow back.
void EssaiCadre::Fermer() {
    if (Navigation::IsModeClose()) Navigation::ModeBoutonFleche(true);
    else Navigation::ModeBoutonClose({this, &EssaiCadre::Fermer}, true, true);
}
// Flips the field and passes on its new value, so the first call shows the keys and the second
// hides them.
void EssaiCadre::Cles() { Navigation::DisplayCleHeader(cles = !cles); }
void EssaiCadre::Titre() { Navigation::DisplayTexteHeader(titre = !titre, ModelTexte::GetTexte(70)); }
void EssaiCadre::Main() { MainTuto::ShowMain({}, false, false, false); }

// Each call adds one more copy at the same height; none is taken away here.
void EssaiCadre::Ami() {
    auto item = Templates::Instantiate<InviterUnAmi>("Cadre/InviterUnAmi", Object());
    item->Object().SetLocalY(-3.8f);
    item->Init(ModelTexte::GetTexte(835));
}

// Balances that the server would refuse

void EssaiCadre::SetModeJetonsFull() {
    // Read before the balance changes, as it decides the direction: 12 of 25 becomes 25, and 25
    // becomes a random number from 2 up.
    bool plein = ModelJoueur::jetons >= ParamsGlobal::JetonsMax;
    ModelJoueur::jetons = plein ? Random::Range(2, 25) : ParamsGlobal::JetonsMax;
    // Minutes times 60: the next token is due at least 300 seconds from now.
    ModelJoueur::jeton_next = ModelPrincipal::GetTimeStamp() + 60 * Random::Range(5, 10);
    ConsommableCommun::UpdateStaticJetonText(-1, false);
}
void EssaiCadre::SetModeJetonsDepasse() {
    // A reserve of 0 becomes a random one of 30 or more, and any other goes back to 0.
    ModelJoueur::jetonsReserve = ModelJoueur::jetonsReserve > 0 ? 0 : Random::Range(30, 999);
    ConsommableCommun::UpdateStaticJetonText(-1, false);
}
void EssaiCadre::TestMajCle(int typemax) {
    // Set before the header is updated, since that call is not given the new value.
    ModelTresor::type_cle_max = typemax;
    Navigation::MajCleHeader();
}
