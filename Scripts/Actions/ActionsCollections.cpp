/*
 * Turns what the player does with chests, keys, albums and trades into server requests. Apart from
 * refusing the mole's offer, the player's actions are first tested against the local models and
 * parameters, and a failed test completes at once with its own result code. What passes goes
 * through one of the two Demander overloads, which hand over the result that the parser left in
 * FromServicesCollections, with the delivered lists where there are some. MajCollections stands
 * apart: it refreshes the collections and spaces its requests by LastMajCollections.
 */
#include "Scripts/Actions/ActionsCollections.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Models/ToServer/RequetesCollections.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"

using M = ActionsCollections;
using F = FromServicesCollections;
using Collections = ModelCollections;
using Params = ParamsCollections;
using Echange = ModelEchangeCartes;
using std::make_shared;

double M::LastMajCollections = AtLoad(LastMajCollections);

// The parser's values are read once the reply was applied.
template <class Resultat>
static void Demander(std::shared_ptr<PHP_Base> request, const Action<Resultat>& onComplete, const Resultat& resultat) {
    // The result is captured by reference, so that it is read after the reply and not when the
    // request leaves. It must therefore be a static of the parser: a local or a temporary would be
    // gone by then. The completion is copied, as the caller's own may not last that long.
    EnvoiServeur::Envoyer(std::move(request), Unowned{[onComplete, &resultat] { onComplete(resultat); }});
}
// Chosen when the completion also takes lists. They are PuzzlesLivres unless the caller names
// others, as the methods that deliver keys do, and they too are held by reference and must outlive
// the request.
template <class Resultat>
static void Demander(std::shared_ptr<PHP_Base> request, const Action<Resultat, M::Listes>& onComplete, const Resultat& resultat,
                     const M::Listes& livraison = F::PuzzlesLivres) {
    EnvoiServeur::Envoyer(std::move(request), Unowned{[onComplete, &resultat, &livraison] { onComplete(resultat, livraison); }});
}

// With a last refresh at 100 seconds, an unforced call at 159 completes without asking and one at
// 160 asks.
void M::MajCollections(const Action<>& onComplete, bool force, bool affiche) {
    constexpr double DELAI = 60;
    if (!force && !affiche && Time::SinceStart() - LastMajCollections < DELAI) return onComplete();
    EnvoiServeur::Envoyer(make_shared<PHP_Collections_Maj>(affiche), Unowned{[onComplete] {
        // Noted when the reply comes, so the delay counts from the last answer and not from the
        // last request.
        LastMajCollections = Time::SinceStart();
        onComplete();
    }});
}

// Chests, keys and albums

bool M::AchatOffreCoffre(int numOffre, const OnCompleteAchatCoffre& onComplete) {
    using enum ResultatAchatCle;
    // The comma runs the completion with empty lists and then yields false, so each refusal is a
    // single return.
    auto refuser = [&](ResultatAchatCle resultat) { return onComplete(resultat, {}), false; };
    // The number is an index into the list, tested before the cast because a negative one would
    // become a huge size_t. With 3 offers, 0 to 2 pass.
    if (numOffre < 0 || numOffre >= int(Params::liste_offres_coffre.size())) return refuser(UNKNOWN);
    const InfoOffreCle& offre = Params::liste_offres_coffre[size_t(numOffre)];
    if (!offre.IsDispo()) return refuser(OFFRE_NON_DISPO);
    if (ModelJoueur::gold < offre.prix_gold) return refuser(PAS_ASSEZ_GOLD);
    // The true returned below means only that the request left; the purchase itself may still
    // fail, which onComplete tells.
    Demander(make_shared<PHP_Collections_AchatPuzzle>(numOffre), onComplete, F::LastResultatAchatCle);
    return true;
}

bool M::UpgradeCle(int type, int modele, const OnCompleteUpgradeCle& onComplete) {
    using enum ResultatUpgradeCle;
    auto refuser = [&](ResultatUpgradeCle resultat) { return onComplete(resultat, {}), false; };
    // Types count from 0, so with 4 types the last is 3 and cannot be raised further.
    if (type + 1 == Params::nb_type_cles) return refuser(NIV_MAX);
    // Holding exactly the required number is enough.
    if (Collections::GetNbCle(type, modele) < Params::nb_cles_pour_upgrade) return refuser(PAS_ASSEZ_DE_CLE);
    Demander(make_shared<PHP_Collections_UpgradeCle>(type, modele), onComplete, F::LastResultatUpgradeCle, F::CleUpgrade);
    return true;
}

// An album must be both collectable and available; either one missing gives the same result. The
// reward is keys, hence ClesLivres in place of the default list.
void M::RecolterPuzzle(int numPuzzle, const OnCompleteRecolterPuzzle& onComplete) {
    if (!Collections::IsPuzzleCollectable(numPuzzle) || !Collections::IsPuzzleDispo(numPuzzle))
        return onComplete(ResultatRecolterPuzzle::NON_COLLECTABLE, {});
    Demander(make_shared<PHP_Collections_CollecterPuzzle>(numPuzzle), onComplete, F::LastResultatRecolterPuzzle, F::ClesLivres);
}

void M::ChangerMotifPuzzle(int numPuzzle, const OnCompleteChangerMotif& onComplete) {
    using enum ResultatChangementMotif;
    // The price is tested first, so a player who is short of tokens hears of that even when the
    // album is collectable.
    if (ModelJoueur::jetonsTotal() < Params::GetCoutChangementMotif(numPuzzle)) return onComplete(PAS_ASSEZ_JETONS);
    if (Collections::IsPuzzleCollectable(numPuzzle)) return onComplete(PUZZLE_COLLECTABLE);
    Demander(make_shared<PHP_Collections_ChangerMotifPuzzle>(numPuzzle), onComplete, F::LastResultatChangerMotifPuzzle);
}

// Trades with friends

static bool DuJoueur(const Echange& echange) { return echange.no_joueur == ModelJoueur::IDJoueur; }

// One card is offered, and the player must hold at least 2 copies of it, so that one stays in his
// album. The completion takes no lists, since nothing is delivered when a trade is created.
void M::CreerEchange(int num_puzzle, int num_carte, const ModelAmi& ami, const Action<ResultatCreerEchange>& onComplete) {
    using enum ResultatCreerEchange;
    if (!ModelJoueur::EspaceSocialDispo()) return onComplete(COMPTE_UGC_REQUIS);
    if (Collections::GetNbCartePuzzle(num_puzzle, num_carte) < 2) return onComplete(CARTE_NON_DISPO);
    auto request = make_shared<PHP_Collections_Echange_Creer>();
    request->num_puzzle = num_puzzle;
    request->num_carte = num_carte;
    request->nb = 1;
    request->no_joueur_ami = ami.no_joueur;
    request->no_base_ami = ami.no_base;
    Demander(request, onComplete, F::LastResultatCreerEchange);
}

// The status is tested before the owner: a trade that is no longer EN_COURS gives
// ECHANGE_DEJA_VALIDE whoever it belongs to.
void M::AnnulerUnEchange(const Echange& echange, const OnCompleteAnnulerUnEchange& onComplete) {
    using enum ResultatAnnulerEchange;
    if (echange.status != Echange::EN_COURS) return onComplete(ECHANGE_DEJA_VALIDE, {});
    if (!DuJoueur(echange)) return onComplete(ECHANGE_NON_DISPONIBLE, {});
    Demander(make_shared<PHP_Collections_Echange_Annuler>(echange.id), onComplete, F::LastResultatAnnulerEchange);
}

// The order of the tests decides which reason the player gets when several apply: status, owner,
// number of cards, then album.
void M::AccepterUnEchange(const Echange& echange, int num_puzzle, int num_carte, const OnCompleteAccepterUnEchange& onComplete) {
    using enum ResultatAccepterEchange;
    if (echange.status != Echange::A_REPONDRE) return onComplete(ECHANGE_DEJA_VALIDE, {});
    if (!DuJoueur(echange)) return onComplete(ECHANGE_NON_DISPONIBLE, {});
    // Unlike in CreerEchange, the last copy may be given: for a trade of 1 card, holding 1 is
    // enough.
    if (Collections::GetNbCartePuzzle(num_puzzle, num_carte) < echange.nb_cartes) return onComplete(PAS_ASSEZ_DE_CARTES, {});
    // The first of the pair is the album's number, and the card given in return must come from
    // that same album.
    if (num_puzzle != echange.GetNumPuzzle().first) return onComplete(ECHANGE_TYPE_INVALIDE, {});
    Demander(make_shared<PHP_Collections_Echange_Accepter>(echange.id, num_puzzle, num_carte), onComplete, F::LastResultatAccepterEchange);
}

void M::CollecterUnEchangeValide(const Echange& echange, const OnCompleteCollecterUnEchangeValide& onComplete) {
    using enum ResultatRecolterEchange;
    // Only an accepted trade can be collected. One collected before has its own result, and the
    // remaining statuses share ECHANGE_NON_VALIDE.
    if (echange.status != Echange::ACCEPTE)
        return onComplete(echange.status == Echange::RECOLTE ? ECHANGE_DEJA_COLLECTE : ECHANGE_NON_VALIDE, {});
    if (!DuJoueur(echange)) return onComplete(ECHANGE_NON_DISPONIBLE, {});
    Demander(make_shared<PHP_Collections_Echange_Recolter>(echange.id), onComplete, F::LastResultatRecolterEchange);
}

// A wrong status and a wrong owner give the same result here, unlike in AccepterUnEchange.
void M::RefuserUnEchangeRecu(const Echange& echange, const Action<ResultatRefuserEchange>& onComplete) {
    if (echange.status != Echange::A_REPONDRE || !DuJoueur(echange)) return onComplete(ResultatRefuserEchange::ECHANGE_NON_DISPONIBLE);
    Demander(make_shared<PHP_Collections_Echange_Refuser>(echange.id), onComplete, F::LastResultatRefuserEchange);
}

// Takes only a trade whose status is REFUSE; the cards that come back are read from PuzzlesLivres,
// the default list of Demander.
void M::CollecterUnEchangeRefuse(const Echange& echange, const OnCompleteCollecterUnEchangeRefuse& onComplete) {
    if (echange.status != Echange::REFUSE || !DuJoueur(echange))
        return onComplete(ResultatRecolterEchangeRefus::ECHANGE_NON_DISPONIBLE, {});
    Demander(make_shared<PHP_Collections_Echange_CollecterRefus>(echange.id), onComplete, F::LastResultatRecolterEchangeRefus);
}

// The mole's

void M::AccepterOffreTaupe(const ModelEchangeTaupe& echange, int numCarteEchange, const OnCompleteAccepterOffreTaupe& onComplete) {
    // A single copy is enough, so the player may give the mole his last one.
    if (Collections::GetNbCartePuzzle(echange.NumPuzzle, numCarteEchange) < 1)
        return onComplete(ResultatAccepterOffreTaupe::PAS_DE_CARTE, {});
    Demander(make_shared<PHP_Collections_Echange_TaupeOui>(echange, numCarteEchange), onComplete, F::LastResultatAccepterOffreTaupe);
}

// No local condition applies, so the request is sent in every case; the completion takes the
// result alone.
void M::RefuserOffreTaupe(const ModelEchangeTaupe& echange, const OnCompleteRefuserOffreTaupe& onComplete) {
    Demander(make_shared<PHP_Collections_Echange_TaupeNon>(echange), onComplete, F::LastResultatRefuserOffreTaupe);
}
