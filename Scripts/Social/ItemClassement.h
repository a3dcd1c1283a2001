#pragma once
#include <memory>
#include <string>
#include <vector>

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
    /// The sizes that suit the texts of all rows of a list: found once, on the rows' model, as rows out of view do not exist.
    struct Tailles {
        float nom, classement, numClassement;
    };
    Tailles TaillesPour(const std::vector<std::shared_ptr<ModelAmi>>& joueurs) const;
    void SetTailles(const Tailles& tailles);
    void MajLikes();
    void DisplaySecondEncard(bool active);
    void AfficherProfilJoueur();

    void Created() override;
    void Destroyed() override { _modelAmi = {}; }

private:
    void SetNom(const std::string& nom);
    void SetNumClassement(int rang);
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
    bool hudSurPop = false;  ///< the header was above pop-ups when the profile opened
};
