/*
 * Fetches countries, regions and cities, records the player's country, and looks for the places
 * around the device. The list requests and MajPays run under an overlay named for each and pass
 * their completion on. Localiser is a coroutine that first awaits the device's position, then
 * sends it to the server and awaits the reply.
 */
#include "Scripts/Actions/ActionsLieux.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/ComportementByDevice/DeviceLocation.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Models/ToServer/RequetesLieux.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/core/Guard.h"

void ActionsLieux::GetPays(const Action<>& OnComplete) {
    EnvoiServeur::SousOverlay("get_pays", std::make_shared<PHP_GEO_GetPays>(), OnComplete);
}

void ActionsLieux::GetRegions(const std::string& iso_pays, const Action<>& OnComplete) {
    auto request = std::make_shared<PHP_GEO_GetRegions>();
    request->iso_pays = iso_pays;
    EnvoiServeur::SousOverlay("get_regions", request, OnComplete);
}

void ActionsLieux::GetVilles(const std::string& iso_pays, const std::string& iso_region, const Action<>& OnComplete) {
    auto request = std::make_shared<PHP_GEO_GetVilles>();
    request->iso_pays = iso_pays;
    request->iso_region = iso_region;
    EnvoiServeur::SousOverlay("get_villes", request, OnComplete);
}

void ActionsLieux::MajPays(const std::string& iso_pays, const Action<>& OnComplete) {
    auto request = std::make_shared<PHP_UGC_MajPays>();
    request->iso_pays = iso_pays;
    EnvoiServeur::SousOverlay("majPays", request, OnComplete);
}

// The system may ask the player for his leave, which takes the game out of focus.
static Task<DeviceLocation> DemanderAuSysteme() {
    InactivityChecker::PreventResetAfterFocusIn("geoloc");
    // Releases the hold however the coroutine ends, an exception included.
    const AtExit release([] { InactivityChecker::StopPreventResetAfterFocusIn("geoloc"); });
    // Awaited here rather than handed back as a task, since the hold must last until the position
    // is known.
    co_return co_await DeviceLocation::GetLocation(500, 500, 15);
}

Task<std::string> ActionsLieux::Localiser(const SessionDeJeu&) {
    // A local of the coroutine, so it spans both waits and goes on each way out.
    const CouvreEcran overlay("geoloc", 0.3f, false);
    const DeviceLocation lieu = co_await DemanderAuSysteme();
    // Without a position nothing is sent; the device's error text is the result.
    if (!lieu.error.empty()) co_return lieu.error;

    auto request = std::make_shared<PHP_GEO_GeoLoc>();
    request->latitude = lieu.latitude;
    request->longitude = lieu.longitude;
    Signal recues;
    EnvoiServeur::Envoyer(request, recues);
    // The signal serves as the request's completion. Returning before it fires would report
    // success while the cities are still on their way.
    co_await Until(recues);
    co_return "";
}
