#pragma once
#include <memory>
#include <string>

class INotifImplementation;

/// Tells the game's server where push messages reach the player, no more often than needed.
class ComportementNotifsMobile {
public:
    static void StartNotifs();  ///< before a login
    static bool AfficheDemandeNotif(bool force);  ///< right after the terms were accepted for the first time
    static void SendNotifIDToServer();  ///< the login is complete
    static void ClearAllNotifications();  ///< of the game, among the device's

    static std::shared_ptr<INotifImplementation> Implementation;
};
