/*
 * Stores, writes and reads JSON trees. A value keeps numbers and flags in itself, while texts,
 * lists and objects sit in a Node that its copies share, so a Set or Add on a list or object shows
 * in all copies. Read hands the text to a Reader, which goes forward once, descends into nested
 * values and builds the tree from them. Write takes the opposite way, with WriteTo calling itself
 * for each item or member and appending to one string.
 */
#include "Scripts/Utilities/Json.h"

#include <charconv>
#include <unordered_map>

#include "engine/core/Utf.h"

namespace {
constexpr size_t INDEXED_FROM = 16;  // smaller objects are faster searched from end to end
constexpr int DEEPEST = 512;         // a reply from outside must not exhaust the stack

const Json none{};
}  // namespace

// What a value shares with its copies: one of the three, by its kind.
struct Json::Node {
    struct OfText;
    struct OfList;
    struct OfObject;
    // The cast is unchecked, so kind_ must be tested first. Node needs no virtual destructor,
    // because make_shared is called with the derived type and remembers how to destroy it.
    template <class T>
    T& As() {
        return static_cast<T&>(*this);
    }
};

struct Json::Node::OfText : Node {
    std::string text;
    explicit OfText(std::string text) : text(std::move(text)) {}
};

struct Json::Node::OfList : Node {
    std::vector<Json> items;
    explicit OfList(std::vector<Json> items) : items(std::move(items)) {}
};

struct Json::Node::OfObject : Node {
    std::vector<Member> members;
    std::unordered_map<std::string, size_t> index;  // of the members, once there are many

    size_t IndexOf(std::string_view key) {
        if (members.size() < INDEXED_FROM) {
            size_t i = 0;
            while (i < members.size() && members[i].first != key) ++i;
            return i;
        }
        // Indexes only what was added since the last search: the first search among 16 members
        // enters 16, and after one more new key the next search enters 1. This works because
        // members are only appended or changed in place. Even a const Find may write to the index
        // here.
        for (size_t i = index.size(); i < members.size(); ++i) index.emplace(members[i].first, i);
        auto found = index.find(std::string(key));
        return found == index.end() ? members.size() : found->second;
    }
    void Set(std::string_view key, Json value) {
        size_t i = IndexOf(key);
        if (i < members.size()) members[i].second = std::move(value);
        else members.emplace_back(key, std::move(value));
    }
};

Json::Json(std::string value) : kind_(Kind::Text), node_(std::make_shared<Node::OfText>(std::move(value))) {}

Json Json::List(std::vector<Json> items) {
    Json list;
    list.kind_ = Kind::List;
    list.node_ = std::make_shared<Node::OfList>(std::move(items));
    return list;
}

Json Json::Object(std::vector<Member> members) {
    Json object;
    object.kind_ = Kind::Object;
    auto node = std::make_shared<Node::OfObject>();
    // Goes through Set so that duplicates merge: a:1, b:2, a:3 becomes a:3, b:2.
    for (auto& [key, value] : members) node->Set(key, std::move(value));
    object.node_ = std::move(node);
    return object;
}

const std::string& Json::Text() const& {
    static const std::string empty;
    return kind_ == Kind::Text ? node_->As<Node::OfText>().text : empty;
}

const std::vector<Json>& Json::Items() const& {
    static const std::vector<Json> empty;
    return kind_ == Kind::List ? node_->As<Node::OfList>().items : empty;
}

const std::vector<Json::Member>& Json::Members() const& {
    static const std::vector<Member> empty;
    return kind_ == Kind::Object ? node_->As<Node::OfObject>().members : empty;
}

const Json* Json::Find(std::string_view key) const {
    if (kind_ != Kind::Object) return nullptr;
    auto& node = node_->As<Node::OfObject>();
    size_t i = node.IndexOf(key);
    // Points into the member vector, so it holds only until a new member is added.
    return i < node.members.size() ? &node.members[i].second : nullptr;
}

const Json& Json::operator[](std::string_view key) const& {
    const Json* found = Find(key);
    return found ? *found : none;
}

const Json& Json::At(size_t index) const& { return index < Items().size() ? Items()[index] : none; }

Json& Json::Set(std::string_view key, Json value) {
    // A null has no node to share yet, so copies taken before this stay null. Kinds other than
    // null and object ignore the call.
    if (kind_ == Kind::Null) *this = Object();
    if (kind_ == Kind::Object) node_->As<Node::OfObject>().Set(key, std::move(value));
    return *this;
}

Json& Json::Add(Json item) {
    if (kind_ == Kind::Null) *this = List();
    if (kind_ == Kind::List) node_->As<Node::OfList>().items.push_back(std::move(item));
    return *this;
}

// Writing

static void WriteText(std::string& out, const std::string& text) {
    out += '"';
    for (char c : text) {
        // The two strings match by position: a newline is at 4 in ESCAPED, and LETTERS has n
        // there.
        static constexpr std::string_view ESCAPED = "\"\\\b\f\n\r\t", LETTERS = "\"\\bfnrt";
        bool plain = static_cast<unsigned char>(c) >= ' ' && c != '"' && c != '\\';
        size_t i = plain ? ESCAPED.npos : ESCAPED.find(c);
        if (i == ESCAPED.npos) out += c;
        else (out += '\\') += LETTERS[i];
    }
    out += '"';
}

void Json::WriteTo(std::string& out) const {
    // Wide enough for the longest results, 20 characters for an integer and 24 for a double, so
    // to_chars cannot run out of room.
    char number[32];
    switch (kind_) {
        case Kind::Null: out += "null"; break;
        case Kind::Bool: out += int_ ? "true" : "false"; break;
        case Kind::Int: out.append(number, std::to_chars(number, number + 32, int_).ptr); break;
        case Kind::Double:
            // JSON has no infinity or NaN. A whole double loses its kind on the way: 3.0 is
            // written as 3 and read back as Int.
            if (std::isfinite(double_)) out.append(number, std::to_chars(number, number + 32, double_).ptr);
            else out += "null";
            break;
        case Kind::Text: WriteText(out, Text()); break;
        case Kind::List:
            out += '[';
            for (const Json& item : Items()) {
                if (&item != Items().data()) out += ',';
                item.WriteTo(out);
            }
            out += ']';
            break;
        case Kind::Object:
            out += '{';
            for (const Member& member : Members()) {
                if (&member != Members().data()) out += ',';
                WriteText(out, member.first);
                out += ':';
                member.second.WriteTo(out);
            }
            out += '}';
            break;
    }
}

std::string Json::Write() const {
    std::string out;
    WriteTo(out);
    return out;
}

// Reading

namespace {

class Reader {
public:
    explicit Reader(std::string_view text) : at_(text.data()), end_(at_ + text.size()) {}

    bool Whole(Json& value) {
        if (end_ - at_ >= 3 && std::string_view(at_, 3) == "\xEF\xBB\xBF") at_ += 3;
        if (!Value(value, 0)) return false;
        Blanks();
        return at_ == end_;
    }

private:
    void Blanks() {
        while (at_ < end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t')) ++at_;
    }
    bool Next(char c) {
        Blanks();
        if (at_ == end_ || *at_ != c) return false;
        ++at_;
        return true;
    }
    bool Word(std::string_view word) {
        if (size_t(end_ - at_) < word.size() || std::string_view(at_, word.size()) != word) return false;
        at_ += word.size();
        return true;
    }

    bool Value(Json& value, int depth) {
        Blanks();
        // The outermost value has depth 0, and each list or object around a value adds 1.
        if (at_ == end_ || depth > DEEPEST) return false;
        switch (*at_) {
            case '{': return Object(value, depth);
            case '[': return List(value, depth);
            case '"': {
                std::string text;
                if (!Text(text)) return false;
                value = std::move(text);
                return true;
            }
            case 't': value = true; return Word("true");
            case 'f': value = false; return Word("false");
            case 'n': value = nullptr; return Word("null");
            default: return Number(value);
        }
    }

    bool Object(Json& value, int depth) {
        ++at_;
        value = Json::Object();
        // An empty object is settled here, because the loop requires a key; for the same reason a
        // comma before the closing brace fails.
        if (Next('}')) return true;
        do {
            std::string key;
            Json member;
            Blanks();
            // The order matters: each step moves at_ on, and Text steps over the opening quote
            // without looking, so the quote must be checked first.
            if (at_ == end_ || *at_ != '"' || !Text(key) || !Next(':') || !Value(member, depth + 1)) return false;
            value.Set(key, std::move(member));
        } while (Next(','));
        return Next('}');
    }

    bool List(Json& value, int depth) {
        ++at_;
        std::vector<Json> items;
        if (!Next(']')) {
            do {
                if (!Value(items.emplace_back(), depth + 1)) return false;
            } while (Next(','));
            if (!Next(']')) return false;
        }
        value = Json::List(std::move(items));
        return true;
    }

    bool Number(Json& value) {
        const char* start = at_;
        if (at_ < end_ && *at_ == '-') ++at_;
        if (at_ == end_ || *at_ < '0' || *at_ > '9') return false;
        while (at_ < end_ && *at_ >= '0' && *at_ <= '9') ++at_;
        // A point, sign or exponent after the digits makes the number a Double, and its characters
        // are gathered loosely. The check at the end then demands that from_chars used them all,
        // so 1-2 fails.
        bool whole = true;
        while (at_ < end_ && std::string_view(".eE+-0123456789").find(*at_) != std::string_view::npos) whole = false, ++at_;
        if (whole) {
            std::int64_t number = 0;  // stays 0 when the text is too large
            std::from_chars(start, at_, number);
            value = number;
            return true;
        }
        double number = 0;
        auto [end, error] = std::from_chars(start, at_, number);
        value = number;
        // 1e999 is accepted and stays 0, because from_chars leaves the variable alone when the
        // number is out of range.
        return end == at_ && (error == std::errc() || error == std::errc::result_out_of_range);
    }

    bool Text(std::string& text) {
        ++at_;
        for (;;) {
            const char* run = at_;
            while (at_ < end_ && *at_ != '"' && *at_ != '\\') ++at_;
            text.append(run, at_);
            if (at_ == end_) return false;
            if (*at_++ == '"') return true;
            if (at_ == end_) return false;
            static constexpr std::string_view LETTERS = "\"\\/bfnrt", MEANT = "\"\\/\b\f\n\r\t";
            char letter = *at_++;
            if (size_t i = LETTERS.find(letter); i != LETTERS.npos) text += MEANT[i];
            else if (letter != 'u' || !Unit(text)) return false;
        }
    }

    bool Hex(char32_t& unit) {
        unit = 0;
        if (end_ - at_ < 4) return false;
        auto [end, error] = std::from_chars(at_, at_ + 4, reinterpret_cast<std::uint32_t&>(unit), 16);
        // Fewer than four hexadecimal digits stop from_chars early, as in 12G4.
        if (end != at_ + 4) return false;
        at_ += 4;
        return true;
    }

    bool Unit(std::string& text) {
        char32_t c, low;
        if (!Hex(c)) return false;
        // A unit from D800 to DBFF is the first half of a surrogate pair, so a second escape is
        // looked for right behind it.
        if (c >> 10 == 0x36 && end_ - at_ >= 6 && at_[0] == '\\' && at_[1] == 'u') {
            at_ += 2;
            if (!Hex(low)) return false;
            // For D83D DE00, 7D shifted by 10 bits is 1F400, and 200 more gives 1F600. Subtracting
            // D7C0 instead of D800 adds the offset of 10000 that pairs need. If the second unit is
            // no second half, both are appended on their own.
            if (low >> 10 == 0x37) c = ((c - 0xD7C0) << 10) + (low - 0xDC00);
            else Utf::Append(text, c), c = low;
        }
        Utf::Append(text, c);
        return true;
    }

    const char *at_, *end_;
};

}  // namespace

Json Json::Read(std::string_view text) {
    Json value;
    // A half-built tree is dropped, so a failed read looks the same as the text null.
    return Reader(text).Whole(value) ? value : Json();
}
