#include "engine/draw/Picture.h"

#include <SDL_image.h>
#include <gif_lib.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>

#include "engine/files/Files.h"

namespace {

struct Surface {
    SDL_Surface* it = nullptr;
    explicit Surface(SDL_Surface* surface) : it(surface) {}
    ~Surface() { SDL_FreeSurface(it); }
    Surface(const Surface&) = delete;
};

/// SDL keeps what it says of a failure for each thread, and gives it back by itself only in threads of its own.
struct ThreadEnd {
    ~ThreadEnd() { SDL_TLSCleanup(); }
};

// Pictures come from outside. A few bytes can claim a size that takes all memory, so it is read before anything is decoded.

struct Size {
    std::uint64_t width = 0, height = 0;
    static constexpr std::uint64_t MOST_PIXELS = 4096 * 4096, LONGEST = Picture::LARGEST;
    bool Fits(std::uint64_t most = MOST_PIXELS) const {
        return width > 0 && height > 0 && width <= LONGEST && height <= LONGEST && width * height <= most;
    }
};

/// A number of some bytes, the first one being the highest; 0 beyond the end.
std::uint64_t BigEndian(std::string_view bytes, size_t at, int count) {
    std::uint64_t number = 0;
    for (int i = 0; i < count; ++i) number = number << 8 | (at + i < bytes.size() ? std::uint8_t(bytes[at + i]) : 0);
    return number;
}
std::uint64_t LittleEndian(std::string_view bytes, size_t at, int count) {
    std::uint64_t number = 0;
    while (count--) number = number << 8 | BigEndian(bytes, at + count, 1);
    return number;
}

// The header comes first: the library would pass over another chunk in front of it. Without the end, in a file that was cut
// or damaged, the library may wait for ever.
Size OfPng(std::string_view bytes) {
    constexpr size_t FIRST = 8, AROUND = 12;  // of a chunk: length and name before its content, a check sum behind
    for (size_t at = FIRST; at + AROUND <= bytes.size(); at += AROUND + BigEndian(bytes, at, 4)) {
        const std::string_view name = bytes.substr(at + 4, 4);
        if ((name == "IHDR") != (at == FIRST)) return {};
        if (name == "IEND") return {BigEndian(bytes, 16, 4), BigEndian(bytes, 20, 4)};
    }
    return {};
}

// Each scan goes over the whole picture once more. Cameras and programs write about ten at most. The third byte, of the
// length, is always 0: without it, scans would be found in the film that some phones add behind a photo.
bool HasEndlessScans(std::string_view jpeg) {
    constexpr int MOST = 100;
    constexpr std::string_view SCAN("\xFF\xDA\0", 3);
    int scans = 0;
    for (size_t at = 0; scans <= MOST && (at = jpeg.find(SCAN, at)) != jpeg.npos; ++at) ++scans;
    return scans > MOST;
}

Size OfJpeg(std::string_view bytes) {
    if (HasEndlessScans(bytes)) return {};
    for (size_t at = 2; (at = bytes.find('\xFF', at)) != bytes.npos;) {
        if ((at = bytes.find_first_not_of('\xFF', at)) == bytes.npos) break;
        const std::uint64_t marker = BigEndian(bytes, at++, 1);
        if (marker <= 0x01 || (marker >= 0xD0 && marker <= 0xD8)) continue;  // nothing belongs to these
        if (marker == 0xD9 || marker == 0xDA) break;
        const bool frame = marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (frame) return {BigEndian(bytes, at + 5, 2), BigEndian(bytes, at + 3, 2)};
        at += BigEndian(bytes, at, 2);
    }
    return {};
}

Size OfWebp(std::string_view bytes) {
    const std::string_view kind = bytes.substr(std::min<size_t>(12, bytes.size()), 4);
    if (kind == "VP8X") return {LittleEndian(bytes, 24, 3) + 1, LittleEndian(bytes, 27, 3) + 1};
    if (kind == "VP8 ") return {LittleEndian(bytes, 26, 2) & 0x3FFF, LittleEndian(bytes, 28, 2) & 0x3FFF};
    const std::uint64_t both = LittleEndian(bytes, 21, 4);
    return kind == "VP8L" ? Size{(both & 0x3FFF) + 1, (both >> 14 & 0x3FFF) + 1} : Size{};
}

template <SDL_Surface* (*LOAD)(SDL_RWops*), Size (*SIZE)(std::string_view)>
std::optional<Picture> Read(std::string_view bytes, std::uint64_t most) {
    if (!SIZE(bytes).Fits(most)) return {};
    static thread_local ThreadEnd end;
    SDL_RWops* from = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    Surface decoded(LOAD(from));
    SDL_RWclose(from);
    if (!decoded.it) return {};
    Surface surface(SDL_ConvertSurfaceFormat(decoded.it, SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface.it) return {};
    Picture picture{surface.it->w, surface.it->h, {}};
    size_t row = size_t(picture.width) * 4;
    picture.rgba.resize(row * picture.height);
    for (int y = 0; y < picture.height; ++y)
        std::memcpy(&picture.rgba[y * row], static_cast<char*>(surface.it->pixels) + size_t(y) * surface.it->pitch, row);
    return picture;
}

// GIF. SDL_image 2.6 writes over foreign memory when it reads a damaged one.

using Gif = std::unique_ptr<GifFileType, decltype([](GifFileType* file) { DGifCloseFile(file, nullptr); })>;

/// The image that comes next in the file, at its place.
std::optional<Picture> ReadGifImage(GifFileType& gif, int transparent) {
    if (DGifGetImageDesc(&gif) != GIF_OK) return {};
    const GifImageDesc& image = gif.Image;
    Picture picture{std::max(gif.SWidth, image.Left + image.Width), std::max(gif.SHeight, image.Top + image.Height), {}};
    const ColorMapObject* colors = image.ColorMap ? image.ColorMap : gif.SColorMap;
    if (!colors || !Size{std::uint64_t(picture.width), std::uint64_t(picture.height)}.Fits()) return {};
    picture.rgba.resize(size_t(picture.width) * picture.height * 4);

    std::vector<GifPixelType> line(size_t(image.Width));
    auto readLine = [&](int y) {
        if (DGifGetLine(&gif, line.data(), image.Width) != GIF_OK) return false;
        std::uint8_t* to = &picture.rgba[(size_t(image.Top + y) * picture.width + image.Left) * 4];
        for (int index : line) {
            if (index != transparent && index < colors->ColorCount) {
                const GifColorType& color = colors->Colors[index];
                to[0] = color.Red, to[1] = color.Green, to[2] = color.Blue, to[3] = 255;
            }
            to += 4;
        }
        return true;
    };
    struct Pass {
        int first, step;
    };
    static constexpr Pass WHOLE[] = {{0, 1}}, INTERLACED[] = {{0, 8}, {4, 8}, {2, 4}, {1, 2}};
    for (Pass pass : image.Interlace ? std::span<const Pass>(INTERLACED) : std::span<const Pass>(WHOLE))
        for (int y = pass.first; y < image.Height; y += pass.step)
            if (!readLine(y)) return {};
    return picture;
}

std::optional<Picture> ReadGif(std::string_view bytes) {
    auto read = [](GifFileType* file, GifByteType* to, int count) {
        auto& left = *static_cast<std::string_view*>(file->UserData);
        const size_t taken = left.copy(reinterpret_cast<char*>(to), size_t(count));
        left.remove_prefix(taken);
        return int(taken);
    };
    Gif gif(DGifOpen(&bytes, read, nullptr));
    int transparent = NO_TRANSPARENT_COLOR;
    for (GifRecordType record; gif && DGifGetRecordType(gif.get(), &record) == GIF_OK && record != TERMINATE_RECORD_TYPE;) {
        if (record == IMAGE_DESC_RECORD_TYPE) return ReadGifImage(*gif, transparent);
        int kind = 0;
        GifByteType* block = nullptr;  // its length, then its bytes
        if (DGifGetExtension(gif.get(), &kind, &block) != GIF_OK) return {};
        GraphicsControlBlock control;
        if (kind == GRAPHICS_EXT_FUNC_CODE && block && DGifExtensionToGCB(block[0], block + 1, &control) == GIF_OK)
            transparent = control.TransparentColor;
        while (block)
            if (DGifGetExtensionNext(gif.get(), &block) != GIF_OK) return {};
    }
    return {};
}

}  // namespace

static std::optional<Picture> Decoded(std::string_view bytes, std::uint64_t most) {
    using namespace std::string_view_literals;
    if (bytes.starts_with("\x89PNG\r\n\x1A\n"sv)) return Read<IMG_LoadPNG_RW, OfPng>(bytes, most);
    if (bytes.starts_with("\xFF\xD8\xFF"sv)) return Read<IMG_LoadJPG_RW, OfJpeg>(bytes, most);
    if (bytes.starts_with("RIFF"sv) && bytes.find("WEBP"sv) == 8) return Read<IMG_LoadWEBP_RW, OfWebp>(bytes, most);
    if (bytes.starts_with("GIF8"sv)) return ReadGif(bytes);
    return {};
}

std::optional<Picture> Picture::Decode(std::string_view bytes) { return Decoded(bytes, Size::MOST_PIXELS); }

std::optional<Picture> Picture::Load(const std::string& file) {
    auto bytes = Files::Read(file);
    return bytes ? Decode(*bytes) : std::nullopt;
}

namespace {

/// How a JPEG's camera was held: 1 upright, up to 8 as the file's notes count it. They stand in the format of another kind
/// of picture, with numbers in either order.
int OrientationOf(std::string_view jpeg) {
    constexpr std::string_view NOTES("Exif\0\0", 6);
    constexpr int ORIENTATION = 0x0112;
    const size_t at = jpeg.substr(0, 1 << 16).find(NOTES);
    if (!jpeg.starts_with("\xFF\xD8\xFF") || at == jpeg.npos) return 1;
    const std::string_view notes = jpeg.substr(at + NOTES.size());
    const auto number = notes.starts_with("II") ? LittleEndian : BigEndian;
    const size_t list = number(notes, 4, 4), count = number(notes, list, 2);
    for (size_t i = 0; i < count; ++i)
        if (const size_t entry = list + 2 + i * 12; number(notes, entry, 2) == ORIENTATION) {
            const int held = int(number(notes, entry + 8, 2));
            return held >= 1 && held <= 8 ? held : 1;
        }
    return 1;
}

Picture Upright(Picture photo, int held) {
    if (held == 1) return photo;
    const bool lies = held >= 5, fromRight = held == 2 || held == 3 || held >= 7, fromBelow = held == 3 || held == 4 || held == 6 || held == 7;
    Picture turned{lies ? photo.height : photo.width, lies ? photo.width : photo.height, std::vector<std::uint8_t>(photo.rgba.size())};
    for (int y = 0; y < turned.height; ++y)
        for (int x = 0; x < turned.width; ++x) {
            const int column = lies ? y : x, line = lies ? x : y;
            const size_t from = size_t(fromBelow ? photo.height - 1 - line : line) * photo.width + (fromRight ? photo.width - 1 - column : column);
            std::memcpy(&turned.rgba[(size_t(y) * turned.width + x) * 4], &photo.rgba[from * 4], 4);
        }
    return turned;
}

}  // namespace

std::optional<Picture> Picture::LoadPhoto(const std::string& file) {
    constexpr std::uint64_t MOST_PIXELS = 128 << 20;  // decoded, they take half a gigabyte
    const auto bytes = Files::Read(file);
    std::optional<Picture> photo = bytes ? Decoded(*bytes, MOST_PIXELS) : std::nullopt;
    if (!photo) return {};
    if (const int longest = std::max(photo->width, photo->height); longest > LONGEST_PHOTO) {
        const float share = float(LONGEST_PHOTO) / float(longest);
        auto shorter = [share](int length) { return std::max(1, int(std::lround(float(length) * share))); };
        photo = photo->Part({0, 0, float(photo->width), float(photo->height)}, shorter(photo->width), shorter(photo->height));
    }
    return Upright(std::move(*photo), OrientationOf(*bytes));
}

template <class Save>
static std::string Written(const Picture& picture, Save&& save) {
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(picture.rgba.data()), picture.width, picture.height,
                                                       32, picture.width * 4, SDL_PIXELFORMAT_RGBA32));
    std::string bytes(picture.rgba.size() + size_t(picture.height) * 16 + 4096, '\0');  // what does not shrink at all still fits
    SDL_RWops* to = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    bool written = surface.it && to && save(surface.it, to) == 0;
    bytes.resize(written ? size_t(SDL_RWtell(to)) : 0);
    if (to) SDL_RWclose(to);
    return bytes;
}

std::string Picture::Png() const {
    return Written(*this, [](SDL_Surface* from, SDL_RWops* to) { return IMG_SavePNG_RW(from, to, 0); });
}

std::string Picture::Jpeg(int quality) const {
    Picture solid = *this;
    for (size_t i = 0; i < solid.rgba.size(); i += 4) {
        int a = std::exchange(solid.rgba[i + 3], 255);
        for (size_t c = i; a < 255 && c < i + 3; ++c) solid.rgba[c] = std::uint8_t((solid.rgba[c] * a + 255 * (255 - a) + 127) / 255);
    }
    return Written(solid, [&](SDL_Surface* from, SDL_RWops* to) { return IMG_SaveJPG_RW(from, to, 0, quality); });
}

namespace {

/// What a new pixel takes from the old ones, along one axis.
struct Shares {
    int first = 0;
    std::vector<float> all;
};

// Each pixel is the mean of all that it covers, weighted towards its middle, so that fine patterns do not flicker; where a
// picture grows, the means of neighbours blend.
std::vector<Shares> SharesOf(float from, float length, int whole, int count) {
    const float step = length / float(count), reach = std::max(1.f, step);
    const int lowest = std::clamp(int(from), 0, whole - 1), highest = std::clamp(int(std::ceil(from + length)) - 1, lowest, whole - 1);
    std::vector<Shares> pixels(count);
    for (int i = 0; i < count; ++i) {
        const float middle = from + (float(i) + 0.5f) * step - 0.5f;
        Shares& shares = pixels[i];
        shares.first = std::clamp(int(std::ceil(middle - reach)), lowest, highest);
        const int last = std::clamp(int(std::floor(middle + reach)), shares.first, highest);
        float sum = 0;
        for (int p = shares.first; p <= last; ++p) sum += shares.all.emplace_back(std::max(1 - std::abs(float(p) - middle) / reach, 1e-4f));
        for (float& share : shares.all) share /= sum;
    }
    return pixels;
}

}  // namespace

Picture Picture::Part(const Rect& part, int toWidth, int toHeight) const {
    Picture made{toWidth, toHeight, std::vector<std::uint8_t>(size_t(toWidth) * toHeight * 4)};
    const auto columns = SharesOf(part.x, part.width, width, toWidth), rows = SharesOf(part.y, part.height, height, toHeight);
    std::vector<float> row(size_t(width) * 4);  // the old rows that one new row covers, in one; colours times their alpha
    for (int y = 0; y < toHeight; ++y) {
        std::fill(row.begin(), row.end(), 0.f);
        for (size_t i = 0; i < rows[y].all.size(); ++i) {
            const std::uint8_t* from = &rgba[(size_t(rows[y].first) + i) * width * 4];
            for (size_t x = 0; x < row.size(); x += 4) {
                float alpha = rows[y].all[i] * float(from[x + 3]) / 255;
                for (int c = 0; c < 3; ++c) row[x + c] += alpha * float(from[x + c]);
                row[x + 3] += alpha;
            }
        }
        for (int x = 0; x < toWidth; ++x) {
            float sum[4] = {};
            for (size_t i = 0; i < columns[x].all.size(); ++i)
                for (int c = 0; c < 4; ++c) sum[c] += columns[x].all[i] * row[(size_t(columns[x].first) + i) * 4 + c];
            std::uint8_t* to = &made.rgba[(size_t(y) * toWidth + x) * 4];
            for (int c = 0; c < 3 && sum[3] > 0; ++c) to[c] = std::uint8_t(std::min(sum[c] / sum[3] + 0.5f, 255.f));
            to[3] = std::uint8_t(sum[3] * 255 + 0.5f);
        }
    }
    return made;
}
