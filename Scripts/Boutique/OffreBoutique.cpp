/*
 * Lays out a title and below it a grid of offers, filled row by row and centred. GetHauteur serves
 * as the running local y, from which each part's height is subtracted in turn.
 */
#include "Scripts/Boutique/OffreBoutique.h"

#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(OffreBoutique, Component) {
    FIELD(offsetX);
    FIELD(offsetY);
    FIELD(hauteur);
    FIELD(largeur);
    FIELD(SizeY);
    FIELD(offsetDebut);
    FIELD(offsetApresTitre);
    REQUIRED(parentTableau);
    REQUIRED(parentTitre);
    REQUIRED(offres);
}

void OffreBoutique::PositionItems() {
    constexpr float TITRE = 0.42f, COLONNE = 1;
    GetHauteur = -offsetDebut;
    parentTitre->SetLocalY(GetHauteur);
    GetHauteur -= offsetApresTitre + TITRE;
    const float echelle = parentTableau->LocalScale().x;
    // The test of LARGEUR keeps the division below from running on 0.
    for (size_t i = 0; i < offres.size() && largeur > 0; ++i) {
        // With LARGEUR 2, item 3 goes to row 1, column 1.
        const auto rang = float(i / size_t(largeur)), colonne = float(i % size_t(largeur));
        offres[i]->SetLocalPosition({(offsetX + COLONNE) * colonne + COLONNE / 2, -(SizeY + offsetY) * rang - SizeY / 2, 0});
    }
    parentTableau->SetLocalPosition({-echelle * (float(largeur) * COLONNE + offsetX * float(largeur - 1)) / 2, GetHauteur, 0});
    // Counts the HAUTEUR rows set on the component, not those that the offers fill.
    GetHauteur -= echelle * (SizeY * float(hauteur) + offsetY * float(hauteur - 1));
}
