#pragma once
#include <memory>
#include <vector>

class HistoAttaque;
class Json;

/// The attacks between the player and others that the server remembers.
class ModelHistoAttaque {
public:
    using Liste = std::vector<std::shared_ptr<HistoAttaque>>;

    static Liste Attaques;     ///< newest first; what was pushed since the last reply stands at the end
    static Liste AttaquesNew;  ///< received, and not shown yet; oldest first
    static bool HasNotif();
    static std::shared_ptr<HistoAttaque> GetNextNotification();  ///< takes it off that list; null when it is empty

    /// ADD: to those known already. The same attack may come several times, and counts once.
    static void FromList(const Json& liste, bool add, bool login);
    static void FromSocketMsg(const Json& atk_infos);  ///< an attack received just now

    // Whom the player may attack. A day has its number of attacks on each other player; an attack received gives two more.

    static bool CanAttackJoueur(int idj);
    static Liste GetListeRevanche();
    static Liste GetListeAmis();
};
