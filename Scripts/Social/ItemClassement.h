#pragma once
#include <memory>
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/scene/Component.h"

class BoutonSprite;
class EncartGrade;
class ModelAmi;
class SOSpritesClassement;
class Sprite;
class SpriteRenderer;
class Text;

/// The row of a player in rankings, among friends, attackers and traders. A row can show another player later. What a
/// template leaves out is not shown.
class ItemClassement : public Component {
    COMPONENT(ItemClassement)
public:
    /// RANG gives it its look; ISRANKINGMONDIAL lets the player's own row stand out. The actions run when his profile
    /// opens and when it has closed.
    void Init(int rang, std::shared_ptr<ModelAmi> modelAmi, bool isRankingMondial = false, const Action<>& onAfficheProfil = {},
              const Action<>& onCloseProfil = {});
    void MajLikes();
    void DisplaySecondEncard(bool active);
    void AfficherProfilJoueur();

    const std::string& Nom() const { return _nom; }
    const Ref<Text>& TxtNom() const { return txtNom; }
    const Ref<Text>& TxtClassement() const { return txtClassement; }
    const Ref<Text>& TxtNumClassement() const { return txtNumClassement; }

    void Created() override;
    void Destroyed() override { _modelAmi = {}; }

private:
    void SetNom(const std::string& nom);
    void SetNumClassement(int rang);  ///< from 4 on, and always in the player's own row
    void ChargerInfos();
    void OnCloseProfilJoueur();

    Ref<Text> txtNom, txtClassement, txtNbLikes, txtNumClassement;  ///< CLASSEMENT: the grade's name
    Ref<SpriteRenderer> drapeau, fondItem, photoUser, contourPhoto, encardClassement;
    Shared<SOSpritesClassement> soSpritesClassement;
    Ref<SceneObject> secondEncard;
    Ref<BoutonSprite> btnProfil;
    Ref<EncartGrade> encartGrade;

    std::shared_ptr<ModelAmi> _modelAmi;
    Action<> OnAfficheProfil, OnCloseProfil;
    std::string _nom;
    bool hudSurPop = false;  ///< the header was above pop-ups when the profile opened
};
