/*
 * Fills and animates one entry of the menu. Init turns its number into one of three looks: a level
 * with a count and Bille, the treasure map with its progress, or the cave with a text of its own.
 * MenuPusher calls Init at each opening, then Apparition, and Dispparition on closing. The entry
 * takes clicks only between the end of the first movement and the start of the second.
 */
#include "Scripts/Navigation/MenuPusherItem.h"

#include <fmt/format.h>

#include "Scripts/CoinPusher/ParamsNiveauCoinPusher.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCave.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/FindPositionInText.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(MenuPusherItem, Component) {
    REQUIRED(GroupePastille);
    REQUIRED(GroupePastilleSelect);
    REQUIRED(GroupeItem);
    REQUIRED(GroupeItemSelect);
    REQUIRED(BoutonItem);
    REQUIRED(TxtPastille);
    REQUIRED(TxtNomNiveau);
    REQUIRED(TxtCaverne);
    REQUIRED(TxtNbBilles);
    REQUIRED(Bille);
    REQUIRED(IconeNiveau);
    FIELD(ZIndexIconeNiveauBase);
}

constexpr int CARTE_AU_TRESOR = 8, CAVERNE = 9;
constexpr Color JAUNE{1, 0.92157f, 0.01569f, 1};

void MenuPusherItem::Created() {
    // Init may run before this, and what it has set up must not be undone.
    if (IsInit) return;
    GroupeItem->SetLocalScale(0);
    GroupePastille->SetLocalScale(0);
    TxtCaverne->Object().SetActive(false);
}

void MenuPusherItem::Init(int numNiveau, const Action<int>& OnSelect, bool isCurrent) {
    // True on the first call only; later openings refresh the selection and the numbers but leave
    // the badge and the name.
    const bool nouveau = !std::exchange(IsInit, true);
    NumNiveau = numNiveau;
    BoutonItem->ID = numNiveau;
    BoutonItem->actionID = OnSelect;
    IconeNiveau->order = ZIndexIconeNiveauBase + numNiveau;

    // Numbers 0 to 7 are levels with Bille, 8 is the treasure map, and 9 or a negative number is
    // the cave.
    const bool caverne = numNiveau < 0 || numNiveau == CAVERNE;
    HasBille = !caverne && numNiveau < CARTE_AU_TRESOR;
    TxtCaverne->Object().SetActive(caverne);
    TxtNomNiveau->Object().SetActive(!caverne);
    TxtNbBilles->Object().SetActive(!caverne);
    Bille->SetActive(HasBille);
    MontrerSelection(isCurrent && numNiveau >= 0);

    if (HasBille) {
        const auto& niveaux = ModelPusher::ParamsNiveaux;
        // A level without parameters shows 0 instead of reading past the end of the list.
        bool connu = numNiveau < int(niveaux.size());
        TxtNbBilles->SetText(Texte::ToSpacedString(connu ? niveaux[numNiveau].nbBillesNiveau : 0));
        TxtNbBilles->marginRight = 0.3f;
        // Only after the text is set, because the place depends on where the text ends.
        PlacerBille();
    } else if (numNiveau == CARTE_AU_TRESOR) {
        // The stage is stored from 0, so a stored 2 shows as 3.
        TxtNbBilles->SetText(fmt::format("{}/{}", ModelTresor::num_etape_tresor + 1, ParamsCave::nb_etapes_tresor));
    }
    if (nouveau) {
        TxtPastille->SetText(std::to_string(numNiveau + 1));
        MajNom();
    }
}

void MenuPusherItem::MajNom() {
    const auto& noms = ModelTexte::PUSHER_NOMS_MONDE;
    // A number outside the list, such as -1, takes the name of the cave.
    std::string nom = ModelTexte::GetTexte(noms[NumNiveau >= 0 && NumNiveau < int(noms.size()) ? NumNiveau : CAVERNE]);
    TxtNomNiveau->SetText(nom);
    // Both texts get the name, whichever of them Init has made visible.
    TxtCaverne->SetText(nom);
}

void MenuPusherItem::MontrerSelection(bool isCurrent) {
    IsSelect = isCurrent;
    GroupeItemSelect->SetActive(isCurrent);
    GroupePastilleSelect->SetActive(isCurrent);
    TxtPastille->SetColor(isCurrent ? JAUNE : WHITE);
}

void MenuPusherItem::PlacerBille() {
    if (!HasBille) return;
    Bille->SetLocalX(FindPositionInText::GetPosExtremiteChar(*TxtNbBilles, 999, false, false).x + 0.13f);
}

void MenuPusherItem::Apparition(float delai) {
    BoutonItem->DisableCollider();
    Tweens::Kill(GroupePastille);
    Tweens::Kill(GroupeItem);
    Tweens::Scale(*GroupePastille, IsSelect ? 1.3f : 1, 0.2f).Ease(Easing::OutBack).Delay(delai);
    // It follows the badge by 0.1 s and takes 0.2 s, so with a delay of 0.4 the entry can be
    // clicked after 0.7 s. Bille is placed anew at each step, as the text it is measured from
    // grows with the group.
    Tweens::Scale(*GroupeItem, 1, 0.2f)
        .Ease(Easing::OutBack)
        .Delay(delai + 0.1f)
        .OnStep({this, &MenuPusherItem::PlacerBille})
        .OnEnd({this, [this] { BoutonItem->EnableCollider(); }});
}

void MenuPusherItem::Dispparition(float delai) {
    // Stays off until the next Apparition has ended, so an entry on its way out cannot be chosen.
    BoutonItem->DisableCollider();
    Tweens::Kill(GroupePastille);
    Tweens::Kill(GroupeItem);
    Tweens::Scale(*GroupeItem, 0, 0.15f).Ease(Easing::InBack).Delay(delai);
    // The reverse of the arrival: the badge goes last, and all is gone 0.2 s after the delay.
    Tweens::Scale(*GroupePastille, 0, 0.15f).Ease(Easing::InBack).Delay(delai + 0.05f);
}
