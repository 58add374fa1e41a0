#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class WebRequest;

/// A page of the web above all that the game draws. A desktop lends no browser: whoever shows it writes out the page's text.
class WebView {
public:
    struct Margins {
        int left = 0, top = 0, right = 0, bottom = 0;  // pixels
    };
    /// What the page's script posts to the game.
    using Listener = std::function<void(std::string_view message)>;

    explicit WebView(Listener listener);
    ~WebView();
    WebView(const WebView&) = delete;

    Margins margins;
    bool isVisible = false;

    /// An address of the web, or "file://" and a path in the game's own folders. What cannot be loaded stays blank.
    void Load(const std::string& address);
    bool CanGoBack() const { return visited.size() > 1; }
    void GoBack();
    const std::string& Address() const;

    /// The page as plain text; empty until it has come.
    const std::string& Text();
    /// Posts a message in the page's place.
    void Post(std::string_view message) const { listener(message); }

    static std::string PlainText(std::string_view html);

private:
    void Open(const std::string& address);

    Listener listener;
    std::vector<std::string> visited;  // the last is shown
    std::unique_ptr<WebRequest> request;
    std::string text;
};

}  // namespace engine
