#pragma once
#include <string>
#include <vector>

#include "Scripts/Models/Joueur/EmotionGrumbo.h"
#include "Scripts/Utilities/Json.h"
#include "engine/core/Action.h"
#include "engine/core/Shared.h"
#include "engine/core/Task.h"

/// How a step is shown.
enum class TypeDialogueGrumbo {
    DialogueStandard,   ///< full-screen conversation, as the next two
    DialogueInputNom,   ///< asks for a first name
    DialogueChoixPays,  ///< asks for a country
    BulleCoinPusher,    ///< bubble on the pusher
    ActionUser          ///< no bubble
};

/// The list that a step came from.
enum class TypeTuto { STD, VidageSalleDesPerles, DecouverteSalleDesPerles, RemonteeNiveau, LampeAccu1, LampeAccu3 };

/// What the pusher screen does with a step.
enum class InteractionTuto {
    none = -1,
    overlay_stock_de_perles,
    overlay_boutons_droite_gauche,
    montrer_infobulles_pusher,
    scroller_vers_la_caverne,
    genre_gramatical,
    force_achat_perles,
    pays_ip_connu_ou_pas,
    in_app_rating,
    info_gain_slots,
    overlay_boutons_gauche,
    overlay_boutons_droite,
    overlay_fullscreen,
    overlay_tirelire,
    decouverte_salle_des_perles,
    vidage_salle_des_perles__1,
    vidage_salle_des_perles__2,
    vidage_salle_des_perles__3,
    accu_lampe__1,
    accu_lampe__2,
    accu_lampe__3,
    remonte_niveau__1,
    remonte_niveau__2,
    remonte_niveau__3,
    remonte_niveau__4,
    valider_minute_grumbo
};

enum class StatusValidationEtapeTuto { Success, PrenomInvalide, Unknown };

struct SequenceTutoDialogue;

/// A step is shared by its list and the screens that show it.
using EtapeTuto = Shared<SequenceTutoDialogue>;
using EtapesTuto = std::vector<EtapeTuto>;

/// One step of the tutorial, or one line of a scripted dialogue: what the mascot says and feels, the buttons under it,
/// and where each leads.
struct SequenceTutoDialogue : std::enable_shared_from_this<SequenceTutoDialogue> {
    /// The outcome of a button, and the next step or none.
    using OnComplete = Action<StatusValidationEtapeTuto, EtapeTuto>;

    int idSequence = 0;  ///< other steps name it by its last two digits
    TypeDialogueGrumbo typeDialogue{};
    std::vector<EmotionGrumbo> sequences_anime;
    int numTexte = 0;
    std::string TexteAlt;  ///< shown instead, when there is one
    std::vector<int> numBoutons;  ///< a text each
    std::vector<int> choixBoutons;  ///< the next step of each; may be shorter
    int gainJetons = 0, gainPerles = 0;
    InteractionTuto action_user = InteractionTuto::none;
    bool isMinuteGrumbo = false;  ///< belongs to the timed bonus
    TypeTuto typeTuto = TypeTuto::STD;

    // The form in which the server sends steps and the parameter cache keeps them

    static EtapeTuto FromListeDialogue(const Json& liste, bool minuteGrumbo, TypeTuto typeTuto);
    static EtapesTuto FromSequenceListeDialogue(const Json& liste, bool minuteGrumbo, TypeTuto typeTuto);
    Json ToListeDialogue() const;

    // What the screens show

    std::string Texte();
    std::string TxtBouton(int numBouton);
    int NbBoutons() const { return int(numBoutons.size()); }
    bool IsFullscreenDialog() const { return typeDialogue <= TypeDialogueGrumbo::DialogueChoixPays; }
    std::string ReplaceInText(const std::string& texte) const;
    std::string GetGain() const;
    std::string GetNbGain() const;
    std::string GetTypeGain() const;

    // What the player answers

    /// The callback may come twice, once the server has answered too. PRENOM_OU_PAYS is what the player typed or chose.
    void ClicBouton(int indexBouton, OnComplete onComplete = {}, const std::string& prenom_ou_pays = {}, bool skipEtape = false);
    void SkipEtape() { ClicBouton(0, {}, {}, true); }

private:
    struct Gain {
        int nombre;
        bool jetons;  ///< else pearls
    };
    Gain GainOffert() const;
    std::string GetTexte(int id) const;

    void ClicTutoSpecial(int indexBouton, const OnComplete& onComplete);
    void ClicMinuteGrumbo(int indexBouton, const OnComplete& onComplete);
    void ClicTuto(int indexBouton, OnComplete onComplete, const std::string& prenom_ou_pays, bool skipEtape);
};
