#pragma once
#include <string>

#include "engine/scene/Component.h"

class BoutonSprite;
class Text;

/// The last line of lists of friends: it invites one more.
class InviterUnAmi : public Component {
    COMPONENT(InviterUnAmi)
public:
    void Init(const std::string& texte);

    float sizeYItemAmisInvite = 1.38f;  ///< its height, for the lists that place it

private:
    Ref<Text> txtInviteAmis;
    Ref<BoutonSprite> btnInviteAmis;
};
