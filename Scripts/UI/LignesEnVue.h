#pragma once
#include <algorithm>
#include <functional>
#include <map>
#include <vector>

#include "Scripts/UI/StencilMaskGroup.h"
#include "engine/core/Action.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"

/// The rows of a list that scrolls behind a mask: however many there are, only those in view exist. One that has left the
/// view is filled anew for another place.
template <class Item>
class LignesEnVue {
public:
    using Remplir = Action<Item&, size_t>;  ///< a row, for its place in the list

    /// New rows are copies of MODELE below PARENT. PLACES: the height of each row's middle there, from the top down.
    void Montrer(const Ref<StencilMaskGroup>& masque, const Ref<SceneObject>& parent, const Ref<Item>& modele, std::vector<float> places,
                 const Remplir& remplir);
    void Suivre() { Placer(false); }  ///< in each frame, after the list has moved

    /// Those in view by their place.
    const std::map<size_t, Ref<Item>>& EnVue() const { return lignes; }

private:
    void Placer(bool anew);

    static constexpr float DEBORD = 1.25f;  // a row reaches no further up and down

    Ref<StencilMaskGroup> masque;
    Ref<SceneObject> parent;
    Ref<Item> modele;
    std::vector<float> places;
    Remplir remplir;
    std::map<size_t, Ref<Item>> lignes;
    std::vector<Ref<Item>> libres;
};

template <class Item>
void LignesEnVue<Item>::Montrer(const Ref<StencilMaskGroup>& nouveauMasque, const Ref<SceneObject>& nouveauParent, const Ref<Item>& nouveauModele,
                                std::vector<float> nouvellesPlaces, const Remplir& nouveauRemplir) {
    masque = nouveauMasque, parent = nouveauParent, modele = nouveauModele, places = std::move(nouvellesPlaces), remplir = nouveauRemplir;
    Placer(true);
}

template <class Item>
void LignesEnVue<Item>::Placer(bool anew) {
    if (!masque) return;
    const float moitie = masque->template Get<SpriteRenderer>()->Size().y / 2;
    const auto hauteur = [&](float y) { return parent->ToLocal(masque->Object().ToWorld({0, y, 0})).y; };
    const float haut = hauteur(moitie) + DEBORD, bas = hauteur(-moitie) - DEBORD;
    const auto jusque = [&](float bord) { return size_t(std::ranges::lower_bound(places, bord, std::greater()) - places.begin()); };
    const size_t premiere = jusque(haut), fin = jusque(bas);

    std::erase_if(lignes, [&](const auto& ligne) {
        const bool partie = ligne.first < premiere || ligne.first >= fin;
        if (partie) libres.push_back(ligne.second);
        return partie;
    });
    bool copiee = false;
    for (size_t rang = premiere; rang < fin; ++rang) {
        Ref<Item>& ligne = lignes[rang];
        if (ligne && !anew) continue;
        if (!ligne && !libres.empty()) {
            ligne = libres.back();
            libres.pop_back();
        } else if (!ligne) {
            ligne = Scene::Copy(modele, parent);
            copiee = true;
        }
        ligne->Object().SetActive(true);
        ligne->Object().SetLocalPosition({0, places[rang], 0});
        remplir(*ligne, rang);
    }
    for (const Ref<Item>& ligne : libres) ligne->Object().SetActive(false);
    if (copiee) masque->ForceMaj();
}
