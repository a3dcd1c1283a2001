/*
 * Works out the badge numbers from the other models at each call and stores nothing, so there is
 * nothing to refresh or reset. Small functions each answer for one reason, group functions add
 * them up, and NotifsGlobal adds the groups. The shop's state is tested at several levels, because
 * screens can also ask for a single part.
 */
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"

#include <algorithm>

#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Social/ModelInfosMultibonus.h"

static bool BoutiqueOuverte() { return ModelPrincipal::EtatBoutique >= 2; }

int ModelPastillesNotifs::NotifsGlobal() {
    // The closed shop silences the whole sum, even the settings: with 3 unread messages
    // NotifsSettings gives at least 3 while this gives 0.
    return BoutiqueOuverte() ? NotifsSettings() + NotifsBoutique() + NotifsForge() + EtapeMayaPassable() + NotifsCaverne() : 0;
}

int ModelPastillesNotifs::NotifsSettings() { return NotifsMessageCRM() + NotifProfilSocial(); }
int ModelPastillesNotifs::NotifsMessageCRM() { return ModelPrincipal::NbMessagesCRMNonLus; }
int ModelPastillesNotifs::NotifProfilSocial() { return ModelJoueur::CompteUGC() && !ModelJoueur::EspaceSocialValide(); }

// The shop

int ModelPastillesNotifs::NotifsBoutique() { return BoutiqueOuverte() ? NotifPromo() + NotifsJetonsGratuitsAll() : 0; }

int ModelPastillesNotifs::NotifPromo() {
    // Needs state 2 exactly, whereas the other shop badges also accept higher ones. The badge goes
    // out once the stored time reaches the promotion's end: with an end of 800, a stored 500 gives
    // 1 and 800 gives 0. A later promotion with a later end lights it again.
    return ModelPrincipal::EtatBoutique == 2 && ModelAchatPromos::PromoEnCours() &&
           PreferencesJoueur::LastPopupPromo < ModelAchatPromos::HeureFinPromo;
}

int ModelPastillesNotifs::NotifsJetonsGratuitsAll() {
    // Takes the friends' total and not JetonsGratuitsAmis, whose tokens are already within that
    // total and would count twice.
    return JetonsGratuitsClassement() + JetonsGratuitsAmisTotal() + JetonsGratuitsVideos() + JetonsGratuitsMultijeux();
}
int ModelPastillesNotifs::JetonsGratuitsClassement() { return BoutiqueOuverte() ? ModelClassementMondial::JetonsRestantsToday() : 0; }
int ModelPastillesNotifs::JetonsGratuitsAmisTotal() { return BoutiqueOuverte() ? ModelJetonsGratuits::JetonsRestantPossibles() : 0; }
int ModelPastillesNotifs::JetonsGratuitsVideos() { return BoutiqueOuverte() ? ModelVideoAds::JetonsRestantPossibles() : 0; }
int ModelPastillesNotifs::JetonsGratuitsMultijeux() {
    return BoutiqueOuverte() ? ModelInfosMultibonus::GetJetonsCollectablesToday() : 0;
}
int ModelPastillesNotifs::JetonsGratuitsAmis() {
    // Tokens that wait count only as far as the player may still receive them: 5 waiting with 3
    // still possible give 3.
    return BoutiqueOuverte() ? std::min(ModelJetonsGratuits::NbJetonsACollecter(), ModelJetonsGratuits::JetonsRestantPossibles()) : 0;
}

// The albums

int ModelPastillesNotifs::NotifsForge() {
    // Trades count one by one, but upgrades and puzzles add at most 1 each: 3 trades, 2 keys to
    // upgrade and 4 finished puzzles give 3 + 1 + 1 = 5.
    return ModelCollections::CleCollecte ? ForgeEchanges() + ForgeUpgrades() + ForgeCollecte() : 0;
}
int ModelPastillesNotifs::ForgeEchanges() {
    return ModelEchangeCartes::NbEchangesAmi() + int(ModelCollections::GetEchangesTaupes().size());
}
int ModelPastillesNotifs::ForgeUpgrades() { return ModelCollections::HasCleUpgradable(); }
int ModelPastillesNotifs::ForgeCollecte() { return ModelCollections::IsPuzzleCollectableAny(); }

// The treasure path and the cave of gifts

int ModelPastillesNotifs::EtapeMayaPassable() {
    // Compares the keys in the collections, not ModelTresor::nb_cle, with the step's demand: for 3
    // keys asked, 3 held give 1 and 2 give 0.
    return ModelTresor::SurEtapeMaya() && ModelCollections::GetNbCle(ModelTresor::type_cle_objectif) >= ModelTresor::nb_cle_objectif;
}
// NotifCavene gates the badge alone; EtapeCavernePassable answers without it.
int ModelPastillesNotifs::NotifsCaverne() { return ModelPrincipal::NotifCavene() ? EtapeCavernePassable() : 0; }
int ModelPastillesNotifs::EtapeCavernePassable() {
    return ModelTresor::is_caverne_ouverte() && ModelCaverne::CanCompleteEtapeCadeau();
}
