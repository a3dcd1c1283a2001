/*
 * Collects a reward by id or by code; both paths end in Demander, which sends the request and
 * passes RecompenseStatus on to the caller.
 */
#include "Scripts/Actions/ActionsRecompensesExternes.h"

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ToServer/RequetesJetonsGratuits.h"
#include "Scripts/Utilities/Texte.h"

using M = ActionsRecompensesExternes;

static void Demander(std::shared_ptr<PHP_Base> request, const Action<ResultatRecolteRecompense>& OnComplete) {
    // The status is read inside the completion, after the reply; read at the time of sending, it
    // would still hold an earlier value.
    EnvoiServeur::Envoyer(std::move(request), Unowned{[OnComplete] { OnComplete(FromServicesRecompenses::RecompenseStatus); }});
}

void M::RecupererRecompenseExterneID(const std::string& id_recompense, const Action<ResultatRecolteRecompense>& OnComplete) {
    auto request = std::make_shared<PHP_Recompenses_RecolterID>();
    request->id_recompense = id_recompense;
    Demander(request, OnComplete);
}

void M::RecupererRecompenseExterneCode(const std::string& code_recompense, const Action<ResultatRecolteRecompense>& OnComplete) {
    // A set LimiteRecompense refuses the code before a request is built, and OnComplete then runs
    // before this returns.
    if (ModelJoueur::LimiteRecompense) return OnComplete(ResultatRecolteRecompense::RECOMPENSE_TROP_DE_DEMANDES);
    auto request = std::make_shared<PHP_Recompenses_RecolterCode>();
    request->code_recompense = Texte::Rogner(code_recompense);
    Demander(request, OnComplete);
}
