#include "Scripts/Models/Joueur/HistoAttaque.h"

#include "Scripts/Utilities/ExtensionsDico.h"

std::shared_ptr<HistoAttaque> HistoAttaque::FromListeInfoJoueur(const Json& liste) {
    if (liste.Items().size() < 15) return {};
    auto attaque = std::make_shared<HistoAttaque>();
    attaque->SetInfosFromListe(liste);
    attaque->ChoixJoueurDesactive = TypeFromServer::GetInt(liste.At(12)) == 1;
    attaque->gold_joueur = TypeFromServer::GetInt(liste.At(13));
    attaque->gain_attaque = TypeFromServer::GetInt(liste.At(14));
    return attaque;
}
