/*
 * Keeps the views of adverts in a list that is copied to a JSON file, until the game confirms
 * them. Start adds a view and makes it the current one, EnCours gives access to it, and Terminer
 * closes it and hands it to the game. The game's confirmation leads to Recue, which removes the
 * view by its number. SendWaiting hands over again what was not confirmed.
 */
#include "Scripts/ComportementByDevice/AdViewInfo.h"

#include "Scripts/ComportementByDevice/AdImplementation.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"
#include "engine/files/Files.h"

using X = ExtensionsDico;

static struct {
    bool lues = false;
    std::vector<AdViewInfo> vues;  // from the oldest on
    // Numbers begin at 1, so 0 in enCours means that no view is under way.
    int enCours = 0, dernier = 0;  // numbers
} vues = AtLoad(vues);

static std::string Fichier() { return Files::DataFolder() + "/AdViewInfo.json"; }

static void Lire() {
    // Marked as read before reading: a missing or broken file is not tried again in this run.
    if (std::exchange(vues.lues, true)) return;
    std::optional<std::string> texte = Files::Read(Fichier());
    if (!texte) return;
    Json liste = Json::Read(*texte);
    if (!liste.IsList()) Hey::LOGError("[AdViewInfo] the stored views cannot be read");
    // Numero and Sent are not in the file. Three stored views become 1, 2 and 3, the next Start
    // gives 4, and all three count as not yet sent.
    for (const Json& vue : liste.Items())
        vues.vues.push_back({.Network = X::GetString(vue, "Network"),
                             .Complete = vue["Complete"].Bool(),
                             .NbClicks = X::GetInt(vue, "NbClicks"),
                             .Type = X::GetString(vue, "Type"),
                             .eCPM = vue["eCPM"].Double(),
                             .Revenus = vue["Revenus"].Double(),
                             .RevenusCurrency = X::GetString(vue, "RevenusCurrency"),
                             .UserID = X::GetString(vue, "UserID"),
                             .Numero = ++vues.dernier});
}

void AdViewInfos::Save() {
    Json liste = Json::List();
    for (const AdViewInfo& vue : vues.vues)
        liste.Add(Json::Object({{"Network", vue.Network},
                                {"Complete", vue.Complete},
                                {"NbClicks", vue.NbClicks},
                                {"Type", vue.Type},
                                {"eCPM", vue.eCPM},
                                {"Revenus", vue.Revenus},
                                {"RevenusCurrency", vue.RevenusCurrency},
                                {"UserID", vue.UserID}}));
    try {
        Files::Write(Fichier(), liste.Write());
    } catch (const std::exception& e) {
        Hey::LOGError(std::string("[AdViewInfo] SavedToFile FAILED ") + e.what());
    }
}

// The pointer leads into the vector: adding or removing a view may make it invalid, so it should
// not be kept.
AdViewInfo* AdViewInfos::EnCours() {
    for (AdViewInfo& vue : vues.vues)
        if (vue.Numero == vues.enCours) return &vue;
    return nullptr;
}

void AdViewInfos::Start(bool rewarded, const std::string& network, double ecpm) {
    // Must come first: Save rewrites the whole file and would otherwise lose the views stored
    // there.
    Lire();
    vues.enCours = ++vues.dernier;
    // The price comes in hundredths: 250 is kept as 2.5.
    vues.vues.push_back({.Network = network,
                         .Type = rewarded ? "Rewarded" : "Interstitial",
                         .eCPM = ecpm / 100,
                         .RevenusCurrency = "USD",
                         .UserID = AdImplementation::UserId,
                         .Numero = vues.enCours});
    Save();
}

// Found by number because the list may have changed since the view was handed over; an unknown
// number removes nothing.
static void Recue(int numero) {
    std::erase_if(vues.vues, [numero](const AdViewInfo& vue) { return vue.Numero == numero; });
    AdViewInfos::Save();
}

static void Envoyer() {
    // Leaves before marking anything as sent, so the views wait for a handler.
    if (!AdImplementation::OnAdViewInfo) return;
    std::vector<AdViewInfo> aEnvoyer;
    // Copies are collected first, since the game may confirm at once and Recue then erases from
    // the list.
    for (AdViewInfo& vue : vues.vues)
        if (vue.Numero != vues.enCours && !std::exchange(vue.Sent, true)) aEnvoyer.push_back(vue);
    for (const AdViewInfo& vue : aEnvoyer)
        Guarded("a view of an advert", [&] {
            AdImplementation::OnAdViewInfo(vue, Unowned{[numero = vue.Numero] { Recue(numero); }});
        });
}

void AdViewInfos::Terminer() {
    // Cleared before sending, or Envoyer would pass over the view that has just ended.
    vues.enCours = 0;
    Envoyer();
}

void AdViewInfos::SendWaiting() {
    Lire();
    // A view handed over but not confirmed goes out once more, so the game can receive the same
    // one twice.
    for (AdViewInfo& vue : vues.vues) vue.Sent = false;
    Envoyer();
}
