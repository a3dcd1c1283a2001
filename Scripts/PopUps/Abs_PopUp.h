#pragma once
#include <vector>

#include "Scripts/Audio/SFXManager.h"
#include "Scripts/PopUps/AbsPopupData.h"
#include "Scripts/Utilities/AsyncBehaviour.h"

class BoutonSprite;
class CochonCoinPusher;
class CouvreEcran;
enum class AnimeCochon;

/// A pop-up of the queue: the root component of a template "Popups/Popup…". Its content slides in from the right and
/// leaves to the left; then the queue destroys it. A kind of its own overrides InitialiserPopup:
///
///     bool PopUpExemple::InitialiserPopup() {
///         PreparerBouton(Oui, {this, &PopUpExemple::CloseMe});
///         return Abs_PopUp::InitialiserPopup();
///     }
class Abs_PopUp : public AsyncBehaviour {
    COMPONENT(Abs_PopUp)
public:
    PopupData Datas;
    Ref<SceneObject> ParentPopUp;  ///< what moves and scales
    bool CloseWithOverlay = false;  ///< a tap beside it closes it
    bool FullScreenPopup = false;   ///< no dark curtain behind it; the view below is hidden
    bool LibreDuTuto = true;        ///< its buttons work also while a tutorial forces one below it
    CommonSFX sfxApparition = CommonSFX::ApparitionPopup;

    // In the order in which they are called

    bool AfficherLePopup();               ///< false when it has no record, or not the one that it needs
    virtual bool InitialiserPopup();      ///< takes the record over and, as a rule, shows itself
    void DoAfficherPopup();
    virtual void PopupOK();               ///< it has slid in: its buttons grow
    virtual void CloseMe();               ///< slides out; only once it is initialised
    virtual void PopupClosed();           ///< it has slid out

    // While it shows

    virtual void GestionScale();          ///< fits it to the screen
    virtual void UpdatePopup() {}         ///< the models have changed
    bool AttendReponse() const { return isInit && !seFerme && !aRepondu && !demande; }  ///< its player has not ended it yet
    /// Something else takes its place. One that COMES BACK has not ended: it tells nobody yet.
    void Interrompre(bool comesBack);
    bool SeFerme() const { return seFerme; }
    bool isShown() const;
    bool IsActive() const { return isActive; }

    void Created() override;
    void Started() override { GestionScale(); }
    void Destroyed() override { demande = {}; }

protected:
    /// SCALEMAX: the largest scale that it takes on a wide screen; 0: it never scales.
    explicit Abs_PopUp(float scaleMax = 0) : scaleMax(scaleMax) {}

    // What slides in and out, for a kind that does so itself

    void ActiveParent();
    void DesactiveParent();  ///< back off the screen

    /// A button that grows once the pop-up stands and shrinks when it closes.
    void PreparerBouton(Ref<BoutonSprite> bouton, const Action<>& onClick, float scale = 0.96f, float duree = 0.35f);

    /// Its close button: BAISSE below the top of the screen that may be used. For pop-ups as high as the screen.
    void PlacerFermeture(Ref<BoutonSprite> bouton, float baisse = 0.5f);

    /// What the mascot does from the moment the pop-up shows.
    void PreparerCochon(Ref<CochonCoinPusher> cochon, AnimeCochon anime);

    /// It asks the server. Until the answer, or its own end, the screen takes no touch and nothing else closes it.
    void Demander(const std::string& overlay);
    void FinDemande() { demande.reset(); }

    static constexpr float sizeBase = 5.1f;  ///< the width for which pop-ups are drawn
    float scaleMax;
    bool isInit = false;  ///< the record is taken over
    bool aRepondu = false;  ///< its player has chosen, and it closes by itself: nothing else may close it before
    Action<> OnClose, OnClosed;
    Action<> OnAffichePopup;  ///< for a kind of its own: its content has become active

private:
    Task<> PopupApparitionOK();

    struct Bouton {
        Ref<BoutonSprite> bouton;
        float scale, duree;
    };
    std::vector<Bouton> boutons;
    bool isActive = false, seFerme = false;
    std::shared_ptr<CouvreEcran> demande;
};
