/*
 * Keeps two running totals, what was taken and what the server has counted, and corrects the
 * player's balances by their difference.
 */
#include "Scripts/Merge/MiniJeux/Butin.h"

#include <algorithm>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Statics.h"

static Butin::Montant pris = AtLoad(pris), dits = AtLoad(dits);  // totals that only grow

static void Compter(int gold, int jetons) {
    ModelJoueur::gold += gold;
    ModelJoueur::AjouterJetons(jetons);
}

void Butin::Prendre(const Montant& gain) {
    pris = {pris.gold + gain.gold, pris.jetons + gain.jetons};
    Compter(gain.gold, gain.jetons);
}
const Butin::Montant& Butin::Pris() { return pris; }
void Butin::Oublier() { dits = pris; }

// With 50 taken and 30 told, 20 comes off here, and the destructor puts 20 on top of the reply's
// balance.
Butin::Reponse::Reponse() { Compter(dits.gold - pris.gold, dits.jetons - pris.jetons); }
Butin::Reponse::~Reponse() { Compter(pris.gold - dits.gold, pris.jetons - dits.jetons); }

void Butin::Dire(const Montant& total) {
    const Montant avant = dits;
    // max keeps a late, lower total from undoing a newer one.
    dits = {std::max(dits.gold, total.gold), std::max(dits.jetons, total.jetons)};
    // Meant for the life of a Reponse: if the told total goes from 30 to 50, the 20 added here is
    // what the destructor no longer adds.
    Compter(dits.gold - avant.gold, dits.jetons - avant.jetons);
}
