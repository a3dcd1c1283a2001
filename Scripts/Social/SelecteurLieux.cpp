/*
 * Stacks rows of places in a scrolling window. Subclasses build sets of rows with Ajouter and hand
 * one to Montrer, which hides the set shown before. Filters switch the rows' objects on or off,
 * and MajListe then stacks the active ones and sets the scroll range. Only a pointer to the shown
 * set is kept, so the vector must outlive its display.
 */
#include "Scripts/Social/SelecteurLieux.h"

#include <algorithm>

#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/TextField.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"

DESCRIBE(SelecteurLieux, AsyncBehaviour) {
    REQUIRED(scroller);
    REQUIRED(parentItems);
    REQUIRED(fenetre);
    REQUIRED(startPos);
    REQUIRED(endpos);
}

// Its rows

Ref<ItemListePaysRegionVille> SelecteurLieux::Ajouter(Lignes& lignes, const Ref<ItemListePaysRegionVille>& modele) {
    return lignes.emplace_back(Scene::Copy(modele, parentItems));
}

// The vector is emptied before its rows are destroyed. If that set is the one shown, affichees_
// stays valid and points to an empty list.
void SelecteurLieux::Vider(Lignes& lignes) {
    for (const auto& ligne : std::exchange(lignes, {}))
        if (ligne) Scene::Destroy(ligne->Object());
}

void SelecteurLieux::Montrer(Lignes& lignes) {
    if (affichees_)
        for (const auto& ligne : *affichees_) ligne->Object().SetActive(false);
    affichees_ = &lignes;
    fenetre->Get<StencilMaskGroup>()->ForceMaj();
    ResetFilter();
}

// Which of them show

void SelecteurLieux::SetTextInput(const Ref<TextField>& input) {
    const Action<std::string> typed(this, &SelecteurLieux::OnFilterChanged);
    // The old field is unhooked first, so setting the same field again does not filter twice.
    if (TextInput) TextInput->changed.Remove(typed);
    TextInput = input;
    if (TextInput) TextInput->changed.Add(typed);
}

void SelecteurLieux::Retenir(const std::function<bool(const ItemListePaysRegionVille&)>& test) {
    if (!affichees_) return;
    for (const auto& ligne : *affichees_) ligne->Object().SetActive(test(*ligne));
}

void SelecteurLieux::OnFilterChanged(const std::string& filter) {
    Retenir([&](const auto& ligne) { return ligne.Contains(filter); });
    MajListe(true);
}

void SelecteurLieux::ResetFilter() {
    if (TextInput) TextInput->SetText("");
    Retenir([](const auto&) { return true; });
    MajListe(true);
}

void SelecteurLieux::FiltrerListe(const std::vector<std::string>& pays) {
    if (TextInput) TextInput->SetText("");
    Retenir([&](const auto& ligne) { return std::find(pays.begin(), pays.end(), ligne.IsoPays()) != pays.end(); });
    MajListe(true);
}

// Where they stand

void SelecteurLieux::MajListe(bool resetScroll) {
    // Marks at y 4 and -2 give a window 6 high, centred on 1. Marks that have crossed give height
    // 0.
    const float top = startPos->LocalPosition().y, height = std::max(0.f, top - endpos->LocalPosition().y);
    scroller->Object().SetLocalY(top - height / 2);
    scroller->Get<TouchArea>()->size.y = height;
    fenetre->SetHeight(height);

    if (resetScroll) scroller->SetScrollPositionY(0);
    float edge = 0, margin = 0;  // from the top
    for (const auto& ligne : affichees_ ? *affichees_ : Lignes()) {
        if (!ligne->Object().IsActive()) continue;
        // The first active row sets the margin: with Offset 1 and Size 1 it starts 0.5 below the
        // top, and the same 0.5 is left under the last row.
        if (edge == 0) edge = margin = ligne->Offset - ligne->Size / 2;
        ligne->Object().SetLocalPosition({0, height / 2 - edge - ligne->Size / 2});
        edge += ligne->Size;
    }
    scroller->SetContentOverflowY(0, edge + margin - height);
}
