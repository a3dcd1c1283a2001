#include "engine/draw/Picture.h"

#include <SDL_image.h>

#include <cstring>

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

}  // namespace

std::optional<Picture> Picture::Decode(std::string_view bytes) {
    static thread_local ThreadEnd end;
    Surface decoded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
    if (!decoded.it || decoded.it->w > LARGEST || decoded.it->h > LARGEST) return {};
    Surface surface(SDL_ConvertSurfaceFormat(decoded.it, SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface.it) return {};
    Picture picture{surface.it->w, surface.it->h, {}};
    size_t row = size_t(picture.width) * 4;
    picture.rgba.resize(row * picture.height);
    for (int y = 0; y < picture.height; ++y)
        std::memcpy(&picture.rgba[y * row], static_cast<char*>(surface.it->pixels) + size_t(y) * surface.it->pitch, row);
    return picture;
}

std::optional<Picture> Picture::Load(const std::string& file) {
    auto bytes = Files::Read(file);
    return bytes ? Decode(*bytes) : std::nullopt;
}

std::string Picture::Png() const {
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(rgba.data()), width, height, 32,
                                                       width * 4, SDL_PIXELFORMAT_RGBA32));
    std::string bytes(rgba.size() + size_t(height) * 16 + 4096, '\0');  // what does not shrink at all still fits
    SDL_RWops* to = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    bool written = surface.it && to && IMG_SavePNG_RW(surface.it, to, 0) == 0;
    bytes.resize(written ? size_t(SDL_RWtell(to)) : 0);
    if (to) SDL_RWclose(to);
    return bytes;
}
