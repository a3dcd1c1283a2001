#pragma once
#include <optional>
#include <string>
#include <vector>

#include "Scripts/CoinPusher/GainSlotCP.h"
#include "Scripts/CoinPusher/Sequences/EtapeBille.h"
#include "Scripts/Utilities/Json.h"

struct SequenceTutoDialogue;

/// One step of a launch: a ball goes from one machine to another, or a machine does something with the balls it holds. The
/// server draws the whole path of every ball; the level plays its steps one by one. Machines are named by three letters for
/// their kind and a number, see GenreMachine: "REP8", "FT_18".
struct SequenceBille {
    std::string from, to;  ///< TO is the machine that plays the step
    int ID = 0;            ///< the number in TO

    explicit SequenceBille(const Json& step);
    virtual ~SequenceBille() = default;

    /// The steps of a launch reply, in order; what names no known machine is left out.
    static std::vector<EtapeBille> GetSequences(const Json& liste);
    static std::vector<EtapeBille> GetSequences(const std::string& text);
    static EtapeBille GetSequence(const Json& step);  ///< the kind of step that TO asks for, or none

    /// The step as the kind that a machine plays; one that says nothing when it is of another kind.
    template <class T>
    const T& As() const {
        static const T nothing{Json()};
        auto* step = dynamic_cast<const T*>(this);
        return step ? *step : nothing;
    }

    template <class T>
    bool Est() const {
        return dynamic_cast<const T*>(this);
    }

    std::string ToString() const;
    virtual const char* Nom() const { return "SequenceBille"; }
};

/// The ball leaves the launcher.
struct SequenceStart : SequenceBille {
    bool aDroite;
    int nbBilles;  ///< before the launch
    int nbBillesLancees;

    explicit SequenceStart(const Json& step);
    const char* Nom() const override { return "SequenceStart"; }
};

/// A ball enters a distributor, the win box or the exit tray.
struct SequenceRepartiteur : SequenceBille {
    int nbBilles;  ///< held after the step
    bool TutoDecouverteSalleDesPerles = false;
    Shared<SequenceTutoDialogue> TutoDecouverteSalleDesPerlesDialogues;

    /// With SALLEDESPERLES the step may start the discovery of the room that the tray leads to.
    explicit SequenceRepartiteur(const Json& step, bool salleDesPerles = false);
    const char* Nom() const override { return "SequenceRepartiteur"; }
};

/// A ball leaves a distributor.
struct SequenceRepartiteurOut : SequenceBille {
    int nbBilles;
    int sortie;      ///< the exit taken
    int sortieNext;  ///< the exit shown as next

    explicit SequenceRepartiteurOut(const Json& step);
    const char* Nom() const override { return "SequenceRepartiteurOut"; }
};

/// A ball settles in the win box.
struct SequenceRepartiteurFin : SequenceRepartiteur {
    int nbBillesVersJackpot, nbBillesVersTirelire, nbBillesVersSortie;

    explicit SequenceRepartiteurFin(const Json& step);
    const char* Nom() const override { return "SequenceRepartiteurFin"; }
};

/// A step of an accumulator.
struct SequenceAccu : SequenceBille {
    enum class TypeAction { IN = 0, IN_RESET = 1, REMPLISSAGE = 2, ACCU_PLEIN = 3 };

    int nbBilles;
    bool vidage;
    int numChemin;  ///< -1 for none
    TypeAction typeAction;
    std::vector<int> etats;                ///< of each path; empty when the step leaves them
    std::vector<int> NextCheminsPossibles;
    int TutoLampe = 0;  ///< above 0 the step comes with a tutorial about the lamps
    Shared<SequenceTutoDialogue> TutoLampeDialogues;

    explicit SequenceAccu(const Json& step);
    const char* Nom() const override { return "SequenceAccu"; }
};

struct SequenceAccuBalance : SequenceBille {
    int nbBilles, nbBillesBalance;
    bool vidage;
    SequenceAccu::TypeAction typeAction;

    explicit SequenceAccuBalance(const Json& step);
    const char* Nom() const override { return "SequenceAccuBalance"; }
};

/// A ball enters the jackpot.
struct SequenceBonus : SequenceRepartiteur {
    int billesBonus;
    std::vector<int> Slots;  ///< where the reels stop
    std::vector<GainSlotCP> GainsEnAttente;
    std::optional<GainSlotCP> LastGainSlot;
    int nbItems;  ///< of the gains that wait

    explicit SequenceBonus(const Json& step);
    const std::optional<GainSlotCP>& GetLastBonus() const { return LastGainSlot; }  ///< not used yet
    const char* Nom() const override { return "SequenceBonus"; }
};

/// A ball enters the money box.
struct SequenceCoffre : SequenceRepartiteur {
    int remplissage_actu;
    int gain_gold;

    explicit SequenceCoffre(const Json& step);
    const char* Nom() const override { return "SequenceCoffre"; }
};

/// A ball meets a ball eater.
struct SequenceMange : SequenceBille {
    bool mangeLaBille;
    bool accu_plein;

    explicit SequenceMange(const Json& step);
    const char* Nom() const override { return "SequenceMange"; }
};

struct SequenceReserve : SequenceBille {
    int nbBilles;
    bool vidage;
    Json ParamsApresVidage;  ///< what the machine is set to after it emptied

    explicit SequenceReserve(const Json& step);
    const char* Nom() const override { return "SequenceReserve"; }
};

struct SequenceMultiplicateur : SequenceBille {
    int count;

    explicit SequenceMultiplicateur(const Json& step);
    const char* Nom() const override { return "SequenceMultiplicateur"; }
};

/// A step of the pusher tray. Grids are rows of ball numbers from the bottom, 0 for an empty cell.
struct SequencePoussoir : SequenceBille {
    int nbBilles;
    std::vector<std::vector<int>> BillesAvant, BillesApres;
    std::vector<std::vector<std::vector<int>>> Mouvements;
    std::vector<std::vector<std::pair<int, std::vector<int>>>> MouvementsDic;  ///< per move: what each ball does, in the order in which they go
    int vidage;  ///< balls that fall
    int lastBilleIn;

    explicit SequencePoussoir(const Json& step);
    const char* Nom() const override { return "SequencePoussoir"; }
};
