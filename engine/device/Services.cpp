/*
 * Gives each service's Device a plain instance of its base class before the program starts, so
 * that callers find an object there on a machine without the service.
 */
#include "engine/core/Statics.h"
#include "engine/device/Adverts.h"
#include "engine/device/AppStore.h"
#include "engine/device/Consent.h"
#include "engine/device/Measurements.h"
#include "engine/device/Photos.h"
#include "engine/device/Purchases.h"
#include "engine/device/Push.h"
#include "engine/device/SignIn.h"

// At first the machine has none of them.
template <class Service>
static std::shared_ptr<Service> None(std::shared_ptr<Service>& device) {
    // The callback refers to the static member itself, which outlives it: whatever was put there
    // since gives way to a fresh plain service.
    Statics::AddReset([&device] { device = std::make_shared<Service>(); });
    return std::make_shared<Service>();
}

// Device goes into its own initializer here, so None may keep the reference but must not read it
// yet.
std::shared_ptr<AdvertService> AdvertService::Device = None(Device);
std::shared_ptr<AppStore> AppStore::Device = None(Device);
std::shared_ptr<ConsentService> ConsentService::Device = None(Device);
std::shared_ptr<AttributionService> AttributionService::Device = None(Device);
std::shared_ptr<AnalyticsService> AnalyticsService::Device = None(Device);
std::shared_ptr<PushService> PushService::Device = None(Device);
std::shared_ptr<PhotoService> PhotoService::Device = None(Device);
std::shared_ptr<SignInService> SignInService::Device = None(Device);
std::shared_ptr<PurchaseService> PurchaseService::Device = None(Device);
