/*
 * Lets the player pick one of three codes by touching a word. The touch comes back as the zone's
 * index, GENRES turns it into a code, SetGenre recolours the words and slides the highlight, and
 * then the callback is told. Init has to run first, since it numbers the zones, writes their texts
 * and places the highlight without animation.
 */
#include "Scripts/Social/SelecteurGenre.h"

#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(SelecteurGenre, Component) {
    REQUIRED(Selecteur);
    REQUIRED(zones);
    FIELD(ColorTxtSelect);
    FIELD(ColorTxtNonSelect);
}

static constexpr struct {
    const char* code;
    int texte;
} GENRES[] = {{"m", 1124}, {"f", 1125}, {"a", 1126}};

// Whatever is neither "m" nor "f", an empty string included, lands on place 2. The places must
// keep the order of GENRES.
static size_t Place(const std::string& genre) { return genre == "m" ? 0 : genre == "f" ? 1 : 2; }

void SelecteurGenre::Init(const Action<std::string>& OnChangeGenre) {
    OnChange = OnChangeGenre;
    Texte::Textes textes;
    for (size_t i = 0; i < zones.size() && i < std::size(GENRES); ++i) {
        zones[i]->ID = int(i);
        zones[i]->SetText(GENRES[i].texte);
        zones[i]->actionID = {this, &SelecteurGenre::Choisir};
        textes.push_back(zones[i]->texte());
    }
    Texte::FitTextsSize(textes);
    SetGenre(ModelJoueur::genre, false);
}

void SelecteurGenre::Choisir(int id) {
    SetGenre(GENRES[id].code, true);
    OnChange(GENRES[id].code);
}

void SelecteurGenre::SetGenre(const std::string& genre, bool anim) {
    const size_t place = Place(genre);
    for (size_t i = 0; i < zones.size(); ++i) zones[i]->texte()->SetColor(i == place ? ColorTxtSelect : ColorTxtNonSelect);
    if (place >= zones.size()) return;
    const float x = zones[place]->Object().LocalPosition().x;
    // A slide still under way would go on pulling the highlight to the former word.
    Tweens::Kill(Selecteur);
    if (anim) Tweens::MoveLocalX(*Selecteur, x, 0.2f);
    else Selecteur->SetLocalX(x);
}
