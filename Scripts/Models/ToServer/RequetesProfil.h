/*
 * Builds the requests for the player's profile, friends, linked accounts and shared bonus. Most
 * are filled through public fields after construction, and Champs sends what those hold when it
 * runs. They use the SERVICES_UGC action with a service number each, except the two account links,
 * which go to SYNC_UGC. Only the full profile also attaches a file.
 */
#pragma once
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"
#include "engine/net/Http.h"

// The social profile, friends and linked accounts

/// Saves a full profile.
class PHP_UGC_MajProfil : public PHP_Base {
public:
    PHP_UGC_MajProfil() : PHP_Base(ActionsServeur::SERVICES_UGC, 1) {}
    std::string pseudo, genre;
    std::string image;  ///< the bytes of a new photo, or empty

protected:
    void Champs(Json& champs) const override { champs.Set("pseudo", pseudo).Set("genre", genre); }
    // The photo travels as a file part, apart from the fields. With no bytes the part is left out,
    // so a change of name alone sends no picture. The part is always declared as JPEG, so the
    // caller has to supply JPEG data.
    void Fichier(HttpForm& form) const override {
        if (!image.empty()) form.AddFile("picture", image, "picture.jpg", "image/jpeg");
    }
};

class PHP_UGC_DeleteAccount : public PHP_Base {
public:
    PHP_UGC_DeleteAccount() : PHP_Base(ActionsServeur::SERVICES_UGC, 2) {}
};

/// Reports another player's photo or name.
class PHP_UGC_SignalerJoueur : public PHP_Base {
public:
    PHP_UGC_SignalerJoueur() : PHP_Base(ActionsServeur::SERVICES_UGC, 4) {}
    // The reported player is named by two numbers, which are sent under keys ending in "demande".
    int no_joueur_signale = 0, ugc_id_signale = 0;
    bool signale_image = false, signale_pseudo = false;
    std::string commentaire;

protected:
    void Champs(Json& champs) const override {
        champs.Set("no_joueur_demande", no_joueur_signale).Set("ugc_id_demande", ugc_id_signale);
        // Both flags may be set, which reports photo and name in one request. Here "pseudo" is a 1
        // or 0, not a name as in the profile requests.
        champs.Set("image", int(signale_image)).Set("pseudo", int(signale_pseudo)).Set("commentaire", commentaire);
    }
};

/// Saves the profile of a player without a linked account.
class PHP_UGC_MajProfilInvite : public PHP_Base {
public:
    // Sends the same two fields as PHP_UGC_MajProfil, but under service 8 and without a photo
    // part.
    PHP_UGC_MajProfilInvite() : PHP_Base(ActionsServeur::SERVICES_UGC, 8) {}
    std::string pseudo, genre;

protected:
    void Champs(Json& champs) const override { champs.Set("pseudo", pseudo).Set("genre", genre); }
};

class PHP_UGC_MajPays : public PHP_Base {
public:
    PHP_UGC_MajPays() : PHP_Base(ActionsServeur::SERVICES_UGC, 9) {}
    std::string iso_pays;

protected:
    void Champs(Json& champs) const override { champs.Set("iso_pays", iso_pays); }
};

class PHP_UGC_RemoveAmi : public PHP_Base {
public:
    PHP_UGC_RemoveAmi() : PHP_Base(ActionsServeur::SERVICES_UGC, 12) {}
    // Both numbers describe the same friend, and each is sent as 0 when the caller leaves it
    // unset.
    int ugc_id_ami = 0, idj_ami = 0;

protected:
    void Champs(Json& champs) const override { champs.Set("ugc_id_ami", ugc_id_ami).Set("idj_ami", idj_ami); }
};

class PHP_UGC_ValiderLienInvite : public PHP_Base {
public:
    PHP_UGC_ValiderLienInvite() : PHP_Base(ActionsServeur::SERVICES_UGC, 14) {}
    std::string ami;  ///< as the invite link names the friend
    bool parrain = false;

protected:
    void Champs(Json& champs) const override { champs.Set("ami", ami).Set("parrain", int(parrain)); }
};

class PHP_ConnectApple : public PHP_Base {
public:
    PHP_ConnectApple() : PHP_Base(ActionsServeur::SYNC_UGC, 1) {}
    // The identifier is sent as id_assoc, the key that the Google request uses too; the service
    // number tells the server which provider it belongs to.
    std::string id_apple, email, nom, prenom;

protected:
    void Champs(Json& champs) const override {
        // An empty first name is replaced by one space, so this field is never sent empty; the
        // other three go out as they are.
        champs.Set("id_assoc", id_apple).Set("email", email).Set("nom", nom).Set("prenom", prenom.empty() ? " " : prenom);
    }
};

class PHP_ConnectGoogle : public PHP_Base {
public:
    PHP_ConnectGoogle() : PHP_Base(ActionsServeur::SYNC_UGC, 2) {}
    std::string id_google, nom, prenom, pseudo, email;
    // Only the address is sent, as ordinary text; the picture itself is not attached as it is in
    // PHP_UGC_MajProfil.
    std::string pic;  ///< address of the account's photo

protected:
    void Champs(Json& champs) const override {
        champs.Set("id_assoc", id_google).Set("nom", nom).Set("prenom", prenom).Set("pseudo", pseudo).Set("email", email);
        champs.Set("pic", pic);
    }
};

// The bonus that the maker's games share

class PHP_MultibonusUGC_Affiche : public PHP_Base {
public:
    PHP_MultibonusUGC_Affiche() : PHP_Base(ActionsServeur::SERVICES_UGC, 6) {}
};

class PHP_MultibonusUGC_Collecter : public PHP_Base {
public:
    // The game comes first here although the day is written first: (3, 5) sends jour_recolte 5 and
    // jeu_recolte 3, with is_previous 0 unless prec is set afterwards.
    PHP_MultibonusUGC_Collecter(int jeu, int jour) : PHP_Base(ActionsServeur::SERVICES_UGC, 7), jeu(jeu), jour(jour) {}
    bool prec = false;  ///< the day before that one

protected:
    void Champs(Json& champs) const override { champs.Set("jour_recolte", jour).Set("jeu_recolte", jeu).Set("is_previous", int(prec)); }

private:
    int jeu, jour;
};
