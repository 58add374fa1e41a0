#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The contents of a POST: URL-encoded fields in their order, or multipart if there is a file. One form can be used for several requests.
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

/// Limits for the unpacked size of an answer and for the duration of the whole transfer. If one is exceeded, the transfer fails.
struct WebLimit {
    std::size_t bytes = 16 << 20;
    int seconds = 150;
};

/// An HTTP transfer. It starts when it is created, is never done before the next Poll(), and is aborted when it is destroyed.
class WebRequest {
public:
    static std::unique_ptr<WebRequest> Get(const std::string& address, WebLimit limit = {});
    static std::unique_ptr<WebRequest> Post(const std::string& address, const WebForm& form, WebLimit limit = {});
    ~WebRequest();

    bool IsDone() const;
    /// Empty on success. HTTP errors begin with their status ("503 Service Unavailable"), all other errors with a letter.
    const std::string& Error() const;
    float Progress() const;  // 0 to 1
    /// The received bytes; texts are UTF-8.
    const std::string& Body() const;

    /// Whether there is a network. Does not block. The loopback interface counts, too, since a server may run on this machine.
    static bool IsNetworkReachable();
    /// Makes IsNetworkReachable() return false, for tests.
    static void PretendOffline(bool offline);

    /// Continues all transfers. Called once a frame by the frame loop.
    static void Poll();
    /// Waits until all transfers have ended. For scripted runs, whose clocks stand still meanwhile.
    static void PollToEnd();

    /// A transfer that receives nothing for so long fails. This is more than the game's own time limits, the longest of which is 120 s.
    static inline int stallSeconds = 150;

private:
    struct Transfer;
    WebRequest(const std::string& address, WebLimit limit);
    void Send();
    std::unique_ptr<Transfer> transfer;
};

}  // namespace engine
