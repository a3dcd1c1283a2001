#pragma once
class Json;

/// What the mini-games tell the server, and what they ask of it.
class ActionsMiniJeu {
public:
    static void StartMinijeuFromGainEnAttente(const Json& minijeu);  ///< a launch won it; null for none
};
