#pragma once
#include <vector>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"

class CoinAmis;
class CoinClassement;
class CoinPub;
class InfoJetonsTimer;
class ItemGainJetonGratuit;
class PopupsMultibonusUGCContent;
class CommunCoinGratuit;
class Text;
enum class ActionsSociales;
enum class SourceJetons;

/// The shop's space of free tokens: a menu of corners, one for each source. A corner slides in over the menu.
class EspaceJetonsGratuit : public AsyncBehaviour {
    COMPONENT(EspaceJetonsGratuit)
public:
    /// ONCLOSE: the player leaves it; ONDEPENSE: to spend tokens, since his purse is full.
    void InitEspaceJetonsGratuit(const Action<>& onClose, const Action<>& onDepense);

private:
    void DisplayMenu(bool show, bool anim);
    void CheckAccess(SourceJetons source);
    void Access(SourceJetons source);
    void Afficher(SourceJetons source);
    void Remplir(SourceJetons source);
    void OnAffiche(SourceJetons source);
    void Fermer(SourceJetons source);
    void FermerPourDepenser();

    Ref<SceneObject> parentMenu;
    Ref<InfoJetonsTimer> _infoJetonsTimer;
    Ref<Text> txtSuperJetons, txtEspaceGratuits;
    std::vector<Ref<ItemGainJetonGratuit>> entrees;  ///< by source
    std::vector<Ref<SceneObject>> coins;

    Ref<CoinPub> coinPub;
    Ref<CoinAmis> coinAmis;
    Ref<CoinClassement> coinClassement;
    Ref<CommunCoinGratuit> teteMultibonus;
    Ref<PopupsMultibonusUGCContent> listeMultibonus;

    Action<> _onClose, _onDepense;
};
