/*
 * Shows the gift winners in a snapping scroller with a fixed pool of cards that move from page to
 * page. Init builds the pages and loading cards, then asks the model for winners. OnInfosLoaded
 * sets the real number of pages and runs OnPageChange, which asks for more near the end and lets
 * PlacerCartes hand out the cards. LastPageInt holds the page last handled, and -1 forces the next
 * pass.
 */
#include "Scripts/Caverne/DefilementCadeaux.h"

#include <algorithm>
#include <cmath>

#include "Scripts/Caverne/GagnantParentRV.h"
#include "Scripts/UI/SpriteSnapScrollControllerSteps.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/SnapScrollScaler.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(DefilementCadeaux, AsyncBehaviour) {
    METHOD(Init);
    REQUIRED(scrollerSnap);
    REQUIRED(scrollScaler);
    REQUIRED(itemGagnant);
    FIELD(posItemGagnant);
    FIELD(marges);
}

DefilementCadeaux::DefilementCadeaux() = default;
DefilementCadeaux::~DefilementCadeaux() = default;

static int NbCharges() { return int(ModelCadeauxGagnes::Gagnants.size()); }
static int NbPages() { return NbCharges() + (NbCharges() < ModelCadeauxGagnes::Total); }  // the last one may wait for its gift

void DefilementCadeaux::Init() {
    Unload();
    charge_ = std::make_unique<CouvreEcran>("loadgagnants", 0.3f, false);
    MontrerPages(2 * marges + 1);
    for (const auto& page : ItemsListe) {
        const Ref<GagnantParentRV> carte = Scene::Copy(itemGagnant, page)->Get<GagnantParentRV>();
        carte->Object().SetLocalPosition(posItemGagnant);
        carte->Object().SetActive(true);
        carte->ModeLoading();
        PouleGagnants.push_back(carte);
    }
    scrollScaler->SetItems(ItemsListe, false);
    scrollerSnap->SetPageActu(0);
    scrollerSnap->OnScrollEvent.Add({this, &DefilementCadeaux::OnPageChange});
    // Set before the request, so that an answer given at once can still clear it.
    IsLoading = true;
    ModelCadeauxGagnes::GetInfosCadeaux(0, {this, &DefilementCadeaux::OnInfosLoaded});
}

void DefilementCadeaux::Unload() {
    scrollerSnap->OnScrollEvent.Remove({this, &DefilementCadeaux::OnPageChange});
    // The cards were copied under the pages and go with them, so the pool is only cleared.
    for (const auto& page : std::exchange(ItemsListe, {}))
        if (page) Scene::Destroy(page);
    PouleGagnants.clear();
    LastPage = 0;
    LastPageInt = -1;
}

void DefilementCadeaux::Destroyed() { charge_.reset(); }

void DefilementCadeaux::MontrerPages(int nombre) {
    while (int(ItemsListe.size()) < nombre) ItemsListe.push_back(Scene::Create("Page", scrollerSnap->GetScroller()->ToScroll));
    // ItemsListe never shrinks here; with fewer winners than cards, the scroller gets just its
    // first pages.
    scrollerSnap->SetItems({ItemsListe.begin(), ItemsListe.begin() + nombre});
}

void DefilementCadeaux::OnInfosLoaded(const ModelCadeauxGagnes::Liste&) {
    charge_.reset();
    IsLoading = false;
    MontrerPages(NbPages());
    scrollScaler->SetItems(ItemsListe, true);
    // Without this, the page already in view would count as handled and its loading card would
    // stay.
    LastPageInt = -1;
    OnPageChange(LastPage);
}

void DefilementCadeaux::OnPageChange(float position) {
    LastPage = position;
    const int page = int(std::nearbyint(position));
    if (std::exchange(LastPageInt, page) == page) return;
    constexpr int AVANCE = 5;
    if (page > NbCharges() - AVANCE && NbCharges() < ModelCadeauxGagnes::Total && !IsLoading) {
        IsLoading = true;
        ModelCadeauxGagnes::GetInfosCadeaux(NbCharges() / ModelCadeauxGagnes::NbGagnantsParPage + 1, {this, &DefilementCadeaux::OnInfosLoaded});
    }
    PlacerCartes(page);
}

// Cards stay where they are wanted; the others go to the pages that have none.
void DefilementCadeaux::PlacerCartes(int page) {
    const int cartes = int(PouleGagnants.size()), pages = NbPages();
    // Near either end the range keeps the size of the pool where it can: with marges 2 and five
    // cards, page 1 takes 0 to 4, and page 10 of 12 takes 7 to 11.
    int debut = std::max(0, page - marges), fin = page < marges ? cartes - 1 : page + marges;
    if (fin > pages - 1) {
        fin = pages - 1;
        debut = std::max(0, pages - cartes);
    }
    std::vector<int> voulus;
    for (int index = debut; index <= fin; ++index) voulus.push_back(index);
    std::vector<Ref<GagnantParentRV>> libres;
    // Going from page 5 to 6 with marges 2, the cards on 4 to 7 stay and strike their index from
    // voulus; card 3 is free and goes to 8.
    for (const auto& carte : PouleGagnants)
        if (!std::erase(voulus, carte->IDAff)) libres.push_back(carte);
    for (size_t i = 0; i < libres.size(); ++i) {
        libres[i]->Object().SetActive(i < voulus.size());
        if (i < voulus.size()) {
            Montrer(*libres[i], voulus[i]);
        } else {
            libres[i]->IDAff = -1;
            libres[i]->UnloadDatas();
        }
    }
}

void DefilementCadeaux::Montrer(GagnantParentRV& carte, int index) {
    carte.Object().SetParent(ItemsListe[size_t(index)]);
    carte.Object().SetLocalPosition(posItemGagnant);
    carte.Object().SetLocalScale(1);
    const bool charge = index < NbCharges();
    // A page still waiting for its winner keeps -1, so its card counts as free and can be filled
    // at a later pass.
    carte.IDAff = charge ? index : -1;
    if (charge) carte.SetGagnant(ModelCadeauxGagnes::Gagnants[size_t(index)]);
    else carte.ModeLoading();
}
