#pragma once
#include <cstdint>
#include <deque>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>
#include "engine/template/Node.h"
#include "engine/template/Problems.h"
#include "engine/template/text/ColourNames.h"
#include "engine/template/text/Source.h"

namespace engine::language {

/// An element of a template after pieces, tables and colours have been filled in.
struct Part {
    const Part* Find(std::string_view field) const;

    Node::Kind kind = Node::Kind::Object;
    std::string name, value;
    Place place;
    bool optional = false;
    std::vector<Part> below;
};

struct CompiledTemplate {
    std::string path;
    Part root;
};

/// Compiles the texts in content/ to templates. content/README.md describes their language.
class Compiler {
public:
    void AddFile(std::string name, std::string_view text);
    std::vector<CompiledTemplate> Run();
    Problems problems;
    std::set<std::string> texts;  // all keys of texts, so that others are reported; empty = not checked

private:
    /// The value of a name. Names on an object's own line also become fields of the object, unless they are only parameters.
    struct Given {
        enum Role : std::uint8_t { Row, Default, User } role = Default;
        Place place;
        std::string name, text;
        bool isParameter = false;
        bool isFilled = false, isBeingFilled = false;
    };
    using Values = std::vector<Given>;
    /// A named object or record at the left margin, which others can use. Inside a folder, it is also a template.
    struct Piece {
        const Source* source = nullptr;
        std::string folder;
        Values row;                                    // of the table row that it was made from
        std::set<std::string, std::less<>> mentioned;  // the names that it uses in braces
    };
    /// Which of its user's lines a piece has placed at its "...". The rest goes to its end, components always to the piece's own object.
    struct Added {
        const Part& piece;
        bool parts = false, components = false;
    };
    /// The names that are known at a place in the text, and the lines that the piece's user wants at "...".
    struct Scope {
        Given* Find(std::string_view name);
        void Set(Given value);
        Values values;
        std::string palette;
        const std::vector<Source>* slot = nullptr;
        Scope* slotScope = nullptr;
        Added* added = nullptr;
    };

    void Register(const Source& source, const std::string& folder);
    const Piece* FindPiece(const Source& user, const std::string& name);
    void Unmark(Part& part);
    CompiledTemplate Compile(const std::string& path, const Piece& piece);

    template <class F>
    void ForEachRow(const Source& source, Scope& scope, const F& each, std::size_t table = 0);
    bool AddRow(const Source& header, const Source& row, Scope& scope);
    void Choose(const Source& object, Scope& scope);
    void Use(const Source& user, const Piece& piece, Values given, const std::vector<Source>& slot, Scope& slotScope, Part& object);
    void FillObject(const Source& source, Scope& scope, Part& object);
    enum Lines : std::uint8_t { parts = 1, components = 2, edits = 4, all = 7 };  // the kinds of lines that AddBelow() adds
    void AddBelow(const std::vector<Source>& lines, Scope& scope, Part& to, int which = all);
    void AddOne(const Source& source, Scope& scope, Part& to);
    void AddObject(const Source& source, Scope& scope, Part& object);
    void AddFields(const Source& source, Scope& scope, Part& to);
    void Edit(const Source& source, Scope& scope, Part& object);

    std::string Text(std::string text, Place place, Scope& scope);
    static Place Origin(std::string_view value, Place place, Scope& scope);
    const std::string* Look(std::string_view name, Scope& scope);
    void Fail(Place place, const std::string& what) { problems.Add(place, what); }

    struct File {
        std::string name;
        std::vector<Source> lines;
    };
    std::deque<File> files;  // a deque, because parts keep pointers to the names
    std::map<std::string, std::vector<Piece>, std::less<>> pieces;
    std::map<std::string, const Source*, std::less<>> tables;
    ColourNames colours;
    int depth = 0;
};

}  // namespace engine::language
