#pragma once

/// What the sources declare, listed by the build (see tools/list-declarations). Each list ends with an empty entry.
struct Declaration {
    const char* name = nullptr;
    void (*run)() = nullptr;
};

struct Declarations {
    const Declaration* types;      ///< component classes, records and shared assets, by name
    const Declaration* loadHooks;  ///< static state set to its start values, in order
};

extern const Declarations engineDeclarations;
extern const Declarations gameDeclarations;

/// Sets the static state of NAME to its start values; runs before any scene object exists, at every start.
#define PROGRAM_LOAD(Name) void ProgramLoad_##Name()
