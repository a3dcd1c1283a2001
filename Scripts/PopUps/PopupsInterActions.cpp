#include "Scripts/PopUps/PopupsInterActions.h"

#include <algorithm>
#include <vector>

#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/HistoAttaque.h"
#include "Scripts/Models/Joueur/ModelClassementMondial.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/scene/Scene.h"

CustomEvent PopupsInterActions::AffichePopupsComplete = AtLoad(AffichePopupsComplete);

static bool attaqueAffichee = AtLoad(attaqueAffichee), gradeAffiche = AtLoad(gradeAffiche);
static std::vector<std::string> ActionsBloquantes = AtLoad(ActionsBloquantes);  // the busy features

PROGRAM_LOAD(PopupsInterActions) {
    StaticManager::AddResetStaticAction([] {
        attaqueAffichee = gradeAffiche = false;
        ActionsBloquantes.clear();
        PopupsInterActions::AffichePopupsComplete.RemoveAllListeners();
    });
}

void PopupsInterActions::PreventInterruptions(const std::string& name) {
    if (std::find(ActionsBloquantes.begin(), ActionsBloquantes.end(), name) == ActionsBloquantes.end()) ActionsBloquantes.push_back(name);
}

void PopupsInterActions::StopPreventInterruptions(const std::string& name, bool showPopupIfNeeded) {
    std::erase(ActionsBloquantes, name);
    if (showPopupIfNeeded) AffichePopupsIfPossible();
}

bool PopupsInterActions::CanShowRewards() { return ActionsBloquantes.empty(); }

// One may also have been refused, or gone with a change of view, and then tells nobody.
static bool AttaqueAffichee() { return attaqueAffichee && PopupManager::Contient(typePopUps::AttaqueRecue); }
static bool GradeAffiche() { return gradeAffiche && PopupManager::Contient(typePopUps::PassageDeGrade); }

// After a restart the server tells again of one whose acknowledgement it never got, and which still waits here.
static bool Attend(const HistoAttaque& attaque) {
    return PopupManager::Contient([&](const AbsPopupData& data) {
        const auto* autre = dynamic_cast<const Data_AttaqueRecue*>(&data);
        return autre && autre->Attaque->no_joueur == attaque.no_joueur && autre->Attaque->heure == attaque.heure;
    });
}

// Shows what is due; false when an attack stands before the rest. ENCORE is the pass that follows each pop-up.
static bool Afficher(const Action<>& encore) {
    if (ModelHistoAttaque::HasNotif()) {
        auto data = std::make_shared<Data_AttaqueRecue>(ModelHistoAttaque::GetNextNotification());
        ActionsPusher::ValiderAttaqueRecue(data->Attaque, Unowned{[] {
            const Ref<Abs_PopUp> popup = PopupManager::PopupActu();  // one that is being read shows the loss as it closes
            if (!popup || popup->Datas->type != typePopUps::AttaqueRecue || !popup->AttendReponse()) PopupsInterActions::MontrerPertes();
        }});
        if (Attend(*data->Attaque)) return Afficher(encore);
        data->OnClose = Unowned{[encore] {
            attaqueAffichee = false;
            encore();
        }};
        attaqueAffichee = true;
        PopupManager::AffichePopup(data);
        return false;
    }
    int grade = ModelClassementMondial::grade, gain = ModelClassementMondial::GainBillePassageDeGrade();
    if (gain > 0 && !GradeAffiche()) {
        auto data = std::make_shared<Data_PassageDeGrade>(grade, grade + 1, gain);
        data->OnClosed = Unowned{[encore] {
            gradeAffiche = false;
            encore();
        }};
        gradeAffiche = true;
        PopupManager::AffichePopup(data);
    }
    int attente = ModelPrincipal::GetTempsPasseFrom(ModelPrincipal::HeureMessagesCRMNonLus);
    if (ModelPrincipal::NbMessagesCRMNonLus >= 1 && attente > ModelPrincipal::DelaiForceLectureMessage &&
        !PopupManager::Contient(typePopUps::ForceAccesCRM))
        PopupManager::AffichePopup(typePopUps::ForceAccesCRM);
    return true;
}

// Without the home view no counter shows, and it would climb from nothing there.
void PopupsInterActions::MontrerPertes() {
    ConsommableCommun::UpdateStaticTextGold(GameController::CurVue().As<Vue_CoinPusher>() ? ModelJoueur::gold : -1);
    CompteurBouclier::_UpdateBoucliers(-1);
}

void PopupsInterActions::AffichePopupsIfPossible() {
    if (!CanShowRewards() || AttaqueAffichee() || !GameController::FirstViewReady) return;
    if (!Scene::FindFirst<PopupManager>()) return;  // the program ends, and gives back what held them
    if (!Afficher(&AffichePopupsIfPossible)) return;
    std::exchange(AffichePopupsComplete, {}).Invoke();
}

void PopupsInterActions::AffichePopupsAuLogin() {
    if (!AttaqueAffichee() && GameController::FirstViewReady) Afficher(&AffichePopupsAuLogin);
}
