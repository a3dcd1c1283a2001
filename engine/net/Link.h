#pragma once
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

/// A lasting connection that a server sends texts over. A thread of its own keeps it, the main thread reads what it
/// reports. A lost one stays lost: open a new one. Destroying it closes it.
class Link {
public:
    /// Listens to one channel of a Redis server, given as "host" or "host:port".
    static Link ToRedis(const std::string& server, const std::string& channel);
    /// Opens a ws or wss address. The headers go with the opening request; they may hold secrets and are never logged.
    static Link ToWebSocket(const std::string& url, std::vector<std::pair<std::string, std::string>> headers);

    enum class State { Connecting, Open, Closed };
    State GetState() const;

    struct Event {
        enum class Kind { Opened, Message, Failed, Closed } kind;
        std::string text;  ///< the message, or what failed
    };
    /// What happened next, in order; none when all was taken.
    std::optional<Event> Next();

    /// Nothing more is reported after this.
    void Close();

    /// How many are being opened, and how many messages have arrived since the program started.
    static int Connecting();
    static int Received();

    Link() = default;
    Link(Link&&) noexcept = default;
    Link& operator=(Link&& other) noexcept;
    ~Link() { Close(); }

    struct Run;

private:
    explicit Link(std::shared_ptr<Run> run);
    std::shared_ptr<Run> run;
};
