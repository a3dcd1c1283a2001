/*
 * Turns the path of a request into a document, or into nothing when no rule fits. TrouverDocument
 * tests fixed addresses first, then the pages and the photos that players sent, and last the
 * prefixes in FICHIERS, whose functions make a resource name that is tried with the endings in
 * TYPES. Pages made here go through Habiller, which gives them one look; other replies are JSON,
 * plain text or bytes. Some requests also change the Monde: orders, confirmed addresses, new
 * accounts and the trial tray.
 */
#include "server/Pages.h"

#include <algorithm>
#include <functional>

#include "Scripts/ServerDatas/Vigenere.h"
#include "engine/core/Digest.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "server/Ordres.h"
#include "server/Personnages.h"

namespace {

// Files. Each names the resource that an address stands for. What kind of picture it is shows in its bytes, whatever its
// address ends with.

std::string SansEnding(const std::string& nom) { return nom.substr(0, nom.rfind('.')); }

// The hour behind the name only tells the client that the picture is a new one.
std::string Cadeau(const std::string& nom) {
    // Without a slash rfind gives npos, and adding 1 makes it 0, so the whole name counts.
    size_t debut = nom.rfind('/') + 1;
    // Cuts at the first "_" or ".": "a/rose_12.png" gives "cadeaux/rose". With neither, the length
    // is larger than the rest and substr stops at the end.
    return "cadeaux/" + nom.substr(debut, nom.find_first_of("_.", debut) - debut);
}

// Who sent no photo has always the same face; an invented player the one that the ranking shows.
std::string Photo(const std::string& nom) {
    const std::string image = SansEnding(nom);
    const auto& tous = Personnage::Tous();
    // Compares the names that GetImgUGC makes from the invented players, as the address holds that
    // form and not the Ugc itself.
    const auto lui = std::find_if(tous.begin(), tous.end(), [&](const Personnage& p) { return Vigenere::GetImgUGC(p.Ugc()) == image; });
    // The hash of the name picks the face, so the same name gets the same one while the server
    // runs.
    return "visages/" + (lui != tous.end() ? *lui : tous[std::hash<std::string>()(image) % tous.size()]).Visage();
}

const struct {
    const char* debut;  // of the path
    std::function<std::string(const std::string& reste)> ressource;
} FICHIERS[] = {
    {"musiques/", [](const std::string& nom) { return "music/" + SansEnding(nom); }},
    {"drapeaux/", [](const std::string& nom) { return "flags/" + SansEnding(nom); }},
    {"visages/", [](const std::string& nom) { return "visages/" + SansEnding(nom); }},
    {"photos/", Photo},
    {"cadeaux/", Cadeau},
    {"promos/", [](const std::string& nom) { return "promos/" + SansEnding(nom); }},
};
// Tried in this order; the first ending for which a file can be read decides the type sent, so
// "x.png" may be answered as image/webp.
const struct {
    const char *ending, *type;
} TYPES[] = {{".png", "image/png"}, {".webp", "image/webp"}, {".gif", "image/gif"}, {".ogg", "audio/ogg"}};

// Pages

std::string EnHtml(const std::string& texte) {
    // Going character by character keeps the ampersand of a fresh entity from being escaped again.
    std::string html;
    for (char c : texte) html += c == '<' ? "&lt;" : c == '&' ? "&amp;" : c == '"' ? "&quot;" : std::string(1, c);
    return html;
}

// Title and body go in as they are: text from players or requests must pass through EnHtml before
// it gets here. The body may hold tags.
Document Habiller(const std::string& titre, const std::string& corps) {
    return {"text/html; charset=utf-8", R"(<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>)" + titre + R"(</title><style>
body { margin: 0; min-height: 100vh; background: linear-gradient(#7fd4fb, #d4f4ff); font: 18px/1.5 "Baloo 2", Nunito, sans-serif; color: #2f3c70 }
main { max-width: 38em; margin: 0 auto; padding: 1.5em }
section { background: #fffef8; border: 4px solid #2a9df4; border-radius: 28px; padding: .5em 1.5em 1.5em; box-shadow: 0 8px 0 #1a6bd0 }
h1 { color: #f2758f; text-align: center } b { color: #4fc53c }
a, button { color: #fff; background: #4fc53c; border: 0; border-radius: 1em; padding: .3em 1em; font: inherit; text-decoration: none }
td { padding: .2em .5em; vertical-align: top } input { font: inherit; width: 9em; border-radius: .5em; border: 2px solid #b7c0d1 }
</style><main><section><h1>)" + titre + "</h1>" + corps + "</section></main>"};
}

std::optional<Document> Page(const std::string& nom, const Champs& champs, bool fr) {
    // Read once, at the first page asked for; a change to the resource shows after a restart. An
    // entry holds the title and then the body for each language.
    static const Json pages = Json::Read(Resources::Text("serveur/pages").value_or(""));
    const Json& page = pages[nom][fr ? "fr" : "en"];
    if (!page) return {};
    std::string corps = page.At(1).Text();
    // Replaces the first {ami}, whose length is the 5, and with nothing if the request names no
    // friend.
    if (size_t place = corps.find("{ami}"); place != corps.npos) corps.replace(place, 5, champs.contains("ami") ? EnHtml(champs.at("ami")) : "");
    return Habiller(page.At(0).Text(), corps);
}

// Whoever holds this link read the player's e-mail.
std::string CodeEmail(const Joueur& joueur) { return Digest::Sha256("email " + joueur.mdp).substr(0, 12); }

// Answers a confirmation link. The code is computed again from mdp and not stored, so a link can
// be opened twice with the same result, and stops working when mdp changes.
Document ValiderEmail(Monde& monde, const Champs& champs, bool fr) {
    auto champ = [&](const char* nom) { return champs.contains(nom) ? champs.at(nom) : std::string(); };
    Joueur* joueur = monde.Trouver(atoi(champ("j").c_str()));
    // The player's own language goes before that of the request, which still serves when the
    // number is unknown.
    if (joueur) fr = joueur->langue == "fr";
    bool valide = joueur && champ("c") == CodeEmail(*joueur);
    std::string message = valide ? fr ? "Votre adresse est validée. Merci !" : "Your address is confirmed. Thank you!"
                                 : fr ? "Ce lien n’est plus valable." : "This link is no longer valid.";
    if (valide) joueur->donnees["email"] = 1;
    // The same check serves two callers: a browser gets a page, and with from_service=1 the reply
    // is JSON, with the player's data if the code was right.
    if (champ("from_service") != "1") return Habiller(fr ? "Votre adresse" : "Your address", "<p>" + message);
    Json reponse = Json::Object({{"status", valide ? "OK" : "FAIL"}, {"message", message}});
    if (valide) reponse.Set("no_joueur", joueur->no_joueur).Set("data_joueur", joueur->DataJoueur());
    return {"application/json", reponse.Write()};
}

// For the stand-in of the sign-in with another company: its accounts, or with "nouveau" a new one.
Document Comptes(Monde& monde, const std::string& compagnie, bool nouveau) {
    Json liste = Json::List();
    auto ajouter = [&](const Monde::CompteExterne& c) {
        liste.Add(Json::Object({{"id", c.id}, {"prenom", c.prenom}, {"nom", c.nom}, {"email", c.email}}));
    };
    // A new account is made in the Monde and listed alone, so a later call without "nouveau" can
    // list it among the others.
    if (nouveau) ajouter(monde.NouveauCompte(compagnie));
    else for (const auto& compte : monde.comptes)
        if (compte.compagnie == compagnie) ajouter(compte);
    return {"application/json", liste.Write()};
}

// GET controle?NAME=VALUE gives orders; without any it lists them.
Document Controle(Monde& monde, const Champs& champs) {
    // The form sends its blank inputs too; skipping them keeps an order that still waits from
    // being wiped. Orders are given before the table is built, so it shows their outcome.
    for (const auto& [nom, valeur] : champs)
        if (!valeur.empty()) monde.Ordonner(nom, valeur);
    std::string corps = "<form><table>";
    for (const Ordre& ordre : Ordre::Tous())
        corps += std::string("<tr><td>") + ordre.nom + "<td><input name=\"" + ordre.nom + "\"><td>" + EnHtml(ordre.aide) +
                 (monde.Ordre(ordre.nom).empty() ? "" : " <b>" + EnHtml(monde.Ordre(ordre.nom)) + "</b>");
    corps += "</table><p><button>OK</button></form>";
    for (const auto& [numero, joueur] : monde.joueurs)
        corps += "<p>" + std::to_string(numero) + " " + EnHtml(joueur.pseudo) + ": <a href=\"email_valid.php?j=" + std::to_string(numero) +
                 "&c=" + CodeEmail(joueur) + "\">e-mail</a>";
    return Habiller("Orders", corps);
}

// GET test_poussoir2.php?initpoussoir=BALLS&sess=WORD[&reset=1] is a tray; with &tombeBilles=N&testdrop=0, one push on it.
Document EssaiPoussoir(PlateauEssai& plateau, const Champs& champs) {
    auto nombre = [&](const char* nom) { return champs.contains(nom) ? atoi(champs.at(nom).c_str()) : 0; };
    const std::string session = champs.contains("sess") ? champs.at("sess") : "";
    if (session.empty()) return {"text/plain", "no session"};
    // Pousser is given no session, so Nouveau comes first in each request, even for a push; the
    // reply to the push then replaces its own.
    Json reponse = plateau.Nouveau(nombre("initpoussoir"), session, nombre("reset") == 1);
    if (champs.contains("tombeBilles")) reponse = plateau.Pousser(nombre("tombeBilles"), nombre("testdrop") == 1);
    return {"application/json", reponse.Write()};
}

}  // namespace

std::optional<Document> TrouverDocument(Monde& monde, const std::string& chemin, const Champs& champs, bool fr) {
    // The rest of the path becomes part of a resource name below, so ".." is refused before any
    // rule is tried.
    if (chemin.find("..") != chemin.npos) return {};
    if (chemin == "controle") return Controle(monde, champs);
    if (chemin == "test_poussoir2.php") return EssaiPoussoir(monde.plateauEssai, champs);
    if (chemin == "email_valid.php") return ValiderEmail(monde, champs, fr);
    for (const char* compagnie : {"Apple", "Google"})
        if (chemin == std::string("comptes/") + compagnie) return Comptes(monde, compagnie, champs.contains("nouveau"));
    if (chemin.starts_with("pages/")) return Page(chemin.substr(6), champs, fr);
    if (chemin == "facebook_data_deletion_status.php") return Page("suppression", champs, fr);
    // The 7 is the length of "photos/": a name directly below it may be a photo that a player
    // sent. If there is none, the table below goes on to Photo, which picks a face.
    if (chemin.starts_with("photos/") && chemin.find('/', 7) == chemin.npos)
        if (auto photo = monde.Photo(SansEnding(chemin.substr(7)))) return Document{"image/jpeg", *photo};
    for (const auto& fichier : FICHIERS)
        if (chemin.starts_with(fichier.debut)) {
            std::string ressource = fichier.ressource(chemin.substr(std::string(fichier.debut).size()));
            for (const auto& [ending, type] : TYPES)
                if (auto bytes = Files::Read(Resources::Path(ressource, {ending}))) return Document{type, *bytes};
        }
    return {};
}
