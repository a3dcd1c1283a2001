#pragma once
#include <optional>
#include <string>

/// What the store says of a product, in the player's language and currency.
struct ProduitStore {
    std::string prix, titre, description, currency;
    double prix_currency = 0;
};

/// What offers for real money share.
struct OffreStore : ProduitStore {
    std::string PrixAffiche() const { return prix.empty() ? "…" : prix; }  ///< the store may not have named it yet
    int num = 0;
    std::optional<std::string> id_offre_android, id_offre_ios;
    bool isSpecial = false, isWelcome = false;
    int heureFin = 0;  ///< server time at which a timed offer ends; 0 for none

    const std::string& id_offre() const;  ///< names the product to the store
    int TempsRestant() const;             ///< seconds; 0 without an end, negative after it
    /// Unless it comes from what was recorded, the data is also recorded for offers that are read later.
    void UpdateDatas(const ProduitStore& productMetadata, bool fromInit);
    void PrixConnu();  ///< takes what the store said of the product before the offer was read

    /// Ends a timed offer at HEUREFIN; none when there is no end, or only a few seconds are left.
    template <class Offre>
    static Offre Jusqua(int heureFin, const Offre& offre) {
        if (heureFin < 1 || !offre) return {};
        offre->heureFin = heureFin;
        return offre->TempsRestant() < SECONDES_POUR_ACHETER ? Offre() : offre;
    }
    static constexpr int SECONDES_POUR_ACHETER = 6;
};
