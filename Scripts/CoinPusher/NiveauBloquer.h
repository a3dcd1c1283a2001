#pragma once
#include <string>
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Shared.h"
#include "engine/math/Vector.h"

class Animator;
class BulleParlerCochon;
class CochonCoinPusher;
class Material;
class SRMovieClip;
class SpriteRenderer;
class Text;

/// What covers a locked level: its land without colours, clouds, and how much gold is still missing. Once that is won the
/// mascot eats the padlock, tells of the level, and leaps into it.
class NiveauBloquer : public AsyncBehaviour {
    COMPONENT(NiveauBloquer)
public:
    void Bloquer(int indexNiveau);
    void Debloquer();
    void MajJauge(int index, bool anim = false);
    Task<> AnimationDeblocage(int index);

    void Created() override { Reset(); }

private:
    void Reset();  ///< locked and at rest
    void Colorer(bool verrouille);

    // The show, in the order in which it plays

    Task<> ApparitionCochon();
    Task<> MangerCadenas();
    Task<> Dire(std::string texte);
    Task<> RoulerBille();
    void ActionDecouverteNiveau(int niveau);  ///< the player says when it goes on
    Task<> AnimDecouverte(int index);
    Task<> SauterBille();

    // The locked level

    Ref<Text> txtNiv, txtCumule, txtPourcentage;
    Ref<SceneObject> trNuages, nuagesFond, parentBanderole;
    Ref<SpriteRenderer> renderJauge;
    std::vector<Ref<SpriteRenderer>> spriteToChange;
    std::vector<Shared<Material>> materials;  ///< open, locked

    // The padlock

    Ref<SpriteRenderer> cadenasOuvert;
    Ref<SceneObject> posTombeCadenas;
    Vec2 posCadenasOuvertInit{-0.05f, 1.46f};
    float offsetYCadenasOuvert = 0.5f, tpsMonteCadenas = 0.3f;
    int tourCadenas = 3;
    float tpsTourneCadenas = 0.3f, tpsTombeCadenas = 0.3f, tpsfadeCadenas = 0.15f;
    float scaleCadenasDepart = 0.21f, scaleCadenasFin = 0.1f, scaleCadenasFinY = 0.11f;

    // The mascot

    Ref<CochonCoinPusher> cochon;
    Ref<BulleParlerCochon> bulleParler;
    Ref<SceneObject> posDepart, posFinal;
    float attenteAvantBulle = 0.2f, attenteApresFlash = 0.2f;
    float scaleCochonNormal = 2.6f, scaleCochonPetit = 2, scaleCochonGrand = 2.8f, tpsScale = 0.2f;
    float tpsMoveDescend = 0.4f, delayMoveDescend = 0.4f, speedJump = 0.9f;

    // A ball of the level

    Ref<SceneObject> parentBilleMove, billeRotate, billePosFinal;
    Ref<SpriteRenderer> ombreBille;
    float tpsMoveBille = 0.5f, delayBilleDisparition = 1.5f;
    int tourBille = 4;

    // Lights, dust, and the clouds that part

    Ref<SRMovieClip> fxLumiereBleue, dropApparitionCochon, glowApparitionCochon, dropBasCochon;
    std::vector<Ref<SRMovieClip>> poussiere;
    Ref<Animator> animDeblocage;
    float attenteNuages = 1;

    bool canDecouvert = false;
};
