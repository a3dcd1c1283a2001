#pragma once
#include <optional>
#include <string>
#include <vector>

class Json;

/// The mini-games, as the server numbers them.
enum class MiniJeuxType {
    Aucun = -1,
    Clubs,    ///< cards
    Wheel,
    Dice,
    Pinball,
    Miner,    ///< the claw
    Cash      ///< the money box's slot
};

/// The mini-game that is under way. The server drew all its outcomes in advance; the class of each game hands them out one
/// by one, keeps this state, and tells the server which steps the player took.
class ParamsMiniJeux {
public:
    static bool MinijeuEnCours() { return int(MinijeuActu) >= 0 && NiveauActu >= 0; }
    static bool Gagne() { return NbEtoileRecolte >= NbEtoileTotal - (MinijeuActu == MiniJeuxType::Dice); }  ///< squares count from 0

    static MiniJeuxType MinijeuActu;
    static int NiveauActu;
    static bool IsLastLevel;
    static int NiveauPusher;  ///< where it was won
    static int NbCoupsRestants;     ///< draws left; seconds bought, in the claw game
    static int NbEtoileRecolte;     ///< stars held; the pawn's square, on the dice board
    static int NbEtoileTotal;       ///< stars needed
    static int NbEtoilesPerteLoup;  ///< what the wolf took at the last draw, and may still be bought back

    // In tokens: more draws, and what the wolf ended

    static int CoutRachat, CoutRachatLoup;

    // Its beginning and end

    static bool FromServerDatas(const Json& datas);  ///< false for a game that cannot be played
    /// Takes up the game that a login reply brings, scrambled with the reply's id. False when none is running.
    static bool FromLogin(const std::string& crypted_datas, const std::string& xml_id);
    static bool Rachat(const Json& datas);  ///< the new state that a buy-back brings; false without one
    static void ResetMinijeuEnCours();

    // For the games

    using Actions = std::optional<std::vector<int>>;  ///< the steps taken, 1 or 0; none without a game

    static bool EncoreDesCoups() { return NbCoupsRestants > 0 && !Gagne(); }  ///< so there must be draws left
    static bool ReponseRapport(const Json& datas);  ///< the answer to a report brings no state
    static void ClesCommunes(const Json& datas);    ///< what all games have in common
    static void GagnerEtoiles(int gain);  ///< or lose them to the wolf, down to none
    static std::optional<std::string> ToText(const Actions& actions);
};
