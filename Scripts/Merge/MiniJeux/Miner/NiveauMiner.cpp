/*
 * Builds a claw level's scene from its PlanMiner table, then fills it with what the server says
 * each place holds. Created makes one place per entry of the plan and SetNiveau later walks these
 * places and the server's list by the same index, so both must keep one order. That index is also
 * what items receive and what links between places refer to, except for burning gifts, whose link
 * is a group number.
 */
#include "Scripts/Merge/MiniJeux/Miner/NiveauMiner.h"

#include <fmt/format.h>

#include "Scripts/Merge/MiniJeux/Miner/AnimalMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/DragonMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/GrapinMiner.h"
#include "Scripts/Merge/MiniJeux/Miner/ParamsMiniJeu_Miner.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/text/Text.h"

DESCRIBE(NiveauMiner, AsyncBehaviour) {
    FIELD(niveau);
    REQUIRED(parentObstacles);
    FIELD(dragonMiner);
}

void NiveauMiner::Created() {
    parentObstacles->SetActive(false);
    for (const PlaceMiner& lue : PlanMiner::De(niveau).places) {
        Place place{lue, Templates::Instantiate("MiniJeux/Miner/" + lue.objet, parentObstacles), {}};
        place.bloc->SetLocalPosition({lue.x, lue.y, 0});
        place.item = place.bloc->GetInChildren<ItemMiner>(true);
        // For an obstacle taille is a picture number, but for an animal it is the width of its
        // way, which goes to SetLargeur instead.
        if (place.item && lue.obstacle && !lue.EstAnimal()) place.item->taille = int(lue.taille);
        if (auto animal = place.item.As<AnimalMiner>()) animal->SetLargeur(lue.taille);
        places.push_back(place);
    }
    // Linking waits for a second pass because a link may point to a place further down the list,
    // which Item() would not find yet.
    for (const Place& place : places) Lier(place);
}

Ref<ItemMiner> NiveauMiner::Item(int index) const {
    return index >= 0 && index < int(places.size()) ? places[size_t(index)].item : nullptr;
}

void NiveauMiner::Lier(const Place& place) {
    if (auto kdo = place.item.As<ItemMinerFlamme>(); kdo && dragonMiner) dragonMiner->AjouterKdo(place.lien, *kdo);
    Ref<ItemMiner> autre = Item(place.lien);
    if (auto glace = place.item.As<ItemMinerGlace>(), devant = autre.As<ItemMinerGlace>(); glace && devant) {
        glace->Glace()->devant = devant->Glace();
        devant->Glace()->isLastBlock = false;
    }
    if (auto dragon = place.item.As<MiniDragon>(); dragon && autre) autre->gardien = dragon;
}

bool NiveauMiner::SetNiveau(const ParamNiveauMiner& param, GrapinMiner& grapin) {
    // Checked before anything is shown, so a list that is too short leaves the scene as it was.
    // Surplus entries are ignored.
    if (param._listItemMiner.size() < places.size()) return false;
    parentObstacles->SetActive(true);
    // Little dragons get staggered delays through this running sum: with a setting of 500 ms the
    // first gets 0, the second 0.5 and the third 1 second.
    float delaiEclosion = 0;
    for (size_t i = 0; i < places.size(); ++i) Poser(places[i], param, int(i), grapin, delaiEclosion);
    if (dragonMiner) dragonMiner->InitDragon(grapin);
    AffichageGain();
    return true;
}

void NiveauMiner::Poser(Place& place, const ParamNiveauMiner& param, int index, GrapinMiner& grapin, float& delaiEclosion) {
    const ResultatMiner& info = param._listItemMiner[size_t(index)];
    place.bloc->SetActive(info._present);
    if (!place.item) return;
    if (auto dragon = place.item.As<MiniDragon>()) {
        dragon->SetObstacle(info, index, grapin, dragonMiner, delaiEclosion);
        delaiEclosion += ParamsMiner::delaiEclosionDragons();
        return;
    }
    const int type = place.EstBonus() ? -1 : 0;  // rocks and animals are no gold
    // An obstacle takes just its amount from the server's entry; the other values are fixed here.
    place.item->SetItem(place.obstacle ? ResultatMiner(type, 0, info._montant, 0, 0, 0, true, false, 0) : info, index, grapin);
    if (auto porteur = Item(place.lien).As<AnimalMiner>(); porteur && !place.obstacle && info._present) porteur->SetKdoAnimal(*place.item);
}

DESCRIBE(NiveauMinerDragon, NiveauMiner) { REQUIRED(montantDiamants); }

void NiveauMinerDragon::AffichageGain() {
    const std::vector<int>& gains = ParamsMiniJeu_Miner::NiveauEnCours.gains;
    // Stops at the shorter list, so surplus texts keep what they showed.
    for (size_t i = 0; i < gains.size() && i < montantDiamants.size(); ++i)
        montantDiamants[i]->SetText(Texte::ToTextGold(gains[i], true, 999999, true));
}

DESCRIBE(MinerDisplay, AsyncBehaviour) { REQUIRED(parentNiveau); }

Task<> MinerDisplay::ChargerNiveauAsync(int niv) {
    Ref<SceneObject> modele = co_await Templates::LoadAsync(fmt::format("MiniJeux/NiveauMiner_{}", niv));
    niveauActu = modele ? Scene::Copy(modele->Get<NiveauMiner>(), parentNiveau) : nullptr;
}
