/*
 * Paints layers over one another with cairo and hands back the result as pixels, which SavePng
 * writes to a file. Paint finds each layer's source by the form of its name: an SVG drawing whose
 * '@' words are filled in first, a flag, or else an emoji. Sources are read through the Batch,
 * which notes them for the product. While drawing, colours are multiplied by their alpha, as cairo
 * wants; Draw divides it out again at the end.
 */
#include "tools/bake/Picture.h"

#include <librsvg/rsvg.h>
#include <SDL_image.h>

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Pen = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// A new image surface of cairo is fully transparent, so what no layer covers stays so.
static Surface NewSurface(int width, int height) {
    return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

// The fallback stands in for a missing setting only; one that is no number throws.
float Layer::Number(const std::string& name, float otherwise) const {
    auto found = settings.find(name);
    return found == settings.end() ? otherwise : std::stof(found->second);
}

/// "Rouge.light" -> "#ff8e7a", read from the palette that all drawings share.
static std::string PaletteColour(Batch& batch, const std::string& name) {
    // In the order of the palette's columns after the colour's name: "Rouge.dark" takes the fourth
    // word of the line. A name without a tone means "base".
    static const std::vector<std::string> tones{"light", "base", "dark", "line"};
    std::string colour = name.substr(0, name.find('.'));
    std::string tone = name == colour ? "base" : name.substr(colour.size() + 1);
    for (const Line& line : Lines(batch.Text("assets/svg/palette.txt"))) {
        std::vector<std::string> words = Words(line.text);
        if (words[0] != colour) continue;
        for (std::size_t i = 0; i < tones.size() && i + 1 < words.size(); ++i)
            if (tones[i] == tone) return words[i + 1];
    }
    throw std::runtime_error("no colour " + name + " in the palette");
}

/// Fills in the drawing's '@' words: a setting of the layer ("@couleur.dark"), else a colour of the palette ("@Nuit").
static std::string FillIn(Batch& batch, const std::string& svg, const Layer& layer) {
    std::string text;
    for (std::size_t at = 0, next; at < svg.size(); at = next) {
        // The min turns "not found" into the end of the text, so the rest is copied and the loop
        // ends.
        next = std::min(svg.size(), svg.find('@', at));
        text.append(svg, at, next - at);
        if (next == svg.size()) break;
        std::size_t start = next + 1;
        // A word runs over letters, digits and dots. The loop leaves next behind it, where the
        // search for the following '@' goes on.
        for (next = start; next < svg.size() && (std::isalnum(svg[next]) || svg[next] == '.'); ++next) {
        }
        std::string word = svg.substr(start, next - start), name = word.substr(0, word.find('.'));
        auto setting = layer.settings.find(name);
        // Just the part before the dot is replaced: with couleur=Rouge, "@couleur.dark" becomes
        // "Rouge.dark" and is then looked up in the palette. Words that begin with a capital are
        // colours; others, such as numbers, go in as they are.
        if (setting != layer.settings.end()) word.replace(0, name.size(), setting->second);
        text += std::isupper(word[0]) ? PaletteColour(batch, word) : word;
    }
    return text;
}

static void PaintSvg(cairo_t* pen, const std::string& svg, const std::string& element, float width, float height) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    // The drawing is scaled to fit this area. An element keeps the place that it has within the
    // whole drawing.
    RsvgRectangle area{0, 0, width, height};
    if (handle &&
        rsvg_handle_render_layer(handle.get(), pen, element.empty() ? nullptr : element.c_str(), &area, &error))
        return;
    // Copied before the error that owns the text is freed.
    std::string message = error->message;
    g_error_free(error);
    throw std::runtime_error(message);
}

/// "🐷" -> "1f437": the package names its pictures by code points.
static std::string CodePoints(const std::string& utf8) {
    std::string name;
    for (std::size_t i = 0; i < utf8.size();) {
        unsigned char lead = utf8[i++];
        // The lead byte tells how many of its bits count, and each byte after it adds six: f0 9f
        // 90 b7 gives 0, 1f, 7d0, 1f437. Several points are joined by '-'.
        unsigned point = lead < 0x80 ? lead : lead < 0xe0 ? lead & 31 : lead < 0xf0 ? lead & 15 : lead & 7;
        for (; i < utf8.size() && (utf8[i] & 0xc0) == 0x80; ++i) point = point << 6 | (utf8[i] & 63);
        char digits[12];
        std::snprintf(digits, sizeof digits, "%s%04x", name.empty() ? "" : "-", point);
        name += digits;
    }
    return name;
}

static Surface LoadPicture(const fs::path& file) {
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> loaded(IMG_Load(file.c_str()), SDL_FreeSurface);
    if (!loaded) throw std::runtime_error(IMG_GetError());
    // This format has the same layout of a pixel as cairo's ARGB32, whatever the file held.
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> picture(
        SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0), SDL_FreeSurface);
    Surface surface = NewSurface(picture->w, picture->h);
    // Writing to the surface's memory behind cairo's back needs the flush before and the mark
    // after it. Both strides are passed, as the rows of the two pictures may be padded
    // differently.
    cairo_surface_flush(surface.get());
    SDL_PremultiplyAlpha(picture->w, picture->h, SDL_PIXELFORMAT_ARGB8888, picture->pixels, picture->pitch,
                         SDL_PIXELFORMAT_ARGB8888, cairo_image_surface_get_data(surface.get()),
                         cairo_image_surface_get_stride(surface.get()));
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

// Cairo joins the four quarter circles with straight lines. The radius must not exceed half the
// shorter side, which Paint sees to.
static void RoundedRectangle(cairo_t* pen, double width, double height, double radius) {
    cairo_new_sub_path(pen);
    cairo_arc(pen, width - radius, radius, radius, -M_PI / 2, 0);
    cairo_arc(pen, width - radius, height - radius, radius, 0, M_PI / 2);
    cairo_arc(pen, radius, height - radius, radius, M_PI / 2, M_PI);
    cairo_arc(pen, radius, radius, radius, M_PI, M_PI * 3 / 2);
    cairo_close_path(pen);
}

/// Settings that any layer may have: scale, turn (degrees), dx, dy (of the whole size), flip, round (corner radius),
/// opacity, silhouette (one colour for all that is drawn).
static void Paint(Batch& batch, cairo_t* pen, const Layer& layer, int width, int height, float detail) {
    cairo_save(pen);
    // Cairo applies the last transformation first: the picture's middle goes to the origin, is
    // scaled and flipped, turned, and then moved to its place. So turning and scaling leave the
    // middle where it is.
    cairo_translate(pen, width * (.5 + layer.Number("dx", 0)), height * (.5 + layer.Number("dy", 0)));
    cairo_rotate(pen, layer.Number("turn", 0) * M_PI / 180);
    float scale = layer.Number("scale", 1);
    cairo_scale(pen, layer.settings.contains("flip") ? -scale : scale, scale);
    cairo_translate(pen, -width / 2., -height / 2.);
    // The corner radius is multiplied by detail, unlike dx and dy, which are shares of the size.
    // The clip is set after the transformations and turns with the picture.
    if (float radius = layer.Number("round", 0) * detail; radius > 0) {
        RoundedRectangle(pen, width, height, std::min(radius, std::min(width, height) / 2.f));
        cairo_clip(pen);
    }
    // The layer is first drawn apart, so that opacity and silhouette act on it as a whole and
    // overlapping shapes do not show through each other.
    cairo_push_group(pen);
    const std::string& name = layer.picture;
    // What follows ".svg" in the name is the element to draw; with nothing there, the whole
    // drawing is.
    if (std::size_t end = name.find(".svg"); end != std::string::npos) {
        std::string svg = FillIn(batch, batch.Text("assets/svg/" + name.substr(0, end + 4)), layer);
        PaintSvg(pen, svg, name.substr(end + 4), width, height);
    } else if (name.starts_with("flag:")) {
        std::string svg = batch.Text("node_modules/flag-icons/flags/1x1/" + name.substr(5) + ".svg");
        PaintSvg(pen, svg, "", width, height);
    } else {
        Surface picture =
            LoadPicture(batch.Use("node_modules/@lobehub/fluent-emoji-3d/assets/" + CodePoints(name) + ".webp"));
        double w = cairo_image_surface_get_width(picture.get()), h = cairo_image_surface_get_height(picture.get());
        // The picture keeps its proportions and is centred: 256 x 256 in 128 x 64 is scaled by .25
        // and moved 32 to the right.
        double fit = std::min(width / w, height / h);
        cairo_translate(pen, (width - w * fit) / 2, (height - h * fit) / 2);
        cairo_scale(pen, fit, fit);
        cairo_set_source_surface(pen, picture.get(), 0, 0);
        cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_GOOD);
        cairo_paint(pen);
    }
    std::unique_ptr<cairo_pattern_t, decltype(&cairo_pattern_destroy)> drawn(cairo_pop_group(pen),
                                                                             cairo_pattern_destroy);
    double opacity = layer.Number("opacity", 1);
    if (auto colour = layer.settings.find("silhouette"); colour != layer.settings.end()) {
        // The '#' is cut off and the rest read as one hexadecimal number, two digits a channel.
        unsigned rgb = std::stoul(PaletteColour(batch, colour->second).substr(1), nullptr, 16);
        cairo_set_source_rgba(pen, (rgb >> 16) / 255., (rgb >> 8 & 255) / 255., (rgb & 255) / 255., opacity);
        // The drawing serves as a mask: its alpha counts and its own colours are lost.
        cairo_mask(pen, drawn.get());
    } else {
        cairo_set_source(pen, drawn.get());
        cairo_paint_with_alpha(pen, opacity);
    }
    cairo_restore(pen);
}

Image Draw(Batch& batch, const std::vector<Layer>& layers, int width, int height, float detail) {
    Surface surface = NewSurface(width, height);
    Pen pen(cairo_create(surface.get()), cairo_destroy);
    // Later layers cover earlier ones.
    for (const Layer& layer : layers) Paint(batch, pen.get(), layer, width, height, detail);
    cairo_surface_flush(surface.get());

    Image image(width, height);
    const unsigned char* data = cairo_image_surface_get_data(surface.get());
    int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            std::uint32_t argb;
            std::memcpy(&argb, data + y * stride + x * 4, 4);
            std::uint32_t a = argb >> 24;
            // Nothing to divide by; the pixel stays as the new image has it.
            if (a == 0) continue;
            // Takes the alpha out again, rounded: 64 at alpha 128 becomes (64 * 255 + 64) / 128 =
            // 128.
            auto straight = [&](int shift) { return std::min(255u, ((argb >> shift & 255) * 255 + a / 2) / a); };
            // Red goes into the lowest byte, where cairo has blue.
            image.At(x, y) = straight(16) | straight(8) << 8 | straight(0) << 16 | a << 24;
        }
    return image;
}

void SavePng(const Image& image, const fs::path& path) {
    // The surface borrows the image's pixels without copying or freeing them, so the image has to
    // outlive it. Rows lie close together, 4 bytes a pixel.
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(image.pixels.data()), image.width, image.height,
                                           32, image.width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (!surface || IMG_SavePNG(surface.get(), path.c_str()) != 0) throw std::runtime_error(SDL_GetError());
}
