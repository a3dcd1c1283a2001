#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Ref.h"
#include "engine/core/Shared.h"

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
    /// Only its player ends it. Whatever else closes it or empties the queue, it comes back, and its end is told once.
    bool Indispensable = false;
    bool PersisteAuLoading = false;  ///< still waits after a change of view and, when indispensable, after a restart
    int Joueur = 0;                  ///< for whom it was queued
    virtual void Revenir() {}        ///< it was closed before its player ended it, and will show again
    Action<> OnClickBouton1, OnClickBouton2;
    Action<> OnClose;   ///< once, when it starts to close
    Action<> OnClosed;  ///< once, when it is gone
    bool OnTopOfAll = false;
    bool ForceAffichage = false;  ///< closes one in its way; shows also while pop-ups are held back, unless it persists
    CommonSFX SFXAffichagePopup = CommonSFX(-2);  ///< -2: the pop-up's own
    bool CheckBool = false;
};
using PopupData = std::shared_ptr<AbsPopupData>;

// The records of the kinds that need more than that

class HistoAttaque;
class ModelAmi;
struct ModelCadeauCaverne;
struct OffreInstantBille;
struct OffreJetonEnBille;
struct OffreMedaillesEnBilles;
struct RecompenseExterne;
class SceneObject;

/// A record of the kind KIND without other values.
template <typePopUps KIND>
struct DataDe : AbsPopupData {
    DataDe() : AbsPopupData(KIND) {}
};

// Players

struct Data_ProfilUGC : DataDe<typePopUps::ProfilUGC> {
    struct Brouillon;
    std::shared_ptr<Brouillon> brouillon;  ///< what its player has changed and not saved yet
};
struct Data_Messagerie : DataDe<typePopUps::Messagerie> {};

struct Data_ProfilJoueur : DataDe<typePopUps::ProfilJoueur> {
    Data_ProfilJoueur(std::shared_ptr<ModelAmi> modeleAmi, const Action<>& onClose) : _modele(std::move(modeleAmi)) { OnClose = onClose; }
    std::shared_ptr<ModelAmi> _modele;
};

struct Data_SignalerJoueur : DataDe<typePopUps::SignalerJoueur> {
    Data_SignalerJoueur(std::shared_ptr<ModelAmi> modeleAmi, const Action<>& onAnnuler) : _modele(std::move(modeleAmi)) {
        OnClickBouton1 = onAnnuler;
    }
    std::shared_ptr<ModelAmi> _modele;
};

struct Data_SupprimerAmi : DataDe<typePopUps::SupprimerAmi> {
    explicit Data_SupprimerAmi(std::shared_ptr<ModelAmi> modele) : _modele(std::move(modele)) {}
    std::shared_ptr<ModelAmi> _modele;
};

// Attacks and grades

struct Data_AttaqueRecue : DataDe<typePopUps::AttaqueRecue> {
    explicit Data_AttaqueRecue(std::shared_ptr<HistoAttaque> attaque) : Attaque(std::move(attaque)) {
        Indispensable = PersisteAuLoading = true;
    }
    std::shared_ptr<HistoAttaque> Attaque;
};

struct Data_RevengeAttaque : DataDe<typePopUps::RevengeAttaque> {
    explicit Data_RevengeAttaque(const Action<std::shared_ptr<HistoAttaque>>& onRevenge) : _onRevenge(onRevenge) {}
    Action<std::shared_ptr<HistoAttaque>> _onRevenge;
};

struct Data_AmisAttaque : DataDe<typePopUps::AmisAttaque> {
    explicit Data_AmisAttaque(const Action<std::shared_ptr<HistoAttaque>>& onChooseAmi) : _onChooseAmi(onChooseAmi) {}
    Action<std::shared_ptr<HistoAttaque>> _onChooseAmi;
};

struct Data_PassageDeGrade : DataDe<typePopUps::PassageDeGrade> {
    Data_PassageDeGrade(int avant, int apres, int gain) : GradeAvant(avant), GradeApres(apres), GainBilles(gain) {
        AfficherOnInit = false;
        Indispensable = true;  // the server tells of it again after a change of view
    }
    void Revenir() override { AfficherOnInit = true; }  // without the show
    int GradeAvant, GradeApres, GainBilles;
};

// Mini-games, the shop and gifts

struct Data_MiniJeuPerduChoix : DataDe<typePopUps::MiniJeuPerduChoix> {
    Data_MiniJeuPerduChoix(const Action<>& continuer, const Action<>& abandonner, bool isRachat, int gainEtoilePerdu, bool jouerAnimDebut)
        : _gainEtoilePerdu(gainEtoilePerdu), _jouerAnimDebut(jouerAnimDebut) {
        OnClickBouton1 = continuer, OnClickBouton2 = abandonner, CheckBool = isRachat;
        Indispensable = true;  // the game waits; it asks again itself when it is taken up
    }
    void Revenir() override { _jouerAnimDebut = false; }
    int _gainEtoilePerdu;
    bool _jouerAnimDebut;
};

struct Data_DeviensVIP : DataDe<typePopUps::DeviensVIP> {
    using GainJeton = Action<int, Ref<SceneObject>, Action<>, int>;  ///< count, where from, then, the new amount
    Data_DeviensVIP(bool isPusher, const GainJeton& onAnimationGainJeton)
        : _onAnimationGainJeton(onAnimationGainJeton), _isPusher(isPusher) {}
    GainJeton _onAnimationGainJeton;
    bool _isPusher;
};

struct Data_InfoBoutique : DataDe<typePopUps::InfoBoutique> {
    Data_InfoBoutique(std::string titre, Shared<OffreJetonEnBille> offre, Shared<OffreMedaillesEnBilles> offreMedailles)
        : _titre(std::move(titre)), _offre(std::move(offre)), _OffreMedailles(std::move(offreMedailles)) {}
    std::string _titre;
    Shared<OffreJetonEnBille> _offre;
    Shared<OffreMedaillesEnBilles> _OffreMedailles;
};

struct Data_Instantane : DataDe<typePopUps::Instantane> {
    Data_Instantane(std::vector<Shared<OffreInstantBille>> listOffres, int niveau) : _listOffres(std::move(listOffres)), _niveau(niveau) {}
    std::vector<Shared<OffreInstantBille>> _listOffres;
    int _niveau;
    Action<> OnAchatSurBoutique;
    bool BillesVolent = true;  ///< to their levels; not when another screen covers these
};

struct Data_RecompenseRecue : DataDe<typePopUps::RecompenseRecue> {
    explicit Data_RecompenseRecue(std::shared_ptr<RecompenseExterne> recompenseRecue) : RecompenseRecue(std::move(recompenseRecue)) {
        Indispensable = PersisteAuLoading = true;
    }
    std::shared_ptr<RecompenseExterne> RecompenseRecue;
};

struct Data_DebloquerCadeau : DataDe<typePopUps::DebloquerCadeau> {
    std::shared_ptr<ModelCadeauCaverne> _modele;
    Action<std::shared_ptr<ModelCadeauCaverne>> _OkDeblocage;
};

struct Data_InfoCadeau : DataDe<typePopUps::InfoCadeau> {
    Data_InfoCadeau(std::shared_ptr<ModelCadeauCaverne> modele, const Action<>& onSupprimerCadeau)
        : _modele(std::move(modele)), _onSupprimerCadeau(onSupprimerCadeau) {}
    std::shared_ptr<ModelCadeauCaverne> _modele;
    Action<> _onSupprimerCadeau;
};

struct Data_SelectionCadeau : DataDe<typePopUps::SelectionCadeau> {
    Data_SelectionCadeau(std::string titre, std::string texte, std::string txtBtn, std::shared_ptr<ModelCadeauCaverne> modele,
                         bool afficherBtnClose, const Action<std::shared_ptr<ModelCadeauCaverne>>& okDeblocage)
        : _titre(std::move(titre)), _texte(std::move(texte)), _txtBtn(std::move(txtBtn)), _afficherBtnClose(afficherBtnClose),
          _modele(std::move(modele)), IsDeblocageCadeau(okDeblocage), _OkDeblocage(okDeblocage) {}
    std::string _titre, _texte, _txtBtn;
    bool _afficherBtnClose;
    std::shared_ptr<ModelCadeauCaverne> _modele;
    bool IsDeblocageCadeau;
    Action<std::shared_ptr<ModelCadeauCaverne>> _OkDeblocage;
};

// A plain message

struct Data_TitreTexteBouton : DataDe<typePopUps::TitreTexteBouton> {
    Data_TitreTexteBouton(std::string titre, std::string texte, std::string bouton, bool btnToujoursClickable)
        : txtTitre(std::move(titre)), txtTexte(std::move(texte)), txtBouton(std::move(bouton)), _btnToujoursClickable(btnToujoursClickable) {}
    std::string txtTitre, txtTexte, txtBouton;
    bool _btnToujoursClickable;  ///< also while a tutorial allows only other buttons
};
