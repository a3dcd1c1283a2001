#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Action.h"
#include "engine/scene/Scene.h"

class CommunCoinGratuit;
class InfoJetonsTimer;
class SpriteScrollController;
class StencilMaskGroup;

/// A corner where other players bring free tokens: its head, and a list of them. It stands in the shop's space of free
/// tokens, or in a pop-up of its own.
class CoinJoueurs : public AsyncBehaviour {
    COMPONENT(CoinJoueurs)
public:
    /// The screen around the corner.
    struct Hote {
        Ref<InfoJetonsTimer> compteur;  ///< where tokens fly to
        Action<> onJetonFull;           ///< the purse is full
        bool popup = false;             ///< which then only says so; in the shop the player is first told to spend some
    };

protected:
    void Installer(const Hote& nouvelHote) { hote = nouvelHote; }

    // The list. Rows are kept and filled anew.

    template <class Item>
    Ref<Item> Ligne(std::vector<Ref<Item>>& lignes, size_t rang, const Ref<Item>& modele, float y);
    void TerminerListe(float bas, const std::vector<Texte::Textes>& groupes);  ///< BAS: where it ends; each group of texts gets one size
    void ArreterListe();
    void ReprendreListe();

    void JetonsPleins();
    static void Dire(int texte);

    Ref<CommunCoinGratuit> communCoinGratuit;
    Ref<SpriteScrollController> scrollController;
    Ref<StencilMaskGroup> masque;
    Ref<SceneObject> parentList;  ///< at the list's upper edge
    float offsetDebutList = 0.65f, espaceYEntreItems = 1.25f;

    Hote hote;
};

template <class Item>
Ref<Item> CoinJoueurs::Ligne(std::vector<Ref<Item>>& lignes, size_t rang, const Ref<Item>& modele, float y) {
    if (rang == lignes.size()) lignes.push_back(Scene::Copy(modele, parentList));
    lignes[rang]->Object().SetActive(true);
    lignes[rang]->Object().SetLocalPosition({0, y, 0});
    return lignes[rang];
}

/// Hides the rows that a shorter list no longer needs.
template <class Item>
void CacherLignes(const std::vector<Ref<Item>>& lignes, size_t premiere) {
    for (size_t i = premiere; i < lignes.size(); ++i) lignes[i]->Object().SetActive(false);
}
