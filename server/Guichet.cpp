/*
 * Answers one request of the client with a Json text. Repondre finds the service and the session,
 * unscrambles the fields, sends a repeated request its stored reply, checks the player, then lets
 * the service fill a Demande from which the reply is put together. Only a reply that gets to the
 * end is stored in the session and moves its keys on; the refusals return before that.
 */
#include "server/Guichet.h"

#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/Vigenere.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "server/Service.h"
#include "server/services/Niveaux.h"
#include "server/services/Social.h"

namespace {

// Here "status" is an object with an id and a message, where a normal reply has the text "OK".
std::string Erreur(int id, const char* message, const std::string& xml_id) {
    return Json::Object({{"status", Json::Object({{"id", id}, {"message", message}})}, {"xml_id", xml_id}}).Write();
}

// Mini-game requests come scrambled with the id of the last request that the client saw answered. When our last reply was
// lost, that is the one before.
bool Dechiffrer(const Monde::Session& session, Json& champs) {
    std::string cryptes = champs["cr_datas"].Text();
    for (const std::string& cle : {session.cle, session.cleAvant}) {
        Json clairs = Json::Read(Vigenere::DecrypteVigenere(cryptes, Vigenere::GetSecureKey(cle), false));
        // Text that does not read as an object is the sign of the wrong key, so the next one is
        // tried.
        if (!clairs.IsObject()) continue;
        for (const auto& [nom, valeur] : clairs.Members()) champs.Set(nom, valeur);
        return true;
    }
    return false;
}

// The parameter sections that the client does not hold yet, or holds in another version.
void AjouterParams(const Monde& monde, const Joueur& joueur, const Json& champs, Json& reponse) {
    Json versions = Json::Read(champs["version_params"].Text()), livraison = Json::Object();
    for (const auto& [nom, lue] : monde.Params().Members()) {
        Json section = lue;
        if (nom == "global" && !monde.redis.empty())
            section = Json::Object(lue.Members()).Set("rh", Vigenere::CrypteVigenere(monde.redis, BuildSettings::Get().CLE_REDIS, false));
        if (nom == "coin_pusher") section = Json::Object(lue.Members()).Set("infos_gains_attaques", GainsAttaques(joueur));
        if (nom == "dialogues") {
            if (!versions.Find(nom)) continue;  // only a login reports them
            Json nouveaux = Json::List();
            for (const Json& dialogue : section.Items())
                if (versions[nom].At(size_t(dialogue["type"].Int())).Text() != dialogue["version"].Text()) nouveaux.Add(dialogue);
            // Only the dialogues that differ are sent, not the section. The client's versions are
            // a list indexed by type: a dialogue of type 3 is compared with entry 3.
            if (!nouveaux.Items().empty()) livraison.Set(nom, nouveaux);
        } else if (versions[nom].Text() != Monde::Version(section)) {
            // The version is taken after the additions above, so a change in the player's attack
            // gains alone can cause coin_pusher to be sent again.
            livraison.Set(nom, section);
        }
    }
    if (livraison.Members().empty()) return;
    reponse.Set("data_param", Vigenere::CrypteVigenere(livraison.Write(), BuildSettings::Get().CLE_PARAMETRES, false));
}

}  // namespace

std::string Repondre(Monde& monde, const std::string& cle, Json champs) {
    const std::string uid = champs["uid"].Text();
    const Service* service = Service::Trouver(cle);
    if (!service) return Erreur(Demande::SCRIPT_INCONNU, "no such script", champs["xml_id"].Text());

    Monde::Session* session = service->avantLogin ? &monde.OuvrirSession(uid) : monde.TrouverSession(uid);
    if (!session) return Erreur(Demande::RECONNEXION, "unknown session", champs["xml_id"].Text());
    // When neither key fits, the client gets the current one to try again with, and the service is
    // not run.
    if (champs.Find("cr_datas") && !Dechiffrer(*session, champs))
        return Json::Object({{"status", "OK"}, {"erreur_xml_must_retry", Json::Object({{"xml_id", session->cle}})}}).Write();
    const std::string xml_id = champs["xml_id"].Text();
    // A resend gets the stored reply, so the service does not act twice. A request without an id
    // is never taken for a resend.
    if (!xml_id.empty() && session->xml_id == xml_id) {
        if (monde.aSauver) monde.Sauver();
        return session->reponse;
    }
    // The player has logged in anew, here or on another device: what he asked before does not count any more.
    if (monde.EstRemplacee(*session)) return Json::Object({{"status", "OK"}, {"err_navigateur", 1}, {"xml_id", xml_id}}).Write();
    // A slow first attempt, after its resend and a later request were answered: nobody waits for it any more.
    const int lid = ExtensionsDico::GetInt(champs, "lid", session->lid);
    // An equal number passes, and so does a request without one, which takes the session's: after
    // 12, 11 is refused and 12 is not.
    if (lid < session->lid) return Erreur(Demande::REFUSEE, "out of date", xml_id);

    // Who asks. A login brings its player itself.
    Joueur personne;
    Joueur* joueur = &personne;
    if (!service->avantLogin) {
        joueur = monde.Trouver(ExtensionsDico::GetInt(champs, "no_joueur"));
        if (!joueur) return Erreur(Demande::JOUEUR_INCONNU, "unknown player", xml_id);
        if (joueur->mdp != champs["mdp"].Text()) return Erreur(Demande::MAUVAIS_MOT_DE_PASSE, "wrong password", xml_id);
        if (joueur->suspendu) return Erreur(Demande::SUSPENDU, "suspended", xml_id);
        // Done before the service runs, so that it works with the tokens due at this hour.
        joueur->MajJetons(monde.Heure());
        joueur->muet = false;
    }
    if (int id = monde.PrendreEntier("erreur")) return Erreur(id, "as ordered", xml_id);

    Demande demande{monde, *joueur, champs, {}};
    service->Repondre(demande);
    Json reponse = Json::Object({{"status", "OK"}, {"xml_id", xml_id}, {"etat_jeu", 2}, {"heure", monde.Heure()}});
    // Returns before the id is stored, so a resend of a refused request runs the service again.
    if (demande.echec) return Erreur(demande.echec, "refused", xml_id);
    if (std::string etat = monde.Ordre("etat_jeu"); !etat.empty()) reponse.Set("etat_jeu", etat);
    for (const char* nom : {"deeplink", "popup_rating", "attr_event", "attr_event_2", "maj_temps_jeu"})
        if (std::string valeur = monde.Prendre(nom); !valeur.empty()) reponse.Set(nom, valeur);
    // Set after the ordered values, so a field of the service wins over an order of the same name.
    for (const auto& [nom, valeur] : demande.racine.Members()) reponse.Set(nom, valeur);
    if (Json attaques = AttaquesAAnnoncer(*joueur)) reponse.Set("new_attaque", attaques);
    if (service->bloc) reponse.Set(service->bloc, demande.bloc);
    if (service->parametres) AjouterParams(monde, *joueur, champs, reponse);

    std::string texte = reponse.Write();
    session->xml_id = xml_id;
    session->lid = lid;
    session->reponse = texte;
    // The id just answered becomes the key and the old key is kept as the one before: with key
    // "a", request "b" leaves "b" and "a". Requests for the game's texts leave both keys alone.
    if (service->cle != std::string("service_get_textes_jeu")) session->cleAvant = std::exchange(session->cle, xml_id);
    // Comes after the reply is written, which still needs the player, and before the save, which
    // then holds the state without him.
    if (joueur->supprime) Oublier(monde, int(joueur->no_joueur));
    if (!service->lecture) monde.Sauver();
    return texte;
}
