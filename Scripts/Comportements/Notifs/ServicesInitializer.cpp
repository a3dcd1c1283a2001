/*
 * Starts the analytics service once and tells everyone who asked how that ended. Callers before
 * the end wait in attendent; later ones get the stored status at once. The consent is passed on
 * before the waiting callers are told.
 */
#include "Scripts/Comportements/Notifs/ServicesInitializer.h"

#include <fmt/format.h>

#include <vector>

#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/device/Measurements.h"

using Consentement = GoogleUserMessagingPlatform;

bool ServicesInitializer::IsReady = AtLoad(IsReady);

static bool IsInit = AtLoad(IsInit), IsLoading = AtLoad(IsLoading);
static int Status = AtLoad(Status);
static std::vector<Action<int>> attendent = AtLoad(attendent);

// The player's answers apply before anybody counts anything.
static void OnComplete(int status) {
    Hey::LOGSTD(fmt::format("[ServicesInitializer] Initialize Complete {}", status));
    IsInit = true;
    Status = status;
    // Has to be set before MajConsent, which does nothing until the service is ready.
    ServicesInitializer::IsReady = status == 0;
    ServicesInitializer::MajConsent();
    // The list is emptied before the calls, so that a callback cannot change it while it is being
    // walked through.
    for (const auto& ended : std::exchange(attendent, {})) Guarded("a service that has started", [&] { ended(status); });
}

void ServicesInitializer::Initialize(const Action<int>& ended) {
    if (IsInit) return ended(Status);
    attendent.push_back(ended);
    // Only the first caller starts the service; the others just join the list.
    if (!std::exchange(IsLoading, true)) AnalyticsService::Device->Start(&OnComplete);
}

void ServicesInitializer::MajConsent() {
    if (!IsReady) return;
    AnalyticsService::Consent consent{true, true, true, true, true};
    if (Consentement::IsGDPRRequired()) {
        bool google = Consentement::GetConsentForVendor(Consentement::Google);
        bool stockage = google && Consentement::GetAnalyticsAdStorage();
        bool personnalisation = google && Consentement::GetAnalyticsAdPersonalization();
        bool donnees = google && Consentement::GetAnalyticsAdUserData();
        // The first value is granted when at least one of the others is: with personalisation
        // alone the result is true, false, false, true, false. Without the vendor's consent all
        // five are false.
        consent = {stockage || personnalisation || donnees, stockage, stockage, personnalisation, donnees};
    }
    AnalyticsService::Device->SetConsent(consent);
}
