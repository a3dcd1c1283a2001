/*
 * Adds 60 made-up winners to the static list of ModelCarouselGagnants, then raises auDepart so
 * that listeners find the list filled. When livres is set, the same list is copied to
 * ModelCadeauxGagnes with its total, and livres is told that its data has come.
 */
#include "Scripts/Caverne/DefilementCadeaux.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "engine/data/Describe.h"
#include "engine/data/Event.h"
#include "engine/scene/Component.h"

/// Invented winners for what shows them.
class EssaiGagnants : public Component {
    COMPONENT(EssaiGagnants)
public:
    void Started() override;

private:
    Event<> auDepart;  ///< once they are there
    Ref<DefilementCadeaux> livres;  ///< which would have asked a server for them
};

DESCRIBE(EssaiGagnants, Component) {
    FIELD(auDepart);
    FIELD(livres);
}

void EssaiGagnants::Started() {
    constexpr struct {
        const char* nom;
        float prix;
    } CADEAUX[] = {{"Ours en peluche", 20}, {"Casque audio", 60}, {"Console de jeux", 350}, {"Appareil photo", 250},
                   {"Vélo de ville", 300}, {"Téléphone", 600}, {"Ordinateur portable", 900}, {"Télévision", 500}};
    const char* JOUEURS[] = {"Marguerite", "Ana", "Jean-Sébastien", "Oskar", "Lila"};
    for (int i = 0; i < 60; ++i) {
        // Eight gifts and five players go round at different paces, so a pair comes back only
        // after 40 winners. Winner 13 gets gift 5, the Téléphone, and player 3, Oskar.
        const size_t cadeau = size_t(i) % std::size(CADEAUX);
        ModelGagnantCaverne gagnant;
        gagnant.NomCadeau = CADEAUX[cadeau].nom;
        gagnant.UrlImage = "http://127.0.0.1:8123/cadeaux/" + std::to_string(cadeau + 1) + ".png";
        gagnant.Prix = CADEAUX[cadeau].prix;
        gagnant.prenomJoueur = JOUEURS[size_t(i) % std::size(JOUEURS)];
        gagnant.nomJoueur = "Dupont";
        // Each winner is 86400 seconds, one day, older than the one before, so the list runs from
        // newest to oldest.
        gagnant.dateDuGain = 1.76e9 - i * 86400.0;
        ModelCarouselGagnants::Gagnants.push_back(gagnant);
    }
    auDepart();
    if (!livres) return;
    ModelCadeauxGagnes::Gagnants = ModelCarouselGagnants::Gagnants;
    ModelCadeauxGagnes::Total = int(ModelCadeauxGagnes::Gagnants.size());
    livres->OnInfosLoaded({});
}
