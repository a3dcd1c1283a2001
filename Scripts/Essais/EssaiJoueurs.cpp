/*
 * Fills two kinds of rows from the same five invented players. The static ranks and limits are set
 * first, so that they are in place when Init runs on the rows.
 */
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/Params/ParamsJetonsGratuits.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/Social/ItemClassementAmis.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

/// Fills the rows of Essais/Joueurs.
class EssaiJoueurs : public Component {
    COMPONENT(EssaiJoueurs)
public:
    void Started() override;

private:
    std::vector<Ref<ItemClassement>> joueurs;
    std::vector<Ref<ItemClassementAmis>> amis;
};

DESCRIBE(EssaiJoueurs, Component) {
    REQUIRED(joueurs);
    REQUIRED(amis);
}

void EssaiJoueurs::Started() {
    // Gives one rank for each grade from 0 to 10, as the first player below has grade 10. The text
    // numbers stop rising at grade 4: grade 3 takes 3983, grades 4 to 10 share 3984.
    for (int grade = 0; grade <= 10; ++grade) ParamsConcours::liste_des_rangs.push_back({.idTexte = 3980 + std::min(grade, 4)});
    ParamsJetonsGratuits::max_jetons_amis_par_jour = 5;
    ParamsGlobal::JetonsMax = 25;
    // The samples cover short and long names, one with markup in it, a missing genre, and likes
    // from 3 to 1234567.
    const InfosAmi infos[] = {
        {.no_joueur = 2, .fake_img = "visage1", .fake_nom = "Marguerite", .isoPays = "fr", .nbLikes = 1234567, .grade = 10, .genre = "f"},
        {.no_joueur = 3, .fake_img = "visage2", .fake_nom = "Jean-Sébastien de la Tour", .isoPays = "be", .nbLikes = 45200, .grade = 7, .genre = "m"},
        {.no_joueur = 4, .fake_img = "visage3", .fake_nom = "<size=300%>Ruse</size>", .isoPays = "se", .nbLikes = 980, .grade = 5},
        {.no_joueur = 5, .fake_img = "visage4", .fake_nom = "Ana", .isoPays = "pt", .nbLikes = 12, .grade = 2, .genre = "f"},
        {.no_joueur = 0, .fake_img = "visage5", .fake_nom = "Moi", .isoPays = "de", .nbLikes = 3, .grade = 0},
    };
    const int rangs[] = {1, 2, 3, 4, 12345};
    // Stops at the shorter of the two lists: with three rows only the first three players appear,
    // and rows beyond the fifth are left as they are.
    for (size_t i = 0; i < joueurs.size() && i < std::size(infos); ++i) joueurs[i]->Init(rangs[i], std::make_shared<ModelAmi>(infos[i]), true);
    for (size_t i = 0; i < amis.size(); ++i) {
        auto ami = std::make_shared<ModelEchangeJeton>(infos[i]);
        ami->Rang = int(i);
        // Row 0 shows a token received and row 2 one sent; the others show neither.
        ami->recu = i == 0;
        ami->envoye = i == 2;
        amis[i]->Init(ami, {}, {}, {});
    }
}
