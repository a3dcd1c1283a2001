/*
 * Keeps the friends in two lists, split by whether they play this game, and finds them by profile
 * or player number. FromListAmis rebuilds both lists together. Questions about the signed-in
 * player are answered from his own models, not from the lists.
 */
#include "Scripts/Models/Joueur/ModelAmis.h"

#include <algorithm>

#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Statics.h"

using M = ModelAmis;

std::vector<std::shared_ptr<ModelAmi>> M::liste_amis_externes = AtLoad(liste_amis_externes),
                                       M::liste_amis_autre_jeux = AtLoad(liste_amis_autre_jeux);

void M::FromListAmis(const Json& liste) {
    // Without a list the known friends stay; an empty list removes them all.
    if (!liste.IsList()) return;
    liste_amis_externes.clear();
    liste_amis_autre_jeux.clear();
    // Entries of fewer than ten values give no friend and are skipped.
    for (const Json& infos : liste.Items())
        if (auto ami = ModelAmi::FromUGCInfos(infos)) (ami->joueAuJeu ? liste_amis_externes : liste_amis_autre_jeux).push_back(ami);
}

M::Profil M::GetInfoFromUGCID(int ugcID) {
    if (ugcID == ModelProfilSocial::UGCID) return {ModelProfilSocial::VersionPic, ModelProfilSocial::Pseudo()};
    for (const auto* liste : {&liste_amis_externes, &liste_amis_autre_jeux})
        for (const auto& ami : *liste)
            if (ami->ugc_id == ugcID) return {ami->ugc_version, ami->ugc_pseudo};
    // An unknown profile has version -1, which differs from 0, a profile without a photo.
    return {};
}

InfosAmi M::InfosMoi() {
    InfosAmi moi;
    moi.no_joueur = ModelJoueur::IDJoueur;
    moi.no_base = ModelJoueur::NoBase;
    moi.ugc_id = ModelProfilSocial::UGCID;
    moi.ugc_version = ModelProfilSocial::VersionPic;
    moi.ugc_pseudo = ModelProfilSocial::Pseudo();
    moi.isoPays = ModelJoueur::isoPays;
    moi.genre = ModelJoueur::genre;
    moi.nbLikes = ModelClassementMondial::nb_likes;
    moi.grade = ModelClassementMondial::grade;
    return moi;
}

// Each call builds a new object from present values, so later changes to the player do not reach
// it.
std::shared_ptr<ModelAmi> M::GetMoi() { return std::make_shared<ModelAmi>(InfosMoi()); }

std::shared_ptr<ModelAmi> M::GetAmiFromNoJoueur(int no_joueur) {
    // 0 marks someone who does not play this game, so it must not match anyone.
    if (no_joueur < 1) return nullptr;
    if (no_joueur == ModelJoueur::IDJoueur) return GetMoi();
    for (const auto& ami : liste_amis_externes)
        if (ami->no_joueur == no_joueur) return ami;
    return nullptr;
}

std::map<int, std::shared_ptr<ModelAmi>> M::GetAllByIDs() {
    std::map<int, std::shared_ptr<ModelAmi>> amis;
    // Should two friends share a profile number, the later one replaces the earlier.
    for (const auto& ami : liste_amis_externes) amis[ami->ugc_id] = ami;
    return amis;
}

bool M::IsAmi(int ugcid) {
    return std::any_of(liste_amis_externes.begin(), liste_amis_externes.end(), [&](const auto& ami) { return ami->ugc_id == ugcid; });
}
