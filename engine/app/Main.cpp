#include "engine/app/Program.h"
#include "engine/core/Declarations.h"

/// The game, in Scripts.
void StartGame();

int main(int argumentCount, char** arguments) {
    return Program::Run(argumentCount, arguments, {&engineDeclarations, &gameDeclarations}, StartGame);
}
