#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class CarteBoutique;
class EspaceJetonsGratuit;
class SpriteScrollController;

/// The sections of the shop.
enum class TypeAchatBoutique { Neutre, Jetons, Billes, Boucliers, Promos, Medailles };

/// The shop, over the current view: a list of sections with cards. It is made anew each time it opens.
class BoutiquePermanente : public AsyncBehaviour {
    COMPONENT(BoutiquePermanente)
public:
    /// ONVUEPUSHER: opened over the home screen; what is bought then flies to its place there.
    static void AfficherBoutique(bool onVuePusher, const Action<>& onCloseBoutique, TypeAchatBoutique typeAchatBoutique,
                                 const Action<>& onAffichedBoutique);
    static void GestionScale(bool anime);
    static void FermerBoutique();  ///< as the player asks it: with hardly any balls he is asked back
    static bool IsOpen();

    void Started() override;
    void Destroyed() override;

private:
    /// What a card sells.
    struct Offre {
        std::string icone, nombre, detail, prix;
        Action<Ref<SceneObject>> acheter;  ///< with the card, from where it flies
        bool enAvant = false;
    };
    void Remplir();
    void Section(TypeAchatBoutique type, const std::string& titre, const std::vector<Offre>& offres);
    std::vector<Offre> Jetons(), Billes(), Boucliers(), Medailles();
    template <class O>
    void AcheterBilles(const O& offre, Ref<SceneObject> carte);
    void Defiler(TypeAchatBoutique type, bool anime);
    void DemanderEspaceGratuit();  ///< of whoever may enter
    void OuvrirEspaceGratuit();
    void FermerEspaceGratuit();
    void DepenserJetons();  ///< there are balls for them
    void Echelle();
    bool Retenir();  ///< the mascot asks him to stay
    void Fermer();

    Ref<SceneObject> contenu, panneau;
    Ref<SpriteScrollController> liste;
    Ref<EspaceJetonsGratuit> espaceJetonsGratuit;
    float hautVisible = 9;  ///< of the list
    float largeurCarte = 1.75f, hauteurCarte = 2.6f, hauteurTitre = 1.1f;

    struct Place {
        TypeAchatBoutique type;
        float y;
    };
    std::vector<Place> places;  ///< where each section begins
    float y = 0;
    bool onVuePusher = false, isOpen = false;
    Action<> _onCloseBoutique;
    TypeAchatBoutique demandee{};
};
