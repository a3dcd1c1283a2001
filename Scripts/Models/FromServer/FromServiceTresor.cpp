/*
 * Turns the replies about the treasure path and the cave into model updates and one stored result
 * per kind of request. PaseDatas picks a handler by the service number in the block. Apart from
 * Afficher, which only refreshes, a handler first looks at ModelPrincipal::LastError: when it is
 * set, LireRefus names the refusal and no collection or gift is read. Otherwise the handler
 * updates the models and then writes its own Last result. A second class at the end reads the
 * lists of winners.
 */
#include "Scripts/Models/FromServer/FromServiceTresor.h"

#include "Scripts/Caverne/ModelCadeauxGagnes.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/FromServer/Refus.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "engine/core/Statics.h"

using F = FromServiceTresor;
using X = ExtensionsDico;
using enum RetourServeur;

ResultatAvanceTresor F::LastResultatAvanceTresor = AtLoad(LastResultatAvanceTresor);
ResultatOuvertureCadeau F::LastResultatOuvertureCadeau = AtLoad(LastResultatOuvertureCadeau);
ResultatAvanceCadeau F::LastResultatAvanceCadeau = AtLoad(LastResultatAvanceCadeau);
ResultatAnnuleCadeau F::LastResultatAnnuleCadeau = AtLoad(LastResultatAnnuleCadeau);

// The reply refuses. A message that is not expected leaves the last result as it was.
template <class Resultat>
static RetourServeur LireRefus(Resultat& last, std::initializer_list<Refus<std::type_identity_t<Resultat>>> refus) {
    // Read into a local, so that the stored result is replaced only once the refusal is
    // recognised.
    Resultat resultat;
    Refus<Resultat>::Lire(resultat, refus);
    if (resultat == Resultat::UNKNOWN) return ACTION_NON_VALIDE;
    last = resultat;
    // ResultatAvanceTresor has no CAVERNE_FERMEE, so this test is compiled only for the three gift
    // results. There the code of the error becomes the new state of the cave.
    if constexpr (requires { Resultat::CAVERNE_FERMEE; })
        if (resultat == Resultat::CAVERNE_FERMEE) ModelCaverne::EtatCaverne = ModelPrincipal::LastError->code;
    // A known refusal counts as a reply well read. Callers learn that the action was refused from
    // the Last result, not from this value.
    return SUCCESS;
}

static void Cles(const Json& block) { ModelCollections::FromPHPDatas(block["data_collections"], false); }
static void Cadeau(const Json& block) {
    // Replaces a single gift. A reply without a gift object leaves the cave as it is.
    if (const Json& cadeau = block["data_cadeau"]; cadeau.IsObject()) ModelCaverne::MajCadeau(ModelCadeauCaverne::FromDictionary(cadeau));
}

// Shows the current state and has no result of its own, so it does not look at LastError.
static RetourServeur Afficher(const Json& block) {
    ModelTresor::FromPHPData(block["data_tresor"]);
    ModelJoueur::FromPHP_data_joueur(block["data_joueur"]);
    ModelCaverne::EtatCaverne = X::GetInt(block, "etat_caverne");
    ModelCaverne::FromPHPDatas(block["data_caverne"]);  // a parcel moves on
    GameController::UpdateView();
    return SUCCESS;
}

static RetourServeur Avancer(const Json& block) {
    using enum ResultatAvanceTresor;
    if (ModelPrincipal::LastError) return LireRefus(F::LastResultatAvanceTresor, {PAS_ASSEZ_DE_CLE, TYPE_CLE_INCORRECT});
    ModelTresor::FromPHPData(block["data_tresor"]);
    Cles(block);
    ModelCaverne::FromPHPDatas(block["data_caverne"]);
    // Both values mean that the step was accepted; ETAPE_TERMINEE adds that it completed the
    // stage.
    F::LastResultatAvanceTresor = X::GetIntBool(block, "etape_termine") ? ETAPE_TERMINEE : OK;
    return SUCCESS;
}

static RetourServeur DebloquerCadeau(const Json& block) {
    using enum ResultatOuvertureCadeau;
    if (ModelPrincipal::LastError)
        return LireRefus(F::LastResultatOuvertureCadeau,
                         {CAVERNE_FERMEE, CADEAU_DEJA_DEBLOQUE, POSITION_CADEAU_INVALIDE, CADEAU_DEJA_GAGNE, PAS_ASSEZ_GOLD});
    // Without "nb_gold" the player keeps the present amount: 50 stays 50 and does not drop to 0.
    ModelJoueur::gold = X::GetInt(block, "nb_gold", ModelJoueur::gold);
    ModelCaverne::FromPHPDatas(block["data_caverne"]);
    F::LastResultatOuvertureCadeau = OK;
    return SUCCESS;
}

static RetourServeur AvancerCadeau(const Json& block) {
    using enum ResultatAvanceCadeau;
    if (ModelPrincipal::LastError)
        return LireRefus(F::LastResultatAvanceCadeau,
                         {CAVERNE_FERMEE, PAS_ASSEZ_DE_CLE, POSITION_CADEAU_INVALIDE, CADEAU_DEJA_GAGNE, CADEAU_NON_DEBLOQUE});
    Cles(block);
    Cadeau(block);
    // GAGNE tells that this advance won the gift, OK that it only moved forward.
    F::LastResultatAvanceCadeau = X::GetIntBool(block, "cadeau_gagne") ? GAGNE : OK;
    return SUCCESS;
}

static RetourServeur RembourserCadeau(const Json& block) {
    using enum ResultatAnnuleCadeau;
    if (ModelPrincipal::LastError)
        return LireRefus(F::LastResultatAnnuleCadeau, {CAVERNE_FERMEE, PAS_ASSEZ_JETONS, AUCUNE_CLE_DEPENSE, POSITION_CADEAU_INVALIDE,
                                                       CADEAU_DEJA_GAGNE, CADEAU_NON_DEBLOQUE});
    // Unlike the other two gift requests, a refund also reloads the treasure data.
    ModelTresor::FromPHPData(block["data_tresor"]);
    Cles(block);
    Cadeau(block);
    F::LastResultatAnnuleCadeau = OK;
    return SUCCESS;
}

RetourServeur F::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__tresor"];
    // These numbers are the server's, and a block with any other number fails without touching a
    // model.
    switch (X::GetInt(block, "service_demande")) {
        case 1: return Afficher(block);
        case 2: return Avancer(block);
        case 3: return DebloquerCadeau(block);
        case 4: return AvancerCadeau(block);
        case 5: return RembourserCadeau(block);
        default: return ACTION_NON_VALIDE;
    }
}

RetourServeur FromServicesPreCaverne::PaseDatas(const Json& reply) {
    const Json& block = reply["CLIENT__pre_caverne"];
    // Both services use the key "gagnants", so only the service number tells which model the list
    // belongs to.
    switch (X::GetInt(block, "service_demande")) {
        case 1: ModelCarouselGagnants::FromPHPDatas(block["gagnants"]); return SUCCESS;
        case 2: ModelCadeauxGagnes::FromPHPDatas(block["gagnants"]); return SUCCESS;
        default: return ACTION_NON_VALIDE;
    }
}
