#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class BoutonSprite;
class ChasseAuTresorItemCle;
class CompteurGold;
class CompteurJetons;
class CompteurMedaille;
class Text;

/// Places what stands in the header across the width of the screen: the tokens, gold or medals, and the menu or the close
/// button. A title or the player's keys may take the place of the counters.
class HeaderNavigation : public Component {
    COMPONENT(HeaderNavigation)
public:
    void Preparer();  ///< before anything else
    void OnResize(bool anime, float delai = 0);
    void MajAfficheBoutons(bool close, bool menu, bool anime);  ///< the close button wins
    void SetAfficheCompteurJetons(bool affiche);
    void DisplayTexte(bool active, const std::string& texte = {});

    void DisplayCle(bool active);
    void MajCle();

    void InitCompteurs();  ///< the header comes
    void ResetHeader();
    float GetOffsetCompteurs() const { return _OffsetCompteurs; }  ///< not used yet
    Vec3 GetPosBouton() const;                                     ///< not used yet

    void Enabled() override { OnResize(false); }

private:
    /// One of the two buttons that share a place.
    struct Bouton {
        Ref<SceneObject> groupe;  ///< moves and scales; the button in it keeps its own effects
        Ref<BoutonSprite> btn;
        bool present = false;
        Tween deplacement, taille;
    };
    void Montrer(Bouton& bouton, Bouton& autre, bool present, bool anime, float delai);
    void Placer(SceneObject& groupe, Tween& deplacement, float x, bool anime, float delai);
    void ViderCles();

    Ref<SceneObject> GroupeJetons, GroupeGold, GroupeMedaille;
    Ref<SceneObject> GroupeScalable;  ///< above the counters
    Ref<SceneObject> parentConsommable;
    Ref<CompteurJetons> Jetons;
    Ref<CompteurGold> Gold;
    Ref<CompteurMedaille> Medailles;
    Ref<SceneObject> BoutonClose, BoutonMenu;
    Ref<BoutonSprite> BoutonCloseBtn, BoutonMenuBtn;
    Ref<Text> texteHeader;

    // Widths in units. Screens at least TAILLEMODELARGE wide have the counters in their middle; others spread everything
    // evenly, and shrink it below TAILLEMIN.

    float SizeJetons = 2.56f, SizeGold = 2.24f, SizeBouton = 0.8f;
    float TailleModeLarge = 7.5f, TailleMin = 5.8f;
    float PosModeLarge = 2, PosModeLarge1Compteur = 0;  ///< from the middle; the second without tokens
    float MaxSpacing = 0.15f;                           ///< wider gaps make the counters longer
    float MaxToAdd = 0.35f, MaxToAdd1Compteur = 0.35f;  ///< by so much at most
    float Scale1Compteur = 1.39f;

    Bouton fermer, menu;
    Tween deplacementJetons, deplacementGold, deplacementMedaille;
    bool HasCompteurJetons = true;
    float _OffsetCompteurs = 0;

    // Keys

    Ref<SceneObject> parentCles, posMinCles, posMaxCles;  ///< the row, and its ends
    float MaxEspaceCles = 0.2f, TailleItemCle = 0.6f, EspaceMaxCentrageCle = 2.6f, PosYCles = -0.05f;
    std::vector<Ref<ChasseAuTresorItemCle>> itemsCle;
};
