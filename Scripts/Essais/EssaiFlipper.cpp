#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Merge/MiniJeux/Ball/AnimTicketFlipper.h"
#include "Scripts/Merge/MiniJeux/Ball/GrumboBallMiniJeu.h"
#include "Scripts/Merge/MiniJeux/Ball/NiveauFlipper.h"
#include "Scripts/Merge/MiniJeux/Ball/ParamsMiniJeu_GrumboBall.h"
#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/EventSO.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

/// The pinball, which no launch wins. The mascot takes the next ball when one has landed, and after some of them it flies to
/// the other table. With "chaque" it throws by itself, so many seconds after it has turned up.
class EssaiFlipper : public AsyncBehaviour {
    COMPONENT(EssaiFlipper)
public:
    void Started() override { Commencer(); }
    void Destroyed() override { fin->OnEventRaised.Remove({this, &EssaiFlipper::Arriver}); }

private:
    Task<> Commencer() {
        fin->OnEventRaised.Add({this, &EssaiFlipper::Arriver});
        Tirer();
        ParamsMiniJeux::NiveauActu = 0;
        jeu->InitMiniJeu({});
        while (!display->niveauActu) co_await WaitForNextFrame();
        co_await WaitForNextFrame();
        jeu->AffichageStartJeu();
        Lancer();
    }

    /// What a server would draw: each slot's factor, and a recorded run for either side.
    void Tirer() {
        constexpr int TRAJETS = 20;
        using Jeu = ParamsMiniJeu_GrumboBall;
        Jeu::ListItems = {10, 2, 0, 3, 5};
        Jeu::IndexAnimeGauche = Random::Range(0, TRAJETS);
        Jeu::IndexAnimeDroite = Random::Range(0, TRAJETS);
    }

    Task<> Arriver(int) {
        co_await AsyncDelay(1.5f);
        Tirer();
        if (++lancers % parNiveau == 0) {
            ParamsMiniJeux::NiveauActu = 1 - ParamsMiniJeux::NiveauActu;
            co_await jeu->NiveauSuivant();
        }
        jeu->RelanceLeCochon();
        Lancer();
    }

    Task<> Lancer() {
        if (chaque <= 0) co_return;
        co_await AsyncDelay(chaque);
        bouton->OnClick();
    }

    Ref<GrumboBallMiniJeu> jeu;
    Ref<FlipperDisplay> display;
    Ref<BoutonSprite> bouton;
    Shared<IntEventSO> fin;
    float chaque = 0;
    int parNiveau = 3, lancers = 0;
};

DESCRIBE(EssaiFlipper, AsyncBehaviour) {
    REQUIRED(jeu);
    REQUIRED(display);
    REQUIRED(bouton);
    REQUIRED(fin);
    FIELD(chaque);
    FIELD(parNiveau);
}

/// The pinball's tickets, one after the other. "seul": the bags open by themselves.
class EssaiTicket : public AsyncBehaviour {
    COMPONENT(EssaiTicket)
public:
    void Started() override {
        Navigation::AfficherFooter(false, false, true);
        Navigation::DisplayBoutonCommun(true, false);
        Suivant();
    }

private:
    Task<> Suivant() {
        constexpr int TICKETS = 5;
        const int numero = suivant++ % TICKETS;
        co_await AsyncDelay(0.5f);
        co_await ticket->ApparitionSachet(numero, {2.2f, 5, 0}, {-2.2f, 5, 0}, {this, [this] { Suivant(); }}, {});
        if (seul) ticket->OuvertureSachet();
    }

    Ref<AnimTicketFlipper> ticket;
    int suivant = 0;
    bool seul = false;
};

DESCRIBE(EssaiTicket, AsyncBehaviour) {
    REQUIRED(ticket);
    FIELD(suivant);
    FIELD(seul);
}
