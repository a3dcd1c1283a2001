/*
 * Fills the three cards of the treasure hunt's panel from the player's models. InitEtape gives a
 * card its titles and its button's action, then MajEtape works out isTermine and isLocked, and
 * MontrerFace switches the matching face on. The cards form a chain: the map stays locked while
 * the levels are in progress, and the cave until the model says it is open, unless the tutorial
 * leads there. Hauteur reads the same two flags, so a card's height is right only after MajEtape.
 */
#include "Scripts/Caverne/ChasseAuTresorItem.h"

#include "Scripts/Caverne/ChasseAuTresorItemCle.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCave.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ChasseAuTresorItem, AsyncBehaviour) {
    REQUIRED(numEtape);
    REQUIRED(titreEtape);
    FIELD(txtAccompli);
    FIELD(numEtapeLock);
    FIELD(titreEtapeLock);
    REQUIRED(btnAction);
    FIELD(parentTermine);
    REQUIRED(parentEnCours);
    FIELD(parentLock);
    FIELD(sizeLock);
    FIELD(sizeEnCours);
    FIELD(sizeTermine);
}
DESCRIBE(ChasseAuTresorItemPusher, ChasseAuTresorItem) {
    REQUIRED(jaugeAvancement);
    REQUIRED(txtJaugeAvancement);
    REQUIRED(btnJouerAccompli);
}
DESCRIBE(ChasseAuTresorItemMap, ChasseAuTresorItem) {
    REQUIRED(jaugeAvancement);
    REQUIRED(txtJaugeAvancement);
    REQUIRED(posMinEnCours);
    REQUIRED(posMaxEnCours);
    REQUIRED(posMinTermine);
    REQUIRED(posMaxTermine);
    FIELD(sizeX);
}
DESCRIBE(ChasseAuTresorItemCaverne, ChasseAuTresorItem) {
    REQUIRED(txtGold);
    REQUIRED(txtCamion);
    REQUIRED(txtTitreReview);
    REQUIRED(txtNumReview);
    FIELD(grey);
    FIELD(normal);
    REQUIRED(camion);
    REQUIRED(goReview);
    REQUIRED(goNormal);
}

// Shows nb out of total as the gauge's horizontal scale and as text: 5 of 20 gives 0.25, more than
// the total stays at 1, and a total of zero gives an empty gauge instead of a division by zero.
static void Remplir(SceneObject& jauge, Text& texte, int nb, int total, float duree = 0) {
    const float part = total > 0 ? std::clamp(float(nb) / float(total), 0.f, 1.f) : 0;
    // A tween still running from an earlier call would go on writing its own scale over the new
    // one.
    Tweens::Kill(Ref<SceneObject>(jauge));
    const Action<> ecrire(&texte, [&texte, nb, total] { texte.SetText(Texte::ToSpacedString(nb) + "/" + Texte::ToSpacedString(total)); });
    // With a duration, the text keeps the old count until the gauge has arrived.
    if (duree > 0) {
        Tweens::ScaleX(jauge, part, duree).OnEnd(ecrire);
        return;
    }
    jauge.SetLocalScale({part, 1, 1});
    ecrire();
}

// Every card

void ChasseAuTresorItem::Started() {
    if (txtAccompli) txtAccompli->SetText(ModelTexte::GetTexte(489));
}

void ChasseAuTresorItem::Nommer(int numero, int titre, int titreLock) {
    for (const auto& num : {numEtape, numEtapeLock})
        if (num) num->SetText(std::to_string(numero));
    titreEtape->SetText(ModelTexte::GetTexte(titre));
    if (titreEtapeLock) titreEtapeLock->SetText(ModelTexte::GetTexte(titreLock));
}

void ChasseAuTresorItem::MontrerFace() {
    if (parentTermine) parentTermine->SetActive(isTermine);
    if (parentLock) parentLock->SetActive(isLocked);
    parentEnCours->SetActive(!isTermine && !isLocked);
    numEtape->Object().Parent()->SetActive(!isLocked);  // that face has its own
    titreEtape->Object().SetActive(!isLocked);
}

// The levels

bool ChasseAuTresorItemPusher::EnCours() { return ModelPusher::NiveauMax + 1 < ParamsCoinPusher::GetNbNivTotalEtapeCadeau1(); }

void ChasseAuTresorItemPusher::InitEtape(const Action<>& actionBtn, bool isTuto) {
    Nommer(1, 517, 517);
    for (const auto& bouton : {btnAction, btnJouerAccompli}) {
        bouton->SetText(518);
        bouton->action = actionBtn;
        bouton->Object().SetActive(!isTuto);
    }
    if (!isTuto) return;
    SceneObject& jauge = *jaugeAvancement->Parent();  // moves to the middle of the room that the button leaves
    // Halfway between gauge and button: 2 and -4 give -1. It starts from the present place, so a
    // second call in the tutorial would move the gauge again.
    const float y = (jauge.LocalPosition().y + btnAction->Object().LocalPosition().y) / 2;
    jauge.SetLocalY(y), txtJaugeAvancement->Object().SetLocalY(y);
}

void ChasseAuTresorItemPusher::MajEtape() {
    // The gauge and EnCours both use NiveauMax + 1: with 10 levels in the stage, a NiveauMax of 8
    // shows 9/10 and is in progress, while 9 shows 10/10 and is done.
    isTermine = !EnCours();
    Remplir(*jaugeAvancement, *txtJaugeAvancement, ModelPusher::NiveauMax + 1, ParamsCoinPusher::GetNbNivTotalEtapeCadeau1());
    MontrerFace();
}

// The map

void ChasseAuTresorItemMap::InitEtape(const Action<>& actionBtn, bool isTuto) {
    const int titre = ModelPrincipal::CaverneNoAffichage ? 1501 : 519;
    Nommer(2, titre, titre);
    btnAction->SetText(520);
    btnAction->action = actionBtn;
    btnAction->Object().SetActive(!isTuto);
}

void ChasseAuTresorItemMap::MajEtape() {
    isTermine = ModelTresor::is_caverne_ouverte();
    // Done is settled first, because an open cave keeps the map unlocked even if levels are still
    // to be reached.
    isLocked = !isTermine && ChasseAuTresorItemPusher::EnCours();
    MontrerFace();
    if (isLocked) return;
    MajJauge(ModelTresor::num_etape_tresor, false);
    MajCle();
}

void ChasseAuTresorItemMap::MajJauge(int nb, bool anim) {
    Remplir(*jaugeAvancement, *txtJaugeAvancement, nb, ParamsCave::nb_etapes_tresor, anim ? 0.4f : 0);
}

void ChasseAuTresorItemMap::MajCle() {
    // The keys are rebuilt at each call, so the old ones must go first or they would pile up.
    for (const auto& item : itemsCle) Scene::Destroy(Ref<SceneObject>(item->Object()));
    itemsCle.clear();
    Texte::Textes nombres;
    for (int type = 0; type <= ModelTresor::type_cle_max && type < ParamsCollections::nb_type_cles; ++type) {
        const int nb = ModelCollections::GetNbCle(type);
        // A negative count leaves the kind out, while zero still gets its place.
        if (nb < 0) continue;
        const auto item = Templates::Instantiate<ChasseAuTresorItemCle>("ChasseAuTresorCle", Object());
        if (!item) return;
        item->Init(nb, type, SortingLayer::FX);
        itemsCle.push_back(item);
        nombres.push_back(item->GetText());
    }
    Texte::FitTextsSize(nombres);
    const Vec3 debut = (isTermine ? posMinTermine : posMinEnCours)->LocalPosition();
    const float largeur = (isTermine ? posMaxTermine : posMaxEnCours)->LocalPosition().x - debut.x;
    // Shares the free width into n + 1 equal gaps, one before each key and one after the last. A
    // width of 4.35 with three keys of 0.65 leaves gaps of 0.6, so they start at 0.6, 1.85 and 3.1
    // from debut. Without keys the divisor is 1 and the loop places nothing.
    const float n = float(itemsCle.size()), ecart = (largeur - sizeX * n) / (n + 1);
    for (size_t i = 0; i < itemsCle.size(); ++i)
        itemsCle[i]->Object().SetLocalPosition({debut.x + ecart + float(i) * (sizeX + ecart), debut.y, debut.z});
}

Task<> ChasseAuTresorItemMap::AnimationMajMap(Action<> onComplete) {
    MajJauge(ModelTresor::num_etape_tresor, true);
    // Longer than the 0.4 s of the gauge, so that its movement is over before onComplete runs.
    co_await AsyncDelay(0.6f);
    onComplete();
}

// The cave

void ChasseAuTresorItemCaverne::InitEtape(const Action<>& actionBtn, bool isTuto) {
    Nommer(3, 523, 521);
    txtNumReview->SetText("3");
    txtTitreReview->SetText(ModelTexte::GetTexte(522));
    txtCamion->SetText(ModelTexte::GetTexte(525));
    btnAction->SetText(524);
    btnAction->action = actionBtn;
    // MajEtape reads this, so InitEtape has to come first for the tutorial to find the card
    // unlocked.
    montree_ = isTuto;
    if (isTuto) btnAction->StartClignotement();
}

void ChasseAuTresorItemCaverne::MajEtape() {
    isLocked = !ModelTresor::is_caverne_ouverte() && !montree_;
    camion->material = isLocked ? grey : normal;
    txtGold->SetText(Texte::ToTextGold(ModelJoueur::gold, true, 99'999'999, false));
    MontrerFace();
    goReview->SetActive(ModelPrincipal::CaverneNoAffichage);
    goNormal->SetActive(!ModelPrincipal::CaverneNoAffichage);
}

SceneObject& ChasseAuTresorItemCaverne::GetBtn() const { return btnAction->Object(); }
