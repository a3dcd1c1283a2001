/*
 * Runs several HTTP requests at once through libcurl's multi interface, without starting threads
 * itself. An HttpRequest collects headers and body in its Transfer; Send() sets up a curl handle
 * and lists the transfer in the shared Client. From then on Http::Update() has to be called again
 * and again: it moves the bytes, which brings the calls of Receive and Progress, and hands
 * finished transfers to Finish(). Finish() and Abort() both close through End(), which releases
 * the handle and marks the transfer done.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <csignal>

#include "engine/core/Declarations.h"
#include "engine/core/Failure.h"
#include "engine/files/Files.h"

// Lives on the heap at a fixed address, because curl and the list of running transfers hold bare
// pointers to it; moving an HttpRequest leaves it in place.
struct HttpRequest::Transfer {
    std::string url;
    std::string raw;
    HttpForm form;
    bool posts = false, done = false;
    long patience = 30;

    std::string body, error;
    int status = 0;
    float uploaded = 0, downloaded = 0;

    // Set only from Start() to Release(), which is how Release() knows there is something to do.
    CURL* curl = nullptr;
    curl_slist* headers = nullptr;
    curl_mime* parts = nullptr;

    ~Transfer() {
        Release();
        curl_slist_free_all(headers);
    }

    void AddHeader(const std::string& line);
    void Start();
    void Finish(CURLcode result);
    void End(std::string why);
    void Release();
};

namespace {

using Transfer = HttpRequest::Transfer;

/// Never deleted: requests of static objects may end after everything else.
struct Client {
    Client() {
        signal(SIGPIPE, SIG_IGN);  // a server that hangs up is no reason to end
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
    }
    CURLM* multi;
    // Not owned: Start() adds a transfer and Release() takes it out, also when a request is
    // destroyed midway.
    std::vector<Transfer*> running;

    static Client& Get() {
        static Client& client = *new Client;
        return client;
    }
};

size_t Receive(char* bytes, size_t, size_t count, void* to) {
    constexpr size_t LARGEST = 64 << 20;  // a few compressed bytes can become any number
    auto* transfer = static_cast<Transfer*>(to);
    // Taking fewer bytes than offered makes curl end the transfer with a write error. The limit is
    // 64 MiB, counted after unpacking.
    if (transfer->body.size() + count > LARGEST) return 0;
    transfer->body.append(bytes, count);
    return count;
}

int Progress(void* to, curl_off_t downloadSize, curl_off_t downloaded, curl_off_t uploadSize, curl_off_t uploaded) {
    auto* transfer = static_cast<Transfer*>(to);
    if (downloadSize > 0) transfer->downloaded = std::min(1.f, float(downloaded) / float(downloadSize));
    if (uploadSize > 0) transfer->uploaded = std::min(1.f, float(uploaded) / float(uploadSize));
    return 0;
}

std::string Encoded(const HttpForm& form) {
    std::string text;
    for (const HttpForm::Field& field : form.Fields()) {
        // text is empty only before the first field, as each field adds at least its equals sign:
        // two fields give a=1&b=x%20y.
        if (!text.empty()) text += '&';
        for (const std::string* part : {&field.name, &field.value}) {
            text += Http::Escaped(*part);
            if (part == &field.name) text += '=';
        }
    }
    return text;
}

/// Addresses from a server may hold blanks and accents. What is no address stays as it is, for the transfer to refuse.
std::string CleanAddress(const std::string& url) {
    std::string clean = url;
    CURLU* parser = curl_url();
    char* whole = nullptr;
    if (curl_url_set(parser, CURLUPART_URL, url.c_str(), CURLU_URLENCODE) == CURLUE_OK &&
        curl_url_get(parser, CURLUPART_URL, &whole, 0) == CURLUE_OK) {
        clean = whole;
        curl_free(whole);
    }
    curl_url_cleanup(parser);
    return clean;
}

}  // namespace

PROGRAM_LOAD(Http) {
    // End() removes the transfer from running, so the loop takes the last one until none is left;
    // the handles must be out before the multi handle is closed.
    Client& client = Client::Get();
    while (!client.running.empty()) client.running.back()->End("aborted");
    curl_multi_cleanup(client.multi);  // closes the connections that were kept for later requests
    client.multi = curl_multi_init();
}

void Transfer::Start() {
    curl = curl_easy_init();
    // Lets Http::Update() get from a finished handle back to its Transfer.
    curl_easy_setopt(curl, CURLOPT_PRIVATE, this);
    curl_easy_setopt(curl, CURLOPT_URL, CleanAddress(url).c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 20L);
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_TCP_KEEPALIVE, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, patience);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    // Gives up after patience seconds below one byte a second; a slow but steady download may take
    // as long as it needs.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, patience);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, Progress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    if (posts) {
        AddHeader("Expect: 100-continue");
        // One file is enough to send the form in parts; otherwise the fields go as one encoded
        // line.
        if (std::ranges::any_of(form.Fields(), [](auto& field) { return !field.fileName.empty(); })) {
            parts = curl_mime_init(curl);
            for (const HttpForm::Field& field : form.Fields()) {
                curl_mimepart* part = curl_mime_addpart(parts);
                curl_mime_name(part, field.name.c_str());
                curl_mime_data(part, field.value.data(), field.value.size());
                if (field.fileName.empty()) continue;
                curl_mime_filename(part, field.fileName.c_str());
                curl_mime_type(part, field.type.c_str());
            }
            curl_easy_setopt(curl, CURLOPT_MIMEPOST, parts);
        } else {
            // Kept in raw, as curl does not copy CURLOPT_POSTFIELDS: the text has to stay
            // unchanged until the transfer ends. Form fields win over a raw body.
            if (!form.Fields().empty()) raw = Encoded(form);
            curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(raw.size()));
            curl_easy_setopt(curl, CURLOPT_POSTFIELDS, raw.data());
        }
    }
    // After the last AddHeader(): the first one appended changes the head of the list.
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    curl_multi_add_handle(Client::Get().multi, curl);
    Client::Get().running.push_back(this);
}

void Transfer::AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }

void Transfer::Finish(CURLcode result) {
    long answered = 0;
    // Status and address have to be read before End() closes the handle; last points into it and
    // is copied.
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &answered);
    status = int(answered);
    const char* last = nullptr;
    if (curl_easy_getinfo(curl, CURLINFO_EFFECTIVE_URL, &last) == CURLE_OK && last) url = last;
    if (result != CURLE_OK) {
        End(curl_easy_strerror(result));
    } else if (status >= 400) {
        End("HTTP status " + std::to_string(status));
    } else {
        uploaded = downloaded = 1;
        End("");
    }
}

void Transfer::End(std::string why) {
    Release();
    done = true;
    error = std::move(why);
}

void Transfer::Release() {
    // Called by End() and again by the destructor, so a second call does nothing.
    if (!curl) return;
    std::erase(Client::Get().running, this);
    curl_multi_remove_handle(Client::Get().multi, curl);
    curl_easy_cleanup(curl);
    curl_mime_free(parts);
    curl = nullptr;
    parts = nullptr;
}

HttpRequest::HttpRequest(std::string url) : transfer(std::make_unique<Transfer>()) { transfer->url = std::move(url); }
// Defaulted here, where Transfer is complete and unique_ptr can delete it. A request that was
// moved from has no transfer and may only be assigned to or destroyed.
HttpRequest::HttpRequest(HttpRequest&&) noexcept = default;
HttpRequest& HttpRequest::operator=(HttpRequest&&) noexcept = default;
HttpRequest::~HttpRequest() = default;

void HttpRequest::AddHeader(const std::string& name, const std::string& value) {
    // curl reads "name;" as a header with no value, whereas "name:" would take the header out.
    transfer->AddHeader(value.empty() ? name + ";" : name + ": " + value);
}

void HttpRequest::SetBody(std::string raw) {
    transfer->posts = true;
    transfer->raw = std::move(raw);
}

void HttpRequest::SetBody(HttpForm form) {
    transfer->posts = true;
    transfer->form = std::move(form);
}

void HttpRequest::SetPatience(int seconds) { transfer->patience = seconds; }

void HttpRequest::Send() { transfer->Start(); }

void HttpRequest::Abort() {
    if (!transfer->done) transfer->End("aborted");
}

bool HttpRequest::Done() const { return transfer->done; }
float HttpRequest::Uploaded() const { return transfer->uploaded; }
float HttpRequest::Downloaded() const { return transfer->downloaded; }
const std::string& HttpRequest::Body() const { return transfer->body; }
const std::string& HttpRequest::Error() const { return transfer->error; }
int HttpRequest::Status() const { return transfer->status; }
const std::string& HttpRequest::Url() const { return transfer->url; }

void Http::Update(int waitMilliseconds) {
    Client& client = Client::Get();
    if (client.running.empty()) return;
    int active = 0;
    if (waitMilliseconds > 0) curl_multi_poll(client.multi, nullptr, 0, waitMilliseconds, nullptr);
    curl_multi_perform(client.multi, &active);
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(client.multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        // Finish() removes the handle, which ends the message too; the result goes along by value
        // before that.
        transfer->Finish(message->data.result);
    }
}

Http::Address Http::Read(const std::string& url) {
    std::unique_ptr<CURLU, void (*)(CURLU*)> parser(curl_url(), curl_url_cleanup);
    // PATH_AS_IS leaves /a/../b as written instead of shortening it to /b.
    CURLUcode result = curl_url_set(parser.get(), CURLUPART_URL, url.c_str(), CURLU_URLENCODE | CURLU_PATH_AS_IS);
    if (result != CURLUE_OK) throw Failure(curl_url_strerror(result));
    auto part = [&](CURLUPart which) {
        char* text = nullptr;
        // A part the address lacks, such as a query, becomes empty text.
        if (curl_url_get(parser.get(), which, &text, 0) != CURLUE_OK) return std::string();
        std::string copy = text;
        curl_free(text);
        return copy;
    };
    return {part(CURLUPART_HOST), part(CURLUPART_PATH), part(CURLUPART_QUERY)};
}

std::string Http::Escaped(std::string_view text) {
    // curl takes a length of 0 as a call for strlen(), and a view need not end in a zero byte.
    if (text.empty()) return {};
    char* escaped = curl_easy_escape(nullptr, text.data(), int(text.size()));
    std::string result = escaped;
    curl_free(escaped);
    return result;
}

std::string Http::Unescaped(std::string_view value) {
    int length = 0;
    // The length comes back apart, since %00 puts a zero byte inside the text.
    char* plain = curl_easy_unescape(nullptr, value.data(), int(value.size()), &length);
    std::string result(plain, size_t(length));
    curl_free(plain);
    return result;
}

int Http::Running() { return int(Client::Get().running.size()); }

bool Http::AllRunFrom(const std::vector<int>& ports) {
    // True while none runs; one transfer from another local port is enough for false.
    return std::ranges::all_of(Client::Get().running, [&ports](const Transfer* transfer) {
        long own = 0;
        return curl_easy_getinfo(transfer->curl, CURLINFO_LOCAL_PORT, &own) == CURLE_OK && std::ranges::count(ports, own) > 0;
    });
}
