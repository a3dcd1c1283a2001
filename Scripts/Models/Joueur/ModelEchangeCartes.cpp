/*
 * Holds the card trades with friends in two lists, those the player sent and those he received.
 * Each trade is read from a positional list by FromPHPData, then AddEchangeJoueur turns it to the
 * player's point of view, completes the profiles from the friends list and files it. The queries
 * by state filter the player's own list, and the mole's offer is taken from ModelCollections.
 */
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"

#include <algorithm>

#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using M = ModelEchangeCartes;

M::Liste M::ListeEchangesCartesJoueur = AtLoad(ListeEchangesCartesJoueur), M::ListeEchangesCartesAmis = AtLoad(ListeEchangesCartesAmis);

void M::FromPHPDatas(const Json& datas) {
    if (!datas.IsObject()) return;
    ListeEchangesCartesJoueur.clear();
    ListeEchangesCartesAmis.clear();
    for (const Json& echange : datas["envoi"].Items()) AddEchangeJoueur(echange, true);
    for (const Json& echange : datas["reception"].Items()) AddEchangeJoueur(echange, false);
}

std::shared_ptr<M> M::FromPHPData(const Json& liste) {
    if (liste.Items().size() < 7) return nullptr;
    auto echange = std::make_shared<M>();
    echange->id = TypeFromServer::GetString(liste.At(0));
    int position = 1;
    // The order of these fields is the order of the server's values 1 to 6; position ends at 7,
    // where the profile stands.
    for (int* nombre : {&echange->no_joueur, &echange->no_joueur_ami, &echange->id_carte, &echange->nb_cartes, &echange->status,
                        &echange->id_carte_reponse})
        *nombre = TypeFromServer::GetInt(liste.At(position++));
    if (auto joueur = ModelAmi::FromUGCInfos(liste.At(position))) {
        // Just one profile comes along, and its player number tells which side it belongs to.
        if (joueur->no_joueur == echange->no_joueur) echange->info_joueur = joueur;
        if (joueur->no_joueur == echange->no_joueur_ami) echange->info_joueur_ami = joueur;
    }
    return echange;
}

bool M::AddEchangeJoueur(const Json& liste, bool cejoueur) {
    auto echange = FromPHPData(liste);
    if (!echange) return false;
    // A running trade from a friend is turned round so that no_joueur is the player: sent by 12 to
    // 7, it is kept as 7 and 12. The cards are not swapped, so id_carte is still the one that the
    // friend offers. Received trades in another state keep their sides.
    if (!cejoueur && echange->status == EN_COURS) {
        echange->status = A_REPONDRE;
        std::swap(echange->no_joueur, echange->no_joueur_ami);
        std::swap(echange->info_joueur, echange->info_joueur_ami);
    }
    // These lookups go by the numbers as they stand after the swap, so they must follow it. A
    // profile that came with the trade is kept.
    if (!echange->info_joueur_ami) echange->info_joueur_ami = ModelAmis::GetAmiFromNoJoueur(echange->no_joueur_ami);
    if (!echange->info_joueur) echange->info_joueur = ModelAmis::GetAmiFromNoJoueur(echange->no_joueur);
    if (!echange->info_joueur) return false;
    (cejoueur ? ListeEchangesCartesJoueur : ListeEchangesCartesAmis).push_back(echange);
    return true;
}

static void Retirer(M::Liste& liste, const std::string& id) {
    auto echange = std::find_if(liste.begin(), liste.end(), [&](const auto& e) { return e->id == id; });
    if (echange != liste.end()) liste.erase(echange);
}
void M::RemoveEchangeJoueur(const std::string& id) { Retirer(ListeEchangesCartesJoueur, id); }
void M::RemoveEchangeAmi(const std::string& id) { Retirer(ListeEchangesCartesAmis, id); }

// The list is new but shares its trades with ListeEchangesCartesJoueur, so a change to one shows
// in both.
M::Liste M::DuJoueur(int status) {
    Liste liste;
    for (const auto& echange : ListeEchangesCartesJoueur)
        if (echange->status == status) liste.push_back(echange);
    return liste;
}

std::pair<int, int> M::GetNumPuzzle() const { return ParamsCollections::GetInfosCartePuzzle(id_carte); }

std::optional<ModelEchangeTaupe> M::GetEchangeTaupe() {
    const auto offres = ModelCollections::GetEchangesTaupes();
    // The last place may itself be none; an earlier offer is not looked for then.
    return offres.empty() ? std::nullopt : offres.back();
}
