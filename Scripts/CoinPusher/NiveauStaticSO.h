#pragma once
#include <optional>
#include <vector>

#include "Scripts/CoinPusher/Sequences/EtapeBille.h"
#include "engine/core/Action.h"
#include "engine/core/Ref.h"
#include "engine/data/Asset.h"

class BilleCoinPusher;
class InfoBulleGainsJackpot;
class InfoBulleMachine;
class MachineMultiplicateur;
class Sprite;
class TrajetBille;

/// The ball that a pillar lets go while its accumulator empties: who animates the pillar takes it and rolls it.
struct InfoVidagePilier {
    float billefrom = 0, billeto = 0;  ///< on the way
    Ref<BilleCoinPusher> bille;
    Ref<TrajetBille> trajetBille;
    Action<> trajetBilleComplete;
};

/// What the machines of the level in play hand to each other, what they share in looks, and the info bubbles: one of a
/// machine or that of the jackpot's gains is open at a time. All levels name the same one.
class NiveauStaticSO : public Asset {
    ASSET(NiveauStaticSO)
public:
    // Between machines, during a launch

    EtapeBille vidageEnAttente;  ///< of the machine that empties: distributors take their balls from it
    Ref<MachineMultiplicateur> multiplicateurEnAttente;  ///< distributors take their balls from it
    std::optional<InfoVidagePilier> InfoPilier;
    float multiplicateurVitesseVidage = 1.5f;

    void ResetNiveau();  ///< nothing is under way
    /// With ISFETE the mascot celebrates an emptying that begins, and rests when it is over.
    void SetVidageEnAttente(EtapeBille sequence, bool isFete = false);
    void SetMultiplicateurEnAttente(Ref<MachineMultiplicateur> machine) { multiplicateurEnAttente = std::move(machine); }
    std::optional<InfoVidagePilier> PrendreInfoPilier() { return std::exchange(InfoPilier, std::nullopt); }

    // Looks that all levels share. A number without one gives the first.

    Shared<Sprite> GetWinBoxCadreSortie(int index) const;  ///< by exit: money box, exit tray, jackpot, none
    Shared<Sprite> GetCanonSprite(int index) const;        ///< by CouleurCanon
    Shared<Sprite> distributeurEteint, distributeurAllume;
    Shared<Sprite> ecranEteint, ecranAllume;

    // Info bubbles

    bool canAfficheBulle = false;   ///< nothing is under way that they would disturb
    bool isBulleAfficher = false;   ///< one is open
    void EnableAfficheBulle(bool enable) { canAfficheBulle = enable; }
    void ResetStatic();             ///< a home view begins

    /// Opens it, or closes it when it is open.
    void AfficherInfoBulle(const Ref<InfoBulleMachine>& info);
    /// Closes what is open once no finger is down.
    void CacherInfoBulle();
    void BulleGainsJackpot(bool active, const Ref<InfoBulleGainsJackpot>& infoBulleGains);
    /// The next bubble that opens leads the tutorial on: ONCLICK runs when its text is there.
    void InfoBulleTuto(const Ref<InfoBulleMachine>& info, const Action<>& onClick);

private:
    void _CacherInfobulle();

    std::vector<Shared<Sprite>> winBoxCadreSortie, canonSprite;
    Ref<InfoBulleMachine> _infoBulleActu, infobulleacacher, _infoBulleTuto;
    Ref<InfoBulleGainsJackpot> _infoBulleGains, infobullejackpotacacher;
    bool bulleGainsJackpotActive = false;
    Action<> onClickTuto;
};
