#pragma once
class Json;

/// The cave of gifts.
class ModelCaverne {
public:
    static void FromPHPDatas(const Json& datas);
};
