#pragma once
#include <string>
#include <string_view>

#include "Scripts/Merge/MiniJeux/ParamsMiniJeux.h"
#include "Scripts/Utilities/Json.h"

/// A mini-game that a player won, as the server keeps it. All outcomes are drawn when it begins; later the client tells
/// which steps it took, and what they gave is counted here.
class MiniJeu {
public:
    static constexpr int DERNIER_NIVEAU = 9;

    /// PARAMS: the game's parameter sections. NIVEAU: of the mini-game; NIVPUSHER: where it was won. FIN: how its draws end,
    /// "gagne", "loup" for a wolf on the way, or "perdu"; left to chance otherwise.
    static MiniJeu Tirer(MiniJeuxType jeu, int niveau, int nivPusher, const Json& params, const std::string& fin = {});
    explicit MiniJeu(Json etat) : etat_(std::move(etat)) {}  ///< as it was kept; null for no game

    /// What is left of it: for the client that begins or takes it up again, and for the players' file.
    const Json& Etat() const { return etat_; }
    MiniJeuxType Jeu() const;
    bool Gagne() const;

    struct Gains {
        int gold = 0, jetons = 0, boucliers = 0;
    };
    /// The steps that the client took, told from the game's beginning. Only new ones count, and only what was drawn.
    Gains Avancer(const std::string& liste_tirages);
    Gains Tout() const;  ///< of the money box's slot, which tells no steps

    // Bought for tokens: the price, and how many draws came; none when there is nothing to buy

    int Prix(bool loup) const { return Nombre(loup ? "cout_rachat_loup" : "cout_rachat"); }
    int Racheter();
    int RacheterLoup();  ///< what the wolf took comes back

private:
    int Nombre(std::string_view key) const;
    void Poser(std::string_view key, int value) { etat_.Set(key, value); }
    void Ajouter(std::string_view key, int more) { Poser(key, Nombre(key) + more); }
    void GagnerEtoiles(int gain);
    void TirerCoups(int nombre, const std::string& fin = {});  ///< in place of those that are left

    bool JetonEnChemin(const std::vector<int>& steps) const;
    void Pas(int pas, Gains& gains);
    Gains AvancerPince(const std::string& log);

    Json etat_;
};

struct Joueur;
class Monde;

/// Begins the mini-game that a launch won, at the level that the player has reached in it. The reply carries what this
/// gives as "minijeu".
Json CommencerMiniJeu(Monde& monde, Joueur& joueur, MiniJeuxType jeu, int nivPusher);
