/*
 * Builds attack records from lists whose values are known by place. FromListe leaves the nested
 * list at place 4 to FromListeInfoJoueur, and either one gives an empty pointer when its list is
 * too short.
 */
#include "Scripts/Models/Joueur/HistoAttaque.h"

#include "Scripts/Utilities/ExtensionsDico.h"

std::shared_ptr<HistoAttaque> HistoAttaque::FromListe(const Json& liste) {
    if (liste.Items().size() < 6) return {};
    auto attaque = FromListeInfoJoueur(liste.At(4));
    if (!attaque) return {};
    // Any text other than "recue" counts as an attack that was sent.
    attaque->type = TypeFromServer::GetString(liste.At(0)) == "recue" ? TypeAttaque::RECUE : TypeAttaque::ENVOYEE;
    attaque->gold_vol = TypeFromServer::GetInt(liste.At(1));
    attaque->heure = TypeFromServer::GetInt(liste.At(2));
    attaque->nb_vengeance = TypeFromServer::GetInt(liste.At(3));
    attaque->recu_valide = TypeFromServer::GetInt(liste.At(5));
    return attaque;
}

std::shared_ptr<HistoAttaque> HistoAttaque::FromListeInfoJoueur(const Json& liste) {
    if (liste.Items().size() < 15) return {};
    auto attaque = std::make_shared<HistoAttaque>();
    // Reads places 0 to 11; the values of the attack follow from 12.
    attaque->SetInfosFromListe(liste);
    attaque->ChoixJoueurDesactive = TypeFromServer::GetInt(liste.At(12)) == 1;
    attaque->gold_joueur = TypeFromServer::GetInt(liste.At(13));
    attaque->gain_attaque = TypeFromServer::GetInt(liste.At(14));
    return attaque;
}
