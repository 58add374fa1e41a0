/*
 * Keeps a history of addresses and the parts of the last one. Load and GoBack change `visited`,
 * then Open starts a request or reads a file. A finished request is only noticed in HasCome, so
 * the owner has to keep calling it.
 */
#include "engine/phone/WebView.h"
#include <utility>
#include "engine/files/Files.h"
#include "engine/text/Hash.h"
#include "engine/web/WebRequest.h"

namespace engine {

WebView::WebView(Listener listener) : listener(std::move(listener)) {}
// Defined here because the header only declares WebRequest, and unique_ptr needs the whole type to
// delete it.
WebView::~WebView() = default;

void WebView::Load(const std::string& address) {
    visited.push_back(address);
    Open();
}

void WebView::Follow(const std::string& link) {
    static constexpr std::string_view toGame = "game:";
    if (link.starts_with(toGame)) return listener(std::string_view(link).substr(toGame.size()));
    if (link.starts_with("http://") || link.starts_with("https://")) Load(link);
}

void WebView::GoBack() {
    if (!CanGoBack()) return;
    visited.pop_back();
    Open();
}

const std::string& WebView::Address() const {
    static const std::string none;
    return visited.empty() ? none : visited.back();
}

void WebView::Open() {
    const std::string& address = visited.back();
    parts.clear();
    // Drops a request still under way, so that its answer cannot appear under the new address.
    request = nullptr;
    hasCome = !address.starts_with("http");
    if (!hasCome) {
        request = WebRequest::Get(address);
    } else if (address.starts_with("file://")) {
        parts = ReadWebPage(Files::Read(UrlUnescape(address.substr(7))).value_or(""), address);
    }
}

bool WebView::HasCome() {
    if (request && request->IsDone()) {
        // After an error the parts stay empty, as Open left them, but the page still counts as
        // come.
        if (request->Error().empty()) parts = ReadWebPage(request->Body(), Address());
        request = nullptr;
        hasCome = true;
    }
    return std::exchange(hasCome, false);
}

}  // namespace engine
