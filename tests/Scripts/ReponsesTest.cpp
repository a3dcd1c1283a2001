/*
 * Feeds the models server replies with damaged values and passes when nothing crashes and nothing
 * but std::exception comes out. The test first gathers one good reply per request, then until a
 * time limit damages a copy of one, hands it to ModelPrincipal::UpdateModels, steps a frame and
 * calls some readers of the models. The damage of a round depends only on its number, which is
 * printed and can be given back through SEED. The loop resets no model between rounds, so a round
 * also meets what earlier ones left behind.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <random>

#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/Models/Joueur/ModelHistoAttaque.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ToServer/RequetesClassement.h"
#include "Scripts/Models/ToServer/RequetesCollections.h"
#include "Scripts/Models/ToServer/RequetesJetonsGratuits.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/Models/ToServer/RequetesPusher.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/Models/ToServer/RequetesTresor.h"
#include "engine/core/Log.h"
#include "tests/EnJeu.h"

/// Replies that no good server sends.
class ReponsesTest : public EnJeu {
protected:
    /// The good reply to a request.
    static Json Reponse(const std::shared_ptr<PHP_Base>& request) {
        // The callback holds its own share of the Json, so it can still write to it after this
        // function has returned.
        auto reply = std::make_shared<Json>();
        request->callback_data = Unowned{[reply](const Json& whole) { *reply = whole; }};
        // EXPECT, because ASSERT cannot be used in a function that returns a value. After a
        // failure the test goes on with whatever the callback stored, if it ran.
        EXPECT_TRUE(Envoyer(request));
        return *reply;
    }
    static Json Reponse(ActionsServeur action) { return Reponse(std::make_shared<PHP_Base>(action)); }
};

namespace {

/// Puts other values into a reply: of another kind, far too large, missing, too many or too few.
class Brouilleur {
public:
    explicit Brouilleur(unsigned seed) : random_(seed) {}

    // Recursive. A list item is drawn for three times: to be dropped, to be replaced inside the
    // recursion, and to get a stray value after it. The root can be replaced too, so the result
    // need not be an object.
    Json Brouiller(const Json& value, int rarity) {
        if (Chance(rarity)) return Autre();
        Json changed = value;
        if (value.IsList()) {
            changed = Json::List();
            for (const Json& item : value.Items()) {
                if (!Chance(rarity)) changed.Add(Brouiller(item, rarity));
                if (Chance(rarity)) changed.Add(Autre());
            }
        } else if (value.IsObject()) {
            changed = Json::Object();
            // Members get lost or changed, but no new key is added.
            for (const auto& [key, member] : value.Members())
                if (!Chance(rarity)) changed.Set(key, Brouiller(member, rarity));
        }
        return changed;
    }

private:
    // True once in rarity draws on average, so 20 means 5 %. rarity must not be 0, as it is the
    // divisor.
    bool Chance(int rarity) { return random_() % unsigned(rarity) == 0; }
    Json Autre() {
        static const Json deep = Json::Read(std::string(300, '[') + std::string(300, ']'));
        // Mostly edge values: the limits of 32 bits, 2 to the 62nd, digits too long for an
        // integer, a string that is not valid UTF-8 and lists nested 300 deep.
        static const Json others[] = {Json(), true, 0, 1, -1, 2147483647, std::int64_t(-2147483648), std::int64_t(1) << 62, 1e300, -0.5, "",
                                      "x", "-2147483648", "99999999999", std::string(5000, '9'), "\xff{", Json::List(), Json::Object(),
                                      Json::List({1, 2, 3}), Json::List({Json::List()}), Json::Object({{"0", 0}}), deep};
        return others[random_() % std::size(others)];
    }
    std::mt19937 random_;
};

}  // namespace

TEST_F(ReponsesTest, WrongValuesAnywhereDoNoHarm) {
    const std::pair<ActionsServeur, Json> replies[] = {
        {ActionsServeur::INIT, Reponse(ActionsServeur::INIT)},
        {ActionsServeur::LOGIN, Reponse(std::make_shared<PHP_Login>())},
        {ActionsServeur::PUSHER, Reponse(std::make_shared<PHP_Pusher_LancerBille>(0, true))},
        {ActionsServeur::CHANGER_LANGUE, Reponse(std::make_shared<PHP_ChangeLangue>())},
        {ActionsServeur::PING, Reponse(std::make_shared<PHP_RefreshSession>())},
        {ActionsServeur::RANKING, Reponse(std::make_shared<PHP_Ranking_Afficher>())},
        {ActionsServeur::SERVICES_UGC, Reponse(std::make_shared<PHP_MultibonusUGC_Collecter>(2, 0))},
        {ActionsServeur::SERVICES_UGC, Reponse(std::make_shared<PHP_UGC_MajProfilInvite>())},
        {ActionsServeur::JETONS_GRATUITS, Reponse(std::make_shared<PHP_JetonsGratuits_Afficher>())},
        {ActionsServeur::VIDEOS_ADS, Reponse(std::make_shared<PHP_VideoAds_Afficher>())},
        {ActionsServeur::COLLECTIONS, Reponse(std::make_shared<PHP_Collections_Maj>(true))},
        {ActionsServeur::TRESOR, Reponse(std::make_shared<PHP_Tresor_affiche>())},
        {ActionsServeur::PRE_CAVERNE, Reponse(std::make_shared<PHP_Caverne_CadeauxGagnes>(0, 9))},
        {ActionsServeur::RECOMPENSES, Reponse(std::make_shared<PHP_Recompenses_RecolterID>())},
    };
    Log::SetSink(nullptr);
    const unsigned seed = getenv("SEED") ? unsigned(atoi(getenv("SEED"))) : std::random_device()();
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::seconds(getenv("FUZZ_SECONDS") ? atoi(getenv("FUZZ_SECONDS")) : 3);
    // The seed is simply the first round, so a printed number given as SEED starts with that same
    // damage.
    for (unsigned round = seed; Clock::now() < end; ++round) {
        SCOPED_TRACE("SEED=" + std::to_string(round));
        // Printed before the damage is done, since a crash would end the process before the trace
        // above is shown.
        std::fprintf(stderr, "SEED=%u\n", round);
        const auto& [action, good] = replies[round % std::size(replies)];
        // Every third round is damaged ten times as densely. There are 14 replies, and 14 and 3
        // share no divisor, so within 42 rounds each reply meets both densities.
        Json reply = Brouilleur(round).Brouiller(good, round % 3 ? 200 : 20);
        if (!reply.IsObject()) continue;
        // Set after the damage, so that the id always matches the one passed below.
        reply.Set("xml_id", "x");
        try {
            ModelPrincipal::UpdateModels(action, reply, "x");
        } catch (const std::exception&) {  // the request fails
        }
        Frame::Step();
        ModelPastillesNotifs::NotifsGlobal();
        ModelJetonsGratuits::GetAmisEchanges();
        ModelHistoAttaque::GetListeAmis();
        // The texts are thrown away; it only matters that building them works on damaged data.
        for (const auto& cadeau : ModelCaverne::GetListeCadeaux()) cadeau->ToString();
    }
}
