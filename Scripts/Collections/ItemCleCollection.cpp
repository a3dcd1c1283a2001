/*
 * Shows how many keys of one type the player has and decides what the button beside them says and
 * does, by comparing that type with the key that is needed. Init stores the need and the
 * callbacks; the label and the click then both rely on CanUseCle, so that the button does what it
 * announces.
 */
#include "Scripts/Collections/ItemCleCollection.h"

#include "Scripts/Collections/SOSpritesCles.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/Text.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ItemCleCollection, AsyncBehaviour) {
    REQUIRED(txtNbCle);
    REQUIRED(renderCle);
    REQUIRED(btnOpen);
    REQUIRED(sosCles);
}

void ItemCleCollection::Init(int type, int nb, const CleBesoin& besoin, const Action<int>& openTypeCle,
                             const ActionUtiliserCle& utiliserCle) {
    _type = type;
    _nb = std::max(nb, 0);
    _besoin = besoin;
    _openTypeCle = openTypeCle;
    _utiliserCle = utiliserCle;
    renderCle->SetSprite(sosCles->GetCle(type));
    btnOpen->action = {this, &ItemCleCollection::ClickBouton};
    btnOpen->StopScaleAnim();
    MajTexte();
    MajBouton();
}

void ItemCleCollection::MajTexte() {
    const std::string nombre = Texte::ToSpacedString(_nb);
    // For the needed type the number still missing follows: 2 held and 3 missing reads 2/3.
    txtNbCle->SetText(_type == _besoin.type ? nombre + "/" + Texte::ToSpacedString(_besoin.nb) : nombre);
}

void ItemCleCollection::MajBouton() {
    constexpr int VOIR = 55, UTILISER = 60;
    btnOpen->ReactiveBouton();
    int texte = VOIR;
    // The needed type pulses when there is one to use and is grey when there is none. Otherwise
    // the last type is grey, and ClickBouton ignores it.
    if (_type == _besoin.type) {
        if (_nb == 0) {
            btnOpen->SetSpriteGris();
            texte = UTILISER;
        } else {
            btnOpen->StartScaleAnim();
            btnOpen->SetSpriteAlt();
            if (CanUseCle()) texte = UTILISER;
        }
    } else if (_type == ParamsCollections::nb_type_cles - 1) {
        btnOpen->SetSpriteGris();
    } else {
        btnOpen->SetSpriteBase();
    }
    btnOpen->SetText(texte);
}

// True when the key can be used straight from the shelf. If not, a click opens the list of models,
// where the player picks one.
bool ItemCleCollection::CanUseCle() const {
    if (_type == ModelTresor::type_cle_max) return true;
    return ModelCollections::CheckSiCleBesoin(_besoin.type, _besoin.modele) &&
           (_nb == 1 || _type == ParamsCollections::nb_type_cles - 1);
}

void ItemCleCollection::ClickBouton() {
    if (_type == _besoin.type && _nb == 0) return AffichageTexte::AfficheMessage(1411);
    if (_type == _besoin.type && CanUseCle()) {
        int modele = std::max(_besoin.modele, 0);
        // When any model will do, the first one in stock is taken: counts of 0, 0 and 2 give model
        // 2. If the search runs past the end, model 0 is passed.
        if (_besoin.modele == -1)
            while (modele < ParamsCollections::GetNbModele(_type) && ModelCollections::GetNbCle(_type, modele) < 1) ++modele;
        _utiliserCle(GetCle(), _type, modele < ParamsCollections::GetNbModele(_type) ? modele : 0);
    } else if (_type == _besoin.type || _type != ParamsCollections::nb_type_cles - 1) {
        _openTypeCle(_type);
    }
}

void ItemCleCollection::MajNbAnim(int nb) {
    _nb = std::max(nb, 0);
    MajTexte();
    MajBouton();
    // It takes the key in its stride
    Tweens::Kill(renderCle->Object());
    // A killed tween can leave the picture partly enlarged; starting again from 1 keeps quick
    // gains from adding up.
    renderCle->Object().SetLocalScale(1);
    Tweens::Scale(renderCle->Object(), 1.25f, 0.08f).BackAndForth(2);
}

void ItemCleCollection::DesactiveBtn() {
    btnOpen->StopScaleAnim();
    btnOpen->DesactiveBouton(false);
}

Ref<SceneObject> ItemCleCollection::GetCle() const { return renderCle->Object(); }
