/*
 * Keeps the mascot's bonus as the server described it and judges whether it can be offered. One
 * reply brings just a flag, the other the whole content, from which the flag is then worked out
 * again. Validity depends on the server's clock, so the same content can pass now and fail later.
 */
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"

#include <map>

#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"

using M = ModelMinuteGrumbo;

std::string M::TypeGain = AtLoad(TypeGain);
int M::Gain = AtLoad(Gain);
int M::HeureLimite = AtLoad(HeureLimite);
EtapesTuto M::Dialogues = AtLoad(Dialogues);
bool M::MinuteGrumboDisponible = AtLoad(MinuteGrumboDisponible);
static std::map<int, std::string> textes = AtLoad(textes);

PROGRAM_LOAD(ModelMinuteGrumbo) { StaticManager::AddResetStaticAction(&ModelMinuteGrumbo::ResetModel); }

void M::ResetModel() {
    TypeGain.clear();
    Gain = HeureLimite = 0;
    Dialogues.clear();
    textes.clear();
}

void M::MinuteGrumboDispoFromServerDatas(const Json& reply) {
    MinuteGrumboDisponible = ExtensionsDico::GetIntBool(reply, "minute_grumbo_disponible");
    // A refusal also drops the content, while a yes leaves whatever was loaded before.
    if (!MinuteGrumboDisponible) ResetModel();
}

// [kind of gain, gain, deadline, steps, {text id: text}], where values may be missing from the end
void M::FromServerDatas(const Json& liste) {
    // Emptied first because the loop below only adds or overwrites texts: ids of the former bonus
    // would otherwise stay readable.
    ResetModel();
    TypeGain = TypeFromServer::GetString(liste.At(0));
    Gain = TypeFromServer::GetInt(liste.At(1));
    HeureLimite = TypeFromServer::GetInt(liste.At(2));
    Dialogues = SequenceTutoDialogue::FromSequenceListeDialogue(liste.At(3), true, TypeTuto::STD);
    for (const auto& [id, texte] : liste.At(4).Members())
        textes[TypeFromServer::GetInt(id)] = TypeFromServer::GetString(texte);
    // Must come last, since the check reads the kind, gain, deadline and steps set above.
    MinuteGrumboDisponible = IsMinuteGrumboValide();
}

bool M::IsMinuteGrumboValide() {
    constexpr int TEMPS_MIN = 61;  // seconds, so that the mascot can present the bonus
    bool offer = (TypeGain == "jetons" || TypeGain == "perles") && Gain >= 1 &&
                 ModelPrincipal::GetTempsRestantTo(HeureLimite) >= TEMPS_MIN;
    // "fin" needs neither gain nor time left, but both cases need something to say. An offer with
    // 60 seconds left is refused, one with 61 passes.
    return (TypeGain == "fin" || offer) && !Dialogues.empty();
}

bool M::_HasFinMinuteGrumbo() {
    return TypeGain == "fin" && !Dialogues.empty() && ModelPrincipal::GetTempsPasseFrom(HeureLimite) < 30;
}

std::string M::GetTexte(int id_texte) {
    // Searches instead of using [], which would insert an empty text for each unknown id.
    auto found = textes.find(id_texte);
    return found == textes.end() ? "" : found->second;
}
