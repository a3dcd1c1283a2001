#pragma once
class Json;

/// Cards traded between friends.
class ModelEchangeCartes {
public:
    static void FromPHPDatas(const Json& datas);
    static int NbEchangesAmi() { return 0; }  ///< trades that friends propose
};
