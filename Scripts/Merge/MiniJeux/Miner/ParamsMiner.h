#pragma once
#include <string>
#include <vector>

#include "Scripts/Models/Params/ListeParams.h"

class SectionParams;

/// The picture of an obstacle of the claw game.
enum class NumImageLoup {
    Defaut = -1,
    Rocher_1,
    Rocher_2,
    Rocher_3,
    Champignon_petit,
    Champignon_moyen,
    Champignon_grand,
    Rocher_gros,
    Rocher_moyen,
    Rocher_petit,
    Rocher_maya_petit,
    Rocher_maya_moyen,
    Rocher_maya_gros
};

enum class ObjetsMiner {
    None,
    Taupe,
    Chauve_Souris,
    Poisson,
    Tortue,
    Bulle,
    Flotte,
    Chariot,
    Fee,
    Glace,
    Perroquet,
    MiniDragon,
    ItemBonus
};

/// The claw game's settings. Durations come in milliseconds and radii in thousandths; the getters give seconds and units.
class ParamsMiner {
public:
    // Speeds in units a second

    static constexpr float vitesseTaupe = 0.47f, vitesseChauve_Souris = 0.6f, vitesseTortue = 0.3f, vitesseFee = 0.9f,
                           vitessePerroquet = 1.8f, vitessePoisson = 0.3f, vitesseChariot = 0.6f;
    static constexpr float tpsPausePoisson = 0.5f;  ///< at each end of its path
    static float GetVitesseObjetMiner(ObjetsMiner objet);

    // The claw

    static int vitesseGrapin();
    static int superForce();  ///< its speed while the super force lasts
    static float multiplicateurVitesseSuperforce();
    static float GetRadiusAimante(int num);
    static float GetRadiusNormal(int num);
    static float GetTempsAvantAide(int nbLance);  ///< idle seconds before the hint

    // Weights

    static int GetPoids(int pos);
    static int GetPoidsObstacles(NumImageLoup image);
    static int GetPoidsObjetMiner(ObjetsMiner objet);
    static int GetPoidsGold(int image);
    static int GetPoidsDiams(int image);

    // Seconds

    static float tpsBruleKdo();
    static float tpsAttrapeGrapinCarnivore();
    static float GetDureeAttrappeChampi(int type);
    static float tpsAttaqueDragon();
    static float dureeEtourdiDragon();
    static float dureeDispraitDragon();
    static float delaiEclosionDragons();
    static float tempsEclosionDragons();
    static float tpsLanceFeu();  ///< between two fireballs of a little dragon

    static SectionParams section;
};
