/*
 * Reads short texts in the notation and compares the resulting tree, flattened to one line, or the
 * start of the fault message with the file name and line it must carry.
 */
#include "engine/data/Notation.h"

#include <gtest/gtest.h>

namespace {

using Notation::Entry;

// Everything that was read, in one line.
std::string Shown(const std::vector<Entry>& entries) {
    std::string shown;
    for (const Entry& entry : entries) {
        if (!shown.empty()) shown += " | ";
        std::string values;
        for (const Notation::Value& value : entry.values) {
            if (!values.empty()) values += ' ';
            // Groups hold entries of their own, so they go through the same function again. Quoted
            // text is shown without its escapes, which proves that the reader resolved them.
            if (value.kind == Notation::Value::Group) values += '(' + Shown(value.entries) + ')';
            else if (value.kind == Notation::Value::Quoted) values += '"' + value.text + '"';
            else values += value.text;
        }
        shown += values;
        if (!entry.entries.empty()) shown += " {" + Shown(entry.entries) + "}";
    }
    return shown;
}

TEST(Notation, ReadsEntriesGroupsAndIndentedLines) {
    // A # counts as a remark when a blank or the line's end follows, so #FF8800 stays a value;
    // likewise a colon inside a word does not open anything. Indented lines join the last entry at
    // the line's own level: "- Ombre" goes to Titre, not to Text after the inner colon.
    struct { const char *text, *shown; } cases[] = {
        {"a 1 -2.5 mot \"un texte, \\\"dit\\\"\"  # remark\n\n# another\nb\n", "a 1 -2.5 mot \"un texte, \"dit\"\" | b"},
        {"couleur #FF8800 #", "couleur #FF8800"},
        {"- Titre 0 1: Text: text \"x\", size 4\n    - Ombre\n- Fin", "- Titre 0 1 {Text {text \"x\" | size 4} | - Ombre} | - Fin"},
        {"duree 3, etats\n  a: b 1\n  c\n\n  d", "duree 3 | etats {a {b 1} | c | d}"},
        {"points (0 0) (1 2)", "points (0 0) (1 2)"},
        {"etats:\n  (min 1, max 3\n   nom x) 5", "etats {(min 1 | max 3 | nom x) 5}"},
        {"quand Porte:Machine.Ouvrir 3", "quand Porte:Machine.Ouvrir 3"},
    };
    for (const auto& c : cases) EXPECT_EQ(Shown(Notation::Read(c.text, "t").entries), c.shown) << c.text;
}

TEST(Notation, FaultsNameTheirFileAndLine) {
    // What is left open is reported where it was opened, as with "(1", not where the text ran out.
    // Only the beginnings of the messages are compared.
    struct { const char *text, *error; } cases[] = {
        {"a\n    b\n  c", "t:3: this line is indented neither"},
        {"a\n\tb", "t:2: indent with spaces"},
        {"a\n\nb \"x", "t:3: this text is not closed"},
        {"a (1\nb\n", "t:1: this parenthesis is never closed"},
        {"a 1)", "t:1: a closing parenthesis"},
        {"a 1,\nb", "t:1: something is missing after the last comma"},
        {"\n: b", "t:2: a colon needs"},
    };
    for (const auto& c : cases) {
        try {
            Entry read = Notation::Read(c.text, "t");
            ADD_FAILURE() << c.text << " was read as " << Shown(read.entries);
        } catch (const Notation::Error& error) {
            EXPECT_TRUE(std::string_view(error.what()).starts_with(c.error)) << error.what();
        }
    }
    Entry entry = Notation::Read("\nvitesse vite", "t").entries[0];
    EXPECT_EQ(entry.place.line, 2);
    // The name itself is value 0, so 1 is "vite", which is no number, and 2 lies past the end.
    EXPECT_THROW(entry.At(1).Number(), Notation::Error);
    EXPECT_THROW(entry.At(2), Notation::Error);
}

}  // namespace
