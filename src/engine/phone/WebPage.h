#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A piece of a page of the web.
struct WebPart {
    enum Kind { Text, Heading, Item, Picture, Link } kind = Text;
    std::string text;     // a picture's is what to say in its place
    std::string address;  // of a picture or a link, whole
    bool operator==(const WebPart&) const = default;
};

/// What a page says, in its order. `address` is the page's own: its links may be relative to that.
std::vector<WebPart> ReadWebPage(std::string_view html, std::string_view address);

}  // namespace engine
