/*
 * Reads a pushed JSON message and hands its payload to a model: received attacks to
 * ModelHistoAttaque, grade changes to ModelClassementMondial. Other types, and payloads that are
 * not lists, are ignored.
 */
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Utilities/Json.h"

// The same event may come over both channels.
void GameController::OnSocketMessage(const std::string& text) {
    const Json root = Json::Read(text), message = root["message"];
    const std::string& type = message["type"].Text();
    if (type == "atk_recue" && message["atk_infos"].IsList()) ModelHistoAttaque::FromSocketMsg(message["atk_infos"]);
    if (type == "passage_de_grade" && message["grade_infos"].IsList()) ModelClassementMondial::FromSocketMsg(message["grade_infos"]);
}
