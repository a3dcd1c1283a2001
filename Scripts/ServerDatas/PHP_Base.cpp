/*
 * Builds the form that a request posts, from fields common to the requests and from those that a
 * request adds through Champs and Fichier. ToForm writes them one by one, while ToFormCrypt leaves
 * four fields readable and packs the rest as JSON into one scrambled field. The constructor takes
 * the player's identity, but xml_id, uid and lid are filled in by the sender later, so a form is
 * to be built only after that.
 */
#include "Scripts/ServerDatas/PHP_Base.h"

#include <fmt/format.h>

#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Params/ParamsJeu.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/net/Http.h"

static constexpr const char* PLATEFORME = "android";
static constexpr const char* STORE = "store";

// Before the server has confirmed who plays, the identity stored on the device speaks.
PHP_Base::PHP_Base(ActionsServeur action, int service_demande)
    : num_action(action), isLogin(action == ActionsServeur::LOGIN), service_demande(service_demande),
      version_client(ParamClient::VERSION_CLIENT_COMPLETE), mdp(PreferencesJoueur::mdp), no_base(PreferencesJoueur::no_base) {
    bool stored = isLogin || action == ActionsServeur::INIT;
    no_joueur = stored ? PreferencesJoueur::no_joueur() : ModelJoueur::IDJoueur;
    if (isLogin) Hey::LOGSTD(fmt::format("LOGIN => {} {}", no_joueur, no_base));
}

Json PHP_Base::Communs() const {
    Json champs = Json::Object();
    champs.Set("xml_id", xml_id);
    champs.Set("temps_de_jeu", int(InactivityChecker::TempsPasse()));
    champs.Set("lid", lid);
    champs.Set("version_client", version_client);
    champs.Set("plateforme", PLATEFORME);
    champs.Set("no_base", no_base);
    champs.Set("install_store", "").Set("install_mode", "");  // no store installs programs here
    champs.Set("version_params", ParamsJeu::GetInfosVersions(isLogin));
    champs.Set("store", STORE);
    return champs;
}

void PHP_Base::Propres(Json& champs) const {
    if (service_demande != SANS_SERVICE) champs.Set("service_demande", service_demande);
    Champs(champs);
}

static void Add(HttpForm& form, const std::string& nom, const Json& value) {
    // Form fields are text: a number 12 goes out as "12", and a value that is not text passes
    // through Int.
    form.Add(nom, value.IsText() ? value.Text() : std::to_string(value.Int()));
}

HttpForm PHP_Base::ToForm() const {
    HttpForm form;
    Json champs = Communs();
    champs.Set("uid", uid).Set("no_joueur", no_joueur).Set("mdp", mdp);
    // This list decides what is sent and in which order. A field added to Communs reaches the
    // plain form only when its name is added here too, whereas the scrambled form writes the whole
    // object.
    for (const char* nom : {"xml_id", "uid", "lid", "version_client", "temps_de_jeu", "plateforme", "no_joueur", "no_base", "mdp",
                            "install_store", "install_mode", "version_params", "store"})
        Add(form, nom, champs[nom]);

    Json own = Json::Object();
    Propres(own);
    for (const auto& [nom, value] : own.Members()) Add(form, nom, value);
    Fichier(form);
    return form;
}

HttpForm PHP_Base::ToFormCrypt(const std::string& old_xml) const {
    HttpForm form;
    form.Add("no_joueur", no_joueur);
    form.Add("mdp", mdp);
    form.Add("uid", uid);
    form.Add("version_params", ParamsJeu::GetInfosVersions(isLogin));

    Json champs = Communs();
    Propres(champs);
    // The key comes from the id passed in, not from this request's own xml_id, which travels
    // inside the scrambled text.
    form.Add("cr_datas", Vigenere::CrypteVigenere(champs.Write(), Vigenere::GetSecureKey(old_xml), false));
    return form;
}
