/*
 * Declares the effects of the bubble game as one more family of sounds, and beside it a countdown
 * with a start and a stop of its own. A member's value picks the effect within the family, and its
 * name is that of the clip. The countdown is no member of the enumeration and is reached only
 * through the two static methods.
 */
#pragma once
#include "Scripts/Audio/SFXManager.h"
#include "engine/core/Task.h"

/// The bubble game's effects. It is no part of this game, and its sounds are not there: until they are, all is silent.
enum class VraskSFX {
    None = -1,
    // Values count up from 0 and serve the family as an index. A new member may stand anywhere, as
    // long as no value set by hand leaves a gap, and its name must be that of its sound.
    ExplosionSTD, ExplosionBombe, ExplosionFusee, ClicErreur, Compliment1, Compliment2, Compliment3, Eclair,
    RemplirObjectif, ExpulsionTortue, Fusion, Combos, Gagner, Perdu, ObjectifAtteint, ProchainReward, CashMode,
    DestructionBiere, RepandreBiere, ExplosionEtoile, DestructionCoquillage, DestructionCaisse, DestructionPierre,
    DestructionPrison, Splash, OuvertureSerrure, DestructionDynamite, CashModeRebours, CashModeGainCochon,
    CashModeBombeTombe, CashModeReboursGo, AssomePoulpe, AfficheFumee, DisparitionFumee, TortueYahou, PoissonYahou,
    RajoutCoups, CrabeMarche, CrabeMange, CrabeExpulser, CashModeRecolte, ExpulsionEnnemi1, ExpulsionEnnemi2,
    ExpulsionEnnemi3, ExpulsionEnnemi4, ExpulserPoulpe, EclairSorcier, MortPoisson, CanonVrask, DoubleBombe,
    CanonMegaCouleur, ExplosionMegaCouleur, Laugh1, RecuperePoissonSplash, FusilChasseur, RemplirBiere, EclairCouleur,
    MecheCanon, DestructionChoppe, FissurePierre, CannibalMange, AfficheChapitre, SorcierCharge, SorcierAttaque,
    CashModePopUpGain, NouveauNivSecure, LancerCaisses, AfficherPrison, CanibaleMarche, CanibaleMarche2, CanibaleMort,
    MortSorcierShaman, LancerDynamite, LancerChoppe, RecuperePoisson, ExpulsionCochon, ObjectifDansObjectif,
    CureChangeCrabe, CureDonneCoup, SireneLanceCoquillage, IvrogneBoit, OfficierBoit, LanceurCrabeLance, PapaPoulpeMort,
    SireneMort, RobinsonLance, RobinsonGuitareShort1, RobinsonGuitareShort2, RobinsonGuitareShort3, RobinsonGuitareShort4,
    CasseBouteille1, CasseBouteille2, CasseBouteille3, PoseidonCri, ApparitionPoisson, PoulpeDepli,
};
class SFXVraskManager : public SFXFamille<VraskSFX> {
public:
    static void LancerCompteARebours(float offset);    ///< from this second on; not used yet
    static Task<> ArreterCompteARebours(int delayms);  ///< not used yet
};
