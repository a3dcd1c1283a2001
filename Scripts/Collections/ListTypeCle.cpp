/*
 * Shows the models of one key type, from which the player forges better keys or picks one for a
 * lock. ListTypeCle fills a fixed set of ItemListTypeCle places and hides the rest. Taps travel
 * back from an item to its list, through TryUpgrade or the selection action, and on to the
 * callbacks given to InitListingCle, which must therefore come first. Init then sets the type and
 * the need, from which AfficherBouton chooses between a button, a selection and a hint.
 */
#include "Scripts/Collections/ListTypeCle.h"

#include "Scripts/Collections/SOSpritesCles.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Effets/SRMovieClip.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/Text.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

// One model

DESCRIBE(ItemListTypeCle, AsyncBehaviour) {
    REQUIRED(Fond);
    REQUIRED(Cle);
    REQUIRED(Icone);
    REQUIRED(SupportTrou);
    REQUIRED(TxtNb);
    REQUIRED(sortingGroup);
    REQUIRED(glowAnim);
    REQUIRED(SoSpritesCles);
    REQUIRED(BoutonUpgrade);
    REQUIRED(BoutonSelect);
    FIELD(ScaleBoutonsOuverts);
    REQUIRED(jaugeRemplissage);
    REQUIRED(parentJauge);
    REQUIRED(scaleJaugeMask);
    FIELD(posXTxtJauge);
    REQUIRED(posScaleCle);
    FIELD(baseScale);
}

void ItemListTypeCle::Created() { BoutonUpgrade->SetBaseScale(ScaleBoutonsOuverts); }

void ItemListTypeCle::Init(int id, int type, int modele, int nb, Ref<ListTypeCle> listener, bool anim) {
    this->id = id;
    _type = type;
    _modele = modele;
    _nb = nb;
    Listener = listener;
    sortingGroup->SetEnabled(false);
    // The item can't be picked until IsSelectable turns this button on again.
    BoutonSelect->DesactiveBouton(false);
    MajTexte();
    BoutonUpgrade->SetText(1114);

    Fond->SetSprite(SoSpritesCles->GetFondCleCollection(true));
    Cle->SetSprite(SoSpritesCles->GetCle(type));
    Icone->SetSprite(SoSpritesCles->GetIcone(type, modele));
    Icone->Object().SetLocalPosition(SoSpritesCles->GetOffsetModelCle(type));
    SupportTrou->SetSprite(SoSpritesCles->GetSupportTrouCleCollection(type));
    jaugeRemplissage->SetSprite(SoSpritesCles->GetJauge(type));
    // Each entry packs a position in x and y and a scale in z. A type beyond the end of the list
    // leaves the key's placement as it was.
    if (type < int(posScaleCle.size())) {
        Cle->Object().SetLocalPosition({posScaleCle[type].x, posScaleCle[type].y, 0});
        Cle->Object().SetLocalScale(posScaleCle[type].z);
    }
    jaugeRemplissage->Object().SetActive(ModelCollections::IsUpgradable(type));
    BoutonUpgrade->action = {this, &ItemListTypeCle::TryUpgrade};
    MajJauge(nb, anim);
}

bool ItemListTypeCle::PeutForger() const {
    return ModelCollections::IsUpgradable(_type) && _nb >= ParamsCollections::nb_cles_pour_upgrade;
}

void ItemListTypeCle::MajTexte() {
    std::string nombre = Texte::ToSpacedString(_nb);
    // The threshold is shown only once there is a key: if 5 were needed, 3 keys would read 3/5 and
    // none would read 0.
    if (ModelCollections::IsUpgradable(_type) && _nb > 0) nombre += "/" + Texte::ToSpacedString(ParamsCollections::nb_cles_pour_upgrade);
    TxtNb->SetText(nombre);
    TxtNb->SetColor(_nb > 0 ? Color(1, 1, 1) : Color(0.5f, 0.5f, 0.5f));
    TxtNb->Object().SetLocalX(_nb >= ParamsCollections::nb_cles_pour_upgrade ? posXTxtJauge : 0);
}

void ItemListTypeCle::MajJauge(int pourcentage, bool anim) {
    // Gauge and forge button exclude each other: when there are enough keys the button takes the
    // gauge's place, and the gauge needs no update.
    const bool forge = PeutForger();
    BoutonUpgrade->Object().SetActive(forge);
    parentJauge->SetActive(!forge);
    if (forge) return;
    // The argument is a number of keys, not a percentage: 3 keys out of 4 fill 0.75. The lower
    // bound of 1 avoids a division by zero, and the clamp keeps surplus keys from overfilling the
    // gauge.
    const float part = std::clamp(float(pourcentage) / float(std::max(ParamsCollections::nb_cles_pour_upgrade, 1)), 0.f, 1.f);
    Tweens::Kill(scaleJaugeMask);
    if (anim) Tweens::ScaleX(*scaleJaugeMask, part, 0.2f).Ease(Easing::Linear);
    else scaleJaugeMask->SetLocalScale({part, scaleJaugeMask->LocalScale().y, 1});
}

void ItemListTypeCle::IsSelectable(bool isSelectable, const Action<Ref<ItemListTypeCle>, bool>& onSelect) {
    Fond->SetSprite(SoSpritesCles->GetFondCleCollection(!isSelectable));
    // The button is turned on for unsuitable keys too: their tap reaches the listener with false,
    // which lets it explain the refusal.
    BoutonSelect->ReactiveBouton();
    BoutonSelect->action = {this, [this, isSelectable, onSelect] { onSelect(Ref<ItemListTypeCle>(this), isSelectable); }};
}

void ItemListTypeCle::TryUpgrade() {
    // Taps are ignored while an animation is running. What is passed on is the item's place in the
    // list, not its model.
    if (!VariablesGlobales::animationEnCours) Listener->UpgradeCle(id);
}

void ItemListTypeCle::AnimNewCle() {
    glowAnim->Play(0);
    Tweens::Kill(Object());
    // Dips to 0.8 of the base scale, then springs back to it.
    Tweens::Scale(Object(), 0.8f * baseScale, 0.2f).OnEnd({this, [this] {
        Tweens::Scale(Object(), baseScale, 0.2f).Ease(Easing::OutBack);
    }});
}

void ItemListTypeCle::MajNbAnim(int nb, bool anim) {
    // Counts below zero are shown as 0. The text and the gauge both depend on the count, so they
    // are refreshed together.
    _nb = std::max(nb, 0);
    MajTexte();
    MajJauge(_nb, anim);
}

void ItemListTypeCle::PermettreForge(bool permis) { BoutonUpgrade->SetBoutonActif(permis); }

Ref<SceneObject> ItemListTypeCle::GetCle() const { return Cle->Object(); }

// The list

DESCRIBE(ListTypeCle, AsyncBehaviour) {
    REQUIRED(parent);
    REQUIRED(listTypeCle);
    REQUIRED(txtNoCleUtile);
    FIELD(sizeXItem);
    FIELD(sizeYItem);
    FIELD(offsetXItem);
    FIELD(offsetYItem);
    FIELD(largeur);
    FIELD(hauteur);
}

void ListTypeCle::InitListingCle(const Action<int, int>& upgradeAction, const ActionUtiliserCle& utiliserCle) {
    UpgradeCleAction = upgradeAction;
    _utiliserCle = utiliserCle;
    PlacerItem();
}

void ListTypeCle::PlacerItem() {
    for (int i = 0; i < int(listTypeCle.size()); ++i)
        listTypeCle[i]->Object().SetLocalPosition({sizeXItem / 2 + (sizeXItem + offsetXItem) * float(i % largeur),
                                                   -(sizeYItem + offsetYItem) * float(i / largeur) - sizeYItem / 2, 0});
    // Centres the rows by moving their parent left by half the full width: 3 columns of width 1
    // with gaps of 0.5 make 4, so x is -2.
    parent->SetLocalX(-(sizeXItem * float(largeur) + offsetXItem * float(largeur - 1)) / 2);
}

void ListTypeCle::Init(int type, const CleBesoin& besoin, const std::vector<int>& listNonUpgrade, bool forceUtilisation,
                       const Action<>& desactiveAutresBtn) {
    Fondu::Enchainer(Object());
    // Has to be compared before _type is overwritten: the items spring in only when the type
    // changes.
    const bool autre = type != _type;
    _type = type;
    _besoin = besoin;
    _forceUtilisation = forceUtilisation;
    _desactiveAutresBtn = desactiveAutresBtn;
    // A list of counts given from outside suspends forging; RendreForge allows it again.
    forgePermise = listNonUpgrade.empty();
    txtNoCleUtile->Object().SetActive(false);
    MajListe(listNonUpgrade, autre);
}

void ListTypeCle::MajListe(const std::vector<int>& listNonUpgrade, bool anim) {
    size_t place = 0;
    for (int modele = 0; modele < ParamsCollections::GetNbModele(_type) && place < listTypeCle.size(); ++modele) {
        // The given counts take precedence over the player's collection, and models beyond the end
        // of that list are read from the collection.
        const int nb = modele < int(listNonUpgrade.size()) ? listNonUpgrade[modele] : ModelCollections::GetNbCle(_type, modele);
        // A negative count skips the model without using up a place, so place and model can
        // differ: counts 2, -1, 0 put models 0 and 2 in places 0 and 1.
        if (nb < 0) continue;
        ItemListTypeCle& item = *listTypeCle[place];
        // A tween left from an earlier listing would go on scaling the item after it has been
        // given its new content.
        Tweens::Kill(item.Object());
        item.Init(int(place), _type, modele, nb, this, false);
        item.PermettreForge(forgePermise);
        item.Object().SetActive(!anim);
        item.Object().SetLocalScale(anim ? 0.15f : item.baseScale);
        // The items appear one after the other, 0.05 s apart, so place 3 starts at 0.15 s. Each
        // stays hidden until its own tween starts.
        if (anim)
            Tweens::Scale(item.Object(), item.baseScale, 0.15f).Ease(Easing::OutBack).Delay(0.05f * float(place))
                .OnStart({&item, [&item] { item.Object().SetActive(true); }});
        ++place;
    }
    for (; place < listTypeCle.size(); ++place) {
        // Without this, a tween still in its delay would show the unused place again when it
        // starts.
        Tweens::Kill(listTypeCle[place]->Object());
        listTypeCle[place]->Object().SetActive(false);
    }
}

void ListTypeCle::AfficherBouton() {
    txtNoCleUtile->Object().SetActive(false);
    const bool besoin = _type == _besoin.type;
    // When the key has to be used, the other ways out are closed first: the header button is
    // hidden and the caller turns off its own buttons.
    if (besoin && _forceUtilisation) {
        Navigation::MasquerBoutonHeader(true);
        _desactiveAutresBtn();
    }
    // With a single key of the type, and one that fits, there is nothing to choose: the common
    // button uses it directly.
    if (besoin && ModelCollections::CheckSiCleBesoin(_besoin.type, _besoin.modele) && ModelCollections::GetNbCle(_type) == 1) {
        Navigation::AfficherFooter(true, false, true);
        Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(1410), {this, &ListTypeCle::UtiliserCle}, CouleurTextClignote::RougeBlanc,
                                           _forceUtilisation);
        return;
    }
    Navigation::MasquerFooter(true);
    Navigation::DisplayBoutonCommun(false, false);
    Fondu::Enchainer(txtNoCleUtile->Object());
    txtNoCleUtile->Object().SetActive(true);
    // With a need, the player picks from the list itself; otherwise the text tells how many keys
    // it takes to forge.
    if (besoin) {
        txtNoCleUtile->SetText(ModelTexte::GetTexte(1284));
        SelecteCleUtilisable();
    } else {
        const int nombre = ParamsCollections::nb_cles_pour_upgrade;
        txtNoCleUtile->SetText(Texte::Replace(ModelTexte::GetTexte(469), {"{nb}"},
                                              {Texte::ToSpacedString(nombre) + " " + ModelTexte::GetTexteCles(_type, nombre)}));
    }
}

Ref<ItemListTypeCle> ListTypeCle::GetTransformCle(int type, int modele) const {
    // Hidden places keep the type and model of an earlier listing, so they must not match. A model
    // of -1 accepts the first one shown.
    for (const auto& item : listTypeCle)
        if (item->Object().IsActive() && item->typeCle() == type && (modele == -1 || item->modele() == modele)) return item;
    return {};
}
Ref<ItemListTypeCle> ListTypeCle::GetTransformCleBesoin(int type, int modele) const {
    // Here the key must also be in stock, since the result is going to be used up.
    for (const auto& item : listTypeCle)
        if (item->Object().IsActive() && item->nb() > 0 && item->typeCle() == type && (modele == -1 || item->modele() == modele)) return item;
    return {};
}

// The id is the item's place, as MajListe gave it, so it indexes this list directly.
void ListTypeCle::UpgradeCle(int id) { UpgradeCleAction(listTypeCle[id]->typeCle(), listTypeCle[id]->modele()); }

/// The better keys have come under the finger that forged: its next taps would burn them.
Task<> ListTypeCle::RendreForge() {
    co_await AsyncDelay(1.f);
    // Set on the list as well as on the items, so that a later MajListe doesn't shut the forge
    // again.
    forgePermise = true;
    Fondu::Enchainer(*parent);
    for (const auto& item : listTypeCle) item->PermettreForge(true);
}

// A key for a lock

void ListTypeCle::SelecteCleUtilisable() {
    // Each item gets the action, with its own verdict: it must be in stock and of the needed
    // model, unless any model will do.
    for (const auto& item : listTypeCle)
        item->IsSelectable(item->nb() > 0 && (_besoin.modele == -1 || item->modele() == _besoin.modele), {this, &ListTypeCle::OnSelectCle});
}

void ListTypeCle::OnSelectCle(Ref<ItemListTypeCle> item, bool isSelectable) {
    if (isSelectable) Utiliser(*item);
    else AffichageTexte::AfficheMessage(1285);
}

void ListTypeCle::UtiliserCle() {
    // If no item shown fits, the reference is empty and the tap does nothing.
    if (const Ref<ItemListTypeCle> item = GetTransformCleBesoin(_besoin.type, _besoin.modele)) Utiliser(*item);
}

void ListTypeCle::Utiliser(ItemListTypeCle& item) {
    _utiliserCle(item.GetCle(), item.typeCle(), item.modele());
    // Lowers the number shown without reading the collection again: 1 becomes 0, and the text
    // turns grey.
    item.MajNbAnim(item.nb() - 1);
}
