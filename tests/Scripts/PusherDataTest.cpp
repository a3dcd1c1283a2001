/*
 * Feeds small JSON replies to the pusher's models and reads back what they keep: launch steps,
 * levels, keys and puzzles, tutorial steps and the timed bonus. Much of that state is static, so
 * the calls inside a test build on one another and their order matters; parameter sections are
 * filled before the replies that depend on them. Malformed entries are mixed in with good ones to
 * show what is skipped, what falls back to a default and what leaves earlier state alone.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Models/FromServer/FromServicesPusher.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelMinuteGrumbo.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/LocaleParser.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/Params/ParamsCoinPusher.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Models/Params/SectionParams.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"

using namespace testing;

class PusherDataTest : public Test {
protected:
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }
};

// Launch steps

TEST_F(PusherDataTest, MachineAndActionChooseTheKindOfStep) {
    // The start of "to" picks the kind, and case matters: "rep8" gives no step. For REP8, the same
    // machine in "from" and "to" means the ball is leaving; for REF15 the action decides, and
    // "OUT" and "out" give different kinds. A code that is missing or too short gives null.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"from":"LANCEMENT","to":"STA0"})", "SequenceStart"},
        {R"({"from":"STA0","to":"REP8"})", "SequenceRepartiteur"},
        {R"({"from":"REP8","to":"REP8"})", "SequenceRepartiteurOut"},
        {R"({"from":"REF15","to":"REF15","action":"OUT"})", "SequenceRepartiteurOut"},
        {R"({"from":"REF15","to":"REF15","action":"out"})", "SequenceRepartiteurFin"},
        {R"({"to":"REF15"})", "SequenceRepartiteur"},
        {R"({"to":"A3M2"})", "SequenceAccu"},
        {R"({"to":"AB31"})", "SequenceAccuBalance"},
        {R"({"to":"FS_3"})", "SequenceRepartiteur"},
        {R"({"to":"FT_3"})", "SequenceCoffre"},
        {R"({"to":"rep8"})", nullptr},
        {R"({"to":"R"})", nullptr},
        {R"({"from":"REP8"})", nullptr},
    };
    for (auto [step, kind] : cases) {
        EtapeBille sequence = SequenceBille::GetSequence(Json::Read(step));
        // Must be an ASSERT: a null step where a kind was expected would otherwise be dereferenced
        // just below.
        ASSERT_EQ(bool(sequence), kind != nullptr) << step;
        if (kind) {
            EXPECT_STREQ(sequence->Nom(), kind) << step;
        }
    }
    // Of four entries two remain: the number and the object without "to" are dropped, and neither
    // spoils the rest of the list.
    EXPECT_EQ(SequenceBille::GetSequences(std::string(R"([{"to":"FT_18","gain_gold":100},5,{"x":1},{"to":"RES6"}])")).size(), 2u);
}

TEST_F(PusherDataTest, StepsReadWhatTheirMachineShows) {
    auto read = [](const char* step) { return SequenceBille::GetSequence(Json::Read(step)); };
    // The ID is the number after the underscore, and vidage depends on the key being there, not on
    // its value.
    EtapeBille accu = read(R"({"to":"A3_5","action":"REMPLISSAGE","vidage":0,"count":"4","etats":[1,0,0]})");
    EXPECT_EQ(accu->ID, 5);
    EXPECT_TRUE(accu->As<SequenceAccu>().vidage) << "0 counts too";
    EXPECT_EQ(accu->As<SequenceAccu>().typeAction, SequenceAccu::TypeAction::REMPLISSAGE);
    EXPECT_FALSE(read(R"({"to":"A3_5"})")->As<SequenceAccu>().vidage);
    // A quoted digit is read as a number, so "2" means REMPLISSAGE, while an unknown word or a
    // number outside the known ones falls back to IN.
    for (auto [action, type] : {std::pair{R"("2")", SequenceAccu::TypeAction::REMPLISSAGE}, {R"("vider")", SequenceAccu::TypeAction::IN},
                                {"4", SequenceAccu::TypeAction::IN}})
        EXPECT_EQ(read(fmt::format(R"({{"to":"A3_5","action":{}}})", action).c_str())->As<SequenceAccu>().typeAction, type) << action;
    EXPECT_EQ(accu->As<SequenceMange>().accu_plein, false) << "a step of another kind says nothing";

    // A gain needs more than one entry: [1] is dropped from the waiting gains, which leaves
    // nbItems at 1, and as a slot gain it leaves LastGainSlot empty.
    EtapeBille bonus = read(R"({"to":"FB_17","slots":[1,2,3],"gain":[1,500],"gains_en_attente":[[3,20,4],[1]]})");
    EXPECT_EQ(bonus->As<SequenceBonus>().LastGainSlot->nombre, 1);
    ASSERT_EQ(bonus->As<SequenceBonus>().nbItems, 1);
    EXPECT_EQ(bonus->As<SequenceBonus>().GainsEnAttente[0].typeGain, TypeGainSTD::Jeton);
    EXPECT_FALSE(read(R"({"to":"FB_17","gain":[1]})")->As<SequenceBonus>().LastGainSlot);

    EtapeBille tray = read(R"({"to":"POU1","billesAvant":[[1,0],[2]],"mouvements":[{"7":[6],"3":[1]},5]})");
    // Moves keep the order of the JSON text, 7 before 3, and are not sorted by ball number. The
    // stray 5 in the list is skipped.
    EXPECT_THAT(tray->As<SequencePoussoir>().MouvementsDic, ElementsAre(ElementsAre(Pair(7, ElementsAre(6)), Pair(3, ElementsAre(1)))));
    EXPECT_FALSE(read(R"({"to":"RES6","action":"vidage","params_apres":[0]})")->As<SequenceReserve>().ParamsApresVidage);
}

TEST_F(PusherDataTest, StepTakesTheTutorialThatItsLaunchBrought) {
    // The dialogues come with the launch reply and not with the step, so LastDatas has to be set
    // before the step is read. Reading it takes the first dialogue, text 10, and leaves the
    // second, text 11, as the current one for that tutorial.
    FromServicesPusher::LastDatas = Json::Read(R"({"lampe_accu_1":[[1,4,[],10,[]],[2,4,[],11,[]]]})");
    auto step = SequenceBille::GetSequence(Json::Read(R"({"to":"A1_5","lampe_accu_1":1,"lampe_accu_3":1})"));
    EXPECT_EQ(step->As<SequenceAccu>().TutoLampe, 1);
    EXPECT_EQ(step->As<SequenceAccu>().TutoLampeDialogues->numTexte, 10);
    EXPECT_EQ(ModelTuto::GetTutoActu(TypeTuto::LampeAccu1)->numTexte, 11);
}

// Levels

TEST_F(PusherDataTest, LevelsAreReplacedByNumber) {
    // The minimum is looked up by level number: 3 for level 0 and 1 for level 1.
    ParamsCoinPusher::section.FromDictionary(Json::Read(R"({"min_billes_sortie_pour_recolte":[3,1]})"));
    // A level may come as an object or as a list, and the stray 7 is skipped. Level 0 has 2 balls
    // out against a minimum of 3, so none can be collected.
    ModelPusher::FromInit(Json::Read(R"([{"niveau":0,"nb_billes":5,"nb_bille_sortie":2},7,[1,6,{},7,0,[[1,2]],1]])"));
    ASSERT_EQ(ModelPusher::ParamsNiveaux.size(), 2u);
    EXPECT_EQ(ModelPusher::GetNiveau(0).BillesCollectables, 0);
    EXPECT_EQ(ModelPusher::GetNiveau(1).BillesCollectables, 7) << "a minimum of one gives all";
    EXPECT_TRUE(ModelPusher::GetNiveau(1).HasJackpot);

    // An empty list, null, a number that leaves a gap after the two known levels, a negative
    // number and a list that is too short must all leave the levels as they were.
    for (const char* unusable : {"[]", "null", "[5,1,{},0,0,[],0]", "[-1,1,{},0,0,[],0]", "[0,1]"})
        ModelPusher::FromNiveau(Json::Read(unusable));
    EXPECT_EQ(ModelPusher::GetNiveau(0).nbBillesNiveau, 5);
    ModelPusher::FromNiveau(Json::Read("[0,9,{},7,0,[],0]"));
    // With 7 balls out and a minimum of 3, the collectable number is 3, neither all 7 nor the 6
    // that two full lots would make.
    EXPECT_EQ(ModelPusher::GetNiveau(0).BillesCollectables, 3);
    EXPECT_FALSE(ModelPusher::GetNiveau(0).IsSortieCollectable()) << "no level below is open";
    ModelPusher::MajInfosNiveauMax(Json::Read(R"({"niv_max_avant":1,"niv_max_apres":9})"));
    EXPECT_TRUE(ModelPusher::GetNiveau(0).IsSortieCollectable());
    // Level 0 was replaced, not added to: 9 + 6 = 15, with nothing left of its former 5 or of the
    // unusable entries.
    EXPECT_EQ(ModelPusher::NBBillesTotal(), 15);
}

TEST_F(PusherDataTest, DeliveryToAnAccumulatorShowsOnce) {
    InfoLivraisonAccu::FromDictionary(Json::Read(R"({"accu":"A3_5","billes_livrees":2})"));
    // Asking for the delivery also takes it away, so a caller has to keep the result if it needs
    // it twice.
    EXPECT_EQ(InfoLivraisonAccu::AfficherInfoLivraison()->accu, "A3_5");
    EXPECT_FALSE(InfoLivraisonAccu::AfficherInfoLivraison());
}

// Collections

TEST_F(PusherDataTest, KeysAndPuzzles) {
    ParamsCollections::section.FromDictionary(Json::Read(R"({"nb_type_cles":3,"nb_modele_cles":[2,1,1],
        "nb_cles_pour_upgrade":3,"param_puzzles":[[0,1,0],[0,1,0],[0,1,5],[0,1,0]]})"));
    // A list made up of -1 alone counts as no keys at all, so ListeCles stays empty.
    ModelCollections::FromPHPDatas(Json::Read(R"({"liste_cles":[[-1,-1],[-1]]})"), false);
    EXPECT_TRUE(ModelCollections::ListeCles.empty());
    // The same lists are also accepted one level down, under data_collections.
    ModelCollections::FromPHPDatas(
        Json::Read(R"({"data_collections":{"liste_cles":[[3,-1]],"liste_puzzles":[[1,0,2],[0,1,1],[1,1,1],[1,1,1]]}})"), false);
    // A count of -1 adds nothing to the total: 3 and -1 make 3, not 2. A type that does not exist
    // has 0 keys.
    EXPECT_EQ(ModelCollections::GetNbCle(0), 3);
    EXPECT_EQ(ModelCollections::GetNbCle(0, 1), 0);
    EXPECT_EQ(ModelCollections::GetNbCle(5, 0), 0);
    EXPECT_FALSE(ModelCollections::CheckSiCleBesoin(-1, 2));
    EXPECT_TRUE(ModelCollections::CheckSiCleBesoin(0, -1));
    // Three keys reach nb_cles_pour_upgrade, but that is not enough: the answer turns true once
    // type_cle_max has been raised to 1.
    EXPECT_FALSE(ModelCollections::HasCleUpgradable());
    ModelTresor::FromPHPData(Json::Read(R"({"type_cle_max":1,"clic_caverne":1})"));
    EXPECT_TRUE(ModelCollections::HasCleUpgradable());
    ModelTresor::FromPHPData({});
    // An empty reply keeps the highest key type but clears the forced click, so the two fields do
    // not follow the same rule.
    EXPECT_TRUE(ModelTresor::type_cle_max == 1 && !ModelTresor::ForceClickCaverne);

    // Puzzles 0 and 1 each lack a piece, while 2 and 3 have all of theirs. The ordered search
    // still gives -1, whereas IsPuzzleCollectableAny, which is not held up that way, says yes.
    EXPECT_EQ(ModelCollections::PuzzleRecoltable(), -1) << "the search ends at the first locked one";
    EXPECT_TRUE(ModelCollections::IsPuzzleCollectableAny());
    // A count of 2 or more is a duplicate: puzzle 0 has one in its last piece, and puzzle 1 holds
    // at most one of each.
    EXPECT_TRUE(ModelCollections::HasDoublonPuzzle(0));
    EXPECT_FALSE(ModelCollections::HasDoublonPuzzle(1));

    ModelCollections::FromPHPDatas(Json::Read(R"({"liste_puzzles":[[1,1,2]]})"), true);
    // Piece 1 of puzzle 0 went from 0 to 1 with this reply. The answer is given once, and a piece
    // outside the lists is refused without an error.
    EXPECT_TRUE(ModelCollections::ValideCarteLivraison(0, 1)) << "the piece that was missing";
    EXPECT_FALSE(ModelCollections::ValideCarteLivraison(0, 1));
    EXPECT_FALSE(ModelCollections::ValideCarteLivraison(9, 9));

    ModelCollections::EchangesTaupesFromServer(Json::Read(R"({"echanges_taupes":[[2,4,0],[1,1]]})"));
    auto offres = ModelCollections::GetEchangesTaupes();
    // An offer that is too short becomes an empty entry instead of being removed, so the others
    // keep their index.
    ASSERT_EQ(offres.size(), 2u);
    EXPECT_EQ(offres[0]->NumCarte, 4);
    EXPECT_FALSE(offres[1]);
}

// Tutorial and timed bonus

TEST_F(PusherDataTest, TutorialStepsKeepTheirFormAndTheirPlace) {
    // The first two entries are too short or not a list, so step 105 becomes the current one.
    ModelTuto::FromServer(Json::Read("[[1,4],7,[105,0,[[3,1500,2],[4,33,1]],7,[8,9],[6]],[206,1,[],1,[],[],0,5]]"), TypeTuto::STD);
    EtapeTuto first = ModelTuto::GetTutoActu();
    // Writing a step back fills in the fields that were not sent with their defaults, here 0, 0
    // and -1.
    EXPECT_EQ(first->ToListeDialogue().Write(), "[105,0,[[3,1500,2],[4,33,1]],7,[8,9],[6],0,0,-1]");
    // The step sent as 206 is found under 6, the number that step 105 names as its follower.
    EXPECT_EQ(ModelTuto::GetSequence(6)->gainPerles, 5);

    ModelTuto::FromServer(Json::Read("[[1,4,[],10,[]]]"), TypeTuto::VidageSalleDesPerles);
    ModelTuto::PauseVidageSalleDesPerles = true;
    // While paused, the step is held back and not used up; otherwise the next request would find
    // nothing.
    EXPECT_FALSE(ModelTuto::GetTutoActu(TypeTuto::VidageSalleDesPerles));
    ModelTuto::PauseVidageSalleDesPerles = false;
    EXPECT_TRUE(ModelTuto::GetTutoActu(TypeTuto::VidageSalleDesPerles));
    EXPECT_FALSE(ModelTuto::GetTutoActu(TypeTuto::VidageSalleDesPerles)) << "taken once";
    ModelTuto::FromServer({}, TypeTuto::STD);
    EXPECT_FALSE(ModelTuto::GetTutoActu()) << "a reply without steps ends the tutorial";
}

TEST_F(PusherDataTest, ConversationGoesOnWithoutTheServerUnlessSomethingIsWon) {
    // The callback captures nothing, so what it reports has to go through statics, which click
    // resets before each conversation.
    static int told;
    static EtapeTuto next;
    auto click = [](const char* steps) {
        told = 0;
        next = {};
        ModelTuto::FromServer(Json::Read(steps), TypeTuto::STD);
        ModelTuto::GetTutoActu()->ClicBouton(0, Unowned{[](StatusValidationEtapeTuto, EtapeTuto etape) {
            ++told;
            next = etape;
        }});
        // No frame is run before this, so a 1 means the callback was called during the click
        // itself.
        return told;
    };
    EXPECT_EQ(click("[[1,0,[],1,[2],[3]],[3,1,[],1,[]]]"), 1);
    EXPECT_EQ(next->idSequence, 3);
    // The two conversations differ in the second field of the next step, 1 above and 3 here, and
    // that alone decides whether the click can be answered locally.
    EXPECT_EQ(click("[[1,0,[],1,[2],[3]],[3,3,[],1,[]]]"), 0) << "a bubble on the pusher waits for the server";
    EXPECT_EQ(click("[[1,0,[],1,[2],[3],0,5],[3,1,[],1,[]]]"), 0) << "so does a gain";
    // The ninth field, -1 by default, is 5 here. The callback still comes at once but brings no
    // next step.
    EXPECT_EQ(click("[[1,4,[],1,[2],[],0,0,5]]"), 1) << "the purchase goes its own way";
    EXPECT_FALSE(next);
    // A static would otherwise hold the step beyond TearDown, when the program is already
    // unloaded.
    next = {};
}

TEST_F(PusherDataTest, RefusedLocationShowsTheCountryStepAgain) {
    static EtapeTuto shown;
    LocaleParser::FromJSON(R"({"1294":"{PRENOM} ?","2":"","3":"","4":"","5":"","6":"","7":"","8":"","9":"","10":"","11":""})");
    ModelJoueur::fake_nom = "Zoé";
    ModelTuto::FromServer(Json::Read("[[7,2,[],1,[2,3],[]]]"), TypeTuto::STD);
    ModelTuto::GetTutoActu()->ClicBouton(0, Unowned{[](StatusValidationEtapeTuto, EtapeTuto etape) { shown = etape; }});
    // The click does not answer at once; the refusal arrives within the three frames below, so the
    // step has to be empty first and present afterwards.
    EXPECT_FALSE(shown);
    for (int frame = 0; frame < 3; ++frame) Frame::Step();
    ASSERT_TRUE(shown);
    // The placeholder is replaced by the player's name and the result put in capitals, accented
    // letter included.
    EXPECT_EQ(shown->Texte(), "ZOÉ ?") << "with the reason in place of its text";
    shown = {};
}

TEST_F(PusherDataTest, TimedBonusIsOfferedWhileThereIsTimeForIt) {
    auto offered = [](const char* kind, int gain, int seconds, const char* steps) {
        // The list holds the kind, the gain, the end as an absolute time, the steps and the texts,
        // so seconds counts from now and a negative value means it has already ended.
        ModelMinuteGrumbo::FromServerDatas(Json::List({kind, gain, ModelPrincipal::GetTimeStamp() + seconds, Json::Read(steps),
                                                       Json::Read(R"({"12":"douze"})")}));
        return ModelMinuteGrumbo::MinuteGrumboDisponible;
    };
    const char* step = "[[1,0,[],12,[]]]";
    EXPECT_TRUE(offered("jetons", 50, 120, step));
    EXPECT_EQ(ModelMinuteGrumbo::Dialogues[0]->Texte(), "douze") << "its texts are its own";
    // 120 seconds left are enough and 60 are not, even though the bonus has not ended yet.
    EXPECT_FALSE(offered("jetons", 50, 60, step));
    EXPECT_FALSE(offered("perles", 0, 3600, step));
    EXPECT_FALSE(offered("autre", 10, 3600, step));
    // The kind "fin" turns the rules round: it needs no gain and is offered once the end has
    // passed, provided there are steps to show.
    EXPECT_FALSE(offered("fin", 0, 0, "[]"));
    EXPECT_TRUE(offered("fin", 0, -10, step));
    EXPECT_TRUE(ModelMinuteGrumbo::_HasFinMinuteGrumbo());
    // An empty reply also drops the bonus's own texts, so number 12 no longer gives "douze".
    ModelMinuteGrumbo::MinuteGrumboDispoFromServerDatas({});
    EXPECT_EQ(ModelMinuteGrumbo::GetTexte(12), "");
}
