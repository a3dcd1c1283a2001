#pragma once
#include <vector>

#include "engine/scene/Component.h"

/// Offers in rows and columns below a title.
class OffreBoutique : public Component {
    COMPONENT(OffreBoutique)
public:
    void Created() override { PositionItems(); }
    void PositionItems();

    float GetHauteur = 0;  ///< where it ends, 0 being its upper edge

private:
    float offsetX = 0.5f, offsetY = 0.5f;  ///< between columns, and between rows
    int hauteur = 1, largeur = 1;          ///< rows and columns
    float SizeY = 1.5f;                    ///< of a row
    float offsetDebut = 0.3f, offsetApresTitre = 0.3f;
    Ref<SceneObject> parentTableau, parentTitre;
    std::vector<Ref<SceneObject>> offres;  ///< row by row
};
