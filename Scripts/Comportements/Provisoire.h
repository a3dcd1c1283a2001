/*
 * Gives the login fixed answers to work with: one device name, English as the system's language
 * and three languages to choose from.
 */
#pragma once
#include <string>

#include "Scripts/ServerDatas/PHP_Base.h"

// What the login needs of requests, texts and languages that are not there yet.

struct Device {
    static std::string Identifier() { return "device"; }
};
struct FromLogin {
    static constexpr int MessageSuspension = -1, EmpecherResetJoueur = -1;
};
struct LanguageHelper {
    static std::string SystemLanguageISO2() { return "en"; }
};
struct ModelLangue {
    static bool IsLangueDispo(const std::string& code) { return code == "fr" || code == "en" || code == "es"; }
};
struct ControllerChargement {
    // Calls back before it returns, so the caller must be ready for that when it calls.
    static void ChangeLangue(const std::string&, bool, bool, const Action<>& onChanged, bool) { onChanged(); }
};
struct PHP_Login : PHP_Base {
    PHP_Login() : PHP_Base(ActionsServeur::LOGIN) {}
    std::string id_device, langue;
};
