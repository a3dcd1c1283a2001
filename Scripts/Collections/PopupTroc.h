#pragma once
#include <initializer_list>
#include <memory>
#include <string>
#include <utility>

#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Navigation/CouleurTextClignote.h"
#include "Scripts/PopUps/PopupCoulissant.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/Action.h"
#include "engine/core/EnumNames.h"

class BoutonSprite;
class ItemClassement;
class ItemGrilleCollection;
class ModelAmi;

/// What the pop-ups about trades share. They stand over the albums, beside the queue of pop-ups, one of each sort. One that
/// hands on to the next also hands on what is to be called at the end.
class PopupTroc : public PopupCoulissant {
    COMPONENT(PopupTroc)
public:
    enum Sorte { CREER, A_ENVOYE, ENVOYES, DEMANDE, REUSSI, NB_SORTES };
    explicit PopupTroc(Sorte sorte = CREER);

    /// INIT fills it, once it is there; it may close it at once. Nothing happens while one of this sort shows.
    static Task<> Ouvrir(Sorte sorte, Action<> onClose, Action<Ref<PopupTroc>> init);
    static void FermerPopup(Sorte sorte);  ///< the one that shows, if any; not used yet

    // What they show

    static void MontrerCarte(ItemGrilleCollection& carte, int id, int nb = 0);  ///< alone, and no button
    static void MontrerAmi(ItemClassement& place, const std::shared_ptr<ModelAmi>& ami, const Action<>& onAfficheProfil = {},
                           const Action<>& onCloseProfil = {});  ///< nobody when he is no longer known

    void Created() override;
    void Started() override;
    void Destroyed() override;

protected:
    Task<> Close();             ///< slides out, and calls _OnClose
    Task<> Relire();            ///< asks for the lists of trades again: one is not what they said
    Task<> FermerPerime();      ///< the same, and closes
    virtual void Cacher();      ///< its buttons: it goes
    virtual void Parti() {}     ///< it has slid out, and is about to call _OnClose

    // Buttons

    struct Taille {
        float repos, apparait, disparait;  ///< seconds
    };
    static const Taille CLOSE;
    static void Display(BoutonSprite& bouton, bool active, const Taille& taille);
    void PreparerClose();
    void DisplayBtnClose(const Ref<SceneObject>& place);  ///< there
    void HideBtnClose();
    /// The common button below it.
    static void ProposerCommun(int texte, const Action<>& action, CouleurTextClignote couleur);
    void ProposerFermer(int texte);  ///< the same, to close it

    // What the server answers

    void Demander(const char* overlay) { demande = std::make_unique<CouvreEcran>(overlay); }
    void Repondu() { demande.reset(); }
    /// Says why it refuses; a reason that has no text ends the session. True when it was said.
    template <class Resultat>
    static bool DireRefus(Resultat resultat, std::initializer_list<std::pair<Resultat, int>> textes, const std::string& erreur) {
        for (const auto& [refus, texte] : textes)
            if (refus == resultat) return AffichageTexte::AfficheMessageErreur(texte), true;
        ComportementErreurs::ResetGameFromError(erreur + " " + std::string(EnumName(resultat)));
        return false;
    }

    Ref<BoutonSprite> BoutonClose;  ///< some have none
    Action<> _OnClose;

private:
    struct Ouverture;

    enum class Etat { Ouvert, SeFerme, Dehors } etat = Etat::Ouvert;  ///< Dehors: what it calls at its end may open it again
    Sorte sorte;
    std::unique_ptr<CouvreEcran> demande;
};
