/*
 * Hands a request to the operation whose number it carries, where a request without a number
 * counts as SANS_NUMERO and so reaches the row of a script with a single operation.
 */
#include "server/Service.h"

#include "Scripts/Utilities/ExtensionsDico.h"

std::string Demande::Texte(const char* nom) const { return champs[nom].IsText() ? champs[nom].Text() : ""; }
int Demande::Entier(const char* nom, int defaut) const { return ExtensionsDico::GetInt(champs, nom, defaut); }
// This only marks the reply: the operation goes on until it returns by itself.
void Demande::Refuser(const char* msg, int code) { racine.Set("erreur", Json::Object({{"msg", msg}, {"code", code}})); }

void Service::Repondre(Demande& demande) const {
    int numero = demande.Entier("service_demande", SANS_NUMERO);
    demande.bloc = Json::Object();
    if (numero != SANS_NUMERO) demande.bloc.Set("service_demande", numero);
    for (const auto& [ligne, operation] : operations)
        if (ligne == numero) return operation(demande);
}

const Service* Service::Trouver(const std::string& cle) {
    for (const Service* service : Tous())
        if (service->cle == cle) return service;
    return nullptr;
}
