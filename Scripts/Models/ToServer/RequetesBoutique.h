#pragma once
#include <optional>
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"

// The shop. Numbers are those of the offers in the game's parameters.

/// Has the server check a purchase that the store made, and deliver it.
class PHP_Boutique_AchatOffre : public PHP_Base {
public:
    PHP_Boutique_AchatOffre() : PHP_Base(ActionsServeur::BOUTIQUE, 0) {}
    std::optional<std::string> id_offre, transaction_id, receipt;
    double montant = 0;
    std::optional<std::string> prix, devise;

protected:
    void Champs(Json& champs) const override;
};

class PHP_Boutique_GetOffres : public PHP_Base {
public:
    explicit PHP_Boutique_GetOffres(bool ouvertureBoutique)
        : PHP_Base(ActionsServeur::BOUTIQUE, 2), ouvertureBoutique(ouvertureBoutique) {}

protected:
    void Champs(Json& champs) const override { champs.Set("ouverture_boutique", int(ouvertureBoutique)); }

private:
    bool ouvertureBoutique;
};

/// An offer that is paid with what the player holds.
class PHP_Boutique_Echange : public PHP_Base {
protected:
    PHP_Boutique_Echange(int service, int id_offre, bool enPromo)
        : PHP_Base(ActionsServeur::BOUTIQUE, service), id_offre(id_offre), enPromo(enPromo) {}
    void Champs(Json& champs) const override;

private:
    int id_offre;
    bool enPromo;  ///< promotions add to it
};

class PHP_Boutique_AchatBoucliers : public PHP_Boutique_Echange {
public:
    explicit PHP_Boutique_AchatBoucliers(int id_offre) : PHP_Boutique_Echange(3, id_offre, true) {}
};

/// Balls for medals.
class PHP_Boutique_AchatMedailles : public PHP_Boutique_Echange {
public:
    explicit PHP_Boutique_AchatMedailles(int id_offre) : PHP_Boutique_Echange(4, id_offre, false) {}
};

/// Balls for tokens.
class PHP_Boutique_AchatBille : public PHP_Boutique_Echange {
public:
    explicit PHP_Boutique_AchatBille(int id_offre) : PHP_Boutique_Echange(5, id_offre, true) {}
};

/// Tells the server that the player went to the store for an offer, or came back without it.
class PHP_Boutique_ValidationPaiement : public PHP_Base {
public:
    /// The store's name of the product, the price tier of a ball offer, and the promotion or -1.
    struct Paiement {
        std::string id_offre;
        int palier_offre = 0, num_promo = -1;
    };

protected:
    PHP_Boutique_ValidationPaiement(int service, Paiement paiement)
        : PHP_Base(ActionsServeur::BOUTIQUE, service), paiement(std::move(paiement)) {}
    void Champs(Json& champs) const override {
        champs.Set("id_offre", paiement.id_offre).Set("palier_offre", paiement.palier_offre).Set("num_promo", paiement.num_promo);
    }

private:
    Paiement paiement;
};

class PHP_Boutique_StartValidationPaiement : public PHP_Boutique_ValidationPaiement {
public:
    explicit PHP_Boutique_StartValidationPaiement(Paiement p) : PHP_Boutique_ValidationPaiement(6, std::move(p)) {}
};

class PHP_Boutique_AnnulerValidationPaiement : public PHP_Boutique_ValidationPaiement {
public:
    explicit PHP_Boutique_AnnulerValidationPaiement(Paiement p) : PHP_Boutique_ValidationPaiement(7, std::move(p)) {}
};
