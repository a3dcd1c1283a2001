/*
 * Draws a sheet of mascots in which a row is one clip and a column a later moment of it. Montrer
 * works out the grid and Poser puts one mascot into a cell. Everything is created under page, so
 * destroying that object clears the sheet before the next one. A touch moves premier on by the
 * number of rows.
 */
#include <fmt/format.h>

#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/anim/Animator.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/text/Text.h"

/// Contact sheets of the mascot's clips for Essais/Mascotte: a row each, from its start on the left to its end. A touch
/// turns the page.
class EssaiMascotte : public Component {
    COMPONENT(EssaiMascotte)
public:
    int premier = 0, lignes = 7, colonnes = 6;

    void Started() override { Montrer(); }
    void PointerClicked(const PointerEvent&) override {
        // A number past the last clip gives the same name as number 0, and that sends the sheet
        // back to the start. Only the first row of the new page is tested, so the last page may
        // have empty rows.
        premier = CochonCoinPusher::GetNomAnime(premier + lignes) == CochonCoinPusher::GetNomAnime(0) ? 0 : premier + lignes;
        Montrer();
    }

private:
    void Montrer();
    void Poser(Vec2 place, float taille, int anime, float part);
    Ref<SceneObject> page;
};

DESCRIBE(EssaiMascotte, Component) {
    FIELD(premier);
    FIELD(lignes);
    FIELD(colonnes);
}

void EssaiMascotte::Montrer() {
    Scene::Destroy(page);
    page = Scene::Create("Page", Object());
    Vec2 cellule{ResolutionUtils::SpriteViewWidth() / float(colonnes), ResolutionUtils::SpriteViewHeight / float(lignes)};
    for (int i = 0; i < lignes * colonnes; ++i) {
        // Centres the grid on the origin: with six columns they run from -2.5 to 2.5 cells, with
        // seven rows from 3 down to -3.
        Vec2 place{(float(i % colonnes) - float(colonnes - 1) / 2) * cellule.x, (float(lignes - 1) / 2 - float(i / colonnes)) * cellule.y};
        // Dividing by colonnes makes part run from 0 to 5/6 with six columns. The size is the
        // smaller of two limits, so a mascot fits the cell both ways.
        Poser(place, std::min(cellule.x / 3.4f, cellule.y / 4.8f), premier + i / colonnes, float(i % colonnes) / float(colonnes));
    }
}

void EssaiMascotte::Poser(Vec2 place, float taille, int anime, float part) {
    std::string nom = CochonCoinPusher::GetNomAnime(anime);
    Shared<AnimationClip> clip = AnimationClip::Named("CochonAnimes/Cochon/" + nom);
    // Leaves the cell empty when there is no such clip or the name has fallen back to that of
    // number 0, which is itself let through.
    if (!clip || (anime > 0 && nom == CochonCoinPusher::GetNomAnime(0))) return;
    Ref<CochonCoinPusher> cochon = Templates::Instantiate<CochonCoinPusher>("cochon", page);
    cochon->Object().SetLocalPosition(place + Vec2{0, 0.25f * taille});
    cochon->Object().SetLocalScale(taille);
    auto quel = AnimeCochon(anime);
    bool forge = quel == AnimeCochon::IddleForge, parle = forge || quel == AnimeCochon::Iddle || quel == AnimeCochon::IddleSuperman;
    cochon->Object().FindChild("Figure/Corps/Tete/Parole")->SetActive(parle);
    cochon->Object().FindChild("Figure/Corps/BrasForge")->SetActive(forge);
    Ref<ClipPlayer> joueur = cochon->Object().GetInChildren<ClipPlayer>();
    Ref<Animator> reste = joueur->Get<Animator>();
    // Speed 0 holds the Animator at the moment given to Play below; otherwise the mouth and the
    // arm would move on.
    reste->speed = 0;
    reste->SetBool("isTalking", parle);
    reste->SetBool("isForgeTape", forge);
    reste->Play(parle ? "parle" : "muet", part);
    reste->Play(forge ? "tape" : "repos", part);
    // SetTime counts in seconds and part is a fraction: a clip of 2 s at part 0.5 stands at 1 s.
    joueur->Play(clip)->SetTime(clip->length * part);
    // Only the first column goes on from here, so each row gets a single label.
    if (part > 0) return;
    auto texte = Scene::Create(nom, page).Add<Text>();
    texte->Object().SetLocalPosition(place - Vec2{0, 2.25f * taille});
    texte->text = fmt::format("{} {} ({:.1f} s{})", anime, nom, clip->length, clip->loops ? ", loop" : "");
    texte->wraps = false, texte->size = 1.3f, texte->box = {3.2f * taille, 0.2f};
    texte->align = TextAlign::Left;
}
