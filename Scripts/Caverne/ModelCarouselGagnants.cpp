#include "Scripts/Caverne/ModelCarouselGagnants.h"

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using M = ModelCarouselGagnants;

int M::StartActu = AtLoad(StartActu);
int M::Total = AtLoad(Total);
float M::PrixTotal = AtLoad(PrixTotal);
std::vector<ModelGagnantCaverne> M::Gagnants = AtLoad(Gagnants);

void M::FromPHPDatas(const Json& datas) {
    Gagnants.clear();
    if (!datas.IsObject()) return;
    StartActu = ExtensionsDico::GetInt(datas, "startActu");
    Total = ExtensionsDico::GetInt(datas, "total");
    PrixTotal = ExtensionsDico::GetFloat(datas, "prix_total");
    for (const Json& gagnant : datas["data"].Items())
        if (gagnant.IsObject()) Gagnants.push_back(ModelGagnantCaverne::FromPHPDatas(gagnant));
}
