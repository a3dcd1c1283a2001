/*
 * Plays the consent service with a window of the game and an answer kept on the device. The
 * setting read by Loi decides first: Inutile means that no consent is needed, whatever was
 * answered before. Otherwise ShowForm stores the reply, and Present and Given work out status and
 * details from it afresh at each call.
 */
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "engine/core/Declarations.h"
#include "engine/device/Consent.h"

using namespace Doublures;

namespace {

Consentement Loi() { return Choisi<Consentement>("Consentement"); }

/// The answer stays on the device, whoever plays on it.
class DoublureConsentement : public ConsentService {
public:
    void Start(const Action<Status>& known) override { known(Present()); }
    bool HasForm() override { return Loi() != Consentement::Inutile; }
    bool IsFormShown() override { return bool(fenetre); }

    void ShowForm(const Action<Status>& closed) override {
        if (Loi() == Consentement::Inutile) return closed(Present());
        // Muet imitates a form that does not report back: closed is not called.
        if (Loi() == Consentement::Muet) return;
        fenetre = FenetreDoublure::Ouvrir("Consentement", Unowned{[=, this](std::string reponse) {
            // An empty reply leaves the earlier answer as it was.
            if (!reponse.empty()) Garder("consentement", reponse);
            // Cleared before closed runs, so that IsFormShown already says no inside the callback.
            fenetre = {};
            closed(Present());
        }});
    }
    void CloseForm() override {
        if (fenetre) fenetre->Retirer();
    }

    Answers Given() override {
        constexpr size_t OBJECTIFS = 11, ENTREPRISES = 800;
        if (Loi() == Consentement::Inutile) return {};
        const std::string accord = Garde("consentement");
        // "Partie" sets partie without tout: adverts and storage are allowed, personalAdverts is
        // not, purposes is eleven '0' and purposesByInterest eleven '1'. With no answer yet both
        // are false, while lawApplies stays true.
        const bool tout = accord == "Tout", partie = tout || accord == "Partie";
        return {.lawApplies = true,
                .adverts = partie,
                .personalAdverts = tout,
                .storage = partie,
                .userData = tout,
                .personalisation = tout,
                .purposes = std::string(OBJECTIFS, tout ? '1' : '0'),
                .purposesByInterest = std::string(OBJECTIFS, partie ? '1' : '0'),
                .vendors = std::string(ENTREPRISES, partie ? '1' : '0'),
                .vendorsByInterest = std::string(ENTREPRISES, partie ? '1' : '0'),
                .partners = tout ? "1~1046.1301.1423.2710.2898.2900.3234" : "1~"};
    }

private:
    static Status Present() {
        if (Loi() == Consentement::Inutile) return Status::NotRequired;
        return Garde("consentement").empty() ? Status::Required : Status::Obtained;
    }

    Ref<FenetreDoublure> fenetre;
};

}  // namespace

PROGRAM_LOAD(DoublureConsentement) { Doublures::Installer<DoublureConsentement>(ConsentService::Device); }
