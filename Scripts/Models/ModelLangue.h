#pragma once
#include <array>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Action.h"

class Json;

/// A language that the game can be played in.
class ModelLangue {
public:
    std::string iso2;
    std::string nom;          ///< in the language itself
    std::string iso_drapeau;  ///< the code of its flag
    std::vector<std::pair<std::string, std::string>> iso_drapeau_alt;  ///< another flag by locale
    const std::string& GetDrapeau(const std::string& locale) const;
    std::string ToString() const;  ///< not used yet

    static constexpr std::array ListeLanguesINAPP = {"fr", "en", "es", "de", "it", "pt", "tr", "pl", "sv"};
    static std::vector<ModelLangue> ListeLangues;  ///< what the server offers
    static void FromList(const Json& list);
    static bool IsLangueDispo(const std::string& code);

    /// The player changes the language of the account. Without a completion the game restarts in it.
    static void SetLangueActuelle(const std::string& code, const Action<>& onComplete = {});
};
