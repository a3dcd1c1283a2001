#pragma once
#include <string>
#include <vector>

class Json;

/// A gift that a player has won.
struct ModelGagnantCaverne {
    std::string NomCadeau, UrlImage, IdGagnant;
    float Prix = 0;  ///< in currency units
    std::string nomJoueur, prenomJoueur;
    double dateDuGain = 0;  ///< Unix time

    static ModelGagnantCaverne FromPHPDatas(const Json& datas);
    static void AjouterListe(const Json& data, std::vector<ModelGagnantCaverne>& gagnants);
    std::string GetDate() const;
    std::string GetName() const;  ///< the first name and a letter of the last one
};
