#include "engine/app/Program.h"
#include "engine/core/Declarations.h"

/// The game, in Scripts, and the local server that answers it, in server.
void StartGame();
void StartServeurLocal();

int main(int argumentCount, char** arguments) {
    return Program::Run(argumentCount, arguments, {&engineDeclarations, &gameDeclarations}, [] {
        StartServeurLocal();
        StartGame();
    });
}
