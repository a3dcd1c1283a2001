/*
 * Holds the choices by service name and the list of what was heard, and keeps one small text per
 * service in a file. At program load both memory stores are emptied before PUSHER_DEVICE is read.
 */
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"

#include <cstdlib>
#include <map>

#include "engine/core/Declarations.h"
#include "engine/files/Files.h"

static std::map<std::string, std::string, std::less<>> choisis;

static std::vector<std::string> entendu;
std::vector<std::string>& Doublures::Entendu() { return entendu; }

PROGRAM_LOAD(Doublures) {
    entendu.clear();
    choisis.clear();
    if (const char* choix = getenv("PUSHER_DEVICE")) Doublures::Choisir(choix);
}

void Doublures::Choisir(std::string_view choix) {
    while (!choix.empty()) {
        std::string_view un = choix.substr(0, choix.find(' '));
        // Skips the word and the space after it. The last word has no space: for "Pubs=Lentes"
        // min(12, 11) removes just the 11 characters left.
        choix.remove_prefix(std::min(un.size() + 1, choix.size()));
        // A word without = is passed over. The first = splits, so a value may contain more of
        // them; a name given twice keeps its last value.
        if (size_t egal = un.find('='); egal != un.npos) choisis[std::string(un.substr(0, egal))] = un.substr(egal + 1);
    }
}

std::string Doublures::Choisi(std::string_view service) {
    auto found = choisis.find(service);
    return found == choisis.end() ? "" : found->second;
}

static std::string Fichier(const std::string& service) { return Files::DataFolder() + "/doublures/" + service; }

std::string Doublures::Garde(const std::string& service) { return Files::Read(Fichier(service)).value_or(""); }
void Doublures::Garder(const std::string& service, const std::string& valeur) {
    Files::MakeFolder(Files::DataFolder() + "/doublures");
    Files::Write(Fichier(service), valeur);
}
