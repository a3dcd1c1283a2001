/*
 * Holds the ranking, the player's own standing in it, and the rules for liking others.
 * InfosFromServer replaces the standing and RankingFromServer the list, while MajLikesJoueur
 * corrects a single entry. A like passes local checks before a request is sent. A socket message
 * may announce a new grade, which leads to popups if it earns balls.
 */
#include "Scripts/Models/Joueur/ModelClassementMondial.h"

#include <algorithm>

#include "Scripts/Actions/ActionsRanking.h"
#include "Scripts/Models/FromServer/FromServicesClassement.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Declarations.h"

using M = ModelClassementMondial;
using X = ExtensionsDico;

std::vector<std::shared_ptr<ModelJoueurClassement>> M::Ranking;
std::vector<int> M::ListeLikes;
int M::rang, M::nb_likes, M::grade, M::GradeNEW, M::last_like, M::nb_jetons_today, M::nb_likes_jeton;
std::int64_t M::last_like_client;

PROGRAM_LOAD(ModelClassementMondial) {
    // Needed at load too: plain statics start at 0, but GradeNEW must start at -1.
    ModelClassementMondial::ResetVars();
    StaticManager::AddResetStaticAction(&ModelClassementMondial::ResetVars);
}

void M::ResetVars() {
    Ranking.clear();
    // An empty object makes every key take its default, so the starting values are written in one
    // place only.
    InfosFromServer({});
}

void M::InfosFromServer(const Json& infos) {
    rang = X::GetInt(infos, "rang");
    nb_likes = X::GetInt(infos, "nb_likes");
    grade = X::GetInt(infos, "grade");
    last_like = X::GetInt(infos, "last_like");
    nb_jetons_today = X::GetInt(infos, "nb_jetons_today");
    nb_likes_jeton = X::GetInt(infos, "nb_likes_jeton");
    ListeLikes = X::GetListInt(infos, "liste_infos_likes").value_or(std::vector<int>());
    // -1 means that no new grade waits: with grade 3, the test 3 >= -1 makes
    // GainBillePassageDeGrade return 0.
    GradeNEW = X::GetInt(infos, "grade_new", -1);
    // Multiplied in 64 bits, because present-day seconds such as 1700000000 times 1000 do not fit
    // in an int.
    last_like_client = last_like * std::int64_t(1000);
}

// The ranking

void M::RankingFromServer(const Json& ranking) {
    Ranking.clear();
    for (const Json& joueur : ranking.Items()) {
        if (joueur.IsObject()) Ranking.push_back(ModelJoueurClassement::FromDictionary(joueur));
        else if (joueur.IsList()) Ranking.push_back(ModelJoueurClassement::FromList(joueur));
    }
}

// A count of 0 or less and a negative grade mean "leave as it is", so grade 0 can be set but a
// count of 0 cannot. A player outside the loaded ranking is ignored.
void M::MajLikesJoueur(int no_joueur, int nbLikes, int mGrade) {
    auto joueur = std::find_if(Ranking.begin(), Ranking.end(), [&](const auto& j) { return j->no_joueur == no_joueur; });
    if (joueur == Ranking.end()) return;
    if (nbLikes > 0) (*joueur)->nbLikes = nbLikes;
    if (mGrade >= 0) (*joueur)->grade = mGrade;
}

std::shared_ptr<ModelJoueurClassement> M::GetMoi() { return std::make_shared<ModelJoueurClassement>(ModelAmis::InfosMoi()); }

std::shared_ptr<ModelJoueurClassement> ModelJoueurClassement::FromDictionary(const Json& dic) {
    auto joueur = std::make_shared<ModelJoueurClassement>();
    joueur->no_joueur = X::GetInt(dic, "no_joueur");
    joueur->no_base = X::GetInt(dic, "no_base");
    joueur->Rang = X::GetInt(dic, "rang");
    joueur->ugc_id = X::GetInt(dic, "ugc_id");
    joueur->ugc_pseudo = X::GetString(dic, "ugc_pseudo");
    joueur->ugc_version = X::GetInt(dic, "ugc_version");
    joueur->isoPays = X::GetString(dic, "iso_pays");
    joueur->fake_img = X::GetString(dic, "fake_img");
    joueur->fake_nom = X::GetString(dic, "fake_nom");
    joueur->nbLikes = X::GetInt(dic, "nb_likes");
    joueur->grade = X::GetInt(dic, "grade");
    joueur->genre = X::GetString(dic, "genre");
    return joueur;
}

std::shared_ptr<ModelJoueurClassement> ModelJoueurClassement::FromList(const Json& liste) {
    auto joueur = std::make_shared<ModelJoueurClassement>();
    joueur->SetInfosFromListe(liste);
    return joueur;
}

// Grades

int M::GainBillePassageDeGrade() {
    if (grade >= GradeNEW) return 0;
    // Rewards go one grade at a time: from grade 2 with GradeNEW 5, this gives the balls of grade
    // 3. A grade without parameters gives 0.
    auto info = ParamsConcours::GetInfoGrade(grade + 1);
    return info ? info->recompensePerles : 0;
}

void M::FromSocketMsg(const Json& grade_infos) {
    if (grade_infos.Items().size() < 2) return;
    grade = TypeFromServer::GetInt(grade_infos.At(0));
    GradeNEW = TypeFromServer::GetInt(grade_infos.At(1));
    // Both grades must be stored first, since the gain is computed from them.
    if (GainBillePassageDeGrade() > 0) PopupsInterActions::AffichePopupsIfPossible();
}

// Likes

int M::JetonsRestantsToday() { return ParamsConcours::max_jetons_par_jour - nb_jetons_today; }
int M::ResetDans() { return ModelJoueur::ResetFonctionsJournaliereDans(); }
// The added second means that the full waiting time has passed: a like at 1000 with a wait of 60
// makes the next one possible at 1061.
int M::NextLikeIn() { return ModelPrincipal::GetTempsRestantTo(last_like + ParamsConcours::temps_rechargement_like + 1); }

float M::NextLikeRatio() {
    const std::int64_t fin = (std::int64_t(last_like) + ParamsConcours::temps_rechargement_like + 1) * 1000;
    // Share of the wait that is over. With a like at 1000 s and a wait of 59, the end is 1060000
    // ms; at 1030000 ms the result is 1 - 30000 / 60000 = 0.5. It is not clamped and exceeds 1
    // once the end has passed.
    return 1 - float(fin - ModelPrincipal::GetTimeStampMs()) / float(fin - last_like_client);
}

bool ModelJoueurClassement::Liked() const { return std::count(M::ListeLikes.begin(), M::ListeLikes.end(), no_joueur) > 0; }

void ModelJoueurClassement::LikerLeJoueur(const Action<ResultatLikerRanking>& OnComplete) {
    using enum ResultatLikerRanking;
    // The order of the tests decides which reason is told when several apply: already liked, daily
    // limit, waiting time, then a full token balance. A failed test answers at once and sends
    // nothing.
    if (Liked()) return OnComplete(DEJA_LIKE);
    if (M::JetonsRestantsToday() < 1) return OnComplete(LIKE_INDISPONIBLE_NOMBRE);
    if (M::NextLikeIn() >= 1) return OnComplete(LIKE_INDISPONIBLE_TEMPS);
    if (ModelJoueur::jetons >= ParamsGlobal::JetonsMax) return OnComplete(JETONS_FULL);
    // The callback is copied into the closure, because the reference may no longer be valid when
    // the reply comes. The result is read only then, from the static that the ranking parser
    // holds.
    ActionsRanking::LikerUnJoueur(*this, Unowned{[OnComplete] { OnComplete(FromServicesClassement::ResultatLikerRanking); }});
}
