/*
 * Turns compiled templates into one block of bytes and reads that block back without copying its
 * texts. Writing flattens each tree of parts from its root and replaces names, values and file
 * names by indices into a shared list. Opening checks the mark, sets up views of the texts and
 * parts, and notes which range of parts belongs to each template. Parts are decoded only when a
 * template is read, so the bytes behind the views must stay unchanged while the package is in use.
 */
#include "engine/template/text/Package.h"
#include <cstring>
#include <unordered_map>
#include "engine/template/text/Compiler.h"

namespace engine::language {

// Format of a package: the mark; the number of texts, then the length and characters of each; the number of templates, then the path, first
// part and number of parts of each; the number of parts, then the parts. Numbers have 32 bits in native byte order.
static constexpr std::string_view mark = "Templates 2\n";

/// A part as stored in the file. `name`, `value` and `file` are indices in the list of texts.
struct StoredPart {
    std::uint64_t name : 24, value : 24, line : 16, file : 24, size : 24, kind : 8, optional : 8;
};
static_assert(sizeof(StoredPart) == 16, "there are hundreds of thousands, and the game keeps them in sight");

namespace {

class Writer {
public:
    // Walking the templates is what fills `texts` and `parts`, but the texts come before the index
    // in the file. So the index is collected in its own string and joined on afterwards.
    std::string Write(const std::vector<CompiledTemplate>& templates) {
        std::string index;
        for (const CompiledTemplate& one : templates) {
            Number(index, Text(one.path));
            Number(index, std::uint32_t(parts.size()));
            std::size_t first = parts.size();
            Add(one.root);
            Number(index, std::uint32_t(parts.size() - first));
        }
        std::string out(mark);
        Number(out, std::uint32_t(texts.size()));
        for (const std::string& text : texts) {
            Number(out, std::uint32_t(text.size()));
            out += text;
        }
        Number(out, std::uint32_t(templates.size()));
        out += index;
        Number(out, std::uint32_t(parts.size()));
        out.append(reinterpret_cast<const char*>(parts.data()), parts.size() * sizeof(StoredPart));
        return out;
    }

private:
    // Stores a part before those below it, so a whole tree becomes one unbroken run. `size` counts
    // the part and everything under it: a root with two childless parts gets 3, each child 1.
    void Add(const Part& part) {
        std::size_t at = parts.size();
        parts.push_back({.name = Text(part.name),
                         .value = Text(part.value),
                         .line = std::uint16_t(part.place.line),
                         .file = Text(std::string(part.place.file)),
                         .size = 1,
                         .kind = std::uint8_t(part.kind),
                         .optional = part.optional});
        for (const Part& below : part.below) Add(below);
        // Known only after the recursion. The part is looked up by position, because push_back()
        // may have moved the vector's memory in the meantime.
        parts[at].size = (parts.size() - at) & 0xFFFFFF;
    }
    std::uint32_t Text(const std::string& text) {
        auto [found, isNew] = numbers.try_emplace(text, std::uint32_t(texts.size()));
        if (isNew) texts.push_back(text);
        return found->second;
    }
    static void Number(std::string& to, std::uint32_t number) { to.append(reinterpret_cast<const char*>(&number), sizeof number); }

    std::vector<std::string> texts;
    std::unordered_map<std::string, std::uint32_t> numbers;
    std::vector<StoredPart> parts;
};

/// Reads bytes from the front. Reading past the end returns nothing and sets `ok` to false.
struct Front {
    std::uint32_t Number() {
        std::uint32_t number = 0;
        std::string_view bytes = Bytes(sizeof number);
        if (ok) std::memcpy(&number, bytes.data(), sizeof number);
        return number;
    }
    // Once `ok` is false it stays false, so a caller can read several values and check once at the
    // end.
    std::string_view Bytes(std::size_t count) {
        ok = ok && count <= rest.size();
        if (!ok) return {};
        std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(count);
        return taken;
    }
    std::string_view rest;
    bool ok = true;
};

}  // namespace

std::string Package::Write(const std::vector<CompiledTemplate>& templates) { return Writer().Write(templates); }

bool Package::Open(std::string content) {
    bytes = std::move(content);
    return Use(bytes);
}

bool Package::Use(std::string_view content) {
    Front front{content};
    if (front.Bytes(mark.size()) != mark) return false;
    // The inner Number() is the length of the text. Testing `ok` stops the loop at the end of the
    // data, even if a damaged count asks for billions of texts.
    for (std::uint32_t count = front.Number(); count && front.ok; --count) texts.push_back(front.Bytes(front.Number()));
    for (std::uint32_t count = front.Number(); count && front.ok; --count) {
        std::uint32_t path = front.Number(), first = front.Number(), size = front.Number();
        if (path >= texts.size()) return false;
        templates[texts[path]] = {first, size};
    }
    std::size_t count = front.Number();
    parts = front.Bytes(count * sizeof(StoredPart));
    // The sum is made in std::size_t: in 32 bits, a first part of 4294967295 and a count of 2
    // would wrap to 1 and pass. Read() relies on this check for its pointer.
    for (auto& [path, range] : templates) front.ok &= range.count > 0 && std::size_t(range.first) + range.count <= count;
    return front.ok;
}

std::vector<Node> Package::Read(std::string_view path) const {
    std::vector<Node> nodes;
    auto found = templates.find(path);
    if (found == templates.end()) return nodes;
    nodes.resize(found->second.count);
    const char* from = parts.data() + found->second.first * sizeof(StoredPart);
    for (Node& node : nodes) {
        StoredPart part;
        // Copied rather than cast, because the parts follow texts of any length and may not be
        // aligned.
        std::memcpy(&part, from, sizeof part);
        from += sizeof part;
        node.name = texts.at(part.name);
        node.value = texts.at(part.value);
        node.file = texts.at(part.file);
        node.line = part.line;
        node.size = part.size;
        node.kind = Node::Kind(part.kind);
        node.optional = part.optional;
    }
    return nodes;
}

std::vector<std::string> Package::Paths() const {
    std::vector<std::string> paths;
    for (auto& [path, range] : templates) paths.emplace_back(path);
    return paths;
}

}  // namespace engine::language
