/*
 * Keeps the consent status, runs the consent form and reads the answers from the device's service.
 * ShowForm gathers everyone who asks while one form is under way. That form ends in Repondu when
 * the service answers, or in FrameStep when it vanishes or does not come up in time; both go
 * through Fermer, which tells all who wait. The answers are not stored here but fetched from the
 * service at each call.
 */
#include "Scripts/ComportementByDevice/GoogleUserMessagingPlatform.h"

#include <algorithm>

#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/SingleInstance.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/device/Consent.h"

using Plateforme = GoogleUserMessagingPlatform;
using Service = ConsentService;

DESCRIBE(GoogleUserMessagingPlatform, Component) {}

ConsentStatus Plateforme::ConsentStatus = AtLoad(ConsentStatus);

static Action<ConsentStatus> OnStatusChanged = AtLoad(OnStatusChanged);

static struct {
    std::vector<Action<>> OnFormClosed;  // all who asked
    // demande is true from ShowForm until the form's end or a restart; vu, once this form has been
    // seen on screen.
    bool demande = false, vu = false;
    // On the clock of Time::SinceStart.
    double limite = 0;
} formulaire = AtLoad(formulaire);

static void Fermer() {
    // The request is over and the list emptied before anyone is told, so a callback may call
    // ShowForm again and start a new request with a fresh list.
    formulaire.demande = false;
    for (const Action<>& closed : std::exchange(formulaire.OnFormClosed, {})) Guarded("what follows the consent form", closed);
}

static void Repondu(Service::Status status) {
    // An answer that comes after FrameStep gave up, or after a restart, finds no request and
    // changes nothing.
    if (!formulaire.demande) return;
    // The cast keeps the number, so Service::Status must list its values in the order of
    // ConsentStatus. The new status is stored before the listener runs, and the listener hears
    // only of a real change.
    if (ConsentStatus nouveau = ConsentStatus(status); std::exchange(Plateforme::ConsentStatus, nouveau) != nouveau)
        Guarded("a change of consent", [&] { OnStatusChanged(nouveau); });
    Fermer();
}

// The game starts again: what the session before wanted to do after the form is over.
PROGRAM_LOAD(GoogleUserMessagingPlatform) {
    StaticManager::AddResetStaticAction([] {
        // Those who wait are dropped without being told. demande is false before CloseForm, so an
        // answer caused by the closing is ignored by Repondu.
        formulaire.OnFormClosed.clear();
        if (std::exchange(formulaire.demande, false)) Service::Device->CloseForm();
    });
}

void Plateforme::Initialize(const Action<::ConsentStatus>& OnComplete) {
    // The status is stored before OnComplete runs. The change listener is not called from here.
    Service::Device->Start(Unowned{[OnComplete](Service::Status status) { OnComplete(ConsentStatus = ::ConsentStatus(status)); }});
}
void Plateforme::SetOnStatusChangedListener(const Action<::ConsentStatus>& listener) { OnStatusChanged = listener; }

// The form

bool Plateforme::IsFormAvailable() { return Service::Device->HasForm(); }
bool Plateforme::IsFormRequired() { return ConsentStatus == ConsentStatus::REQUIRED; }

void Plateforme::ShowForm(const Action<>& onClosed) {
    constexpr double PATIENCE = 10;  // seconds until it must have come up
    formulaire.OnFormClosed.push_back(onClosed);
    // A form is already under way: the caller has joined the list above and is told with the
    // others.
    if (std::exchange(formulaire.demande, true)) return;
    Hey::LOGSTD("[GoogleUserMessagingPlatform] ShowForm");
    formulaire.vu = false;
    formulaire.limite = Time::SinceStart() + PATIENCE;
    // FrameStep needs a living component to watch over the form.
    SingleInstance::Get<Plateforme>("GoogleUserMessagingPlatform");
    Service::Device->ShowForm(&Repondu);
}

void Plateforme::FrameStep() {
    if (!formulaire.demande) return;
    bool montre = Service::Device->IsFormShown();
    formulaire.vu |= montre;
    // Keeps waiting while the form is up, or while it has not been seen and time is left. Asked
    // for at second 100, it is given up from 110 on if unseen; once seen, only its vanishing
    // counts.
    if (montre || (!formulaire.vu && Time::SinceStart() < formulaire.limite)) return;
    Hey::LOGWarning("[GoogleUserMessagingPlatform] the form went without an answer");
    Service::Device->CloseForm();
    Fermer();
}

void Plateforme::ShowFormIfRequired(const Action<bool>& onComplete) {
    // Here onComplete waits for the form's end; without need of a form it runs before this method
    // returns.
    if (IsFormRequired()) ShowForm(Unowned{[onComplete] { onComplete(true); }});
    else onComplete(false);
}

// What was answered

static Service::Answers Reponses() { return Service::Device->Given(); }

bool Plateforme::IsGDPRRequired() { return Reponses().lawApplies; }
bool Plateforme::CanShowAds() { return Reponses().adverts; }
bool Plateforme::CanShowPersonalizedAds() { return Reponses().personalAdverts; }
// Only REQUIRED holds requests back; UNKNOWN lets them through.
bool Plateforme::GetCanRequestAds() { return !IsFormRequired(); }
bool Plateforme::GetAnalyticsAdStorage() { return Reponses().storage; }
bool Plateforme::GetAnalyticsAdUserData() { return Reponses().userData; }
bool Plateforme::GetAnalyticsAdPersonalization() { return Reponses().personalisation; }
std::string Plateforme::GetPurposeConsent() { return Reponses().purposes; }
std::string Plateforme::GetPurposeLegitimateInterest() { return Reponses().purposesByInterest; }
std::string Plateforme::GetVendorConsent() { return Reponses().vendors; }
std::string Plateforme::GetVendorLegitimateInterest() { return Reponses().vendorsByInterest; }
std::string Plateforme::GetAddtlConsent() { return Reponses().partners; }

bool Plateforme::GetConsentForVendor(int id) {
    const std::string vendors = GetVendorConsent();
    // Ids count from 1: vendor 755 is the character at index 754. An id beyond the end of the
    // text, or any id when it is empty, has no consent.
    return id >= 1 && id <= int(vendors.size()) && vendors[size_t(id - 1)] == '1';
}

bool Plateforme::GetConsentForAdditional(int id) {
    std::string liste = GetAddtlConsent();
    // Takes what follows the ~ and puts dots around it: "2~1301.1423" becomes ".1301.1423.", in
    // which ".1301." is found but ".130." is not. Without a ~, npos + 1 wraps to 0 and the whole
    // text is searched.
    liste = "." + liste.substr(std::min(liste.find('~') + 1, liste.size())) + ".";
    return liste.find("." + std::to_string(id) + ".") != liste.npos;
}

bool Plateforme::UserConsentedAll(const std::vector<int>& vendorIds, const std::vector<int>& externalIds) {
    // Where the law does not apply, nobody's consent is looked up. Otherwise one missing id is
    // enough for false.
    if (!IsGDPRRequired()) return true;
    return !IsFormRequired() && std::all_of(vendorIds.begin(), vendorIds.end(), GetConsentForVendor) &&
           std::all_of(externalIds.begin(), externalIds.end(), GetConsentForAdditional);
}
