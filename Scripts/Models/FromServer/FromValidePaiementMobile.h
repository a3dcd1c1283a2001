#pragma once
#include <string>
#include <vector>

#include "Scripts/Actions/StatusAchat.h"
#include "Scripts/Models/ModelPrincipal.h"

/// Reads the shop's replies. What became of each kind of purchase stays here; a refusal is a good reply.
class FromValidePaiementMobile {
public:
    static RetourServeur PaseDatas(const Json& reply);

    // A purchase that the store made

    static StatusAchatOffre status_achat_offre;
    static std::string id_offre;  ///< the store's name of the product
    static int nb_jeton_livre;
    static int niv_max;  ///< the highest level that it opened
    static float last_payment_benefUSD;
    static std::string last_payment_benefCUR;  ///< the same revenue in the player's currency
    static float last_payment_benefValue;

    // Purchases with what the player holds

    static StatusAchatBouclier status_achat_bouclier;
    static StatusAchatMedaille status_achat_medailles;
    static bool EchangeJetonsOK;
    static std::vector<int> EchangeJetonsBillesRecues;  ///< by level, from the last purchase that brought balls
};
