/*
 * Shows an ordinary message and an error in turn, two seconds apart, without end. The loop is a
 * coroutine, so Started only sets it going and returns.
 */
#include "Scripts/Mains/AffichageTexte.h"
#include "engine/data/Describe.h"

/// Brings the template Essais/Messages to life.
class EssaiMessages : public Component {
    COMPONENT(EssaiMessages)
public:
    void Started() override { Montrer(); }

private:
    Task<> Montrer() {
        for (;;) {
            AffichageTexte::AfficheMessage("Pas assez de jetons !");
            co_await Seconds(2);
            AffichageTexte::AfficheMessageErreur("Cette invitation n'est plus valable : ton ami joue déjà avec quelqu'un d'autre.");
            co_await Seconds(2);
        }
    }
};

DESCRIBE(EssaiMessages, Component) {}
