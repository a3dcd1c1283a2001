/*
 * Holds the offers of balls for medals, read from the section achat_medailles. A purchase hands
 * ActionsBoutique a shared pointer to the offer, which keeps the offer alive for as long as it is
 * held.
 */
#include "Scripts/Models/Params/ParamsAchatsMedailles.h"

#include <fmt/format.h>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "engine/core/Statics.h"

std::vector<Shared<OffreMedaillesEnBilles>> ParamsAchatsMedailles::liste_offres = AtLoad(liste_offres);

SectionParams ParamsAchatsMedailles::section("achat_medailles", {{"liste_offres", liste_offres}});

void OffreMedaillesEnBilles::Acheter(const Action<bool>& onComplete) {
    ActionsBoutique::AcheterBillesAvecDesMedailles(shared_from_this(), onComplete);
}
std::string OffreMedaillesEnBilles::ToString() const { return fmt::format("[OffreMedaille:: num={}]", num); }
