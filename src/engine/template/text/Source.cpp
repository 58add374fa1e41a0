#include "engine/template/text/Source.h"
#include <algorithm>
#include "engine/template/Problems.h"

namespace engine::language {

namespace {

using Kind = Source::Kind;

/// A word of a line, without its quotes.
struct Word {
    std::string text;
    std::size_t equals = std::string::npos;  // position of the '=' in name=value
    bool quoted = false;                     // begins with a quote, so it is never a keyword
    bool Is(std::string_view keyword) const { return !quoted && text == keyword; }
    bool IsAttribute() const { return equals != std::string::npos; }
};

bool IsBlank(char c) { return c == ' ' || c == '\t' || c == '\r'; }

/// Splits a line at blanks. Quotes keep blanks together; inside them \" is a quote and \n a new line. # begins a comment.
class Words {
public:
    explicit Words(std::string_view line) : line(line) {}

    bool ReadAll(std::vector<Word>& words) {
        words.clear();
        for (;;) {
            while (at < line.size() && IsBlank(line[at])) ++at;
            if (at == line.size() || line[at] == '#') return true;
            if (!ReadOne(words.emplace_back())) return false;
        }
    }

private:
    bool ReadOne(Word& word) {
        word.quoted = line[at] == '"';
        bool inside = false;
        for (; at < line.size() && (inside || !IsBlank(line[at])); ++at) {
            char c = line[at];
            if (c == '"') {
                inside = !inside;
            } else if (inside && c == '\\' && at + 1 < line.size()) {
                c = line[++at];
                word.text += c == 'n' ? '\n' : c;
            } else {
                if (c == '=' && !inside && !word.quoted && !word.IsAttribute() && !word.text.empty()) word.equals = word.text.size();
                word.text += c;
            }
        }
        return !inside;
    }

    std::string_view line;
    std::size_t at = 0;
};

bool IsTable(const Word& word, bool top) {
    return word.Is("for") || word.Is("choose") || (top && (word.Is("table") || word.Is("palette")));
}

/// Reads a file line by line and builds the tree of Source from its indentation.
class Parser {
public:
    Parser(std::string_view file, Problems& problems) : file(file), problems(problems) {}

    std::vector<Source> Run(std::string_view text) {
        Source top;
        levels = {{-1, &top}};
        for (line = 1; !text.empty(); ++line) {
            std::size_t end = text.find('\n');
            ReadLine(text.substr(0, end));
            text.remove_prefix(end == text.npos ? text.size() : end + 1);
        }
        return std::move(top.below);
    }

private:
    void ReadLine(std::string_view text) {
        if (!Words(text).ReadAll(words)) return Fail("a quotation mark is missing");
        if (words.empty()) return;
        int indent = int(text.find_first_not_of(' '));
        if (text[indent] == '\t') return Fail("indent with blanks, not with tabs");
        while (levels.back().indent >= indent) levels.pop_back();
        Source& above = *levels.back().source;

        Source source;
        source.place = {file, line};
        next = 0;
        if (!ReadKind(source, above)) return;
        above.below.push_back(std::move(source));
        levels.push_back({indent, &above.below.back()});
    }

    /// Determines the kind of a line from its first word and its place. Returns false if the line only continues the one above it.
    bool ReadKind(Source& source, Source& above) {
        const Word& first = words[0];
        bool top = levels.size() == 1;
        if (above.kind == Kind::Table) {
            source.kind = Kind::Row;
            return ReadWords(source);
        }
        if (first.IsAttribute()) {  // continues the line above
            top ? Fail("expected a name") : void(ReadAttributes(above));
            return false;
        }
        if (IsTable(first, top)) {
            source.kind = Kind::Table;
            source.name = words[next++].text;
            return ReadWords(source);
        }
        if (first.Is("...")) {
            source.kind = Kind::Slot;
            return true;
        }
        if (top && first.Is("folder") && words.size() <= 2) {  // without a name: what follows are pieces, but not templates
            source.kind = Kind::Folder;
            if (words.size() == 2) source.value = words[1].text;
            return true;
        }
        return ReadMarked(source) || ReadNamed(source, above);
    }

    /// Lines that begin with a mark: + Component, & Edit, - Item.
    bool ReadMarked(Source& source) {
        for (auto [mark, kind] : {std::pair{"+", Kind::Component}, {"&", Kind::Edit}, {"-", Kind::Item}}) {
            if (!words[0].Is(mark)) continue;
            source.kind = kind;
            ++next;
            if (next < words.size() && !words[next].IsAttribute()) source.value = words[next++].text;
            return ReadAttributes(source);
        }
        return false;
    }

    /// Below a component, a name begins a list or a record; elsewhere it is the name of an object.
    bool ReadNamed(Source& source, const Source& above) {
        if (above.kind != Kind::Object && above.kind != Kind::Edit) {
            source.kind = Kind::Field;
            source.name = words[next++].text;
            return ReadAttributes(source);
        }
        if (!words[0].Is(":")) source.name = words[next++].text;
        if (next + 1 < words.size() && (words[next].Is(":") || words[next].Is("="))) {
            source.kind = words[next].Is(":") ? Kind::Object : Kind::Record;
            source.value = words[next + 1].text;
            next += 2;
            if (source.name.empty()) source.name = source.value;
        }
        return ReadAttributes(source);
    }

    bool ReadAttributes(Source& source) {
        for (; next < words.size(); ++next) {
            const Word& word = words[next];
            if (word.IsAttribute()) {
                source.attributes.push_back({word.text.substr(0, word.equals), word.text.substr(word.equals + 1), {file, line}});
            } else {
                source.attributes.push_back({word.text, "1", {file, line}});
            }
        }
        return true;
    }

    bool ReadWords(Source& source) {
        for (; next < words.size(); ++next) source.words.push_back(words[next].text);
        return true;
    }

    void Fail(std::string_view what) { problems.Add(file, line, what); }

    struct Level {
        int indent;
        Source* source;
    };
    std::string_view file;
    Problems& problems;
    std::vector<Level> levels;
    std::vector<Word> words;
    std::size_t next = 0;
    std::uint32_t line = 0;
};

}  // namespace

std::vector<Source> ParseSource(std::string_view text, std::string_view file, Problems& problems) {
    return Parser(file, problems).Run(text);
}

const std::string* Source::Find(std::string_view attribute) const {
    for (const Attribute& own : attributes) {
        if (own.name == attribute) return &own.value;
    }
    return nullptr;
}

}  // namespace engine::language
