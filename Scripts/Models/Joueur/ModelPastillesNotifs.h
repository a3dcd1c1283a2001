#pragma once

/// What the badges count, read from the other models whenever a screen asks. Of the shop's side nothing counts before the
/// shop is fully open. What is a yes or no counts as 1 or 0.
class ModelPastillesNotifs {
public:
    static int NotifsGlobal();  ///< the header's menu button
    static int NotifsSettings();
    static int NotifsMessageCRM();
    static int NotifProfilSocial();  ///< an account is linked, but its social profile is not validated

    // The shop

    static int NotifsBoutique();
    static int NotifPromo();
    static int NotifsJetonsGratuitsAll();
    static int JetonsGratuitsClassement();
    static int JetonsGratuitsAmisTotal();
    static int JetonsGratuitsAmis();  ///< those that wait to be collected
    static int JetonsGratuitsVideos();
    static int JetonsGratuitsMultijeux();

    // The albums, once the player has ever collected a key

    static int NotifsForge();
    static int ForgeEchanges();
    static int ForgeUpgrades();
    static int ForgeCollecte();
    static int ForgeAchat() { return 0; }  ///< not used yet

    // The treasure path and the cave of gifts

    static int NotifsMaya() { return EtapeMayaPassable(); }
    static int EtapeMayaPassable();
    static int NotifsCaverne();
    static int EtapeCavernePassable();
};
