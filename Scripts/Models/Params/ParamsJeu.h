#pragma once
#include <string>

#include "Scripts/Utilities/Json.h"

/// Receives the parameter sections, hands each to its owner, reports the versions held and keeps a scrambled copy of all
/// in a file, so that the next start needs only the sections that changed. They outlive logouts and game resets.
class ParamsJeu {
public:
    static void FromServerDatas(const std::string& text);  ///< the scrambled delivery of a reply
    static void FromDictionary(const Json& datas, bool FromLocalDatas);
    static Json ToDictionary();
    static void ToLocalFile();
    static void FromLocalFile();
    static void ResetVersion();  ///< the next login brings the sections again

    /// The versions that requests report; only a login also reports the dialogues'.
    static Json GetDicoVersions(bool login);
    static std::string GetInfosVersions(bool login) { return GetDicoVersions(login).Write(); }
};
