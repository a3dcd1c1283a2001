/*
 * Reads the resources of one language and gives them to LocaleParser: pays and perso go to their
 * own parsers, and the other tables are merged into the main one, texte_fr for "fr". A missing
 * resource counts as an empty object.
 */
#include "Scripts/Essais/EssaiTextes.h"

#include "Scripts/Models/LocaleParser.h"
#include "Scripts/Utilities/Json.h"
#include "engine/data/Describe.h"
#include "engine/files/Resources.h"
#include "engine/locale/Culture.h"

DESCRIBE(EssaiTextes, Component) {
    FIELD(langue);
}

void EssaiTextes::Charger(const std::string& langue) {
    Culture::SetCurrent(langue);
    const std::string dossier = "textes/" + langue + "/";
    Json textes = Json::Read(Resources::Text("texte_" + langue).value_or("{}"));
    for (const std::string& nom : Resources::Names(dossier, ".json")) {
        const std::string table = Resources::Text(dossier + nom).value_or("{}");
        if (nom == "pays") LocaleParser::FromJSONPays(table);
        else if (nom == "perso") LocaleParser::FromJSONPerso(table);
        else for (const auto& [numero, texte] : Json::Read(table).Members()) textes.Set(numero, texte);
    }
    // Handed over after the loop, once the merge is complete.
    LocaleParser::FromJSON(textes.Write());
}
