/*
 * Tracks what each source of free tokens has left, for a corner's head and for a menu entry. A
 * table of functions ties a source to its models and its server request. When a view finds its
 * source empty it sets a waiting text; the frame step then writes the countdown, asks the server
 * once it reaches zero, and calls NouveauJour, where the view reads the models again. That reading
 * either ends the wait or starts it anew.
 */
#include "Scripts/Boutique/Gratuit/SuiviJetonsGratuits.h"

#include "Scripts/Actions/ActionsJetonsGratuits.h"
#include "Scripts/Actions/ActionsRanking.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/Social/HelperMultibonus.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(SuiviJetonsGratuits, AsyncBehaviour) {
    FIELD(source);
    REQUIRED(txtTps);
}
DESCRIBE(CommunCoinGratuit, SuiviJetonsGratuits) {
    REQUIRED(txtCoin);
    REQUIRED(txTextProRotatingCounter2);
}
DESCRIBE(ItemGainJetonGratuit, SuiviJetonsGratuits) {
    REQUIRED(txtCoinGratuit);
    REQUIRED(txtFini);
    REQUIRED(btnYAller);
    REQUIRED(goTamponFini);
    REQUIRED(notif);
    FIELD(colorNormal);
}

namespace {

// Functions and not values, so that each call reads the models as they are now.
struct Source {
    int (*restants)();
    int (*resetDans)();
    void (*demander)(const Action<>&);
    int (*notifs)();
};

const Source& De(SourceJetons source) {
    using Notifs = ModelPastillesNotifs;
    // In the order of SourceJetons, whose value is the index: a source added or moved there needs
    // the same here, or the wrong model answers. Classement is 2 and gets the third row.
    static constexpr Source SOURCES[] = {
        {&ModelVideoAds::JetonsRestantPossibles, &ModelVideoAds::ResetDans, &ActionsJetonsGratuits::AfficherVideoAds, &Notifs::JetonsGratuitsVideos},
        {&ModelJetonsGratuits::JetonsRestantPossibles, &ModelJetonsGratuits::ResetDans, &ActionsJetonsGratuits::Afficher, &Notifs::JetonsGratuitsAmisTotal},
        {&ModelClassementMondial::JetonsRestantsToday, &ModelClassementMondial::ResetDans, &ActionsRanking::Afficher, &Notifs::JetonsGratuitsClassement},
        {&ModelInfosMultibonus::GetJetonsCollectablesToday, &ModelInfosMultibonus::ProchaineRotationDans, &HelperMultibonus::AfficheMultibonus,
         &Notifs::JetonsGratuitsMultijeux},
    };
    return SOURCES[size_t(source)];
}

}  // namespace

int SuiviJetonsGratuits::Restants(SourceJetons source) { return De(source).restants(); }
void SuiviJetonsGratuits::Demander(SourceJetons source, const Action<>& onComplete) { De(source).demander(onComplete); }

void SuiviJetonsGratuits::FrameStep() {
    // The pending request doubles as a lock: no second one starts, and the countdown stands still,
    // until it is answered or the object is disabled.
    if (!texteAttente || demande) return;
    const int reste = De(source).resetDans();
    txtTps->SetText(Texte::Replace(ModelTexte::GetTexte(texteAttente), {"{tps}"}, {Texte::ToCoCTime(std::max(0, reste), 2, 90)}));
    // Past zero a request goes out at most every 10 seconds: one sent at 100 bars the next until
    // 110, even if its answer brings no tokens.
    if (reste >= 1 || Time::UnscaledNow() < prochaineDemande) return;
    constexpr double ENTRE_DEMANDES = 10;
    prochaineDemande = Time::UnscaledNow() + ENTRE_DEMANDES;
    demande = std::make_unique<CouvreEcran>("OnResetTimerComplete", 0.3f, false);
    Demander(source, {this, [this] {
        // Released first, so that NouveauJour runs without the cover and the countdown can go on.
        demande.reset();
        NouveauJour();
    }});
}

void SuiviJetonsGratuits::Disabled() { demande.reset(); }

// The head of a corner

void CommunCoinGratuit::Init(const std::string& titre, const Action<>& onNouveauJour) {
    txtCoin->SetText(titre);
    _onNouveauJour = onNouveauJour;
    Maj(false);
}

void CommunCoinGratuit::Maj(bool anime) {
    const int restants = Restants(source);
    SetValue(restants, anime);
    if (restants < 1) return Attendre(1190);
    // The wait must end here, or the next frame would write the countdown over the text set below.
    FinAttente();
    txtTps->SetText(ModelTexte::GetTexteJetonRestant(restants));
}

// Moves the counter alone; the text and the wait stay as they are until Maj.
void CommunCoinGratuit::SetValue(int value, bool anime) {
    if (anime) txTextProRotatingCounter2->SetValueAnimated(value);
    else txTextProRotatingCounter2->SetValue(value);
}

void CommunCoinGratuit::NouveauJour() {
    Maj(true);
    _onNouveauJour();
}

// The menu

void ItemGainJetonGratuit::Init(const std::string& txtCoin, const Action<>& btnAccess) {
    txtCoinGratuit->SetText(txtCoin);
    actionOpen = btnAccess;
    txtFini->SetText(ModelTexte::GetTexte(1504));
    MajItem();
}

// Sets every part for both states, since the same entry goes from finished back to open when a new
// day brings tokens.
void ItemGainJetonGratuit::MajItem() {
    const bool fini = Restants(source) < 1;
    goTamponFini->SetActive(fini);
    btnYAller->Object().SetActive(!fini);
    txtCoinGratuit->color = fini ? Color(1, 1, 1, 1) : colorNormal;
    btnYAller->action = fini ? Action<>() : actionOpen;
    if (fini) Attendre(1505);
    else FinAttente();
    MajNotif();
}

void ItemGainJetonGratuit::MajNotif() { notif->SetNB(De(source).notifs(), 99); }
