#pragma once
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"

// Login, texts, push registration, and what keeps a session fresh. INIT is a bare PHP_Base.

class PHP_Login : public PHP_Base {
public:
    PHP_Login() : PHP_Base(ActionsServeur::LOGIN) {}
    std::string langue;     ///< "en" when empty
    std::string id_device;  ///< the device's own when empty
    std::string parrain;

protected:
    void Champs(Json& champs) const override;
};

/// The text tables of the player's language and gender, unless their versions are up to date.
class PHP_GetTextes : public PHP_Base {
public:
    PHP_GetTextes() : PHP_GetTextes(ActionsServeur::SERVICE_GET_TEXTES) {}

protected:
    explicit PHP_GetTextes(ActionsServeur action) : PHP_Base(action) {}
    void Champs(Json& champs) const override;
};

/// The same, and the account's language changes with them.
class PHP_ChangeLangue : public PHP_GetTextes {
public:
    PHP_ChangeLangue() : PHP_GetTextes(ActionsServeur::CHANGER_LANGUE) {}
};

class PHP_NotifPush_Maj : public PHP_Base {
public:
    PHP_NotifPush_Maj() : PHP_Base(ActionsServeur::MAJ_NOTIF_PUSH, 1) {}
    std::string notif_id;  ///< the device's push token

protected:
    void Champs(Json& champs) const override;
};

/// After the support's message page.
class PHP_MajApresMessages : public PHP_Base {
public:
    PHP_MajApresMessages() : PHP_Base(ActionsServeur::MAJ_APRES_MESSAGES, 1) {}
};

/// After the profile page.
class PHP_MajApresProfil : public PHP_Base {
public:
    PHP_MajApresProfil() : PHP_Base(ActionsServeur::MAJ_APRES_PROFIL, 1) {}
};

/// The keep-alive.
class PHP_RefreshSession : public PHP_Base {
public:
    PHP_RefreshSession() : PHP_Base(ActionsServeur::PING) {}
};

/// Validates a step of the tutorial.
class PHP_Tuto_ValiderEtape : public PHP_Base {
public:
    PHP_Tuto_ValiderEtape() : PHP_Base(ActionsServeur::TUTO, 1) {}

    int numSequence = 0;
    int choix = 0;  ///< the button
    std::string prenom, iso_pays;
    bool skipped = false;
    bool remonte_niveau = false;

protected:
    void Champs(Json& champs) const override {
        champs.Set("sequence", numSequence).Set("choix", choix).Set("prenom", prenom).Set("iso_pays", iso_pays);
        champs.Set("skipped", int(skipped));
        if (remonte_niveau) champs.Set("remonte_niveau", 1);
    }
};
