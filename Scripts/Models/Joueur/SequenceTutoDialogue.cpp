#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"

#include "Scripts/Utilities/ExtensionsDico.h"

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
    if (liste.Items().size() > 8) etape->action_user = InteractionTuto(number(8));
    etape->isMinuteGrumbo = minuteGrumbo;
    etape->typeTuto = typeTuto;
    return etape;
}

EtapesTuto SequenceTutoDialogue::FromSequenceListeDialogue(const Json& liste, bool minuteGrumbo, TypeTuto typeTuto) {
    EtapesTuto etapes;
    for (const Json& etape : liste.Items())
        if (etape.IsList()) etapes.push_back(FromListeDialogue(etape, minuteGrumbo, typeTuto));
    return etapes;
}

Json SequenceTutoDialogue::ToListeDialogue() const {
    Json emotions = Json::List();
    for (const EmotionGrumbo& emotion : sequences_anime) emotions.Add(emotion.ToListe());
    return Json::List({idSequence, int(typeDialogue), emotions, numTexte, Json::ListOf(numBoutons), Json::ListOf(choixBoutons),
                       gainJetons, gainPerles, int(action_user)});
}
std::string SequenceTutoDialogue::Texte() { return ReplaceInText(GetTexte(numTexte)); }
std::string SequenceTutoDialogue::TxtBouton(int) { return {}; }
std::string SequenceTutoDialogue::ReplaceInText(const std::string& texte) const { return texte; }
std::string SequenceTutoDialogue::GetGain() const { return {}; }
std::string SequenceTutoDialogue::GetNbGain() const { return {}; }
std::string SequenceTutoDialogue::GetTypeGain() const { return {}; }
std::string SequenceTutoDialogue::GetTexte(int) const { return {}; }
void SequenceTutoDialogue::ClicBouton(int, OnComplete onComplete, const std::string&, bool) {
    onComplete(StatusValidationEtapeTuto::Success, {});
}
