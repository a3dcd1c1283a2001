/*
 * Drives single interface parts with a simulated finger and short fixed frames, then checks what
 * they report, draw or leave behind. The fixture loads the program before a test and unloads it
 * after. Presses are given in scene units around the middle of the screen and turned into pixels.
 * Callbacks built by Dire write into one string, and Told reads and empties it, so an expectation
 * sees just the events since the last reading. The tests of clipped lists read the stencil
 * comparison of a material to learn whether its owner is cut.
 */
#include <gtest/gtest.h>

#include "Scripts/UI/BoutonSpriteRaycaster.h"
#include "Scripts/UI/CharacterAnim.h"
#include "Scripts/UI/FindPositionInText.h"
#include "Scripts/UI/KerningPairs.h"
#include "Scripts/UI/LocalizableText.h"
#include "Scripts/UI/RoundedRectMask.h"
#include "Scripts/UI/Slider.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/UI/TexteLinks.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/draw/Material.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

namespace {

// About 83.14: a finger at y = 2 lands some 166 pixels from the middle.
constexpr float UNIT = 960 / 11.547f;  // pixels a unit at z = 0

/// The smaller parts of screens, each with a finger on it.
struct InterfaceTest : testing::Test {
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }
    // A frame lasts 0.02 s here, so 50 of them make the one second that several durations below
    // count on.
    static void Frames(int count) {
        while (count-- > 0) Frame::Step(0.02);
    }
    // Takes units from the middle of the screen, (270, 480) in pixels. The two frames let the
    // scripts notice the press before the test goes on.
    static void Press(float x, float y) {
        Input::Press(270 + x * UNIT, 480 + y * UNIT);
        Frames(2);
    }
    static void Release() {
        Input::Release();
        Frames(2);
    }
    // The action keeps the fixture and the bare pointer, not a copy of the word, so both must
    // outlive it; string literals do.
    Action<> Dire(const char* what) {
        return Unowned{[this, what] { told += std::string(what) + " "; }};
    }
    std::string Told() { return std::exchange(told, {}); }
    std::string told;
};

TEST_F(InterfaceTest, ASliderFollowsTheFingerWithinItsEnds) {
    Ref<Slider> slider = Templates::Instantiate("curseur")->Get<Slider>();
    slider->OnSlideStart = Dire("start"), slider->OnSlideStop = Dire("stop");
    Press(0, 2);
    // The finger went down above the slider, so sliding onto it afterwards must not take hold of
    // the handle.
    Input::Move(270, 480);
    Frames(2);
    Release();
    EXPECT_EQ(Told(), "") << "a finger that passes by moves nothing";
    Press(0, 0);
    EXPECT_NEAR(slider->valeurActuelle, 0.5f, 0.01f);
    // 1.6 units overshoots the right end, so the value has to stop at exactly 1.
    Input::Move(270 + 1.6f * UNIT, 480);
    Frames(1);
    EXPECT_EQ(slider->valeurActuelle, 1);
    Release();
    EXPECT_EQ(Told(), "start stop ");
    // A place far beyond the left end leaves the handle at that end, -1.4.
    slider->SetPos(-3);
    EXPECT_EQ(slider->Object().FindChild("Bouton")->LocalPosition().x, -1.4f);
}

TEST_F(InterfaceTest, AButtonThatLooksForThePointerRestsAfterAClick) {
    SceneObject& object = Scene::Create("bouton");
    object.layer = 8;
    object.Add<TouchArea>();
    Ref<BoutonSpriteRaycaster> bouton = object.Add<BoutonSpriteRaycaster>();
    bouton->action = Dire("click"), bouton->Pressed = Dire("down"), bouton->Released = Dire("up");
    bouton->LongPress = Dire("long");
    Press(0, 0);
    // With the two frames of Press, the finger stays down for 1.08 s, long enough for a long
    // press.
    Frames(52);
    Release();
    EXPECT_EQ(Told(), "down long up click ") << "a long press clicks too";
    // This press follows the click at once and falls into the button's rest; the half second of 25
    // frames below ends it.
    Press(0, 0);
    Release();
    EXPECT_EQ(Told(), "");
    Frames(25);
    Press(0, 0);
    // One unit to the right is outside the touch area, so the release brings neither "up" nor
    // "click".
    Input::Move(270 + UNIT, 480);
    Frames(1);
    Release();
    EXPECT_EQ(Told(), "down ") << "let go beside it, nothing is told";
}

TEST_F(InterfaceTest, AClippedListCutsItsRowsAndGivesThemBack) {
    Ref<SceneObject> liste = Templates::Instantiate("liste"), contenu = liste->FindChild("Masque/Contenu");
    SceneObject& ligne = Scene::Create("ligne", contenu);
    Ref<SpriteRenderer> image = ligne.Add<SpriteRenderer>();
    // Kept to compare identity later: the list must give back this very material, not an equal
    // one.
    Shared<Material> own = image->material;
    CallMethod(*liste->FindChild("Masque"), "ForceMaj");
    EXPECT_EQ(image->material->properties.GetFloat("_StencilComp"), float(Material::Compare::Equal));
    // The touch area comes after the first update, so the mask has to be updated again to take it
    // in.
    ligne.Add<TouchArea>();
    CallMethod(*liste->FindChild("Masque"), "ForceMaj");
    for (float y : {1.f, 3.f}) {
        ligne.SetLocalY(y);
        bool found = Touch::Find(Vec2(270, 480 + y * UNIT)).area == ligne.Get<TouchArea>();
        EXPECT_EQ(found, y < 2) << "what was scrolled away cannot be touched";
    }
    // Out of the list, the row gets its material back at the next update. Below, switching the
    // whole list off gives it back with no update at all.
    ligne.SetParent({});
    CallMethod(*liste->FindChild("Masque"), "ForceMaj");
    EXPECT_EQ(image->material, own);
    ligne.SetParent(contenu);
    CallMethod(*liste->FindChild("Masque"), "ForceMaj");
    liste->SetActive(false);
    EXPECT_EQ(image->material, own);
}

// Code writes a row anew, in other colours, and asks nobody to cut it again.
TEST_F(InterfaceTest, ARowOfAClippedListStaysCutInItsNewMaterials) {
    Ref<SceneObject> liste = Templates::Instantiate("liste");
    SceneObject& ligne = Scene::Create("ligne", liste->FindChild("Masque/Contenu"));
    Ref<Text> texte = ligne.Add<Text>();
    // The image is a child of the row, so the mask must reach deeper than the direct children of
    // its content.
    Ref<SpriteRenderer> image = Scene::Create("image", ligne).Add<SpriteRenderer>();
    CallMethod(*liste->FindChild("Masque"), "ForceMaj");
    texte->SetText("2");
    texte->material = Material::Named("ZavEzovari SDF Noir");
    image->material = Material::Sprite();
    Frames(20);
    for (const Shared<Material>& material : {texte->material, image->material})
        EXPECT_EQ(material->properties.GetFloat("_StencilComp"), float(Material::Compare::Equal));
    // What comes back is the material written after the cut, not the one the text had when it was
    // first cut.
    liste->SetActive(false);
    EXPECT_EQ(texte->material, Material::Named("ZavEzovari SDF Noir"));
}

TEST_F(InterfaceTest, TheVeilOpensAroundItsTarget) {
    Ref<SceneObject> parent = Scene::Create("parent"), cible = Scene::Create("cible");
    // A parent scaled by 2 tells sizes in the scene from local ones: a hole 4 by 1 needs a local
    // scale of 2 by 0.5.
    parent->SetLocalScale({2, 2, 1});
    cible->SetPosition({1, 2, 0});
    cible->SetLocalScale({-4, 1, 1});
    Ref<RoundedRectMask> veil = Templates::Instantiate<RoundedRectMask>("voile", parent);
    Ref<SpriteRenderer> sprite = veil->Get<SpriteRenderer>();
    Ref<SceneObject> hole = veil->Object().Child(0);
    auto drawn = [&](const char* name) { return sprite->material->properties.GetVec2(name); };
    veil->SetMaskAutoAnime(*cible, 1, 0.8f, Easing::Linear, true);
    Frames(1);
    EXPECT_GT(drawn("_RectSize").x, 19);
    EXPECT_EQ(drawn("_RectCenter"), Vec2(1, 2)) << "it closes in on its target in place";
    Frames(50);
    EXPECT_FLOAT_EQ(sprite->color.a, 0.8f);
    EXPECT_EQ(drawn("_RectSize"), Vec2(4, 1)) << "a mirrored target counts too";
    EXPECT_EQ(hole->LocalScale(), Vec3(2, 0.5f, 1));

    cible->SetPosition({-1, 2, 0});
    veil->SetMaskAutoAnime(*cible, 1, 0.8f, Easing::Linear, true);
    // Half of the one second has gone, so the centre is halfway from 1 to -1, at 0, while the size
    // stays as it was.
    Frames(25);
    EXPECT_NEAR(drawn("_RectCenter").x, 0, 0.1f) << "it slides on";
    EXPECT_EQ(drawn("_RectSize"), Vec2(4, 1));
    veil->Hide(1, true, 1);
    // 49 frames are 0.98 s, just short of the end: the opening is wide but the veil is still
    // there. Three more frames pass the second and switch it off.
    Frames(49);
    EXPECT_GT(drawn("_RectSize").y, 14);
    EXPECT_TRUE(veil->Object().IsActive());
    Frames(3);
    EXPECT_FALSE(veil->Object().IsActive());
    EXPECT_EQ(sprite->color.a, 0);
    // The veil was switched off above, so these two calls must bring it back. This Hide takes
    // effect without a frame going by: the hole shrinks to nothing and the object stays active.
    veil->SetMask(*cible, 0, 2, false, 0.5f, Easing::Linear);
    veil->Hide(0, false, 0);
    EXPECT_TRUE(veil->Object().IsActive());
    EXPECT_EQ(hole->LocalScale(), Vec3());
}

TEST_F(InterfaceTest, LinksAreClickedAndBreathe) {
    SceneObject& object = Scene::Create("texte");
    object.Add<TouchArea>()->size = {4, 1, 0};
    Ref<Text> text = object.Add<Text>();
    text->SetText("un <link=charscale>lien</link> <sprite=2>");
    Ref<TexteLinks> links = object.Add<TexteLinks>();
    TexteLinks::OnLinkClicked handler = Unowned{[this](std::string id, std::string shown) { told += id + ":" + shown + " "; }};
    links->AddOnLinkClicked(handler);
    // The same handler twice, yet one click below is told once.
    links->AddOnLinkClicked(handler);
    Frames(1);
    // Tags take no place among the characters: u, n and a space are 0 to 2, "lien" is 3 to 6, a
    // space is 7 and the sprite 8. That is why 999 is brought back to 8 further down.
    const TextCharacter l = text->Layout().characters[3];
    Vec3 at = text->PlaceOf(l);
    Press(at.x, at.y);
    Release();
    EXPECT_EQ(Told(), "charscale:lien ");
    Press(text->PlaceOf(text->Layout().characters[0]).x, at.y);
    Release();
    EXPECT_EQ(Told(), "");

    EXPECT_GT(FindPositionInText::FindFirstSprite(*text).x, at.x);
    EXPECT_EQ(FindPositionInText::GetPosExtremiteChar(*text, 999, false), FindPositionInText::GetPosExtremiteChar(*text, 8, false));

    // Measures a character as drawn, from its first corner to the opposite one, two vertices on.
    // The layout is read anew at each call because the animation changes it.
    auto width = [&](int i) {
        const TextCharacter& c = text->Layout().characters[i];
        const std::vector<Vec3>& corners = text->Layout().meshes[c.mesh].positions;
        return corners[c.vertex + 2].x - corners[c.vertex].x;
    };
    float linked = width(3), plain = width(0);
    Ref<CharacterAnim> anim = object.Add<CharacterAnim>();
    anim->StartAnime();
    float widest = 0;
    // The width swells and shrinks, so the peak over 0.8 s is what counts. It is one unit more
    // than at rest inside the link; characters outside keep their width.
    for (int i = 0; i < 40; ++i) Frames(1), widest = std::max(widest, width(3));
    EXPECT_NEAR(widest, linked + 1, 0.1f);
    EXPECT_EQ(width(0), plain);
    anim->StopAnime();
    Frames(40);
    EXPECT_EQ(width(3), linked);
}

TEST_F(InterfaceTest, APlaceInAnyScriptFindsItsFont) {
    Ref<LocalizableText> lieu = Scene::Create("lieu").Add<LocalizableText>();
    EXPECT_FALSE(lieu->SetText("Paris", "?", {}).Result()) << "there is no text to show it";
    Ref<Text> text = lieu->Object().Add<Text>();
    // A private-use code point that no font draws, so the second text must be shown at once, while
    // the search for a font is still running.
    Task<bool> shown = lieu->SetText("\U0010FFFD", "Tokyo", {});
    EXPECT_EQ(text->text, "Tokyo");
    // At most 12 s of game time, so a search that never ends cannot hang the test.
    for (int i = 0; i < 600 && shown.IsRunning(); ++i) Frames(1);
    EXPECT_TRUE(shown.Result());
    EXPECT_EQ(text->text, "Tokyo") << "no font has it";
    EXPECT_TRUE(lieu->SetText("Paris", "?", {}).Result());
    EXPECT_EQ(text->text, "Paris");
}

TEST_F(InterfaceTest, PairsOfCharacters) {
    std::string pairs = KerningPairs::GeneratePairs(false, false, true, false, ' ');
    // Ten digits make 100 pairs, and each takes two characters and a separator, the last one
    // included: 300.
    EXPECT_EQ(pairs.size(), 300u);
    EXPECT_TRUE(pairs.starts_with("00 01 02 "));
}

// Cards turn grey, and labels too, while they lie in a list that is cut at its edges.
TEST_F(InterfaceTest, WhatChangesItsLookInAListStaysCut) {
    const Ref<SceneObject> liste = Templates::Instantiate("liste");
    SceneObject& contenu = liste->GetInChildren<StencilMaskGroup>()->Object();
    const Ref<SpriteRenderer> image = Scene::Create("image", contenu).Add<SpriteRenderer>();
    const Ref<Text> texte = Scene::Create("texte", contenu).Add<Text>();
    Frames(2);
    // A missing material counts as not cut, so a text that has none yet fails the check instead of
    // crashing it.
    const auto coupe = [](const Shared<Material>& look) { return look && look->properties.GetFloat("_StencilComp") == float(Material::Compare::Equal); };
    EXPECT_TRUE(coupe(image->material) && coupe(texte->material));
    image->material = Material::Sprite()->Clone();
    texte->material = Material::Named("ZavEzovari SDF BoutonGris");
    // No update is asked for: a single frame must be enough to cut the new materials.
    Frames(1);
    EXPECT_TRUE(coupe(image->material));
    EXPECT_TRUE(coupe(texte->material));
}

}  // namespace
