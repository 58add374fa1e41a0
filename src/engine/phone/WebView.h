#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/phone/WebPage.h"

namespace engine {

class WebRequest;

/// A page of the web within the game. A desktop lends no browser: whoever shows it writes out what the page says.
class WebView {
public:
    /// What the page posts to the game: here, by a link to "game:" and the message.
    using Listener = std::function<void(std::string_view message)>;

    explicit WebView(Listener listener);
    ~WebView();
    WebView(const WebView&) = delete;

    /// An address of the web, or "file://" and a path in the game's own folders. What cannot be loaded stays blank.
    void Load(const std::string& address);
    /// As a finger on a link does: loads it, or posts what it says.
    void Follow(const std::string& link);
    bool CanGoBack() const { return visited.size() > 1; }
    void GoBack();
    const std::string& Address() const;

    /// True once for each page that has come; then `Parts` has changed.
    bool HasCome();
    const std::vector<WebPart>& Parts() const { return parts; }

private:
    void Open(const std::string& address);

    Listener listener;
    std::vector<std::string> visited;  // the last is shown
    std::unique_ptr<WebRequest> request;
    std::vector<WebPart> parts;
    bool hasCome = false;
};

}  // namespace engine
