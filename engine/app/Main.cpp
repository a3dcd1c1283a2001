#include "engine/core/Log.h"

int main() {
    Log::Info("nothing to play yet");
    return 0;
}
