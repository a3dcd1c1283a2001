#pragma once
#include "engine/core/Action.h"

/// The sections of the shop.
enum class TypeAchatBoutique { Neutre, Jetons, Billes, Boucliers, Promos, Medailles };

/// The shop, over the current view.
class BoutiquePermanente {
public:
    /// ONVUEPUSHER: opened over the home screen. It has no screen yet: it closes at once.
    static void AfficherBoutique(bool onVuePusher, const Action<>& onCloseBoutique, TypeAchatBoutique typeAchatBoutique,
                                 const Action<>& onAffichedBoutique) { onCloseBoutique(); }
    static void GestionScale(bool anime) {}
};
