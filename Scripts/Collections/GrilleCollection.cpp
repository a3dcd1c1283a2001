/*
 * Lays out one album's cards in rows, sizes the album to the screen and fills the cards from the
 * player's collection. The cards are placed once, at creation. Init then stores the album number,
 * hands the callbacks to the cards and works out the scaled size; MajPuzzle reads that number, so
 * it has to come after Init.
 */
#include "Scripts/Collections/GrilleCollection.h"

#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/RecompensePuzzle.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(GrilleCollection, AsyncBehaviour) {
    REQUIRED(listItemsGrille);
    REQUIRED(posGauche);
    REQUIRED(posDroit);
    REQUIRED(recompensePuzzle);
    REQUIRED(titreGrille);
    FIELD(sizeItem);
    FIELD(offsetItem);
    FIELD(offsetItemY);
    FIELD(largeur);
    FIELD(hauteur);
    FIELD(sizeBase);
    FIELD(scaleMax);
}

void GrilleCollection::Init(int numPuzzle, const Action<Ref<ItemGrilleCollection>>& onSelect, const Action<int>& onTroquer,
                            bool ChangerMotifRecompense, bool ToScale) {
    _numPuzzle = numPuzzle;
    toScale = ToScale;
    for (const auto& carte : listItemsGrille) carte->InitAction(onSelect, onTroquer);
    recompensePuzzle->InitRecompense(numPuzzle, ChangerMotifRecompense);
    // Albums count from 0 but the player sees them from 1: album 0 is titled 1.
    titreGrille->SetText(Texte::Replace(ModelTexte::GetTexte(547), {"{num}"}, {Texte::ToSpacedString(numPuzzle + 1)}));
    GestionScale();
}

void GrilleCollection::PlacerPiece() {
    // The object's origin is the upper left corner and cards are placed by their centres. With the
    // default sizes, card 5 is in column 1 of row 1, at x 0.25 + 1 = 1.25 and y -0.53 - 0.25 =
    // -0.78.
    for (int i = 0; i < int(listItemsGrille.size()); ++i)
        listItemsGrille[i]->Object().SetLocalPosition({sizeItem / 2 + (sizeItem + offsetItem) * float(i % largeur),
                                                       -(sizeItem + offsetItemY) * float(i / largeur) - sizeItem / 2, 0});
}

void GrilleCollection::GestionScale() {
    constexpr float HAUTEUR = 5.5f;
    // A view 4 wide with the defaults gives scale 0.8, hence a width of 4.192 and a left edge at
    // -2.096. Without toScale, the object's present scale is measured instead.
    if (toScale) Object().SetLocalScale(std::min(scaleMax, ResolutionUtils::SpriteViewWidth() * scaleMax / sizeBase));
    const float s = Object().LocalScale().x;
    sizeXGrille = trueSizeGrille * s;
    sizeYGrille = HAUTEUR * s;
    posXInit = -0.5f * sizeXGrille;
    Object().SetLocalX(posXInit);
}

void GrilleCollection::MajPuzzle(bool carteGrise, bool fromTroc) {
    for (int k = 0; k < int(listItemsGrille.size()); ++k)
        listItemsGrille[k]->Init(_numPuzzle, ParamsCollections::GetIdCartePuzzle(_numPuzzle, k),
                                 ModelCollections::GetNbCartePuzzle(_numPuzzle, k), -1, false, carteGrise, fromTroc);
    recompensePuzzle->MajRecompense(_numPuzzle, false);
}

Ref<ItemGrilleCollection> GrilleCollection::GetTransformPiece(int id) const {
    for (const auto& carte : listItemsGrille)
        if (carte->id() == id) return carte;
    return {};
}
