/*
 * Plays the app store's updates, with etat as the state of the download. Ask sets it from the
 * choice and from what an earlier run left on the device; Fetch and InstallNow first put a
 * question to the player. Telecharger moves etat from Downloading to its end after a delay, and
 * Installer notes the choice as installed and restarts the game.
 */
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/device/AppStore.h"

using namespace Doublures;

namespace {

/// Once installed the new version is the one that runs: the store has nothing newer until something else is chosen.
class DoublureMagasin : public AppStore {
public:
    void Ask(const Action<std::optional<News>>& answered) override {
        const MiseAJour choix = Choix();
        // A download finished in an earlier run still counts while the choice is the same. After
        // installation choix is Aucune, so the old note no longer matters.
        if (choix == MiseAJour::Prete || (choix != MiseAJour::Aucune && Choisi("MiseAJour") == Garde("telechargee"))) etat = Update::Downloaded;
        // Starts one download: from then on etat is not Unknown, and asking again does not start
        // another.
        if (choix == MiseAJour::EnRoute && etat == Update::Unknown) Telecharger({});
        const bool la = choix != MiseAJour::Aucune;
        SetTimeout::AddUnscaled(Unowned{[=] { answered(News{la, 2, la, la, la, la}); }}, 0.2f);
    }

    Update Present() override { return etat; }

    void Fetch(bool, const Action<Update>& ended) override {
        Proposer("MiseAJour", [=, this] { Telecharger(ended); }, ended);
    }
    void InstallNow(bool, const Action<Update>& ended) override {
        Proposer("Installation", [=] {
            // The caller is told first, as the restart follows straight after.
            ended(Update::Downloaded);
            Installer();
        }, ended);
    }
    void InstallFetched(const Action<bool>& ended) override {
        ended(etat == Update::Downloaded);
        if (etat == Update::Downloaded) Installer();
    }

    void AskForReview(const Action<bool>& ended) override {
        FenetreDoublure::Ouvrir("Avis", Unowned{[ended](std::string) { ended(true); }});
    }

private:
    static MiseAJour Choix() {
        return Choisi("MiseAJour") == Garde("installee") ? MiseAJour::Aucune : Choisi<MiseAJour>("MiseAJour");
    }

    template <class Then>
    void Proposer(const char* fenetre, Then then, const Action<Update>& ended) {
        FenetreDoublure::Ouvrir(fenetre, Unowned{[=](std::string reponse) {
            if (reponse == "Oui") then();
            else ended(Update::Canceled);
        }});
    }

    void Telecharger(const Action<Update>& ended) {
        etat = Update::Downloading;
        SetTimeout::AddUnscaled(Unowned{[=, this] {
            // The choice is read when the delay ends, so switching to Ratee during the download
            // makes it fail.
            etat = Choix() == MiseAJour::Ratee ? Update::Failed : Update::Downloaded;
            if (etat == Update::Downloaded) Garder("telechargee", Choisi("MiseAJour"));
            ended(etat);
        }}, 5);
    }

    static void Installer() {
        // Must be written before the restart, for the next run compares it in Choix to see that
        // nothing newer is left.
        Garder("installee", Choisi("MiseAJour"));
        Program::Restart();
    }

    Update etat = Update::Unknown;
};

}  // namespace

PROGRAM_LOAD(DoublureMagasin) { Doublures::Installer<DoublureMagasin>(AppStore::Device); }
