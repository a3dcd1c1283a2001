#include "Scripts/Models/Joueur/ModelProfilSocial.h"

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "engine/core/Statics.h"

int ModelProfilSocial::UGCID = AtLoad(UGCID), ModelProfilSocial::VersionPic = AtLoad(VersionPic),
    ModelProfilSocial::etat_validation = AtLoad(etat_validation);
std::string ModelProfilSocial::UrlPhotos = AtLoad(UrlPhotos);
static std::string pseudo = AtLoad(pseudo);

std::string ModelProfilSocial::Pseudo() { return pseudo.empty() ? ModelJoueur::fake_nom : pseudo; }
void ModelProfilSocial::SetPseudo(const std::string& nom) { pseudo = nom; }
void ModelProfilSocial::MajProfilSocial(const Json&) {}
void ModelProfilSocial::FromLogin(const Json&) {}
