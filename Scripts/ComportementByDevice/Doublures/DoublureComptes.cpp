/*
 * Stands in for signing in with Apple or Google, using accounts from the game's server. SignIn
 * answers at once with no account if it is silent, if accounts are set to Absents or if there is
 * no server address; otherwise it starts the coroutine Choisir. That fetches the accounts with
 * Demander, lets the player pick in a ChoixCompte window when the setting is Comptes::Choisis, and
 * calls answered with the account, or with none.
 */
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Declarations.h"
#include "engine/core/Wait.h"
#include "engine/data/Describe.h"
#include "engine/device/SignIn.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/net/Http.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using namespace Doublures;
using Account = SignInService::Account;

/// The window lists the accounts that the local server gave, the newest first.
class ChoixCompte : public Component {
    COMPONENT(ChoixCompte)
public:
    void Montrer(const std::string& compagnie, const std::vector<Account>& comptes) const {
        constexpr float ECART = 0.85f;
        // The room of the unused buttons: 5 buttons and 2 accounts give 0.85 * 3 = 2.55. With more
        // accounts than buttons it is 0, and the surplus is not shown.
        const float enMoins = ECART * float(boutons.size() - std::min(boutons.size(), comptes.size()));
        fond->SetHeight(fond->Size().y - enMoins);
        // Half the lost height downwards keeps the lower edge in place, so what hangs on the upper
        // edge moves by the whole of it. The moves start from the present positions: call Montrer
        // once per window, or it shrinks again.
        fond->Object().SetLocalY(-enMoins / 2);
        for (const auto& objet : auDessus) objet->SetLocalY(objet->LocalPosition().y - enMoins);
        for (const auto& bouton : boutons) bouton->Object().SetLocalY(bouton->Object().LocalPosition().y - enMoins);
        titre->SetText(compagnie);
        for (size_t i = 0; i < boutons.size(); ++i) {
            boutons[i]->Object().SetActive(i < comptes.size());
            if (i < comptes.size()) boutons[i]->SetText(comptes[i].displayName, false);
        }
    }

private:
    Ref<Text> titre;
    Ref<SpriteRenderer> fond;
    std::vector<Ref<SceneObject>> auDessus;  ///< they come closer when there are fewer accounts
    std::vector<Ref<BoutonSprite>> boutons;
};
DESCRIBE(ChoixCompte, Component) {
    REQUIRED(titre);
    REQUIRED(fond);
    FIELD(auDessus);
    REQUIRED(boutons);
}

static std::vector<Account> Lire(const std::string& texte) {
    std::vector<Account> comptes;
    for (const Json& un : Json::Read(texte).Items()) {
        const std::string prenom = un["prenom"].Text(), nom = un["nom"].Text();
        comptes.push_back({un["id"].Text(), un["email"].Text(), prenom, nom, prenom + " " + nom, ""});
    }
    return comptes;
}

/// The accounts with COMPAGNIE, or a new one. None when the game plays against a server that gives none.
static Task<std::vector<Account>> Demander(std::string compagnie, bool nouveau) {
    HttpRequest requete(ParamServeur::Service() + "comptes/" + compagnie + (nouveau ? "?nouveau=1" : ""));
    requete.Send();
    while (!requete.Done()) co_await NextFrame().Unbound();
    co_return requete.Error().empty() ? Lire(requete.Body()) : std::vector<Account>();
}

// The parameters are copies, because the coroutine goes on after SignIn has returned and its
// arguments may be gone.
static Task<> Choisir(std::string compagnie, Action<std::optional<Account>> answered) {
    std::vector<Account> comptes;
    // Without the window the list stays empty, so 0 already counts as past its end below and a new
    // account is requested.
    size_t choisi = 0;
    if (Choisi<Comptes>("Comptes") == Comptes::Choisis) {
        comptes = co_await Demander(compagnie, false);
        std::string reponse;
        Signal repondu;
        // Shared with the window's callback, which writes the answer before it fires the signal;
        // it is read here after the wait.
        auto dite = std::make_shared<std::string>();
        FenetreDoublure::OuvrirPourLaSession("Compte", Unowned{[dite, repondu](std::string texte) mutable {
            *dite = texte;
            repondu.Fire();
        }})->Object().Get<ChoixCompte>()->Montrer(compagnie, comptes);
        co_await Until(repondu).Unbound();
        if (dite->empty() || *dite == "Non") co_return answered({});
        // "Nouveau" becomes the index just past the end. Other answers are read as an index from
        // 0: "2" among three accounts takes the last.
        choisi = *dite == "Nouveau" ? comptes.size() : size_t(atoi(dite->c_str()));
    }
    if (choisi >= comptes.size()) {
        comptes = co_await Demander(compagnie, true);
        choisi = 0;
    }
    answered(comptes.empty() ? std::optional<Account>() : comptes[choisi]);
}

namespace {
class DoublureComptes : public SignInService {
public:
    void SignIn(Company company, bool silent, const Action<std::optional<Account>>& answered) override {
        if (silent || Choisi<Comptes>("Comptes") == Comptes::Absents || ParamServeur::Service().empty()) return answered({});
        ::Choisir(company == Company::Apple ? "Apple" : "Google", answered);
    }
};
}  // namespace

PROGRAM_LOAD(DoublureComptes) { Doublures::Installer<DoublureComptes>(SignInService::Device); }
