#pragma once
#include <memory>
#include <vector>

#include "Scripts/Caverne/ModelCadeauCaverne.h"

/// The cave of gifts.
class ModelCaverne {
public:
    using Cadeaux = std::vector<std::shared_ptr<ModelCadeauCaverne>>;

    static void FromPHPDatas(const Json& datas);

    static int EtatCaverne;  ///< 0: open to the player; 2 to 4: his profile lacks something; 1 until the server tells
    static int CadeauCher;   ///< the server tells nothing of it

    static const Cadeaux& GetListeCadeaux() { return ListeCadeaux; }
    /// None, and a line in the log, for a position without a gift. Look it up again after each request: gifts are replaced.
    static std::shared_ptr<ModelCadeauCaverne> GetCadeau(int pos);
    static void MajCadeau(const ModelCadeauCaverne& cadeau);  ///< in place of the one at its position

    static bool CanCompleteEtapeCadeau();  ///< the keys are there for what a gift needs next

private:
    static Cadeaux ListeCadeaux;  ///< as they stand on the shelf
};
