// Keys and cards that were won fly to their places.

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Collections/GrilleCollection.h"
#include "Scripts/Collections/ItemGrilleCollection.h"
#include "Scripts/Collections/ListTypeCle.h"
#include "Scripts/Collections/ParentPuzzles.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Utilities/Prises.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

/// The first that waits, or a new one.
template <class T>
static Ref<T> Prendre(std::vector<Ref<T>>& reserve, const Ref<T>& modele, SceneObject& parent) {
    // Being inactive marks an item as free. The delivery methods switch theirs off at the end,
    // which is what returns it to the reserve; here it is switched on at once so that the next
    // call can't take the same one.
    for (const Ref<T>& item : reserve)
        if (!item->Object().IsActive()) {
            item->Object().SetActive(true);
            return item;
        }
    reserve.push_back(Scene::Copy(modele, parent));
    return reserve.back();
}
Ref<AnimCleOffre> Vue_Collections::GetAnimCleOffre() { return Prendre(_listAnimCle, cleVolante, Object()); }
Ref<ItemGrilleCollection> Vue_Collections::GetAnimItemGrille() { return Prendre(_listAnimItemGrille, carteVolante, Object()); }

// Keys gather at the top of the screen, all types at once

Task<Vue_Collections::VolCles> Vue_Collections::EmpilerCles(Listes cles, DepartCles depart) {
    co_await WaitForNextFrame();
    std::vector<Task<std::vector<Ref<AnimCleOffre>>>> piles;
    // The piles are all created before the first is awaited, so that the types gather side by
    // side. Empty types keep their empty pile, so vol[type][i] matches cles[type][i].
    for (int type = 0; type < int(cles.size()); ++type) piles.push_back(EmpilerType(type, cles[type], depart));
    VolCles vol;
    for (auto& pile : piles) vol.push_back(co_await pile);
    co_return vol;
}

Task<std::vector<Ref<AnimCleOffre>>> Vue_Collections::EmpilerType(int type, std::vector<int> modeles, DepartCles depart) {
    std::vector<Ref<AnimCleOffre>> pile;
    // A type without a gathering place of its own uses the first one.
    const Ref<SceneObject> arrivee = positionsAnimCle[type < int(positionsAnimCle.size()) ? type : 0];
    float intervalle = 0.2f;
    for (int i = 0; i < int(modeles.size()); ++i) {
        const Ref<AnimCleOffre> une = GetAnimCleOffre();
        une->InitCle(type, modeles[i], 20 + 3 * i, false, true);
        depart.onInitCle(i);
        une->DisplayGlow(depart.glow);
        pile.push_back(une);
        SceneObject& cle = une->Object();
        // The item may come from the reserve, so movements left from an earlier flight are stopped
        // before it is placed.
        Tweens::Kill(cle);
        const auto& places = depart.places;
        cle.SetLocalScale(depart.echelle);
        // One place per key if the numbers match, otherwise one per type, otherwise the first.
        // With 3 keys of type 1, 3 places are used in turn, 2 places give places[1], and a single
        // one gives places[0]. An empty list of places is an error, as at(0) throws.
        cle.SetPosition(places.size() == modeles.size() ? places[i] : type < int(places.size()) ? places[type] : places.at(0));
        Tweens::Scale(cle, depart.echelle + offsetScaleAnim, 0.4f).Ease(Easing::Linear);
        Tweens::Move(cle, arrivee->Position(), 0.4f);
        co_await AsyncDelay(intervalle);
        // The pile speeds up slightly: the gaps are 0.2, 0.196, then about 0.192 seconds.
        intervalle *= 0.98f;
    }
    co_return pile;
}

// and go to their places one by one

Task<> Vue_Collections::LivrerCles(Listes cles, VolCles vol, bool sonne) {
    for (int type = 0; type < int(cles.size()); ++type) {
        if (cles[type].empty()) continue;
        co_await AsyncDelay(0.2f);
        std::vector<Task<>> enVol;
        // The last key to join the pile leaves first. A flight takes 0.4 seconds and the next
        // starts after 0.2, so flights overlap.
        for (int i = int(cles[type].size()) - 1; i >= 0; --i) {
            enVol.push_back(LivrerCle(vol[type][i], type, cles[type][i], sonne));
            co_await AsyncDelay(0.2f);
        }
        // The whole type has landed before the next one starts.
        co_await All(std::move(enVol));
        co_await AsyncDelay(0.15f);
    }
}

Task<> Vue_Collections::LivrerCle(Ref<AnimCleOffre> cle, int type, int modele, bool sonne) {
    // With the flag set, the target is the shelf, otherwise the key's line in the open list. If
    // there is no target, the key is simply put away without a flight.
    const Ref<ItemCleCollection> etagere = gainRecompenseUseDirect && type < int(listeItemCles.size()) ? listeItemCles[type] : nullptr;
    const Ref<ItemListTypeCle> liste = gainRecompenseUseDirect ? nullptr : listTypeCle->GetTransformCle(type, modele);
    if (etagere || liste) {
        const Ref<SceneObject> place = etagere ? etagere->GetCle() : liste->GetCle();
        Tweens::Move(cle->Object(), place->Position(), 0.4f).Ease(Easing::InBack);
        // Only the scaling is awaited; the move has the same length and ends with it.
        co_await Tweens::Scale(cle->Object(), place->WorldScale().x, 0.4f).Ease(Easing::Linear);
        if (sonne) SFXForgeManager::PlayFX(ForgeSFX::CartePose);
        if (etagere) {
            // Raises the shown number by one per landing, so it counts up with the flights.
            // OnCompleteRecolte and OnCompleteUpgrade refresh the display afterwards.
            etagere->MajNbAnim(etagere->nb() + 1);
        } else {
            liste->AnimNewCle();
            liste->MajNbAnim(liste->nb() + 1);
        }
    }
    cle->Object().SetActive(false);
}

// Cards

Ref<ItemGrilleCollection> Vue_Collections::PoserCarte(int album, int place, bool showDos) {
    const Ref<ItemGrilleCollection> carte = GetAnimItemGrille();
    // indexOrderPiece is shared with the two card animations, which set its start and change it by
    // 3 between cards, so it must be right before this call.
    carte->Init(album, ParamsCollections::GetIdCartePuzzle(album, place), 0, indexOrderPiece, true, false, false);
    carte->ActiveSortingGroup();
    if (showDos) carte->ShowDosCarte();
    Tweens::Kill(carte->Object());
    return carte;
}

Task<> Vue_Collections::MontrerAlbum(int album, bool majPastille) {
    // The pause is only needed when the albums really have to move.
    if (parentPuzzles->AfficherBonPuzzle(album, false, majPastille, true)) co_await AsyncDelay(0.3f);
}

static void Recevoir(ItemGrilleCollection& place, bool complet) {
    place.AnimNewCarte(complet);
    place.MajAnim(place.nb() + 1, false, false);
}

// of a trade: from the pop-up to the top of the screen, and into their albums

void Vue_Collections::_AnimationGainPiecesTrocReussi(const Vec3& posDepart, const Listes& listCle, float scaleCleDepart,
                                                     const Action<>& apresStackage) {
    if (CollectionActu)
        CollectionActu->AnimationGainPiecePuzzle(posDepart, listCle, scaleCleDepart, apresStackage,
                                                 {&*CollectionActu, &Vue_Collections::OnClosePopUpTrocReussi});
}
void Vue_Collections::_AnimationGainPiecesTrocDemande(const Vec3& posDepart, const Listes& listCle, float scaleCleDepart,
                                                      const Action<>& apresStackage) {
    if (CollectionActu)
        CollectionActu->AnimationGainPiecePuzzle(posDepart, listCle, scaleCleDepart, apresStackage,
                                                 {&*CollectionActu, &Vue_Collections::OnClosePopUpTrocDemande});
}

Task<> Vue_Collections::AnimationGainPiecePuzzle(Vec3 posDepart, Listes listPiece, float scaleCleDepart, Action<> apresStackage,
                                                 Action<> onComplete) {
    const RetientClics vole(*this);
    co_await WaitForNextFrame();
    // Falls by 3 per card: 60, 57, 54. The chest animation counts upwards instead.
    indexOrderPiece = 60;
    VolCartes vol(listPiece.size());
    for (int album = 0; album < int(listPiece.size()); ++album) {
        float intervalle = 0.15f;
        for (int place : listPiece[album]) {
            const Ref<ItemGrilleCollection> carte = PoserCarte(album, place, false);
            indexOrderPiece -= 3;
            vol[album].push_back(carte);
            SFXManager::PlayFX(CommonSFX::Swoosh);
            carte->Object().SetLocalScale(scaleCleDepart);
            carte->Object().SetPosition(posDepart);
            Tweens::Scale(carte->Object(), scaleCleDepart + offsetScaleAnim, 0.4f).Ease(Easing::Linear);
            // Cards of all albums gather at this one place, unlike keys, which gather by type.
            Tweens::Move(carte->Object(), positionsAnimCle[1]->Position(), 0.4f);
            co_await AsyncDelay(intervalle);
            intervalle *= 0.98f;
        }
    }
    // Runs once the last card has been sent off and its short pause is over, before the first
    // album is shown.
    apresStackage();
    for (int album = 0; album < int(listPiece.size()); ++album) {
        if (listPiece[album].empty()) continue;
        co_await MontrerAlbum(album, true);
        std::vector<Task<>> enVol;
        for (int i = 0; i < int(listPiece[album].size()); ++i) {
            enVol.push_back(LivrerCarte(vol[album][i], album, listPiece[album][i]));
            co_await AsyncDelay(0.15f);
        }
        // Showing another album moves the cells, so the cards of this one must have landed first.
        co_await All(std::move(enVol));
        co_await AsyncDelay(0.15f);
    }
    onComplete();
}

Task<> Vue_Collections::LivrerCarte(Ref<ItemGrilleCollection> carte, int album, int place) {
    // Called before the cell is looked up, so it happens even when the album has no cell for the
    // card. Its answer goes to the cell through Recevoir.
    const bool complet = ModelCollections::ValideCarteLivraison(album, place);
    if (const Ref<ItemGrilleCollection> cible = parentPuzzles->GetPuzzle(album)->GetTransformPiece(carte->id())) {
        SFXManager::PlayFX(CommonSFX::Swoosh);
        Tweens::Move(carte->Object(), cible->Object().Position(), 0.4f).Ease(Easing::InBack);
        co_await Tweens::Scale(carte->Object(), cible->Object().WorldScale().x, 0.4f).Ease(Easing::Linear);
        Recevoir(*cible, complet);
    }
    carte->Object().SetActive(false);
}

// of a chest: face down along the shelf, and turned up one by one

void Vue_Collections::_AnimationGainCartesBoite(const Listes& listCle) {
    // Ends like a closed chest pop-up: footer, albums and offer are brought back by
    // OnAcheterOffresCles.
    if (CollectionActu)
        CollectionActu->AnimationGainCartesOffre(listCle, {&*CollectionActu, &Vue_Collections::OnAcheterOffresCles});
}

Task<> Vue_Collections::AnimationGainCartesOffre(Listes listPiece, Action<> onComplete) {
    const RetientClics vole(*this);
    parentPuzzles->DesactiveBtnMotif();
    DisplayEtagere(true);
    co_await WaitForNextFrame();
    indexOrderPiece = 10;
    int total = 0, posees = 0;
    // The total is needed beforehand to spread the cards evenly along the board.
    for (const auto& cartes : listPiece) total += int(cartes.size());
    VolCartes vol(listPiece.size());
    // Albums are laid from last to first, so that turning them up runs exactly backwards. With
    // cards a and b in album 0 and c in album 1, they are laid c, a, b and turned b, a, c.
    for (int album = int(listPiece.size()) - 1; album >= 0; --album)
        for (int place : listPiece[album]) {
            SFXManager::PlayFX(CommonSFX::EjectBille, false, 0.3f);
            const Ref<ItemGrilleCollection> carte = PoserCarte(album, place, true);
            carte->Object().SetLocalScale(0.6f);
            Tweens::Scale(carte->Object(), 1, 0.15f);
            indexOrderPiece += 3;
            vol[album].push_back(carte);
            // Counted up before the division, so 4 cards lie at 0.25, 0.5, 0.75 and 1, and a
            // single card lies at the far end. The total can't be 0 inside this loop.
            carte->Object().SetPosition(Lerp(posXMinCarteEtagere->Position(), posXMaxCarteEtagere->Position(), float(++posees) / float(total)));
            co_await AsyncDelay(0.1f);
        }
    for (int album = 0; album < int(listPiece.size()); ++album) {
        if (listPiece[album].empty()) continue;
        co_await MontrerAlbum(album, false);
        for (int i = int(listPiece[album].size()) - 1; i >= 0; --i) {
            // Awaited one by one, so that each card is seen turning before the next one moves,
            // whereas traded cards fly overlapping.
            co_await RetournerCarte(vol[album][i], album, listPiece[album][i]);
            co_await AsyncDelay(0.1f);
        }
        co_await AsyncDelay(0.3f);
    }
    // Undoes the preparation at the top before onComplete, which renews the offer and may disable
    // these buttons again for a forced key.
    parentPuzzles->ReactiveBtnMotif();
    DisplayEtagere(false);
    HideListeCleCollection(true);
    onComplete();
}

Task<> Vue_Collections::RetournerCarte(Ref<ItemGrilleCollection> carte, int album, int place) {
    const bool complet = ModelCollections::ValideCarteLivraison(album, place);
    if (const Ref<ItemGrilleCollection> cible = parentPuzzles->GetPuzzle(album)->GetTransformPiece(carte->id())) {
        SFXManager::PlayFX(CommonSFX::Swoosh);
        // Three legs, each awaited: to the place where it is shown, the turn, then to its cell
        // while it shrinks or grows to the cell's size.
        co_await Tweens::Move(carte->Object(), posShowCarteBoite->Position(), 0.2f);
        SFXForgeManager::PlayFX(ForgeSFX::CarteTourne);
        co_await carte->ShowDevantCarte();
        SFXManager::PlayFX(CommonSFX::Swoosh);
        Tweens::Scale(carte->Object(), cible->Object().WorldScale().x, 0.2f).Ease(Easing::Linear);
        co_await Tweens::Move(carte->Object(), cible->Object().Position(), 0.2f).Ease(Easing::InBack);
        Recevoir(*cible, complet);
    }
    // Frees the card for the reserve, also when no cell was found.
    carte->Object().SetActive(false);
}
