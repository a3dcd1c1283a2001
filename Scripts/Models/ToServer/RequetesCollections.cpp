/*
 * Builds the two answers to a mole trade, whose identity is put together from the offer's own
 * numbers.
 */
#include "Scripts/Models/ToServer/RequetesCollections.h"

#include <fmt/format.h>

#include "Scripts/Models/Joueur/ModelCollections.h"

// Offer 4, puzzle 2, card 7 gives "4,2,7", which the base sends as id_echange.
static std::string Id(const ModelEchangeTaupe& e) { return fmt::format("{},{},{}", e.NumOffre, e.NumPuzzle, e.NumCarte); }

PHP_Collections_Echange_TaupeOui::PHP_Collections_Echange_TaupeOui(const ModelEchangeTaupe& echange, int num_carte_reponse)
    : PHP_Collections_Echange(10, Id(echange)), num_carte_reponse(num_carte_reponse) {}

PHP_Collections_Echange_TaupeNon::PHP_Collections_Echange_TaupeNon(const ModelEchangeTaupe& echange)
    : PHP_Collections_Echange(11, Id(echange)) {}
