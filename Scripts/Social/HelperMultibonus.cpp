/*
 * Sends the player's bonus requests to the server, words objectives and rewards, and opens another
 * game or the link that leads to it. The objective texts all go through Remplir, which fills the
 * placeholders of a numbered text. Nothing is kept here between calls: the figures are read from
 * the models each time, so a text is only as fresh as the moment it was asked for.
 */
#include "Scripts/Social/HelperMultibonus.h"

#include <fmt/format.h>

#include <algorithm>

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/ComportementByDevice/AttributionProvider.h"
#include "Scripts/ComportementByDevice/SimpleWebView.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Json.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/device/Browser.h"
#include "engine/net/Http.h"

using H = HelperMultibonus;
using Infos = ModelInfoMultibonus;

void H::AfficheMultibonus(const Action<>& onComplete) {
    EnvoiServeur::Envoyer(std::make_shared<PHP_MultibonusUGC_Affiche>(), onComplete);
}

void H::Collecter(int jour, int jeu, const Action<>& onComplete) {
    // The request takes the game before the day, the reverse of this method's parameters. Both are
    // ints, so a swap would compile without a word.
    EnvoiServeur::Envoyer(std::make_shared<PHP_MultibonusUGC_Collecter>(jeu, jour), onComplete);
}

// Texts

static std::string Remplir(int texte, int no_jeu, int nombre) {
    // A game number outside the list of names gives an empty string instead of a read past its
    // end.
    if (no_jeu < 0 || no_jeu >= int(ModelTexte::MULTIBONUS_NOMS_JEUX.size())) return {};
    const std::string nb = Texte::ToSpacedString(nombre);
    // {objectif} gets the number with the mushroom icon and {nb} the bare number, so each text can
    // use the form it needs.
    return Texte::Replace(ModelTexte::GetTexte(texte), {"{nom_jeu}", "{objectif}", "{nb}"},
                          {ModelTexte::MULTIBONUS_NOMS_JEUX[no_jeu], nb + Texte::THIN_SPACE + "<sprite name=\"icon_champignon\">", nb});
}

std::string H::GetObjectifString(int no_jeu) {
    const Infos infos = ModelInfosMultibonus::GetInfoJeu(no_jeu);
    switch (infos.type_objectif) {
        case Infos::CHAMPIGNON: return Remplir(230, no_jeu, infos.objectif_a_faire);
        case Infos::PARTIE: return Remplir(232, no_jeu, infos.objectif_a_faire);
        case Infos::PERLES: return Remplir(234, no_jeu, infos.objectif_a_faire);
    }
    // Reached when the type is none of the three above: the caller gets an empty string.
    return {};
}

std::string H::GetObjectifDetail(int no_jeu) {
    const Infos infos = ModelInfosMultibonus::GetInfoJeu(no_jeu);
    // Kept at 0 or more, as progress may exceed the goal: 12 done out of 10 leaves 0, not -2.
    const int reste = std::max(0, infos.objectif_a_faire - infos.objectif_actu);
    switch (infos.type_objectif) {
        case Infos::CHAMPIGNON: return Remplir(229, no_jeu, reste);
        // A remainder of 0 or 1 takes the first wording's counterpart, 127; from 2 on it is 231.
        // The pearls below split at the same point.
        case Infos::PARTIE: return Remplir(reste > 1 ? 231 : 127, no_jeu, reste);
        case Infos::PERLES: return Remplir(reste > 1 ? 233 : 238, no_jeu, reste);
    }
    return {};
}

std::string H::GetGainString(int gain, ParamGainsMultibonus::TypeGain type, bool forCollect) {
    std::string texte;
    if (type == ParamGainsMultibonus::JETONS) texte = Texte::ToSpacedString(gain) + Texte::ICONE_JETON;
    else Hey::LOGError("type non disponible sur ce jeu");
    return forCollect ? texte + "<br>" + ModelTexte::GetTexte(236) : texte;
}

// The maker's other games

void H::PlayOrInstallGame(int no_jeu) {
    static constexpr char CE_JEU[] = "grumbozelto";
    static constexpr const char* APPLICATIONS[] = {"com.tavrinex.zc", "com.tavrinex.zv"};
    // The game number is the index in the table above, so only 0 and 1 go further.
    if (no_jeu < 0 || no_jeu >= int(std::size(APPLICATIONS))) return;
    const std::string application = APPLICATIONS[no_jeu];
    const int ugc = ModelProfilSocial::UGCID;
    // Escaped as one piece, since its own & and = would otherwise act as separators in an address.
    const std::string referrer = Http::Escaped(fmt::format("utm_source=multibonus_ugc&utm_medium={}&utm_campaign={}", ugc, CE_JEU));

    std::string lien = ModelInfosMultibonus::GetSingularLinkForApp(no_jeu);
    // A link made only of blanks counts as none, and the launch by application name is then all
    // that is tried.
    if (lien.find_first_not_of(" \t\r\n") == lien.npos) {
        Hey::LOGSTD("open application " + application + " " + referrer);
        return SimpleWebView::LaunchAppAndroid(application, referrer);
    }
    const Json datas = Json::Object({{"multibonus_ugc", ugc}, {"fromgame", CE_JEU}});
    // The JSON is escaped before it takes the place of {datas}, as its quotes and braces cannot
    // stand raw in an address.
    lien = Texte::Replace(lien, {"{datas}"}, {Http::Escaped(datas.Write())}) + AttributionProvider::GetSingularLinksAppend();
    Hey::LOGSTD("open application " + application + " " + referrer + " " + lien);
    // The link opens only when this launch returns false; otherwise the method ends here.
    if (SimpleWebView::LaunchAppAndroidIfInstalled(application, referrer)) return Hey::LOGSTD("application is already installed " + application);
    Hey::LOGSTD("application is not yet installed, redirecting to Singular link " + lien);
    Browser::Open(lien);
}
