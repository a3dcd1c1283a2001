#pragma once
#include <memory>

#include "Scripts/Boutique/Gratuit/CoinJoueurs.h"

class InviterUnAmi;
class ItemClassementAmis;
class ModelEchangeJeton;

/// The player's friends: each day one free token to and from each of them.
class CoinAmis : public CoinJoueurs {
    COMPONENT(CoinAmis)
public:
    void Init(const Hote& hote);
    void MajList();  ///< what can be done with each

private:
    void CreateList();
    void OnClickJeton(std::shared_ptr<ModelEchangeJeton> echange, Ref<ItemClassementAmis> item);
    void OnEnvoi(), OnReception();

    Ref<ItemClassementAmis> modele;
    Ref<InviterUnAmi> inviterUnAmi;

    std::vector<Ref<ItemClassementAmis>> listItemClassement;
    Ref<SceneObject> jetonDepart;  ///< of the row that was pressed
};
