/*
 * Turns a text recipe into drawn sprites, and packs them into one sheet with a list of their
 * places, or saves them one by one. Read follows the recipe and its includes; for a sprite's line,
 * ReadSprite takes the words apart, and Draw and Trim make the image. Only then are the final
 * sizes known, so BakeAtlas packs afterwards: it tries widths with Arrange, copies the images with
 * their edges repeated, and has Bleed colour the clear pixels before saving.
 */
#include "tools/bake/Atlas.h"

#include <fstream>

#include "tools/bake/Picture.h"

/// Empty pixels between sprites, filled with the sprite's own edge, so that filtering and smaller sizes show no seam.
static constexpr int MARGIN = 4;

/// What a sprite takes of the sheet's width or height. Neighbours share no pixel of the sheet's copies in half and quarter size.
static int Cell(int size) { return (size + 2 * MARGIN + 3) / 4 * 4; }

// width, height and border are in the recipe's units, before detail is applied; image is in
// pixels, and smaller than the drawing after Trim. x and y are the image's upper left corner in
// the sheet, inside its margin.
struct Sprite {
    std::string name;
    int width = 0, height = 0;
    std::vector<Layer> layers;
    std::vector<float> border{0, 0, 0, 0}, pivot{.5f, .5f};
    bool trim = false;
    Image image;
    int x = 0, y = 0;
};

static std::vector<float> Numbers(const std::string& text) {
    std::vector<float> numbers;
    for (const std::string& part : Split(text, ',')) numbers.push_back(std::stof(part));
    return numbers;
}

static std::string Countries(Batch& batch) {
    std::string codes;
    // Names of two letters are countries: fr.svg gives fr, while gb-eng.svg is left out.
    for (const fs::directory_entry& flag : fs::directory_iterator(batch.Use("node_modules/flag-icons/flags/1x1")))
        if (std::string code = flag.path().stem(); code.size() == 2) codes += (codes.empty() ? "" : ",") + code;
    return codes;
}

static Sprite ReadSprite(const std::string& line) {
    std::vector<std::string> words = Words(line);
    if (words.size() < 3) throw std::runtime_error("needs a name, a size and a picture");
    Sprite sprite;
    sprite.name = words[0];
    // A single number makes a square: it is both the front and the back of the parts.
    std::vector<std::string> size = Split(words[1], 'x');
    sprite.width = std::stoi(size.front());
    sprite.height = std::stoi(size.back());
    // Says that the next word names a picture, as at the start and after a +. The word that
    // follows clears it, so a setting finds a layer in layers.back().
    bool picture = true;
    for (std::size_t i = 2; i < words.size(); ++i) {
        const std::string& word = words[i];
        std::size_t equals = word.find('=');
        std::string key = word.substr(0, equals), value = equals == std::string::npos ? "" : word.substr(equals + 1);
        if (word == "+")
            picture = true;
        else if (std::exchange(picture, false))
            sprite.layers.push_back({word, {}});
        else if (key == "border") {
            sprite.border = Numbers(value);
            // Missing sides take the first number: 8 becomes 8 8 8 8, and 4,6 becomes 4 6 4 4.
            if (sprite.border.size() != 4) sprite.border.resize(4, sprite.border[0]);
        } else if (key == "pivot")
            sprite.pivot = Numbers(value);
        else if (key == "joint") {
            // In a sprite of 100x50, joint=25,10 gives the pivot .25 and 1 - 10 / 50 = .8.
            std::vector<float> joint = Numbers(value);
            sprite.pivot = {joint.at(0) / sprite.width, 1 - joint.at(1) / sprite.height};
        } else if (key == "trim")
            sprite.trim = true;
        else
            sprite.layers.back().settings[key] = value;
    }
    return sprite;
}

/// Cuts the empty edge off but for one pixel; the pivot stays at its place in the drawing.
static void Trim(Sprite& sprite) {
    Image& from = sprite.image;
    // The bounds start inside out, so a picture without a visible pixel leaves left >= right.
    // right and bottom lie one past the last pixel.
    int left = from.width, right = 0, top = from.height, bottom = 0;
    for (int y = 0; y < from.height; ++y)
        for (int x = 0; x < from.width; ++x)
            if (from.At(x, y) >> 24) {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
    if (left >= right) throw std::runtime_error("the picture is empty");
    left = std::max(left - 1, 0), right = std::min(right + 1, from.width);
    top = std::max(top - 1, 0), bottom = std::min(bottom + 1, from.height);
    Image cut(right - left, bottom - top);
    for (int y = 0; y < cut.height; ++y) std::copy_n(&from.At(left, top + y), cut.width, &cut.At(0, y));
    // Worked out while from still has its old size. With 100 pixels cut to 50 from left = 20, a
    // pivot of .5 becomes (50 - 20) / 50 = .6. Heights count from below, so the rows cut off at
    // the bottom are subtracted.
    sprite.pivot = {(sprite.pivot[0] * from.width - left) / cut.width,
                    (sprite.pivot[1] * from.height - (from.height - bottom)) / cut.height};
    from = std::move(cut);
}

/// Rows of sprites, the highest first. Gives the height that they take.
static int Arrange(std::vector<Sprite*> sprites, int width) {
    // The first sprite of a row sets its height, as none after it is higher. The name settles
    // equal sizes, so that the same recipe gives the same sheet.
    std::sort(sprites.begin(), sprites.end(), [](const Sprite* a, const Sprite* b) {
        return std::tuple(-a->image.height, -a->image.width, a->name) <
               std::tuple(-b->image.height, -b->image.width, b->name);
    });
    int x = 0, y = 0, row = 0;
    for (Sprite* sprite : sprites) {
        int w = Cell(sprite->image.width), h = Cell(sprite->image.height);
        // In a width of 100, a cell of 48 after one of 60 starts a new row. A cell wider than the
        // sheet would stick out, so the caller passes at least the widest.
        if (x + w > width) x = 0, y += std::exchange(row, 0);
        sprite->x = x + MARGIN, sprite->y = y + MARGIN;
        x += w, row = std::max(row, h);
    }
    return y + row;
}

/// Gives clear pixels the colour of their neighbours: filtering mixes them in.
static void Bleed(Image& image) {
    std::vector<std::uint32_t>& pixels = image.pixels;
    std::vector<std::pair<std::size_t, std::uint32_t>> found;
    for (int step = 0; step < 6; ++step) {
        // The new colours are put in after the whole pass, so that a round spreads them by one
        // pixel. They keep an alpha of 0, and serve as neighbours in the next round.
        found.clear();
        for (int y = 0; y < image.height; ++y)
            for (int x = 0; x < image.width; ++x) {
                if (image.At(x, y)) continue;
                std::uint32_t sum[3] = {}, count = 0;
                for (int dy = -1; dy <= 1; ++dy)
                    for (int dx = -1; dx <= 1; ++dx) {
                        if (x + dx < 0 || y + dy < 0 || x + dx >= image.width || y + dy >= image.height) continue;
                        std::uint32_t near = image.At(x + dx, y + dy);
                        if (!near) continue;
                        for (int c = 0; c < 3; ++c) sum[c] += near >> 8 * c & 255;
                        ++count;
                    }
                if (count)
                    found.emplace_back(std::size_t(y) * image.width + x,
                                       sum[0] / count | sum[1] / count << 8 | sum[2] / count << 16);
            }
        for (auto [at, colour] : found) pixels[at] = colour;
    }
}

// A sprite is drawn with the detail read so far, but borders and ppu are written with the last
// one, so that line belongs before the first sprite. With a folder, no sheet is made.
struct Recipe {
    float detail = 1;
    std::string folder;
    std::vector<Sprite> sprites;
};

/// `words` stand in the text as $name: a recipe that several atlases include gets them from each.
static void Read(Batch& batch, Recipe& recipe, const std::string& file,
                 const std::map<std::string, std::string>& words) {
    for (const Line& line : Lines(batch.Text("assets/atlases/" + file))) try {
            std::string text = line.text;
            if (std::size_t all = text.find("{*}"); all != std::string::npos)
                text.replace(all + 1, 1, Countries(batch));
            // Replaces until the name is no longer found, so a value must not contain its own
            // $name.
            for (auto& [name, value] : words)
                for (std::size_t at; (at = text.find("$" + name)) != std::string::npos;)
                    text.replace(at, name.size() + 1, value);
            std::vector<std::string> parts = Words(text);
            if (parts[0] == "detail")
                recipe.detail = std::stof(parts.at(1));
            else if (parts[0] == "files")
                recipe.folder = parts.at(1);
            else if (parts[0] == "include") {
                // The included recipe gets just the names on this line. Those of the present one
                // are already replaced in it, so name=$name hands a value on.
                std::map<std::string, std::string> given;
                for (std::size_t i = 2; i < parts.size(); ++i)
                    given[parts[i].substr(0, parts[i].find('='))] = parts[i].substr(parts[i].find('=') + 1);
                Read(batch, recipe, parts.at(1), given);
            } else
                for (const std::string& variant : Variants(text)) {
                    Sprite sprite = ReadSprite(variant);
                    int width = std::lround(sprite.width * recipe.detail),
                        height = std::lround(sprite.height * recipe.detail);
                    sprite.image = Draw(batch, sprite.layers, width, height, recipe.detail);
                    if (sprite.trim) Trim(sprite);
                    recipe.sprites.push_back(std::move(sprite));
                }
        } catch (const std::exception& e) {
            throw std::runtime_error(file + ":" + std::to_string(line.number) + ": " + e.what());
        }
}

void BakeAtlas(Batch& batch, const std::string& name) {
    for (const char* source : {"Atlas.cpp", "Picture.cpp"}) batch.Use(fs::path("tools/bake") / source);
    Recipe recipe;
    Read(batch, recipe, name + ".txt", {});
    auto& [detail, folder, sprites] = recipe;

    if (!folder.empty()) {
        for (const Sprite& sprite : sprites) SavePng(sprite.image, batch.Write(folder + "/" + sprite.name + ".png"));
        return;
    }

    double area = 0;
    int widest = 0;
    std::vector<Sprite*> all;
    for (Sprite& sprite : sprites) {
        area += double(Cell(sprite.image.width)) * Cell(sprite.image.height);
        widest = std::max(widest, Cell(sprite.image.width));
        all.push_back(&sprite);
    }
    // The sheet whose rows leave the least room empty, and no side too long for a graphics card.
    constexpr int LONGEST = 4096;
    const int middle = int(std::sqrt(area)) / 4 * 4;
    // false sorts before true, so a sheet within LONGEST beats one that is too high, whatever
    // their areas; then the smaller area wins.
    auto size = [&](int across) {
        const int down = Arrange(all, across);
        return std::pair(down > LONGEST, std::int64_t(across) * down);
    };
    int width = std::max(widest, middle);
    for (int other = std::max(widest, middle / 2); other <= std::min(middle * 2, LONGEST); other += 4)
        if (size(other) < size(width)) width = other;
    // The trials moved the sprites, so they have to be arranged once more for the chosen width.
    const int height = Arrange(all, width);
    width = 0;
    for (Sprite& sprite : sprites) width = std::max(width, sprite.x - MARGIN + Cell(sprite.image.width));
    Image sheet(width, height);
    // Places outside the image repeat its nearest edge pixel. An image 10 wide has a cell of 20: x
    // runs from -4 to 15, where -4 to -1 show column 0, and 10 to 15 column 9.
    for (Sprite& sprite : sprites)
        for (int y = -MARGIN; y < Cell(sprite.image.height) - MARGIN; ++y)
            for (int x = -MARGIN; x < Cell(sprite.image.width) - MARGIN; ++x)
                sheet.At(sprite.x + x, sprite.y + y) = sprite.image.At(std::clamp(x, 0, sprite.image.width - 1),
                                                                       std::clamp(y, 0, sprite.image.height - 1));
    Bleed(sheet);
    SavePng(sheet, batch.Write("atlases/" + name + ".png"));

    std::ofstream out(batch.Write("atlases/" + name + ".atlas"));
    out << "size " << sheet.width << ' ' << sheet.height << '\n';
    for (const Sprite& sprite : sprites) {
        out << "sprite " << sprite.name << ' ' << sprite.x << ' ' << sprite.y << ' ' << sprite.image.width << ' '
            << sprite.image.height << " pivot " << sprite.pivot[0] << ' ' << sprite.pivot[1] << " border";
        for (float side : sprite.border) out << ' ' << side * detail;
        out << " ppu " << 100 * detail << '\n';
    }
}
