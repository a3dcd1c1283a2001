#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Failure.h"

/// The text form of all authored data: templates, shared assets, clips, state machines.
///
///     # a remark
///     vitesse 2.5                       an entry: values, separated by spaces
///     nom "Coffre royal"                a text; a single word needs no quotes
///     etat ouvert: duree 2, boucle      after a colon: entries that belong to this one, separated by commas
///         image Coffre/ouvert           or indented below it
///     points (0 1) (2 3)                a group: a value made of entries
///
/// See assets/templates/README.md for what templates write with it.
namespace Notation {

struct Entry;

/// Where something is written, for error texts.
struct Place {
    std::shared_ptr<const std::string> file;
    int line = 0;
    std::string Text() const;  ///< "file:line"
};

/// A fault in authored data; its text starts with the place.
class Error : public Failure {
public:
    Error(const Place& place, std::string_view what);
};

struct Value {
    enum Kind { Word, Quoted, Numeric, Group };

    Kind kind = Word;
    std::string text;            ///< as written, without quotes; also of a number
    double number = 0;
    std::vector<Entry> entries;  ///< of a group
    Place place;

    // These throw an Error when it is something else.

    const std::string& Text() const;  ///< a word, a text or a number as it is written
    double Number() const;
    float Float() const { return float(Number()); }
    int Int() const;
    bool Bool() const;  ///< yes, no, true, false, on, off, 1, 0
    bool Is(std::string_view word) const { return kind == Word && text == word; }
};

struct Entry {
    std::vector<Value> values;
    std::vector<Entry> entries;  ///< after its colon and indented below
    Place place;

    size_t Count() const { return values.size(); }
    const Value& At(size_t index) const;     ///< throws an Error when nothing stands there
    std::string_view Name() const;           ///< its first value, or empty
    const Entry* Find(std::string_view name) const;  ///< the first entry of that name below this one, or null
    /// Throws unless there are from LEAST to MOST values, its name counted.
    void Expect(size_t least, size_t most) const;
    [[noreturn]] void Fail(std::string_view what) const { throw Error(place, what); }
};

/// The entries of a text stand below the one returned. Throws an Error where the text is none of ours.
Entry Read(std::string_view text, std::string file);
Entry ReadFile(const std::string& path);

/// Logs a fault of authored data and counts it, so that a run without a display can fail on it.
void Report(const Error& error);
int ErrorCount();

}  // namespace Notation
