#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a POST sends: fields in their order, URL-encoded; a file makes it multipart. One form can serve several requests.
class WebForm {
public:
    void Add(std::string_view name, std::string_view value);
    void AddFile(std::string_view name, std::string_view bytes, std::string_view fileName, std::string_view type);

private:
    friend class WebRequest;
    struct Field {
        std::string name, value, fileName, type;
    };
    std::vector<Field> fields;
    bool hasFile = false;
};

/// What an answer may bring, counted unpacked, and how long it may take in all: some never end. Beyond it the transfer fails.
struct WebLimit {
    std::size_t bytes = 16 << 20;
    int seconds = 150;
};

/// One transfer. It starts with its making, never answers inside that call, and is aborted when it is destroyed.
class WebRequest {
public:
    static std::unique_ptr<WebRequest> Get(const std::string& address, WebLimit limit = {});
    static std::unique_ptr<WebRequest> Post(const std::string& address, const WebForm& form, WebLimit limit = {});
    ~WebRequest();

    bool IsDone() const;
    /// Empty on success. An HTTP error begins with its three digits ("503 Service Unavailable"), any other failure with a letter.
    const std::string& Error() const;
    float Progress() const;  // 0 to 1
    /// Bytes, or UTF-8.
    const std::string& Body() const;

    /// Whether there is a network, answered at once. This machine's own counts, since a server may run here.
    static bool IsNetworkReachable();
    static void PretendOffline(bool offline);

    /// Moves all transfers on: once a frame, by the frame loop.
    static void Poll();
    /// Waits until every transfer has ended: for scripted runs, whose clocks stand meanwhile.
    static void PollToEnd();

    /// A transfer that brings nothing for so long ends by itself: later than the game's own limits, of which the longest is 120 s.
    static inline int stallSeconds = 150;

private:
    struct Transfer;
    WebRequest(const std::string& address, WebLimit limit);
    void Send();
    std::unique_ptr<Transfer> transfer;
};

}  // namespace engine
