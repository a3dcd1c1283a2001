/*
 * Knows all atlases and sprites by name and holds the pictures that are in use. The lists are read
 * once, at the first question about a name; a picture is asked for only when drawing calls
 * TextureNow. The request goes to the asker or to the built-in loader, and the answer returns
 * through Arrived, which then makes room if the pictures have grown too large together. The time
 * of last use decides both when to ask again and what to give up first.
 */
#include "engine/draw/Atlas.h"

#include <algorithm>
#include <map>
#include <sstream>

#include "engine/core/Background.h"
#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/data/Asset.h"
#include "engine/draw/Gpu.h"
#include "engine/files/Resources.h"

namespace {

struct State {
    // The transparent comparison lets a string_view be looked up without making a string of it.
    std::map<std::string, std::shared_ptr<Atlas>, std::less<>> atlases;
    std::map<std::string, Shared<Sprite>, std::less<>> sprites;
    Action<std::string, Atlas::Answer> asker;
    bool listed = false;
} state;

void ReadList(const std::string& name) {
    // The atlas must be in the map before its lines are read, since ReadSprite looks it up there
    // to tie each sprite to it. A list that cannot be read leaves an atlas without sprites.
    auto atlas = state.atlases[name] = std::make_shared<Atlas>(name);
    std::istringstream lines(Resources::Bytes("atlases/" + name + ".atlas").value_or(""));
    Vec2 size;
    for (std::string line; std::getline(lines, line);) {
        // The size has to stand above the sprites: until it is read it is zero, and ReadSprite
        // refuses every sprite. If two atlases list the same name, the one read last owns it.
        if (line.starts_with("size ")) std::istringstream(line.substr(5)) >> size.x >> size.y;
        else if (auto sprite = atlas->ReadSprite(line, size)) state.sprites[sprite->name] = sprite;
    }
}

State& Listed() {
    // The flag is set before reading, so the lists are read once until the state is reset.
    if (std::exchange(state.listed, true)) return state;
    for (const std::string& name : Resources::Names("atlases", ".atlas")) ReadList(name);
    return state;
}

// The default answer.
Task<> LoadAndAnswer(std::string name, Atlas::Answer answer) {
    Shared<Texture> picture = co_await Atlas::Load(name);
    answer(picture);
}

}  // namespace

PROGRAM_LOAD(Atlas) {
    // This forgets the asker too, so it has to be set again afterwards.
    state = {};
    Assets::AddCache([] { Atlas::ReleaseUnused(); });
}

void Atlas::SetAsker(Action<std::string, Answer> asker) { state.asker = std::move(asker); }
bool Atlas::Exists(std::string_view name) { return Listed().atlases.contains(name); }
std::vector<std::string> Atlas::Names() {
    std::vector<std::string> names;
    for (const auto& [name, atlas] : Listed().atlases) names.push_back(name);
    return names;
}

std::vector<Shared<Sprite>> Atlas::Sprites(std::string_view name) {
    std::vector<Shared<Sprite>> sprites;
    auto found = Listed().atlases.find(name);
    if (found != state.atlases.end())
        for (const std::string& sprite : found->second->sprites_) sprites.push_back(state.sprites[sprite]);
    return sprites;
}

Shared<Sprite> Sprite::Named(std::string_view name) {
    auto& sprites = Listed().sprites;
    auto found = sprites.find(name);
    if (found != sprites.end()) return found->second;
    Log::Warning("There is no sprite '" + std::string(name) + "'");
    return {};
}

Shared<Sprite> Atlas::ReadSprite(std::string_view line, Vec2 size) {
    std::istringstream words{std::string(line)};
    std::string word;
    if (!(words >> word) || word != "sprite") return {};
    auto sprite = Shared<Sprite>::Make();
    Rect pixels;
    words >> sprite->name >> pixels.x >> pixels.y >> pixels.width >> pixels.height;
    // Judged before the optional words, because reading on to the end of the line puts the stream
    // into its failed state even when all is well.
    bool sound = bool(words) && pixels.width > 0 && pixels.height > 0 && size.x > 0 && size.y > 0;
    while (words >> word) {
        auto& border = sprite->border;
        if (word == "pivot") words >> sprite->pivot.x >> sprite->pivot.y;
        else if (word == "border") words >> border.left >> border.bottom >> border.right >> border.top;
        else if (word == "ppu") words >> sprite->pixelsPerUnit;
    }
    if (!sound || sprite->pixelsPerUnit <= 0) {
        Log::Error("Atlas '" + name_ + "' has a broken line: " + std::string(line));
        return {};
    }
    sprite->SetPixels(pixels, size);
    sprite->atlas_ = state.atlases[name_];
    sprites_.push_back(sprite->name);
    return sprite;
}

// The name is taken by value since the coroutine still needs it after it was suspended. The
// finished texture goes to the driver in parts, one each frame, and is returned only when the last
// part is there.
Task<Shared<Texture>> Atlas::Load(std::string name) {
    std::string file = Resources::Path("atlases/" + name + ".png");
    // The texture is made on the thread too, since it multiplies every pixel.
    auto read = [file] {
        auto picture = Picture::Load(file);
        return picture ? Texture::Of(std::move(*picture)) : Shared<Texture>();
    };
    Shared<Texture> texture = co_await InBackground(read);
    if (!texture) Log::Error("The picture of atlas '" + name + "' is missing or broken");
    while (texture && !Gpu::SendPart(*texture)) co_await NextFrame();
    co_return texture;
}

const Shared<Texture>& Atlas::TextureNow() {
    // Hides the class's UNSEEN of 10 seconds within this method.
    constexpr double UNSEEN = 1;  // seconds
    // Time since the previous call, not since the request. Drawn every frame, an unanswered atlas
    // stays below one second and is not asked for twice; after three seconds out of view it is
    // asked for again.
    const double now = Time::UnscaledNow(), unseen = now - std::exchange(lastUse_, now);
    if (picture_ && picture_->IsDestroyed()) picture_ = {}, asked_ = false;
    if (picture_ || (asked_ && unseen < UNSEEN)) return picture_;
    asked_ = true;
    // Whoever answers late may do so after a new start: the answer holds the atlas it was asked for.
    Answer answer(state.atlases[name_], &Atlas::Arrived);
    if (state.asker) state.asker(name_, answer);
    else LoadAndAnswer(name_, answer);
    // An asker that answered at once has already filled this in.
    return picture_;
}

void Atlas::Arrived(Shared<Texture> picture) {
    // An empty answer leaves asked_ set, so a broken picture is not requested anew in every frame.
    picture_ = std::move(picture);
    MakeRoom();
}

size_t Atlas::Bytes() const {
    // Four bytes for each pixel and a third more: 2048 by 2048 gives 22,369,621 bytes. Widening to
    // size_t first keeps the product from overflowing an int.
    return picture_ ? size_t(picture_->Width()) * picture_->Height() * 4 * 4 / 3 : 0;  // with its smaller copies
}

// Screens that are visited one after another would add up to far more than any of them shows.
void Atlas::MakeRoom() {
    // In bytes, 125,829,120: five pictures of 2048 by 2048 fit, a sixth goes over.
    constexpr size_t MOST = 120 << 20;
    size_t all = 0;
    std::vector<Atlas*> unseen;
    for (auto& [name, atlas] : state.atlases) {
        all += atlas->Bytes();
        if (atlas->IsUnseen(UNSEEN)) unseen.push_back(atlas.get());
    }
    // Longest unseen first. Pictures seen within the last 10 seconds or kept are not in this list,
    // so the sum may stay above the limit.
    std::ranges::sort(unseen, {}, &Atlas::lastUse_);
    for (Atlas* atlas : unseen) {
        if (all <= MOST) return;
        // Must come before Release, after which Bytes gives 0.
        all -= atlas->Bytes();
        atlas->Release();
    }
}

bool Atlas::IsUnseen(double seconds) const { return picture_ && !kept_ && Time::UnscaledNow() - lastUse_ >= seconds; }

void Atlas::Release() {
    picture_ = {};
    // Lets the next TextureNow ask at once instead of waiting out the second.
    asked_ = false;
}

void Atlas::ReleaseUnused(double unusedSeconds) {
    for (auto& [name, atlas] : state.atlases)
        if (atlas->IsUnseen(unusedSeconds)) atlas->Release();
}

// Counts up rather than setting a flag, so that several holders may overlap and a picture stays
// until the last one is gone.
PicturesKept::PicturesKept() {
    constexpr double JUST_NOW = 1;  // seconds
    for (auto& [name, atlas] : state.atlases)
        if (Time::UnscaledNow() - atlas->lastUse_ < JUST_NOW) ++atlas->kept_, atlases_.push_back(atlas);
}

PicturesKept::~PicturesKept() {
    // Counts as a use, so the screen has another 10 seconds to draw its pictures before they can
    // be released.
    for (const auto& atlas : atlases_) --atlas->kept_, atlas->lastUse_ = Time::UnscaledNow();
}
