/*
 * Builds the requests for the treasure path and the cave's gifts under TRESOR, and those for the
 * lists of winners under PRE_CAVERNE. Requests on one gift share a protected base that writes its
 * position, and both kinds of advance carry the keys spent. The page of delivered gifts also acts
 * on the local model through Repondue, using the start it asked for.
 */
#pragma once
#include <algorithm>

#include "Scripts/Caverne/ModelCadeauxGagnes.h"
#include "Scripts/ServerDatas/PHP_Base.h"

// The treasure path and the cave of gifts

class PHP_Tresor_affiche : public PHP_Base {
public:
    PHP_Tresor_affiche() : PHP_Base(ActionsServeur::TRESOR, 1) {}
};

class PHP_Caverne_Affiche : public PHP_Base {
public:
    PHP_Caverne_Affiche() : PHP_Base(ActionsServeur::TRESOR, 1) {}
};

/// Keys of one kind that the player spends.
struct ClesDepensees {
    // Type and model together say which kind of key is meant, and nb_cle how many; all are sent as
    // given, without a check here.
    int nb_cle = 0, type_cle = 0, modele_cle = 0;
};

class PHP_Tresor_avance : public PHP_Base {
public:
    explicit PHP_Tresor_avance(ClesDepensees cles) : PHP_Base(ActionsServeur::TRESOR, 2), cles(cles) {}

protected:
    void Champs(Json& champs) const override {
        champs.Set("nb_cle", cles.nb_cle).Set("type_cle", cles.type_cle).Set("modele_cle", cles.modele_cle);
    }

private:
    ClesDepensees cles;
};

/// Something that is done to the gift at a place of the cave.
class PHP_Tresor_Cadeau : public PHP_Base {
protected:
    // The service number is chosen by the subclass: 3 unlocks the gift, 4 advances it with keys
    // and 5 refunds it.
    PHP_Tresor_Cadeau(int service, int position) : PHP_Base(ActionsServeur::TRESOR, service), position(position) {}
    void Champs(Json& champs) const override { champs.Set("position", position); }

private:
    int position;
};

class PHP_Tresor_DebloquerCadeau : public PHP_Tresor_Cadeau {
public:
    explicit PHP_Tresor_DebloquerCadeau(int position) : PHP_Tresor_Cadeau(3, position) {}
};

class PHP_Tresor_AvanceCadeau : public PHP_Tresor_Cadeau {
public:
    PHP_Tresor_AvanceCadeau(int position, ClesDepensees cles) : PHP_Tresor_Cadeau(4, position), cles(cles) {}

protected:
    void Champs(Json& champs) const override {
        // Writes the position; without this call the keys would be sent with no gift to spend them
        // on.
        PHP_Tresor_Cadeau::Champs(champs);
        champs.Set("type_cle", cles.type_cle).Set("modele_cle", cles.modele_cle).Set("nb_cle", cles.nb_cle);
    }

private:
    ClesDepensees cles;
};

class PHP_Tresor_RembourserCadeau : public PHP_Tresor_Cadeau {
public:
    explicit PHP_Tresor_RembourserCadeau(int position) : PHP_Tresor_Cadeau(5, position) {}
};

// Who won what

/// The latest winners.
class PHP_Caverne_Gagnants : public PHP_Base {
public:
    PHP_Caverne_Gagnants() : PHP_Base(ActionsServeur::PRE_CAVERNE, 1) {}

protected:
    // The range is fixed, so a caller cannot page through the winners as it can through the
    // delivered gifts.
    void Champs(Json& champs) const override { champs.Set("start", -1).Set("count", 60); }
};

/// One page of the gifts that were delivered.
class PHP_Caverne_CadeauxGagnes : public PHP_Base {
public:
    // A negative start is raised to 0 before it is stored, so -20 becomes 0 and both later uses
    // see the same value. The count is kept as given.
    PHP_Caverne_CadeauxGagnes(int start, int count)
        : PHP_Base(ActionsServeur::PRE_CAVERNE, 2), start(std::max(start, 0)), count(count) {}
    // Passes on the corrected start, the same one that Champs sends, so the model is cut at the
    // place where this page begins.
    void Repondue() const override { ModelCadeauxGagnes::OublierApres(start); }

protected:
    void Champs(Json& champs) const override { champs.Set("start", start).Set("count", count); }

private:
    int start, count;
};
