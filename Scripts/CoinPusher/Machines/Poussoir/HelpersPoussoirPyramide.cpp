/*
 * Turns a step's lists of moves into tweens of the pusher, the tray's balls and the funnel.
 * PlaySequenceBilles sets the tray up, then offers each part to GestionSequence, which plays it or
 * holds the pusher while the funnel makes room; afterwards the pusher returns as the funnel
 * empties. positions_ runs ahead of the screen: it holds the cell a ball is heading for, while its
 * tween is still under way. The members describe the one step being played, so a call has to end
 * before the next begins.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/HelpersPoussoirPyramide.h"

#include <limits>

#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

DESCRIBE(HelpersPoussoirPyramide, AsyncBehaviour) {}

// Half the square root of 3: centres of touching balls form equilateral triangles, so rows lie
// closer together than one ball.
constexpr float HAUTEUR_LIGNE = 0.8660254f;  // of balls that touch, in balls

// Questions about a tray

template <class F>
static void PourChaqueBille(const HelpersPoussoirPyramide::Grille& grille, F faire) {
    for (int y = 0; y < int(grille.size()); ++y)
        for (int x = 0; x < int(grille[y].size()); ++x)
            if (grille[y][x] > 0) faire(grille[y][x], x, y);
}

int HelpersPoussoirPyramide::GetNbBilles(const Grille& tableauBilles) {
    int nombre = 0;
    PourChaqueBille(tableauBilles, [&](int, int, int) { ++nombre; });
    return nombre;
}

int HelpersPoussoirPyramide::GetPositionPoussoirMax(const Grille& tableauBilles) {
    int premiere = std::numeric_limits<int>::max();
    PourChaqueBille(tableauBilles, [&](int, int x, int) { premiere = std::min(premiere, x); });
    return premiere;
}

// The column posMin itself is not looked at: in a row 3, 0, 5, 0 with posMin 1 the answer is 3.
int HelpersPoussoirPyramide::GetPositionTrouBille(int posMin, const Grille& tableauBilles) {
    if (tableauBilles.empty() || posMin >= int(tableauBilles[0].size()) - 1) return -1;
    for (int x = posMin + 1; x < int(tableauBilles[0].size()); ++x)
        if (tableauBilles[0][x] <= 0) return x;
    return -1;
}

std::vector<int> HelpersPoussoirPyramide::GetBillesAvantTrou(int posMin, const Grille& tableauBilles) {
    const int trou = GetPositionTrouBille(posMin, tableauBilles);
    std::vector<int> billes;
    // No hole, or one at column 0, gives an empty list. Otherwise the balls of all rows up to that
    // column count, and ball 5 is returned as 4.
    if (trou >= 1)
        PourChaqueBille(tableauBilles, [&](int bille, int x, int) {
            if (x <= trou) billes.push_back(bille - 1);
        });
    return billes;
}

std::vector<Vec2> HelpersPoussoirPyramide::GetPosBilles(const Grille& tableauBilles, int NbBillesMax) {
    std::vector<Vec2> positions(NbBillesMax);
    PourChaqueBille(tableauBilles, [&](int bille, int x, int y) {
        // Numbers without an object are skipped to stay inside the list; balls that are not on the
        // tray keep a default position.
        if (bille <= NbBillesMax) positions[bille - 1] = {float(x), float(y)};
    });
    return positions;
}

Vec2 HelpersPoussoirPyramide::GetPosMouve(int mouvement, Vec2 avant) {
    switch (mouvement) {
        case 1: return avant + Vec2{1, 0};
        case 2:
        case 3: return avant + Vec2{1, 1};
        case 4:
        case 5: return avant - Vec2{0, 1};
        default: return avant;
    }
}

Vec2 HelpersPoussoirPyramide::GetPosMouveMultiple(Vec2 position, const std::vector<int>& mouvements) {
    for (int mouvement : mouvements) position = GetPosMouve(mouvement, position);
    return position;
}

// Funnel rows count downwards and tray rows upwards, hence the changed sign: BAS_DROITE leads from
// (6, 2) to (7, 1).
Vec2 HelpersPoussoirPyramide::GetPosDrop(int mouvement, Vec2 avant) {
    const auto pas = HelperDropPoussoirPyramide::Pas(mouvement);
    return avant + Vec2{float(pas.x), -float(pas.y)};
}

// Cell (2, 1) with a row shift of -0.5 and balls of size 10 lands at (15, 8.66). For the funnel
// the shift passed is 0, as the cell already includes it.
Vec2 HelpersPoussoirPyramide::Place(Vec2 cellule, float tailleBille, float decalageLigne) {
    return Vec2{cellule.x + cellule.y * decalageLigne, cellule.y * HAUTEUR_LIGNE} * tailleBille;
}

void HelpersPoussoirPyramide::SetPositionBilles(const Billes& billes, float tailleBille, float decalageLigne, Vec2 origin,
                                                const Grille& tableauBilles) {
    std::vector<bool> visibles(billes.size());
    PourChaqueBille(tableauBilles, [&](int bille, int x, int y) {
        if (bille > int(billes.size())) return;
        billes[bille - 1]->SetLocalPosition(origin + Place({float(x), float(y)}, tailleBille, decalageLigne));
        visibles[bille - 1] = true;
    });
    for (size_t i = 0; i < billes.size(); ++i) billes[i]->SetActive(visibles[i]);
}

// Playing a step

Task<> HelpersPoussoirPyramide::PlaySequenceBilles(EtapeBille etape, Ref<SceneObject> billeIn, Plateau plateau) {
    const SequencePoussoir& sequence = etape->As<SequencePoussoir>();
    plateau_ = plateau;
    const float repos = -plateau.decalagePoussoirInit;
    // A tween left from an earlier step would pull the pusher away from the start set here.
    Tweens::Kill(plateau.poussoir);
    plateau.poussoir->SetLocalX(plateau.originPoussoir + repos * plateau.tailleBille);
    plateau.OnMouvementPoussoir(MouvementPoussoir::AVANCE);
    // The time equals the distance in columns, so the approach has the same speed as the pushes:
    // 1.5 columns take 1.5 moves.
    co_await MovePoussoir(0, -repos);

    Grille avant = sequence.BillesAvant;
    if (!avant.empty() && !avant[0].empty()) avant[0][0] = sequence.lastBilleIn;
    SetPositionBilles(plateau.billes, plateau.tailleBille, plateau.decalageLigne, plateau.originBilles, avant);
    positions_ = GetPosBilles(avant, int(plateau.billes.size()));
    if (billeIn) billeIn->SetActive(false);
    entonnoir.InitDatasAdv(int(avant.size()), plateau.sortieX, plateau.sortieBilles, plateau.sortieDecalage);
    tombees_.clear();
    nbMovePoussoir_ = 0;
    PoussoirBouge = true;

    constexpr int ESSAIS = 10;  // while the funnel is full
    // A refused part is offered again after each wait, while the funnel rolls on. The tenth try is
    // forced and so accepted, which ends the inner loop.
    for (const Sequence& mouvements : sequence.MouvementsDic)
        for (int essai = 1; ; ++essai) {
            const bool accepte = GestionSequence(mouvements, essai == ESSAIS);
            co_await Attendre();
            if (accepte) break;
        }

    plateau.OnMouvementPoussoir(MouvementPoussoir::RECULE);
    // From column 3 back to a rest 1.5 behind the tray is 4.5 moves. The return runs while the
    // funnel empties below, and is awaited last.
    Tween retour = MovePoussoir(repos, float(nbMovePoussoir_) - repos).OnEnd({this, [this] {
        plateau_.OnMouvementPoussoir(MouvementPoussoir::STOP);
    }});
    constexpr int MOUVEMENTS_MAX = 50;
    // The limit keeps a ball that never reaches the exit from holding up the step; whatever is
    // still in tombees_ afterwards is sent out directly.
    for (int i = 0; i < MOUVEMENTS_MAX && entonnoir.NbBillesInside() > 0; ++i) {
        ExecuteSequenceDrop();
        co_await Attendre();
    }
    while (!tombees_.empty()) Sortir(*tombees_.begin());
    co_await retour;
}

Task<> HelpersPoussoirPyramide::Attendre() {
    co_await AsyncDelay(plateau_.tSequence + float(PauseInterSequences) / 1000);
    if (!StepByStep) co_return;
    WaitForStep = true;
    while (WaitForStep) co_await WaitForNextFrame();
}

/// Plays one part of the step, unless the funnel has no room yet for what falls.
bool HelpersPoussoirPyramide::GestionSequence(const Sequence& sequence, bool force) {
    std::vector<int> lignes;
    for (const auto& [bille, mouvements] : sequence)
        if (Objet(bille) && std::count(mouvements.begin(), mouvements.end(), HelperDropPoussoirPyramide::DROP))
            lignes.push_back(int(GetPosMouveMultiple(positions_[bille - 1], mouvements).y));
    const bool accepte = force || entonnoir.CanAddBilles(lignes);
    if (accepte) {
        DoGestionMouvementsSequence(sequence);
        MovePoussoir(float(++nbMovePoussoir_), 1);
    }
    // Told only on a change, not at each retry. PoussoirBouge starts as true because AVANCE was
    // announced before the first part.
    if (accepte != PoussoirBouge) plateau_.OnMouvementPoussoir(accepte ? MouvementPoussoir::AVANCE : MouvementPoussoir::FORCE);
    PoussoirBouge = accepte;
    // The funnel moves even when the part was refused; otherwise no room would ever appear for the
    // next try.
    if (entonnoir.NbBillesInside() > 0) ExecuteSequenceDrop();
    return accepte;
}

void HelpersPoussoirPyramide::DoGestionMouvementsSequence(const Sequence& sequence) {
    for (const auto& [bille, mouvements] : sequence) {
        SceneObject* objet = Objet(bille);
        if (!objet) continue;
        Vec2& position = positions_[bille - 1];
        for (size_t i = 0; i < mouvements.size(); ++i) {
            position = GetPosMouve(mouvements[i], position);
            if (mouvements[i] == HelperDropPoussoirPyramide::DROP) {
                // Must come before Sortir, which ignores balls that are not in this set. AddBille
                // can fail when the part was forced, and the ball then leaves at once.
                tombees_.insert(bille);
                if (!entonnoir.AddBille(int(position.y), bille)) Sortir(bille);
            } else if (mouvements[i] != 0) {
                // The moves of one ball follow each other: its third, i = 2, starts after two move
                // times.
                MoveBille(*objet, position, plateau_.decalageLigne, plateau_.tSequence).Delay(float(i) * plateau_.tSequence);
            }
        }
    }
}

// The funnel

/// A ball that enters goes slowly over the edge, then falls: one movement over several moves. SPEED is how many of them.
static std::function<float(float)> MyCustomEase(float multiplicateur) {
    // The two pieces meet at BORD. For 2 moves k is 1.8: after 70% of the time the ball has
    // covered about 39% of the way, and the rest follows in the last 30%.
    return [k = multiplicateur * 0.9f](float p) {
        constexpr float BORD = 0.7f;
        return p < BORD ? p / k : BORD / k + (1 - BORD / k) * Ease(Easing::OutSine, (p - BORD) / (1 - BORD));
    };
}

void HelpersPoussoirPyramide::ExecuteSequenceDrop() {
    BilleDropIn.clear();
    const float duree = plateau_.tSequence / float(AccelerationDrop);
    for (int i = 0; i < AccelerationDrop; ++i) DoExecuteSequenceDrop(duree, duree * float(i));
    // Balls still listed entered in the last funnel move and have no second one to join, so they
    // get a plain movement.
    for (const auto& [bille, entree] : BilleDropIn) MoveBille(*Objet(bille), entree.vers, 0, duree).Delay(entree.delai);
}

void HelpersPoussoirPyramide::DoExecuteSequenceDrop(float duree, float delai) {
    for (const auto& [bille, mouvement] : entonnoir.Pousser()) {
        if (mouvement.type == HelperDropPoussoirPyramide::DROP) continue;  // it has left already
        SceneObject& objet = *Objet(bille);
        Vec2& position = positions_[bille - 1];
        position = GetPosDrop(mouvement.type, position);
        const Vec2 vers = position + entonnoir.GetDecalageLigne(bille);
        // The entry is held back until the ball's next move, so both can be played as one. With
        // AccelerationDrop at 1 no second move comes in this call, and the entry is played
        // directly.
        if (mouvement.type == HelperDropPoussoirPyramide::IN && AccelerationDrop > 1) {
            BilleDropIn[bille] = {vers, delai};
            continue;
        }
        Tween roule;
        if (auto entree = BilleDropIn.find(bille); entree != BilleDropIn.end()) {
            roule = Tweens::Sequence({MoveBille(objet, entree->second.vers, 0, duree), MoveBille(objet, vers, 0, duree)});
            // The joined movement starts at the delay of the entry, not of the second move.
            // Erasing the entry keeps ExecuteSequenceDrop from moving the ball again.
            roule.Ease(MyCustomEase(float(AccelerationDrop))).Delay(entree->second.delai);
            BilleDropIn.erase(entree);
        } else {
            roule = MoveBille(objet, vers, 0, duree).Delay(delai);
        }
        if (mouvement.final) roule.OnEnd({this, [this, bille] { Sortir(bille); }});
    }
}

void HelpersPoussoirPyramide::Sortir(int bille) {
    // A ball can be sent out by the end of its roll and by the final clearing of the step; only
    // the first call finds it here, so OnBilleVidage is raised once.
    if (!tombees_.erase(bille)) return;
    Ref<SceneObject> objet = Objet(bille);
    objet->SetActive(false);
    plateau_.OnBilleVidage(objet);
}

// Objects

SceneObject* HelpersPoussoirPyramide::Objet(int bille) const {
    return bille > 0 && bille <= int(plateau_.billes.size()) ? plateau_.billes[bille - 1].Get() : nullptr;
}

// Here duree is in seconds, while MovePoussoir takes it in moves. The linear ease lets successive
// moves join without slowing down at each cell.
Tween HelpersPoussoirPyramide::MoveBille(SceneObject& bille, Vec2 cellule, float decalageLigne, float duree) const {
    return Tweens::MoveLocal(bille, plateau_.originBilles + Place(cellule, plateau_.tailleBille, decalageLigne), duree).Ease(Easing::Linear);
}

// Column 0 is where the pusher touches the first column; negative values lie behind it. With balls
// of size 10, column 3 is 30 beyond originPoussoir.
Tween HelpersPoussoirPyramide::MovePoussoir(float colonne, float duree) {
    const float x = plateau_.originPoussoir + colonne * plateau_.tailleBille;
    return Tweens::MoveLocalX(*plateau_.poussoir, x, duree * plateau_.tSequence).Ease(Easing::Linear);
}
