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

/// A part of a template with all pieces, tables and colours filled in.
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

/// Turns the texts below content/ into templates. The language is told in content/README.md.
class Compiler {
public:
    void AddFile(std::string name, std::string_view text);
    std::vector<CompiledTemplate> Run();
    Problems problems;

private:
    /// What a name means. Of those of an object's own line, each that is no mere parameter is a field of the object.
    struct Given {
        enum Role : std::uint8_t { Row, Default, User } role = Default;
        Place place;
        std::string name, text;
        bool isParameter = false;
        bool isFilled = false, isBeingFilled = false;
    };
    using Values = std::vector<Given>;
    struct Piece {
        const Source* source = nullptr;
        std::string folder;
        Values row;                                    // of the table that it is one of
        std::set<std::string, std::less<>> mentioned;  // the parameters that it uses
    };
    /// What a piece has taken in of what its user adds: parts stand at its "...", components always on the piece itself.
    struct Added {
        const Part& piece;
        bool parts = false, components = false;
    };
    /// What names mean at a place of the text, and what its user wants to stand at "...".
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
    CompiledTemplate Compile(const std::string& path, const Piece& piece);

    template <class F>
    void ForEachRow(const Source& source, Scope& scope, const F& each, std::size_t table = 0);
    bool AddRow(const Source& header, const Source& row, Scope& scope);
    void Choose(const Source& object, Scope& scope);
    void Use(const Source& user, const Piece& piece, Values given, const std::vector<Source>& slot, Scope& slotScope, Part& object);
    void FillObject(const Source& source, Scope& scope, Part& object);
    enum Lines : std::uint8_t { parts = 1, components = 2, edits = 4, all = 7 };
    void AddBelow(const std::vector<Source>& lines, Scope& scope, Part& to, int which = all);
    void AddOne(const Source& source, Scope& scope, Part& to);
    void AddObject(const Source& source, Scope& scope, Part& object);
    void AddFields(const Source& source, Scope& scope, Part& to);
    void Edit(const Source& source, Scope& scope, Part& object);

    std::string Text(std::string text, Place place, Scope& scope);
    const std::string* Look(std::string_view name, Scope& scope);
    void Fail(Place place, const std::string& what) { problems.Add(place, what); }

    struct File {
        std::string name;
        std::vector<Source> lines;
    };
    std::deque<File> files;  // parts point to the names
    std::map<std::string, std::vector<Piece>, std::less<>> pieces;
    std::map<std::string, const Source*, std::less<>> tables;
    ColourNames colours;
    int depth = 0;
};

}  // namespace engine::language
