/*
 * Writes down what the game tells its attribution and analytics services, as lines of text in the
 * one list behind Entendu, so that the order across both services is kept. The two Start methods
 * also answer the game: attribution may pass on a link at once, analytics reports its end after a
 * delay.
 */
#include <fmt/format.h>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/Declarations.h"
#include "engine/device/Measurements.h"

using namespace Doublures;

namespace {

template <class... A>
void Noter(fmt::format_string<A...> format, A&&... valeurs) {
    Entendu().push_back(fmt::format(format, std::forward<A>(valeurs)...));
    Hey::LOGSTD("[Mesures] " + Entendu().back());
}

class DoublureAttribution : public AttributionService {
public:
    void Start(const Action<std::string, std::string>& link, const Action<int>&) override {
        Noter("attribution");
        // The link is passed on before Start returns, so the caller must be ready for it by then.
        // Without a chosen Provenance it is not called.
        if (std::string provenance = Choisi("Provenance"); !provenance.empty()) link(provenance, "");
    }
    void SetPlayer(const std::string& id) override { Noter("attribution joueur {}", id); }
    void SendEvent(const std::string& name) override { Noter("attribution {}", name); }
    // The amount comes first, with two decimals: 4.989 in EUR gives "attribution achat 4.99 EUR".
    void SendPurchase(const std::string& currency, double amount) override { Noter("attribution achat {:.2f} {}", amount, currency); }
    void SendAdvertRevenue(const AdvertRevenue& revenue) override {
        Noter("attribution pub {} {} {}", revenue.revenue, revenue.currency, revenue.network);
    }
    // The note tells whether sharing is on, the reverse of the argument: limit true gives "non".
    void LimitSharing(bool limit) override { Noter("attribution partage {}", limit ? "non" : "oui"); }
    void RegisterPush(const std::string&) override { Noter("attribution notifs"); }
    void SetConversionValue(int value) override { Noter("attribution conversion {}", value); }
};

class DoublureAnalytics : public AnalyticsService {
public:
    void Start(const Action<int>& ended) override {
        const Mesures choix = Choisi<Mesures>("Mesures");
        // The bool becomes the int that ended expects: 1 for Absentes, otherwise 0. The choice is
        // read when Start is called, so a later one does not change a pending answer.
        SetTimeout::AddUnscaled(Unowned{[=] { ended(choix == Mesures::Absentes); }}, choix == Mesures::Lentes ? 20 : 0.1f);
    }
    void SetConsent(const Consent& consent) override {
        // One digit for each flag, in this order: with only collection and adStorage granted the
        // note ends in "10100".
        Noter("analytics accord {:d}{:d}{:d}{:d}{:d}", consent.collection, consent.analyticsStorage, consent.adStorage,
              consent.adPersonalisation, consent.adUserData);
    }
    void SetPlayer(const std::string& id) override { Noter("analytics joueur {}", id); }
    void Log(const std::string& event, const std::vector<Fact>& facts) override {
        std::string texte = "analytics " + event;
        for (const auto& [name, value] : facts)
            texte += std::visit([&, name = name](const auto& v) { return fmt::format(" {}={}", name, v); }, value);
        // The text goes in as an argument, not as the format, so braces in a name or value stay
        // plain characters.
        Noter("{}", texte);
    }
};

}  // namespace

PROGRAM_LOAD(DoubluresMesures) {
    Doublures::Installer<DoublureAttribution>(AttributionService::Device);
    Doublures::Installer<DoublureAnalytics>(AnalyticsService::Device);
}
