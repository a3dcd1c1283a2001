#pragma once
#include "server/Sauvegarde.h"
#include "server/Service.h"

/// A player's keys, cards and trades.
struct Cartes {
    using Listes = std::vector<std::vector<int>>;
    Listes cles;     ///< how many, by type and model
    Listes cartes;   ///< copies, by album and place
    std::vector<int> motifs;  ///< the model of the key that each album gives

    struct Echange {
        std::string id;
        int ami = 0, album = 0, carte = 0, reponse = 0;  ///< the answer's card counts from 1; 0 for none yet
        int status = 0, heure = 0;
        bool recu = false;  ///< offered by the friend
        template <class F>
        void Champs(F champ) {
            champ("id", id), champ("ami", ami), champ("album", album), champ("carte", carte), champ("reponse", reponse);
            champ("status", status), champ("heure", heure), champ("recu", recu);
        }
    };
    std::vector<Echange> echanges;
    std::vector<std::vector<int>> taupe;  ///< her offers: album and card
    int jour = 0;                         ///< of her offers
    int numero = 0;                       ///< of the last trade
    bool recolte = false;                 ///< an album has given its keys
    int etape = 0, clesEtape = 0;         ///< the treasure path: where the player stands, and keys spent there

    template <class F>
    void Champs(F champ) {
        champ("cles", cles), champ("cartes", cartes), champ("motifs", motifs), champ("echanges", echanges), champ("taupe", taupe);
        champ("numero", numero), champ("etape", etape), champ("clesEtape", clesEtape), champ("recolte", recolte), champ("jour", jour);
    }

    bool Depenser(int type, int modele, int nombre);  ///< keys; false when there are not so many
    Json DataCollections() const;
    Json DataTresor() const;
    int TypeClesEtape() const;
    int ObjectifEtape() const;
};

/// Kept when it goes out of scope.
struct DossierCartes : Dossier<Cartes> {
    explicit DossierCartes(Joueur& joueur);
};

/// A friend is gone: the trades with him end, and the player has the cards that they owe him.
void FinirEchanges(Joueur& joueur, int parti);

// Invented friends: they take part in trades too

void RepondrePourAmi(const Cartes& siennes, Cartes::Echange& echange, bool accepte);  ///< with a card that the player lacks
void OffrirEchange(Joueur& joueur, Cartes& cartes);

// The cave's gifts

Json DataCaverne(Demande& d);  ///< the gifts of the cave, and whether he may receive them
void LivrerCadeaux(Monde& monde, Joueur& joueur, int etape);  ///< those that are won: how far they are on their way to him
Json Cadeaux(Joueur& joueur);                                 ///< of each: keys spent; -1 when it is won, none while it is locked
