/*
 * Tracks the free tokens that friends exchange with the player during the day. FromServer replaces
 * the counts and both lists; GetAmisEchanges joins them with the friends list into one object per
 * friend, whose etat() then picks the single state to show. The flags of such an object are fixed
 * when it is built, while etat() reads the limits and the player's tokens afresh.
 */
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"

#include <algorithm>

#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"
#include "Scripts/Social/ModelInfosMultibonus.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using M = ModelJetonsGratuits;
using X = ExtensionsDico;

int M::nb_recu_today = AtLoad(nb_recu_today), M::nb_envoi_today = AtLoad(nb_envoi_today);
std::set<int> M::ListeEnvoi = AtLoad(ListeEnvoi);
std::map<int, bool> M::ListeReception = AtLoad(ListeReception);

void M::FromServer(const Json& datas) {
    nb_recu_today = X::GetInt(datas, "nb_recu_today");
    nb_envoi_today = X::GetInt(datas, "nb_envoi_today");
    ListeReception.clear();
    // Each entry is a profile and a flag, where 1 means collected. Shorter entries are skipped,
    // and of two for the same profile the later one counts.
    for (const Json& recu : datas["reception"].Items())
        if (recu.Items().size() >= 2) ListeReception[TypeFromServer::GetInt(recu.At(0))] = TypeFromServer::GetInt(recu.At(1)) == 1;
    const auto envoi = X::GetListInt(datas, "envoi").value_or(std::vector<int>());
    ListeEnvoi = {envoi.begin(), envoi.end()};
}

int M::NbJetonsACollecter() {
    // Counts what waits, whatever today's limit still allows: {12: true, 15: false, 20: false}
    // gives 2. Senders who are not in the friends list count too.
    return int(std::count_if(ListeReception.begin(), ListeReception.end(), [](const auto& recu) { return !recu.second; }));
}
int M::JetonsRestantPossibles() { return ParamsJetonsGratuits::max_jetons_amis_par_jour - nb_recu_today; }
int M::JetonsEnvoiPossibles() { return ParamsJetonsGratuits::max_jetons_amis_par_jour - nb_envoi_today; }
int M::JetonsGratuitsRestantGlobal() {
    return JetonsRestantPossibles() + ModelVideoAds::JetonsRestantPossibles() + ModelClassementMondial::JetonsRestantsToday() +
           ModelInfosMultibonus::GetJetonsCollectablesToday();
}
int M::ResetDans() { return ModelJoueur::ResetFonctionsJournaliereDans(); }

std::vector<std::shared_ptr<ModelEchangeJeton>> M::GetAmisEchanges() {
    std::vector<std::shared_ptr<ModelEchangeJeton>> amis;
    for (const auto& ami : ModelAmis::liste_amis_externes) {
        auto echange = amis.emplace_back(std::make_shared<ModelEchangeJeton>(*ami));
        // Uses find, because operator[] would add the missing friend as not collected and
        // NbJetonsACollecter would then count him.
        const auto recu = ListeReception.find(ami->ugc_id);
        echange->envoye = ListeEnvoi.contains(ami->ugc_id);
        echange->recu = recu != ListeReception.end();
        echange->recolte = echange->recu && recu->second;
    }
    // Friends with equal likes keep their order from the friends list.
    std::stable_sort(amis.begin(), amis.end(), [](const auto& a, const auto& b) { return a->nbLikes > b->nbLikes; });
    return amis;
}

ModelEchangeJeton::Etat ModelEchangeJeton::etat() const {
    const bool attend = recu && !recolte, recevable = M::JetonsRestantPossibles() > 0;
    // The order of these tests decides. A token that can be collected now goes before everything,
    // even if the player has already sent his.
    if (attend && recevable && ModelJoueur::jetons < ParamsGlobal::JetonsMax) return Etat::A_RECOLTER;
    if (envoye) return Etat::ENVOYE;
    // With reception still allowed, only a full stock can have stopped the first test. A friend
    // who already got a token shows ENVOYE instead, even though his own is waiting.
    if (attend) return recevable ? Etat::RESERVE_PLEINE : Etat::RECEPTIONS_EPUISEES;
    return M::JetonsEnvoiPossibles() < 1 ? Etat::ENVOIS_EPUISES : Etat::A_ENVOYER;
}
