#pragma once
#include <string>
#include <vector>

#include "engine/data/Asset.h"

class Material;
class Sprite;

/// The pictures of cards and of the chests that hold them. What has none is answered by none.
class SOSpritesCartes : public Asset {
    ASSET(SOSpritesCartes)
public:
    // Cards, by the type of the key that their album gives

    const Shared<Sprite>& GetFondCarte(int type) const;
    const Shared<Sprite>& GetDosCarte(int type) const;
    const Shared<Sprite>& GetSilhouetteCarte(int type) const;
    const Shared<Sprite>& GetEmbleme(int id) const;             ///< what this card shows; ids count from 1
    const Shared<Sprite>& GetFondsCartesBiais(int type) const;  ///< as it sticks out of a chest
    const Shared<Sprite>& GetFondCarteGrise() const { return fondCarteGrise; }
    std::string GetMaterialCarte(int type) const;  ///< its name, for a tag; not used yet
    const Shared<Material>& GetMaterialTexteCarte(int type) const;  ///< of its number; -1: grey, any other: of an empty card

    // Chests, by their offer

    const Shared<Sprite>& GetboitesFermee(int type) const;
    const Shared<Sprite>& GetboitesOuverte(int type) const;      ///< what stands before the cards
    const Shared<Sprite>& GetboitesOuverteFond(int type) const;  ///< and behind them

private:
    using Sprites = std::vector<Shared<Sprite>>;
    Sprites FondsCartes, DosCartes, SilhouettesCartes, Emblemes, FondsCartesBiais, boitesFermee, boitesOuverte, boitesOuverteFond;
    Shared<Sprite> fondCarteGrise;
    std::vector<std::string> materialCartes;
    std::vector<Shared<Material>> materialTextesCartes;
    Shared<Material> materialTextesGrise, materialTextesVide;
};
