/*
 * Renders small scenes into a window without a display, reads the pixels back and compares colours
 * at places given in world units. PictureTest opens the window before a scene is built and closes
 * it after the base class has torn down. Its tests place squares, run Frame::Step and then look
 * through At. The PhotoTest cases need no window: they cut, scale, encode and decode pictures held
 * as four bytes a pixel, with row 0 at the top.
 */
#include <gtest/gtest.h>

#include "engine/app/Frame.h"
#include "engine/app/Window.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "tests/engine/EngineTest.h"

// Weak, so its address is null where no sanitizer is linked in. The last test asks for that before
// it calls it.
extern "C" __attribute__((weak)) size_t __sanitizer_get_current_allocated_bytes();

namespace {

constexpr int SIZE = 64;
constexpr Color RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1}, BLUE{0, 0, 1, 1};

/// Draws small scenes without a display and looks at pixels. The view is 8 units high and wide.
class PictureTest : public EngineTest {
protected:
    void SetUp() override {
        window = std::make_unique<Window>("test", SIZE, SIZE, true);
        Camera& camera = Camera::Main();
        camera.orthographic = true;
        // Half the height: the view runs from -4 to 4 both ways, with 8 pixels a unit.
        camera.orthographicSize = 4;
    }
    void TearDown() override {
        // The base class goes first, while the window still exists.
        EngineTest::TearDown();
        window = {};
    }

    /// A square of one colour.
    static SpriteRenderer& Square(Vec2 at, float size, const Color& color, int order = 0) {
        SceneObject& object = Scene::Create("square");
        object.SetLocalPosition(at);
        auto renderer = object.Add<SpriteRenderer>();
        renderer->SetSprite(Sprite::Of(Texture::White()));
        renderer->SetSize({size, size});
        renderer->color = color;
        renderer->order = order;
        return *renderer;
    }
    static Color At(const Picture& picture, Vec2 world) {
        // World y points up and rows count down, so y is turned over: (1, 2) gives pixel (40, 16).
        // Places must lie inside the view, as x = 4 would already be column 64.
        int x = int((world.x + 4) / 8 * float(picture.width)), y = int((4 - world.y) / 8 * float(picture.height));
        const std::uint8_t* p = &picture.rgba[size_t(y * picture.width + x) * 4];
        return {p[0] / 255.f, p[1] / 255.f, p[2] / 255.f, p[3] / 255.f};
    }
    static Color At(Vec2 world) { return At(Gpu::ReadScreen(), world); }

    std::unique_ptr<Window> window;
};

TEST_F(PictureTest, DrawsInOrderAndBlends) {
    // The green square is made last but has the lowest order, so the red one covers it. Half-clear
    // blue over red gives half of both.
    Square({0, 0}, 4, RED), Square({1, 1}, 2, {0, 0, 1, 0.5f}, 1), Square({-1, -1}, 2, GREEN, -1);
    Frame::Step();
    EXPECT_EQ(At({-1, -1}), RED);
    EXPECT_NEAR(At({1, 1}).r, 0.5f, 0.01f);
    EXPECT_NEAR(At({1, 1}).b, 0.5f, 0.01f);
    EXPECT_EQ(At({3, 3}), BLACK);
}

TEST_F(PictureTest, MasksAndClipsCutThingsOff) {
    auto stencil = [](float compare, float pass, const Color& color) {
        auto material = Material::Of("tavrinEx/SpriteStencil");
        material->properties.Set("_Color", color);
        material->properties.Set("_StencilID", 3);
        material->properties.Set("_StencilComp", compare);
        material->properties.Set("_StencilOpPass", pass);
        return material;
    };
    // Drawn first and in a clear colour, this square just marks the middle. The next two compare
    // with the mark under the same ID, red showing inside it and green outside.
    Square({0, 0}, 2, WHITE).material = stencil(8, 2, CLEAR);
    Square({0, 0}, 6, RED, 1).material = stencil(3, 0, WHITE);
    Square({0, 0}, 6, GREEN, 2).material = stencil(6, 0, WHITE);
    // Blue would cover x from 0 to 4, but the clip leaves it x from 2 to 3 and y from -1 to 0.
    Square({2, 0}, 4, BLUE, 3).clip = Rect{2, -1, 1, 1};
    Frame::Step();
    EXPECT_EQ(At({0, 0}), RED) << "inside the mask";
    EXPECT_EQ(At({2, 1}), GREEN) << "outside";
    EXPECT_EQ(At({2.5f, -0.5f}), BLUE);
    EXPECT_EQ(At({1.5f, -0.5f}), GREEN);
}

TEST_F(PictureTest, OwnValuesOverrideTheMaterials) {
    auto tint = Material::Of("Shaders/SpriteTint");
    tint->properties.Set("_TintColor", GREEN);
    tint->properties.Set("_TintPower", 1);
    Square({-1, 0}, 1, RED).material = tint;
    SpriteRenderer& own = Square({1, 0}, 1, RED);
    own.material = tint;
    // Both squares share one material. The own value applies to this renderer alone, and clearing
    // it brings the material's value back.
    own.OwnProperties().Set("_TintPower", 0);
    Frame::Step();
    EXPECT_EQ(At({-1, 0}), GREEN);
    EXPECT_EQ(At({1, 0}), RED);
    own.ClearOwnProperties();
    Frame::Step();
    EXPECT_EQ(At({1, 0}), GREEN);
}

TEST_F(PictureTest, PicturesOfPicturesStandUpright) {
    SceneObject& object = Scene::Create("camera");
    object.SetPosition({0, 0, -10});
    Camera& camera = *object.Add<Camera>();
    camera.orthographic = true, camera.orthographicSize = 4;
    camera.target = Texture::Target(SIZE, SIZE);
    SpriteRenderer& square = Square({1, 2}, 1, RED);
    Frame::Step();
    Picture seen = camera.target->Read();
    EXPECT_EQ(At(seen, {1, 2}), RED);
    // A picture upside down would have the square here. Empty places of a target stay clear, while
    // those of the screen are black.
    EXPECT_EQ(At(seen, {1, -2}), CLEAR);

    auto copy = Texture::Target(SIZE, SIZE), blurred = Texture::Target(SIZE, SIZE);
    // Runs once the main camera has drawn, when the screen holds the picture. It takes the
    // textures by reference, so they must live as long as frames are drawn.
    Camera::Main().drawn.Add({Unowned{[&] {
        copy->TakeScreen();
        auto blur = Material::Of("Shaders/Blur");
        // One pixel sideways and none upwards.
        blur->properties.Set("_Step", Vec2{1.f / SIZE, 0});
        blurred->Take(copy, *blur);
    }}});
    Frame::Step();
    EXPECT_EQ(At(copy->Read(), {1, 2}), RED);
    EXPECT_EQ(At(copy->Read(), {1, -2}), BLACK);
    // The square ends at x = 1.5, and 1.6 falls in the first column beside it, which gets its red
    // from the blur alone.
    Color edge = At(blurred->Read(), {1.6f, 2});
    EXPECT_GT(edge.r, 0.05f);
    EXPECT_LT(edge.r, 0.5f);
    EXPECT_EQ(At(blurred->Read(), {1, 3}), BLACK) << "only sideways";

    Gpu::HandedOver();
    auto late = Texture::Target(SIZE, SIZE);
    late->TakeScreen();
    EXPECT_EQ(At(late->Read(), {1, 2}), RED) << "also once the window has taken the frame";

    // Shown as a sprite it is as it was.
    square.Object().SetActive(false);
    camera.SetEnabled(false);
    // Fills the whole view with the copy, so a place should show what it showed before.
    Square({0, 0}, 8, WHITE).SetSprite(Sprite::Of(copy));
    Frame::Step();
    EXPECT_EQ(At({1, 2}), RED);
}

TEST_F(PictureTest, ScreenImagesLieAboveTheWorld) {
    Square({0, 0}, 8, GREEN).sortingLayer = SortingLayer::SurPopUp;
    auto image = Scene::Create("image").Add<ScreenImage>();
    image->color = RED;
    // The lower half of the screen, of which the fill then paints the left half.
    image->share = {0, 0, 1, 0.5f};
    image->fill = 0.5f;
    Frame::Step();
    EXPECT_EQ(At({-1, -1}), RED);
    EXPECT_EQ(At({1, -1}), GREEN);
    EXPECT_EQ(At({-1, 1}), GREEN);
    // Pixels count from the bottom here: 10 is within the lower 32 rows, 40 is not.
    EXPECT_TRUE(image->Covers({60, 10})) << "also where it is not filled";
    EXPECT_FALSE(image->Covers({60, 40}));
}

TEST(PhotoTest, APartIsCutOutScaledAndWrittenAsJpeg) {
    // Stripes of one pixel, black and white, beside a red square that starts at 64.
    Picture photo{128, 64, {}};
    for (int i = 0; i < 128 * 64; ++i) {
        int x = i % 128;
        std::uint8_t stripe = x % 2 ? 255 : 0;
        if (x < 64) photo.rgba.insert(photo.rgba.end(), {stripe, stripe, stripe, 255});
        else photo.rgba.insert(photo.rgba.end(), {255, 0, 0, 255});
    }
    // Reads green, which is 255 in white but 0 in black and in red.
    auto pixel = [](const Picture& picture, int x, int y) { return int(picture.rgba[size_t(y * picture.width + x) * 4 + 1]); };
    Picture small = photo.Part({0, 0, 128, 64}, 16, 8);
    // Eight columns become one, four black and four white, which average 127.5.
    EXPECT_NEAR(pixel(small, 3, 4), 128, 3) << "stripes become grey";
    Picture square = photo.Part({64, 0, 64, 64}, 100, 100);
    // Column 63 is white, so scaling that reached across the edge would raise this above 0.
    EXPECT_EQ(pixel(square, 0, 50), 0) << "nothing from beside the part";

    auto read = Picture::Decode(square.Jpeg(100));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 100);
    EXPECT_NEAR(read->rgba[0], 255, 3);
    EXPECT_NEAR(pixel(*read, 99, 99), 0, 3);
    // All zero means wholly transparent. JPEG has no transparency, and such places must come out
    // white.
    Picture clear{8, 8, std::vector<std::uint8_t>(256)};
    EXPECT_NEAR(pixel(*Picture::Decode(clear.Jpeg(90)), 4, 4), 255, 3);
}

TEST(PhotoTest, AChosenOneStandsUprightAndIsNotTooLong) {
    Picture photo{6000, 20, std::vector<std::uint8_t>(6000 * 20 * 4, 255)};  // white, its upper left corner black
    // Covers the first 10 rows. i / 4 % 6000 is the column, and the fourth byte of a pixel, its
    // alpha, stays at 255.
    for (int i = 0; i < 10 * 6000 * 4; ++i)
        if (i / 4 % 6000 < 3000 && i % 4 < 3) photo.rgba[size_t(i)] = 0;
    const std::string jpeg = photo.Jpeg(95), file = Files::DataFolder() + "/photo.jpg";
    const struct {
        // The Exif orientation written into the file, and the corner where black must lie after
        // loading.
        int held, corner;  // of the black one, clockwise from the upper left
    } cases[] = {{1, 0}, {2, 1}, {3, 2}, {4, 3}, {5, 0}, {6, 1}, {7, 2}, {8, 3}};
    for (const auto& c : cases) {
        // The length is given because the block holds zero bytes. Byte 29 then takes the
        // orientation of the case.
        std::string notes("\xFF\xE1\0\x22" "Exif\0\0" "MM\0\x2A\0\0\0\x08" "\0\1" "\x01\x12\0\3\0\0\0\1\0\0\0\0" "\0\0\0\0", 36);
        notes[29] = char(c.held);
        // The block goes right after the two bytes that open a JPEG.
        Files::Write(file, jpeg.substr(0, 2) + notes + jpeg.substr(2));
        const auto read = Picture::LoadPhoto(file);
        ASSERT_TRUE(read) << c.held;
        // Orientations from 5 on turn the picture by a quarter, so its long side becomes the
        // height.
        EXPECT_EQ(c.held < 5 ? read->width : read->height, Picture::LONGEST_PHOTO);
        EXPECT_LT(c.held < 5 ? read->height : read->width, 20);
        const int right = read->width - 1, low = read->height - 1;
        const std::pair<int, int> corners[] = {{0, 0}, {right, 0}, {right, low}, {0, low}};
        for (int corner = 0; corner < 4; ++corner) {
            const auto [x, y] = corners[corner];
            EXPECT_EQ(read->rgba[size_t(y * read->width + x) * 4] < 128, corner == c.corner) << c.held << " " << corner;
        }
    }
}

TEST_F(PictureTest, FramesShownWithoutADisplayLeaveMemoryLevel) {
    if (!__sanitizer_get_current_allocated_bytes) GTEST_SKIP() << "only sanitizers count what is held";
    for (int i = 0; i < 200; ++i) Square({0, 0}, 4, RED);
    constexpr int WARM = 1500;  // until then the driver still fills its stores
    size_t before = 0;
    for (int frame = 0; frame < WARM + 500; ++frame) {
        if (frame == WARM) before = __sanitizer_get_current_allocated_bytes();
        Frame::Step();
        window->Show();
    }
    // 500 frames of 200 squares draw 100,000 squares, so keeping 10 bytes for each would already
    // fail.
    EXPECT_LT(__sanitizer_get_current_allocated_bytes(), before + 1'000'000);
}

}  // namespace
