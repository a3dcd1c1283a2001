/*
 * Fills shared tables with made-up ranks, settings and three players, then asks PopupManager for
 * one pop-up per entry of popups, in the order of that list. Started writes the static tables and
 * models first, and Exemple then picks its data from the players built there. What is written is
 * shared by the whole program and is not put back afterwards.
 */
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/PopUps/PopupManager.h"
#include "engine/data/Describe.h"

/// Opens the pop-ups between players, one after the other, for Essais/Social.
class EssaiSocial : public Component {
    COMPONENT(EssaiSocial)
public:
    void Started() override;

private:
    std::vector<typePopUps> popups;
};

DESCRIBE(EssaiSocial, Component) { REQUIRED(popups); }

// joueurs needs at least two entries, since AttaqueRecue takes the second one, whose gold_vol is
// 12550. A type without a case of its own gets a plain AbsPopupData that carries just the type.
static PopupData Exemple(typePopUps type, const std::vector<std::shared_ptr<HistoAttaque>>& joueurs) {
    switch (type) {
        case typePopUps::ProfilJoueur: return std::make_shared<Data_ProfilJoueur>(joueurs[0], Action<>());
        case typePopUps::SignalerJoueur: return std::make_shared<Data_SignalerJoueur>(joueurs[0], Action<>());
        case typePopUps::SupprimerAmi: return std::make_shared<Data_SupprimerAmi>(joueurs[0]);
        case typePopUps::AmisAttaque: return std::make_shared<Data_AmisAttaque>(Action<std::shared_ptr<HistoAttaque>>());
        case typePopUps::RevengeAttaque: return std::make_shared<Data_RevengeAttaque>(Action<std::shared_ptr<HistoAttaque>>());
        case typePopUps::AttaqueRecue: return std::make_shared<Data_AttaqueRecue>(joueurs[1]);
        case typePopUps::PassageDeGrade: return std::make_shared<Data_PassageDeGrade>(1, 2, 10);
        case typePopUps::ProfilUGC: return std::make_shared<Data_ProfilUGC>();
        default: return std::make_shared<AbsPopupData>(type);
    }
}

void EssaiSocial::Started() {
    const int LIKES[] = {0, 10, 50, 200, 1000}, PERLES[] = {0, 5, 10, 20, 50};
    // Adds to the list rather than replacing it, so a second Started would add the five ranks
    // again. Grade 2, for instance, gives {50, 10, 3982}.
    for (int grade = 0; grade < 5; ++grade) ParamsConcours::liste_des_rangs.push_back({LIKES[grade], PERLES[grade], 3980 + grade});
    ParamsConcours::regles_inclusion_ranking = std::vector<std::vector<int>>{{}, {0, 2}, {1, 4}, {2, 6}, {4, 8}};
    ParamsGlobal::max_attaque_par_jour = 10;
    const InfosAmi infos[] = {
        {.no_joueur = 2, .ugc_id = 12, .fake_img = "visage1", .fake_nom = "Marguerite", .isoPays = "fr", .nbLikes = 134, .grade = 2, .genre = "f", .Rang = 1204},
        {.no_joueur = 3, .ugc_id = 13, .fake_img = "visage2", .fake_nom = "Jean-Sébastien de la Tour", .isoPays = "be", .nbLikes = 45200, .grade = 4, .genre = "m", .Rang = 2},
        {.no_joueur = 4, .ugc_id = 14, .fake_img = "visage3", .fake_nom = "<size=300%>Ruse</size>", .isoPays = "se", .nbLikes = 980, .grade = 3},
    };
    std::vector<std::shared_ptr<HistoAttaque>> joueurs;
    for (const InfosAmi& info : infos) {
        // joueurs and Attaques share this one object, so the fields set below are seen through
        // both; the ModelAmi is built apart, from info.
        auto attaque = joueurs.emplace_back(std::make_shared<HistoAttaque>(info));
        attaque->gold_vol = info.no_joueur == 3 ? 12550 : info.no_joueur == 4 ? -1 : 0;
        attaque->recu_valide = 1;
        ModelHistoAttaque::Attaques.push_back(attaque);
        ModelAmis::liste_amis_externes.push_back(std::make_shared<ModelAmi>(info));
    }
    PopupManager::StopPreventPopup();
    for (typePopUps type : popups) PopupManager::AffichePopup(Exemple(type, joueurs));
}
