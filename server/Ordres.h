#pragma once
#include <string>
#include <vector>

class Monde;

/// What tests and developers can order, for the page that lists it. An order without an effect of its own waits until the
/// part of the server that it is for asks for it; services may ask for others than these.
struct Ordre {
    const char* nom;
    const char* aide;
    void (*faire)(Monde& monde, const std::string& valeur) = nullptr;
    static const std::vector<Ordre>& Tous();
};
