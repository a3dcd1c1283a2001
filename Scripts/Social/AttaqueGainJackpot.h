#pragma once
#include <memory>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class BoutonSprite;
class CochonCoinPusher;
class HistoAttaque;
class InterfaceAttaque;
class ItemClassement;
class Osciller;
class SocleCoffre;
class Text;

/// The show of an attack that a launch has won:
///
///     the victim that the server proposes; the player may choose a friend, or take revenge
///     down to the victim's chests: he picks one, and the server decides what is in it
///     the mascot comes down a rope and carries the chest off: gold, nothing, or a shield in the way
class AttaqueGainJackpot : public AsyncBehaviour {
    COMPONENT(AttaqueGainJackpot)
public:
    void Init();
    /// ONFIN: the chest is being carried off. ONCOMPLETE: all is over.
    Task<> Apparition(Action<> onComplete, Action<> onFin);

private:
    // Who is attacked

    void AfficherPopUpRevenge();
    void AfficherPopUpAmis();
    void OnChooseAutreJoueur(std::shared_ptr<HistoAttaque> cible);
    Task<> DisplayBtn(Ref<BoutonSprite> btn, bool active);

    // The attack

    Task<> AttaquerJoueur();
    Task<> ScrollToInterfaceAttaque();
    Task<> Emporter(Ref<SocleCoffre> choisi);
    Task<> MontrerBouclier();
    Task<> MontrerGain(int gain);
    void Fin();

    Ref<BoutonSprite> btnRevenge, btnFriends, btnAttaque;
    Ref<ItemClassement> parentUser;  ///< the victim: photo, name, flag
    Ref<InterfaceAttaque> interfaceAttaque;

    Ref<SceneObject> toMoveCochon, poulie;  ///< the mascot on the rope with what he carries; what the rope runs over
    Ref<Osciller> toBalance;                 ///< both swing on the way up
    Ref<CochonCoinPusher> cochon;
    Ref<SceneObject> coffreFerme, coffreOuvert, eclat;  ///< the stolen chest
    Ref<SceneObject> parentGoldGain;
    Ref<Text> txtGoldGain;
    Ref<SceneObject> bouclier;
    Ref<Text> txtBloqued;

    Vec2 posFinalCoffreAnim{0, -1.02f};  ///< where the chest lands
    float vitesseDescente = 9, vitesseRemonte = 5;  ///< units a second
    float jumpPower = 2, tpsjump = 0.5f;

    std::shared_ptr<HistoAttaque> infoAttaque, newJoueur;  ///< proposed; chosen instead
    Action<> onCompleteAttaque, _onFinAttaque;
};
