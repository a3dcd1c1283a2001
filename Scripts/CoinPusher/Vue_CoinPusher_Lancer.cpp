// A launch, from the button to its replay, and what the common button offers when none is possible.
#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/Caverne/CaverneCoinPusher.h"
#include "Scripts/Caverne/MapCoinPusher.h"
#include "Scripts/CoinPusher/BoutonInterrupteur.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/NiveauStaticSO.h"
#include "Scripts/CoinPusher/TutoPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Models/PreferencesJoueur.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/SpriteSnapScrollControllerVariableSteps.h"
#include "Scripts/Utilities/Texte.h"

// The server may have forced the next launch to one side, on the first level
bool Vue_CoinPusher::RefuserSens(bool droite) {
    const int force = FromServicesPusher::ForceSens;
    // The sign of force gives the side, positive for right. With force = 1, a launch to the right
    // passes and one to the left is refused; with 0, or on another level, both pass.
    if (indexNiveau != 0 || force == 0 || (force > 0) == droite) return false;
    const bool aDroite = force > 0;
    // Tells _ActionLancerBille to call RemoveForceSens on the next launch that goes through.
    HasForceSens = true;
    AfficherBulleCochonText(ModelTexte::GetTextePusherForceSens(aDroite),
        {.emplacement = aDroite ? EmplacementBulle::GAUCHE : EmplacementBulle::HAUT, .taille = {2.5f, 2.2f}, .canSkip = false});
    AffichageBonBouton(false);
    boutonInterrupteur->AfficheMain(aDroite);
    Navigation::FooterSorting(true, SortingLayer::SurFX, 5, true);
    // Same layer as the footer but a higher order, 7 against 5, so the switch isn't covered by it.
    boutonInterrupteur->SetSortingGroup(true, SortingLayer::SurFX, 7);
    StaticActiveSortingGroupCochon(true, SortingLayer::SurFX);
    StaticActiveSortingGroupBulle(true);
    tutoPusher->AfficherOverlayTutoForceSens(aDroite);
    return true;
}

Task<> Vue_CoinPusher::_ActionLancerBille(bool droite, bool tuto, Action<> actionTutoLanceBille) {
    if (onScroll || _snapController->GetPageActu() != indexNiveau) co_return;  // the page is turning: its buttons go
    if (!tuto && RefuserSens(droite)) co_return;
    if (HasForceSens) RemoveForceSens();
    // MontrerSoldes reads this field to know that a launch is running, so it is filled before the
    // request goes out.
    Retenir(lancerRetient_, "ActionLancerBille");
    if (TestNoBtnsHeader) {
        Navigation::DesactiverBoutonHeader();
        FondrePlus();
        ConsommableCommun::DisplayBoutonJetonPlus(false);
    }
    Navigation::CacheBoutonCentral(true);
    _niveauStaticSo->CacherInfoBulle();
    _niveauStaticSo->EnableAfficheBulle(false);
    EnableScroll(false);
    CacheBulleCochon(false, true);
    ActiveDetectInactive(false);
    BilleEnCours = true;
    canPlayNiveau = pubMontree_ = false;
    if (!tuto) {
        // Compared before the count goes up. Tutorial launches skip this block and so don't count.
        if (PreferencesJoueur::NbLancerBilles < nbBillesLanceTutoMax) tutoPusher->StopTutoDroiteGauche();
        PreferencesJoueur::NbLancerBilles = PreferencesJoueur::NbLancerBilles + 1;
    }

    Signal reponse;
    // The request goes out before the animation starts, so the two overlap. The sequence begins
    // after the slower one: an animation of 1 s and an answer after 3 s make 3 s, not 4.
    ActionsPusher::LancerBille(indexNiveau, droite, reponse);
    co_await _niveauActu->AnimStartMachine(droite);
    co_await Until(reponse);
    if (tuto && !canLanceBilleTuto) co_await WaitForNextFrame();
    // The exchange clears the flag as it is read, so the forced click happens once. The sequence's
    // callback is emptied before that click.
    if (std::exchange(tutoForceClicBtnEnCours, false)) {
        onCompleteSequenceTuto = {};
        sequenceTutoActu->ClicBouton(0);
    }
    _niveauActu->StartSequence({this, &Vue_CoinPusher::OnFinSequenceBille}, actionTutoLanceBille);
}

// At rest

int Vue_CoinPusher::ChercheNiveauAvecBille() {
    // Searches from the top, so the highest open level with balls wins: {5, 0, 3} gives 2. The min
    // is needed because NiveauMax can go past the last level.
    for (int niveau = std::min(ModelPusher::NiveauMax, NB_NIVEAUX - 1); niveau >= 0; --niveau)
        if (ModelPusher::GetNiveau(niveau).nbBillesNiveau > 0) return niveau;
    // 0 also stands for "no balls anywhere", so a caller that needs the difference must check the
    // count, as AffichageBonBouton does.
    return 0;
}

void Vue_CoinPusher::AffichageBonBouton(bool finSequenceBille) {
    // Both flags are cleared first; only the branches that can play or show the way to another
    // level raise them again.
    canPlayNiveau = plusDePerles = false;
    if (indexNiveau >= PAGE_CAVERNE)
        return _caverneCoinPusher->AffichageBonBouton(indexNiveau, {this, &Vue_CoinPusher::ActionJouerNiveauAvecBilles}, true);
    // Tested before the map, so a map page above NiveauMax also gets the button that leads back to
    // a playable level.
    if (indexNiveau > ModelPusher::NiveauMax) return ActionJouerNiveauAvecBilles({});
    if (indexNiveau == PAGE_MAP) return _mapCoinPusher->SetBonBouton();

    const int niveau = ChercheNiveauAvecBille();
    // The switch is offered only on the highest level with balls. On level 2, with balls on 2 and
    // 4, the player is sent to 4.
    if (niveau == indexNiveau && ModelPusher::GetNiveau(niveau).nbBillesNiveau > 0) {
        canPlayNiveau = true;
        boutonInterrupteur->SetBoutonNormal();
        Navigation::DisplayBoutonCommun(false, false);
        _niveauActu->AnimMultiplicateur();
        return;
    }
    _niveauActu->EnleverMultiplicateur();
    // The search found this level but it has no balls, so it gave its fallback of 0 and no level
    // has any. From level 3 the player is led to level 0 first, and gets this offer there.
    if (niveau == indexNiveau) ActionCreationBilles();
    else if (finSequenceBille) SequencePlusDePerles(niveau);
    else ActionJouerNiveauAvecBilles({});
}

// Another level has balls

std::string Vue_CoinPusher::TexteNiveau(int id, int niveau) {
    constexpr std::pair<int, int> DE_LA_CARTE[] = {{498, 4231}, {529, 4232}, {530, 4233}, {1164, 4234}};
    // Swaps a level text for its map version when the target is the map. The new id isn't in the
    // left column, so it can't be swapped again.
    for (const auto& [texte, carte] : DE_LA_CARTE)
        if (texte == id && niveau == PAGE_MAP) id = carte;
    // Levels count from 0 in the code and from 1 on screen: level 2 is shown as 3.
    return Texte::Replace(ModelTexte::GetTexte(id), {"{niveau}", "{niv}"}, {Texte::ToSpacedString(niveau + 1)});
}

static constexpr int TEXTE_JOUER_NIVEAU = 63;

void Vue_CoinPusher::ActionJouerNiveauAvecBilles(const std::string& txtBtn, const Ref<BoutonSprite>& btn) {
    boutonInterrupteur->DesactiveBouton(true);
    // The condition groups as (empty or btn). A given button therefore gets the standard text even
    // when txtBtn is set.
    const std::string texte = txtBtn.empty() || btn ? TexteNiveau(TEXTE_JOUER_NIVEAU, ChercheNiveauAvecBille()) : txtBtn;
    if (btn) {
        btn->SetText(texte);
        // Clears the button's earlier actions, otherwise one click would run them as well.
        btn->onclick.Clear();
        btn->onclick.Add({this, [this] {
            onScroll = false;
            JouerBille(-1);
        }});
    } else {
        Navigation::SetBtnCommunEtAfficher(texte, {this, [this] { JouerBille(-1); }}, CouleurTextClignote::Jaune, false);
    }
}

void Vue_CoinPusher::ActionJouerNiveauAvecBillesForcer(const std::string& txtBtn) {
    Navigation::SetBtnCommunEtAfficher(txtBtn.empty() ? TexteNiveau(TEXTE_JOUER_NIVEAU, ChercheNiveauAvecBille()) : txtBtn,
        {this, &Vue_CoinPusher::ActionJouerBilleForceOnComplete}, CouleurTextClignote::Jaune, false);
}

void Vue_CoinPusher::JouerBille(float _temps) {
    CacheBulleCochon(true, true);
    Navigation::DisplayBoutonCommun(false, false);
    compteurBouclier->AfficherBoucliers(false);
    EnableScroll(false);
    HideCochon();
    const int niveau = ChercheNiveauAvecBille();
    const float distance = std::abs(_snapController->GetPosSnapPositions(niveau) - _snapController->GetPosSnapPositions(indexNiveau));
    // A positive _temps wins; the -1 from the buttons means the time follows from the distance,
    // capped at 1. With vitesse = 20, a distance of 10 takes 0.5, and 30 gives 1.5, cut to 1.
    _snapController->SetPageActu(niveau, _temps > 0 ? _temps : std::min(distance / vitesse, 1.f), Easing::Linear);
}

void Vue_CoinPusher::SequencePlusDePerles(int niveauAvecBilles) {
    plusDePerles = true;
    BoutonSprite::ClearAutoriseClic();
    // Follows the clear, so that this view is what takes clicks while the player is shown the way.
    BoutonSprite::AutoriseClicOn(*this);
    boutonInterrupteur->DesactiveBouton(true);
    EnableScroll(false);
    // The tutorial step for going back up comes first if there is one; otherwise the mascot's
    // dialogue explains it, and its callback brings up the button.
    if (EtapeTuto etape = ModelTuto::GetTutoActu(TypeTuto::RemonteeNiveau)) {
        typeTutoActu = TypeTuto::RemonteeNiveau;
        _niveauStaticSo->EnableAfficheBulle(false);
        AfficherTuto(etape, {}, niveauAvecBilles, 0.5f);
    } else {
        SequenceDialogue(ParamsDialoguesGrumbo::GetSequence(TypeSequenceDialogue::ParcoursMonte),
            {.niveauRemonter = niveauAvecBilles, .afficherBtn = {this, [this](std::string texte) {
                tutoPusher->AfficherOverlayTutoStockPerles(true, false);
                Navigation::FooterSorting(true, SortingLayer::SurFX, 5, true);
                ActionJouerNiveauAvecBillesForcer(texte);
                Navigation::AutoriseClickBtnCentral();
            }}});
    }
    tutoPusher->AfficherOverlayPlusDePerles();
}

// No level has balls: the mascot tells how to get some

void Vue_CoinPusher::OuvrirBoutique(int section) {
    CacheBulleCochon(true, true);
    Navigation::DisplayBoutonCommun(false, false);
    ConsommableCommun::AfficherBoutique(TypeAchatBoutique(section));
}

void Vue_CoinPusher::ActionCreationBilles() {
    constexpr int TEXTE_CREER = 818;
    boutonInterrupteur->DesactiveBouton(true);
    struct Offre {
        bool valable;
        TypeSequenceDialogue dialogue;
        TypeAchatBoutique section;
    };
    // Ranked by priority, the first valid offer wins: enough jetons to buy balls, then free jetons
    // while below the maximum, then a running promotion. The last entry is true, so the search
    // finds one and its result can be dereferenced.
    const Offre offres[] = {
        {ModelAchatBilles::AssezDeJetonsPourAchat(), TypeSequenceDialogue::ParcoursBoutiqueCAS1, TypeAchatBoutique::Billes},
        {ModelJoueur::jetons < ParamsGlobal::JetonsMax && ModelJetonsGratuits::JetonsGratuitsRestantGlobal() > 0,
         TypeSequenceDialogue::ParcoursBoutiqueCAS3, TypeAchatBoutique::Jetons},
        {ModelAchatPromos::PromoEnCours(), TypeSequenceDialogue::ParcoursBoutiqueCAS4, TypeAchatBoutique::Promos},
        {true, TypeSequenceDialogue::ParcoursBoutiqueCAS5, TypeAchatBoutique::Jetons},
    };
    const Offre& offre = *std::find_if(std::begin(offres), std::end(offres), [](const Offre& o) { return o.valable; });
    std::string texte;
    if (!ModelPrincipal::NoPusherCreerBille) {
        const EtapesTuto dialogue = ParamsDialoguesGrumbo::GetSequence(offre.dialogue);
        SequenceDialogue(dialogue, {});
        // The button takes its text from the last step of the dialogue. With no dialogue, or an
        // empty text, it falls back to TEXTE_CREER.
        if (!dialogue.empty()) texte = ReplaceNiveaux(dialogue.back()->TxtBouton(0), indexNiveau, 0, 0);
    }
    // Without the dialogue the button opens the balls section, whichever offer was chosen.
    const int section = int(ModelPrincipal::NoPusherCreerBille ? TypeAchatBoutique::Billes : offre.section);
    Navigation::SetBtnCommunEtAfficher(texte.empty() ? ModelTexte::GetTexte(TEXTE_CREER) : texte,
        {this, [this, section] { OuvrirBoutique(section); }}, CouleurTextClignote::Jaune, false);
}

std::string Vue_CoinPusher::ReplaceNiveaux(const std::string& texte, int niveau, int niveauRemonter, int nbPerles) {
    constexpr int TEXTE_PARCOURS_SUIVANT = 4226, TEXTE_CARTE = 4227;
    auto nombre = [](int n) { return Texte::ToSpacedString(n); };
    // The last level has no next one, so its text speaks of the map instead.
    const std::string suite = ModelTexte::GetTexte(niveau + 1 < NB_NIVEAUX ? TEXTE_PARCOURS_SUIVANT : TEXTE_CARTE);
    // {parcours+} is replaced first, because the text put in its place may hold placeholders that
    // the second pass fills. For niveau = 0, {numParcours} gives 1 and {numParcours+} gives 2; the
    // closing brace keeps the two names apart.
    return Texte::Replace(Texte::Replace(texte, {"{parcours+}"}, {suite}), {"{numParcours}", "{numParcours+}", "{numParcours-}", "{nbPerles}"},
        {nombre(niveau + 1), nombre(niveau + 2), nombre(niveauRemonter + 1), nombre(nbPerles) + " " + ModelTexte::GetTextePerlesDor(nbPerles)});
}
