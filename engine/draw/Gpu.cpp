/*
 * Draws batches of textured quads with OpenGL and looks after the textures, shader programs and
 * frame pacing this takes. Canvases for the screen are queued as pointers and replayed when
 * DrawWaiting or a reader such as ReadScreen asks for them, while those with a target texture go
 * through DrawNow at once. A batch passes through Upload, Use, TestStencil and DrawQuads, which
 * share the state in gpu, partly a mirror of what the driver has bound. Start needs a current
 * context and comes before any drawing; after Stop, objects that outlive their window tell so by
 * its number.
 */
#include "engine/draw/Gpu.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shader.h"

namespace {

constexpr int QUADS_A_CALL = 16384;  // four vertices each: as many as 16-bit indices reach

// A texture of 1024 x 1024 pixels with four bytes each is 4194304 bytes, exactly one share.
constexpr size_t FRAME_SHARE = 4 << 20;  // bytes that are sent ahead in a frame

// This is 262144, for instance 512 x 512. Send marks textures from this size on, and deleting one
// of them sets LetGo to work.
constexpr size_t LARGE = 1 << 18;  // pixels of a texture whose memory shall come back soon

// The locations must agree with those in ReadVertices. Colors leave here multiplied by their
// alpha, as the blend function set in Start expects: red 1 with alpha 0.5 becomes 0.5. vWorld
// skips the view, so clip rectangles are compared in the units of the vertices.
constexpr char VERTICES[] = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 uv1;
layout(location = 4) in vec2 uv2;
layout(location = 5) in vec2 uv3;
uniform mat4 view;
out vec2 vUv, vUv1, vUv2, vUv3, vWorld;
out vec4 vColor;
void main() {
    gl_Position = view * vec4(position, 1.0);
    vUv = uv, vUv1 = uv1, vUv2 = uv2, vUv3 = uv3, vWorld = position.xy;
    vColor = vec4(color.rgb * color.a, color.a);
}
)";

// A shader's own source follows this text and has to define Shade(). Pixels exactly on the edge of
// the clip rectangle stay, since both comparisons are strict.
constexpr char PIXELS[] = R"(
precision highp float;
precision highp sampler2D;
precision highp sampler2DArray;
in vec2 vUv, vUv1, vUv2, vUv3, vWorld;
in vec4 vColor;
uniform sampler2D _MainTex;
uniform float _Time;
uniform vec4 clip;
out vec4 pixel;
vec4 Shade();
void main() {
#ifdef CLIPPED
    if (any(lessThan(vWorld, clip.xy)) || any(greaterThan(vWorld, clip.zw))) discard;
#endif
    pixel = Shade();
}
)";

struct State {
    bool ready = false;
    GLuint vertices = 0, indices = 0, array = 0;
    GLuint program = 0;
    Mat4 view;
    // The texture name on each unit, which lets Bind skip calls that change nothing. A bind that
    // goes around Bind would make this wrong.
    std::array<GLuint, 8> bound{};
    GLuint tiny = 0;   // a target of one pixel
    GLuint plain = 0;  // reads textures without their smaller copies
    int block = -1;    // of quads that the vertex array reads
    std::vector<const Canvas*> pictures;  // of this frame
    size_t drawn = 0;                     // as many of them stand on the screen
    bool begun = true;  // the screen holds this frame's first picture, or its background
    size_t share = 0;   // of pixels that this frame may still send ahead
    bool awaited = false;  // the frame before last
    GLsync before = nullptr, last = nullptr;  // signalled once the frames before this one are drawn
    bool keeps = false;    // the driver keeps deleted textures, see LetGo
    int letGo = 0;         // frames that still make it drop them
} gpu;

// Kept outside State because Stop resets all of that, while this number must go on growing to tell
// an old window's objects from new ones.
int window = 0;  // counts the windows that there were: the driver's names hold for one

}  // namespace

struct GpuProgram {
    GLuint name = 0;
    GLint view = -1, time = -1, clip = -1;
    // In the same order as Shader::properties, since Use walks both with one index.
    std::vector<GLint> places;  // of the shader's properties
};

struct GpuShader {
    int window = ::window;
    GpuProgram programs[2];  // without and with a clip rectangle
};

struct GpuTexture {
    int window = ::window;
    GLuint name = 0, frame = 0, depth = 0;
    // Send goes on from here, so an upload that was begun in parts can be finished later by Upload
    // without sending a row twice.
    struct {
        size_t level = 0;
        int row = 0;
    } next;  // of the pixels that are on their way

    bool large = false;

    GpuTexture() { glGenTextures(1, &name); }
    GpuTexture(const GpuTexture&) = delete;
    // Names from an earlier window are left alone: in the present one the same number may belong
    // to another object.
    ~GpuTexture() {
        if (!gpu.ready || window != ::window) return;
        // The driver may hand out a deleted name again. If it still stood in the list, Bind would
        // take the new texture for bound and skip it.
        std::replace(gpu.bound.begin(), gpu.bound.end(), name, 0u);
        glDeleteTextures(1, &name);
        if (frame) glDeleteFramebuffers(1, &frame);
        if (depth) glDeleteRenderbuffers(1, &depth);
        // Two frames of LetGo follow, counted down in DrawWaiting.
        if (large) gpu.letGo = 2;
    }
};

namespace {

// The parts are joined in their order. A failure is only logged, and the shader's name is returned
// all the same.
GLuint Compile(GLenum kind, std::initializer_list<const char*> parts, const std::string& name) {
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, GLsizei(parts.size()), parts.begin(), nullptr);
    glCompileShader(shader);
    GLint fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (!fine) {
        char text[2000] = "";
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        Log::Error("Shader '" + name + "' does not compile: " + text);
    }
    return shader;
}

GpuProgram Build(const Shader& shader, bool clipped) {
    GpuProgram program{glCreateProgram()};
    GLuint vertices = Compile(GL_VERTEX_SHADER, {VERTICES}, shader.name);
    // The version line must come before everything else, and CLIPPED must be defined before PIXELS
    // tests it.
    GLuint pixels = Compile(GL_FRAGMENT_SHADER,
                            {"#version 300 es\n", clipped ? "#define CLIPPED\n" : "", PIXELS, shader.source.c_str()}, shader.name);
    glAttachShader(program.name, vertices);
    glAttachShader(program.name, pixels);
    glLinkProgram(program.name);
    // An attached shader is only marked here and goes away together with the program.
    glDeleteShader(vertices);
    glDeleteShader(pixels);
    // A uniform that the shader doesn't use gets -1, which the glUniform calls ignore silently.
    auto place = [&](const char* name) { return glGetUniformLocation(program.name, name); };
    program.view = place("view"), program.time = place("_Time"), program.clip = place("clip");
    for (const Shader::Property& property : shader.properties) program.places.push_back(place(property.name.c_str()));
    return program;
}

// The stencil test that a material's properties ask for.
void TestStencil(const Properties& properties) {
    static const PropertyName stencil("_Stencil"), id("_StencilID"), comp("_StencilComp"), pass("_StencilOpPass"),
        fail("_StencilOpFail");
    constexpr GLenum COMPARES[] = {GL_ALWAYS, GL_NEVER, GL_LESS, GL_EQUAL, GL_LEQUAL, GL_GREATER, GL_NOTEQUAL, GL_GEQUAL, GL_ALWAYS};
    constexpr GLenum OPS[] = {GL_KEEP, GL_ZERO, GL_REPLACE, GL_INCR, GL_DECR, GL_INVERT, GL_INCR_WRAP, GL_DECR_WRAP};
    // Clamping keeps odd values inside the table. A 3 selects GL_EQUAL, and 0 switches the test
    // off altogether, so the other properties aren't read.
    int compare = std::clamp(int(properties.GetFloat(comp)), 0, 8);
    if (compare == 0) return glDisable(GL_STENCIL_TEST);
    auto op = [&](PropertyName name) { return OPS[std::clamp(int(properties.GetFloat(name)), 0, 7)]; };
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(COMPARES[compare], int(properties.GetFloat(properties.Has(id) ? id : stencil)), 255);
    // The second operation is for pixels that pass the stencil but fail the depth test; they are
    // treated like those that pass both.
    glStencilOp(op(fail), op(pass), op(pass));
}

// Vertices come from this place in the buffer on.
void ReadVertices(size_t from) {
    auto attribute = [&](GLuint place, GLint size, GLenum type, size_t offset) {
        glVertexAttribPointer(place, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex), reinterpret_cast<void*>(from + offset));
    };
    attribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    attribute(3, 2, GL_FLOAT, offsetof(Vertex, uv1));
    attribute(4, 2, GL_FLOAT, offsetof(Vertex, uv2));
    attribute(5, 2, GL_FLOAT, offsetof(Vertex, uv3));
}

// Indices reach one block of quads, so a run across a border is split and the attributes move on
// to the next block. With first 16380 and count 10, four quads are drawn from block 0 at index
// 16380, then six from block 1 at index 0.
void DrawQuads(int first, int count) {
    while (count > 0) {
        int block = first / QUADS_A_CALL, at = first % QUADS_A_CALL, now = std::min(count, QUADS_A_CALL - at);
        if (block != gpu.block) ReadVertices(size_t(gpu.block = block) * QUADS_A_CALL * 4 * sizeof(Vertex));
        // Six indices of two bytes for each quad, so the offset is in bytes.
        glDrawElements(GL_TRIANGLES, now * 6, GL_UNSIGNED_SHORT, reinterpret_cast<void*>(size_t(at) * 6 * 2));
        first += now, count -= now;
    }
}

// Turns the order of the rows around. The height must not be 0, as the length of a row is derived
// from it.
std::vector<std::uint8_t> Flipped(const std::vector<std::uint8_t>& rows, int height) {
    std::vector<std::uint8_t> flipped(rows.size());
    size_t row = rows.size() / height;
    for (int y = 0; y < height; ++y) std::copy_n(&rows[y * row], row, &flipped[(height - 1 - y) * row]);
    return flipped;
}

// Back to straight alpha.
void Divide(std::vector<std::uint8_t>& rgba) {
    for (size_t i = 0; i < rgba.size(); i += 4)
        if (unsigned a = rgba[i + 3]; a > 0 && a < 255)
            for (int c = 0; c < 3; ++c) rgba[i + c] = std::uint8_t(std::min(255u, (rgba[i + c] * 255 + a / 2) / a));
}

// Reads whatever framebuffer is bound, so the caller binds it first. The driver delivers the
// bottom row first.
Picture ReadPixels(int width, int height) {
    Picture picture{width, height, std::vector<std::uint8_t>(size_t(width) * height * 4)};
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.rgba.data());
    return picture;
}

}  // namespace

std::string Gpu::Name() { return reinterpret_cast<const char*>(glGetString(GL_RENDERER)); }
bool Gpu::ReadsAstc() { return epoxy_has_gl_extension("GL_KHR_texture_compression_astc_ldr"); }

void Gpu::Start() {
    gpu.ready = true;
    ++window;
    glGenVertexArrays(1, &gpu.array);
    // The vertex array stays bound from here on; it records the index buffer and the enabled
    // attributes set below.
    glBindVertexArray(gpu.array);
    glGenBuffers(1, &gpu.vertices);
    glGenBuffers(1, &gpu.indices);

    std::vector<std::uint16_t> indices;
    // Two triangles for each quad, 0 1 2 and 0 2 3. The last quad ends at index 16383 * 4 + 3 =
    // 65535, the largest that 16 bits hold.
    for (int quad = 0; quad < QUADS_A_CALL; ++quad)
        for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(std::uint16_t(quad * 4 + corner));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, gpu.indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
    for (int i = 0; i < 6; ++i) glEnableVertexAttribArray(i);

    // While a sampler is bound to a unit it overrules the texture's own parameters there, so
    // DrawNow can switch filters without touching the texture.
    glGenSamplers(1, &gpu.plain);
    glSamplerParameteri(gpu.plain, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glSamplerParameteri(gpu.plain, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(gpu.plain, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);

    // llvmpipe is Mesa's renderer on the processor; only there does LetGo have work to do.
    gpu.keeps = Name().starts_with("llvmpipe");
    GLuint pixel;
    glGenRenderbuffers(1, &pixel);
    glBindRenderbuffer(GL_RENDERBUFFER, pixel);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, 1, 1);
    glGenFramebuffers(1, &gpu.tiny);
    glBindFramebuffer(GL_FRAMEBUFFER, gpu.tiny);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixel);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);

    glEnable(GL_BLEND);
    // The source color counts fully because it is already multiplied by its alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // Rows are packed tightly. With the default of 4, a texture with one byte a pixel and a width
    // of 5 would be read in steps of 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

void Gpu::Stop() {
    if (gpu.ready) glFinish();
    // This also clears ready, so textures that are destroyed later don't call a driver whose
    // context may be gone.
    gpu = {};
}

// Textures

void Gpu::UploadLayers(Texture& texture) {
    // The new object must be in place before Bind, which takes the name from it.
    texture.gpu_ = std::make_shared<GpuTexture>();
    Bind(0, &texture);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, texture.width_, texture.height_, texture.layers_);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    for (const auto& [layer, from] : std::exchange(texture.waitingLayers_, {})) CopyLayer(texture, layer, *from);
}

void Gpu::CopyLayer(Texture& to, int layer, Texture& from) {
    if (!gpu.ready || from.IsDestroyed()) return;
    // Comes before the target layer is bound, since an upload binds its own texture to unit 0 as
    // well.
    Upload(from);
    GLuint frame;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, from.gpu_->name, 0);
    Bind(0, &to);
    // Copies from the bound read framebuffer, so the pixels never pass through the program's
    // memory. The size is that of the layer, and the source has to cover it.
    glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, layer, 0, 0, to.width_, to.height_);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &frame);
}

void Gpu::Upload(Texture& texture) {
    // An empty waiting_ is the sign that all pixels have arrived; a texture that was sent in part
    // still has them and goes on to Send.
    if (texture.gpu_ && texture.waiting_.empty()) return;
    if (texture.layers_ > 0) return UploadLayers(texture);
    size_t all = SIZE_MAX;
    Send(texture, all);
}

bool Gpu::SendPart(Texture& texture) {
    // True also where there is nothing to send ahead, so that a caller doesn't keep asking.
    if (!gpu.ready || texture.IsDestroyed() || FrameShare::endless) return true;
    // Getting the memory is a frame's work of its own where the processor draws.
    if (!texture.gpu_ && gpu.share < FRAME_SHARE) return false;
    // Using up the share makes Send create the storage but no row follow in this frame. A 2048 x
    // 2048 color texture then needs four full shares for its largest level: 4194304 / 8192 = 512
    // rows each.
    if (!texture.gpu_) gpu.share = 0;
    return Send(texture, gpu.share);
}

// Sends as many whole rows as the bytes allow, level by level, and takes them off the caller's
// budget. It returns false as soon as a level remains unfinished.
bool Gpu::Send(Texture& texture, size_t& bytes) {
    const bool color = texture.format_ == Texture::Format::Color;
    const size_t smaller = texture.smaller_.size();
    if (!texture.gpu_) {
        texture.gpu_ = std::make_shared<GpuTexture>();
        texture.gpu_->large = size_t(texture.width_) * texture.height_ >= LARGE;
        texture.shrinks_ = smaller > 0;
        Bind(0, &texture);
        glTexStorage2D(GL_TEXTURE_2D, GLsizei(smaller) + 1, color ? GL_RGBA8 : GL_R8, texture.width_, texture.height_);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller > 0 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }
    // Targets get their content by drawing, so the storage is all they need.
    if (texture.target_) return true;
    Bind(0, &texture);
    auto& [level, row] = texture.gpu_->next;
    for (; level <= smaller; ++level, row = 0) {
        const int width = texture.width_ >> level, height = texture.height_ >> level;
        const size_t length = size_t(width) * (color ? 4 : 1);
        // Zero once the budget is smaller than a row; nothing is sent then and the place is kept
        // for the next call.
        const int rows = int(std::min(size_t(height - row), bytes / length));
        const std::uint8_t* pixels = (level ? texture.smaller_[level - 1] : texture.waiting_).data() + size_t(row) * length;
        if (rows > 0)
            glTexSubImage2D(GL_TEXTURE_2D, GLint(level), 0, row, width, rows, color ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, pixels);
        bytes -= size_t(rows) * length;
        row += rows;
        if (row < height) return false;
    }
    // Not before the last level is complete, because later calls still read from these pixels.
    texture.DropPixels();
    return true;
}

// The driver may still read the texture for the frames before, and writing into it would wait for them. So the pixels get a
// texture of their own, which is drawn into it.
void Gpu::Write(Texture& texture, int x, int y, int width, int height, const std::uint8_t* pixels) {
    if (!gpu.ready || !texture.gpu_) return;
    auto part = Texture::Empty(width, height, texture.format_);
    std::copy_n(pixels, part->waiting_.size(), part->waiting_.data());
    Upload(*part);
    Bind(0, part.Get());
    // One pixel of the part falls on one of the texture, so nothing is to be blended.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    Fill(texture, {float(x), float(y), float(width), float(height)}, part, *Material::Sprite());
    // Only the largest level was drawn into; the smaller copies have to be made anew from it.
    if (!texture.shrinks_) return;
    // Fill left the part on unit 0, and glGenerateMipmap works on what is bound there.
    Bind(0, &texture);
    glGenerateMipmap(GL_TEXTURE_2D);
}

// A missing texture, or one without a driver object, binds 0. Unit 0 is active again on return,
// and the glTexParameter and glTexStorage calls after Bind(0, ...) count on it.
void Gpu::Bind(int unit, const Texture* texture) {
    GLuint name = texture && texture->gpu_ ? texture->gpu_->name : 0;
    if (gpu.bound[unit] == name) return;
    gpu.bound[unit] = name;
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(texture && texture->layers_ > 0 ? GL_TEXTURE_2D_ARRAY : GL_TEXTURE_2D, name);
    glActiveTexture(GL_TEXTURE0);
}

// Null means the window. A texture gets its framebuffer on first use as a target, and depth and
// stencil only once a caller asks for them; both are then kept until the texture goes.
void Gpu::BindTarget(Texture* target, bool withDepth) {
    if (!target) return glBindFramebuffer(GL_FRAMEBUFFER, 0);
    Upload(*target);
    GpuTexture& its = *target->gpu_;
    const bool first = !its.frame;
    if (first) glGenFramebuffers(1, &its.frame);
    glBindFramebuffer(GL_FRAMEBUFFER, its.frame);
    if (first) glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, its.name, 0);
    if (!withDepth || its.depth) return;
    glGenRenderbuffers(1, &its.depth);
    glBindRenderbuffer(GL_RENDERBUFFER, its.depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, target->width_, target->height_);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, its.depth);
}

// Drawing

GpuProgram& Gpu::Use(const Material& material, const Properties* own, const Texture* picture, bool clipped) {
    const Shader& shader = material.ShaderOf();
    // Programs hold for one window, so a shader that was last used in an earlier one starts with
    // an empty set.
    if (!shader.gpu_ || shader.gpu_->window != window) shader.gpu_ = std::make_shared<GpuShader>();
    GpuProgram& program = shader.gpu_->programs[clipped];
    if (!program.name) program = Build(shader, clipped);
    if (gpu.program != program.name) {
        gpu.program = program.name;
        glUseProgram(program.name);
    }
    // Uniforms are set on each call, even if the program stays, because two materials may share a
    // shader but not their values.
    glUniformMatrix4fv(program.view, 1, GL_FALSE, gpu.view.m);
    // A float gets coarser as it grows; starting again after 3600 keeps the steps fine.
    if (program.time >= 0) glUniform1f(program.time, float(std::fmod(Time::Now(), 3600.)));

    // Unit 0 is reserved for the picture, which samplers read unless told otherwise, as uniforms
    // start at 0.
    int unit = 1;
    for (size_t i = 0; i < shader.properties.size(); ++i) {
        const Shader::Property& property = shader.properties[i];
        // The batch's own value goes before the material's, and the shader's start value is the
        // last resort.
        const Properties::Value* value = own ? own->Find(property.id) : nullptr;
        if (!value) value = material.properties.Find(property.id);
        const float* v = value ? value->v : property.start;
        GLint place = program.places[i];
        switch (property.floats) {
            case 0: {
                Texture* texture = value && value->texture ? value->texture.Get() : Texture::White().Get();
                if (!texture->destroyed_) Upload(*texture);
                glUniform1i(place, unit);
                Bind(unit, texture);
                unit = std::min(unit + 1, int(gpu.bound.size()) - 1);
                break;
            }
            case 1: glUniform1f(place, v[0]); break;
            case 2: glUniform2fv(place, 1, v); break;
            case 3: glUniform3fv(place, 1, v); break;
            default: glUniform4fv(place, 1, v);
        }
    }
    // Has to come last: the uploads in the loop bind their textures to unit 0.
    Bind(0, picture);
    return program;
}

// A driver that falls behind would keep dozens of frames in memory, and show what was touched long ago.
static void AwaitFrameBeforeLast() {
    constexpr GLuint64 PATIENCE = 1'000'000'000;  // nanoseconds
    // Once a frame, whether a target or the screen is drawn first; BeginFrame arms it again.
    if (std::exchange(gpu.awaited, true)) return;
    if (gpu.before) {
        // This fence was set as drawing began two drawn frames ago, so the work of those two may
        // still be under way. After a second the wait ends and drawing goes on regardless.
        glClientWaitSync(gpu.before, GL_SYNC_FLUSH_COMMANDS_BIT, PATIENCE);
        glDeleteSync(gpu.before);
    }
    // The fences move up by one: the last becomes the one that the next drawn frame waits for.
    gpu.before = std::exchange(gpu.last, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0));
    glFlush();
}

// Where the processor draws, the driver takes the first free one of a few places for a picture's commands, and what a picture
// showed goes only when its place is taken again: deleted textures would stay for good. While it is busy with this frame,
// tiny pictures take the other places.
static void LetGo() {
    constexpr int PLACES = 8;  // no more are ever in use at once
    if (gpu.letGo == 0 || !gpu.keeps) return;
    --gpu.letGo;
    glFlush();
    glBindFramebuffer(GL_FRAMEBUFFER, gpu.tiny);
    glDisable(GL_SCISSOR_TEST);
    for (int i = 0; i < PLACES; ++i) {
        glClear(GL_COLOR_BUFFER_BIT);
        // Each flush hands over one clear by itself, so that each tiny picture takes a place of
        // its own.
        glFlush();
    }
}

void Gpu::BeginFrame() {
    gpu.awaited = false;
    gpu.pictures.clear();
    HandedOver();
}

// The queue is kept and only the count of drawn pictures returns to 0, so the next look at the
// screen replays them all. The awaited mark stays too, as it is still the same frame.
void Gpu::HandedOver() {
    gpu.drawn = 0;
    gpu.begun = false;
    gpu.share = FRAME_SHARE;
}

// Only the pointer is queued, so changes to a canvas before DrawWaiting show on the screen.
void Gpu::Draw(const Canvas& picture) {
    if (!gpu.ready) return;
    if (picture.target_) DrawNow(picture);
    else gpu.pictures.push_back(&picture);
}

void Gpu::DrawWaiting() {
    if (!gpu.ready) return;
    if (!std::exchange(gpu.begun, true)) {
        AwaitFrameBeforeLast();
        BindTarget(nullptr);
        // Scissors limit glClear as well, and the last canvas may have left a small rectangle.
        glDisable(GL_SCISSOR_TEST);
        glClearColor(0, 0, 0, 1);
        glClearStencil(0);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    }
    if (gpu.drawn == gpu.pictures.size()) return;
    while (gpu.drawn < gpu.pictures.size()) DrawNow(*gpu.pictures[gpu.drawn++]);
    LetGo();
}

void Gpu::DrawNow(const Canvas& canvas) {
    Texture* target = canvas.target_.Get();
    if (target && target->IsDestroyed()) return;
    AwaitFrameBeforeLast();
    Rect area = canvas.area_;
    // In a target 100 high, an area from 10 to 30 comes to lie at y = 70.
    if (target) area.y = target->Height() - area.Top();  // targets stand head over heels, so that they read like pictures
    BindTarget(target, true);
    auto setArea = [](const Rect& r) {
        // The edges are rounded, not the size, so neighbouring areas meet without a gap: 10.4 to
        // 20.6 becomes 10 to 21, and an area that starts at 20.6 starts at 21.
        int x = int(std::lround(r.x)), y = int(std::lround(r.y));
        glViewport(x, y, int(std::lround(r.Right())) - x, int(std::lround(r.Top())) - y);
        glScissor(x, y, int(std::lround(r.Right())) - x, int(std::lround(r.Top())) - y);
    };
    glEnable(GL_SCISSOR_TEST);
    setArea(area);
    if (const auto& c = canvas.background_) {
        // Multiplied by alpha like everything that is drawn. The scissors keep the clear within
        // the canvas's area.
        glClearColor(c->r * c->a, c->g * c->a, c->b * c->a, c->a);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    }
    if (canvas.quads_ == 0) return;

    Mat4 view = canvas.view_;
    if (target)
        for (int column = 0; column < 4; ++column) view.m[column * 4 + 1] = -view.m[column * 4 + 1];
    Vec2 screen = Screen::Size();
    // Maps screen units to -1..1: on a screen 1920 wide, x = 960 gives 960 * 2 / 1920 - 1 = 0.
    Mat4 onScreen{{2 / screen.x, 0, 0, 0, 0, 2 / screen.y, 0, 0, 0, 0, 0, 0, -1, -1, 0, 1}};
    gpu.view = view;
    if (canvas.solid_) glEnable(GL_DEPTH_TEST);
    else glDisable(GL_DEPTH_TEST);

    glBindBuffer(GL_ARRAY_BUFFER, gpu.vertices);
    // Gives the buffer a new store, so the driver can finish earlier draws from the old one
    // without a wait.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(canvas.quads_) * 4 * sizeof(Vertex), canvas.vertices_.get(), GL_STREAM_DRAW);
    // Makes the next DrawQuads set the attribute pointers again.
    gpu.block = -1;
    bool wasOnScreen = false;
    for (const Canvas::Batch& batch : canvas.batches_) {
        Texture* texture = batch.texture.Get();
        if (!texture || texture->IsDestroyed() || !batch.material) continue;
        Upload(*texture);
        if (batch.onScreen != wasOnScreen) {
            wasOnScreen = batch.onScreen;
            gpu.view = wasOnScreen ? onScreen : view;
            setArea(wasOnScreen ? Rect{0, 0, screen.x, screen.y} : area);
        }
        const GpuProgram& program = Use(*batch.material, batch.own.get(), texture, batch.clip.has_value());
        // Use has to come before, as glUniform writes to the program in use.
        if (const auto& clip = batch.clip) glUniform4f(program.clip, clip->x, clip->y, clip->Right(), clip->Top());
        TestStencil(batch.material->properties);

        // Quads that shrink to less than half on neither side are read without the smaller copies: sharper, and much faster
        // where the processor draws. Side by side: the parts of a stretched sprite must all be read alike.
        Vec2 pixels = (batch.onScreen ? screen : area.Size()) / 2;
        auto isPlain = [&](int quad) {
            const Vertex* v = &canvas.vertices_[size_t(quad) * 4];
            Vec2 at[3];
            for (int i = 0; i < 3; ++i) at[i] = gpu.view.Project(v[i].position).xy() * pixels;
            auto shrinks = [&](int i) {
                // A side of 200 texels on 90 pixels shrinks, as 200 >= 180; on 120 pixels it
                // doesn't, as 200 < 240. Two neighbouring sides are enough to judge the quad.
                return ((v[i + 1].uv - v[i].uv) * texture->Size()).Length() >= 2 * (at[i + 1] - at[i]).Length();
            };
            return !shrinks(0) && !shrinks(1);
        };
        // Joins consecutive quads with the same answer into one call and keeps their order, which
        // blending depends on. Without smaller copies isPlain isn't asked, and the batch is a
        // single run.
        for (int quad = batch.first, end = quad + batch.count; quad < end;) {
            int start = quad;
            bool plain = texture->shrinks_ && isPlain(quad);
            for (++quad; quad < end && (texture->shrinks_ && isPlain(quad)) == plain; ++quad) {}
            glBindSampler(0, plain ? gpu.plain : 0);
            DrawQuads(start, quad - start);
        }
        // Otherwise the sampler would overrule the filters of textures that Fill reads next, such
        // as the nearest ones in Write.
        glBindSampler(0, 0);
    }
}

// The quad spans the whole clip space and the viewport places it on the part. Without blending,
// the material's result replaces the old pixels, alpha included.
void Gpu::Fill(Texture& target, const Rect& part, const Shared<Texture>& from, const Material& material) {
    if (!gpu.ready || !from || from->IsDestroyed() || target.IsDestroyed()) return;
    Upload(*from);
    BindTarget(&target);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glViewport(int(part.x), int(part.y), int(part.width), int(part.height));
    const Vertex corners[] = {{{-1, -1}, {0, 0}}, {{-1, 1}, {0, 1}}, {{1, 1}, {1, 1}}, {{1, -1}, {1, 0}}};
    gpu.view = {};
    glBindBuffer(GL_ARRAY_BUFFER, gpu.vertices);
    glBufferData(GL_ARRAY_BUFFER, sizeof corners, corners, GL_STREAM_DRAW);
    Use(material, nullptr, from.Get(), false);
    gpu.block = -1;
    DrawQuads(0, 1);
    // DrawNow relies on blending being on; the other tests it sets for itself.
    glEnable(GL_BLEND);
}

// Reading back

Picture Gpu::ReadScreen() {
    if (!gpu.ready) return {};
    DrawWaiting();
    // Needed even after DrawWaiting, which may leave a texture or the tiny target bound.
    BindTarget(nullptr);
    Picture picture = ReadPixels(int(Screen::Width()), int(Screen::Height()));
    // The window's first row is the bottom one, while pictures start at the top.
    picture.rgba = Flipped(picture.rgba, picture.height);
    for (size_t i = 3; i < picture.rgba.size(); i += 4) picture.rgba[i] = 255;
    return picture;
}

// No flipping here, since targets are drawn upside down already; only the colors have to be
// divided by their alpha.
Picture Gpu::Read(Texture& target) {
    if (!gpu.ready || target.IsDestroyed()) return {};
    BindTarget(&target);
    Picture picture = ReadPixels(target.width_, target.height_);
    Divide(picture.rgba);
    return picture;
}

void Gpu::CopyScreen(Texture& to) {
    if (!gpu.ready || to.IsDestroyed()) return;
    DrawWaiting();
    int width = int(Screen::Width()), height = int(Screen::Height());
    // Sees to it that the texture has its framebuffer; the two binds below then split reading from
    // drawing.
    BindTarget(&to);
    // Copied head over heels, as targets stand.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.gpu_->frame);
    glDisable(GL_SCISSOR_TEST);
    // The target's y runs from its height down to 0, which turns the picture over. Scissors would
    // cut the copy, hence they are off.
    glBlitFramebuffer(0, 0, width, height, 0, to.height_, to.width_, 0, GL_COLOR_BUFFER_BIT, GL_LINEAR);
}
