/*
 * Scrolls lines of winner cards sideways without end, using a fixed set of cards for each line.
 * Init copies the template card into each place of each line and gives it a first winner;
 * FrameStep then moves the cards, and one that passes the edge jumps back behind its line and
 * takes a later winner. Cards keep only an index into the shared winner list, which is read again
 * at each jump. A subclass changes the lines through Lignes, which Init asks once.
 */
#include "Scripts/Caverne/DefilementGagnants.h"

#include "Scripts/Caverne/GagnantParentRV.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"

DESCRIBE(DefilementGagnants, AsyncBehaviour) {
    METHOD(Init);
    FIELD(SpeedDefilement);
    FIELD(Espacement);
    FIELD(StartEnDehors);
    REQUIRED(ItemGagnant);
}
DESCRIBE(DefilementGagnants3Lignes, DefilementGagnants) {
    FIELD(AfficheLigne1);
    FIELD(AfficheLigne2);
    FIELD(AfficheLigne3);
}

std::vector<DefilementGagnants::Ligne> DefilementGagnants3Lignes::Lignes() const {
    const float y = ResolutionUtils::SpriteSafeZoneTop() > 0 ? 3.9f : 4.1f;
    std::vector<Ligne> lignes;
    if (AfficheLigne1) lignes.push_back({0, 20, y});
    if (AfficheLigne2) lignes.push_back({20, 40, 0, true, true});
    if (AfficheLigne3) lignes.push_back({40, 60, -y, false, true});
    return lignes;
}

// Old cards go first, so a second call does not double them; with fewer than NB_GAGNANTS winners
// the lines then stay empty.
void DefilementGagnants::Init() {
    ResetItems();
    const auto& gagnants = ModelCarouselGagnants::Gagnants;
    if (gagnants.size() < NB_GAGNANTS) return;
    const float scale = Object().WorldScale().x, largeur = ResolutionUtils::SpriteViewWidth();
    // Half the view in local units, since cards are placed relative to this object: a view 10 wide
    // at scale 0.5 gives 10.
    const float gauche = largeur / 2 / scale;
    PositionSortie = gauche + Espacement / scale;
    const float debut = StartEnDehors ? largeur + 1.5f - gauche : -gauche;
    lignes_ = Lignes();
    for (size_t l = 0; l < lignes_.size(); ++l) {
        Ligne& ligne = lignes_[l];
        for (int c = 0; c < NB_PAR_LIGNE; ++c) {
            Ref<GagnantParentRV> carte = Scene::Copy(ItemGagnant, Object())->Get<GagnantParentRV>();
            const float x = Espacement * float(c) + debut;
            carte->Object().name = "l" + std::to_string(l + 1) + "_" + std::to_string(c);
            // A line that goes right is mirrored, so in both directions card 0 leads and is the
            // first to leave.
            carte->Object().SetLocalPosition({ligne.versLaDroite ? -x : x, ligne.y, 0});
            carte->Object().SetActive(true);
            carte->indexActu = ligne.premier + c;
            carte->SetGagnantGFirst(gagnants[size_t(carte->indexActu)], int(l));
            ligne.cartes.push_back(carte);
        }
    }
}

void DefilementGagnants::ResetItems() {
    for (const Ligne& ligne : std::exchange(lignes_, {}))
        for (const Ref<GagnantParentRV>& carte : ligne.cartes)
            if (carte) Scene::Destroy(Ref<SceneObject>(carte->Object()));
}

void DefilementGagnants::FrameStep() {
    if (isPaused) return;
    for (Ligne& ligne : lignes_) Avancer(ligne);
}

void DefilementGagnants::Avancer(Ligne& ligne) {
    const auto& gagnants = ModelCarouselGagnants::Gagnants;
    const float sens = ligne.versLaDroite ? 1 : -1;
    for (size_t i = 0; i < ligne.cartes.size(); ++i) {
        if (!ligne.cartes[i]) continue;
        GagnantParentRV& carte = *ligne.cartes[i];
        float x = carte.Object().LocalPosition().x + sens * SpeedDefilement * Time::Delta();
        // The sign lets one test serve both directions: at x = -12 going left, x * sens is 12.
        if (x * sens > PositionSortie) {
            // A jump of a whole line keeps the spacing: with 7 cards 260 apart it is 1820.
            x -= sens * Espacement * NB_PAR_LIGNE;
            carte.indexActu += NB_PAR_LIGNE;
            // Each card steps by 7 through its own winners: in a line from 0 to 20, card 6 shows
            // 6, then 13, and at 20 starts again at 6.
            if (carte.indexActu >= ligne.fin) carte.indexActu = ligne.premier + int(i);
            // If the list has become shorter since Init, the card keeps the winner it had.
            if (size_t(carte.indexActu) < gagnants.size()) {
                const ModelGagnantCaverne& gagnant = gagnants[size_t(carte.indexActu)];
                if (ligne.montreDos) carte.SetGagnant(gagnant);
                else carte.SetGagnantG(gagnant);
            }
        }
        carte.Object().SetLocalX(x);
    }
}
