#pragma once
#include <vector>

#include "Scripts/Merge/MiniJeux/Miner/PlanMiner.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class DragonMiner;
class GrapinMiner;
class ItemMiner;
class Text;
struct ParamNiveauMiner;

/// The scene of a claw level. What stands where is in the table of PlanMiner; the server says what each place holds now.
class NiveauMiner : public AsyncBehaviour {
    COMPONENT(NiveauMiner)
public:
    /// False when the server's list has too few objects for this level.
    bool SetNiveau(const ParamNiveauMiner& niveau, GrapinMiner& grapin);
    const Ref<DragonMiner>& GetDragon() const { return dragonMiner; }  ///< only tests use it yet
    Ref<ItemMiner> Item(int index) const;

    void Created() override;

protected:
    virtual void AffichageGain() {}

private:
    struct Place : PlaceMiner {
        Ref<SceneObject> bloc;
        Ref<ItemMiner> item;  ///< none for what only stands in the way
    };
    void Lier(const Place& place);
    void Poser(Place& place, const ParamNiveauMiner& niveau, int index, GrapinMiner& grapin, float& delaiEclosion);

    int niveau = 0;
    Ref<SceneObject> parentObstacles;  ///< hidden until the level is laid out
    Ref<DragonMiner> dragonMiner;
    std::vector<Place> places;
};

/// Shows what the gifts that its dragon burns are worth.
class NiveauMinerDragon : public NiveauMiner {
    COMPONENT(NiveauMinerDragon)
protected:
    void AffichageGain() override;

private:
    std::vector<Ref<Text>> montantDiamants;
};

/// Loads the levels.
class MinerDisplay : public AsyncBehaviour {
    COMPONENT(MinerDisplay)
public:
    Task<> ChargerNiveauAsync(int niv);  ///< afterwards there is none when its template is missing
    Ref<NiveauMiner> niveauActu;

private:
    Ref<SceneObject> parentNiveau;
};
