/*
 * Turns indented text into a tree of entries, each with values and entries of its own, and gives
 * checked access to them. Below handles lines and their depth, Siblings splits at commas, and One
 * and OneValue build the pieces, returning to Siblings for what follows a colon or stands in
 * parentheses. They share one reading position and one line number, which have to advance
 * together. Errors are thrown with file and line; they are counted only when a caller hands them
 * to Report.
 */
#include "engine/data/Notation.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/core/Declarations.h"
#include "engine/core/Log.h"
#include "engine/files/Files.h"

namespace Notation {

static struct { int errors = 0; } state;

namespace {

// A new line is left out because it separates entries; '\r' is in, so that Windows line ends
// vanish as space.
bool IsSpace(char c) { return c == ' ' || c == '\t' || c == '\r'; }

/// Reads the characters of one file. Indentation is handled by Below, everything else is the same inside and outside
/// of parentheses, where a new line separates like a comma.
class Reader {
public:
    // Keeps only a view of the text, which must outlive the reader. The file name is shared by the
    // places made from it.
    Reader(std::string_view text, std::string file)
        : text_(text), place_{std::make_shared<std::string>(std::move(file)), 1} {}

    Entry ReadAll() {
        Entry all;
        all.place = place_;
        // Depth -1 makes even unindented lines count as deeper.
        Below(all.entries, -1);
        return all;
    }

private:
    // Lines that are indented deeper than DEPTH.
    void Below(std::vector<Entry>& entries, int depth) {
        int own = -1;
        while (SkipEmptyLines()) {
            int indent = Indent();
            // The line stays unread, so that the caller's own loop can measure it again.
            if (indent <= depth) return;
            if (own < 0) own = indent;
            // The first line sets the indentation for its siblings. Under a parent at 0, lines at
            // 4 and then 2 fail: 2 is still deeper than 0 but differs from 4.
            if (indent != own) Fail("this line is indented neither like the one above nor below it");
            at_ += indent;
            Siblings(entries, '\n');
            // Deeper lines belong to the last entry of the line: below "a, b" they go to b, below
            // "a: b" they join b inside a. SkipEmptyLines has made sure that there is such an
            // entry.
            Below(entries.back().entries, own);
        }
    }

    // Entries separated by commas up to END, which stays unread.
    void Siblings(std::vector<Entry>& entries, char end) {
        while (true) {
            // Inside parentheses new lines are skipped too, so a group may span lines and its
            // indentation means nothing.
            SkipSpace(end == ')');
            if (AtEnd(end)) return;
            if (Peek() == ',') Fail("something is missing before this comma");
            entries.push_back(One(end));
            SkipSpace(false);
            if (Peek() == ',') {
                ++at_;
                SkipSpace(false);
                // A trailing comma is refused at the end of a line but accepted before a closing
                // parenthesis, as in "(a, b,)".
                if (end == '\n' && AtEnd(end)) Fail("something is missing after the last comma");
            } else if (!AtEnd(end) && Peek() != '\n') {
                Fail("a closing parenthesis without an opening one");
            }
        }
    }

    Entry One(char end) {
        Entry entry;
        entry.place = place_;
        while (true) {
            SkipSpace(false);
            if (AtEnd(end) || Peek() == ',' || Peek() == '\n' || Peek() == ')') break;
            if (IsColon()) {
                ++at_;
                // The colon claims everything up to END: in "a: b, c" both b and c become entries
                // of a.
                Siblings(entry.entries, end);
                break;
            }
            entry.values.push_back(OneValue());
        }
        if (entry.values.empty()) Fail("a colon needs something before it");
        return entry;
    }

    Value OneValue() {
        Value value;
        value.place = place_;
        if (Peek() == '(') {
            ++at_;
            value.kind = Value::Group;
            Siblings(value.entries, ')');
            // Siblings stops at ')' or at the end of the text. In the second case the error names
            // the line of the opening parenthesis, which helps more than the last line.
            if (Peek() != ')') throw Error(value.place, "this parenthesis is never closed");
            ++at_;
        } else if (Peek() == '"') {
            value.kind = Value::Quoted;
            value.text = Quoted();
        } else {
            size_t start = at_;
            while (at_ < text_.size() && !IsSpace(Peek()) && !strchr("\n,()\"", Peek()) && !IsColon()) ++at_;
            value.text = text_.substr(start, at_ - start);
            const char *first = value.text.data(), *last = first + value.text.size();
            // from_chars accepts no leading plus, so it is stepped over; the text keeps it. A lone
            // "+" stays a word.
            if (*first == '+' && value.text.size() > 1) ++first;
            // Words like "inf" and "nan", which from_chars would accept, are kept out by their
            // first letter; "-inf" gets past it and fails isfinite.
            if (strchr("-.0123456789", *first)) {
                auto [stop, error] = std::from_chars(first, last, value.number);
                // The number must use up the whole word: "3d" stops early and remains a word.
                if (error == std::errc() && stop == last && std::isfinite(value.number)) value.kind = Value::Numeric;
            }
        }
        return value;
    }

    std::string Quoted() {
        std::string quoted;
        // Starts on the opening quote and leaves the position behind the closing one. Colons,
        // commas and # are ordinary characters in here.
        for (++at_; at_ < text_.size() && Peek() != '\n'; ++at_) {
            char c = Peek();
            if (c == '"') {
                ++at_;
                return quoted;
            }
            if (c == '\\') {
                ++at_;
                switch (Peek()) {
                    case 'n': c = '\n'; break;
                    case 't': c = '\t'; break;
                    case '"': case '\\': c = Peek(); break;
                    default: Fail("a backslash stands before n, t, \\ and \" only");
                }
            }
            quoted += c;
        }
        Fail("this text is not closed on its line");
    }

    // Past the end it answers a new line, so looking ahead needs no bounds check, but loops must
    // still test at_ themselves.
    char Peek(size_t ahead = 0) const { return at_ + ahead < text_.size() ? text_[at_ + ahead] : '\n'; }
    bool AtEnd(char end) const { return at_ >= text_.size() || Peek() == end; }
    // Words may hold colons: "Porte:Machine.Ouvrir".
    bool IsColon() const { return Peek() == ':' && (IsSpace(Peek(1)) || Peek(1) == '\n'); }
    // "#FF8800" is a colour.
    bool IsRemark() const { return Peek() == '#' && (IsSpace(Peek(1)) || Peek(1) == '\n' || Peek(1) == '#'); }

    void SkipSpace(bool linesToo) {
        while (at_ < text_.size()) {
            if (IsSpace(Peek())) ++at_;
            else if (IsRemark()) at_ = std::min(text_.find('\n', at_), text_.size());
            else if (linesToo && Peek() == '\n') NextLine();
            else return;
        }
    }
    // Every new line must be passed through here, or the places in later errors name the wrong
    // line.
    void NextLine() { ++at_, ++place_.line; }

    /// To the start of the next line that says something; false at the end of the text.
    bool SkipEmptyLines() {
        while (at_ < text_.size()) {
            size_t start = at_;
            SkipSpace(false);
            if (at_ >= text_.size()) return false;
            if (Peek() != '\n') {
                // Back to the start of the line, because Indent counts from there.
                at_ = start;
                return true;
            }
            NextLine();
        }
        return false;
    }
    int Indent() const {
        int indent = 0;
        while (IsSpace(Peek(indent)))
            if (Peek(indent++) == '\t') Fail("indent with spaces, not with tabs");
        return indent;
    }
    [[noreturn]] void Fail(std::string_view what) const { throw Error(place_, what); }

    std::string_view text_;
    size_t at_ = 0;
    Place place_;
};

}  // namespace

std::string Place::Text() const { return fmt::format("{}:{}", file ? *file : "?", line); }

Error::Error(const Place& place, std::string_view what) : Failure(place.Text() + ": " + std::string(what)) {}

const std::string& Value::Text() const {
    // Numbers pass and give their original spelling.
    if (kind == Group) throw Error(place, "a word or a text is expected here, not a group");
    return text;
}

double Value::Number() const {
    // A number in quotes is refused as well, being of kind Quoted.
    if (kind != Numeric) throw Error(place, fmt::format("a number is expected here, not '{}'", kind == Group ? "(" : text));
    return number;
}

int Value::Int() const {
    double value = Number();
    // 3.0 passes and 2.5 does not. The limit is the same on both sides, so -2147483648 is refused.
    if (value != std::trunc(value) || std::abs(value) > 2147483647) throw Error(place, fmt::format("{} is no whole number", text));
    return int(value);
}

bool Value::Bool() const {
    if (kind != Group && kind != Quoted) {
        // Compares the spelling, not the number: "1" is yes, but "1.0" throws, and so does a
        // quoted "yes".
        for (const char* word : {"yes", "true", "on", "1"})
            if (text == word) return true;
        for (const char* word : {"no", "false", "off", "0"})
            if (text == word) return false;
    }
    throw Error(place, fmt::format("yes or no is expected here, not '{}'", kind == Group ? "(" : text));
}

const Value& Entry::At(size_t index) const {
    if (index >= values.size()) Fail(fmt::format("something is missing after '{}'", values.empty() ? "" : values.back().text));
    return values[index];
}

std::string_view Entry::Name() const {
    // A view into the entry's own text, valid while that entry stays in place and unchanged.
    return values.empty() || values[0].kind == Value::Group ? std::string_view() : values[0].text;
}

const Entry* Entry::Find(std::string_view name) const {
    // Looks at direct entries only; of several with the same name, the first wins.
    for (const Entry& entry : entries)
        if (entry.Name() == name) return &entry;
    return nullptr;
}

void Entry::Expect(size_t least, size_t most) const {
    if (values.size() < least) Fail(fmt::format("something is missing after '{}'", values.empty() ? "" : values.back().text));
    // Both bounds are inclusive, so values[most] is the first surplus one: with most = 2 and four
    // values, the third is named.
    if (values.size() > most) Fail(fmt::format("'{}' is one too many", values[most].text));
}

Entry Read(std::string_view text, std::string file) { return Reader(text, std::move(file)).ReadAll(); }

Entry ReadFile(const std::string& path) {
    auto text = Files::Read(path);
    // A plain Failure, since there is no line to point at yet.
    if (!text) throw Failure("'" + path + "' cannot be read");
    return Read(*text, path);
}

void Report(const Error& error) {
    // Counts and logs without throwing, so the caller can go on with the next entry.
    ++state.errors;
    Log::Error(error.what());
}

int ErrorCount() { return state.errors; }

}  // namespace Notation

PROGRAM_LOAD(Notation) { Notation::state = {}; }
