#pragma once
#include <vector>

#include "Scripts/Collections/ItemCleCollection.h"

class ListTypeCle;
class SortingGroup;
class SRMovieClip;

/// One model of a type of key: how many there are, and how far it is to the next forging.
class ItemListTypeCle : public AsyncBehaviour {
    COMPONENT(ItemListTypeCle)
public:
    void Init(int id, int type, int modele, int nb, Ref<ListTypeCle> listener, bool anim);
    /// In use of a needed key: a tap tells ONSELECT, and the item looks as if it may be chosen or not.
    void IsSelectable(bool isSelectable, const Action<Ref<ItemListTypeCle>, bool>& onSelect);
    void AnimNewCle();
    void MajNbAnim(int nb, bool anim = false);
    void PermettreForge(bool permis);  ///< or its button is grey

    Ref<SceneObject> GetCle() const;  ///< the picture of the key
    int typeCle() const { return _type; }
    int modele() const { return _modele; }
    int nb() const { return _nb; }
    float baseScale = 1.3f;

    void Created() override;

private:
    void MajTexte();
    void MajJauge(int pourcentage, bool anim);
    bool PeutForger() const;
    void TryUpgrade();

    Ref<SpriteRenderer> Fond, Cle, Icone, SupportTrou, jaugeRemplissage;
    Ref<Text> TxtNb;
    Ref<SortingGroup> sortingGroup;
    Ref<SRMovieClip> glowAnim;
    Shared<SOSpritesCles> SoSpritesCles;
    Ref<BoutonSprite> BoutonUpgrade, BoutonSelect;
    float ScaleBoutonsOuverts = 0.2f;
    Ref<SceneObject> parentJauge, scaleJaugeMask;
    float posXTxtJauge = 0.062f;     ///< of the count, when the gauge is full
    std::vector<Vec3> posScaleCle;   ///< of the key's picture by type: x, y and its scale

    int id = 0, _type = 0, _modele = 0, _nb = 0;
    Ref<ListTypeCle> Listener;
};

/// All models of one type of key. From here keys are forged, and one of them is chosen for a lock.
class ListTypeCle : public AsyncBehaviour {
    COMPONENT(ListTypeCle)
public:
    void InitListingCle(const Action<int, int>& upgradeAction, const ActionUtiliserCle& utiliserCle);
    /// LISTNONUPGRADE: counts to show in place of the player's, from before a forging. FORCEUTILISATION: he came to use a key.
    void Init(int type, const CleBesoin& besoin, const std::vector<int>& listNonUpgrade, bool forceUtilisation,
              const Action<>& desactiveAutresBtn);
    void MajListe(const std::vector<int>& listNonUpgrade, bool anim);
    void AfficherBouton();  ///< and the line that explains

    Ref<ItemListTypeCle> GetTransformCle(int type, int modele) const;        ///< model -1 for any; none when it isn't shown
    Ref<ItemListTypeCle> GetTransformCleBesoin(int type, int modele) const;  ///< the same among those that the player has
    void UpgradeCle(int id);
    Task<> RendreForge();  ///< a key has been forged: a moment later the next one may be

private:
    void PlacerItem();
    void SelecteCleUtilisable();
    void OnSelectCle(Ref<ItemListTypeCle> item, bool isSelectable);
    void UtiliserCle();
    void Utiliser(ItemListTypeCle& item);

    Ref<SceneObject> parent;
    std::vector<Ref<ItemListTypeCle>> listTypeCle;
    Ref<Text> txtNoCleUtile;
    float sizeXItem = 0.5f, sizeYItem = 0.5f, offsetXItem = 0.5f, offsetYItem = 0.5f;
    int largeur = 3, hauteur = 3;

    Action<int, int> UpgradeCleAction;
    int _type = -1;
    CleBesoin _besoin;
    ActionUtiliserCle _utiliserCle;
    bool _forceUtilisation = false;
    bool forgePermise = true;
    Action<> _desactiveAutresBtn;
};
