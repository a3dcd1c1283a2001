/*
 * Brings links from several sources to one handler and holds back what cannot be delivered yet.
 * The entry points lead to Livrer, which calls the handler, passes over a kept link that is
 * already used, or puts the link in DeepLinkWaiting, a single slot where a later link replaces an
 * earlier one. StartListening and Resume send the waiting link through Livrer again. ValideWaiting
 * ends the matter: it clears the slot and marks the copy kept on the device as used.
 */
#include "Scripts/ComportementByDevice/DeepLinking.h"

#include <fmt/format.h>

#include <algorithm>

#include "Scripts/Utilities/Hey.h"
#include "engine/app/Program.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/files/Store.h"

DESCRIBE(DeepLinking, Component) {}

bool DeepLinking::HasFocus = AtLoad(HasFocus, true);

static std::string InstallReferrer = AtLoad(InstallReferrer);  // of this run

namespace {

/// A link that stays on the device, and whether the game has used it.
struct LienGarde {
    // The used link itself is stored, not a flag, so a different link under cle counts as unused
    // without any reset.
    const char *cle, *cleUtilise;
    const std::string* sinon;  ///< when the device has forgotten it

    std::string Lire() const { return Store::GetText(cle, sinon ? *sinon : ""); }
    bool EstUtilise() const { return Store::GetText(cleUtilise) == Lire(); }
    void Garder(const std::string& link) const { Store::SetText(cle, link); }
    void Utiliser() const { Store::SetText(cleUtilise, Lire()); }
};
constexpr LienGarde DIFFERE{"LastDeferrerdDeeplink", "LastDeferrerdDeeplink_Used", nullptr},
    PROVENANCE{"InstallReferrerLink", "InstallReferrerLink_Used", &InstallReferrer};

}  // namespace

static bool (*OnDeepLinkAction)(const std::string&) = AtLoad(OnDeepLinkAction);
static bool IsPaused = AtLoad(IsPaused);
static std::string DeepLinkWaiting = AtLoad(DeepLinkWaiting);

static void Livrer(const std::string& link) {
    if (link.empty()) return;
    if (!OnDeepLinkAction || IsPaused) {
        Hey::LOGSTD(fmt::format("[DeepLinking] Mise en attente OnDeepLinkAction:{} - IsPaused:{}", OnDeepLinkAction != nullptr, IsPaused));
        DeepLinkWaiting = link;
        return;
    }
    for (const LienGarde& garde : {DIFFERE, PROVENANCE})
        if (link == garde.Lire() && garde.EstUtilise()) {
            Hey::LOGSTD("[DeepLinking] Lien deja utilisé");
            return DeepLinking::ValideWaiting(link);
        }
    if (OnDeepLinkAction(link)) DeepLinking::ValideWaiting(link);
}

static void Recevoir(const char* source, const std::string& link) {
    if (link.empty()) return;
    Hey::LOGSTD(fmt::format("[DeepLinking] {} {}", source, DeepLinking::PourJournal(link)));
    Livrer(link);
}

void DeepLinking::FrameStep() { OnDeepLink(Program::TakeLink()); }

void DeepLinking::StartListening(bool (*handler)(const std::string&)) {
    Hey::LOGSTD("[DeepLinking] StartListening DeepLinkWaiting:" + PourJournal(DeepLinkWaiting));
    OnDeepLinkAction = handler;
    IsPaused = false;
    // A copy, since ValideWaiting clears DeepLinkWaiting while Livrer still holds its argument by
    // reference. It also lets the loop below pass over the link that was just delivered.
    const std::string waiting = DeepLinkWaiting;
    Livrer(waiting);
    for (const LienGarde& garde : {DIFFERE, PROVENANCE})
        if (std::string link = garde.Lire(); link != waiting && !garde.EstUtilise()) Livrer(link);
}

void DeepLinking::StopListening() {
    Hey::LOGSTD("[DeepLinking] StopListening");
    OnDeepLinkAction = nullptr;
}

void DeepLinking::Pause() { IsPaused = true; }
void DeepLinking::Resume() {
    IsPaused = false;
    Livrer(std::string(DeepLinkWaiting));
}

void DeepLinking::ValideWaiting(const std::string& link) {
    if (link == DeepLinkWaiting) DeepLinkWaiting.clear();
    for (const LienGarde& garde : {DIFFERE, PROVENANCE})
        if (link == garde.Lire()) garde.Utiliser();
}

void DeepLinking::OnDeepLink(const std::string& link) { Recevoir("OnDeepLink", link); }
void DeepLinking::OnDeepLinkUrl(const std::string& link) { Recevoir("OnDeepLinkUrl", link); }

void DeepLinking::OnDeferredDeepLink(const std::string& link) {
    // Stored first, so that ValideWaiting recognises the link as the kept one when the handler
    // accepts it at once. Otherwise it would stay unused and come back at the next StartListening.
    DIFFERE.Garder(link);
    Recevoir("OnDeferredDeepLink", link);
}
void DeepLinking::OnInstallReferrer(const std::string& referrer) {
    PROVENANCE.Garder(InstallReferrer = referrer);
    Recevoir("OnInstallReferrer", referrer);
}

void DeepLinking::SetNotifDeeplink(const std::string& link) {
    // With "a" waiting during a pause, a notification's "b" is dropped; with an empty slot "b"
    // waits like any other link.
    if ((OnDeepLinkAction && !IsPaused) || DeepLinkWaiting.empty()) Livrer(link);
}

std::string DeepLinking::GetDeferrerdDeeplink() { return DIFFERE.Lire(); }
std::string DeepLinking::GetInstallReferrerLink() { return PROVENANCE.Lire(); }

std::string DeepLinking::PourJournal(const std::string& link) {
    std::string texte = link;
    // Lines and colours of its own would pass for the game's.
    std::ranges::replace_if(texte, [](unsigned char c) { return c < ' ' || c == 127; }, '?');
    if (link.find("recompense") == link.npos && link.find("email") == link.npos) return texte;
    // The cut falls at the first of ?, & and =, or just after "email/", whichever comes sooner:
    // "email/bob?x" gives min(9, 6) = 6 and is shown as "email/…". npos is the largest size_t, so
    // a mark that is not found loses the min.
    size_t mail = link.find("email/"), end = std::min(link.find_first_of("?&="), mail == link.npos ? mail : mail + 6);
    return end >= link.size() ? texte : texte.substr(0, end) + "…";
}
