/*
 * Sells offers through the device's store and has the game's server check each paid order before
 * the store gets its confirmation. A purchase runs from Acheter through Initialize, Lancer,
 * Repondu, Valider and Validee to Finir, which answers the caller. Paid orders stay in the
 * session's list until the server gives a final status. Those for which nobody waits are taken up
 * one at a time by ValidPendingPayments, which timers call again and which holds back during a
 * purchase. ResetBoutique begins a new session, and callbacks made with Ici for an earlier one
 * then do nothing.
 */
#include "Scripts/Boutique/AppStore_IAPv5.h"

#include <algorithm>
#include <vector>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/ToServer/RequetesBoutique.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/device/Purchases.h"
#include "engine/scene/Scene.h"

using M = AppStore_IAPv5;
using Outcome = PurchaseService::Outcome;

// Acheter sets it, and Finir and ResetBoutique clear it. Meanwhile a second purchase is refused
// and ValidPendingPayments does nothing.
bool M::achat_en_cours = AtLoad(achat_en_cours);

namespace {

enum { TEXTE_ECHEC = 399, TEXTE_ACCORD_ATTENDU = 402, TEXTE_PAS_VALIDE = 404, TEXTE_INDISPONIBLE = 405 };

constexpr float PAUSE = 2;            // seconds before an order is validated again; each failure doubles it
constexpr float PAUSE_MAX = 300;
constexpr int ESSAIS_A_L_ACHAT = 4;   // while the player waits; then the order stays open, and he plays on
constexpr float PATIENCE_MAGASIN = 300;
constexpr float PAUSE_MAGASIN = 30;   // before a store that did not answer is asked again

/// Paid, and not yet confirmed to the store.
struct Ouverte {
    PurchaseService::Order ordre;
    int essais = 0;
    double pasAvant = 0;
    bool tardive = false;  ///< approved while the player did something else
};

/// All that one login knows. Answers that belong to the one before find another number.
struct Session {
    int numero = 0;
    std::vector<Ouverte> ouvertes;
    bool aRetrouver = true;           ///< the store may hold orders that are not in the list
    bool validation = false;          ///< the server checks one
    bool auMagasin = false;           ///< the store has the player
    // Finir raises it, so a store's answer or a timeout that still carries the old number is known
    // to be late.
    int achat = 0;                    ///< number of the last purchase
    Action<const M::Resultat&> onPaiementComplete;
};
Session session = AtLoad(session);

// Initialize moves from Inconnu or Muet to Demande, and InitialisationComplete on to Pret or Muet.
// ValidPendingPayments asks again only from Muet; after a reset, somebody has to call Initialize.
enum class Magasin { Inconnu, Demande, Pret, Muet };
Magasin magasin = AtLoad(magasin);
std::vector<Action<bool>> onInitComplete = AtLoad(onInitComplete);
// ResetBoutique keeps these, so they can stand in when a later query gets no answer.
std::vector<PurchaseService::Product> produits = AtLoad(produits);

/// Runs only during the login in which it was made.
template <class F>
auto Ici(F suite) {
    return Unowned{[numero = session.numero, suite](const auto&... valeurs) {
        if (numero == session.numero) suite(valeurs...);
    }};
}

void PlusTard(float secondes) { SetTimeout::AddUnscaled(&M::ValidPendingPayments, secondes); }

void Ajouter(const PurchaseService::Order& ordre, bool tardive = false) {
    // The same order can arrive as the answer to a purchase, as an approval and from the search
    // for open orders. The first entry stays, with its count of attempts and its tardive flag.
    for (const Ouverte& ouverte : session.ouvertes)
        if (ouverte.ordre.id == ordre.id) return;
    session.ouvertes.push_back({.ordre = ordre, .tardive = tardive});
}

// What the store knows

void InitialisationComplete(bool success) {
    Hey::LOGSTD(success ? "[IAP] the store is ready" : "[IAP] no store");
    magasin = success ? Magasin::Pret : Magasin::Muet;
    if (success) {  // what was opened meanwhile shows no prices yet
        BoutiquePermanente::GestionScale(false);
        PopupManager::UpdateView();
    } else {
        PlusTard(PAUSE_MAGASIN);
    }
    // The list is emptied before the listeners run, so one that calls Initialize again adds to a
    // new list and not to the one being walked through.
    for (const Action<bool>& listener : std::exchange(onInitComplete, {})) listener(success);
}

void RetrouverCommandes(const Action<>& ensuite) {
    PurchaseService::Device->FindOpenOrders(Ici([ensuite](const std::optional<std::vector<PurchaseService::Order>>& ordres) {
        // No answer differs from an empty list: only the former leaves the search still to be
        // done. The continuation runs in both cases.
        session.aRetrouver = !ordres;
        if (ordres)
            for (const auto& ordre : *ordres) Ajouter(ordre);
        ensuite();
    }));
}

// The end of a purchase

void SonEtMesure() {
    using F = FromValidePaiementMobile;
    // Amount and currency must come from the same source. A value of 4.5 with EUR is sent as it
    // is; if the value is not above 0 or the currency is empty, the dollar amount goes out with
    // USD.
    const bool devise = F::last_payment_benefValue > 0 && !F::last_payment_benefCUR.empty();
    AttributionProvider::SendPurchase(devise ? F::last_payment_benefCUR : "USD", devise ? F::last_payment_benefValue : F::last_payment_benefUSD);
    SFXManager::PlayFX(CommonSFX::AchatOK);
}

void Finir(const M::Resultat& resultat) {
    if (resultat.success) SonEtMesure();
    else if (!resultat.canceled) SFXManager::PlayFX(CommonSFX::FxNegatif);
    // The state is put in order before the caller hears the result, since its callback may start
    // the next purchase at once. For the same reason the callback is taken out of the session
    // before it is called: clearing it afterwards would wipe the new one.
    M::achat_en_cours = false;
    ++session.achat;
    InactivityChecker::ResetInactiveTime();
    PlusTard(0.5f);
    std::exchange(session.onPaiementComplete, {})(resultat);
}

M::Resultat Echec(const std::string& produit, int texte, bool validatedByServer = false) {
    return {.productId = produit, .errorMessage = texte ? ModelTexte::GetTexte(texte) : "", .validatedByServer = validatedByServer};
}

/// What nobody waited for comes out below a run's banner or a pop-up, which may stand in the middle of the screen.
constexpr Vec3 ARRIVEE{0, -4.3f, 0};

void MontrerJetons(int nombre) {
    const Ref<SceneObject> depart = Scene::Create("Jetons livres");
    depart->SetPosition(ARRIVEE);
    ConsommableCommun::AnimationGainJeton(nombre, depart, Unowned{[depart] {
        if (depart) Scene::Destroy(depart);
        GameController::UpdateViewApresAchat(true);
    }});
}

/// What was delivered beside what the player does comes as a reward does; before the home screen stands it is simply there.
void MontrerLivraison() {
    const std::vector<int> billes = FromValidePaiementMobile::EchangeJetonsBillesRecues;
    // The level is set back to 0 as it is read, so one unlocking is not shown again with the next
    // delivery.
    if (const int niveau = std::exchange(FromValidePaiementMobile::niv_max, 0); niveau > 0) Vue_CoinPusher::ForceDeblocageNiveaux(niveau);
    if (GameController::FirstViewReady && !billes.empty()) return Vue_CoinPusher::FxGainBilles(billes, ARRIVEE);
    Vue_CoinPusher::StaticMontrerSoldes(0, billes);
    GameController::UpdateViewApresAchat(true);
}

// The game's server checks an order, for the player who waits (NEUF) or beside what he does

void Valider(const PurchaseService::Order& ordre, bool neuf);

void Reporter(Ouverte ouverte, bool neuf) {
    // With 0, 1 and 2 earlier attempts the pause is 2, 4 and 8 seconds; the ninth failure would
    // give 512 and is held to 300. Limiting the shift to 10 keeps it from overflowing. This time
    // binds only ValidPendingPayments: for a waiting player the order is sent again every 2
    // seconds, and the fourth failure ends his wait.
    ouverte.pasAvant = Time::UnscaledNow() + std::min(PAUSE * float(1 << std::min(ouverte.essais, 10)), PAUSE_MAX);
    ++ouverte.essais;
    session.ouvertes.push_back(ouverte);  // the others come first
    if (!neuf) PlusTard(PAUSE);
    else if (ouverte.essais >= ESSAIS_A_L_ACHAT) Finir(Echec(ouverte.ordre.product, TEXTE_PAS_VALIDE, true));
    else SetTimeout::AddUnscaled(Ici([ordre = ouverte.ordre] { Valider(ordre, true); }), PAUSE);
}

void Validee(const std::string& id, bool neuf, StatusAchatOffre status) {
    using enum StatusAchatOffre;
    session.validation = false;
    auto place = std::find_if(session.ouvertes.begin(), session.ouvertes.end(), [&](const Ouverte& o) { return o.ordre.id == id; });
    if (place == session.ouvertes.end()) return;
    // Copied, because erasing the entry invalidates the iterator.
    const Ouverte ouverte = *place;
    session.ouvertes.erase(place);

    Hey::LOGSTD("[IAP] order of " + ouverte.ordre.product + ": status " + std::to_string(int(status)));
    if (status == must_retry) return Reporter(ouverte, neuf);
    // For a waiting player the count is set to 4, so Reporter raises it to 5 and ends the purchase
    // without another attempt; the order stays in the list for later. In the background this
    // status is treated like must_retry.
    if (status == erreur_validation) return Reporter({ouverte.ordre, neuf ? ESSAIS_A_L_ACHAT : ouverte.essais, 0, ouverte.tardive}, neuf);
    // Only final statuses get here, refusals included. Confirming before the two returns above
    // would close an order that the server has yet to settle.
    PurchaseService::Device->Confirm(id);
    if (neuf) {
        const bool refusee = status != success && status != deja_livre;
        M::Resultat resultat = Echec(ouverte.ordre.product, refusee ? TEXTE_ECHEC : 0, true);
        resultat.success = status == success;
        resultat.canceled = status == cancelled;
        return Finir(resultat);
    }
    if (status == success) SonEtMesure();
    if (status == success && ouverte.tardive && FromValidePaiementMobile::nb_jeton_livre > 0) MontrerJetons(FromValidePaiementMobile::nb_jeton_livre);
    else if (status == success || status == deja_livre) MontrerLivraison();
    PlusTard(PAUSE);
}

void Valider(const PurchaseService::Order& ordre, bool neuf) {
    // Validee clears this. Until then ValidPendingPayments sends nothing, which matters because
    // the answer is read from static fields that a second one would share.
    session.validation = true;
    auto request = std::make_shared<PHP_Boutique_AchatOffre>();
    request->id_offre = ordre.product, request->transaction_id = ordre.id, request->receipt = ordre.receipt;
    for (const auto& produit : produits)
        if (produit.id == ordre.product) request->montant = produit.amount, request->prix = produit.price, request->devise = produit.currency;
    request->callback_empty = Ici([id = ordre.id, neuf] { Validee(id, neuf, FromValidePaiementMobile::status_achat_offre); });
    if (!neuf) {  // nobody waits for it: an error of the server must not restart the game
        const Action<> echec = Ici([id = ordre.id] { Validee(id, false, StatusAchatOffre::must_retry); });
        request->secondaire = true;
        request->callback_fail = echec;
        request->callback_fail_status = [echec](int, const std::string&) { return echec(), true; };
    }
    ControllerExternalData::SendAction(request);
}

// A purchase

void Repondu(int numero, Outcome outcome, const PurchaseService::Order& ordre) {
    // The order is noted before the check for a waiting player, so a payment that comes too late
    // for him is still validated in the background.
    if (outcome == Outcome::Paid) Ajouter(ordre);
    if (outcome == Outcome::Failed) session.aRetrouver = true;  // perhaps only its answer was lost
    if (numero != session.achat || !M::achat_en_cours) return M::ValidPendingPayments();  // the player no longer waits
    // This disarms the timeout set in Lancer: the purchase keeps its number while the server
    // checks the order, so the number alone would not stop it.
    session.auMagasin = false;
    switch (outcome) {
    case Outcome::Paid: return Valider(ordre, true);
    case Outcome::Deferred:
        return Finir({.canceled = true, .productId = ordre.product, .errorMessage = ModelTexte::GetTexte(TEXTE_ACCORD_ATTENDU),
                      .validatedByServer = true});  // its offer stays open
    case Outcome::Cancelled: return Finir({.canceled = true, .productId = ordre.product});
    case Outcome::Unavailable: return Finir(Echec(ordre.product, TEXTE_INDISPONIBLE));
    case Outcome::Failed: return Finir(Echec(ordre.product, TEXTE_ECHEC));
    }
}

void Lancer(const std::string& produit) {
    const int numero = session.achat;
    session.auMagasin = true;
    InactivityChecker::ExtendInactivityCheck(0);
    SetTimeout::AddUnscaled(Ici([numero, produit] {
        if (numero == session.achat && session.auMagasin) Finir(Echec(produit, TEXTE_ECHEC, true));  // he may still pay: its offer stays open
    }), PATIENCE_MAGASIN);
    // Not wrapped in Ici, which would drop an answer from before a reset. Such an answer makes the
    // new session search the store for open orders instead.
    PurchaseService::Device->Buy(produit, ModelJoueur::IDJPublic, Unowned{[numero, ici = session.numero](Outcome outcome, const PurchaseService::Order& ordre) {
        if (ici == session.numero) return Repondu(numero, outcome, ordre);
        session.aRetrouver = true;  // the game has started anew under the store's window
        M::ValidPendingPayments();
    }});
}

template <class Offre>
void Acheter(const Shared<Offre>& offre, const Action<const M::Resultat&>& onComplete) {
    if (M::achat_en_cours) return onComplete(Echec(offre ? offre->id_offre() : "", TEXTE_ECHEC));
    // Set before Initialize, which calls ValidPendingPayments right after the callback if the
    // store is ready; the flag keeps that call from validating an older order beside this
    // purchase.
    M::achat_en_cours = true;
    session.onPaiementComplete = onComplete;
    M::Initialize(Ici([offre](bool pret) {
        const std::string produit = offre ? offre->id_offre() : "";
        if (!pret || produit.empty() || offre->prix.empty()) return Finir(Echec(produit, TEXTE_ECHEC));
        Lancer(produit);
    }));
}

}  // namespace

PROGRAM_LOAD(AppStore_IAPv5) { StaticManager::AddResetStaticAction(&M::ResetBoutique); }

void M::ResetBoutique() {
    achat_en_cours = false;
    // Assigning an empty session would set the number back to 0, and callbacks of an earlier login
    // could match again. From session 3 it goes on to 4. The open orders are forgotten here too,
    // but a new session starts with the search for them still to be done.
    const int numero = session.numero + 1;
    session = {};
    session.numero = numero;
    onInitComplete.clear();
    magasin = Magasin::Inconnu;  // prices in another language, or of new packs
}

void M::Initialize(const Action<bool>& onComplete) {
    if (magasin == Magasin::Pret) {
        onComplete(true);
        return ValidPendingPayments();
    }
    onInitComplete.push_back(onComplete);
    if (magasin == Magasin::Demande) return;
    magasin = Magasin::Demande;
    PurchaseService::Device->approved = Unowned{[](const PurchaseService::Order& ordre) {
        Ajouter(ordre, true);
        ValidPendingPayments();
    }};
    std::vector<std::string> ids;
    for (const auto& offre : ParamsAchatsJetons::liste_offres) ids.push_back(offre->id_offre());
    for (const auto& offre : ParamsAchatsBilles::GetAllOffresInstant()) ids.push_back(offre->id_offre());
    PurchaseService::Device->FindProducts(ids, Ici([](const std::optional<std::vector<PurchaseService::Product>>& trouves) {
        // Without an answer the products known from before are used; the start fails only when
        // there are none.
        if (trouves) produits = *trouves;
        else if (produits.empty()) return InitialisationComplete(false);
        for (const auto& produit : produits) {
            const ProduitStore store{produit.price, produit.title, produit.description, produit.currency, produit.amount};
            ModelAchatJetons::UpdatePaiement(produit.id, store);
            ParamsAchatsBilles::UpdatePaiement(produit.id, store);
        }
        RetrouverCommandes(Unowned{[] {
            // This has to come first, since ValidPendingPayments returns early until the store is
            // marked as ready.
            InitialisationComplete(true);
            ValidPendingPayments();
        }});
    }));
}

void M::ValidPendingPayments() {
    if (!ControllerExternalData::LoginReady || GameController::IsDeco || achat_en_cours || session.validation) return;
    if (magasin == Magasin::Muet) return Initialize({});
    if (magasin != Magasin::Pret) return;
    if (session.aRetrouver) {
        // Cleared before the question goes out, so that a call made meanwhile does not ask a
        // second time. RetrouverCommandes sets it again if the store gives no list, and the next
        // try then waits 30 seconds.
        session.aRetrouver = false;
        return RetrouverCommandes(Unowned{[] {
            if (session.aRetrouver) PlusTard(PAUSE_MAGASIN);
            else ValidPendingPayments();
        }});
    }
    // A new entry has time 0 and is ready at once. If every order still has to wait, the list is
    // looked at again after 2 seconds; an empty list sets no timer.
    auto prete = std::find_if(session.ouvertes.begin(), session.ouvertes.end(), [](const Ouverte& o) { return o.pasAvant <= Time::UnscaledNow(); });
    if (prete != session.ouvertes.end()) Valider(prete->ordre, false);
    else if (!session.ouvertes.empty()) PlusTard(PAUSE);
}

void M::BuyConsumable(const Shared<OffreJeton>& paiement, const Action<const Resultat&>& onComplete) { Acheter(paiement, onComplete); }
void M::BuyConsumable(const Shared<OffreInstantBille>& paiement, const Action<const Resultat&>& onComplete) { Acheter(paiement, onComplete); }
