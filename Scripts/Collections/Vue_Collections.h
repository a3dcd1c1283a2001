#pragma once
#include <memory>
#include <vector>

#include "Scripts/Collections/ItemCleCollection.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class AnimCleOffre;
class AnimUpgradeCle;
class BulleParlerCochon;
class CacheVue;
class CochonCoinPusher;
class ItemGrilleCollection;
class ListTypeCle;
class ParentPuzzles;
class PastilleNotif;
class RetientClics;
class RetientPopups;
class SessionDeJeu;
enum class ResultatRecolterPuzzle;
enum class ResultatUpgradeCle;

/// The albums of cards and the forge, over the current view. It offers one thing at a time; SetBoutonAchat chooses which,
/// and runs after every return from something else:
///
///     a key to use, for the lock that led here
///     a full album to collect: its keys fly to the shelf
///     chests to buy, and trades
///
/// Keys and cards are delivered as the server lists them: keys by type, cards by album.
class Vue_Collections : public AsyncBehaviour {
    COMPONENT(Vue_Collections)
public:
    using Listes = ModelCollections::Listes;

    // For the views that open it

    /// ONHIDEN: it has slid out, unless a key was used. ONCLOSE: it begins to. ONSHOWVUE: the view behind shows again.
    /// FORCEUTILISATION: a fitting key must be used now.
    static void AfficherCollections(const Action<>& onAffiched = {}, const Action<>& onHiden = {}, const Action<>& onClose = {},
                                    int typeCle = -1, int modeleCle = -1, int nbBesoin = -1, bool forceUtilisation = false,
                                    const ActionUtiliserCle& onUtiliserCle = {}, const Action<>& onShowVue = {});
    static void FermerCollections(bool destroy);
    static void DestroyCollections();  ///< at once, and nobody is told
    static void OnResize();
    static void HideListeCleCollection(bool active);  ///< the shelf of keys; ACTIVE shows it

    static Ref<Vue_Collections> CollectionActu;

    // Cards that pop-ups above it have won. APRESSTACKAGE: they have left the pop-up.

    static void _AnimationGainCartesBoite(const Listes& listCle);
    static void _AnimationGainPiecesTrocReussi(const Vec3& posDepart, const Listes& listCle, float scaleCleDepart,
                                               const Action<>& apresStackage);
    static void _AnimationGainPiecesTrocDemande(const Vec3& posDepart, const Listes& listCle, float scaleCleDepart,
                                                const Action<>& apresStackage);

    void Created() override;
    void Destroyed() override;

private:
    struct Ouverture;
    static Action<> OnHiden;
    static Task<> Ouvrir(const SessionDeJeu&, Action<> onAffiched, Action<> onHiden, Action<> onClose, CleBesoin besoin,
                         bool forceUtilisation, ActionUtiliserCle onUtiliserCle, Action<> onShowVue);

    // Coming and going

    void Init(const CleBesoin& besoin, bool forceUtilisation, const ActionUtiliserCle& onUtiliserCle);
    void OnAffichedCollections();
    void GestionScale();
    void Fermer() { FermerVue(true); }
    Task<> FermerVue(bool destroy);

    void AfficherListeItemCle();
    void MajBoutonItemCleCollection();
    void DesactiveBtnItemCleCollection();
    int NbTypesVisibles() const;

    void DisplayBtn(BoutonSprite& bouton, bool active);
    void DisplayBoutons(bool achat, bool echange);
    void DisplayOverlay(bool active);
    void PasserDevant(bool devant);  ///< the hunt's panel, which covers header and footer too: while both are seen
    void DisplayEtagere(bool active);  ///< the board that the cards of a chest lie on; the keys are moved to its left end

    // What it offers

    void SetBoutonAchat(bool start);
    void ProposerAchat(bool start);
    void MontrerEchange(int texte, int nombre, void (Vue_Collections::*action)());
    void ForceUtilisationCle();
    void UtiliserCle(Ref<SceneObject> anchor, int type, int model);
    Task<> ForceRecoltePuzzle(int numPuzzle);

    void OpenTypeCle(int type, std::vector<int> listNonUpgrade);
    void OuvrirTypeCle(int type) { OpenTypeCle(type, {}); }
    void OnCloseTypeCle();
    void OnCloseTypeCleAnimUpgrade();

    // What covers it, and the way back

    void Couvrir(bool troc);
    void Decouvrir();
    void AfficherOffresCoffres();
    void OnAcheterOffresCles();
    void ResetActionsBoutique();
    void OnAfficheBoutique();
    void OnAffichedBoutique();
    void OnCloseBoutique();
    void AfficherListOffreEchange();
    void CheckTroquerPiece(int idPiece);
    void TroquerPiece(int idPiece);
    void OnClosePopUpTrocsEnvoyes();
    void RecolterTrocAccepte();
    void OnClosePopUpTrocReussi();
    void AffichePopUpTrocDemande();
    void OnClosePopUpTrocDemande();
    void OnClosePopUpTrocDemandeNormal();

    // The mascot explains

    void AfficherBulle(bool start, int index);
    Task<> OnCompleteBulle(CancelToken token);
    void CacheBulleCochon();

    // A full album gives its keys

    void ActionRecolterRecompense();
    void OnCompleterRecolterRecompense(ResultatRecolterPuzzle resultat, Listes cleRecolte);
    Task<> AbandonnerRecolte();  ///< the server has refused
    Task<> RecolterCles(Listes cles);
    void OnCompleteRecolte();

    // Keys are forged, while the server is asked

    void UpgradeCle(int type, int modele);
    void OnCompleteDemandeUpgrade(ResultatUpgradeCle resultat, Listes cleUpgrade);
    void UpgradeUneCleAttente(int type, int modele);
    Task<> UpgradeUneCleRetour(Listes cleUpgrade);
    Task<> AbandonnerForge();  ///< the server has refused
    void AfficherListeCleAnim(const Listes& cles);
    void OnCompleteUpgrade();

    // What is won flies to its place

    using VolCles = std::vector<std::vector<Ref<AnimCleOffre>>>;
    using VolCartes = std::vector<std::vector<Ref<ItemGrilleCollection>>>;
    struct DepartCles {
        std::vector<Vec3> places;
        float echelle = 1;
        bool glow = false;
        Action<int> onInitCle;
    };
    Task<VolCles> EmpilerCles(Listes cles, DepartCles depart);
    Task<std::vector<Ref<AnimCleOffre>>> EmpilerType(int type, std::vector<int> modeles, DepartCles depart);
    Task<> LivrerCles(Listes cles, VolCles vol, bool sonne);
    Task<> LivrerCle(Ref<AnimCleOffre> cle, int type, int modele, bool sonne);
    Task<> AnimationGainPiecePuzzle(Vec3 posDepart, Listes listPiece, float scaleCleDepart, Action<> apresStackage, Action<> onComplete);
    Task<> LivrerCarte(Ref<ItemGrilleCollection> carte, int album, int place);
    Task<> AnimationGainCartesOffre(Listes listPiece, Action<> onComplete);
    Task<> RetournerCarte(Ref<ItemGrilleCollection> carte, int album, int place);
    Task<> MontrerAlbum(int album, bool majPastille);
    Ref<ItemGrilleCollection> PoserCarte(int album, int place, bool showDos);
    Ref<AnimCleOffre> GetAnimCleOffre();
    Ref<ItemGrilleCollection> GetAnimItemGrille();

    // Its parts

    Ref<Text> titreHeader;
    Ref<SpriteRenderer> separationHeader, overlay, spSupportCle;
    Ref<CochonCoinPusher> cochon;
    Ref<BulleParlerCochon> BulleParler;
    Ref<SceneObject> parentPrincipale;  ///< the albums
    Ref<SceneObject> supportCle;        ///< the shelf of keys
    Ref<SceneObject> parentEtagere;     ///< the board for cards
    Ref<SceneObject> posXMaxCarteEtagere, posXMinCarteEtagere, posShowCarteBoite;  ///< where the cards of a chest lie, and turn
    std::vector<Ref<ItemCleCollection>> listeItemCles;  ///< by type
    Ref<ItemGrilleCollection> carteVolante;
    Ref<AnimCleOffre> cleVolante;
    Ref<ParentPuzzles> parentPuzzles;
    Ref<ListTypeCle> listTypeCle;
    Ref<AnimUpgradeCle> _animUpgradeCle;
    Ref<BoutonSprite> BtnAchatCle, BtnEchange;
    Ref<PastilleNotif> pastilleEchange;
    std::vector<Ref<SceneObject>> positionsAnimCle;  ///< where what flies gathers, by type of key
    float baseScaleBtnEchange = 0.24f;
    float offsetScaleAnim = 0.1f;
    std::vector<float> sizeSupportCle{3.8f, 6.3f, 9.17f, 11.8f};  ///< the shelf's width by the number of types on it
    float tpsAttenteFinDialogue = 1.5f;

    // Its state

    CleBesoin besoin;
    bool _forceUtilisation = false;
    ActionUtiliserCle OnUtiliserCle;
    bool hadHeader = false, hadFooter = false, hasEtagere = false, seFerme = false;
    std::unique_ptr<RetientPopups> retient, retientDemandes;
    std::unique_ptr<RetientClics> forge;  ///< until the server has answered
    std::unique_ptr<CacheVue> cacheVue;

    bool openTypeCleOpen = false;
    Action<> previousCloseActionTypeCle;
    bool gainRecompenseUseDirect = false;  ///< keys fly to the shelf, not into the list of a type
    std::vector<int> previousModelesUpgrade;  ///< how many there were of the type that is forged
    CancelSource tokenSourceBulle;
    int indexDialogue = 0;
    std::vector<Ref<AnimCleOffre>> _listAnimCle;
    std::vector<Ref<ItemGrilleCollection>> _listAnimItemGrille;
    int indexOrderPiece = 0;
};
