/*
 * Plays the part of an advert service with timers and a window, and reports what happens as events
 * through told. Load marks a zone as Loading and settles it after a delay; Show uses the advert
 * up, opens the window and turns the player's answer into events. The state of a zone lives in
 * etats, keyed by kind and name, so one name can serve both kinds.
 */
#include <map>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/core/Declarations.h"
#include "engine/device/Adverts.h"

using namespace Doublures;

namespace {

/// The advert is a window that the player watches to its end, leaves early, or touches.
class DoublurePubs : public AdvertService {
public:
    void FindLaw(std::function<void(std::string)> found) override { found("None"); }
    void Start(const std::string&, const Terms&, std::function<void(bool, std::string)> started) override { started(true, ""); }

    State StateOf(const std::string& zone, bool rewarded) override { return etats[{rewarded, zone}]; }

    void Load(const std::string& zone, bool rewarded) override {
        const Pubs choix = Choisi<Pubs>("Pubs");
        etats[{rewarded, zone}] = State::Loading;
        SetTimeout::AddUnscaled(Unowned{[=, this] {
            bool la = choix != Pubs::Absentes;
            // Without an advert the zone goes back to New, so that a caller who loads only New
            // zones can try again.
            etats[{rewarded, zone}] = la ? State::Loaded : State::New;
            if (la) Dire(Kind::Loaded, zone, rewarded);
            else Dire(Kind::FailedToLoad, zone, rewarded);
        }}, choix == Pubs::Lentes ? 4 : 0.3f);
    }

    void Show(const std::string& zone, bool rewarded, const std::string&) override {
        // The advert is used up even if showing fails below; the zone must be loaded again.
        etats[{rewarded, zone}] = State::New;
        if (Choisi<Pubs>("Pubs") == Pubs::Ratees) return Dire(Kind::FailedToShow, zone, rewarded);
        fenetre = FenetreDoublure::Ouvrir(rewarded ? "Video" : "Publicite", Unowned{[=, this](std::string reponse) {
            // Completed goes out before Dismissed, because the receiver ends the advert at
            // Dismissed. Any other answer, also the empty one, sends Dismissed alone.
            if (reponse == "Vue") Dire(Kind::Completed, zone, rewarded);
            Dire(Kind::Dismissed, zone, rewarded);
        }});
        fenetre->signale = Unowned{[=, this](std::string) { Dire(Kind::Clicked, zone, rewarded); }};
        Dire(Kind::Shown, zone, rewarded);
        Dire(Kind::Earned, zone, rewarded);
    }

    void Close() override {
        // Retirer drops the answer's callback, so no Dismissed follows from here.
        if (fenetre) fenetre->Retirer();
    }

private:
    using Kind = Event::Kind;
    void Dire(Kind kind, const std::string& zone, bool rewarded) {
        if (told) told({.kind = kind, .rewarded = rewarded, .zone = zone, .network = "Doublure", .error = "no advert",
                        .ecpm = 250, .revenue = 0.0025, .currency = "EUR", .space = "local"});
    }

    std::map<std::pair<bool, std::string>, State> etats;
    Ref<FenetreDoublure> fenetre;
};

}  // namespace

PROGRAM_LOAD(DoublurePubs) { Doublures::Installer<DoublurePubs>(AdvertService::Device); }
