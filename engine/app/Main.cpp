#include "engine/app/Program.h"
#include "engine/app/Viewer.h"
#include "engine/core/Declarations.h"
#include "server/Exemples.h"

/// The game, in Scripts, and the local server that answers it, in server.
void StartGame();
void StartServeurLocal();

int main(int argumentCount, char** arguments) {
    Viewer::OpenWith(&Exemples::Montrer);
    return Program::Run(argumentCount, arguments, {&engineDeclarations, &gameDeclarations}, [] {
        StartServeurLocal();
        StartGame();
    });
}
