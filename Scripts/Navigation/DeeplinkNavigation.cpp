/*
 * Looks a link's value up in a fixed table and calls the function beside the matching entry. The
 * whole value must match, ignoring case, and an unknown one is logged and otherwise ignored.
 */
#include "Scripts/Navigation/DeeplinkNavigation.h"

#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/device/Browser.h"
#include "engine/locale/Culture.h"

static void VersMessages(const std::string&) {
    if (PopupManager::Contient(typePopUps::Messagerie)) return;  // a page may send link after link
    auto messages = std::make_shared<Data_Messagerie>();
    messages->PersisteAuLoading = true;  // the link may come before the first view
    PopupManager::AffichePopup(messages);
}
static void VersBoutiqueDApplications(const std::string&) { ComportementsPlateforme::OpenMyAppInStore(); }
// The page arrives as it was written in the link, not lower-cased, and is appended to the site's
// address.
static void VersSite(const std::string& page) { Browser::Open(ParamServeur::URL_SITE + page); }

static constexpr struct {
    const char* cible;
    void (*aller)(const std::string&);
} CIBLES[] = {
    {"rateus", VersBoutiqueDApplications},
    {"reviewus", VersBoutiqueDApplications},
    {"ratezeltovrask", VersBoutiqueDApplications},
    {"reviewzeltovrask", VersBoutiqueDApplications},
    {"zeltovraskrateusnow", VersBoutiqueDApplications},
    {"zeltovraskreviewusnow", VersBoutiqueDApplications},
    {"message", VersMessages},
    {"fb_connect.php", VersSite},
    {"facebook_data_deletion_status.php", VersSite},
};

void DeeplinkNavigation::Goto(const std::string& link) {
    Hey::LOGSTD("[DeeplinkNavigation] Goto " + DeepLinking::PourJournal(link));
    const std::string cible = Culture("en-US").Lower(link);
    for (const auto& connue : CIBLES)
        if (cible == connue.cible) return connue.aller(link);
}
