#pragma once
#include <algorithm>
#include <iterator>

/// What a request asks of the server: one script each.
enum class ActionsServeur {
    INIT,
    LOGIN,
    BOUTIQUE,
    SYNC_UGC,
    SERVICE_GET_TEXTES,
    TRESOR,
    PING,
    MAJ_NOTIF_PUSH,
    CHANGER_LANGUE,
    MESSAGES,
    PRE_CAVERNE,
    CAVERNE,
    RANKING,
    COLLECTIONS,
    MAJ_STATUS_TRACKING,
    RECOMPENSES,
    MAJ_APRES_PROFIL,
    RACHAT_PUZZLE,
    ATTRIBUTION,
    TUTO,
    SERVICES_UGC,
    PUSHER,
    MINIJEU_GRUMBO_CASH,
    MINIJEU_GRUMBO_CLUBS,
    MINIJEU_GRUMBO_WHEEL,
    MINIJEU_GRUMBO_DICE,
    MINIJEU_GRUMBO_MINER,
    MINIJEU_GRUMBO_BALL,
    GEO_LOCALISATION,
    VIDEOS_ADS,
    JETONS_GRATUITS,
    DEBUG,
    MAJ_APRES_MESSAGES,
};

/// Their requests and replies are scrambled: they tell what a game has drawn.
constexpr bool EstCryptee(ActionsServeur action) {
    using enum ActionsServeur;
    constexpr ActionsServeur CryptedActions[] = {MINIJEU_GRUMBO_CASH, MINIJEU_GRUMBO_CLUBS, MINIJEU_GRUMBO_WHEEL, MINIJEU_GRUMBO_DICE,
                                                 MINIJEU_GRUMBO_MINER};
    return std::ranges::find(CryptedActions, action) != std::end(CryptedActions);
}
