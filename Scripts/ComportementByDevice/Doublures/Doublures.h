#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/EnumNames.h"

/// What a phone has and a computer lacks is answered by stand-ins, "doublures": one in this folder for each service of
/// engine/device. Where the player would answer, a window asks him. What a service does can be chosen:
///
///     PUSHER_DEVICE="Consentement=Requis Pubs=Lentes" ./play
///
/// A phone's own service, or a test's, takes the stand-in's place: AdvertService::Device = …
namespace Doublures {

// The choices; the first is the usual one

enum class Pubs { Immediates, Lentes, Absentes, Ratees };  ///< adverts: there at once, late, never; or they cannot be shown
enum class Consentement { Inutile, Requis, Muet };         ///< the law does not ask for it, or does; or the form never comes up
enum class MiseAJour { Aucune, Disponible, EnRoute, Prete, Ratee };  ///< a newer version: none, to fetch, on its way, fetched; or
                                                                     ///< fetching fails
enum class Mesures { Pretes, Lentes, Absentes };           ///< who counts players: ready soon, late, never
enum class Notifs { Acceptees, Refusees, Absentes, Changeantes };  ///< push messages; the last: their address changes
enum class Comptes { Choisis, Nouveaux, Absents };  ///< with whom players sign in: they choose, each time a new one, nobody
enum class AccesPhotos { Permis, Refuse };  ///< camera and pictures: the game may use them, or the player forbade it
// Photo=FILE: the picture that a player chooses; otherwise the desktop's file dialog asks him, or a small gallery where there is none, and
// with Photo=Galerie.
// Provenance=TEXT: the player came by a link that carries it. Notification=LINK: he opens one that leads there.
// Magasin=ADDRESS: the store that sells for real money; the game starts one of its own.

void Choisir(std::string_view choix);  ///< written as above; what is not named stays
std::string Choisi(std::string_view service);
template <class E>
E Choisi(std::string_view service) {
    return EnumValue<E>(Choisi(service)).value_or(E());
}

// What a service keeps on the device, whoever plays on it

std::string Garde(const std::string& service);
void Garder(const std::string& service, const std::string& valeur);

/// What the services of measurements were told, in order.
std::vector<std::string>& Entendu();

/// Puts a new stand-in D in a service's place. Its memory stays: callbacks may still lead to it.
template <class D, class Service>
void Installer(std::shared_ptr<Service>& device) {
    static D doublure;
    doublure = D();
    device = std::shared_ptr<Service>(&doublure, [](Service*) {});
}

}  // namespace Doublures
