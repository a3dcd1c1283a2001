/*
 * Checks the pop-ups for trade requests as they follow one another, close when no request is left,
 * and go while one is still opening. The fixture hands over two callbacks that append to one
 * string, so its text gives the order of the calls. The tests ask for a pop-up, wait frame by
 * frame on a condition, and press the button by its name.
 */
#include "Scripts/Collections/PopupTroc.h"
#include "Scripts/Collections/Trocs.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/scene/Scene.h"
#include "tests/EnJeu.h"

/// Trades without the screen of the albums: what their pop-ups tell it.
struct TrocsTest : EnJeu {
    void SetUp() override {
        serveur.Ordonner("joueur", "tresor 2 albums 0 sans_taupe 1 amis 4 troc 3");
        EnJeu::SetUp();
    }
    // The refusal asks again from inside its own callback while requests remain, so a test that
    // calls this once meets them one after the other.
    void Demander() {
        Trocs::AfficherPopupTrocDemande(Unowned{[this] { dit += "closed "; }}, Unowned{[this] {
            dit += "refused ";
            if (ModelEchangeCartes::NbEchangesAmi() > 0) Demander();
        }});
    }
    static Ref<PopupTroc> Popup() { return Scene::FindFirst<PopupTroc>(); }
    /// Once it can be touched.
    static void Toucher(const char* nom) {
        // The button is looked up anew at each try, since it may not exist yet. OnClick bypasses
        // the touch, so the collider and the scale are tested by hand first.
        Ref<BoutonSprite> bouton;
        ASSERT_TRUE(Attendre([&] {
            const Ref<SceneObject> objet = Scene::Find(nom);
            bouton = objet ? objet->Get<BoutonSprite>() : nullptr;
            return bouton && !bouton->coliderDisabled && objet->LocalScale().x > 0.8f;
        })) << nom;
        bouton->OnClick();
    }
    std::string dit;
};

TEST_F(TrocsTest, OnePopupShowsOneRequestAfterTheOther) {
    Demander();
    ASSERT_TRUE(Attendre([] { return bool(Popup()); }));
    const Ref<PopupTroc> premier = Popup();
    // Three refusals use up the "troc 3" ordered in SetUp, and the same pop-up object serves them.
    for (const char* attendu : {"refused ", "refused refused ", "refused refused refused "}) {
        EXPECT_EQ(Popup(), premier);
        Toucher("Refuser");
        EXPECT_TRUE(Attendre([&] { return dit == attendu; })) << dit;
    }
    EXPECT_TRUE(Attendre([] { return !Popup(); }));
}

TEST_F(TrocsTest, ARequestThatHasGoneIsNotOfferedAgain) {
    Demander();
    Attendre([] { return bool(Popup()); });
    // The requests vanish while the pop-up is open, so pressing the button tells "closed" and not
    // "refused".
    serveur.Ordonner("troc", "0");
    Toucher("Refuser");
    EXPECT_TRUE(Attendre([&] { return dit == "closed "; })) << dit;
    EXPECT_EQ(ModelEchangeCartes::NbEchangesAmi(), 0);

    // and none is left where the button was still there
    Demander();
    EXPECT_TRUE(Attendre([&] { return dit == "closed closed "; })) << dit;
    EXPECT_TRUE(Attendre([] { return !Popup(); }));
}

TEST_F(TrocsTest, TheScreenGoesWhileOneOpens) {
    Demander();
    // No frame is played after the request, so the pop-up is still on its way.
    Trocs::DestroyPopups();
    Passer(2);
    EXPECT_FALSE(Popup());
    Demander();
    EXPECT_TRUE(Attendre([] { return bool(Popup()); })) << "the next one opens all the same";
    // A destroyed pop-up calls neither callback.
    EXPECT_EQ(dit, "");
}
