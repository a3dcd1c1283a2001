/*
 * Holds a set of winners and the totals of all gifts, which each valid answer replaces. Get sends
 * the request, and the two text methods put the current totals into sentences when called.
 */
#include "Scripts/Caverne/ModelCarouselGagnants.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/ToServer/RequetesTresor.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"

using M = ModelCarouselGagnants;

int M::StartActu = AtLoad(StartActu);
int M::Total = AtLoad(Total);
float M::PrixTotal = AtLoad(PrixTotal);
std::vector<ModelGagnantCaverne> M::Gagnants = AtLoad(Gagnants);

void M::FromPHPDatas(const Json& datas) {
    // Emptied before the check: an answer that is no object leaves no winners, while the totals
    // keep their former values.
    Gagnants.clear();
    if (!datas.IsObject()) return;
    StartActu = ExtensionsDico::GetInt(datas, "startActu");
    Total = ExtensionsDico::GetInt(datas, "total");
    PrixTotal = ExtensionsDico::GetFloat(datas, "prix_total");
    ModelGagnantCaverne::AjouterListe(datas["data"], Gagnants);
}

void M::Get(const Action<>& onComplete) { EnvoiServeur::Envoyer(std::make_shared<PHP_Caverne_Gagnants>(), onComplete); }

std::string M::TexteTotal() {
    return Texte::Replace(ModelTexte::GetTexte(110), {"{numKdo}"}, {Texte::ToSpacedString(Total) + " " + ModelTexte::GetTexteCadeaux(Total)});
}
std::string M::TexteValeur() {
    // Without a value the text is empty, so no zero amount is shown.
    return PrixTotal > 0 ? Texte::Replace(ModelTexte::GetTexte(111), {"{nb}"}, {Texte::FormatDollar(PrixTotal, true)}) : "";
}
