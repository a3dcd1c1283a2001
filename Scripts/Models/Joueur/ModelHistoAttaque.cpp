/*
 * Merges the attacks from server replies and from the real-time channel into one history, and
 * queues the received ones that must still be shown. An attack enters both lists when it is new;
 * GetNextNotification takes it off AttaquesNew but leaves it in Attaques, and FromList uses that
 * difference to avoid showing it twice. The same history decides whom the player may attack.
 */
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"

#include <algorithm>

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Statics.h"

using M = ModelHistoAttaque;

M::Liste M::Attaques = AtLoad(Attaques), M::AttaquesNew = AtLoad(AttaquesNew);

static bool Contient(const M::Liste& liste, const HistoAttaque& atk) {
    // An attack is recognised by the other player and its time, since the same one can arrive as a
    // different object.
    return std::ranges::any_of(liste, [&](const auto& connue) { return connue->no_joueur == atk.no_joueur && connue->heure == atk.heure; });
}

void M::FromList(const Json& liste, bool add, bool login) {
    // A reply may be older than what the real-time channel brought, and than an acknowledgement that is still on its way.
    const Liste connues = login ? Liste() : Attaques, pasDites = login ? Liste() : AttaquesNew;
    // Known but no longer queued means already shown. A reply that still has recu_valide 0 for
    // such an attack must not queue it again.
    const auto dite = [&](const HistoAttaque& atk) { return Contient(connues, atk) && !Contient(pasDites, atk); };
    // A login starts afresh even with ADD, and with nothing remembered from before.
    if (!add || login) {
        Attaques.clear();
        AttaquesNew.clear();
    }
    for (const Json& infos : liste.Items()) {
        auto attaque = HistoAttaque::FromListe(infos);
        if (!attaque || Contient(Attaques, *attaque)) continue;
        Attaques.push_back(attaque);
        if (attaque->type == TypeAttaque::RECUE && (add || attaque->recu_valide == 0) && !dite(*attaque)) AttaquesNew.push_back(attaque);
    }
    // After a replacement, queued attacks that the reply lacks are put back. One that the reply
    // does contain follows its recu_valide instead.
    for (const auto& attaque : pasDites) {
        if (Contient(Attaques, *attaque)) continue;
        Attaques.push_back(attaque);
        AttaquesNew.push_back(attaque);
    }
    // The history runs from newest to oldest, the queue the other way, because GetNextNotification
    // takes from its front.
    std::stable_sort(Attaques.begin(), Attaques.end(), [](const auto& a, const auto& b) { return a->heure > b->heure; });
    std::stable_sort(AttaquesNew.begin(), AttaquesNew.end(), [](const auto& a, const auto& b) { return a->heure < b->heure; });
}

void M::FromSocketMsg(const Json& atk_infos) {
    auto attaque = HistoAttaque::FromListe(atk_infos);
    if (!attaque || attaque->type != TypeAttaque::RECUE || Contient(Attaques, *attaque)) return;
    Attaques.push_back(attaque);
    AttaquesNew.push_back(attaque);
    // Comes last, so that the attack is already queued when popups are considered.
    PopupsInterActions::AffichePopupsIfPossible();
}

bool M::HasNotif() { return !AttaquesNew.empty() && GameController::IsLoginOK; }

std::shared_ptr<HistoAttaque> M::GetNextNotification() {
    if (AttaquesNew.empty()) return nullptr;
    auto attaque = AttaquesNew.front();
    AttaquesNew.erase(AttaquesNew.begin());
    return attaque;
}

// Sent attacks less than 86400 seconds old use up the daily number; each received one adds what is
// left of its two revenges, whatever its age. If the daily number were 3, three recent attacks and
// one received with nb_vengeance 1 would leave 0 and 1, so true.
bool M::CanAttackJoueur(int idj) {
    constexpr int JOUR = 86400, VENGEANCES = 2;
    int attaques = ParamsGlobal::max_attaque_par_jour, vengeances = 0;
    for (const auto& attaque : Attaques) {
        if (attaque->no_joueur != idj) continue;
        if (attaque->type == TypeAttaque::ENVOYEE) attaques -= ModelPrincipal::GetTempsPasseFrom(attaque->heure) < JOUR;
        else if (attaque->nb_vengeance < VENGEANCES) vengeances += VENGEANCES - attaque->nb_vengeance;
    }
    return attaques > 0 || vengeances > 0;
}

M::Liste M::GetListeRevanche() {
    Liste cibles;
    for (const auto& attaque : Attaques) {
        if (attaque->type != TypeAttaque::RECUE || attaque->recu_valide != 1) continue;
        // Written into the shared entry of Attaques, and true to the moment of the call: a later
        // attack needs a new list.
        attaque->CanAttack = CanAttackJoueur(attaque->no_joueur);
        cibles.push_back(attaque);
    }
    return cibles;
}

M::Liste M::GetListeAmis() {
    Liste cibles;
    for (const auto& ami : ModelAmis::liste_amis_externes) {
        cibles.push_back(std::make_shared<HistoAttaque>(*ami));
        cibles.back()->CanAttack = CanAttackJoueur(ami->no_joueur);
    }
    return cibles;
}
