/*
 * Starts flights of items, shows their amounts and chains several flights. Lancer fills in the
 * settings left open, then hands the same shared ParamFX to each item; the items call back through
 * TailleAuRepos, Pulser and Atterrir, and the last landing fires onComplete. StartFXMultiple puts
 * its own callback there to release the next flight, and StartFXMultibilles builds one flight per
 * ball level on top of it. The single instance keeps the running pulses and the last amount of
 * each kind.
 */
#include "Scripts/Effets/FXGains.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Effets/FXGain.h"
#include "Scripts/Effets/FXGainTxt.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Wait.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/tween/Tweens.h"

DESCRIBE(FXGains, Component) {}

namespace {

struct Genre {
    const char *item, *nombre;
    bool gold;  // the amount is one of gold
};
// Indexed by TypeGain, so the rows must stay in the order of its enumerators.
constexpr Genre GENRES[] = {
    {"FX/FXGain_Gold", "FX/FXGain_GoldTxt", true},          {"FX/FXGain_Bouclier", "FX/FXGain_BouclierTxt", false},
    {"FX/FXGain_Jeton", "FX/FXGain_JetonTxt", false},       {"FX/FXGain_Gold3D", "FX/FXGain_Gold3DTxt", true},
    {"FX/FXGain_Gold3D", "FX/FXGain_TirelireTxt", true},    {"FX/FXGain_Bille_1", "FX/FXGain_BilleTxt", false},
    {"FX/FXGain_Bille_2", "FX/FXGain_BilleTxt", false},     {"FX/FXGain_Bille_3", "FX/FXGain_BilleTxt", false},
    {"FX/FXGain_Bille_4", "FX/FXGain_BilleTxt", false},
};

const Genre& GenreDe(FXGains::TypeGain type) {
    // A negative number turns into a huge size_t, so this one comparison covers both ends.
    if (size_t(type) >= std::size(GENRES)) throw Failure("There is no kind of gain number " + std::to_string(int(type)));
    return GENRES[size_t(type)];
}

// Only negative values count as left open; 0 is kept as a real setting.
void ParDefaut(float& value, float usual) {
    if (value < 0) value = usual;
}

// Where up to five flights spread, for each number of them.
const std::vector<Vec2> PLACES[] = {
    {{0, 0}},
    {{-1.5f, 0}, {1.5f, 0}},
    {{-1.5f, -1.5f}, {1.5f, -1.5f}, {0, 1.5f}},
    {{-1.5f, -1.5f}, {1.5f, -1.5f}, {-1.5f, 1.5f}, {1.5f, 1.5f}},
    {{-1.5f, -1.5f}, {1.5f, -1.5f}, {-1.5f, 1.5f}, {1.5f, 1.5f}, {0, 0}},
};

Ref<FXGains> instance = AtLoad(instance);

}  // namespace

FXGains& FXGains::Instance() {
    if (!instance) instance = SingleInstance::Get<FXGains>(SingleInstance::UTILS);
    return *instance;
}

void FXGains::StartFXGain(ParamFX param) { Lancer(std::make_shared<ParamFX>(std::move(param))); }

// The defaults are written into the shared ParamFX itself, and before the items are made, because
// each item reads them from there.
void FXGains::Lancer(const Vol& vol) {
    ParamFX& param = *vol;
    const Genre& genre = GenreDe(param.type);
    ParDefaut(param.amplitude, param.decalageEcartement == Vec2() ? 1.3f : 1.25f);
    ParDefaut(param.delaiDepartMin, 0.0015f);
    ParDefaut(param.delaiDepartMax, 0.015f);
    ParDefaut(param.vitesse, 6);
    ParDefaut(param.delaiScaleFin, 0.25f);
    ParDefaut(param.scaleOnHitRatio, 1.1f);
    // Unlike the settings above, 0 also counts as left open here.
    if (param.itemStartScale <= 0) param.itemStartScale = param.to ? param.to->WorldScale().x : 1;

    if (param.showCountOnStart) AfficherNombre(param, param.from + param.decalageEcartement);
    if (param.hasFxSon) SFXManager::PlayFX(CommonSFX::GenerationItem, false, 1, false);
    for (int id = 0; id < param.nb; ++id) {
        Ref<FXGain> item = Templates::Instantiate<FXGain>(genre.item, Instance().Object());
        if (!item) return;
        item->SetSortingOrder(param.sortingLayer, param.sortingOrder);
        item->StartFX(id, vol);
    }
}

void FXGains::AfficherNombre(const ParamFX& param, const Vec3& ou) {
    if (param.cnt <= 0) return;
    const Genre& genre = GenreDe(param.type);
    Ref<FXGainTxt> nombre = Templates::Instantiate<FXGainTxt>(genre.nombre, Instance().Object());
    if (!nombre) return;
    nombre->SetSortingOrderAndCount(param.sortingLayer, param.sortingOrder + 1, param.cnt, genre.gold, param.NbFormat);
    nombre->StartFX(ou, param.durationTextY, param.scaleTxt, param.posYText);
    constexpr float COTE_A_COTE = 1;
    // StartFX has to come first: it places the new amount, perhaps moved in from the edge, and the
    // distance is measured from there.
    Ref<FXGainTxt>& avant = Instance().nombres[param.type];
    if (avant && (avant->Object().Position() - nombre->Object().Position()).Length() < COTE_A_COTE) avant->FairePlace();
    avant = nombre;
}

void FXGains::RangerNombres() {
    // The map is emptied before the loop, so a second call finds nothing to dismiss.
    for (auto& [type, nombre] : std::exchange(Instance().nombres, {}))
        if (nombre) nombre->FairePlace();
}

void FXGains::Atterrir(ParamFX& vol, int id, const Vec3& ou) {
    if (id == 0 && vol.showCountOnHit) AfficherNombre(vol, ou);
    Guarded("an item that has landed", [&] { vol.OnStepComplete(); });
    // The count moves after the item's own callback, so the last OnStepComplete comes before
    // onComplete. As arrives only grows, equality is met once.
    if (++vol.arrives == vol.nb) vol.onComplete();
}

// Two flights that land together would otherwise take each other's pulse for the counter's size.
float FXGains::TailleAuRepos(SceneObject& cible) {
    auto& pulsations = Instance().pulsations;
    // With ended pulses gone, a target that is not listed is at rest as far as pulses go, and its
    // present scale is the answer. One that rests at 1 and is passing 1.07 is still listed and
    // gives 1.
    std::erase_if(pulsations, [](const Pulsation& p) { return !p.cible || !p.tween.IsActive(); });
    for (const Pulsation& p : pulsations)
        if (p.cible == &cible) return p.repos;
    return cible.LocalScale().x;
}

void FXGains::Pulser(SceneObject& cible, float repos, float ratio) {
    // A pulse still running would go on writing the scale over the one set next.
    Tweens::Kill(cible);
    cible.SetLocalScale(repos * ratio);
    Tween retour = Tweens::Scale(cible, repos, 0.2f).Ease(Easing::OutBack);
    Instance().pulsations.push_back({cible, repos, retour});
}

/// Flights that follow each other. Their items hold them; this only finds them again.
struct FXGains::Chaine {
    std::vector<std::weak_ptr<ParamFX>> vols;
    float delai;
    Action<int> onFxComplete;
    Action<> onCompleteAll;
};

void FXGains::StartFXMultiple(std::vector<ParamFX> listeFx, Vec2 positionDepart, float delaiEntreFx,
                              Action<int> onFxComplete, Action<> onCompleteAll) {
    // PLACES has a layout for at most five flights; those beyond are dropped.
    if (listeFx.size() > std::size(PLACES)) listeFx.resize(std::size(PLACES));
    auto chaine = std::make_shared<Chaine>(Chaine{{}, delaiEntreFx, std::move(onFxComplete), std::move(onCompleteAll)});
    std::vector<Vol> vols;
    for (size_t k = 0; k < listeFx.size(); ++k) {
        Vol vol = std::make_shared<ParamFX>(std::move(listeFx[k]));
        // Items add this to their start, so the layout is centred on from minus positionDepart. Of
        // two flights that start at (4, 2) with the same positionDepart, the first gets (-5.5, -2)
        // and spreads around (-1.5, 0).
        vol->decalageEcartement = PLACES[listeFx.size() - 1][k] - positionDepart;
        vol->waitForContinue = delaiEntreFx >= 0 && k > 0;
        // The flight's own callback is copied into siens before this assignment replaces it. It
        // runs after the chain's onFxComplete and before the next flight is released.
        vol->onComplete = {&Instance(), [chaine, k, idx = vol->idx, siens = vol->onComplete] {
            Guarded("a flight's end", [&] { chaine->onFxComplete(idx); });
            Guarded("a flight's end", [&] { siens(); });
            Instance().Enchainer(chaine, k);
        }};
        chaine->vols.push_back(vol);
        vols.push_back(std::move(vol));
    }
    // Launching waits until the chain is complete, since Enchainer compares with its size. Until
    // then this list is what keeps the flights alive.
    for (const Vol& vol : vols) Lancer(vol);
}

Task<> FXGains::Enchainer(std::shared_ptr<Chaine> chaine, size_t fini) {
    if (fini + 1 == chaine->vols.size()) {
        chaine->onCompleteAll();
        co_return;
    }
    if (chaine->delai > 0) co_await Seconds(chaine->delai);
    // The lock fails when the next flight is already over, and then there is nothing to release.
    if (Vol next = chaine->vols[fini + 1].lock()) next->waitForContinue = false;
}

void FXGains::StartFXMultibilles(const ParamMultibilles& param) {
    std::vector<ParamFX> vols;
    for (int niveau = 0; niveau < int(param.nbBilles.size()); ++niveau) {
        int nb = param.nbBilles[niveau];
        // A flight without items never reports an end, so in a chain it would hold up those after
        // it. Skipping shifts positions in the list, which is why the level travels in idx.
        if (nb <= 0) continue;
        // 80 balls of level 2 with a maximum of 50 fly as 50 items of BILLE3 and show 80. This
        // relies on the BILLE enumerators following each other.
        ParamFX vol{.idx = niveau, .type = TypeGain(int(TypeGain::BILLE1) + niveau), .nb = std::min(nb, param.maxItems),
                    .from = param.positionDepart, .itemStartScale = param.itemScale, .scaleOnHit = param.scaleOnHit,
                    .cnt = nb, .showCountOnStart = param.showCountOnStart, .showCountOnHit = param.showCountOnHit,
                    .durationTextY = param.durationTextY, .sortingLayer = param.sortingLayer,
                    .sortingOrder = param.sortingOrder};
        vol.to = niveau < int(param.positionArrivee.size()) ? param.positionArrivee[niveau] : param.positionArriveeGlobal;
        // The callback is copied because param is only a reference and the items land later.
        if (param.onStepComplete) vol.OnStepComplete = Unowned{[step = param.onStepComplete, niveau] { step(niveau); }};
        vols.push_back(std::move(vol));
    }
    StartFXMultiple(std::move(vols), param.positionDepart, param.delaiEntreFx, param.onFxComplete, param.onCompleteAll);
}
