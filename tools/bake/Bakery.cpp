/*
 * Bakes products on several threads, and skips those whose sources and results are as they were.
 * Batch notes the files that a product reads and writes; State turns that list into a text kept
 * under .baked, and UpToDate works it out anew to compare. Lines, Words, Split and Variants take
 * the text of recipes apart.
 */
#include "tools/bake/Bakery.h"

#include <atomic>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <iterator>
#include <mutex>
#include <set>
#include <sstream>
#include <thread>

// Paths are kept relative to the sources, so one outside them begins with "..", which State looks
// at. Results are noted as well: one that is missing or changed is baked again.
fs::path Batch::Note(fs::path file) {
    const fs::path seen = file.lexically_relative(sources);
    if (std::find(files.begin(), files.end(), seen) == files.end()) files.push_back(seen);
    return file;
}

std::string Batch::Text(const fs::path& file) {
    std::ifstream in(Use(file), std::ios::binary);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    return {std::istreambuf_iterator<char>(in), {}};
}

// Makes the folders and gives the path; the caller does the writing, and has to be done with it
// when make returns.
fs::path Batch::Write(const fs::path& file) {
    fs::path path = Note(out / file);
    fs::create_directories(path.parent_path());
    return path;
}

void Batch::Tell(const std::string& sound, double loudness) {
    std::ostringstream text;
    text << std::fixed << std::setprecision(1) << "  " << sound << ' ' << loudness;
    told += text.str();
}

// A folder counts as the sorted names in it, because a directory is listed in no fixed order. What
// its files hold makes no difference here.
static std::string Content(const fs::path& file) {
    if (fs::is_directory(file)) {
        std::set<std::string> names;
        for (const fs::directory_entry& entry : fs::directory_iterator(file)) names.insert(entry.path().filename());
        std::string list;
        for (const std::string& name : names) list += name + '\n';
        return list;
    }
    std::ifstream in(file, std::ios::binary);
    std::string content(in ? fs::file_size(file) : 0, '\0');
    in.read(content.data(), std::streamsize(content.size()));
    return content;
}

/// One line a file: equal text means that nothing changed. The project's own files are told by what they hold, so that it
/// can be copied or checked out anew together with what was baked; those of the system's packages by size and time.
static std::string State(const std::vector<fs::path>& files, const fs::path& sources) {
    std::ostringstream text;
    for (const fs::path& seen : files) {
        const fs::path file = sources / seen;
        if (!fs::exists(file)) text << "missing";
        else if (*seen.begin() != "..") text << std::hash<std::string>()(Content(file));
        else text << fs::file_size(file) << '/' << fs::last_write_time(file).time_since_epoch().count();
        text << ' ' << seen.string() << '\n';
    }
    return text.str();
}

static bool UpToDate(const fs::path& note, const fs::path& sources) {
    std::ifstream in(note);
    std::string before, line;
    std::vector<fs::path> files;
    while (std::getline(in, line)) {
        before += line + '\n';
        // The state before the first space has none itself, so a path with spaces stays whole.
        // Without a note there are no files, and the product is baked.
        files.emplace_back(line.substr(line.find(' ') + 1));
    }
    return !files.empty() && State(files, sources) == before;
}

bool Bake(const std::vector<Product>& products, const fs::path& sources, const fs::path& out) {
    std::atomic<std::size_t> next = 0;
    std::atomic<bool> good = true;
    std::mutex telling;
    auto work = [&] {
        // next++ gives an index to one thread only. Products run side by side, so none may count
        // on another's result from the same run.
        for (std::size_t i; (i = next++) < products.size();) {
            const Product& product = products[i];
            fs::path note = out / ".baked" / product.name;
            if (UpToDate(note, sources)) continue;
            std::string failure, told;
            try {
                Batch batch(sources, out);
                product.make(batch);
                told = batch.Told();
                fs::create_directories(note.parent_path());
                // Taken after make, so that it covers the finished results. A product that throws
                // gets no new note, and the others go on.
                std::ofstream(note) << State(batch.Files(), sources);
            } catch (const std::exception& e) {
                failure = e.what();
                good = false;
            }
            std::lock_guard lock(telling);
            if (failure.empty())
                std::cout << "baked " << product.name << told << std::endl;
            else
                std::cerr << product.name << ": " << failure << std::endl;
        }
    };
    std::vector<std::jthread> workers;
    for (unsigned i = std::max(1u, std::thread::hardware_concurrency()); i > 0; --i) workers.emplace_back(work);
    // Destroying the threads joins them, so good is final when it is returned.
    workers.clear();
    return good;
}

std::vector<Line> Lines(const std::string& text) {
    std::vector<Line> lines;
    std::istringstream in(text);
    std::string line;
    for (int number = 1; std::getline(in, line); ++number) {
        if (line.starts_with('#')) continue;
        // Without a remark, find gives npos and the line keeps its size. The spaces around the
        // sign let a word such as #fff stay.
        line.resize(std::min(line.size(), line.find(" # ")));
        if (line.find_first_not_of(" \t\r") != std::string::npos) lines.push_back({number, line});
    }
    return lines;
}

std::vector<std::string> Words(const std::string& text) {
    std::istringstream in(text);
    return {std::istream_iterator<std::string>(in), {}};
}

std::vector<std::string> Split(const std::string& text, char sign) {
    std::vector<std::string> parts;
    std::size_t start = 0;
    for (std::size_t end; (end = text.find(sign, start)) != std::string::npos; start = end + 1)
        parts.push_back(text.substr(start, end - start));
    parts.push_back(text.substr(start));
    return parts;
}

// flag_{fr,de} 64 {}.svg gives flag_fr 64 fr.svg and flag_de 64 de.svg. A line without braces, or
// whose first pair is empty, comes back as it is.
std::vector<std::string> Variants(const std::string& line) {
    std::size_t open = line.find('{'), close = line.find('}');
    if (open == std::string::npos || close == open + 1) return {line};
    std::vector<std::string> lines;
    for (const std::string& word : Split(line.substr(open + 1, close - open - 1), ',')) {
        std::string text = line.substr(0, open) + word + line.substr(close + 1);
        for (std::size_t at; (at = text.find("{}")) != std::string::npos;) text.replace(at, 2, word);
        lines.push_back(text);
    }
    return lines;
}
