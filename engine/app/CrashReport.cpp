#include "engine/app/CrashReport.h"

#include <unistd.h>

#include <csignal>
#include <cstdio>

#include "engine/core/Log.h"
#include "engine/files/Files.h"

namespace {

std::string path;

// Best effort: the heap may be broken. The default handling then ends the program.
void Write(int signal) {
    std::signal(signal, SIG_DFL);
    alarm(3);  // in case that who crashed holds the log
    if (std::FILE* file = std::fopen(path.c_str(), "w")) {
        std::fprintf(file, "signal %d\n", signal);
        std::fputs(Log::Recent().c_str(), file);
        std::fclose(file);
    }
    std::raise(signal);
}

}  // namespace

void CrashReport::Install() {
    path = Files::DataFolder() + "/crash.txt";
    for (int signal : {SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL})
        if (auto before = std::signal(signal, Write); before != SIG_DFL) std::signal(signal, before);
}
