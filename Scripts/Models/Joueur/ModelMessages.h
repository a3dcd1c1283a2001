#pragma once
#include <string>
#include <vector>

class Json;

/// One message between the player and the support.
struct Message {
    int no_message = 0;
    std::string sujet, message;
    int heure_expedition = 0;
    bool lu = false;   ///< to the player, who has read it
    bool moi = false;  ///< by the player
    int note = 0;

    static Message FromDictionary(const Json& dico);
};

/// What the player and the support wrote to each other, as the server last sent it.
class ModelMessages {
public:
    static std::vector<Message> Messages;
    static int NbMessagesNonLus;
    static void FromListMessages(const Json& messages);
    static void FromLogin(const Json& login);
};
