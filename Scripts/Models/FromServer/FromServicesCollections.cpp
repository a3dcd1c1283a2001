/*
 * Applies the replies about cards, keys and trades to the models, and leaves the outcome in static
 * results and delivery lists. PaseDatas finds the handler in a table by service number. Most
 * handlers follow one path: empty the delivery list they fill, let Refus read a refusal into their
 * result and stop there, else update the albums, then the trades, then the delivery. The mole's
 * offers differ, as their answer is a status number and the models are updated whatever it says. A
 * refusal is still SUCCESS for the caller.
 */
#include "Scripts/Models/FromServer/FromServicesCollections.h"

#include "Scripts/Models/FromServer/Refus.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromServicesCollections;
using X = ExtensionsDico;
using Params = ParamsCollections;
using Listes = ModelCollections::Listes;

Listes F::PuzzlesLivres = AtLoad(PuzzlesLivres), F::ClesLivres = AtLoad(ClesLivres), F::CleUpgrade = AtLoad(CleUpgrade);
ResultatAchatCle F::LastResultatAchatCle = AtLoad(LastResultatAchatCle);
ResultatUpgradeCle F::LastResultatUpgradeCle = AtLoad(LastResultatUpgradeCle);
ResultatCreerEchange F::LastResultatCreerEchange = AtLoad(LastResultatCreerEchange);
ResultatAnnulerEchange F::LastResultatAnnulerEchange = AtLoad(LastResultatAnnulerEchange);
ResultatAccepterEchange F::LastResultatAccepterEchange = AtLoad(LastResultatAccepterEchange);
ResultatRecolterEchange F::LastResultatRecolterEchange = AtLoad(LastResultatRecolterEchange);
ResultatRefuserEchange F::LastResultatRefuserEchange = AtLoad(LastResultatRefuserEchange);
ResultatRecolterEchangeRefus F::LastResultatRecolterEchangeRefus = AtLoad(LastResultatRecolterEchangeRefus);
ResultatAccepterOffreTaupe F::LastResultatAccepterOffreTaupe = AtLoad(LastResultatAccepterOffreTaupe);
ResultatRefuserOffreTaupe F::LastResultatRefuserOffreTaupe = AtLoad(LastResultatRefuserOffreTaupe);
ResultatRecolterPuzzle F::LastResultatRecolterPuzzle = AtLoad(LastResultatRecolterPuzzle);
ResultatChangementMotif F::LastResultatChangerMotifPuzzle = AtLoad(LastResultatChangerMotifPuzzle);

// What the game does not know has no place to fly to.
template <class Combien>
static Listes Livraison(const Json& json, int listes, Combien combien) {
    // The place of an inner list is its album or key type, and its entries are card or model
    // numbers. With 3 lists of 9 numbers allowed, {{0, 9}, {-1, 4}, {2}, {5}} becomes {{0}, {4},
    // {2}}. A value that is no list of lists gives an empty delivery.
    Listes livrees = X::GetListListInt(json).value_or(Listes());
    // Cut before the loop, so that combien is asked only about albums or types that exist.
    if (int(livrees.size()) > listes) livrees.resize(size_t(listes));
    // Emptied inner lists stay in place, because removing one would shift the albums or types
    // after it.
    for (int i = 0; i < int(livrees.size()); ++i)
        std::erase_if(livrees[size_t(i)], [n = combien(i)](int numero) { return numero < 0 || numero >= n; });
    return livrees;
}
static Listes Cartes(const Json& json) {
    return Livraison(json, Params::NbPuzzleTotal(), [](int) { return Params::nb_pieces_par_puzzle; });
}
// The limit differs by type here, while all albums share one number of cards.
static Listes Cles(const Json& json) { return Livraison(json, Params::nb_type_cles, &Params::GetNbModele); }

// FORLIVRAISON: cards come, and their animation needs the counts from before.
static void Albums(const Json& block, bool forLivraison) { ModelCollections::FromPHPDatas(block["data_collections"], forLivraison); }

// A plain refresh of albums and of both kinds of trades; it sets no result.
static void Maj(const Json& block) {
    Albums(block, false);
    ModelEchangeCartes::FromPHPDatas(block["data_echanges"]);
    ModelCollections::EchangesTaupesFromServer(block);
}

static void AchatCoffre(const Json& block) {
    using enum ResultatAchatCle;
    // Emptied before the refusal is read, so that a refused purchase does not show the cards of an
    // earlier delivery again.
    F::PuzzlesLivres.clear();
    // True means refused: albums, offers and gold then stay untouched.
    if (Refus<ResultatAchatCle>::Lire(F::LastResultatAchatCle, {PAS_ASSEZ_GOLD, OFFRE_NON_DISPO})) return;
    Albums(block, true);
    ModelCollections::EchangesTaupesFromServer(block);
    ModelJoueur::gold = X::GetInt(block, "nb_gold", ModelJoueur::gold);
    F::PuzzlesLivres = Cartes(block["puzzles_livres"]);
}

static void UpgradeCle(const Json& block) {
    using enum ResultatUpgradeCle;
    // The forge has its own list, so an upgrade does not disturb the keys won with an album.
    F::CleUpgrade.clear();
    if (Refus<ResultatUpgradeCle>::Lire(F::LastResultatUpgradeCle, {NIV_MAX, PAS_ASSEZ_DE_CLE})) return;
    Albums(block, false);
    F::CleUpgrade = Cles(block["cles_livrees"]);
}

// Trades with friends

static void CreerEchange(const Json& block) {
    using enum ResultatCreerEchange;
    // The pair gives the server's text for a result whose name here is different.
    if (Refus<ResultatCreerEchange>::Lire(F::LastResultatCreerEchange, {{CARTE_NON_DISPO, "CARTE_ECHANGE_NON_DISPONIBLE"},
                                                                       COMPTE_UGC_REQUIS, ECHANGE_INVALIDE, FORGE_INDISPO_AMI}))
        return;
    Albums(block, false);
    // The albums are already updated at this point. If the new trade cannot be added, the result
    // goes back to UNKNOWN, so the screen does not take it for a success.
    if (!ModelEchangeCartes::AddEchangeJoueur(block["echange"], true)) F::LastResultatCreerEchange = UNKNOWN;
}

static void AnnulerEchange(const Json& block) {
    using enum ResultatAnnulerEchange;
    if (Refus<ResultatAnnulerEchange>::Lire(F::LastResultatAnnulerEchange, {ECHANGE_NON_DISPONIBLE, ECHANGE_DEJA_VALIDE})) return;
    Albums(block, false);
    // Here the player's own trade is removed; accepting or refusing removes a friend's.
    ModelEchangeCartes::RemoveEchangeJoueur(X::GetString(block, "id_echange_annule"));
}

static void AccepterEchange(const Json& block) {
    using enum ResultatAccepterEchange;
    F::PuzzlesLivres.clear();
    if (Refus<ResultatAccepterEchange>::Lire(F::LastResultatAccepterEchange, {ECHANGE_NON_DISPONIBLE, ECHANGE_DEJA_VALIDE,
                                                                             ECHANGE_TYPE_INVALIDE, PAS_ASSEZ_DE_CARTES}))
        return;
    // Called with true as cards are arriving; cancelling a trade passes false.
    Albums(block, true);
    ModelEchangeCartes::RemoveEchangeAmi(X::GetString(block, "id_echange_accepte"));
    F::PuzzlesLivres = Cartes(block["cartes_livrees"]);
}

// Only the friend's offer disappears: the reply's albums are not read and no delivery list
// changes.
static void RefuserEchange(const Json& block) {
    using enum ResultatRefuserEchange;
    if (Refus<ResultatRefuserEchange>::Lire(F::LastResultatRefuserEchange, {ECHANGE_NON_DISPONIBLE})) return;
    ModelEchangeCartes::RemoveEchangeAmi(X::GetString(block, "id_echange_refus"));
}

// The friend's card for an accepted trade, the player's own for a refused one
static void Recolte(const Json& block) {
    // Both callers have emptied PuzzlesLivres and ruled out a refusal before they come here.
    Albums(block, true);
    ModelEchangeCartes::RemoveEchangeJoueur(X::GetString(block, "id_echange_recolte"));
    F::PuzzlesLivres = Cartes(block["cartes_livrees"]);
}

static void RecolterEchange(const Json& block) {
    using enum ResultatRecolterEchange;
    F::PuzzlesLivres.clear();
    if (!Refus<ResultatRecolterEchange>::Lire(F::LastResultatRecolterEchange,
                                              {ECHANGE_NON_DISPONIBLE, ECHANGE_NON_VALIDE, ECHANGE_DEJA_COLLECTE}))
        Recolte(block);
}

static void RecolterEchangeRefus(const Json& block) {
    using enum ResultatRecolterEchangeRefus;
    F::PuzzlesLivres.clear();
    if (!Refus<ResultatRecolterEchangeRefus>::Lire(F::LastResultatRecolterEchangeRefus, {ECHANGE_NON_DISPONIBLE})) Recolte(block);
}

// The mole answers by a number in place of an error

template <class Resultat>
static Resultat ReponseTaupe(const Json& block) {
    // Serves both mole results, which must therefore have OK, ECHANGE_INVALIDE and UNKNOWN. For
    // example -2 gives ECHANGE_INVALIDE and 5 gives UNKNOWN.
    switch (X::GetInt(block, "status")) {
        case 0: return Resultat::OK;
        case -1:
        case -2: return Resultat::ECHANGE_INVALIDE;
        default: return Resultat::UNKNOWN;
    }
}

static void AccepterTaupe(const Json& block) {
    constexpr int PAS_DE_CARTE = -3;
    Albums(block, true);
    ModelCollections::EchangesTaupesFromServer(block);
    // Tested apart from ReponseTaupe, since the result for refusing an offer has no PAS_DE_CARTE
    // and the shared template could not name it.
    F::LastResultatAccepterOffreTaupe = X::GetInt(block, "status") == PAS_DE_CARTE ? ResultatAccepterOffreTaupe::PAS_DE_CARTE
                                                                                   : ReponseTaupe<ResultatAccepterOffreTaupe>(block);
    // Needs no clearing first, because it is assigned on every path and is empty when the reply
    // brings no cards.
    F::PuzzlesLivres = Cartes(block["cartes_livrees"]);
}

static void RefuserTaupe(const Json& block) {
    Albums(block, false);
    ModelCollections::EchangesTaupesFromServer(block);
    F::LastResultatRefuserOffreTaupe = ReponseTaupe<ResultatRefuserOffreTaupe>(block);
}

// Albums

static void RecolterPuzzle(const Json& block) {
    F::ClesLivres.clear();
    // No message is listed, as any refusal ends in the same result below.
    if (Refus<ResultatRecolterPuzzle>::Lire(F::LastResultatRecolterPuzzle, {})) {
        F::LastResultatRecolterPuzzle = ResultatRecolterPuzzle::NON_COLLECTABLE;  // whatever the message says
        return;
    }
    Albums(block, false);
    F::ClesLivres = Cles(block["cles_livrees"]);
}

static void ChangerMotif(const Json& block) {
    using enum ResultatChangementMotif;
    // The text for the tokens is written with spaces, unlike the enumerator, and so has to be
    // given.
    if (!Refus<ResultatChangementMotif>::Lire(F::LastResultatChangerMotifPuzzle,
                                              {{PAS_ASSEZ_JETONS, "PAS ASSEZ DE JETONS"}, PUZZLE_COLLECTABLE}))
        Albums(block, false);
}

RetourServeur F::PaseDatas(const Json& reply) {
    // The order is part of the protocol: service 12 calls entry 11, RecolterPuzzle. A new handler
    // goes at the end, as inserting one would shift the services after it.
    static constexpr void (*SERVICES[])(const Json&) = {
        Maj,           AchatCoffre,    UpgradeCle,           CreerEchange,  AnnulerEchange, AccepterEchange, RecolterEchange,
        RefuserEchange, RecolterEchangeRefus, AccepterTaupe, RefuserTaupe, RecolterPuzzle, ChangerMotif};  // from 1
    const Json& block = reply["CLIENT__collections"];
    const int service = X::GetInt(block, "service_demande");
    // Guards the index below: 0 and 14 are both turned down.
    if (service < 1 || service > int(std::size(SERVICES))) return RetourServeur::ACTION_NON_VALIDE;
    SERVICES[service - 1](block);
    return RetourServeur::SUCCESS;
}
