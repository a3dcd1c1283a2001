/*
 * Plays the push service: it makes up an address, keeps it on the device for later requests, and
 * sends the chosen link as a message once the address has been given. The setting "Notifs" picks
 * silence, a refusal, or an address that changes later.
 */
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/Declarations.h"
#include "engine/core/Random.h"
#include "engine/device/Push.h"

using namespace Doublures;

namespace {

class DoublureNotifs : public PushService {
public:
    void RequestToken(const Action<std::string>& received) override {
        const Notifs choix = Choisi<Notifs>("Notifs");
        if (choix == Notifs::Absentes) return;  // it stays silent
        // A refusal is an empty address, and it comes before RequestToken returns.
        if (choix == Notifs::Refusees) return received("");
        std::string adresse = Garde("notifs");
        if (adresse.empty()) adresse = NouvelleAdresse();
        SetTimeout::AddUnscaled(Unowned{[=, this] {
            received(adresse);
            if (std::string lien = Choisi("Notification"); !lien.empty()) message({true, {{"dlink", lien}}});
        }}, 0.2f);
        // Comes well after the first address, and replaces the kept one too.
        if (choix == Notifs::Changeantes) SetTimeout::AddUnscaled(Unowned{[this] { newToken(NouvelleAdresse()); }}, 20);
    }

private:
    static std::string NouvelleAdresse() {
        std::string adresse = "pusher";
        for (int i = 0; i < 32; ++i) adresse += "0123456789abcdef"[Random::Range(0, 16)];
        Garder("notifs", adresse);
        return adresse;
    }
};

}  // namespace

PROGRAM_LOAD(DoublureNotifs) { Doublures::Installer<DoublureNotifs>(PushService::Device); }
