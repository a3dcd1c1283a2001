#include "Scripts/Caverne/ModelGagnantCaverne.h"

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Utf.h"
#include "engine/locale/Culture.h"

using X = ExtensionsDico;

static std::string Rogner(const std::string& texte, const char* signes) {
    size_t debut = texte.find_first_not_of(signes);
    return debut == texte.npos ? "" : texte.substr(debut, texte.find_last_not_of(signes) - debut + 1);
}

ModelGagnantCaverne ModelGagnantCaverne::FromPHPDatas(const Json& datas) {
    constexpr char BLANCS[] = " \t\r\n";
    ModelGagnantCaverne gagnant;
    // Some names were stored in another encoding than they are read in.
    gagnant.NomCadeau = Texte::Replace(Rogner(X::GetString(datas, "name"), "\\ \n\r/"), {"\u00C3\u00A9"}, {"é"});
    gagnant.UrlImage = X::GetString(datas, "url");
    gagnant.IdGagnant = X::GetString(datas, "id_gagnant");
    gagnant.Prix = X::GetFloat(datas, "prix");
    gagnant.nomJoueur = Rogner(X::GetString(datas, "nom"), BLANCS);
    gagnant.prenomJoueur = Rogner(X::GetString(datas, "prenom"), BLANCS);
    gagnant.dateDuGain = X::GetInt(datas, "date_gain");
    return gagnant;
}

std::string ModelGagnantCaverne::GetDate() const { return ModelPrincipal::DateTimeToHumanReadble(dateDuGain); }

std::string ModelGagnantCaverne::GetName() const {
    return Texte::ToNom(prenomJoueur) + " " + Culture::Current().Upper(Utf::FromCharacters(Utf::ToCharacters(nomJoueur).substr(0, 1))) + ".";
}
