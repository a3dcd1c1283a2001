#pragma once
class Json;

/// The cave of gifts.
class ModelCaverne {
public:
    static void FromPHPDatas(const Json& datas);
    static bool CanCompleteEtapeCadeau() { return false; }  ///< the keys are there for the next step of a gift
};
