#pragma once
#include <vector>

#include "Scripts/Caverne/ModelGagnantCaverne.h"
#include "engine/core/Action.h"

/// All gifts that players won, fetched page by page and kept until the first page is asked for anew.
class ModelCadeauxGagnes {
public:
    using Liste = std::vector<ModelGagnantCaverne>;

    static void FromPHPDatas(const Json& datas);  ///< what follows after the ones that are there
    static void OublierApres(int nombre);  ///< they come anew: two had been asked for the same ones
    static void ResetStatics();

    /// Pages count from 1; one below begins anew. What is missing up to its end is asked of the server.
    static void GetInfosCadeaux(int page, const Action<Liste>& OnComplete);
    static int NbPages();
    static void SetNbGagnantsParPages(int nb) { NbGagnantsParPage = nb; }

    static int Total;      ///< on the server
    static int LastCount;  ///< here
    static int NbGagnantsParPage;
    static Liste Gagnants;
};
