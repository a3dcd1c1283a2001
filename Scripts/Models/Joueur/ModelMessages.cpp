/*
 * Turns the server's JSON into the conversation with the support and the unread count. The list
 * and the count come from separate replies, and neither is derived from the other.
 */
#include "Scripts/Models/Joueur/ModelMessages.h"

#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using X = ExtensionsDico;

std::vector<Message> ModelMessages::Messages = AtLoad(Messages);
int ModelMessages::NbMessagesNonLus = AtLoad(NbMessagesNonLus);

// The one field "etat" gives both flags: "POUR_CLIENT_lu" sets lu, "POUR_AGENT" sets moi, and any
// other value leaves both false.
Message Message::FromDictionary(const Json& dico) {
    std::string etat = X::GetString(dico, "etat");
    return {X::GetInt(dico, "no_message"), X::GetString(dico, "sujet"), X::GetString(dico, "message"),
            X::GetInt(dico, "heure_expedition"), etat == "POUR_CLIENT_lu", etat == "POUR_AGENT", X::GetInt(dico, "note")};
}

void ModelMessages::FromListMessages(const Json& messages) {
    // A reply without a list keeps the old messages, while an empty list clears them.
    if (!messages.IsList()) return;
    Messages.clear();
    for (const Json& message : messages.Items())
        if (message.IsObject()) Messages.push_back(Message::FromDictionary(message));
}

void ModelMessages::FromLogin(const Json& login) { NbMessagesNonLus = X::GetInt(login, 0, {"infos_crm", "message_crm"}); }
