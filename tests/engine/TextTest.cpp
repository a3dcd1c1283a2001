/*
 * Checks how tagged text becomes lines, characters and meshes, and how the Text component decides
 * when to lay out again. The first part works on TextLayout alone through small helpers; Lines()
 * turns a layout back into a string so that line breaks can be compared as text. Widths are
 * compared with the measured width of other texts instead of fixed numbers, which keeps the tests
 * independent of the font's exact metrics. The second part steps real frames with a Text in a
 * scene.
 */
#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/core/Utf.h"
#include "engine/draw/Material.h"
#include "engine/scene/Scene.h"
#include "engine/text/Font.h"
#include "engine/text/Fonts.h"
#include "engine/text/Text.h"
#include "tests/engine/EngineTest.h"

namespace {

// Takes the settings by reference because automatic sizing writes the size it found back into
// them.
TextLayout LayOut(TextSettings& settings) {
    TextLayout layout;
    layout.Make(settings);
    return layout;
}
TextLayout LayOut(const std::string& text, Vec2 box = {100, 100}) {
    TextSettings settings{.text = text, .box = box};
    return LayOut(settings);
}

// Ends each line with "|" and leaves newlines out. Spaces at the end of a line stay in, so the
// expected texts show on which side of a break a space went.
std::string Lines(const TextLayout& layout) {
    std::string text;
    for (const TextLine& line : layout.lines) {
        for (int i = line.first; i <= line.last; ++i)
            if (layout.characters[i].character != '\n') Utf::Append(text, layout.characters[i].character);
        text += '|';
    }
    return text;
}

TEST(TextLayout, TagsAreTakenOutAndOthersStay) {
    struct Case {
        const char *tagged, *shown;
    };
    // Known tags vanish, while unknown ones, bad values and a lone "<" stay as text. A closing tag
    // that was never opened is taken out as well, and an empty text has no lines at all.
    for (const Case& c : {Case{"a<br>b", "a|b|"}, Case{"<b>a</b><i>b</i><sup>c</sup>", "abc|"}, Case{"1 <3 2> x", "1 <3 2> x|"},
                          Case{"<inconnu>a</inconnu>", "<inconnu>a</inconnu>|"}, Case{"<size=60%>a</size><size=1.3>b", "ab|"},
                          Case{"<size=gros>a", "<size=gros>a|"}, Case{"<color=red>a</color><#FFCC00>b<color=\"#fff\">c", "abc|"},
                          Case{"<nobr>a b</nobr>", "a b|"}, Case{"a\r\nb\rc", "a\r|b\r|c|"}, Case{"<<b>a", "<a|"},
                          Case{"<link=\"x y\">a</link></size>", "a|"}, Case{"a<", "a<|"}, Case{"", ""}})
        EXPECT_EQ(Lines(LayOut(c.tagged)), c.shown) << c.tagged;
    TextSettings typed{.text = "<b>a", .readsTags = false};
    EXPECT_EQ(Lines(LayOut(typed)), "<b>a|");
}

TEST(TextLayout, CharactersKnowWhereTheyStandInTheTaggedText) {
    TextLayout layout = LayOut("é<b>à</b> <link=ici>x y</link>");
    std::vector<int> sources;
    for (const TextCharacter& c : layout.characters) sources.push_back(c.source);
    // Positions count characters of the tagged text, not bytes: "é" is 0, the tag fills 1 to 3,
    // and "à" is 4.
    EXPECT_EQ(sources, (std::vector<int>{0, 4, 9, 20, 21, 22}));
    ASSERT_EQ(layout.links.size(), 1u);
    EXPECT_EQ(layout.links[0].id, "ici");
    EXPECT_EQ(layout.TextOf(layout.links[0]), "x y");
    const TextCharacter& y = layout.characters[5];
    // Origin and advance are both places on the line, so half their sum is the middle of the
    // letter.
    EXPECT_EQ(layout.LinkAt({(y.origin + y.advance) / 2, y.baseline}), 0);
    EXPECT_EQ(layout.LinkAt({layout.characters[0].origin, y.baseline}), -1);
}

TEST(TextLayout, AFontDrawsAMissingCharacterAsAnother) {
    Font& font = *Fonts::Default();
    const std::string text = "\uE001";
    // Measured before the loan, to prove that the width really changes afterwards.
    const float before = LayOut(text).width;
    ASSERT_FALSE(font.Has(U'\uE001'));
    font.Lend(U'\uE001', 'W');
    EXPECT_TRUE(font.Has(U'\uE001'));
    EXPECT_EQ(LayOut(text).width, LayOut("W").width);
    EXPECT_NE(LayOut(text).width, before);
}

TEST(TextLayout, VerticesOfVisibleCharacters) {
    TextLayout layout = LayOut("a b");
    const TextMesh& mesh = layout.meshes[0];
    EXPECT_FALSE(layout.characters[1].visible);
    // An invisible character has no corners of its own and keeps 0, which is why visible ones must
    // have an index above 0.
    EXPECT_EQ(layout.characters[1].vertex, 0);
    for (int i : {0, 2}) {
        const TextCharacter& c = layout.characters[i];
        EXPECT_TRUE(c.visible);
        ASSERT_GT(c.vertex, 0);
        // The corners start at the bottom left; the one two further on is the opposite, top right.
        EXPECT_EQ(mesh.positions[c.vertex].xy(), c.bottomLeft);
        EXPECT_EQ(mesh.positions[c.vertex + 2].xy(), c.topRight);
        EXPECT_LT(c.bottomLeft.x, c.topRight.x);
        EXPECT_LT(c.bottomLeft.y, c.topRight.y);
    }
    EXPECT_EQ(mesh.positions.size(), mesh.colors.size());
}

TEST(TextLayout, WrapsAtWordsButNotInsideNumbersOrUnbrokenText) {
    // The boxes below are multiples of this word, so 1.5 holds one word but not two.
    float word = LayOut("mmmm").width;
    EXPECT_EQ(Lines(LayOut("mmmm mmmm mm", {word * 1.5f, 9})), "mmmm |mmmm |mm|");
    EXPECT_EQ(Lines(LayOut("<nobr>mmmm mmmm</nobr> mm", {word * 1.5f, 9})), "mmmm mmmm |mm|");
    // Thin spaces inside a number don't allow a break, so the number moves down whole.
    EXPECT_EQ(Lines(LayOut("mmmm 10\u2009000\u2009000", {word * 1.8f, 9})), "mmmm |10\u2009000\u2009000|");
    // "mmmm 7" would fit on the first line, but the number stays with the word after it.
    EXPECT_EQ(Lines(LayOut("mmmm 7 mmmm", {word * 1.8f, 9})), "mmmm |7 mmmm|");
    EXPECT_EQ(Lines(LayOut("mm\u00A07 mmmm", {word * 1.3f, 9})), "mm\u00A07 |mmmm|");
    EXPECT_EQ(Lines(LayOut("mmmm mm-mm", {word * 1.8f, 9})), "mmmm |mm-mm|");
    // The box holds "mm mmmm" but not the mark, which takes the word before it along instead of
    // starting a line alone.
    EXPECT_EQ(Lines(LayOut("mm mmmm !", {LayOut("mm mmmm").width * 1.02f, 9})), "mm |mmmm !|");
    // Three words would fit, yet the break comes after two, so that the last word isn't left
    // alone.
    EXPECT_EQ(Lines(LayOut("mm mm mm mm", {LayOut("mm mm mm").width * 1.02f, 9})), "mm mm |mm mm|");
    // A word wider than its box is cut, never lost.
    EXPECT_EQ(Lines(LayOut("mmmmmmmm", {word * 1.01f, 9})), "mmmm|mmmm|");
    TextSettings oneLine{.text = "mmmm mmmm", .box = {word, 9}, .wraps = false};
    EXPECT_EQ(Lines(LayOut(oneLine)), "mmmm mmmm|");
}

TEST(TextLayout, AutoSizeFillsTheBoxWithoutBreakingWords) {
    for (const char* text : {"Acheter", "Acheter maintenant des billes", "<nobr>Acheter maintenant", "a<br>b<br>c"}) {
        TextSettings settings{.text = text, .autoSize = true, .minSize = 1, .maxSize = 50, .box = {3, 1}};
        TextLayout layout = LayOut(settings);
        EXPECT_GT(settings.size, 1) << text;
        EXPECT_LE(layout.width, 3.001f) << text;
        EXPECT_LE(layout.height, 1.001f) << text;
        EXPECT_TRUE(layout.width > 2.5f || layout.height > 0.85f) << text << layout.width << ' ' << layout.height;
        settings.autoSize = false;
        // Two percent more must overflow the box, which proves that the size found was close to
        // the largest possible.
        settings.size *= 1.02f;
        TextLayout larger = LayOut(settings);
        EXPECT_TRUE(larger.width > 3 || larger.height > 1) << text;
    }
    TextSettings tooLong{.text = "mmmmmmmmmmmmmmmmmmmmmmmm", .autoSize = true, .minSize = 2, .maxSize = 5, .box = {1, 1}};
    LayOut(tooLong);
    // The smallest size wins even though the text doesn't fit at it.
    EXPECT_EQ(tooLong.size, 2);
}

TEST(TextLayout, SizesAndAlignment) {
    TextSettings settings{.text = "HH<size=50%>HH", .box = {20, 10}, .align = TextAlign::Left, .anchor = TextAnchor::Top};
    TextLayout layout = LayOut(settings);
    auto height = [&](int i) { return layout.characters[i].topLeft.y - layout.characters[i].bottomLeft.y; };
    EXPECT_NEAR(height(3), height(0) / 2, 0.01f);
    // The box is centred on the origin: 20 wide and 10 high, it has its left edge at -10 and its
    // top at 5.
    EXPECT_NEAR(layout.characters[0].origin, -10, 1e-4f);
    EXPECT_NEAR(layout.lines[0].high.y, 5, 1e-4f);
    settings.align = TextAlign::Right, settings.marginRight = 1;
    layout = LayOut(settings);
    // The right edge at 10 less the margin of 1 gives 9 for the end of the last letter.
    EXPECT_NEAR(layout.characters[3].advance, 9, 1e-3f);
    // The capitals stand in the middle of the box.
    TextSettings middle{.text = "H"};
    layout = LayOut(middle);
    EXPECT_NEAR(layout.characters[0].topLeft.y + layout.characters[0].bottomLeft.y, 0, 0.02f);
    EXPECT_NEAR(layout.characters[0].topLeft.x + layout.characters[0].topRight.x, 0, 0.05f);
}

TEST(TextLayout, MarksOfDirectionTakeNoRoom) {
    TextLayout plain = LayOut("9"), marked = LayOut("\u200E\u200E9");
    EXPECT_NEAR(plain.width, marked.width, 1e-4f);
    // The marks remain as characters, so indices still match the text, but they add no width.
    EXPECT_EQ(marked.characters.size(), 3u);
    EXPECT_FALSE(marked.characters[0].visible);
    EXPECT_NEAR(plain.characters[0].bottomLeft.x, marked.characters[2].bottomLeft.x, 1e-4f);
    EXPECT_GT(LayOut("9\u20099").width, LayOut("99").width);
    EXPECT_GT(LayOut("9\u00A09").width, LayOut("9\u20099").width);
}

TEST(TextLayout, BothDirectionsInOneLine) {
    TextLayout layout = LayOut("ab \u05D0\u05D1 cd");
    auto x = [&](int i) { return layout.characters[i].origin; };
    EXPECT_LT(x(0), x(1));
    // Hebrew runs from right to left, so its first letter stands to the right of its second, while
    // "cd" still follows the pair on the right.
    EXPECT_GT(x(3), x(4));
    EXPECT_GT(x(6), x(3));
    layout = LayOut("\u05D0\u05D1, abcd?");  // a name first
    // The line keeps its direction from left to right although it begins with Hebrew: the question
    // mark ends up right of the "d", and the Latin word right of the name.
    EXPECT_GT(x(8), x(7));
    EXPECT_GT(x(4), x(0));
}

TEST(TextLayout, ANewLayoutPutsGlyphsBackAndKeepsToItsColours) {
    TextSettings settings{.text = "a<color=#FF000080>b</color><alpha=#80>c", .color = Color{0, 0, 1, 0.5f}};
    TextLayout layout = LayOut(settings);
    auto color = [&](int i) { return layout.meshes[0].colors[layout.characters[i].vertex]; };
    // The alpha of a tag is multiplied by that of the settings: 0x80 is 128, and half of it is 64.
    // The last letter is blue again because its colour tag was closed.
    EXPECT_EQ(color(0), Color32(0, 0, 255, 128));
    EXPECT_EQ(color(1), Color32(255, 0, 0, 64));
    EXPECT_EQ(color(2), Color32(0, 0, 255, 64));
    std::vector<Vec3> rest = layout.meshes[0].positions;
    // Moves the vertices as an animation would; the new layout must not keep any of it.
    for (Vec3& p : layout.meshes[0].positions) p.z = 5;
    layout.Make(settings);
    EXPECT_EQ(layout.meshes[0].positions, rest);
}

TEST(TextLayout, FallbackFontsDrawInAMeshOfTheirOwn) {
    Font& font = *Fonts::Default();
    const char* chinese = "\u4F60";
    // The test needs a character that the default font lacks and its fallbacks have.
    if (font.HasAll(chinese) || !font.HasAll(chinese, true)) GTEST_SKIP() << "the fallback fonts are not baked";
    TextLayout layout = LayOut(std::string("a") + chinese);
    EXPECT_EQ(layout.meshes.size(), 2u);
    EXPECT_TRUE(layout.characters[1].visible);
    // The index counts within the character's own mesh, and there too 0 is left for invisible
    // characters.
    EXPECT_NE(layout.characters[1].vertex, 0);
}

class TextComponent : public EngineTest {
protected:
    // Members are set up in the order of their declaration, so the object exists before the text
    // is added to it.
    SceneObject& object = Scene::Create("Titre");
    Ref<Text> text = object.Add<Text>();
};

TEST_F(TextComponent, IsLaidOutOnceInTheFrameWhenASettingChanged) {
    int layouts = 0;
    text->laidOut.Add(Action<Text&>(Unowned{[&](Text&) { ++layouts; }}));
    text->text = "12";
    // Setting the text only marks it as changed; the width stays 0 until a frame lays it out.
    EXPECT_EQ(text->RenderedWidth(), 0);
    Frame::Step();
    EXPECT_EQ(layouts, 1);
    float width = text->RenderedWidth();
    EXPECT_GT(width, 0);
    Frame::Step();
    EXPECT_EQ(layouts, 1);
    text->SetAlpha(0.5f);
    // Two changes before one frame must lead to a single layout.
    text->text = "1234";
    EXPECT_TRUE(text->HasChanged());
    Frame::Step();
    EXPECT_EQ(layouts, 2);
    EXPECT_GT(text->RenderedWidth(), width);
    EXPECT_FALSE(text->HasChanged());
}

TEST_F(TextComponent, AHiddenOneIsMeasuredOnRequest) {
    object.SetActive(false);
    text->text = "Acheter";
    text->autoSize = true, text->maxSize = 50, text->box = {2, 1};
    // Does nothing while the object is off; passing true below asks for the layout all the same.
    text->LayOut();
    EXPECT_TRUE(text->Layout().characters.empty());
    text->LayOut(true);
    // Automatic sizing fills the width of the box, which is 2, and lowers the size from its
    // maximum to do so.
    EXPECT_NEAR(text->RenderedWidth(), 2, 0.05f);
    EXPECT_LT(text->size, 50);
}

TEST_F(TextComponent, ListenersShapeItBeforeItIsDrawnAndEveryLayoutStartsAtRest) {
    text->text = "ab";
    text->shaping.Add(Action<TextLayout&>(Unowned{[](TextLayout& layout) {
        for (Vec3& p : layout.meshes[0].positions) p.y += 5;
    }}));
    text->LayOut();
    float low = text->WorldBounds().low.y;
    EXPECT_GT(low, 4);
    // Forces another layout without a change. If it started from the lifted vertices, the text
    // would stand 5 higher still.
    text->LayOut(false, true);
    EXPECT_NEAR(text->WorldBounds().low.y, low, 1e-4f);
    for (Vec3& p : text->Layout().meshes[0].positions) p.y += 1;
    // Shows vertices edited by hand without a new layout, so the listener doesn't add its 5 again.
    text->ShowVertices();
    EXPECT_NEAR(text->WorldBounds().low.y, low + 1, 1e-4f);
}

TEST_F(TextComponent, PartsKeepTheMaterialThatTheyWereGiven) {
    text->text = "a<material=ZavEzovari SDF Noir>b</material>c";
    text->LayOut();
    auto parts = object.GetAll<TextPart>();
    // The letter with its own material is drawn by one separate part; the others stay with the
    // text itself.
    ASSERT_EQ(parts.size(), 1u);
    EXPECT_EQ(parts[0]->material, Material::Named("ZavEzovari SDF Noir"));
    Shared<Material> masked = parts[0]->material->Clone();
    // A material set from outside must survive the next layout, which therefore has to reuse the
    // part and leave its material alone.
    parts[0]->material = masked;
    text->text += "d";
    text->LayOut();
    EXPECT_EQ(object.GetAll<TextPart>().size(), 1u);
    EXPECT_EQ(parts[0]->material, masked);
}

}  // namespace
