#pragma once
#include <memory>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BoutonSprite;
class HistoAttaque;
class ItemClassement;
class SpriteRenderer;
class Text;

/// A chest on its pedestal.
class SocleCoffre : public AsyncBehaviour {
    COMPONENT(SocleCoffre)
public:
    void Init(const Action<Ref<SocleCoffre>>& onChoix);  ///< hidden
    Task<> AfficheCoffre();
    void Active(bool active);  ///< can be picked
    void AfficherFleche(bool affiche);

    Task<> AnimationGainCoffre();           ///< it was picked
    Task<> AnimNonGainCoffre(int gainGold);  ///< what would have been in it

    const Ref<SceneObject>& Coffre() const { return parentCoffreAnim; }

private:
    Task<> SautCoffre();

    Ref<BoutonSprite> btnSelection;
    Ref<SceneObject> fleches, croixNoGagne, parentCoffreAnim, parentCoffre, parentDollar, glowCoffre;
    Ref<Text> txtGold;
};

/// The victim's side of an attack: his gold, and the chests to choose from.
class InterfaceAttaque : public AsyncBehaviour {
    COMPONENT(InterfaceAttaque)
public:
    void Init();
    void UpdateProfil(const std::shared_ptr<HistoAttaque>& victime);
    Task<> AfficherProfil();
    Vec3 Avatar() const;  ///< where his photo stands, in the world

    /// As many chests as the server says; one at least.
    Task<> AffichageInterface(std::shared_ptr<HistoAttaque> infos);
    Task<Ref<SocleCoffre>> Choisir();
    /// The others open on what could have been won besides GAIN.
    Task<> OuvrirLesAutres(int gain);
    Task<> Assombrir();  ///< behind the chest that is carried off

private:
    void ChoixSocle(Ref<SocleCoffre> socle);

    Ref<ItemClassement> profil;
    Ref<Text> txtGold;
    Ref<SceneObject> parentGold, piece;  ///< a coin slides along his gold, which flashes
    Ref<SpriteRenderer> goldBlanc, overlay;
    float posXDepartPiece = 1.3f, posXFinPiece = -1.3f;
    float tpsAnimPiece = 0.4f;
    std::vector<Ref<SocleCoffre>> soclesCoffres;
    size_t nbCoffreAffiche = 0;
    Ref<SocleCoffre> socleChoisi;
    Signal choisi;
};
