#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// One value of an untyped JSON tree. A copy shares its members or items, so passing a reply around costs nothing.
/// Objects keep their members in the order of the text; a later duplicate replaces the earlier value in its place.
class Json {
public:
    enum class Kind { Null, Bool, Int, Double, Text, List, Object };
    using Member = std::pair<std::string, Json>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : kind_(Kind::Bool), int_(value) {}
    Json(int value) : kind_(Kind::Int), int_(value) {}
    Json(std::int64_t value) : kind_(Kind::Int), int_(value) {}
    Json(double value) : kind_(Kind::Double), double_(value) {}
    Json(std::string value);
    Json(std::string_view value) : Json(std::string(value)) {}
    Json(const char* value) : Json(std::string(value)) {}
    static Json List(std::vector<Json> items = {});
    static Json Object(std::vector<Member> members = {});
    template <class T>
    static Json ListOf(const std::vector<T>& values) {
        return List(std::vector<Json>(values.begin(), values.end()));
    }

    Kind GetKind() const { return kind_; }
    explicit operator bool() const { return kind_ != Kind::Null; }  ///< false only for null
    bool IsObject() const { return kind_ == Kind::Object; }
    bool IsList() const { return kind_ == Kind::List; }
    bool IsText() const { return kind_ == Kind::Text; }

    // Each gives an empty value for another kind
    bool Bool() const { return kind_ == Kind::Bool && int_; }
    std::int64_t Int() const { return int_; }
    double Double() const { return kind_ == Kind::Double ? double_ : double(int_); }
    const std::string& Text() const&;
    const std::vector<Json>& Items() const&;
    const std::vector<Member>& Members() const&;

    const Json* Find(std::string_view key) const;  ///< the member, or null when this is no object or has none
    const Json& At(size_t index) const&;           ///< the item; null outside the list
    const Json& operator[](std::string_view key) const&;  ///< the member; null when missing

    // Of a tree that nobody holds they give copies, so that a loop over Json::Read(text)["list"].Items() is safe
    std::string Text() && { return std::as_const(*this).Text(); }
    std::vector<Json> Items() && { return std::as_const(*this).Items(); }
    std::vector<Member> Members() && { return std::as_const(*this).Members(); }
    Json At(size_t index) && { return std::as_const(*this).At(index); }
    Json operator[](std::string_view key) && { return std::as_const(*this)[key]; }

    /// Sets a member of this object, at its old place or at the end. Null becomes an object first.
    Json& Set(std::string_view key, Json value);
    Json& Add(Json item);  ///< to this list. Null becomes a list first.

    /// The exact form that digests are taken of: no white space, members in order, only the escapes \" \\ \b \f \n \r \t.
    std::string Write() const;
    /// Reads a whole text; null when it is not well-formed. Control characters inside texts are accepted, as written.
    static Json Read(std::string_view text);

private:
    struct Node;
    void WriteTo(std::string& out) const;

    Kind kind_ = Kind::Null;
    union {
        std::int64_t int_ = 0;
        double double_;
    };
    std::shared_ptr<Node> node_;
};
