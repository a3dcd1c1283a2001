#pragma once
#include <filesystem>

#include "tools/cmake/Standard.h"

namespace fs = std::filesystem;

/// The files that one product is made from and made into. A product is made again once one of them changed.
class Batch {
public:
    Batch(fs::path sources, fs::path out) : sources(std::move(sources)), out(std::move(out)) {}

    /// A file of the project, by its path from the project's root.
    fs::path Use(const fs::path& file) { return Note(sources / file); }
    std::string Text(const fs::path& file);
    /// Where to write a file of the build folder's assets; its folder exists then.
    fs::path Write(const fs::path& file);

    /// For the baker's line about this product: how loud a sound became, in LUFS.
    void Tell(const std::string& sound, double loudness);

    const std::string& Told() const { return told; }
    const std::vector<fs::path>& Files() const { return files; }  ///< as seen from the project's root

private:
    fs::path Note(fs::path file);
    fs::path sources, out;
    std::vector<fs::path> files;
    std::string told;
};

struct Product {
    std::string name;
    std::function<void(Batch&)> make;
};

/// Makes the products that are missing or out of date, on all cores. Tells each failure; false if there was one.
bool Bake(const std::vector<Product>& products, const fs::path& sources, const fs::path& out);

/// The lines of a recipe without comments ('#' and a space, or a line's first sign) and empty lines, with line numbers.
struct Line {
    int number;
    std::string text;
};
std::vector<Line> Lines(const std::string& text);
/// The words between blanks.
std::vector<std::string> Words(const std::string& text);
std::vector<std::string> Split(const std::string& text, char sign);
/// "bouton/{Rouge,Bleu} 10 x.svg couleur={}" -> one line a colour. Without a choice, the line as it is.
std::vector<std::string> Variants(const std::string& line);
