/*
 * Turns HTML into a flat list of WebParts in one pass. Reader keeps the unread rest of the page as
 * a view, which ReadTag and ReadText shorten from the front by at least one character per step, so
 * the loop ends on broken markup, too. Text gathers in `part`; at blocks, links and pictures,
 * Begin has Flush move it to `parts` and start afresh.
 */
#include "engine/phone/WebPage.h"
#include <algorithm>
#include <utility>
#include "engine/text/Pattern.h"

namespace engine {

/// Adds text without superfluous blanks: several in a row become one, and there is none at the beginning.
static void Append(std::string& text, std::string_view more) {
    // A blank after a line break is dropped as well, so "a", newline, blank, "b" becomes "a b",
    // and a line after a <br> starts without one.
    const bool isBlank = more.find_first_not_of(" \n\r\t") == more.npos;
    if (!isBlank)
        text += more;
    else if (!text.empty() && text.back() != ' ' && text.back() != '\n')
        text += ' ';
}

static std::string Absolute(std::string_view link, std::string_view page) {
    static const Pattern scheme("^[a-z][a-z0-9+.-]*:", Pattern::IgnoreCase), host("^[a-z]+://[^/?#]*", Pattern::IgnoreCase);
    // Links with a scheme of their own stay as they are, among them "game:", which WebView::Follow
    // looks for.
    if (link.empty() || scheme.Matches(link)) return std::string(link);
    const auto root = host.Find(page);
    const std::string origin = root ? std::string((*root)[0]) : "";
    if (link.starts_with('/')) return origin + std::string(link);
    // The query goes first, since a slash in it would be taken for the end of a folder. On a page
    // with the path /a/b?q=1/2, the link "c" leads to /a/c.
    const std::string_view place = page.substr(0, page.find_first_of("?#"));
    const auto slash = place.rfind('/');
    // If the page address is only a host, its last slash is one of those after the scheme and lies
    // within `origin`; the link then starts at the root.
    return (slash == place.npos || slash < origin.size() ? origin + "/" : std::string(place.substr(0, slash + 1))) + std::string(link);
}

namespace {

/// Splits a page into its parts. It only knows the tags that such pages need.
class Reader {
public:
    Reader(std::string_view html, std::string_view address) : html(html), address(address) {}

    std::vector<WebPart> Read() {
        while (!html.empty() && parts.size() < MOST) html[0] == '<' ? ReadTag() : ReadText();
        Flush();
        return std::move(parts);
    }

private:
    // Checked between steps, so it can be exceeded by one: with 1999 parts and some text pending,
    // a picture adds two.
    static constexpr std::size_t MOST = 2000;  // elements; each becomes a row of widgets, and nobody reads further

    void ReadText() {
        static constexpr std::pair<std::string_view, std::string_view> entities[] = {{"&nbsp;", " "},  {"&lt;", "<"},  {"&gt;", ">"},
                                                                                     {"&quot;", "\""}, {"&#39;", "'"}, {"&amp;", "&"}};
        // What an entity stands for goes straight to the text and is not read again: "&amp;lt;"
        // shows as "&lt;", and "&lt;" never opens a tag. Unknown entities stay as written.
        const auto entity = std::ranges::find_if(entities, [&](const auto& one) { return html.starts_with(one.first); });
        const bool isEntity = entity != std::end(entities);
        Append(part.text, isEntity ? entity->second : html.substr(0, 1));
        html.remove_prefix(isEntity ? entity->first.size() : 1);
    }

    void ReadTag() {
        // The \b keeps <header> from being skipped as <head>.
        static const Pattern unseen("^<(script|style|head|title)\\b", Pattern::IgnoreCase), name("^</?([a-z0-9]+)", Pattern::IgnoreCase);
        const std::string_view tag = html.substr(0, html.find('>'));
        if (const auto found = unseen.Find(tag)) {
            // The contents may include '<', so they are skipped up to the matching end tag instead
            // of being read. Without an end tag, the rest of the page is dropped.
            const Pattern end("</" + std::string((*found)[1]) + "\\s*>", Pattern::IgnoreCase);
            const auto last = end.Find(html);
            html = last ? html.substr(std::size_t((*last)[0].end() - html.begin())) : "";
            return;
        }
        // `tag` lacks its '>'. If the page ends before one, `tag` is all that is left, and the
        // minimum keeps the cut within the page.
        html.remove_prefix(std::min(tag.size() + 1, html.size()));
        const auto named = name.Find(tag);
        // Declarations such as <!DOCTYPE> have no name and leave no trace.
        if (!named) return;
        std::string word((*named)[1]);
        std::ranges::transform(word, word.begin(), [](unsigned char letter) { return std::tolower(letter); });
        Begin(word, tag, tag.starts_with("</"));
    }

    void Begin(const std::string& name, std::string_view tag, bool isEnd) {
        const bool isHeading = name.size() == 2 && name[0] == 'h' && name[1] >= '1' && name[1] <= '6';
        if (name == "img") {
            Flush();
            parts.push_back({WebPart::Picture, Attribute(tag, "alt"), Absolute(Attribute(tag, "src"), address)});
        } else if (name == "br") {
            part.text += part.text.empty() ? "" : "\n";
        } else if (name == "a") {
            Flush();
            // At the end tag, Flush has already reset `part`, so the text after a link is plain
            // again.
            if (!isEnd) part = {WebPart::Link, "", Absolute(Attribute(tag, "href"), address)};
        } else if (isHeading || name == "li" || name == "p" || name == "div" || name == "tr" || name == "ul" || name == "ol") {
            Flush();
            if (!isEnd) part.kind = isHeading ? WebPart::Heading : name == "li" ? WebPart::Item : WebPart::Text;
        }
    }

    static std::string Attribute(std::string_view tag, const std::string& name) {
        const Pattern attribute("\\s" + name + "\\s*=\\s*(\"([^\"]*)\"|'([^']*)'|([^\\s>]+))", Pattern::IgnoreCase);
        const auto found = attribute.Find(tag);
        if (!found) return "";
        std::string value;
        // At most one of the three forms matches (double quotes, single quotes, none), so the sum
        // is the value of that one.
        for (const std::size_t group : {2, 3, 4}) value += (*found)[group];
        // Continuing behind the new '&' prevents decoding twice: "&amp;amp;" becomes "&amp;".
        for (std::size_t at = 0; (at = value.find("&amp;", at)) != value.npos; at++) value.replace(at, 5, "&");
        return value;
    }

    void Flush() {
        while (!part.text.empty() && (part.text.back() == ' ' || part.text.back() == '\n')) part.text.pop_back();
        // Elements without text are left out, so nested blocks yield no empty rows.
        if (!part.text.empty()) parts.push_back(std::move(part));
        part = {};
    }

    std::string_view html;
    const std::string_view address;
    std::vector<WebPart> parts;
    WebPart part;
};

}  // namespace

std::vector<WebPart> ReadWebPage(std::string_view html, std::string_view address) { return Reader(html, address).Read(); }

}  // namespace engine
