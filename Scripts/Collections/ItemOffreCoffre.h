#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"

class BoutonSprite;
class ItemCoffreLingot;
class Sprite;
class SpriteRenderer;
class Text;
struct InfoOffreCle;

/// How a chest for sale is laid out.
struct PresentationOffre {
    Ref<SceneObject> parent;
    Ref<Text> titre, info;
    Ref<BoutonSprite> achat;
    Ref<ItemCoffreLingot> coffre;
};

/// A chest for sale: a row among others, or large when it is the only one.
class ItemOffreCoffre : public AsyncBehaviour {
    COMPONENT(ItemOffreCoffre)
public:
    /// ID: the number of the offer, which ONFORGER is told when the player buys it.
    void Init(const InfoOffreCle& infoOffreCle, const std::string& titre, const std::string& description, const std::string& txtBanniere,
              const Action<int>& onForger, int id, bool afficheBanniere, bool seulOffre);
    void DisplayFleche(bool active);  ///< points at the button
    void DesactiveBoutonAchat();      ///< of a row

    // Texts, for those who give all rows one size

    const Ref<Text>& GetTitre() const { return isSeul ? seul.titre : normal.titre; }
    const Ref<Text>& GetTxtCout() const;
    const Ref<Text>& GetTxtBanniere() const { return txtBanniere; }

private:
    PresentationOffre normal, seul;
    Ref<Text> txtBanniere;
    Ref<SpriteRenderer> rendererBanniere;
    std::vector<Shared<Sprite>> spritesBanniere;  ///< of the small chests, and of the largest
    Ref<SceneObject> parentBanniere, fleche;
    bool isSeul = false;
};
