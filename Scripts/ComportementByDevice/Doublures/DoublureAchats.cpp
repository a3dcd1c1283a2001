/*
 * Plays the device's purchase service against a store reached over HTTP. Requests go through
 * Demander, and Guetter polls until the answer is there and passes it on as Json, null on failure.
 * FindProducts fills produits, which Buy needs to know what it sells, so it has to come first.
 * Orders that await approval, whether from Buy or FindOpenOrders, go to Attendre, which asks about
 * them again and again and reports a payment through approved.
 */
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Utilities/Json.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/Declarations.h"
#include "engine/device/Purchases.h"
#include "engine/net/Http.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using namespace Doublures;

namespace {

using Reponse = std::function<void(const Json&)>;  // null when the store did not answer

// Puts itself back on the timer until the request is done, so repondu runs from a later timer call
// and not inside Demander. The shared pointer in the lambda keeps the request alive meanwhile.
void Guetter(std::shared_ptr<HttpRequest> demande, Reponse repondu) {
    SetTimeout::AddUnscaled(Unowned{[=] {
        if (!demande->Done()) return Guetter(demande, repondu);
        repondu(demande->Error().empty() ? Json::Read(demande->Body()) : Json());
    }}, 0);
}

/// CHEMIN may hold values in its address. Only what asks is sent twice; a purchase is a POST.
void Demander(const std::string& chemin, HttpForm champs, const Reponse& repondu) {
    const std::string magasin = Choisi("Magasin");
    // Without a store the answer is null and comes before Demander returns; callers must bear both
    // an immediate and a late answer.
    if (magasin.empty()) return repondu(Json());
    auto demande = std::make_shared<HttpRequest>(magasin + chemin);
    champs.Add("jeu", "pusher");
    demande->SetBody(std::move(champs));
    demande->SetPatience(10);
    demande->Send();
    Guetter(demande, repondu);
}

PurchaseService::Order Commande(const Json& json) { return {json["commande"].Text(), json["produit"].Text(), json["recu"].Text()}; }

/// Sells through the store of this machine, whose address is the choice "Magasin". A window asks the player.
class DoublureAchats : public PurchaseService {
public:
    void FindProducts(const std::vector<std::string>& ids, const Action<std::optional<std::vector<Product>>>& found) override {
        HttpForm champs;
        champs.Add("langue", ModelJoueur::Langue());
        Demander("produits", std::move(champs), [=, this](const Json& reponse) {
            if (!reponse.IsList()) return found(std::nullopt);
            // Emptied once a real list has come: after a failed request the products found earlier
            // can still be bought.
            produits.clear();
            for (const Json& produit : reponse.Items())
                if (std::find(ids.begin(), ids.end(), produit["id"].Text()) != ids.end())
                    produits.push_back({.id = produit["id"].Text(), .title = produit["titre"].Text(), .description = {},
                                        .price = produit["prix"].Text(), .currency = produit["devise"].Text(), .amount = produit["montant"].Double()});
            found(produits);
        });
    }

    void FindOpenOrders(const Action<std::optional<std::vector<Order>>>& found) override {
        Demander("commandes", {}, [=, this](const Json& reponse) {
            if (!reponse.IsList()) return found(std::nullopt);
            std::vector<Order> ouvertes;
            // Deferred orders are not handed over as open. They are watched instead, and come
            // through approved once they are paid.
            for (const Json& commande : reponse.Items())
                if (commande["etat"].Text() == "differee") Attendre(commande["commande"].Text());
                else ouvertes.push_back(Commande(commande));
            found(ouvertes);
        });
    }

    void Buy(const std::string& id, const std::string& buyer, const Action<Outcome, Order>& ended) override {
        auto produit = std::find_if(produits.begin(), produits.end(), [&](const Product& p) { return p.id == id; });
        // An id that the last successful FindProducts did not bring fails here, before a window
        // opens or the store is asked.
        if (produit == produits.end()) return ended(Outcome::Failed, Order());
        Ref<FenetreDoublure> fenetre = FenetreDoublure::Ouvrir("Achat", Unowned{[=, this](std::string reponse) {
            if (reponse != "Oui") return ended(Outcome::Cancelled, Order());
            HttpForm champs;
            champs.Add("produit", id);
            champs.Add("acheteur", buyer);
            Demander("acheter", std::move(champs), [=, this](const Json& commande) {
                // When the store did not answer, etat matches neither word and the purchase ends
                // as Failed. A deferred one is put under watch before the caller hears of it.
                const std::string& etat = commande["etat"].Text();
                if (etat == "differee") Attendre(commande["commande"].Text());
                ended(etat == "payee" ? Outcome::Paid : etat == "differee" ? Outcome::Deferred : Outcome::Failed, Commande(commande));
            });
        }});
        if (!fenetre) return;
        fenetre->Object().FindChild("Contenu/Produit")->Get<Text>()->SetText(produit->title);
        fenetre->Object().FindChild("Contenu/Prix")->Get<Text>()->SetText(produit->price);
    }

    void Confirm(const std::string& order) override {
        HttpForm champs;
        champs.Add("commande", order);
        Demander("confirmer", std::move(champs), [](const Json&) {});  // one that is lost stays open, and comes back
    }

private:
    /// Somebody else approves it, at some time, perhaps after another start of the game.
    void Attendre(const std::string& id) {
        // The same order can arrive more than once, say from Buy and then from FindOpenOrders.
        // insert reports true for the first arrival alone, so a single chain of questions runs for
        // it.
        if (attendues.insert(id).second) Regarder(id);
    }
    void Regarder(const std::string& id) {
        SetTimeout::AddUnscaled(Unowned{[=, this] {
            HttpForm champs;
            champs.Add("commande", id);
            Demander("commande", std::move(champs), [=, this](const Json& commande) {
                // Paid ends the watch with approved. No answer, or still "differee", asks again
                // after the same delay, so a store that is away for a while does not lose the
                // order. Another state ends the watch without a word to the game.
                if (commande["etat"].Text() == "payee") approved(Commande(commande));
                else if (!commande || commande["etat"].Text() == "differee") Regarder(id);
            });
        }}, 5);
    }

    std::vector<Product> produits;
    // Ids stay in here after their watch has ended, so an order is watched at most once in the
    // life of this object.
    std::set<std::string> attendues;
};

}  // namespace

PROGRAM_LOAD(DoublureAchats) { Doublures::Installer<DoublureAchats>(PurchaseService::Device); }
