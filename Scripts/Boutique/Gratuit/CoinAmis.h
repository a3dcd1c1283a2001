#pragma once
#include <memory>
#include <optional>

#include "Scripts/Boutique/Gratuit/CoinJoueurs.h"
#include "Scripts/Social/ItemClassementAmis.h"
#include "Scripts/UI/LignesEnVue.h"

class InviterUnAmi;
class ModelEchangeJeton;

/// The player's friends: each day one free token to and from each of them.
class CoinAmis : public CoinJoueurs {
    COMPONENT(CoinAmis)
public:
    void Init(const Hote& hote);
    void MajList();  ///< what can be done with each

    void LateStep() override;

private:
    void CreateList();
    void OnClickJeton(std::shared_ptr<ModelEchangeJeton> echange, Ref<ItemClassementAmis> item);
    void OnEnvoi(), OnReception();

    Ref<ItemClassementAmis> modele;
    Ref<InviterUnAmi> inviterUnAmi;

    LignesEnVue<ItemClassementAmis> lignes;
    std::optional<size_t> amisMontres;
    Ref<SceneObject> jetonDepart;  ///< of the row that was pressed
};
