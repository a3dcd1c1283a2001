/*
 * Sends card and treasure requests straight from buttons, with the keys and cards set in the
 * component's fields. Demander raises an overlay and builds the reply callback that lowers it
 * again; Suivre lowers it when an action returns false. The methods that act on an existing trade
 * first look it up in one of the static lists, and ask nothing when the place is outside it. The
 * buttons show while IsPlaying holds.
 */
#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Server actions on cards and on the treasure path, each by a method, without going through the screens: the buttons of
/// Essais/Actions.
class TestActionsCollectionsEtTresor : public Component {
    COMPONENT(TestActionsCollectionsEtTresor)
public:
    void Created() override { ParamServeur::SetService(service); }
    // Checked each frame, as the login and disconnection flags are static and change elsewhere.
    void FrameStep() override { boutons->SetActive(IsPlaying()); }
    static bool IsPlaying() { return GameController::IsLoginOK && !GameController::IsDeco; }  ///< the server answers

    void AfficheCollections() { Vue_Collections::AfficherCollections(); }
    void MajCollections() { ActionsCollections::MajCollections(Demander<>(false), false, false); }
    // Demander runs while the arguments are evaluated, so the overlay is already up when
    // AchatOffreCoffre starts; Suivre then gets its result and can take the overlay down.
    void AcheterOffreCoffre(int numOffre) { Suivre(ActionsCollections::AchatOffreCoffre(numOffre, Demander<ResultatAchatCle, Listes>())); }
    void UpgradeCle() { Suivre(ActionsCollections::UpgradeCle(typeCle, modele, Demander<ResultatUpgradeCle, Listes>())); }
    void CreerEchangeDeCle();
    void AnnulerEchangeDeCle(int idx);
    void AccepterEchangeDeCarte(int idx);
    void CollecterUnEchangeValide(int idx);
    void MajTresor() { ActionsTresor::MajTresor(Demander<>(false)); }
    void AvancerTresor() { ActionsTresor::UtiliserCleEtapeTresor(typeCle, modele, nbCle, Demander<ResultatAvanceTresor>(false)); }
    void AvanceCadeau(int position) { Suivre(ActionsTresor::UtiliserCleCadeau(position, typeCle, modele, nbCle, Demander<ResultatAvanceCadeau>(false))); }
    void RembourserCadeau(int position) { ActionsTresor::RembourserCadeau(position, Demander<ResultatAnnuleCadeau>(false)); }

private:
    using Listes = ActionsCollections::Listes;
    // One key for showing and hiding, so that the callback and Suivre both take down what Demander
    // put up.
    static constexpr const char* OVERLAY = "TestActionsCollectionsEtTresor";

    /// Covers the screen until the answer.
    template <class... Reponse>
    static Action<Reponse...> Demander(bool refresh = true) {
        ScreenLoader::ShowOverlay(OVERLAY, 0.3f);
        // Holds a copy of refresh and nothing of the component, so it can run after the component
        // is gone. The values of the answer are dropped, and the view is updated before the
        // overlay goes.
        return Unowned{[refresh](Reponse...) {
            if (refresh) GameController::UpdateView();
            ScreenLoader::HideOverlay(OVERLAY);
        }};
    }
    /// What is refused at once may have no answer.
    static void Suivre(bool demande) {
        if (!demande) ScreenLoader::HideOverlay(OVERLAY);
    }

    std::string service;                      ///< a development server
    Ref<SceneObject> boutons;
    // UpgradeCle sends the first two; nbCle counts just for AvancerTresor and AvanceCadeau.
    int typeCle = 0, modele = 0, nbCle = 1;   ///< which keys, and how many
    int numPuzzle = 0, numCarte = 0;          ///< which card
};

DESCRIBE(TestActionsCollectionsEtTresor, Component) {
    REQUIRED(service);
    REQUIRED(boutons);
    FIELD(typeCle);
    FIELD(modele);
    FIELD(nbCle);
    FIELD(numPuzzle);
    FIELD(numCarte);
    METHOD(AfficheCollections);
    METHOD(MajCollections);
    METHOD(AcheterOffreCoffre);
    METHOD(UpgradeCle);
    METHOD(CreerEchangeDeCle);
    METHOD(AnnulerEchangeDeCle);
    METHOD(AccepterEchangeDeCarte);
    METHOD(CollecterUnEchangeValide);
    METHOD(MajTresor);
    METHOD(AvancerTresor);
    METHOD(AvanceCadeau);
    METHOD(RembourserCadeau);
}

void TestActionsCollectionsEtTresor::CreerEchangeDeCle() {
    auto amis = ModelAmis::GetAmisJoueurs();
    // Without friends nothing is asked, and as Demander sits inside the branch no overlay appears
    // either.
    if (!amis.empty()) ActionsCollections::CreerEchange(numPuzzle, numCarte, *ExtensionsList::PickRandom(amis), Demander<ResultatCreerEchange>());
}

/// The trade at a place of a list; none outside it.
static std::shared_ptr<ModelEchangeCartes> Echange(const ModelEchangeCartes::Liste& liste, int idx) {
    // The sign is tested before the cast to size_t: in a list of three, 2 gives the last trade,
    // while -1 and 3 give nullptr.
    return idx >= 0 && idx < int(liste.size()) ? liste[size_t(idx)] : nullptr;
}

void TestActionsCollectionsEtTresor::AnnulerEchangeDeCle(int idx) {
    if (auto echange = Echange(ModelEchangeCartes::ListeEchangesCartesJoueur, idx))
        ActionsCollections::AnnulerUnEchange(*echange, Demander<ResultatAnnulerEchange, Listes>());
}
void TestActionsCollectionsEtTresor::AccepterEchangeDeCarte(int idx) {
    // The trade comes from the friends' list here, where cancelling and collecting use the
    // player's own.
    if (auto echange = Echange(ModelEchangeCartes::ListeEchangesCartesAmis, idx))
        ActionsCollections::AccepterUnEchange(*echange, numPuzzle, numCarte, Demander<ResultatAccepterEchange, Listes>());
}
void TestActionsCollectionsEtTresor::CollecterUnEchangeValide(int idx) {
    if (auto echange = Echange(ModelEchangeCartes::ListeEchangesCartesJoueur, idx))
        ActionsCollections::CollecterUnEchangeValide(*echange, Demander<ResultatRecolterEchange, Listes>());
}
