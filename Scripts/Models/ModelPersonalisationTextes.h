#pragma once
#include <string>
#include <string_view>
#include <utility>

class Json;

/// The three text packs as received, with their versions and what they were fetched for. They are mirrored in the
/// stored preferences, so that a restart shows texts at once.
class ModelPersonalisationTextes {
public:
    static std::string Langue, Genre;
    static std::string IsoPays, IsoRegion, IsoVille;
    static std::string VersionActu, VersionActuPerso, VersionActuPays;
    static std::string Textes, TextesPerso, TextesPays;

    /// At start-up: the stored packs into the text tables, or the built-in one of the language.
    static void Init(const std::string& DeviceLang);
    // Each tells whether the packs now are of another language or gender, and must be fetched again
    static bool SetLangue(const std::string& langue);
    static bool SetGenre(const std::string& genre);
    static void FromGetTextDatas(const Json& datas);  ///< a text reply

    /// The next step of one personalised text: the seed of its order and the position in it.
    static std::pair<int, int> GetInfoPersonnalisation(int id_texte, int nb_textes);

    static void ToLocalDatas();
    static void FromLocalDatas();
};
