#pragma once
#include <string>

#include "engine/core/Action.h"
#include "engine/core/Task.h"
#include "engine/draw/Sprite.h"

/// A baked picture that holds many sprites: atlases/NAME.png, listed in atlases/NAME.atlas. Its sprites are known from
/// the start; the picture is asked for when one of them is first drawn. Until it arrives they stay undrawn.
class Atlas {
public:
    using Answer = Action<Shared<Texture>>;

    /// Who gets the pictures, by name of the atlas; it may answer at once, later or never. When it has not answered, it is
    /// asked again once the atlas comes back into view; equal answers are for the same atlas.
    /// None: the built-in one, which loads them in the background.
    static void SetAsker(Action<std::string, Answer> asker);
    /// Reads an atlas's picture without blocking; none when it is missing or broken.
    static Task<Shared<Texture>> Load(std::string name);

    /// Gives back the pictures of which nothing was drawn for a while; they are asked for again when needed.
    static void ReleaseUnused(double unusedSeconds = UNSEEN);

    static bool Exists(std::string_view name);
    static std::vector<std::string> Names();
    static std::vector<Shared<Sprite>> Sprites(std::string_view name);

    explicit Atlas(std::string name) : name_(std::move(name)) {}
    const std::string& Name() const { return name_; }
    /// None while it is absent; then it is asked for.
    const Shared<Texture>& TextureNow();
    /// Takes one line of its list: sprite NAME x y w h pivot PX PY border L B R T ppu N.
    Shared<Sprite> ReadSprite(std::string_view line, Vec2 size);

private:
    friend class PicturesKept;
    static constexpr double UNSEEN = 10;  ///< seconds
    bool IsUnseen(double seconds) const;
    void Arrived(Shared<Texture> picture);
    void Release();
    size_t Bytes() const;
    static void MakeRoom();

    std::string name_;
    Shared<Texture> picture_;
    std::vector<std::string> sprites_;
    bool asked_ = false;
    double lastUse_ = 0;
    int kept_ = 0;
};

/// Held by what covers a screen for a while and then leads back to it: what the screen showed last stays, however long that
/// takes. It would come back picture by picture otherwise.
class PicturesKept {
public:
    PicturesKept();
    ~PicturesKept();
    PicturesKept(const PicturesKept&) = delete;

private:
    std::vector<std::shared_ptr<Atlas>> atlases_;
};
