/*
 * Keeps one queue of tutorial steps for each kind, filled by the server's replies. The head of the
 * main list is only looked at and stays until the list is replaced or cleared, while reading
 * another list removes its head. After each list received, the main head is checked against the
 * preferences, in case the player has already done it.
 */
#include "Scripts/Models/Joueur/ModelTuto.h"

#include <algorithm>
#include <array>

#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/ServerDatas/ControllerExternalData.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/SetTimeout.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"

using M = ModelTuto;

static std::array<EtapesTuto, 6> listes;  // by TypeTuto
bool M::PauseVidageSalleDesPerles = AtLoad(PauseVidageSalleDesPerles);

PROGRAM_LOAD(ModelTuto) {
    ModelTuto::ResetStatics();
    StaticManager::AddResetStaticAction(&ModelTuto::ResetStatics);
}

void M::ResetStatics() { listes = {}; }

EtapesTuto& M::GetListeTuto(TypeTuto type) {
    static EtapesTuto none;
    // A kind outside the array gets a shared list that is emptied at each such call, so nothing
    // written to it reaches the next caller.
    return size_t(type) < listes.size() ? listes[size_t(type)] : none = {};
}

void M::FromServer(const Json& liste, TypeTuto type) {
    // As this empties the other kinds too, their lists must be read after the main one.
    if (type == TypeTuto::STD) ResetStatics();
    if (!liste.IsList()) return;
    if (type == TypeTuto::VidageSalleDesPerles) PauseVidageSalleDesPerles = false;
    GetListeTuto(type) = SequenceTutoDialogue::FromSequenceListeDialogue(liste, false, type);
    GestionAutoValidationSequences();
}

EtapeTuto M::GetTutoActu() { return ExtensionsList::GetOrEmpty(GetListeTuto(TypeTuto::STD), 0); }

EtapeTuto M::GetTutoActu(TypeTuto type) {
    if (type == TypeTuto::STD) return GetTutoActu();
    // The pause returns before the removal, so the step is still there when it ends.
    if (type == TypeTuto::VidageSalleDesPerles && PauseVidageSalleDesPerles) return {};
    return ExtensionsList::RemoveFirst(GetListeTuto(type));
}

EtapeTuto M::GetSequence(int idx) {
    // Step 1203 answers to 3, since 1203 % 100 = 3; the first match wins.
    for (const EtapeTuto& etape : GetListeTuto(TypeTuto::STD))
        if (etape->idSequence % 100 == idx) return etape;
    return {};
}

void M::GestionAutoValidationSequences() {
    EtapeTuto etape = GetTutoActu();
    if (!etape) return;
    // Before the login is ready the check puts itself off by half a second, and then reads the
    // head afresh, as the list may have changed meanwhile.
    if (!ControllerExternalData::LoginReady) return SetTimeout::Add(&M::GestionAutoValidationSequences, 0.5f);

    using P = PreferencesJoueur;
    bool done = (etape->action_user == InteractionTuto::info_gain_slots && P::AVuInfobulleSlotPusher == 1) ||
                (etape->action_user == InteractionTuto::scroller_vers_la_caverne && P::CaverneVue == 1) ||
                (etape->action_user == InteractionTuto::montrer_infobulles_pusher && P::nbClicInfobullesPusher >= 2);
    if (!done) return;
    // Cleared before the skip, so that GetTutoActu no longer gives the finished step; etape was
    // taken out above and outlives the list.
    GetListeTuto(TypeTuto::STD).clear();
    etape->SkipEtape();
}
