#pragma once
#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class BulleParlerCochon;
class CacheVue;
class CarteBoutique;
class CochonCoinPusher;
class CouvreEcran;
class EspaceJetonsGratuit;
class RoundedRectMask;
class Sprite;
class SpriteRenderer;
class SpriteScrollController;
class StencilMaskGroup;
class Text;
struct ContenuCarte;
struct OffreInstantBille;
struct OffreJeton;
struct OffreJetonEnBille;
struct OffreMedaillesEnBilles;
enum class TypeSequenceDialogue;

/// The sections of the shop.
enum class TypeAchatBoutique { Neutre, Jetons, Billes, Boucliers, Promos, Medailles };

/// The shop, over the current view: a list of sections with cards, below an awning with the title of the section in view,
/// which the mascot comments. It is made anew each time it opens.
class BoutiquePermanente : public AsyncBehaviour {
    COMPONENT(BoutiquePermanente)
public:
    /// ONVUEPUSHER: opened over the home screen; what is bought then flies to its place there.
    static void AfficherBoutique(bool onVuePusher, const Action<>& onCloseBoutique, TypeAchatBoutique typeAchatBoutique,
                                 const Action<>& onAffichedBoutique);
    static void GestionScale(bool anime);
    static void FermerBoutique();  ///< as the player asks it: with hardly any balls he is asked back
    static bool IsOpen();
    static void MontrerJetons();  ///< those that it sells, when it is open

    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    using Offres = std::vector<ContenuCarte>;
    using Carte = Ref<CarteBoutique>;

    // Its sections, in BoutiquePermanente_Sections.cpp

    void Remplir();
    void Section(TypeAchatBoutique type, const std::string& titre, const Offres& offres, bool promo);
    Carte AjouterCarte(const char* modele, const ContenuCarte& offre, float x, float hauteur);
    void Promotion();
    Task<> MontrerImagePromo(Carte carte);
    Offres Jetons(), Billes(), Boucliers(), Medailles();
    void AcheterJetons(const Shared<OffreJeton>& pack, Ref<SceneObject> depart);
    template <class O>
    void AcheterBilles(const O& offre, Ref<SceneObject> carte, const Action<>& refuse);
    void Expliquer(const std::string& titre, const Shared<OffreJetonEnBille>& offre, const Shared<OffreMedaillesEnBilles>& medailles);
    void RefuserJetons();  ///< he has not enough: here are some
    void FinOffre();  ///< one has ended: the server knows what there is now

    // Where the player is in it, in BoutiquePermanente_Defilement.cpp

    void Echelle();
    void Defiler(TypeAchatBoutique type, bool anime, bool doigt = false);
    float PlaceDe(TypeAchatBoutique type) const;  ///< where the list stands when it shows this section
    Carte MeilleureOffre() const;  ///< the largest of balls that he can pay
    void Montrer(TypeAchatBoutique type);  ///< with the hand
    void SuivrePopup();
    void SuivreDefilement();
    void Commenter(TypeSequenceDialogue dialogue);
    void Dire(EtapesTuto etapes, std::string texte);
    void CommenterSection();
    Task<> Parler(EtapesTuto etapes, std::string texte, CancelToken token);
    void Taire();
    void MontrerTuto();
    void SuivreTuto(bool defile);
    Task<> RamenerTuto();
    void CacherTuto();

    // Free tokens

    void DemanderEspaceGratuit();  ///< of whoever may enter
    void OuvrirEspaceGratuit();
    void FermerEspaceGratuit();
    void DepenserJetons();  ///< there are balls for them

    void OuvrirOffresSuivantes();  ///< one pop-up after the other
    bool Retenir();  ///< the mascot asks him to stay
    void Fermer();
    void CouvrirVue(bool couvre);  ///< nothing is seen of what lies below: the view and a mini-game rest

    Ref<SceneObject> contenu, panneau, entete, pied;
    Ref<SpriteScrollController> liste;
    Ref<StencilMaskGroup> masque;
    Ref<SpriteRenderer> auvent;
    std::vector<Shared<Sprite>> sprauvent;  ///< as usual, and with a promotion
    Ref<Text> titreBanniere;
    Ref<CochonCoinPusher> cochon;
    Ref<BulleParlerCochon> bulleParler;
    Ref<RoundedRectMask> maskTuto;
    Ref<SceneObject> maskTutoTarget;
    Ref<EspaceJetonsGratuit> espaceJetonsGratuit;
    static constexpr float LARGEUR_CARTE = 1.75f, HAUTEUR_CARTE = 2.6f, HAUTEUR_CARTE_LARGE = 2.25f, HAUTEUR_TITRE = 1.15f;
    float tpsAttenteMultipleDialogue = 1.5f, tpsAttenteFinDialogue = 3, tpsNextDialogue = 6;

    struct Place {
        TypeAchatBoutique type;
        float y;  ///< where it begins
        std::string titre;
        bool promo;
        Ref<SceneObject> bandeau;  ///< its title in the list
    };
    std::vector<Place> places;
    std::vector<Carte> cartesBilles;  ///< as the offers in the model
    Ref<SceneObject> carteGratuite;
    float y = 0, hautVisible = 9;
    int sectionVue = -1;
    bool defilait = false, aCommenter = false;
    bool tire = false;  ///< the finger that is down, or was, has moved the list

    bool onVuePusher = false, isOpen = false, avaitPied = false;
    bool sousPopup = false, enteteBaisse = false;
    bool modeTuto = false, tutoMontre = false;
    Action<> _onCloseBoutique, retablirEntete;
    TypeAchatBoutique demandee{};
    CancelSource discours, retourTuto;
    std::unique_ptr<CouvreEcran> majEnCours, fermeture;
    std::unique_ptr<CacheVue> cacheVue;
    double prochaineMaj = 0;
    std::deque<std::vector<Shared<OffreInstantBille>>> OffresReview;
};
