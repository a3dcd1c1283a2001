#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"

/// Server actions on cards and on the treasure path, each by a method, without going through the screens. They need a
/// game that is logged in: put it on an object of the game's templates.
class TestActionsCollectionsEtTresor : public Component {
    COMPONENT(TestActionsCollectionsEtTresor)
public:
    void AfficheCollections() { Vue_Collections::AfficherCollections(); }
    void MajCollections() { ActionsCollections::MajCollections(Demander<>(false), false, false); }
    void AcheterOffreCoffre(int numOffre) { Suivre(ActionsCollections::AchatOffreCoffre(numOffre, Demander<ResultatAchatCle, Listes>())); }
    void UpgradeCle() { Suivre(ActionsCollections::UpgradeCle(typeCle, modele, Demander<ResultatUpgradeCle, Listes>())); }
    void CreerEchangeDeCle();
    void AnnulerEchangeDeCle(int idx);
    void AccepterEchangeDeCarte(int idx);
    void CollecterUnEchangeValide(int idx);
    void MajTresor() { ActionsTresor::MajTresor(Demander<>(false)); }
    void AvancerTresor(int nbCle) { ActionsTresor::UtiliserCleEtapeTresor(typeCle, modele, nbCle, Demander<ResultatAvanceTresor>(false)); }
    void AvanceCadeau(int position) { Suivre(ActionsTresor::UtiliserCleCadeau(position, typeCle, modele, 1, Demander<ResultatAvanceCadeau>(false))); }
    void RembourserCadeau(int position) { ActionsTresor::RembourserCadeau(position, Demander<ResultatAnnuleCadeau>(false)); }

private:
    using Listes = ActionsCollections::Listes;
    static constexpr const char* OVERLAY = "TestActionsCollectionsEtTresor";

    /// Covers the screen until the answer.
    template <class... Reponse>
    static Action<Reponse...> Demander(bool refresh = true) {
        ScreenLoader::ShowOverlay(OVERLAY, 0.3f);
        return Unowned{[refresh](Reponse...) {
            if (refresh) GameController::UpdateView();
            ScreenLoader::HideOverlay(OVERLAY);
        }};
    }
    /// What is refused at once may have no answer.
    static void Suivre(bool demande) {
        if (!demande) ScreenLoader::HideOverlay(OVERLAY);
    }

    int typeCle = 0, modele = 0;           ///< of a key
    int numPuzzle = 0, numCarte = 0;    ///< of a card
};

DESCRIBE(TestActionsCollectionsEtTresor, Component) {
    FIELD(typeCle);
    FIELD(modele);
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
    if (!amis.empty()) ActionsCollections::CreerEchange(numPuzzle, numCarte, *ExtensionsList::PickRandom(amis), Demander<ResultatCreerEchange>());
}

/// The trade at a place of a list; none outside it.
static std::shared_ptr<ModelEchangeCartes> Echange(const ModelEchangeCartes::Liste& liste, int idx) {
    return idx >= 0 && idx < int(liste.size()) ? liste[size_t(idx)] : nullptr;
}

void TestActionsCollectionsEtTresor::AnnulerEchangeDeCle(int idx) {
    if (auto echange = Echange(ModelEchangeCartes::ListeEchangesCartesJoueur, idx))
        ActionsCollections::AnnulerUnEchange(*echange, Demander<ResultatAnnulerEchange, Listes>());
}
void TestActionsCollectionsEtTresor::AccepterEchangeDeCarte(int idx) {
    if (auto echange = Echange(ModelEchangeCartes::ListeEchangesCartesAmis, idx))
        ActionsCollections::AccepterUnEchange(*echange, numPuzzle, numCarte, Demander<ResultatAccepterEchange, Listes>());
}
void TestActionsCollectionsEtTresor::CollecterUnEchangeValide(int idx) {
    if (auto echange = Echange(ModelEchangeCartes::ListeEchangesCartesJoueur, idx))
        ActionsCollections::CollecterUnEchangeValide(*echange, Demander<ResultatRecolterEchange, Listes>());
}
