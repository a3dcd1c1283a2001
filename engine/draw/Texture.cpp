#include "engine/draw/Texture.h"

#include <algorithm>
#include <cstring>

#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"
#include "engine/draw/Gpu.h"

namespace {

// Textures hold colours multiplied by their alpha: filtered edges then keep their colour.
void Multiply(std::uint8_t* to, const std::uint8_t* from, size_t pixels) {
    for (size_t i = 0; i < pixels; ++i, to += 4, from += 4) {
        unsigned a = from[3];
        for (int c = 0; c < 3; ++c) {
            unsigned t = from[c] * a + 128;
            to[c] = std::uint8_t((t + (t >> 8)) >> 8);
        }
        to[3] = std::uint8_t(a);
    }
}

}  // namespace

Texture::Texture(int width, int height, Format format, bool target)
    : width_(width), height_(height), format_(format), target_(target) {
    if (width <= 0 || height <= 0 || width > 16384 || height > 16384)
        throw Failure("a texture of " + std::to_string(width) + " x " + std::to_string(height) + " pixels");
    if (!target) waiting_.resize(size_t(width) * height * (format == Format::Color ? 4 : 1));
}

Texture::~Texture() { Destroy(); }

Shared<Texture> Texture::Of(Picture picture) {
    auto texture = Shared<Texture>::Make(picture.width, picture.height, Format::Color, false);
    Multiply(texture->waiting_.data(), picture.rgba.data(), picture.rgba.size() / 4);
    return texture;
}

Shared<Texture> Texture::Decode(std::string_view bytes) {
    auto picture = Picture::Decode(bytes);
    return picture ? Of(std::move(*picture)) : nullptr;
}

Shared<Texture> Texture::Empty(int width, int height, Format format) {
    return Shared<Texture>::Make(width, height, format, false);
}

Shared<Texture> Texture::Target(int width, int height) {
    return Shared<Texture>::Make(width, height, Format::Color, true);
}

static Shared<Texture> white;
PROGRAM_LOAD(Texture) { white = {}; }

const Shared<Texture>& Texture::White() {
    if (!white) white = Of({4, 4, std::vector<std::uint8_t>(64, 255)});
    return white;
}

void Texture::Write(int x, int y, int width, int height, const std::uint8_t* pixels) {
    if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > width_ || y + height > height_)
        throw Failure("pixels written outside a texture");
    if (destroyed_ || width == 0 || height == 0) return;
    size_t size = format_ == Format::Color ? 4 : 1, row = width * size;
    std::vector<std::uint8_t> multiplied;
    if (format_ == Format::Color) {
        multiplied.resize(row * height);
        Multiply(multiplied.data(), pixels, size_t(width) * height);
        pixels = multiplied.data();
    }
    if (waiting_.empty()) return Gpu::Write(*this, x, y, width, height, pixels);
    for (int line = 0; line < height; ++line)
        std::memcpy(&waiting_[(size_t(y + line) * width_ + x) * size], pixels + line * row, row);
}

void Texture::TakeScreen() { Gpu::CopyScreen(*this); }
void Texture::Take(const Shared<Texture>& from, const Material& through) { Gpu::Fill(*this, from, through); }
Picture Texture::Read() { return Gpu::Read(*this); }

void Texture::Destroy() {
    destroyed_ = true;
    waiting_ = {};
    Gpu::Release(*this);
}
