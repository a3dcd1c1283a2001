#pragma once
#include <span>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/math/Color.h"

class SpriteRenderer;
class TrajetBille;

/// The three arrows at one place of a pipe: a ball's wave, the casino's chase or the idle wave runs over them. The last
/// one to begin wins.
class FlechesTuyau : public AsyncBehaviour {
    COMPONENT(FlechesTuyau)
public:
    void ResetFleches();
    Task<> AnimFlecheBille2();             ///< once
    Task<> AnimFlecheBilleCasino();        ///< until something else is asked for
    Task<> AnimFlecheIddle(float delay);   ///< once
    Task<> AnimFlecheIddle2(float delay);  ///< again and again, until a ball comes; not used yet

    void PlacerFleches();  ///< along the pipe, from offsetDebut on
    Ref<TrajetBille> trajet;
    float offsetDebut = 0.1f;  ///< distance on the pipe

    void Created() override;

private:
    using Etapes = std::span<const std::array<int, 3>>;  ///< how bright each arrow is, step by step
    Task<bool> Jouer(Etapes etapes, Color couleur, float duree);  ///< false when something else has begun
    void Peindre(int fleche, const Color& couleur, float alpha);

    std::vector<Ref<SpriteRenderer>> fleches;
    Color colorIddle, colorBillePasse;
    float offset = 0.1f;  ///< from one arrow to the next
    float tpsEntreFleches = 0.2f, tpsEntreFlechesIddle = 0.6f;
    float tpsAttenteBoucle = 8;
    float alphaReset = 0.2f;
    CancelSource tokenSource;
    bool etatIddle = false;
};

/// The arrows of all pipes that leave one machine.
class AnimationFlechesTuyau : public AsyncBehaviour {
    COMPONENT(AnimationFlechesTuyau)
public:
    Task<> AnimationFlechesIddle();                ///< ends with the last of them
    void AnimationFlechesSortie(int indexSortie);  ///< a ball runs through that pipe
    void ResetFleches();

    std::vector<Ref<FlechesTuyau>> flechesSortie;  ///< by exit; some have none
};
