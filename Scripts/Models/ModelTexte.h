#pragma once
#include <array>
#include <string>
#include <string_view>

/// The game's texts by number, in the player's language. Parts in braces stay for the caller to fill.
class ModelTexte {
public:
    static std::string GetTexte(int id, std::string_view genre = {});
    static std::string GetNomPays(std::string_view iso_pays, int maxLength = 0);

    // Numbers in words

    static std::string GetOrdinalNumber(int num, std::string_view genre = {});
    static std::string GetOrdinalSuffix(int num, std::string_view languageCode, bool feminine, bool supIfNeeded);
    /// The form of a text for a count; the text holds its forms separated by "||".
    static std::string GetTexteNombre(int nombre, std::string_view texte);

    // A noun for a count; -1 for the general plural

    static std::string GetTexteBoucliers(int nombre) { return Counted(nombre, 437); }
    static std::string GetTexteMedailles(int nombre) { return Counted(nombre, 438); }
    static std::string GetTexteSuperJetons(int nombre) { return Counted(nombre, 813); }
    static std::string GetTexteJetons(int nombre) { return Counted(nombre, 816); }
    static std::string GetTextePerles(int nombre) { return Counted(nombre, 819); }
    static std::string GetTextePerlesDor(int nombre) { return Counted(nombre, 822); }
    static std::string GetTexteLikes(int nombre) { return Counted(nombre, 830); }
    static std::string GetTexteEtoiles(int nombre) { return Counted(nombre, 831); }
    static std::string GetTexteCases(int nombre) { return Counted(nombre, 832); }
    static std::string GetTexteCadeaux(int nombre) { return Counted(nombre, 833); }
    static std::string GetTexteGagnants(int nombre) { return Counted(nombre, 834); }
    static std::string GetTexteCles(int typeCle, int nombreDeCle);

    // Texts with their parts filled

    static std::string GetTexteTiragesRestantsAvecNB(int nombre);
    static std::string GetTexteJetonRestant(int nombre);
    static std::string GetTextePusherForceSens(bool adroite);
    static std::string GetTexteCummunReserve(int valeur);
    static std::string GetTextInfoElementPusher(int id, int valeur);  ///< what the info bubble of a machine says
    static std::string BOUTIQUE_TITRE_JETON() { return GetTexteSuperJetons(-1); }
    static std::string BOUTIQUE_TITRE_BILLE_OFFRE() { return GetTextePerlesDor(-1); }
    static std::string BOUTIQUE_JETONS_GRATUIT_SUPER_JETONS();

    // Text numbers that screens index by a number of theirs

    static constexpr std::array TITRES_LOGIN_UGC = {1205, 1206, 1207, 1208, 1209, 1210, 1211};
    static constexpr std::array BOUTIQUE_PROMOS_TITRES = {1245, 1246, 1247, 1248, 1249, 1250, 1251, 1252, 1253,
                                                          1254, 1255, 1256, 1257, 1258, 1259, 1260, 1261, 1262};
    static constexpr std::array BOUTIQUE_OFFRE_PERLES_TITRES = {514, 515, 516};
    static constexpr std::array POPUP_INFO_RANGS__MINIJEUX = {96, 95, 94, 0, 97};
    static constexpr std::array PUSHER_GAIN_JACKPOT_INFO_BULLE = {502, 503, 504, 505, 506, 507, 508, 509, 510};
    static constexpr std::array PUSHER_NOMS_MONDE = {49, 50, 52, 53, 66, 67, 68, 69, 70, 71};
    static constexpr std::array COLLECTION_RARETE_SINGLE = {791, 794, 797, 798};
    static constexpr std::array COLLECTION_POPUP_TITRES_OFFRES_COFFRE = {475, 476, 477, 478};
    static constexpr std::array COLLECTION_POPUP_TEXTE_BANNIERE_OFFRES_COFFRE = {1111, 1111, 1112, 1113};
    static constexpr std::array COLLECTION_POPUP_DESCRIPTION_OFFRES_COFFRE = {479, 480, 481, 482};

    // The three games of the cross-game bonus

    static constexpr std::array<const char*, 3> MULTIBONUS_NOMS_JEUX = {
        "<nobr>Zelto Carnel</nobr>", "<nobr>Zelto Vrask</nobr>", "<nobr>Grumbo Zelto</nobr>"};
    static constexpr std::array<const char*, 3> MULTIBONUS_CLES_JEUX = {"zeltocarnel", "zeltovrask", "grumbozelto"};
    static const char* MULTIBONUS_NOMS_JEUX_BY_NAME(std::string_view key);  ///< empty for an unknown key; not used yet

private:
    static std::string Counted(int nombre, int id) { return GetTexteNombre(nombre, GetTexte(id)); }
};
