/*
 * Reads the invented players from a resource once, then extends them to a crowd of a thousand. A
 * player's number is his place in the list plus one, in Tous(), Foule() and Trouver() alike, and
 * it doubles as his rank. So the order of the resource sets the ranking, and both lists stay fixed
 * once built.
 */
#include "server/Personnages.h"

#include "engine/core/Failure.h"
#include "engine/files/Resources.h"

const std::vector<Personnage>& Personnage::Tous() {
    static const std::vector<Personnage> tous = [] {
        std::vector<Personnage> lus;
        Json fichier = Json::Read(Resources::Text("serveur/personnages").value_or(""));
        for (const Json& p : fichier.Items())
            lus.push_back({int(lus.size()) + 1, p.At(0).Text(), p.At(1).Text(), p.At(2).Text(), int(p.At(3).Int()), int(p.At(4).Int()),
                           int(p.At(5).Int())});
        if (lus.empty()) throw Failure("the resource serveur/personnages cannot be read");
        return lus;
    }();
    return tous;
}

const std::vector<Personnage>& Personnage::Foule() {
    static const std::vector<Personnage> foule = [] {
        constexpr size_t NOMBRE = 1000;  // real players have higher numbers
        const size_t connus = Tous().size();
        std::vector<Personnage> gens = Tous();
        for (size_t i = connus; i < NOMBRE; ++i) {
            // With 20 known players, i = 45 copies entry 5, makes it number 46, adds the name of
            // entry 2 and divides the likes by 3.
            Personnage p = gens[i % connus];
            p.no_joueur = int(i) + 1;
            p.nom += " " + gens[i / connus % connus].nom;
            p.likes /= int(i / connus) + 1;
            gens.push_back(p);
        }
        return gens;
    }();
    return foule;
}

const Personnage* Personnage::Trouver(int no_joueur) {
    return no_joueur >= 1 && no_joueur <= int(Foule().size()) ? &Foule()[size_t(no_joueur) - 1] : nullptr;
}

int Personnage::Rang() const { return no_joueur; }

Json Personnage::Liste() const {
    return Json::List({no_joueur, 1, Ugc(), 0, "", pays, likes, grade, genre, Rang(), nom, Visage()});
}

Json Personnage::Ami() const { return Json::List({no_joueur, 1, Ugc(), 1, nom, pays, likes, grade, genre, Rang()}); }
