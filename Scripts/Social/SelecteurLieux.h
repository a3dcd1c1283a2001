#pragma once
#include <functional>
#include <string>
#include <vector>

#include "Scripts/Social/ItemListePaysRegionVille.h"

class SpriteRenderer;
class SpriteScrollController;
class StencilMaskGroup;
class TextField;

/// A list of places that scrolls between two marks, and a text field that leaves only those with what is typed.
class SelecteurLieux : public AsyncBehaviour {
    COMPONENT(SelecteurLieux)
public:
    void ResetFilter();                                       ///< all of them, from the top
    void FiltrerListe(const std::vector<std::string>& pays);  ///< only those in these countries

protected:
    using Lignes = std::vector<Ref<ItemListePaysRegionVille>>;

    void SetTextInput(const Ref<TextField>& input);
    Ref<ItemListePaysRegionVille> Ajouter(Lignes& lignes, const Ref<ItemListePaysRegionVille>& modele);
    static void Vider(Lignes& lignes);
    void Montrer(Lignes& lignes);  ///< in place of those that show
    bool Montre(const Lignes& lignes) const { return affichees_ == &lignes; }
    void MajListe(bool resetScroll);

    Ref<TextField> TextInput;
    Ref<SceneObject> startPos, endpos;  ///< above and below the list, beside the scroller's object

private:
    void OnFilterChanged(const std::string& filter);
    void Retenir(const std::function<bool(const ItemListePaysRegionVille&)>& test);

    Ref<SpriteScrollController> scroller;
    Ref<SceneObject> parentItems;
    Ref<SpriteRenderer> fenetre;  ///< the mask: the list is seen inside it only
    Lignes* affichees_ = nullptr;
};
