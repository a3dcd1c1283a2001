#pragma once
#include <string>
#include <vector>

#include "Scripts/CoinPusher/AnimeCochon.h"
#include "Scripts/Effets/Bonus/GainBonusSymboles.h"

class Animator;
class MoveAroundCenter;
class SRMovieClip;
class Text;

/// A mini-game: cards with its picture take the symbols' places, leap up and form a row; then its clip announces it with
/// an emblem and a call. All of it stays until the game begins, unless its clip takes it up again.
class GainBonusMerge : public GainBonusSymboles {
    COMPONENT(GainBonusMerge)
public:
    Task<> PlayAnimation() override;

    // For clips

    void Flash();
    Task<> AnimationRecolte();  ///< all has been taken up: a puff, and light
    void FadeRarete();          ///< the call goes, and the mascot's double
    Task<> Fade();              ///< the rest fades away

    void Created() override;

private:
    Task<> AnimerCochon();     ///< his reaction
    Task<> Lancer(int index);  ///< the card of that reel

    std::vector<Vec3> posInitItems{{-1.779948f, -2.98f}, {-1.379948f, -2.98f}, {-0.979948f, -2.98f}};  ///< on the reels
    std::vector<Ref<SceneObject>> cartesItem;       ///< by reel
    std::vector<Ref<MoveAroundCenter>> moveCartes;  ///< theirs
    float posXCartesX3 = 1.67f;                     ///< from one to the next
    int texteRarete = 0;
    Ref<Text> textRarete;                           ///< the call
    Ref<Animator> animator;
    std::string annonce = "foudre";                 ///< its state
    std::vector<AnimeCochon> animesCochon{AnimeCochon::Iddle};  ///< a second one begins when the first has ended
    float attendCochon = 0;                         ///< seconds into the announcement
    Ref<SRMovieClip> eclatCochon;                   ///< around him, when he begins
    Ref<SRMovieClip> glowAnimRecolte, fumeeRecolte; ///< there may be no puff
    float attendLueur = 0.25f;                      ///< from the puff to the light
    Ref<SceneObject> eclairs;
    bool finAnimCarte = false;
};
