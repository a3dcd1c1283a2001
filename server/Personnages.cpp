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

const Personnage* Personnage::Trouver(int no_joueur) {
    return no_joueur >= 1 && no_joueur <= int(Tous().size()) ? &Tous()[no_joueur - 1] : nullptr;
}

int Personnage::Rang() const { return no_joueur; }

Json Personnage::Liste() const {
    return Json::List({no_joueur, 1, 0, 0, "", pays, likes, grade, genre, Rang(), nom, Visage()});
}

Json Personnage::Ami() const { return Json::List({no_joueur, 1, Ugc(), 1, nom, pays, likes, grade, genre, Rang()}); }
