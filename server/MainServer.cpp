/*
 * Runs the game server and the store in one process until SIGINT or SIGTERM arrives. The options
 * are read first, then both servers start, the game server learns the store's address, and the
 * addresses are printed. The exit code is 0 after a signal, 1 after an exception and 2 for an
 * unknown option.
 */
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <string>

#include "engine/core/Failure.h"
#include "engine/files/Files.h"
#include "server/Magasin.h"
#include "server/ServeurLocal.h"

static constexpr char AIDE[] = R"(server [options]: the game's services on this machine, until it is interrupted
  --port N       (8123); real-time messages come from the next one, the store is behind it
  --file NAME    keeps the players (in the game's data folder)
  --redis HOST   also publishes real-time messages there
)";

int main(int nombre, char** arguments) try {
    ServeurLocal::Options options{.fichier = Files::DataFolder() + "/serveur.json", .port = 8123};
    // Options go in pairs; a last one without a value gets an empty text.
    for (int i = 1; i < nombre; i += 2) {
        std::string nom = arguments[i];
        const char* valeur = i + 1 < nombre ? arguments[i + 1] : "";
        if (nom == "--port") options.port = atoi(valeur);
        else if (nom == "--file") options.fichier = valeur;
        else if (nom == "--redis") options.redis = valeur;
        else return std::fputs(AIDE, stderr), 2;
    }
    // 8123 gives 8124 here and 8125 for the store; 0 stays 0 for both.
    options.portTempsReel = options.port ? options.port + 1 : 0;
    sigset_t signaux;
    sigemptyset(&signaux);
    sigaddset(&signaux, SIGINT);
    sigaddset(&signaux, SIGTERM);
    // Blocked before any thread starts, since threads inherit the mask. Otherwise a signal could
    // end the process instead of reaching sigwait.
    sigprocmask(SIG_BLOCK, &signaux, nullptr);

    ServeurLocal serveur(options);
    const Magasin magasin(options.fichier.empty() ? "" : options.fichier + ".magasin", options.port ? options.port + 2 : 0);
    serveur.AvecMagasin(magasin.Adresse());
    std::printf("%s\nstore: %s\n", serveur.Adresse().c_str(), magasin.Adresse().c_str());
    std::fflush(stdout);
    int signal;
    sigwait(&signaux, &signal);
    return 0;
} catch (const std::exception& e) {
    std::fprintf(stderr, "%s\n", e.what());
    return 1;
}
