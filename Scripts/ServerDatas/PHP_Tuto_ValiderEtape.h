/*
 * Sends one tutorial step as operation 1 of the TUTO action: the caller fills in the public
 * fields, and Champs copies them into the request.
 */
#pragma once
#include "Scripts/ServerDatas/PHP_Base.h"

/// Validates a step of the tutorial.
class PHP_Tuto_ValiderEtape : public PHP_Base {
public:
    PHP_Tuto_ValiderEtape() : PHP_Base(ActionsServeur::TUTO) {}

    int numSequence = 0;
    int choix = 0;  ///< the button
    std::string prenom, iso_pays;
    bool skipped = false;
    bool remonte_niveau = false;

protected:
    void Champs(Json& champs) const override {
        champs.Set("service_demande", 1).Set("sequence", numSequence).Set("choix", choix).Set("prenom", prenom);
        champs.Set("iso_pays", iso_pays).Set("skipped", int(skipped));
        // Sent only when set, whereas skipped goes out each time as 0 or 1.
        if (remonte_niveau) champs.Set("remonte_niveau", 1);
    }
};
