#pragma once
#include <string>
#include <string_view>

/// The character scrambler that client and server share. It works on 16-bit units; what is not in the alphabet passes
/// unchanged. LIMITE chooses the alphabet of letters and digits.
class Vigenere {
public:
    static std::string CrypteVigenere(std::string_view chaine, std::string_view cle, bool limite);
    static std::string DecrypteVigenere(std::string_view chaine, std::string_view cle, bool limite);

    static std::string GetXMLID(int len);              ///< a random text, 16 characters for a request's id
    static std::string GetSecureKey(std::string_view id);  ///< a request's id as a key: 16 characters
    static std::string GetImgUGC(int ugcID);           ///< the file name part of a player's photo
    static std::string GetHashString(std::string_view text);  ///< SHA-256, 64 upper-case hexadecimal digits
};
