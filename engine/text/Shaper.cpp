/*
 * Shapes a stretch of text with HarfBuzz: it is cut into runs of one script, each run goes through
 * the one buffer kept with the font, and the resulting glyphs are appended in ems. Because that
 * buffer is reused, two calls on the same object must not overlap in time.
 */
#include "engine/text/Shaper.h"

#include <hb-ot.h>

#include "engine/text/FontFile.h"

struct Shaper::Font {
    hb_font_t* font;
    hb_buffer_t* buffer;
    float unitsPerEm;
};

Shaper::Shaper(std::shared_ptr<const FontFile> file) : file_(std::move(file)), font_(std::make_unique<Font>()) {
    const std::string& bytes = file_->Bytes();
    // The blob points at the file's own bytes without a copy; file_ keeps them alive for as long
    // as the font needs them.
    hb_blob_t* blob = hb_blob_create(bytes.data(), unsigned(bytes.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    font_->font = hb_font_create(face);
    font_->unitsPerEm = float(hb_face_get_upem(face));
    font_->buffer = hb_buffer_create();
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

Shaper::~Shaper() {
    hb_buffer_destroy(font_->buffer);
    hb_font_destroy(font_->font);
}

static bool IsShared(hb_script_t script) {
    return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
}

void Shaper::Shape(std::u32string_view text, int first, int end, bool rightToLeft, std::vector<Glyph>& glyphs) const {
    static hb_unicode_funcs_t* const unicode = hb_unicode_funcs_get_default();
    // Letters keep a glyph each, so that every character can be coloured and moved alone.
    static constexpr hb_feature_t FEATURES[] = {
        {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
        {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
    };
    struct Run {
        int first, end;
        hb_script_t script;
    };
    std::vector<Run> runs;
    for (int i = first; i < end; ++i) {
        hb_script_t script = text[i] < 0x2B0 ? (text[i] | 32) - U'a' < 26 || text[i] >= 0xC0 ? HB_SCRIPT_LATIN : HB_SCRIPT_COMMON
                                             : hb_unicode_script(unicode, text[i]);
        if (runs.empty()) runs.push_back({i, i, script});
        // Signs and digits join the run they stand in, and a run that began with them takes the
        // first real script. An opening bracket, a Latin A and a Cyrillic letter thus give a Latin
        // run of two characters and a Cyrillic run of one.
        if (!IsShared(script) && runs.back().script != script) {
            if (IsShared(runs.back().script)) runs.back().script = script;
            else runs.push_back({i, i, script});
        }
        runs.back().end = i + 1;
    }
    // The glyphs of a run come out from left to right even for right-to-left text, so the run that
    // is read last must be added first.
    if (rightToLeft) std::reverse(runs.begin(), runs.end());

    for (const Run& run : runs) {
        hb_buffer_t* buffer = font_->buffer;
        hb_buffer_reset(buffer);
        hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_CHARACTERS);
        // The whole text goes in as context, so letters at the ends of a run can take the form
        // that suits their neighbours, and clusters count from the start of the text.
        hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), int(text.size()), unsigned(run.first),
                            run.end - run.first);
        hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, run.script);
        hb_buffer_set_language(buffer, HB_LANGUAGE_INVALID);
        hb_shape(font_->font, buffer, FEATURES, std::size(FEATURES));
        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        float em = 1 / font_->unitsPerEm;
        for (unsigned i = 0; i < count; ++i)
            glyphs.push_back({infos[i].codepoint, int(infos[i].cluster), float(places[i].x_advance) * em,
                              float(places[i].x_offset) * em, float(places[i].y_offset) * em});
    }
}
