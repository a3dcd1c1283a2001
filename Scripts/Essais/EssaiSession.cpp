/*
 * Prepares the language, the image addresses and the country list in Created, for scenes that need
 * them. ChargerTextes sets the culture and hands the texts to LocaleParser.
 */
#include "Scripts/Essais/EssaiSession.h"

#include "Scripts/Models/InfosMonde.h"
#include "Scripts/Models/LocaleParser.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/Json.h"
#include "engine/data/Describe.h"
#include "engine/files/Resources.h"
#include "engine/locale/Culture.h"

DESCRIBE(EssaiSession, Component) {
    FIELD(langue);
    FIELD(auDepart);
}

void EssaiSession::Created() {
    ChargerTextes(langue);
    ParamServeur::URL_IMAGES_FLAGS = "http://127.0.0.1:8123/drapeaux/{iso_pays}.png";
    ParamServeur::URL_IMAGES_FAKE_USERS = "http://127.0.0.1:8123/visages/";
    const Json noms = Json::Read(Resources::Text("textes/" + langue + "/pays").value_or("{}"));
    for (const auto& [iso, nom] : noms.Members()) InfosMonde::ListePays.push_back({iso, nom.Text(), nom.Text()});
    // Sorted by the rules of the current culture, so ChargerTextes has to have set it before.
    std::sort(InfosMonde::ListePays.begin(), InfosMonde::ListePays.end(),
              [](const Pays& a, const Pays& b) { return Culture::Current().Compare(a.nom, b.nom) < 0; });
}

void EssaiSession::ChargerTextes(const std::string& langue) {
    Culture::SetCurrent(langue);
    const std::string dossier = "textes/" + langue + "/";
    // The base texts come first and the tables of the folder are set on top of them; pays and
    // perso go to parsers of their own. A missing file counts as an empty table.
    Json textes = Json::Read(Resources::Text("texte_" + langue).value_or("{}"));
    for (const std::string& nom : Resources::Names(dossier, ".json")) {
        const std::string table = Resources::Text(dossier + nom).value_or("{}");
        if (nom == "pays") LocaleParser::FromJSONPays(table);
        else if (nom == "perso") LocaleParser::FromJSONPerso(table);
        else for (const auto& [numero, texte] : Json::Read(table).Members()) textes.Set(numero, texte);
    }
    // Called once, after the loop, so that the parser gets the merged texts as a whole.
    LocaleParser::FromJSON(textes.Write());
}
