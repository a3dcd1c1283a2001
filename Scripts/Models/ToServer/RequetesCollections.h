/*
 * Builds the requests for albums, keys and card trades, each choosing its operation by a service
 * number under the COLLECTIONS action. Arguments are held in the object and written out when
 * Champs runs. Requests on one album, and those on an existing trade, share a protected base that
 * writes the common identifier; a subclass with more to say calls the base's Champs and then adds
 * its own fields.
 */
#pragma once
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"

// A forward declaration is enough, since this header only takes the offer by reference; the
// constructors that read its numbers are defined in the .cpp.
struct ModelEchangeTaupe;

// Card albums, keys and trades

class PHP_Collections_Maj : public PHP_Base {
public:
    explicit PHP_Collections_Maj(bool affiche) : PHP_Base(ActionsServeur::COLLECTIONS, 1), affiche(affiche) {}

protected:
    void Champs(Json& champs) const override { champs.Set("affiche", int(affiche)); }

private:
    bool affiche;  ///< for their screen
};

/// Buys a chest of cards.
class PHP_Collections_AchatPuzzle : public PHP_Base {
public:
    explicit PHP_Collections_AchatPuzzle(int num_offre) : PHP_Base(ActionsServeur::COLLECTIONS, 2), num_offre(num_offre) {}

protected:
    // Only the offer's number travels, so the request carries no price or content of the chest.
    void Champs(Json& champs) const override { champs.Set("num_offre", num_offre); }

private:
    int num_offre;
};

class PHP_Collections_UpgradeCle : public PHP_Base {
public:
    PHP_Collections_UpgradeCle(int type, int modele) : PHP_Base(ActionsServeur::COLLECTIONS, 3), type(type), modele(modele) {}

protected:
    void Champs(Json& champs) const override { champs.Set("type", type).Set("modele", modele); }

private:
    int type, modele;
};

/// Something that is done to one album.
class PHP_Collections_Album : public PHP_Base {
protected:
    // Protected, so the service number is picked by a subclass and not by callers: 12 collects the
    // album, 13 changes its design.
    PHP_Collections_Album(int service, int num_puzzle) : PHP_Base(ActionsServeur::COLLECTIONS, service), num_puzzle(num_puzzle) {}
    void Champs(Json& champs) const override { champs.Set("num_puzzle", num_puzzle); }

private:
    int num_puzzle;
};

class PHP_Collections_CollecterPuzzle : public PHP_Collections_Album {
public:
    explicit PHP_Collections_CollecterPuzzle(int num_puzzle) : PHP_Collections_Album(12, num_puzzle) {}
};

class PHP_Collections_ChangerMotifPuzzle : public PHP_Collections_Album {
public:
    explicit PHP_Collections_ChangerMotifPuzzle(int num_puzzle) : PHP_Collections_Album(13, num_puzzle) {}
};

// Trades with friends

/// Offers NB copies of a card to a friend.
class PHP_Collections_Echange_Creer : public PHP_Base {
public:
    // The caller fills the public fields after construction. Champs reads them as they stand when
    // it runs, and one that was not set goes out as 0.
    PHP_Collections_Echange_Creer() : PHP_Base(ActionsServeur::COLLECTIONS, 4) {}
    int num_puzzle = 0, num_carte = 0, nb = 0;
    // The friend is named by two numbers together, the player's and the base's, which are sent as
    // separate fields.
    int no_joueur_ami = 0, no_base_ami = 0;

protected:
    void Champs(Json& champs) const override {
        champs.Set("num_puzzle", num_puzzle).Set("num_carte", num_carte).Set("nombre", nb);
        champs.Set("no_joueur_ami", no_joueur_ami).Set("no_base_ami", no_base_ami);
    }
};

/// Something that is done to a trade which exists.
class PHP_Collections_Echange : public PHP_Base {
protected:
    // Service numbers 5 to 9 are the trades with friends, 10 and 11 the mole's. A new subclass
    // needs a number that no other COLLECTIONS request uses, including those outside this base.
    PHP_Collections_Echange(int service, std::string id_echange)
        : PHP_Base(ActionsServeur::COLLECTIONS, service), id_echange(std::move(id_echange)) {}
    void Champs(Json& champs) const override { champs.Set("id_echange", id_echange); }

private:
    std::string id_echange;
};

class PHP_Collections_Echange_Annuler : public PHP_Collections_Echange {
public:
    explicit PHP_Collections_Echange_Annuler(std::string id_echange) : PHP_Collections_Echange(5, std::move(id_echange)) {}
};

/// Gives a card in return.
class PHP_Collections_Echange_Accepter : public PHP_Collections_Echange {
public:
    PHP_Collections_Echange_Accepter(std::string id_echange, int num_puzzle_reponse, int num_carte_reponse)
        : PHP_Collections_Echange(6, std::move(id_echange)), num_puzzle(num_puzzle_reponse), num_carte(num_carte_reponse) {}

protected:
    void Champs(Json& champs) const override {
        // The override replaces the base's version, so without this call the server would get the
        // card but not the trade it answers.
        PHP_Collections_Echange::Champs(champs);
        champs.Set("num_puzzle", num_puzzle).Set("num_carte", num_carte);
    }

private:
    int num_puzzle, num_carte;
};

class PHP_Collections_Echange_Recolter : public PHP_Collections_Echange {
public:
    explicit PHP_Collections_Echange_Recolter(std::string id_echange) : PHP_Collections_Echange(7, std::move(id_echange)) {}
};

class PHP_Collections_Echange_Refuser : public PHP_Collections_Echange {
public:
    explicit PHP_Collections_Echange_Refuser(std::string id_echange) : PHP_Collections_Echange(8, std::move(id_echange)) {}
};

/// Takes back the cards of a trade that the friend refused.
class PHP_Collections_Echange_CollecterRefus : public PHP_Collections_Echange {
public:
    explicit PHP_Collections_Echange_CollecterRefus(std::string id_echange) : PHP_Collections_Echange(9, std::move(id_echange)) {}
};

// Trades with the mole, which are named by what she offers

class PHP_Collections_Echange_TaupeOui : public PHP_Collections_Echange {
public:
    // The offer becomes a text id during construction and no reference to it is kept, so it may
    // change or go away before the request is sent.
    PHP_Collections_Echange_TaupeOui(const ModelEchangeTaupe& echange, int num_carte_reponse);

protected:
    void Champs(Json& champs) const override {
        PHP_Collections_Echange::Champs(champs);
        // Only the card is added here: the puzzle is already part of the mole trade's id. A
        // refusal adds nothing and inherits Champs unchanged.
        champs.Set("num_carte_reponse", num_carte_reponse);
    }

private:
    int num_carte_reponse;
};

class PHP_Collections_Echange_TaupeNon : public PHP_Collections_Echange {
public:
    explicit PHP_Collections_Echange_TaupeNon(const ModelEchangeTaupe& echange);
};
