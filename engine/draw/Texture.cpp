/*
 * Makes textures from pictures, named files or blank pixels, or as targets to draw into. Colour
 * pixels wait in waiting_, multiplied by alpha, and those of pictures get up to four halved copies
 * in smaller_. While waiting_ holds pixels, Write changes them there; once it is empty, Write goes
 * to the graphics driver. SetLayer likewise keeps its layers until gpu_ is there. Named holds
 * textures weakly, so a picture that nobody keeps is loaded again.
 */
#include "engine/draw/Texture.h"

#include <malloc.h>

#include <algorithm>
#include <cstring>

#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"
#include "engine/draw/Gpu.h"
#include "engine/files/Resources.h"

namespace {

// Textures hold colours multiplied by their alpha: filtered edges then keep their colour.
// Two channels of a pixel are worked on at once, in the halves of a number.
void Multiply(std::uint8_t* to, const std::uint8_t* from, size_t pixels) {
    // Each pixel is read whole before it is written, so TO and FROM may be the same memory, as in
    // Of.
    for (size_t i = 0; i < pixels; ++i) {
        std::uint32_t pixel, a;
        std::memcpy(&pixel, from + i * 4, 4);
        a = pixel >> 24;
        auto times = [a](std::uint32_t two) {
            // Divides by 255 with rounding: 200 at alpha 128 is 25600, plus 128 is 25728, plus its
            // own 256th part is 25828, and the high byte is 100. Even 255 times 255 stays within
            // 16 bits, so the lower channel does not spill into the upper.
            two = two * a + 0x800080;
            return (two + (two >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
        };
        // 255 stands in for the alpha here, so that multiplying gives back the alpha itself and
        // not its square.
        pixel = times(pixel & 0xFF00FF) | times((pixel >> 8 & 0xFF) | 0xFF0000) << 8;
        std::memcpy(to + i * 4, &pixel, 4);
    }
}

// Each new pixel is the average of a square of four. An odd last column or row is left out: a
// width of 5 becomes 2.
std::vector<std::uint8_t> Halved(const std::vector<std::uint8_t>& pixels, int width, int height) {
    int halfWidth = std::max(width / 2, 1), halfHeight = std::max(height / 2, 1);
    std::vector<std::uint8_t> half(size_t(halfWidth) * halfHeight * 4);
    // A picture one pixel wide or high has no neighbour that way; with a step of 0 the same pixel
    // counts twice.
    size_t right = width > 1 ? 4 : 0, below = height > 1 ? size_t(width) * 4 : 0;
    for (int y = 0; y < halfHeight; ++y) {
        const std::uint8_t* from = &pixels[size_t(y) * 2 * width * 4];
        std::uint8_t* to = &half[size_t(y) * halfWidth * 4];
        for (int x = 0; x < halfWidth; ++x, from += 8, to += 4) {
            // Starts each channel at 2, so that dividing by 4 rounds: 1, 2, 2, 2 add up to 9 and
            // give 2.
            std::uint32_t even = 0x20002, odd = 0x20002;
            for (size_t next : {size_t(0), right, below, below + right}) {
                std::uint32_t pixel;
                std::memcpy(&pixel, from + next, 4);
                even += pixel & 0xFF00FF, odd += pixel >> 8 & 0xFF00FF;
            }
            std::uint32_t pixel = (even >> 2 & 0xFF00FF) | (odd >> 2 & 0xFF00FF) << 8;
            std::memcpy(to, &pixel, 4);
        }
    }
    return half;
}

}  // namespace

Texture::Texture(int width, int height, Format format, bool target)
    : width_(width), height_(height), format_(format), target_(target) {
    if (width <= 0 || height <= 0 || width > Picture::LARGEST || height > Picture::LARGEST)
        throw Failure("a texture of " + std::to_string(width) + " x " + std::to_string(height) + " pixels");
}

Texture::~Texture() { Destroy(); }

Shared<Texture> Texture::Of(Picture picture) {
    auto texture = Shared<Texture>::Make(picture.width, picture.height, Format::Color, false);
    texture->waiting_ = std::move(picture.rgba);
    // Brings the pixels to just the length the size asks for, since the loops that follow read by
    // width and height.
    texture->waiting_.resize(size_t(texture->width_) * texture->height_ * 4);
    Multiply(texture->waiting_.data(), texture->waiting_.data(), texture->waiting_.size() / 4);
    // Comes after the multiplying, so that clear pixels add no colour to the averages.
    texture->MakeSmaller();
    return texture;
}

// Here and not by the driver: pictures are mostly made on another thread.
void Texture::MakeSmaller() {
    constexpr int SMALLEST = 8, MOST = 4;
    const auto* last = &waiting_;
    smaller_.reserve(MOST);
    // Halves as long as the shorter side stays at 8 or more: 256 x 64 gives 128 x 32, 64 x 16 and
    // 32 x 8.
    for (int width = width_, height = height_; std::min(width, height) >= SMALLEST * 2 && smaller_.size() < MOST;) {
        smaller_.push_back(Halved(*last, width, height));
        last = &smaller_.back();
        width /= 2, height /= 2;
    }
}

Shared<Texture> Texture::Decode(std::string_view bytes) {
    auto picture = Picture::Decode(bytes);
    return picture ? Of(std::move(*picture)) : nullptr;
}

Shared<Texture> Texture::Empty(int width, int height, Format format) {
    auto texture = Shared<Texture>::Make(width, height, format, false);
    // The pixels start at zero. As they wait here, the first writes change them in memory.
    texture->waiting_.resize(size_t(width) * height * (format == Format::Color ? 4 : 1));
    return texture;
}

Shared<Texture> Texture::Target(int width, int height) {
    return Shared<Texture>::Make(width, height, Format::Color, true);
}

Shared<Texture> Texture::Layers(int width, int height, int count) {
    auto texture = Target(width, height);
    texture->layers_ = count;
    return texture;
}

void Texture::SetLayer(int layer, const Shared<Texture>& from) {
    if (layer < 0 || layer >= layers_ || from->width_ != width_ || from->height_ != height_)
        throw Failure("a texture does not fit among the layers of another");
    if (gpu_) Gpu::CopyLayer(*this, layer, *from);
    else waitingLayers_.emplace_back(layer, from);
}

static Shared<Texture> white;
static std::map<std::string, std::weak_ptr<Texture>> named;
// With glibc, blocks from 1 MiB up then get a mapping of their own, which is returned when they
// are freed; a colour picture of 512 x 512 is just that large. Setting the limit also stops the
// library from raising it by itself.
PROGRAM_LOAD(Texture) {
    // The memory of a picture goes back to the system with it, whichever thread had made it.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    white = {};
    named.clear();
}

Shared<Texture> Texture::Named(std::string_view name) {
    std::weak_ptr<Texture>& known = named[std::string(name)];
    // A destroyed texture may still be held by somebody; it is loaded anew instead of being given
    // out again.
    if (auto texture = known.lock(); texture && !texture->IsDestroyed()) return texture;
    auto picture = Picture::Load(Resources::Path(name, {".png", ".webp", ".jpg"}));
    if (!picture) return {};
    Shared<Texture> texture = Of(std::move(*picture));
    known = texture.Weak();
    return texture;
}

const Shared<Texture>& Texture::White() {
    // 4 x 4 pixels of four bytes are 64 bytes.
    if (!white) white = Of({4, 4, std::vector<std::uint8_t>(64, 255)});
    return white;
}

void Texture::Write(int x, int y, int width, int height, const std::uint8_t* pixels) {
    if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > width_ || y + height > height_)
        throw Failure("pixels written outside a texture");
    if (destroyed_ || width == 0 || height == 0) return;
    size_t size = format_ == Format::Color ? 4 : 1, row = width * size;
    std::vector<std::uint8_t> multiplied;
    // The multiplied pixels go into a copy, and the caller's stay as they were.
    if (format_ == Format::Color) {
        multiplied.resize(row * height);
        Multiply(multiplied.data(), pixels, size_t(width) * height);
        pixels = multiplied.data();
    }
    if (waiting_.empty()) return Gpu::Write(*this, x, y, width, height, pixels);
    // The smaller copies no longer match the changed pixels. They are not made again.
    smaller_.clear();
    gpu_ = {};  // it may have got some of them
    // Line by line, since the lines of the part lie closer together than those of the texture.
    for (int line = 0; line < height; ++line)
        std::memcpy(&waiting_[(size_t(y + line) * width_ + x) * size], pixels + line * row, row);
}

// A vector that is only emptied keeps its memory.
void Texture::DropPixels() {
    std::vector<std::uint8_t>().swap(waiting_);
    smaller_.clear();
}

void Texture::TakeScreen() { Gpu::CopyScreen(*this); }
void Texture::Take(const Shared<Texture>& from, const Material& through) { Gpu::Fill(*this, {0, 0, Size().x, Size().y}, from, through); }
Picture Texture::Read() { return Gpu::Read(*this); }

void Texture::Destroy() {
    destroyed_ = true;
    DropPixels();
    waitingLayers_ = {};
    gpu_ = {};
}
