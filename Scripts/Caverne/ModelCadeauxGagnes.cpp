/*
 * Keeps the winners fetched so far in one growing list and serves pages out of it. GetInfosCadeaux
 * requests only what is lacking up to the end of a page, FromPHPDatas appends an answer, and the
 * page is cut from the list in the callback. List, counts and page size are static, so all users
 * share them.
 */
#include "Scripts/Caverne/ModelCadeauxGagnes.h"

#include <algorithm>

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Models/ToServer/RequetesTresor.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

using M = ModelCadeauxGagnes;

int M::Total, M::LastCount, M::NbGagnantsParPage;
M::Liste M::Gagnants;

PROGRAM_LOAD(ModelCadeauxGagnes) {
    ModelCadeauxGagnes::ResetStatics();
    StaticManager::AddResetStaticAction(&ModelCadeauxGagnes::ResetStatics);
}

void M::ResetStatics() {
    Total = LastCount = 0;
    NbGagnantsParPage = 9;
    Gagnants.clear();
}

void M::FromPHPDatas(const Json& datas) {
    if (!datas.IsObject()) {
        constexpr char ERREUR[] = "erreur de données ModelCadeauxGagnes";
        Hey::LOGError(ERREUR);
        return ComportementErreurs::ResetGameFromError(ERREUR);
    }
    Total = ExtensionsDico::GetInt(datas, "total");
    ModelGagnantCaverne::AjouterListe(datas["data"], Gagnants);
    LastCount = int(Gagnants.size());
}

// Keeps the first nombre winners; a number at or above the size changes nothing. LastCount is left
// to FromPHPDatas, which counts the list anew.
void M::OublierApres(int nombre) {
    if (nombre < int(Gagnants.size())) Gagnants.erase(Gagnants.begin() + nombre, Gagnants.end());
}

// Rounds up: 19 winners at 9 a page make 27 / 9 = 3 pages. An empty list still has one page.
int M::NbPages() { return Total < 1 || NbGagnantsParPage < 1 ? 1 : (Total + NbGagnantsParPage - 1) / NbGagnantsParPage; }

static M::Liste Page(int page) {
    // Both ends are held within the list: with 20 winners at 9 a page, page 3 runs from 18 to 20,
    // and a page beyond is empty.
    const size_t debut = std::min(size_t(page - 1) * size_t(M::NbGagnantsParPage), M::Gagnants.size());
    const size_t fin = std::min(debut + size_t(M::NbGagnantsParPage), M::Gagnants.size());
    return {M::Gagnants.begin() + long(debut), M::Gagnants.begin() + long(fin)};
}

void M::GetInfosCadeaux(int page, const Action<Liste>& OnComplete) {
    if (page < 1) {
        page = 1;
        LastCount = 0;
        Gagnants.clear();
    }
    // With 12 winners here, page 2 of 9 needs 18, so 6 are requested.
    const int manquent = page * NbGagnantsParPage - LastCount;
    if (manquent <= 0) return OnComplete(Page(page));
    EnvoiServeur::SousOverlay("getGagnants", std::make_shared<PHP_Caverne_CadeauxGagnes>(LastCount, manquent),
                              Unowned{[page, OnComplete] { OnComplete(Page(page)); }});
}
