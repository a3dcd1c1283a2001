/*
 * Opens the treasure hunt panel after a stage and checks, by letting game time pass, that its
 * gauge moves on first and that the panel then closes without a press.
 */
#include "Scripts/Caverne/ChasseAuTresor.h"
#include "engine/data/Templates.h"
#include "engine/text/Text.h"
#include "tests/EnJeu.h"

class ChasseTest : public EnJeu {};

TEST_F(ChasseTest, AfterAStageThePanelShowsTheProgressAndLeavesByItself) {
    serveur.Ordonner("niveau", "8");
    serveur.Ordonner("tresor", "3");
    Entrer();
    const Ref<ChasseAuTresor> panneau = Templates::Instantiate<ChasseAuTresor>("ChasseAuTresor");
    ASSERT_TRUE(panneau);
    std::string dit;
    panneau->Init(Unowned{[&] { dit += "closed "; }}, {}, {}, {}, false);
    panneau->Open(false, MajChasseTresor::MajMap, Unowned{[&] { dit += "moved "; }});
    const Ref<Text> jauge = panneau->Object().FindChild("Panneau/Carte/EnCours/Avancement")->Get<Text>();
    // The server was told 3 of 8, so the gauge opens one short and counts up.
    EXPECT_EQ(jauge->text, "2/8");
    Passer(1.7);
    EXPECT_EQ(jauge->text, "3/8");
    EXPECT_EQ(dit, "moved ");
    Passer(2);
    EXPECT_EQ(dit, "moved closed ");
}
