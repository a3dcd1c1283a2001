/*
 * Scrambles text by moving each character along an alphabet, by an amount taken from the key and
 * from the character's position. Shifted does the work in both directions, and the public pair
 * only chooses the sign, so a text comes back when key and alphabet are the same. The photo names
 * use the same routine with a key from the build settings.
 */
#include "Scripts/ServerDatas/Vigenere.h"

#include <array>
#include <vector>

#include "Scripts/ServerDatas/BuildSettings.h"
#include "engine/core/Digest.h"
#include "engine/core/Random.h"
#include "engine/core/Utf.h"

namespace {

/// An alphabet with the place of each unit in it.
class Alphabet {
public:
    explicit Alphabet(const std::u16string& units) : units(units) {
        // One entry for each possible 16-bit unit, so PlaceOf needs no range check; -1 marks a
        // unit outside the alphabet.
        places_.assign(0x10000, -1);
        // Runs backwards so that the first place wins if a unit occurs twice.
        for (size_t i = units.size(); i--;) places_[units[i]] = short(i);
    }
    // Only a reference, so the alphabet's text must outlive this object.
    const std::u16string& units;
    int PlaceOf(char16_t unit) const { return places_[unit]; }

    static const Alphabet& Chosen(bool limite) {
        static const Alphabet full(BuildSettings::Get().ALPHABET), limited(BuildSettings::Get().ALPHABET_LIMITE);
        return limite ? limited : full;
    }

private:
    std::vector<short> places_;
};

std::string Shifted(std::string_view chaine, std::string_view cle, bool limite, int sign) {
    const Alphabet& alphabet = Alphabet::Chosen(limite);
    const int n = int(alphabet.units.size());
    std::vector<int> key;
    // A key unit outside the alphabet counts as a shift of 1, in both directions alike.
    for (char16_t unit : Utf::ToUnits(cle)) key.push_back(alphabet.PlaceOf(unit) < 0 ? 1 : alphabet.PlaceOf(unit));
    if (key.empty()) return std::string(chaine);  // a file cut short leaves no key

    std::u16string text = Utf::ToUnits(chaine);
    size_t inKey = 0;
    int inAlphabet = 0;
    for (char16_t& unit : text) {
        if (int place = alphabet.PlaceOf(unit); place >= 0) {
            // Say n is 10, the key gives 7 and the position is 5: the shift 12 becomes 2. Place 9
            // then moves to 11, which wraps to 1; with sign -1, place 1 goes to -1, which wraps
            // back to 9.
            int shift = key[inKey] + inAlphabet;  // below 2 n
            place += sign * (shift < n ? shift : shift - n);
            unit = alphabet.units[place < 0 ? place + n : place < n ? place : place - n];
        }
        // Both counters also advance over units that pass unchanged. Decryption meets those units
        // at the same positions, so the two directions stay in step.
        if (++inKey == key.size()) inKey = 0;
        if (++inAlphabet == n) inAlphabet = 0;
    }
    return Utf::FromUnits(text);
}

std::string PaddedLeft(std::string text, size_t length) {
    return text.size() < length ? std::string(length - text.size(), '0') + text : text;
}

}  // namespace

std::string Vigenere::CrypteVigenere(std::string_view chaine, std::string_view cle, bool limite) {
    return Shifted(chaine, cle, limite, 1);
}

std::string Vigenere::DecrypteVigenere(std::string_view chaine, std::string_view cle, bool limite) {
    return Shifted(chaine, cle, limite, -1);
}

std::string Vigenere::GetXMLID(int len) {
    const std::u16string& units = BuildSettings::Get().ALPHABET_LIMITE;
    std::u16string id;
    while (len-- > 0) id += units[Random::Range(0, int(units.size()))];
    return Utf::FromUnits(id);
}

// Short ids get zeros in front, so "abc" becomes thirteen zeros and "abc"; longer ones keep their
// first 16 characters.
std::string Vigenere::GetSecureKey(std::string_view id) { return PaddedLeft(std::string(id), 16).substr(0, 16); }

std::string Vigenere::GetImgUGC(int ugcID) {
    // Id 42 is scrambled as "0000000042". The padding gives short ids the same length as long
    // ones.
    return CrypteVigenere(PaddedLeft(std::to_string(ugcID), 10), BuildSettings::Get().CLE_PHOTOS, true);
}

std::string Vigenere::GetHashString(std::string_view text) { return Digest::Sha256(text); }
