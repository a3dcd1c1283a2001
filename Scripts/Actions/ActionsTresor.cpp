/*
 * Spends keys and gold on the treasure path and on the cave's gifts. Each of these operations
 * first works out a refusal from the local models, then lets Demander either report it or send the
 * request. The functions for gifts test the cave, then whether the gift exists, then its state
 * and, where something is paid, what the player holds; the first obstacle in that order is the one
 * reported. The two display requests skip these checks.
 */
#include "Scripts/Actions/ActionsTresor.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ToServer/RequetesTresor.h"

using M = ActionsTresor;
using F = FromServiceTresor;
using std::make_shared;

void ActionsCaverne::AfficheCaverne(const Action<>& onComplete) { EnvoiServeur::Envoyer(make_shared<PHP_Caverne_Affiche>(), onComplete); }
void M::MajTresor(const Action<>& onComplete) { EnvoiServeur::Envoyer(make_shared<PHP_Tresor_affiche>(), onComplete); }

// Refuses at once, or asks the server, whose answer the parser left in REPONSE.
template <class Resultat>
static bool Demander(Resultat refus, std::shared_ptr<PHP_Base> request, const Action<Resultat>& onComplete, const Resultat& reponse) {
    // A refusal completes before this returns, and the comma expression then yields false:
    // PAS_ASSEZ_DE_CLE goes straight to onComplete and nothing is sent.
    if (refus != Resultat::OK) return onComplete(refus), false;
    // Captured by reference, reponse shows the completion what the reply left there. It must
    // therefore outlive this call, as the static results of FromServiceTresor do.
    EnvoiServeur::Envoyer(std::move(request), Unowned{[onComplete, &reponse] { onComplete(reponse); }});
    return true;
}

void M::UtiliserCleEtapeTresor(int typeCle, int modeleCle, int nbCle, const Action<ResultatAvanceTresor>& onComplete) {
    using enum ResultatAvanceTresor;
    // Holding 3 keys and spending 5 gives PAS_ASSEZ_DE_CLE, while holding exactly 5 passes. A
    // wrong type is reported before the count is looked at.
    const auto refus = typeCle != ModelTresor::type_cle_objectif                        ? TYPE_CLE_INCORRECT
                       : ModelCollections::GetNbCle(typeCle, modeleCle) < nbCle ? PAS_ASSEZ_DE_CLE
                                                                                        : OK;
    Demander(refus, make_shared<PHP_Tresor_avance>(ClesDepensees{nbCle, typeCle, modeleCle}), onComplete, F::LastResultatAvanceTresor);
}

static ResultatOuvertureCadeau RefusOuverture(int position) {
    using enum ResultatOuvertureCadeau;
    if (ModelCaverne::EtatCaverne != 0) return CAVERNE_FERMEE;
    const auto cadeau = ModelCaverne::GetCadeau(position);
    // The gift must be found before its fields are read below.
    if (!cadeau) return POSITION_CADEAU_INVALIDE;
    if (cadeau->CadeauEnCours) return CADEAU_DEJA_DEBLOQUE;
    if (cadeau->CadeauGagne) return CADEAU_DEJA_GAGNE;
    // Gold equal to the cost is enough.
    return ModelJoueur::gold < cadeau->coutDeblocage() ? PAS_ASSEZ_GOLD : OK;
}

static ResultatAvanceCadeau RefusAvance(int position, int typeCle, int modeleCle, int nbCle) {
    using enum ResultatAvanceCadeau;
    if (ModelCaverne::EtatCaverne != 0) return CAVERNE_FERMEE;
    const auto cadeau = ModelCaverne::GetCadeau(position);
    if (!cadeau) return POSITION_CADEAU_INVALIDE;
    if (cadeau->CadeauGagne) return CADEAU_DEJA_GAGNE;
    if (!cadeau->CadeauEnCours) return CADEAU_NON_DEBLOQUE;
    // Keys must be of the type that the gift's current step asks for, however many the player
    // holds.
    if (typeCle != cadeau->EtapeActuType) return MAUVAIS_TYPE_DE_CLE;
    return ModelCollections::GetNbCle(typeCle, modeleCle) < nbCle ? PAS_ASSEZ_DE_CLE : OK;
}

static ResultatAnnuleCadeau RefusRemboursement(int position) {
    using enum ResultatAnnuleCadeau;
    if (ModelCaverne::EtatCaverne != 0) return CAVERNE_FERMEE;
    const auto cadeau = ModelCaverne::GetCadeau(position);
    if (!cadeau) return POSITION_CADEAU_INVALIDE;
    if (!cadeau->CadeauEnCours) return CADEAU_NON_DEBLOQUE;
    if (cadeau->CadeauGagne) return CADEAU_DEJA_GAGNE;
    return cadeau->Remboursable ? OK : AUCUNE_CLE_DEPENSE;
}

bool M::OuvertureCadeau(int position, const Action<ResultatOuvertureCadeau>& onComplete) {
    // The request object is built even when a refusal keeps it from being sent, since arguments
    // are evaluated before the call.
    return Demander(RefusOuverture(position), make_shared<PHP_Tresor_DebloquerCadeau>(position), onComplete,
                    F::LastResultatOuvertureCadeau);
}

bool M::UtiliserCleCadeau(int position, int typeCle, int modeleCle, int nbCle, const Action<ResultatAvanceCadeau>& onComplete) {
    return Demander(RefusAvance(position, typeCle, modeleCle, nbCle),
                    make_shared<PHP_Tresor_AvanceCadeau>(position, ClesDepensees{nbCle, typeCle, modeleCle}), onComplete,
                    F::LastResultatAvanceCadeau);
}

void M::RembourserCadeau(int position, const Action<ResultatAnnuleCadeau>& onComplete) {
    Demander(RefusRemboursement(position), make_shared<PHP_Tresor_RembourserCadeau>(position), onComplete, F::LastResultatAnnuleCadeau);
}
