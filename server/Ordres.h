#pragma once
#include <string>
#include <vector>

class Json;
class Monde;
struct Joueur;

/// What tests and developers can order, for the page that lists it. An order without an effect of its own waits until the
/// part of the server that it is for asks for it; services may ask for others than these.
///
/// A player is made in a few words: a row of orders, such as "niveau 2 billes 19 gold 250000". Whoever needs another word
/// for his players adds a line to the table.
struct Ordre {
    const char* nom;
    const char* aide;
    void (*faire)(Monde& monde, Joueur& joueur, const std::string& valeur) = nullptr;
    static const std::vector<Ordre>& Tous();
    static const Ordre* Trouver(const std::string& nom);
};

/// What the player has, by the names of the orders that give it.
Json Avoirs(Joueur& joueur);
