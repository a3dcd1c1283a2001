/*
 * Checks that Picture::Decode reads GIF, PNG, WebP and JPEG, and that it refuses or at least
 * survives other and damaged bytes. The inputs are small files written out as bytes or made by Png
 * and Jpeg, then changed at known offsets. Many cases ask only that Decode returns, so a crash or
 * an endless loop is what would fail them.
 */
#include <gtest/gtest.h>

#include <chrono>

#include "engine/draw/Picture.h"

using namespace std::string_view_literals;

namespace {

using Pixels = std::vector<std::uint8_t>;

/// Two by two: red, clear; clear, red.
constexpr auto GIF = "GIF89a\2\0\2\0\x80\0\0\xFF\0\0\0\0\xFF!\xF9\4\1\0\0\1\0,\0\0\0\0\2\0\2\0\0\2\3\x44\2\5\0;"sv;
// The sv suffix keeps the zero bytes, at which a plain C string would end.
constexpr auto WEBP = "RIFF\x1A\0\0\0WEBPVP8L\r\0\0\0/\0\0\0\x10\x07\x10\x11\x11\x88\x88\xFE\x07\0"sv;

TEST(DecodeTest, TellsFormatsByTheirFirstBytes) {
    // Four RGBA pixels, row by row. Clear ones must come out as zeros in all four bytes, not with
    // a leftover colour.
    const Pixels red{255, 0, 0, 255, 0, 0, 0, 0, 0, 0, 0, 0, 255, 0, 0, 255};
    auto gif = Picture::Decode(GIF);
    ASSERT_TRUE(gif);
    EXPECT_EQ(gif->width, 2);
    EXPECT_EQ(gif->rgba, red);
    auto png = Picture::Decode(gif->Png());
    ASSERT_TRUE(png);
    EXPECT_EQ(png->rgba, red);
    auto webp = Picture::Decode(WEBP);
    ASSERT_TRUE(webp);
    EXPECT_EQ(webp->height, 1);

    for (std::string_view other : {""sv, "RIFF"sv, "GIF8"sv, "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'/>"sv,
                                   "BM\x3A\0\0\0\0\0\0\0\x36\0\0\0\x28\0\0\0\1\0\0\0\1\0\0\0\1\0\x18\0"sv})
        EXPECT_FALSE(Picture::Decode(other)) << other;
}

TEST(DecodeTest, PicturesThatClaimAllMemoryAreRefusedBeforeThat) {
    // Overwrites bytes without changing the length, so the rest of the file stays in place. The
    // offsets used below are those of the width and height in each format, and in the GIF both of
    // the screen and of its frame. In the PNG they become 60000 by 60000, which would take 14.4 GB
    // as RGBA.
    auto changed = [](std::string bytes, size_t at, std::string_view by) { return bytes.replace(at, by.size(), by); };
    const std::string png = Picture{1, 1, Pixels(4)}.Png();
    // The length is given because the bytes contain zeros.
    const std::string jpeg("\xFF\xD8\xFF\xE0\0\4ab\xFF\xC0\0\x0B\x08\xFF\xFF\xFF\xFF\1\1\x11\0", 21);
    const auto start = std::chrono::steady_clock::now();
    for (const std::string& large : {changed(png, 16, "\0\0\xEA\x60\0\0\xEA\x60"sv), jpeg, changed(std::string(GIF), 6, "\xFF\xFF\xFF\xFF"sv),
                                     changed(std::string(GIF), 32, "\xFF\xFF\xFF\xFF"sv), changed(std::string(WEBP), 21, "\xFF\xFF\xFF\x0F"sv)})
        EXPECT_FALSE(Picture::Decode(large));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(1));
}

TEST(DecodeTest, DamagedPngsAndEndlessJpegsEnd) {
    const Picture dot{8, 8, Pixels(256, 255)};
    constexpr auto DOTS_PER_METRE = "\0\0\0\x09pHYs\0\0\x0B\x13\0\0\x0B\x13\1\0\x9A\x9C\x18"sv;
    // 33 is the end of the header chunk: 8 bytes of signature and 25 of chunk. The second copy
    // goes before the closing chunk of 12 bytes, so the cuts below also fall into extra chunks
    // before and after the pixels.
    std::string png = dot.Png().insert(33, DOTS_PER_METRE);
    png.insert(png.size() - 12, DOTS_PER_METRE);
    const std::string jpeg = dot.Jpeg(90);
    ASSERT_TRUE(Picture::Decode(png));
    for (size_t end = 0; end < png.size(); ++end) Picture::Decode(png.substr(0, end));
    const std::string header = png.substr(8, 25), disguise("\0\0\0\x0Dnone", 8);
    // The inserted chunk has the header's length and content but another name. A reader that took
    // the size from fixed offsets, without looking at the name, would accept it.
    EXPECT_FALSE(Picture::Decode(std::string(png).insert(8, disguise + header.substr(8)))) << "another chunk tells the size";

    constexpr auto NO_PIXELS = "\0\0\0\0IDAT\x35\xAF\x06\x1E"sv;
    EXPECT_FALSE(Picture::Decode(png.substr(0, 33).append(NO_PIXELS).append(NO_PIXELS)));

    // From the marker that starts the scan up to the two bytes that end the picture. Repeated 200
    // times, it makes a small file that costs a decoder far more work.
    const std::string scan = jpeg.substr(jpeg.find("\xFF\xDA"), jpeg.size() - 2 - jpeg.find("\xFF\xDA"));
    std::string endless = jpeg;
    for (int i = 0; i < 200; ++i) endless.insert(endless.size() - 2, scan);
    EXPECT_TRUE(Picture::Decode(jpeg));
    EXPECT_FALSE(Picture::Decode(endless));
    std::string film;
    // These markers lie behind the end of the picture, so they must not count as scans. The
    // literal is in two parts because the f would otherwise be read as a further hex digit.
    for (int i = 0; i < 200; ++i) film += "\xFF\xDA" "film";
    EXPECT_TRUE(Picture::Decode(jpeg + film)) << "as phones write them";
}

TEST(DecodeTest, DamagedGifsHarmNothing) {
    int read = 0;
    for (size_t at = 0; at < GIF.size(); ++at)
        for (int value = 0; value < 256; value += 5) {
            std::string damaged(GIF);
            damaged[at] = char(value);
            read += Picture::Decode(damaged).has_value();
            Picture::Decode(damaged.substr(0, at));
        }
    // Some variants still decode, so the damage also reached code behind the format check.
    EXPECT_GT(read, 0);
}

}  // namespace
