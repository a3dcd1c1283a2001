/*
 * Gathers the services into one list, built at the first call and then shared. Init publishes a
 * script name for each entry and Login runs their auLogin hooks in this order, so a service left
 * out gets neither.
 */
#include "server/Service.h"

const std::vector<const Service*>& Service::Tous() {
    using S = Services;
    static const std::vector<const Service*> tous = {
        &S::init, &S::login, &S::textes, &S::ping, &S::notifPush, &S::changerLangue, &S::apresProfil, &S::apresMessages, &S::debug,
        &S::pusher, &S::tuto,
        &S::boutique, &S::cash, &S::clubs, &S::wheel, &S::dice, &S::miner, &S::ball,
        &S::collections, &S::tresor, &S::preCaverne, &S::recompenses, &S::videos, &S::jetonsGratuits, &S::classement,
        &S::ugc, &S::syncUgc, &S::pays,
    };
    return tous;
}
