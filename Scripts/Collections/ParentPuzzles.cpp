/*
 * Pages through a row of puzzle albums by sliding their common parent, and copies an album from a
 * template when GetPuzzle is first asked for it. InstancierLesPuzzles has to run first: it stores
 * the actions and sizes the list that the other methods index. idGrilleActu then decides where the
 * parent stands, which arrows show and where the search for collectable albums starts. aJour marks
 * the albums already filled from the models: the one in view is filled at once, the rest over the
 * following frames, until a change of numeroMaj stops them.
 */
#include "Scripts/Collections/ParentPuzzles.h"

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Collections/GrilleCollection.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/RecompensePuzzle.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/BoutonSpriteRaycaster.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/SwipeDetector.h"
#include "engine/data/Describe.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

DESCRIBE(ParentPuzzles, AsyncBehaviour) {
    REQUIRED(posYMaxGrille);
    REQUIRED(posYMinGrille);
    REQUIRED(parentGrilles);
    REQUIRED(grille);
    REQUIRED(swipeDetector);
    REQUIRED(btnGaucheGrille);
    REQUIRED(btnDroiteGrille);
    REQUIRED(boutonSpriteRaycaster);
    REQUIRED(retour);
    REQUIRED(pastilleGauche);
    REQUIRED(pastilleDroite);
    FIELD(offsetDecalage);
    FIELD(offsetFleches);
    METHOD(AfficherGrilleAvant);
    METHOD(AfficherGrilleApres);
    METHOD(DeselectItemPuzzle);
}

// May be called again: albums made earlier are kept and only get the new actions. The actions are
// stored first because InitPuzzle hands them on, also for album 0, which OnResize makes if it
// isn't there yet.
void ParentPuzzles::InstancierLesPuzzles(const Action<>& setBoutonAchat, bool ChangerMotifRecompense,
                                         const Action<Ref<ItemGrilleCollection>>& onSelectItem, const Action<int>& onTroquer,
                                         bool carteGrise, bool toScaleGrille) {
    _setBoutonAchat = setBoutonAchat;
    _onSelectItem = onSelectItem ? onSelectItem : Action<Ref<ItemGrilleCollection>>(this, &ParentPuzzles::OnSelectItemPuzzle);
    _onTroquer = onTroquer;
    changeMotif = ChangerMotifRecompense;
    btnMotif = true;
    toScale = toScaleGrille;
    grillesCollections.resize(size_t(ParamsCollections::NbPuzzleTotal()));
    for (int i = 0; i < int(grillesCollections.size()); ++i)
        if (grillesCollections[i]) InitPuzzle(i);
    idGrilleActu = 0;
    DeselectItemPuzzle();
    // OnResize places the parent itself; a slide still running would pull it away again.
    Tweens::Kill(parentGrilles);
    OnResize();
    MajBoutonsGaucheDroite();
    MajPuzzles(carteGrise);
    MajPastilleRecolte();
    ActiveSwipe(true);
}

// Album i stands at i steps and the parent at minus idGrilleActu steps, so the two cancel out for
// the album in view. With a step of 5, album 2 is 10 to the right and the parent 10 to the left.
void ParentPuzzles::InitPuzzle(int numPuzzle) {
    GrilleCollection& album = *grillesCollections[numPuzzle];
    album.Init(numPuzzle, _onSelectItem, {this, &ParentPuzzles::OnTroquerPiece}, changeMotif, toScale);
    album.Object().SetLocalX(album.posXInit + pas * float(numPuzzle));
}

Ref<GrilleCollection> ParentPuzzles::GetPuzzle(int numPuzzle) {
    if (numPuzzle < 0 || numPuzzle >= int(grillesCollections.size())) return {};
    if (!grillesCollections[numPuzzle]) {
        // The slot is filled before InitPuzzle, which reads the album from it.
        grillesCollections[numPuzzle] = Scene::Copy(grille, parentGrilles);
        InitPuzzle(numPuzzle);
    }
    return grillesCollections[numPuzzle];
}

void ParentPuzzles::OnResize() {
    const Ref<GrilleCollection> actu = GetPuzzle(idGrilleActu);
    // No album exists before InstancierLesPuzzles, yet a popup may already pass on a resize.
    if (!actu) return;
    actu->GestionScale();
    const float echelle = Object().WorldScale().x;
    // Dividing by the world scale brings the view's width into the albums' own units. A view of 12
    // at scale 2 is 6 wide; an album of 4 leaves a margin of 1 on each side, which is added to the
    // step.
    pas = GrilleCollection::trueSizeGrille + offsetDecalage + (ResolutionUtils::SpriteViewWidth() / echelle - actu->sizeXGrille) / 2;
    for (int i = 0; i < int(grillesCollections.size()); ++i) {
        const Ref<GrilleCollection>& album = grillesCollections[i];
        if (!album) continue;
        album->GestionScale();
        album->Object().SetLocalX(album->posXInit + pas * float(i));
    }
    // Half of the spare height goes above the album. With limits at 3 and -3 and an album 4 high,
    // the parent stands at 3 - (6 - 4) / 2 = 2.
    const float haut = posYMaxGrille->LocalPosition().y, bande = haut - posYMinGrille->LocalPosition().y;
    parentGrilles->SetLocalPosition({PosX(), haut - (bande - actu->sizeYGrille * echelle) / 2, 0});

    // World positions, so they are read once the parent has been moved.
    btnDroiteGrille->Object().SetPosition(actu->GetPosDroit()->Position() + Vec3(offsetFleches, 0, 0));
    btnGaucheGrille->Object().SetPosition(actu->GetPosGauche()->Position() - Vec3(offsetFleches, 0, 0));
}

// Paging

void ParentPuzzles::AfficherGrilleAvant() {
    DeselectItemPuzzle();
    // A collectable album goes before the neighbour: from 5, with 2 the nearest one to collect,
    // the arrow leads to 2 and not to 4.
    if (idGrilleActu > 0) AfficherBonPuzzle(nextRecolteGauche != -1 ? nextRecolteGauche : idGrilleActu - 1, true, true, true);
}

void ParentPuzzles::AfficherGrilleApres() {
    DeselectItemPuzzle();
    if (!ModelCollections::IsPuzzleDispo(idGrilleActu + 1)) return;
    AfficherBonPuzzle(nextRecolteDroite != -1 ? nextRecolteDroite : idGrilleActu + 1, true, true, true);
}

bool ParentPuzzles::AfficherBonPuzzle(int numPuzzle, bool majBtn, bool majPastille, bool anim) {
    if (numPuzzle == idGrilleActu || numPuzzle < 0 || numPuzzle >= int(grillesCollections.size())) return false;
    SFXManager::PlayFX(CommonSFX::Swoosh);
    // Set before anything else is refreshed: PosX, the arrows and the badges all start from it.
    idGrilleActu = numPuzzle;
    MajPuzzle(numPuzzle);
    Tweens::Kill(parentGrilles);
    if (anim) Tweens::MoveLocalX(*parentGrilles, PosX(), 0.3f);
    else parentGrilles->SetLocalX(PosX());
    MajBoutonsGaucheDroite();
    if (majPastille) MajPastilleRecolte();
    if (majBtn) _setBoutonAchat();
    return true;
}

void ParentPuzzles::ActiveSwipe(bool active) {
    // The detector's state also tells whether the arrows are out, so asking twice for the same
    // state doesn't play their animation again.
    if (active != swipeDetector->IsEnabled()) {
        for (const auto& fleche : {btnGaucheGrille, btnDroiteGrille}) active ? fleche->Surgir(1, 0.2f) : fleche->Rentrer(0.2f);
        swipeDetector->SetEnabled(active);
    }
    if (!active) DeselectItemPuzzle();
}

void ParentPuzzles::MajBoutonsGaucheDroite() {
    btnGaucheGrille->Object().SetActive(idGrilleActu > 0);
    btnDroiteGrille->Object().SetActive(ModelCollections::IsPuzzleDispo(idGrilleActu + 1));
}

// Showing what the models hold

void ParentPuzzles::MajPuzzles(bool carteGrise) {
    for (int i = 0; i < int(grillesCollections.size()); ++i)
        if (grillesCollections[i]) grillesCollections[i]->Object().SetActive(ModelCollections::IsPuzzleDispo(i));
    grise = carteGrise;
    // From here on no album counts as filled. The one in view is done first, so that it doesn't
    // wait for its turn among the others.
    aJour.assign(grillesCollections.size(), false);
    MajPuzzle(idGrilleActu);
    MajAutresPuzzles();
}

void ParentPuzzles::MajPuzzle(int numPuzzle) {
    if (aJour[numPuzzle]) return;
    // Paging and the frame by frame update may both ask for the same album; whichever comes first
    // fills it.
    aJour[numPuzzle] = true;
    GetPuzzle(numPuzzle)->MajPuzzle(grise, false);
    ActiveBtnChangeMotifPuzzle(numPuzzle, btnMotif);
}

Task<> ParentPuzzles::MajAutresPuzzles() {
    const int celleCi = ++numeroMaj;
    for (int i = 0; i < int(grillesCollections.size()); ++i) {
        if (aJour[i] || !ModelCollections::IsPuzzleDispo(i)) continue;
        co_await WaitForNextFrame();
        // A later call has taken a higher number, so this one gives up: the first holds 1, the
        // second makes it 2, and the first stops when it wakes.
        if (celleCi != numeroMaj) co_return;
        MajPuzzle(i);
    }
}

// Doesn't ask aJour, so an album already filled is filled again, and without the grey that
// MajPuzzles may have asked for.
void ParentPuzzles::MajPuzzleActu() {
    const Ref<GrilleCollection> album = GetPuzzle(idGrilleActu);
    Fondu::Enchainer(album->Object());
    album->MajPuzzle(false, false);
}

void ParentPuzzles::MajPastilleRecolte() {
    pastilleGauche->SetNB(CheckRecolte(true), 9);
    pastilleDroite->SetNB(CheckRecolte(false), 9);
}

// Counts the collectable albums on one side and keeps the nearest as the arrow's target, or -1.
// From 4, with 1 and 2 collectable, the left gives 2 albums and target 2. The walk ends at the
// first album that isn't available; to the right nothing else bounds it.
int ParentPuzzles::CheckRecolte(bool gauche) {
    const int pas = gauche ? -1 : 1;
    int& proche = gauche ? nextRecolteGauche : nextRecolteDroite;
    proche = -1;
    int nombre = 0;
    for (int i = idGrilleActu + pas; i >= 0 && ModelCollections::IsPuzzleDispo(i); i += pas) {
        if (!ModelCollections::IsPuzzleCollectable(i)) continue;
        if (proche == -1) proche = i;
        ++nombre;
    }
    return nombre;
}

// The hidden albums stay so until MajPuzzles sets each one by its availability.
void ParentPuzzles::HideOtherPuzzles() {
    ++numeroMaj;  // none comes any more
    for (int i = 0; i < int(grillesCollections.size()); ++i)
        if (i != idGrilleActu && grillesCollections[i]) grillesCollections[i]->Object().SetActive(false);
}

// The card that was tapped

void ParentPuzzles::OnSelectItemPuzzle(Ref<ItemGrilleCollection> item) {
    if (item->nb() == 0) return;
    if (item->nb() == 1) return AffichageTexte::AfficheMessage(1097);
    // Closes the former card while itemSelected still points to it.
    DeselectItemPuzzle();
    itemSelected = item;
    itemSelected->Open(true);
    retour->SetActive(true);
}

void ParentPuzzles::DeselectItemPuzzle() {
    if (itemSelected) itemSelected->Fermer(true, true);
    itemSelected = {};
    retour->SetActive(false);
}

// The albums call this and not _onTroquer, so the open card is closed before the trade begins.
void ParentPuzzles::OnTroquerPiece(int idPiece) {
    DeselectItemPuzzle();
    _onTroquer(idPiece);
}

void ParentPuzzles::ActiveBtnChangeMotifPuzzle(int numPuzzle, bool active) {
    GetPuzzle(numPuzzle)->GetRecompensePuzzle()->ActiveBtnChangeMotif(active);
}
// Touches only albums that exist; those made later take btnMotif when MajPuzzle fills them.
void ParentPuzzles::ActiveBtnMotif(bool active) {
    btnMotif = active;
    for (int i = 0; i < int(grillesCollections.size()); ++i)
        if (grillesCollections[i]) ActiveBtnChangeMotifPuzzle(i, active);
}
