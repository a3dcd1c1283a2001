#include <memory>

#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "engine/app/Program.h"
#include "engine/core/Failure.h"
#include "engine/core/Log.h"
#include "engine/files/Files.h"
#include "server/Magasin.h"
#include "server/ServeurLocal.h"

/// Called at every start of the game, before its first request: the game then plays against a server of its own, or
/// against the one whose address the variable PUSHER_SERVICE holds.
void StartServeurLocal() {
    if (const char* ailleurs = getenv("PUSHER_SERVICE"); ailleurs && *ailleurs) return ParamServeur::SetService(ailleurs);
    try {
        static ServeurLocal serveur({.fichier = Files::DataFolder() + "/serveur.json"});
        static const Magasin magasin(Files::DataFolder() + "/magasin.json");
        serveur.AvecMagasin(magasin.Adresse());
        Doublures::Choisir("Magasin=" + magasin.Adresse());
        ParamServeur::SetService(serveur.Adresse());
    } catch (const Failure& failure) {
        Log::Unhandled("the local server", failure.what() + std::string(". PUSHER_SERVICE plays against it."));
        Program::Quit();
    }
}
