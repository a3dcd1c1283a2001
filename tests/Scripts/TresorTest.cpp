#include "Scripts/Caverne/CanonMap.h"
#include "engine/data/Templates.h"
#include "tests/SansPartie.h"

struct TresorTest : SansPartie {
    static Task<> Tirer(Ref<CanonMap> canon, int billes, Action<> fini) {
        co_await canon->AnimLanceBilles(billes);
        fini();
    }
};

// Who waits for the cannon goes on: with no ball at all, and with more than lie on the pile.
TEST_F(TresorTest, TheCannonFiresEveryBallAndEnds) {
    const auto canon = Templates::Instantiate<CanonMap>("Tresor/Canon");
    ASSERT_TRUE(canon);
    Play(0.1f);
    Tirer(canon, 0, Dire("none "));
    EXPECT_EQ(Told(), "none ");
    for (int i = 0; i < 30; ++i) canon->IncrementeBilles();
    Tirer(canon, 28, Dire("all"));
    Play(3);
    EXPECT_EQ(Told(), "") << "they are still on their way";
    Play(15);
    EXPECT_EQ(Told(), "all");
}
