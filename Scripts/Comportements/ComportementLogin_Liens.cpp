/*
 * Works out what a link from outside asks for and starts it: an invitation, a reward, a place in
 * the game, an e-mail confirmation or a web page. OnDeepLinkReceived drops blank links and quick
 * repeats, then Suivre tests the cases in a fixed order and the first match wins. Its result is
 * true when the link is finished with at once. It is false when a request is under way, and then
 * Essai::Reussi reports the end to DeepLinking. Essai keeps its count of tries in Store, so that
 * the count outlives a restart.
 */
#include <sstream>

#include "Scripts/Actions/ActionsRecompensesExternes.h"
#include "Scripts/Actions/ActionsSocial.h"
#include "Scripts/Chargement/ScreenLoader.h"
#include "Scripts/ComportementByDevice/DeepLinking.h"
#include "Scripts/Comportements/ComportementLogin.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Navigation/DeeplinkNavigation.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "Scripts/Utilities/UriExtensions.h"
#include "engine/core/Declarations.h"
#include "engine/core/Digest.h"
#include "engine/core/Statics.h"
#include "engine/device/Browser.h"
#include "engine/files/Store.h"
#include "engine/net/Http.h"

// The link taken up last, kept for two seconds: the same link delivered twice in a row acts once.
static std::string lastGZLink = AtLoad(lastGZLink);

static void Oublier() { lastGZLink.clear(); }

// A reset forgets the link as well; otherwise the one given again after a restart could pass for a
// repeat and be dropped.
PROGRAM_LOAD(Liens) { StaticManager::AddResetStaticAction(&Oublier); }

namespace {

/// A request that fails restarts the game, which is then given the same link again: after two tries it is done with.
struct Essai {
    // The key reads this->link because the parameter has been moved from by then. This needs link
    // to be declared before cle, as members are initialised in that order.
    explicit Essai(std::string link) : link(std::move(link)), cle("Lien_" + Digest::Sha256(this->link).substr(0, 16)) {}
    // Counts a try before it is made. The first call stores 1, the second 2; the third finds 2,
    // deletes the entry and refuses, so that the same link has two new tries if it comes again
    // later.
    bool Encore() const {
        const int essais = Store::GetInt(cle);
        if (essais >= 2) return Store::Delete(cle), false;
        Store::SetInt(cle, essais + 1);
        // Written out before the request starts, because the failure that the count is for ends in
        // a restart.
        Store::Save();
        return true;
    }
    // Reports the link as it was received, even if the work was done for one that it carried
    // inside.
    void Reussi() const {
        Store::Delete(cle);
        DeepLinking::ValideWaiting(link);
    }
    std::string link, cle;
};

/// What the store tells of how the player came here, as the link that it stands for; or nothing.
std::string DepuisProvenance(const std::string& texte) {
    std::string source, medium;
    std::istringstream parties(texte);
    for (std::string partie; std::getline(parties, partie, '&');) {
        const size_t egal = partie.find('=');
        if (egal == partie.npos || partie.find('=', egal + 1) != partie.npos) continue;
        if (partie.starts_with("utm_source=")) source = partie.substr(egal + 1);
        if (partie.starts_with("utm_medium=")) medium = partie.substr(egal + 1);
    }
    if (source == "friend_request") return "gz://friend_request/?ami=" + medium;
    if (source == "recompense_externe") return "gz://recompense_externe/?id_recompense=" + medium;
    if (source == "zvlink") return "gz://gzlink/?gzlink=" + medium;
    return {};
}

/// Only the game's own addresses may change the player who is shown.
bool EstDuJeu(const std::string& link) {
    const std::string service = ParamServeur::URL_BASE.substr(0, ParamServeur::URL_BASE.rfind("SERVICES/"));
    // An empty address is passed over, since every link starts with the empty string.
    for (const std::string& debut : {service, ParamServeur::URL_SITE})
        if (!debut.empty() && link.starts_with(debut)) return true;
    return false;
}

bool Contient(const std::string& link, std::string_view partie) { return link.find(partie) != link.npos; }
/// Whether an address of the game does so. Its other pages may spend what the player has.
bool ConfirmeEmail(const std::string& page) { return Contient(page, "/email_valid.php") || Contient(page, "email/"); }

/// LINK is what ESSAI's link says, which may carry another one inside it, once. True when nothing is under way.
bool Suivre(std::string link, const Essai& essai, bool interieur) {
    if (link.starts_with("utm_")) link = DepuisProvenance(link);
    // Tested before the values of the query, so that nothing else in such a link is acted on.
    if (Contient(link, "facebook_data_deletion_status.php") || Contient(link, "fb_connect.php"))
        return DeeplinkNavigation::Goto("facebook_data_deletion_status.php"), true;

    const UriExtensions::Pairs valeurs = UriExtensions::ParseQueryString(link);
    auto valeur = [&](const char* nom) { return UriExtensions::Value(valeurs, nom); };
    std::string ami = valeur("ami");
    if (ami.empty()) ami = valeur("idjp");

    if (!ami.empty()) {
        // True here means given up: both tries have been used.
        if (!essai.Encore()) return true;
        // Compares the link as received, not the inner one that may be followed by now.
        const bool parrain = essai.link == DeepLinking::GetDeferrerdDeeplink() || essai.link == DeepLinking::GetInstallReferrerLink();
        ScreenLoader::ShowOverlay("ValiderLienInvite", 0.3f);
        // The callback holds its own copy of the try, as it runs after this function has returned.
        ActionsSocial::ValiderLienInvite(ami, parrain, Unowned{[essai] {
            ScreenLoader::HideOverlay("ValiderLienInvite");
            essai.Reussi();
        }});
        return false;
    }
    // Whatever the result of the collection, an answer ends the link; it is not tried again.
    const Action<ResultatRecolteRecompense> recolte = Unowned{[essai](ResultatRecolteRecompense) { essai.Reussi(); }};
    if (const std::string code = valeur("code_recompense"); !code.empty()) {
        if (!essai.Encore()) return true;
        return ActionsRecompensesExternes::RecupererRecompenseExterneCode(code, recolte), false;
    }
    if (const std::string id = valeur("id_recompense"); !id.empty()) {
        if (!essai.Encore()) return true;
        return ActionsRecompensesExternes::RecupererRecompenseExterneID(id, recolte), false;
    }
    if (const std::string cible = valeur("gzlink"); !cible.empty()) return DeeplinkNavigation::Goto(cible), true;
    // The inner link goes through the same cases with the same try. INTERIEUR is true from then
    // on, so a further link inside that one is not unpacked.
    if (const std::string dedans = valeur("adjust_deeplink"); !dedans.empty() && !interieur)
        return Suivre(Http::Unescaped(dedans), essai, true);
    // The beginning of the address and its path must both fit; words that stand elsewhere in the
    // link do not count.
    if (EstDuJeu(link) && ConfirmeEmail(Http::Read(link).path)) {
        ComportementLogin::ValideEmailInApp(link, Unowned{[essai] { essai.Reussi(); }});
        return false;
    }
    // Links of other kinds that reach this point are dropped, and are done with too.
    if (link.starts_with("https://")) Browser::Open(link);
    return true;
}

// The message is shown whichever player the answer is about; the player's data is replaced only
// when the numbers agree.
void LireReponseEmail(const Json& reponse) {
    const bool ok = ExtensionsDico::GetString(reponse, "status") == "OK";
    // The link may have been sent to another player than the one who plays.
    if (ok && ExtensionsDico::GetInt(reponse, "no_joueur") == ModelJoueur::IDJoueur) ModelJoueur::FromPHP_data_joueur(reponse["data_joueur"]);
    const std::string message = ExtensionsDico::GetString(reponse, "message");
    if (message.empty()) return;
    if (ok) AffichageTexte::AfficheMessage(message, 4, 5.5f, 0);
    else AffichageTexte::AfficheMessageErreur(message, 4, 5.5f, 0);
}

}  // namespace

bool ComportementLogin::OnDeepLinkReceived(const std::string& link) {
    Hey::LOGSTD("[ComportementLogin] OnDeepLinkReceived " + DeepLinking::PourJournal(link));
    if (Texte::Rogner(link).empty() || link == lastGZLink) return true;
    lastGZLink = link;
    SetTimeout::AddUnscaled(&Oublier, 2);
    // A link that throws counts as done with, so that it is not handed over again.
    try {
        return Suivre(link, Essai(link), false);
    } catch (const std::exception& e) {
        Hey::LOGError("[ComportementLogin] OnDeepLinkReceived Exception CATCHED " + DeepLinking::PourJournal(link) + " " + e.what());
        return true;
    }
}

// LINK is taken by value because the coroutine still needs it after its first wait. It should have
// a query already, as the further values are joined with an ampersand. OnComplete is called after
// a failure too, so a confirmation is not repeated.
Task<> ComportementLogin::ValideEmailInApp(std::string link, Action<> OnComplete) {
    const CouvreEcran overlay("valide_email_inapp");
    HttpRequest www(link + "&from_service=1&plateforme=android");
    www.Send();
    while (!www.Done()) co_await NextFrame();
    try {
        // The address is tested once more before the answer is read, because the answer can
        // replace the player's data.
        if (www.Error().empty() && EstDuJeu(www.Url())) LireReponseEmail(Json::Read(www.Body()));
    } catch (const std::exception& e) {
        Hey::LOGError(std::string("Valide email innapp FAIL ") + e.what());
    }
    OnComplete();
}
