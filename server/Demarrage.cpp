#include <memory>

#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/files/Files.h"
#include "server/ServeurLocal.h"

/// Called at every start of the game, before its first request: the game then plays against a server of its own, or
/// against the one whose address the variable PUSHER_SERVICE holds.
void StartServeurLocal() {
    if (const char* ailleurs = getenv("PUSHER_SERVICE"); ailleurs && *ailleurs) return ParamServeur::SetService(ailleurs);
    static const ServeurLocal serveur({.fichier = Files::DataFolder() + "/serveur.json"});
    ParamServeur::SetService(serveur.Adresse());
}
