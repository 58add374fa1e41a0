#include "engine/phone/WebView.h"
#include <algorithm>
#include "engine/files/Files.h"
#include "engine/text/Hash.h"
#include "engine/text/Pattern.h"
#include "engine/web/WebRequest.h"

namespace engine {

WebView::WebView(Listener listener) : listener(std::move(listener)) {}
WebView::~WebView() = default;

void WebView::Load(const std::string& address) {
    visited.push_back(address);
    Open(address);
}

void WebView::GoBack() {
    if (!CanGoBack()) return;
    visited.pop_back();
    Open(visited.back());
}

const std::string& WebView::Address() const {
    static const std::string none;
    return visited.empty() ? none : visited.back();
}

void WebView::Open(const std::string& address) {
    text.clear();
    request = nullptr;
    if (!address.starts_with("file://")) {
        request = WebRequest::Get(address);
        return;
    }
    const std::string path = UrlUnescape(address.substr(7));
    text = PlainText(Files::Read(path).value_or(""));
}

const std::string& WebView::Text() {
    if (request && request->IsDone()) {
        if (request->Error().empty()) text = PlainText(request->Body());
        request = nullptr;
    }
    return text;
}

std::string WebView::PlainText(std::string_view html) {
    static constexpr std::pair<std::string_view, std::string_view> entities[] = {{"&nbsp;", " "},  {"&lt;", "<"},  {"&gt;", ">"},
                                                                                 {"&quot;", "\""}, {"&#39;", "'"}, {"&amp;", "&"}};
    static const Pattern unseen("^<(script|style|head)\\b", Pattern::IgnoreCase),
        newLine("^<(br|/p|/h[1-6]|/li|/tr|/div)\\b", Pattern::IgnoreCase);
    std::string text;
    while (!html.empty()) {
        if (html[0] == '<') {
            if (const auto tag = unseen.Find(html)) {
                const Pattern end("</" + std::string((*tag)[1]) + "\\s*>", Pattern::IgnoreCase);
                const auto found = end.Find(html);
                html = found ? html.substr(static_cast<std::size_t>((*found)[0].end() - html.begin())) : "";
                continue;
            }
            if (newLine.Matches(html) && !text.empty()) text += '\n';
            html.remove_prefix(std::min(html.find('>'), html.size() - 1) + 1);
            continue;
        }
        const auto entity =
            std::find_if(std::begin(entities), std::end(entities), [&](const auto& one) { return html.starts_with(one.first); });
        const bool isBlank = html[0] == ' ' || html[0] == '\n' || html[0] == '\t' || html[0] == '\r';
        if (entity != std::end(entities))
            text += entity->second;
        else if (!isBlank)
            text += html[0];
        else if (!text.empty() && text.back() != ' ' && text.back() != '\n')
            text += ' ';
        html.remove_prefix(entity != std::end(entities) ? entity->first.size() : 1);
    }
    while (!text.empty() && (text.back() == '\n' || text.back() == ' ')) text.pop_back();
    return text;
}

}  // namespace engine
