#pragma once
#include <memory>
#include <vector>

class HistoAttaque;
class Json;

/// Attacks sent and received, newest first.
class ModelHistoAttaque {
public:
    static std::vector<std::shared_ptr<HistoAttaque>> Attaques;
    static std::vector<std::shared_ptr<HistoAttaque>> AttaquesNew;  ///< received, and not shown yet; oldest first
    static bool HasNotif();
    static std::shared_ptr<HistoAttaque> GetNextNotification();  ///< takes it off that list; null when it is empty
    static void FromList(const Json& liste, bool add, bool login);
    static void FromSocketMsg(const Json& atk_infos);  ///< an attack received just now
};
