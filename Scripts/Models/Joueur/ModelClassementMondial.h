#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "Scripts/Models/Joueur/ModelAmi.h"

enum class ResultatLikerRanking;

/// An entry of the worldwide ranking.
class ModelJoueurClassement : public ModelAmi {
public:
    using ModelAmi::ModelAmi;
    static std::shared_ptr<ModelJoueurClassement> FromDictionary(const Json& dic);
    static std::shared_ptr<ModelJoueurClassement> FromList(const Json& liste);

    bool Liked() const;  ///< by the player
    void LikerLeJoueur(const Action<ResultatLikerRanking>& OnComplete);
};

/// The worldwide ranking, and the player's place in it.
class ModelClassementMondial {
public:
    static std::vector<std::shared_ptr<ModelJoueurClassement>> Ranking;
    static std::shared_ptr<ModelJoueurClassement> GetMoi();

    static void InfosFromServer(const Json& infos);  ///< a missing key gives the default
    static void RankingFromServer(const Json& ranking);
    static void MajLikesJoueur(int no_joueur, int nbLikes, int mGrade);
    static void ResetVars();

    // The player

    static int rang;
    static int nb_likes;  ///< received

    static int grade;
    static int GradeNEW;  ///< above the grade while a new one waits to be shown
    static int GainBillePassageDeGrade();  ///< balls for the next grade; 0 when none is due
    static void FromSocketMsg(const Json& grade_infos);  ///< the grade before, and the new one

    // Likes that he gives, which bring tokens

    static std::vector<int> ListeLikes;  ///< whom he has liked
    static int nb_jetons_today;
    static int nb_likes_jeton;           ///< toward the next token
    static int JetonsRestantsToday();    ///< tokens that likes still give today
    static int ResetDans();              ///< seconds until the next day of the game
    static int last_like;                ///< server time
    static std::int64_t last_like_client;  ///< the same in milliseconds, as this device counted them
    static int NextLikeIn();             ///< seconds; less than 1 when the next like may be given
    static float NextLikeRatio();        ///< how far the wait for it is, from 0 to 1
};
