#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Action.h"

enum class CommonSFX : int;

/// The kinds of pop-ups; the template of one is "Popups/Popup" and its name.
enum class typePopUps {
    ProfilUGC = 1,
    Login = 2,
    OffresCoffre = 3,
    MiniJeuPerduChoix = 5,
    TitreTexteBouton,
    ForceAccesCRM,
    Messagerie,
    Settings,
    DepenseJetons,
    ProfilJoueur,
    DeviensVIP,
    SignalerJoueur,
    Langue,
    DebloquerCadeau,
    SupprimerAmi,
    InfoBoutique,
    InfoCadeau,
    RevengeAttaque,
    AmisAttaque,
    InfoRanking,
    SelectionCadeau,
    Disclaimer,
    SelectionPays,
    CodeRecompense,
    RecompenseRecue,
    AttaqueRecue,
    PassageDeGrade,
    Instantane,
    InfoRankingAlt,
    Reglements
};

/// What a pop-up shows and whom it tells. The queue and the pop-up share it, and it may be shown again.
struct AbsPopupData {
    explicit AbsPopupData(typePopUps type) : type(type) {}
    virtual ~AbsPopupData() = default;

    typePopUps type;
    std::optional<bool> CloseWithOverlay, FullScreenPopup;  ///< in place of what the pop-up's template says
    bool AfficherOnInit = true;                             ///< false: the pop-up shows itself later
    std::string Titre;
    bool PersisteAuLoading = false;  ///< still waits after a change of view
    Action<> OnClickBouton1, OnClickBouton2;
    Action<> OnClose;   ///< once, when it starts to close
    Action<> OnClosed;  ///< once, when it is gone
    bool OnTopOfAll = false;
    bool ForceAffichage = false;  ///< shows also while pop-ups are held back, and closes one in its way
    CommonSFX SFXAffichagePopup = CommonSFX(-2);  ///< -2: the pop-up's own
    bool CheckBool = false;
};
using PopupData = std::shared_ptr<AbsPopupData>;

// Records of one kind

class HistoAttaque;

struct Data_AttaqueRecue : AbsPopupData {
    explicit Data_AttaqueRecue(std::shared_ptr<HistoAttaque> attaque)
        : AbsPopupData(typePopUps::AttaqueRecue), Attaque(std::move(attaque)) {}
    std::shared_ptr<HistoAttaque> Attaque;
};

struct Data_PassageDeGrade : AbsPopupData {
    Data_PassageDeGrade(int avant, int apres, int gain)
        : AbsPopupData(typePopUps::PassageDeGrade), GradeAvant(avant), GradeApres(apres), GainBilles(gain) {
        AfficherOnInit = false;
    }
    int GradeAvant, GradeApres, GainBilles;
};
