/*
 * Holds in memory, and in one JSON file, what attribution must hear later. ReadFromFile builds the
 * object from the file; each Add method changes a list and at once writes the whole file again, so
 * the data outlive the running game. SendWaitingDatas hands everything over, then empties both
 * memory and file. An empty string or list, or -1 for the conversion value, means that nothing
 * waits.
 */
#include "Scripts/ComportementByDevice/AttributionInfosBeforeSDKInitialisation.h"

#include <cmath>

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/device/Measurements.h"
#include "engine/files/Files.h"

using Infos = AttributionInfosBeforeSDKInitialisation;
using X = ExtensionsDico;

static constexpr char NOM[] = "[AttributionInfosBeforeSDKInitialisation]";
static std::string Fichier() { return ParamServeur::InfoSingularPath() + "/sing.af"; }

// A missing file is normal on the first start: the fresh object is saved without a log, which
// fixes TimeStart for later starts. Text that is no JSON object is logged and then overwritten in
// the same way.
Infos Infos::ReadFromFile() {
    Infos infos;
    infos.TimeStart = ModelPrincipal::GetTimeStampDevice();
    std::optional<std::string> texte = Files::Read(Fichier());
    Json fichier = Json::Read(texte.value_or(""));
    if (!fichier.IsObject()) {
        if (texte) Hey::LOGError(std::string(NOM) + " FromFile ERROR : no JSON object");
        infos.SaveToFile();
        return infos;
    }
    infos.TimeStart = X::GetInt(fichier, "TimeStart");
    infos.Events = X::GetListString(fichier, "Events").value_or(std::vector<std::string>());
    infos.PushInfos = X::GetString(fichier, "PushInfos");
    infos.SKANConversionValue = X::GetInt(fichier, "SKANConversionValue", -1);
    for (const Json& achat : fichier["Revenues"].Items()) {
        // NAN marks an entry to leave out: ["EUR", 1.99] is kept, while ["EUR"] or an amount that
        // is no number is skipped and the others are still read.
        float montant = achat.Items().size() == 2 ? TypeFromServer::GetFloat(achat.At(1), NAN) : NAN;
        if (!std::isnan(montant)) infos.Revenues.emplace_back(achat.At(0).Text(), montant);
    }
    return infos;
}

void Infos::SaveToFile() const {
    Json achats;
    for (const auto& [currency, amount] : Revenues) achats.Add(Json::List({currency, double(amount)}));
    Json fichier = Json::Object({{"Events", Events.empty() ? Json() : Json::ListOf(Events)},
                                 {"Revenues", achats},
                                 {"PushInfos", PushInfos.empty() ? Json() : Json(PushInfos)},
                                 {"SKANConversionValue", SKANConversionValue},
                                 {"TimeStart", TimeStart}});
    try {
        Files::Write(Fichier(), fichier.Write());
    } catch (const std::exception& e) {
        // A failed write is only logged; the lists in memory stay as they are, and the next change
        // tries to write them again.
        Hey::LOGError(std::string(NOM) + " SaveToFile ERROR : " + e.what());
    }
}

void Infos::AddEvent(const std::string& name) {
    Events.push_back(name);
    SaveToFile();
}
void Infos::AddRevenue(const std::string& currency, float amount) {
    Revenues.emplace_back(currency, amount);
    SaveToFile();
}

// TimeStart does not count, as it is never sent. Zero is a real conversion value, hence >= 0.
bool Infos::HasWaitingDatas() const {
    return !Events.empty() || !Revenues.empty() || !PushInfos.empty() || SKANConversionValue >= 0;
}

void Infos::SendWaitingDatas(AttributionService& service) {
    if (!HasWaitingDatas()) return;
    // The player goes first, so that the events after him can be counted as his.
    if (!ModelJoueur::IDJPublic.empty()) service.SetPlayer(ModelJoueur::IDJPublic);
    for (const std::string& name : Events) service.SendEvent(name);
    for (const auto& [currency, amount] : Revenues) service.SendPurchase(currency, amount);
    if (!PushInfos.empty()) service.RegisterPush(PushInfos);
    if (SKANConversionValue >= 0) service.SetConversionValue(SKANConversionValue);
    // Without this and the save, the next start would read the same entries back and send them
    // twice. TimeStart stays.
    Events.clear();
    Revenues.clear();
    PushInfos.clear();
    SKANConversionValue = -1;
    SaveToFile();
}
