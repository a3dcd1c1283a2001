/*
 * Sets up the line that closes a list of friends: the caller supplies the wording, while the
 * button's label and platform action are fixed here.
 */
#include "Scripts/Navigation/InviterUnAmi.h"

#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

DESCRIBE(InviterUnAmi, Component) {
    REQUIRED(txtInviteAmis);
    REQUIRED(btnInviteAmis);
    FIELD(sizeYItemAmisInvite);
}

void InviterUnAmi::Init(const std::string& texte) {
    btnInviteAmis->action = &ComportementsPlateforme::InviterUnAmi;
    btnInviteAmis->SetText(345);
    txtInviteAmis->SetText(texte);
}
