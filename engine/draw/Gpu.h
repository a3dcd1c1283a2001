#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Shared.h"
#include "engine/math/Vector.h"

class Canvas;
class Material;
struct Picture;
class Texture;

/// The graphics driver. Until a window has made it ready nothing is drawn, and textures keep their pixels.
class Gpu {
public:
    static void Start();  ///< the window's context is there
    static void Stop();
    static std::string Name();   ///< of the chip
    static bool ReadsAstc();     ///< textures that are compressed so

    /// Pictures are drawn once somebody looks at the screen, and never when nobody did until the next frame begins. So long
    /// they must last. What goes into a texture is drawn at once.
    static void BeginFrame();
    static void Draw(const Canvas& picture);
    static void DrawWaiting();
    /// The window has taken what stood on the screen: who looks at it before the next frame has it drawn again.
    static void HandedOver();

    /// What was drawn on the screen so far in this frame.
    static Picture ReadScreen();
    static Picture Read(Texture& target);
    /// Copies it into a texture of its own size, or leaves the texture alone without a window.
    static void CopyScreen(Texture& to);
    /// Fills a part of a target with a texture, through a material that reads "_MainTex".
    static void Fill(Texture& target, const Rect& part, const Shared<Texture>& from, const Material& material);

    /// Sends a texture's pixels ahead, a few in each frame, before somebody draws it and needs the rest at once. True when all
    /// are there.
    static bool SendPart(Texture& texture);

    static void CopyLayer(Texture& to, int layer, Texture& from);
    static void Write(Texture& texture, int x, int y, int width, int height, const std::uint8_t* pixels);

private:
    static void Upload(Texture& texture);
    static bool Send(Texture& texture, size_t& bytes);
    static void UploadLayers(Texture& texture);
    static void Bind(int unit, const Texture* texture);
    static void BindTarget(Texture* target, bool withDepth = false);
    static void DrawNow(const Canvas& picture);
    static struct GpuProgram& Use(const Material& material, const class Properties* own, const Texture* picture, bool clipped);
};
