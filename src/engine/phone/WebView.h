#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/phone/WebPage.h"

namespace engine {

class WebRequest;

/// A web page inside the game. A desktop has no browser to embed, so the code that uses this class has to show the page's Parts().
class WebView {
public:
    /// Receives messages from the page to the game. A page sends one by a link to "game:" and the message.
    using Listener = std::function<void(std::string_view message)>;

    explicit WebView(Listener listener);
    ~WebView();
    WebView(const WebView&) = delete;

    /// Loads a web address, or "file://" with a path in the game's own folders. If that fails, the page stays empty.
    void Load(const std::string& address);
    /// Handles a tap on a link: loads its address, or passes its message on to the listener.
    void Follow(const std::string& link);
    bool CanGoBack() const { return visited.size() > 1; }
    void GoBack();
    const std::string& Address() const;

    /// Returns true once after each page has been loaded, when Parts() has changed.
    bool HasCome();
    const std::vector<WebPart>& Parts() const { return parts; }

private:
    void Open();  // loads the last address of `visited`

    Listener listener;
    std::vector<std::string> visited;  // the last one is shown
    std::unique_ptr<WebRequest> request;
    std::vector<WebPart> parts;
    bool hasCome = false;
};

}  // namespace engine
