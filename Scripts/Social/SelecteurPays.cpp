/*
 * Fills a list with the countries of InfosMonde::ListePays, asking ActionsLieux for them when
 * there are none yet, and passes the code of the chosen one to the caller. A repeated Init
 * replaces the callback and the text field but leaves the existing rows alone.
 */
#include "Scripts/Social/SelecteurPays.h"

#include "Scripts/Actions/ActionsLieux.h"
#include "engine/data/Describe.h"
#include "engine/input/TextField.h"
#include "engine/scene/Scene.h"

DESCRIBE(SelecteurPays, SelecteurLieux) {
    REQUIRED(modele);
}

void SelecteurPays::Init(const Action<std::string>& onSelectPays, const Ref<TextField>& inputfield) {
    OnSelectPays = onSelectPays;
    SetTextInput(inputfield);
    if (std::exchange(IsInit, true)) return;
    if (!InfosMonde::ListePays.empty()) InitPays();
    else ActionsLieux::GetPays({this, &SelecteurPays::InitPays});
}

void SelecteurPays::InitPays() {
    if (!IsInit || !ItemsPays.empty()) return;  // it was reset while they came
    // Each row reads OnSelectPays when it is chosen, not when it is built, so a later Init also
    // redirects the rows that exist.
    for (const Pays& pays : InfosMonde::ListePays)
        Ajouter(ItemsPays, modele)->InitPays(pays, {this, [this](const std::string& iso) { OnSelectPays(iso); }});
    Montrer(ItemsPays);
}

void SelecteurPays::ResetPays() {
    if (ItemsPays.empty()) return;
    Vider(ItemsPays);
    IsInit = false;
}

Vec3 SelecteurPays::GetInputPosition() const { return TextInput ? TextInput->Object().Position() : Vec3(); }

void SelecteurPays::SetPositionDebutListe(float posy) {
    startPos->SetY(posy);
    MajListe(false);
}
