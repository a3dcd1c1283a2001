#pragma once
#include <memory>
#include <string>

#include "Scripts/Utilities/AsyncBehaviour.h"
#include "engine/core/Action.h"
#include "engine/math/Color.h"

class BoutonSprite;
class CouvreEcran;
class PastilleNotif;
class Text;
class TextPro_RotatingCounter2;

/// Where free tokens come from; each gives so many a day.
enum class SourceJetons { Videos, Amis, Classement, Multibonus };

/// Follows one source of free tokens. Once it gives none any more it counts down to the next day, and then asks the server.
class SuiviJetonsGratuits : public AsyncBehaviour {
    COMPONENT(SuiviJetonsGratuits)
public:
    static int Restants(SourceJetons source);  ///< tokens that it still gives today
    static void Demander(SourceJetons source, const Action<>& onComplete);

    void FrameStep() override;
    void Disabled() override;

protected:
    /// From now on TXTTPS tells the time in the text TEXTE.
    void Attendre(int texte) { texteAttente = texte; }
    void FinAttente() { texteAttente = 0; }
    virtual void NouveauJour() {}

    SourceJetons source{};
    Ref<Text> txtTps;

private:
    int texteAttente = 0;        ///< 0: nothing to wait for
    double prochaineDemande = 0;  ///< the server's new day may come later than ours
    std::unique_ptr<CouvreEcran> demande;
};

/// The head of a corner: its title, and how many tokens it still gives today or when it starts again.
class CommunCoinGratuit : public SuiviJetonsGratuits {
    COMPONENT(CommunCoinGratuit)
public:
    void Init(const std::string& titre, const Action<>& onNouveauJour);
    void Maj(bool anime);                  ///< to what the source still gives
    void SetValue(int value, bool anime);  ///< while several gains play in a row

protected:
    void NouveauJour() override;

private:
    Ref<Text> txtCoin;
    Ref<TextPro_RotatingCounter2> txTextProRotatingCounter2;
    Action<> _onNouveauJour;
};

/// A corner in the menu of the free tokens.
class ItemGainJetonGratuit : public SuiviJetonsGratuits {
    COMPONENT(ItemGainJetonGratuit)
public:
    void Init(const std::string& txtCoin, const Action<>& btnAccess);
    void MajItem();
    void MajNotif();
    const Ref<Text>& GetTextCoinGratuit() const { return txtCoinGratuit; }

protected:
    void NouveauJour() override { MajItem(); }

private:
    Ref<Text> txtCoinGratuit, txtFini;
    Ref<BoutonSprite> btnYAller;
    Ref<SceneObject> goTamponFini;  ///< done for today
    Ref<PastilleNotif> notif;
    Color colorNormal;
    Action<> actionOpen;
};
