#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// The fields of an HTTP form, in their order and in UTF-8. A form with a file is sent as multipart.
class HttpForm {
public:
    void Add(std::string name, std::string value) { fields.push_back({std::move(name), std::move(value)}); }
    void Add(std::string name, std::int64_t value) { Add(std::move(name), std::to_string(value)); }
    void AddFile(std::string name, std::string bytes, std::string fileName, std::string type) {
        fields.push_back({std::move(name), std::move(bytes), std::move(fileName), std::move(type)});
    }

    struct Field {
        std::string name, value;
        std::string fileName, type;  ///< of a file only
    };
    const std::vector<Field>& Fields() const { return fields; }

private:
    std::vector<Field> fields;
};

/// One request over http or https. It moves on in Http::Update, and destroying it aborts it. It may take any time while
/// bytes come; a reply of more than 64 MB fails. Main thread only.
class HttpRequest {
public:
    explicit HttpRequest(std::string url);
    HttpRequest(HttpRequest&&) noexcept;
    HttpRequest& operator=(HttpRequest&&) noexcept;
    ~HttpRequest();

    // Before it is sent. Without a body it is a GET, with one a POST.
    void AddHeader(const std::string& name, const std::string& value);
    void SetBody(std::string raw);
    void SetBody(HttpForm form);
    void SetPatience(int seconds);  ///< without a byte, after which it fails (30)
    void Send();

    // From then on, once a frame.
    bool Done() const;
    float Uploaded() const;           ///< from 0 to 1
    float Downloaded() const;         ///< from 0 to 1; stays 0 until the end when the server does not tell the length
    const std::string& Body() const;  ///< what has arrived so far
    void Abort();

    // When it is done.
    const std::string& Error() const;  ///< empty when it succeeded; a status of 400 or more is an error too
    int Status() const;                ///< 0 when no server answered
    const std::string& Url() const;    ///< of what answered, when the server led elsewhere

    struct Transfer;

private:
    std::unique_ptr<Transfer> transfer;
};

namespace Http {

/// An address of the web in its parts, as they are sent: with blanks and accents encoded.
struct Address {
    std::string host, path, query;
};
/// A text that is no whole address throws a Failure with the reason.
Address Read(const std::string& url);
/// A text as it may stand for one value in an address.
std::string Escaped(std::string_view text);
std::string Unescaped(std::string_view value);

/// Moves every request on; call it once a frame. With a time to wait it returns as soon as something happened, so that
/// a caller that cannot wait for frames drives its request to the end in a loop.
void Update(int waitMilliseconds = 0);
/// How many requests are under way.
int Running();
/// Whether each of them left by one of these ports of the machine.
bool AllRunFrom(const std::vector<int>& ports);

}  // namespace Http
