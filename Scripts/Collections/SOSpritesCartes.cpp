/*
 * Answers which picture or text material a card or chest uses, by plain lookups in lists filled
 * from the asset's data. The getters that index a list go through GetOrEmpty, so an index without
 * an entry yields an empty value instead of a read outside the list. Two of them add a fallback of
 * their own for the text material.
 */
#include "Scripts/Collections/SOSpritesCartes.h"

#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/data/Describe.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

DESCRIBE(SOSpritesCartes, Asset) {
    REQUIRED(FondsCartes);
    REQUIRED(DosCartes);
    REQUIRED(SilhouettesCartes);
    REQUIRED(Emblemes);
    REQUIRED(FondsCartesBiais);
    REQUIRED(fondCarteGrise);
    FIELD(materialCartes);
    REQUIRED(materialTextesCartes);
    REQUIRED(materialTextesGrise);
    REQUIRED(materialTextesVide);
    REQUIRED(boitesFermee);
    REQUIRED(boitesOuverte);
    REQUIRED(boitesOuverteFond);
}

using SO = SOSpritesCartes;
using Lists = ExtensionsList;

const Shared<Sprite>& SO::GetFondCarte(int type) const { return Lists::GetOrEmpty(FondsCartes, type); }
const Shared<Sprite>& SO::GetDosCarte(int type) const { return Lists::GetOrEmpty(DosCartes, type); }
const Shared<Sprite>& SO::GetSilhouetteCarte(int type) const { return Lists::GetOrEmpty(SilhouettesCartes, type); }
// Ids start at 1 and wrap around the list: with 50 emblems, id 50 takes index 49 and id 51 takes
// index 0 again. The cast to int keeps the remainder signed.
const Shared<Sprite>& SO::GetEmbleme(int id) const { return Lists::GetOrEmpty(Emblemes, (id - 1) % int(Emblemes.size())); }
const Shared<Sprite>& SO::GetFondsCartesBiais(int type) const { return Lists::GetOrEmpty(FondsCartesBiais, type); }
const Shared<Sprite>& SO::GetboitesFermee(int type) const { return Lists::GetOrEmpty(boitesFermee, type); }
const Shared<Sprite>& SO::GetboitesOuverte(int type) const { return Lists::GetOrEmpty(boitesOuverte, type); }
const Shared<Sprite>& SO::GetboitesOuverteFond(int type) const { return Lists::GetOrEmpty(boitesOuverteFond, type); }

std::string SO::GetMaterialCarte(int type) const {
    const std::string& name = Lists::GetOrEmpty(materialCartes, type);
    // Covers both a type without an entry and an entry left blank.
    return name.empty() ? "ZavEzovari SDF" : name;
}

const Shared<Material>& SO::GetMaterialTexteCarte(int type) const {
    // Tested before the lookup, because -1 stands for the grey card and is no index. Any other
    // type without a material of its own falls back to materialTextesVide.
    if (type == -1) return materialTextesGrise;
    const Shared<Material>& own = Lists::GetOrEmpty(materialTextesCartes, type);
    return own ? own : materialTextesVide;
}
