/*
 * Converts tutorial steps between positional JSON lists and shared step objects, and prepares a
 * step's texts for the screen. A list of steps is read one step at a time, and the writer puts the
 * entries back in the order the reader expects. A text starts as an id, which may first be swapped
 * for another, is looked up in the general table or in that of the timed bonus, and then has its
 * placeholders filled from the player, the winners' total and the step's gain.
 */
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"

#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Models/FromServer/FromTuto.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/locale/Culture.h"

// The form of the server and of the cache

EtapeTuto SequenceTutoDialogue::FromListeDialogue(const Json& liste, bool minuteGrumbo, TypeTuto typeTuto) {
    auto number = [&](size_t place) { return TypeFromServer::GetInt(liste.At(place)); };
    auto numbers = [&](size_t place) { return ExtensionsDico::GetListInt(liste.At(place)).value_or(std::vector<int>()); };

    EtapeTuto etape = EtapeTuto::Make();
    etape->idSequence = number(0);
    etape->typeDialogue = TypeDialogueGrumbo(number(1));
    for (const Json& emotion : liste.At(2).Items())
        if (emotion.IsList()) etape->sequences_anime.push_back(EmotionGrumbo::FromListe(emotion));
    etape->numTexte = number(3);
    etape->numBoutons = numbers(4);
    etape->choixBoutons = numbers(5);
    etape->gainJetons = number(6);
    etape->gainPerles = number(7);
    // The ninth entry is optional: a list of eight leaves action_user at none, which is -1.
    if (liste.Items().size() > 8) etape->action_user = InteractionTuto(number(8));
    etape->isMinuteGrumbo = minuteGrumbo;
    etape->typeTuto = typeTuto;
    return etape;
}

EtapesTuto SequenceTutoDialogue::FromSequenceListeDialogue(const Json& liste, bool minuteGrumbo, TypeTuto typeTuto) {
    EtapesTuto etapes;
    // A step needs its first five entries, up to the button texts. A shorter one is logged and
    // left out, and the rest of the list is still read.
    for (const Json& etape : liste.Items())
        if (etape.Items().size() < 5) Hey::LOGError("A dialogue step is too short: " + etape.Write());
        else etapes.push_back(FromListeDialogue(etape, minuteGrumbo, typeTuto));
    return etapes;
}

// The order must stay the one that FromListeDialogue reads by place. isMinuteGrumbo, typeTuto and
// TexteAlt are not written, so whoever reads the list back has to supply the first two again.
Json SequenceTutoDialogue::ToListeDialogue() const {
    Json emotions = Json::List();
    for (const EmotionGrumbo& emotion : sequences_anime) emotions.Add(emotion.ToListe());
    return Json::List({idSequence, int(typeDialogue), emotions, numTexte, Json::ListOf(numBoutons), Json::ListOf(choixBoutons),
                       gainJetons, gainPerles, int(action_user)});
}

// What the screens show

namespace {

std::string Lower(const std::string& texte) { return Culture::Current().Lower(texte); }
std::string Upper(const std::string& texte) { return Culture::Current().Upper(texte); }
std::string Compte(int nombre, const std::string& mot) { return Texte::ToSpacedString(nombre) + " " + mot; }
// FORME changes the case of the word only; the total picks which word is used.
std::string Gagnants(std::string (*forme)(const std::string&)) {
    int total = ModelCarouselGagnants::Total;
    return Compte(total, forme(ModelTexte::GetTexteGagnants(total)));
}
std::string Cadeaux(std::string (*forme)(const std::string&)) {
    int total = ModelCarouselGagnants::Total;
    return Compte(total, forme(ModelTexte::GetTexteCadeaux(total)));
}
std::string Nom(const std::string& mot) { return Texte::ToNom(mot, true); }

// Placeholders are case-sensitive, and their spelling chooses the case of the value. The rows run
// from top to bottom over the same text, so a value that itself holds the placeholder of a later
// row gets that one filled too. {PRENOM} is raised by en-US rules, the other capitals by those of
// the current culture.
constexpr struct {
    const char* place;
    std::string (*value)(const SequenceTutoDialogue& etape);
} PLACES[] = {
    {"{prenom}", [](auto&) { return ModelJoueur::Pseudo(); }},
    {"{PRENOM}", [](auto&) { return Culture("en-US").Upper(ModelJoueur::Pseudo()); }},
    {"{valeur_perle}", [](auto&) { return Texte::ToTextGold(ParamsCoinPusher::GetValeurBille(0)); }},
    {"{nb_jetons_offerts}", [](auto& e) { return Compte(e.gainJetons, ModelTexte::GetTexteSuperJetons(e.gainJetons)); }},
    {"{nb_perles_offertes}", [](auto& e) { return Compte(e.gainPerles, ModelTexte::GetTextePerlesDor(e.gainPerles)); }},
    {"{pays}", [](auto&) { return ModelTexte::GetNomPays(ModelJoueur::isoPays, 20); }},
    {"{nbGagnants}", [](auto&) { return Gagnants(Nom); }},
    {"{nbCadeaux}", [](auto&) { return Cadeaux(Nom); }},
    {"{nbgagnants}", [](auto&) { return Gagnants(Lower); }},
    {"{nbcadeaux}", [](auto&) { return Cadeaux(Lower); }},
    {"{nbGAGNANTS}", [](auto&) { return Gagnants(Upper); }},
    {"{nbCADEAUX}", [](auto&) { return Cadeaux(Upper); }},
    {"{nbJetons}", [](auto&) { return Texte::ToSpacedString(ModelJoueur::jetonsTotal()); }},
    {"{gain}", [](auto& e) { return e.GetGain(); }},
    {"{GAIN}", [](auto& e) { return Upper(e.GetGain()); }},
    {"{nbGain}", [](auto& e) { return e.GetNbGain(); }},
    {"{typeGain}", [](auto& e) { return e.GetTypeGain(); }},
    {"{TYPEGAIN}", [](auto& e) { return Upper(e.GetTypeGain()); }},
};

bool SansGenre() { return FromTuto::NoGenre || ModelJoueur::IsNoGenre(); }

}  // namespace

std::string SequenceTutoDialogue::Texte() {
    // The swap is stored in the step: once 339 has become 1408 it stays so, even if SansGenre()
    // later turns false, and ToListeDialogue writes 1408. A TexteAlt hides either.
    if (numTexte == 339 && SansGenre()) numTexte = 1408;
    return ReplaceInText(TexteAlt.empty() ? GetTexte(numTexte) : TexteAlt);
}

std::string SequenceTutoDialogue::TxtBouton(int numBouton) {
    if (numBouton < 0 || numBouton >= NbBoutons()) return {};
    // A reference, so that a swapped id is kept in numBoutons just as Texte() keeps numTexte.
    int& id = numBoutons[numBouton];
    if (id == 343 && SansGenre()) id = 1407;
    if (id == 1093 && !ModelPrincipal::TxtCommunReserveNormal) id = 326;
    return ReplaceInText(GetTexte(id));
}

std::string SequenceTutoDialogue::GetTexte(int id) const {
    return isMinuteGrumbo ? ModelMinuteGrumbo::GetTexte(id) : ModelTexte::GetTexte(id);
}

std::string SequenceTutoDialogue::ReplaceInText(const std::string& texte) const {
    std::string filled = texte;
    // A row's function runs only when its placeholder is in the text, so a plain text costs no
    // lookups of player or winners.
    for (const auto& row : PLACES)
        if (filled.find(row.place) != filled.npos) filled = ::Texte::Replace(filled, {row.place}, {row.value(*this)});
    return filled;
}

// The timed bonus has its own gain and ignores the amounts in the step. Elsewhere tokens win over
// pearls: 5 tokens and 2 pearls give 5 tokens, 0 and 2 give 2 pearls, and 0 and 0 give 0 pearls.
SequenceTutoDialogue::Gain SequenceTutoDialogue::GainOffert() const {
    if (isMinuteGrumbo) return {ModelMinuteGrumbo::Gain, ModelMinuteGrumbo::TypeGain == "jetons"};
    return gainJetons >= 1 ? Gain{gainJetons, true} : Gain{gainPerles, false};
}

std::string SequenceTutoDialogue::GetNbGain() const { return ::Texte::ToSpacedString(GainOffert().nombre); }
std::string SequenceTutoDialogue::GetTypeGain() const {
    auto [nombre, jetons] = GainOffert();
    return jetons ? ModelTexte::GetTexteSuperJetons(nombre) : ModelTexte::GetTextePerlesDor(nombre);
}
std::string SequenceTutoDialogue::GetGain() const { return GetNbGain() + " " + GetTypeGain(); }
