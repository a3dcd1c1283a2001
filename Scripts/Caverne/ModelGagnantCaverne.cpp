/*
 * Reads winners out of server data and formats their name and date for display. Texts are trimmed
 * on reading, so the formatting methods needn't do it. AjouterListe appends without clearing,
 * which lets ModelCadeauxGagnes gather several answers in one list; a caller that wants a fresh
 * list empties it first.
 */
#include "Scripts/Caverne/ModelGagnantCaverne.h"

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Utf.h"
#include "engine/locale/Culture.h"

using X = ExtensionsDico;

ModelGagnantCaverne ModelGagnantCaverne::FromPHPDatas(const Json& datas) {
    ModelGagnantCaverne gagnant;
    const std::string nom = X::GetString(datas, "name");
    // Some names were stored in another encoding than they are read in.
    gagnant.NomCadeau = Texte::Replace(std::string(Texte::Rogner(nom, "\\ \n\r/")), {"\u00C3\u00A9"}, {"é"});
    gagnant.UrlImage = X::GetString(datas, "url");
    gagnant.IdGagnant = X::GetString(datas, "id_gagnant");
    gagnant.Prix = X::GetFloat(datas, "prix");
    gagnant.nomJoueur = std::string(Texte::Rogner(X::GetString(datas, "nom")));
    gagnant.prenomJoueur = std::string(Texte::Rogner(X::GetString(datas, "prenom")));
    gagnant.dateDuGain = X::GetInt(datas, "date_gain");
    return gagnant;
}

void ModelGagnantCaverne::AjouterListe(const Json& data, std::vector<ModelGagnantCaverne>& gagnants) {
    for (const Json& gagnant : data.Items())
        if (gagnant.IsObject()) gagnants.push_back(FromPHPDatas(gagnant));
}

std::string ModelGagnantCaverne::GetDate() const { return ModelPrincipal::DateTimeToHumanReadble(dateDuGain); }

std::string ModelGagnantCaverne::GetName() const {
    // The initial is cut by characters and not by bytes, or an accented letter, which takes
    // several bytes in UTF-8, would be split.
    return Texte::ToNom(prenomJoueur) + " " + Culture::Current().Upper(Utf::FromCharacters(Utf::ToCharacters(nomJoueur).substr(0, 1))) + ".";
}
