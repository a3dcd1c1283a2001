/*
 * Loads the texts of a language from the resources on first use and keeps them for the life of the
 * process. En turns the wanted language into a served one, French or else English, and Charger
 * fills its three tables. A resource that cannot be read stops the loading with a Failure.
 */
#include "server/Textes.h"

#include <map>

#include "engine/core/Failure.h"
#include "engine/files/Resources.h"

static Json Fichier(const std::string& nom) {
    Json lu = Json::Read(Resources::Text(nom).value_or(""));
    if (!lu) throw Failure("the resource " + nom + " cannot be read");
    return lu;
}

static Textes Charger(const std::string& langue) {
    const std::string dossier = "textes/" + langue + "/";
    Textes textes{Fichier("texte_" + langue), Fichier(dossier + "perso"), Fichier(dossier + "pays")};
    for (const std::string& nom : Resources::Names(dossier, ".json"))
        if (const Json fichier = nom == "perso" || nom == "pays" ? Json() : Fichier(dossier + nom))
            for (const auto& [numero, texte] : fichier.Members()) textes.simples.Set(numero, texte);
    return textes;
}

std::string Textes::Servie(const std::string& langue) { return langue == "fr" ? "fr" : "en"; }

const Textes& Textes::En(const std::string& langue) {
    static std::map<std::string, Textes> connus;
    const std::string servie = Servie(langue);
    // Charger runs before the entry is made, so a Failure leaves none and the next call tries
    // again.
    if (!connus.contains(servie)) connus[servie] = Charger(servie);
    return connus.at(servie);
}

const Json& Textes::Langues() {
    static const Json langues = Json::Read(R"([
        {"code_langue": "fr", "nom_local": "Français", "drapeau": "fr", "drapeaux_alt": {"fr-CA": "ca", "fr-BE": "be", "fr-CH": "ch"}},
        {"code_langue": "en", "nom_local": "English", "drapeau": "gb", "drapeaux_alt": {"en-US": "us", "en-CA": "ca", "en-AU": "au"}}])");
    return langues;
}
