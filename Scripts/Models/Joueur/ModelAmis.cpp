#include "Scripts/Models/Joueur/ModelAmis.h"

#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Statics.h"

using M = ModelAmis;

std::vector<std::shared_ptr<ModelAmi>> M::liste_amis_externes = AtLoad(liste_amis_externes),
                                       M::liste_amis_autre_jeux = AtLoad(liste_amis_autre_jeux);

void M::FromListAmis(const Json& liste) {
    if (!liste.IsList()) return;
    liste_amis_externes.clear();
    liste_amis_autre_jeux.clear();
    for (const Json& infos : liste.Items())
        if (auto ami = ModelAmi::FromUGCInfos(infos)) (ami->joueAuJeu ? liste_amis_externes : liste_amis_autre_jeux).push_back(ami);
}

M::Profil M::GetInfoFromUGCID(int ugcID) {
    if (ugcID == ModelProfilSocial::UGCID) return {ModelProfilSocial::VersionPic, ModelProfilSocial::Pseudo()};
    for (const auto* liste : {&liste_amis_externes, &liste_amis_autre_jeux})
        for (const auto& ami : *liste)
            if (ami->ugc_id == ugcID) return {ami->ugc_version, ami->ugc_pseudo};
    return {};
}
