/*
 * Turns the places named by the server into offers from the parameters. Token offers are kept
 * twice, as proposed and as filtered by the player's highest level. Offers for real money are
 * stored by kind, and the getters pick from them by priority or by level.
 */
#include "Scripts/Boutique/ModelAchatBilles.h"

#include <algorithm>

#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Statics.h"

using M = ModelAchatBilles;
using P = ParamsAchatsBilles;

// Kept unfiltered, so that an offer held back for its level can appear later without a new answer
// from the server.
static std::vector<Shared<OffreJetonEnBille>> proposees = AtLoad(proposees);
std::vector<Shared<OffreJetonEnBille>> M::ListeOffres = AtLoad(ListeOffres);
Shared<OffreInstantBille> M::OffresInstantWelcome = AtLoad(OffresInstantWelcome);
Shared<OffreInstantBille> M::OffresInstantSpeciale = AtLoad(OffresInstantSpeciale);
M::Instant M::OffresInstantNormales = AtLoad(OffresInstantNormales);
std::vector<M::Instant> M::OffresInstantNiveaux = AtLoad(OffresInstantNiveaux);

// The offers at the places that the server names; places outside the parameters are skipped.
template <class Get>
static auto Choisies(const Json& places, Get get) {
    std::vector<decltype(get(0))> offres;
    for (const Json& place : places.Items())
        if (auto offre = get(TypeFromServer::GetInt(place))) offres.push_back(offre);
    return offres;
}

void M::FromServer(const Json& offresEnCours) {
    proposees = Choisies(offresEnCours, &P::GetOffre);
    MajOffresPourClient();
}

void M::MajOffresPourClient() {
    ListeOffres.clear();
    // The size of nbBilles decides: with NiveauMax 2, an offer with 3 entries stays and one with 4
    // is left out.
    for (const auto& offre : proposees)
        if (int(offre->nbBilles.size()) <= ModelPusher::NiveauMax + 1) ListeOffres.push_back(offre);
}

void M::FromServerInstant(const Json& datas) {
    // A missing key gives -1, since 0 could be a real place.
    auto place = [&](const char* key) { return ExtensionsDico::GetInt(datas, key, -1); };
    OffresInstantWelcome = P::GetOffreInstantWelcome(ModelAchatJetons::HeureFinOffreWelecome, place("instant_welcome"));
    OffresInstantSpeciale = P::GetOffreInstantSpeciale(ModelAchatJetons::HeureFinOffreSpeciale, place("instant_speciale"));
    OffresInstantNormales = Choisies(datas["instant_standard"], &P::GetOffreInstantNormale);
    OffresInstantNiveaux.clear();
    for (const Json& places : datas["instant_niveaux"].Items()) {
        // The level is the position in the answer. A level without offers still adds its empty
        // list, as otherwise the later ones would slip down by one.
        int niveau = int(OffresInstantNiveaux.size());
        OffresInstantNiveaux.push_back(Choisies(places, [niveau](int num) { return P::GetOffreInstantNiv(niveau, num); }));
    }
}

bool M::AssezDeJetonsPourAchat() {
    // False when the list is empty.
    return std::any_of(ListeOffres.begin(), ListeOffres.end(),
                       [](const auto& offre) { return offre->nbJetons <= ModelJoueur::jetonsTotal(); });
}

M::Instant M::GetOffresInstant() {
    if (OffresInstantWelcome) return {OffresInstantWelcome};
    if (OffresInstantSpeciale) return {OffresInstantSpeciale};
    return OffresInstantNormales;
}

M::Instant M::GetOffresInstantNiveau(int niveau) {
    // Index and level agree, so entry 0 is stored yet not given out here: level 2 reads the third
    // list.
    return niveau < 1 ? Instant() : ExtensionsList::GetOrEmpty(OffresInstantNiveaux, niveau);
}
