#pragma once

/// Push messages, which this machine does not have.
class ComportementNotifsMobile {
public:
    static void StartNotifs() {}
    static void AfficheDemandeNotif(bool apresLogin) {}
    static void SendNotifIDToServer() {}
};
