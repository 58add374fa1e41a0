/*
 * Turns parsed lines into a tree of parts for each template, filling in tables, parameters,
 * colours and reused pieces. AddFile() has to be called for all files before Run(), which
 * registers the objects and records as pieces and then compiles those in a folder. Use() builds
 * the scope of names for a piece; FillObject(), AddBelow() and AddOne() walk its lines and come
 * back to Use() when a line names another piece. Scopes belong to one use, while pieces, tables,
 * colours and the nesting depth are shared by the run. Errors are collected in `problems`.
 */
#include "engine/template/text/Compiler.h"
#include <algorithm>
#include <cctype>
#include <cstdio>
#include <utility>
#include "engine/template/text/Expression.h"

namespace engine::language {

using Kind = Source::Kind;

// Compares only the direct children of kind Field, so an object or component with the same name is
// not returned. Null means that there is no such field.
const Part* Part::Find(std::string_view field) const {
    for (const Part& part : below) {
        if (part.kind == Node::Kind::Field && part.name == field) return &part;
    }
    return nullptr;
}

// ---- reading files

void Compiler::AddFile(std::string name, std::string_view text) {
    File& file = files.emplace_back(std::move(name));
    file.lines = ParseSource(text, file.name, problems);
    for (const Source& line : file.lines) {
        if (line.kind != Kind::Table) continue;
        if (line.name == "palette") {
            colours.Add(line, problems);
        } else if (line.name == "table" && !line.words.empty()) {
            // Points into `file.lines`, which must not change after parsing. A later table with
            // the same name replaces the earlier one, also across files.
            tables[line.words[0]] = &line;
        } else {
            Fail(line.place, "expected an object, a table with its name and columns, or a palette");
        }
    }
}

std::vector<CompiledTemplate> Compiler::Run() {
    // All files are registered before anything is compiled, so a piece can be used ahead of its
    // definition. After this loop `pieces` must stay unchanged, because FindPiece() returns
    // pointers into it.
    for (const File& file : files) {
        std::string folder;
        for (const Source& line : file.lines) {
            // A folder holds for the objects after it until the next folder line or the end of the
            // file.
            if (line.kind == Kind::Folder) folder = line.value;
            if (line.kind == Kind::Object || line.kind == Kind::Record) Register(line, folder);
        }
    }
    std::vector<CompiledTemplate> templates;
    std::set<std::string> paths;
    for (auto& [name, all] : pieces) {
        for (const Piece& piece : all) {
            // Without a folder, an object can be used by others but yields no template.
            if (piece.folder.empty()) continue;
            std::string path = piece.folder + "/" + name;
            if (!paths.insert(path).second) Fail(piece.source->place, "there are two templates " + path);
            templates.push_back(Compile(path, piece));
        }
    }
    std::sort(templates.begin(), templates.end(), [](auto& a, auto& b) { return a.path < b.path; });
    return templates;
}

/// Collects all names inside braces, in a line and everything below it.
static void CollectNames(std::string_view text, std::set<std::string, std::less<>>& names) {
    for (std::size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
        // The closing brace is scanned too, because a name is stored only when a character follows
        // that cannot belong to it. "{size.x+gap}" yields size, x and gap, so an axis or a
        // compared word is collected as well.
        std::size_t end = std::min(text.find('}', open), text.size());
        std::string name;
        for (char c : text.substr(open, end - open + 1)) {
            bool part = std::isalnum(static_cast<unsigned char>(c)) || c == '_';
            if (part) name += c;
            if (!part && !name.empty()) names.insert(std::exchange(name, {}));
        }
    }
}
static void CollectNames(const Source& source, std::set<std::string, std::less<>>& names) {
    CollectNames(source.name, names);
    CollectNames(source.value, names);
    for (const auto& attribute : source.attributes) CollectNames(attribute.value, names);
    for (const std::string& word : source.words) CollectNames(word, names);
    // The header of a "choose" table has its names without braces, so they are added separately.
    if (source.kind == Kind::Table && source.name == "choose") names.insert(source.words.begin(), source.words.end());
    for (const Source& line : source.below) CollectNames(line, names);
}

void Compiler::Register(const Source& source, const std::string& folder) {
    Piece piece{&source, folder, {}, {}};
    CollectNames(source, piece.mentioned);
    Scope nothing;
    // Makes one piece for each row: "Button{i}" with "for i=1..3" registers Button1, Button2 and
    // Button3. Each keeps a copy of its row, from which its scope starts later.
    ForEachRow(source, nothing, [&](Scope& row) {
        piece.row = row.values;
        pieces[Text(source.name, source.place, row)].push_back(piece);
    });
}

/// 2 for the same file, 1 for files in the same folder, otherwise 0.
static int Nearness(std::string_view file, std::string_view other) {
    if (file == other) return 2;
    // Without a slash, rfind() gives npos and adding 1 wraps to 0. Both folders are then empty and
    // count as the same.
    return file.substr(0, file.rfind('/') + 1) == other.substr(0, other.rfind('/') + 1);
}

/// If several pieces have the name, the nearest one is taken. A path distinguishes those that are equally near.
const Compiler::Piece* Compiler::FindPiece(const Source& user, const std::string& name) {
    std::size_t slash = name.rfind('/');
    // Pieces are stored by their bare names: "ui/Button" is looked up as "Button", and the loop
    // compares the folder "ui".
    auto found = pieces.find(slash == name.npos ? name : name.substr(slash + 1));
    const Piece* best = nullptr;
    int nearest = -1;
    bool isClear = true;
    if (found != pieces.end()) {
        for (const Piece& piece : found->second) {
            if (slash != name.npos && piece.folder != name.substr(0, slash)) continue;
            const int near = Nearness(piece.source->place.file, user.place.file);
            // A nearer piece makes the choice clear again, a farther one changes nothing, and a
            // tie is unclear unless both are in the user's own file, where the first wins.
            // Nearness 0, 0, 1 goes from clear to unclear to clear, and the third piece is taken.
            isClear = near == nearest ? near == 2 : isClear || near > nearest;
            if (near <= nearest) continue;
            nearest = near;
            best = &piece;
        }
    }
    if (!best) Fail(user.place, "there is no piece " + name);
    if (!isClear) Fail(user.place, "there are several pieces " + name + ": write the path of the one you mean");
    return best;
}

/// Turns "@@OK" into the key "@OK". In "@@MISSION_COIN|25", only the part before the bar is a key.
void Compiler::Unmark(Part& part) {
    // Has to be tested before ColourNames::Unmark() takes the mark away.
    const bool isKey = part.value.starts_with("@@");
    ColourNames::Unmark(part.value);
    if (isKey && !texts.empty()) {
        const std::string key = part.value.substr(0, part.value.find('|'));
        if (!texts.contains(key)) Fail(part.place, "there is no text " + key);
    }
    for (Part& below : part.below) Unmark(below);
}

CompiledTemplate Compiler::Compile(const std::string& path, const Piece& piece) {
    CompiledTemplate compiled{path, {}};
    compiled.root.name = path.substr(path.rfind('/') + 1);
    compiled.root.place = piece.source->place;
    Scope nothing;
    if (piece.source->kind == Kind::Record) {
        nothing.values = piece.row;
        compiled.root.kind = Node::Kind::Item;
        compiled.root.value = Text(piece.source->value, piece.source->place, nothing);
        AddFields(*piece.source, nothing, compiled.root);
    } else {
        static const std::vector<Source> none;
        // The object is its own user here: nothing is given, so its defaults hold, and its "..."
        // has no lines to place.
        Use(*piece.source, piece, {}, none, nothing, compiled.root);
    }
    Unmark(compiled.root);
    return compiled;
}

// ---- names and their values

Compiler::Given* Compiler::Scope::Find(std::string_view name) {
    // The result points into `values`. Do not keep it across a Set(), which may move them.
    for (Given& given : values) {
        if (given.name == name) return &given;
    }
    return nullptr;
}

// A replaced value keeps its position, and so the order of the fields, but the old role and flags
// are lost.
void Compiler::Scope::Set(Given value) {
    if (Given* old = Find(value.name)) {
        *old = std::move(value);
    } else {
        values.push_back(std::move(value));
    }
}

/// Values may refer to each other, so each is filled in when it is first asked for.
const std::string* Compiler::Look(std::string_view name, Scope& scope) {
    Given* given = scope.Find(name);
    if (!given) return nullptr;
    if (given->isBeingFilled) Fail(given->place, std::string(name) + " is defined by itself");
    if (!given->isFilled) {
        // Both flags are set before the text is evaluated, so that a circle ends. With a="{b}" and
        // b="{a}", asking for a leads to b and back to a, which is then reported and returned
        // unfilled. `given` stays valid because Text() adds no names to the scope.
        given->isFilled = given->isBeingFilled = true;
        given->text = Text(given->text, given->place, scope);
        given->isBeingFilled = false;
    }
    return &given->text;
}

// Braces are filled before colours, so that "@{kind}" can first become "@grass" and then a hex
// colour. After a complaint about braces, colours are skipped.
std::string Compiler::Text(std::string text, Place place, Scope& scope) {
    std::string complaint;
    if (text.find('{') != text.npos) {
        complaint = Expression::Fill(text, [&](std::string_view name) { return Look(name, scope); });
    }
    if (complaint.empty() && text.find('@') != text.npos) complaint = colours.Fill(text, scope.palette);
    if (!complaint.empty()) Fail(place, complaint);
    return text;
}

/// Returns the place to report if a value is wrong. For a parameter, such as "{click}", this is the line that gives its value.
Place Compiler::Origin(std::string_view value, Place place, Scope& scope) {
    // Only a single name in braces is traced: "{click}" looks up click, whereas "{width*2}" is not
    // a name and keeps its own place.
    if (!value.starts_with('{') || !value.ends_with('}')) return place;
    const Given* given = scope.Find(value.substr(1, value.size() - 2));
    return given ? given->place : place;
}

// ---- tables

static bool IsTable(const Source& line, std::string_view name) { return line.kind == Kind::Table && line.name == name; }

/// Sets the names of the columns to the values of a row.
bool Compiler::AddRow(const Source& header, const Source& row, Scope& scope) {
    std::size_t first = header.name == "table" ? 1 : 0;  // the word before the columns is the table's name
    if (row.words.size() + first != header.words.size()) {
        Fail(row.place, "this row needs a value for each column of the table");
        return false;
    }
    for (std::size_t i = 0; i < row.words.size(); ++i) {
        // For "table Blocks kind length" and the row "wall 3", word 0 belongs to header word 1,
        // kind, and word 1 to length. The cells are not marked as filled, so they may contain
        // braces.
        scope.Set({Given::Row, row.place, header.words[i + first], row.words[i], true, false});
    }
    return true;
}

/// Calls `each` for every row of the tables in a line: "for kind length" with rows below, "for Blocks" for a named table, or "for i=1..8".
/// Several tables give all combinations. Rows for which "if" is false are left out.
template <class F>
void Compiler::ForEachRow(const Source& source, Scope& scope, const F& each, std::size_t table) {
    while (table < source.below.size() && !IsTable(source.below[table], "for")) ++table;
    // By now each "for" table has supplied a row, so "if" can use all their names.
    if (table == source.below.size()) {
        const std::string* condition = source.Find("if");
        std::string holds = condition ? Text(*condition, source.place, scope) : "1";
        if (!holds.empty() && holds != "0" && holds != "false" && holds != "none") each(scope);
        return;
    }
    const Source* header = &source.below[table];
    int from = 0, to = 0;
    char name[32];
    // Other single words give fewer than three matches and are treated as table names below. The
    // limit of 31 leaves room for the final zero. Both ends of the range are included, and an end
    // below the start gives no rows.
    if (header->words.size() == 1 && std::sscanf(header->words[0].c_str(), "%31[^=]=%d..%d", name, &from, &to) == 3) {
        for (int i = from; i <= to; ++i) {
            // A copy keeps the names and filled values of one row away from the next. It still
            // shares `added`, so Use() learns what was placed.
            Scope inner = scope;
            inner.Set({Given::Row, header->place, name, std::to_string(i), true, true});
            ForEachRow(source, inner, each, table + 1);
        }
        return;
    }
    // A single word with rows below it is a column; without rows it is the name of a table.
    if (header->words.size() == 1 && header->below.empty()) {
        auto named = tables.find(header->words[0]);
        if (named == tables.end()) return Fail(header->place, "there is no table " + header->words[0]);
        header = named->second;
    }
    for (const Source& row : header->below) {
        Scope inner = scope;
        // A row that does not fit is left out. Tables with 2 and 3 fitting rows give 6
        // combinations, and the last table changes fastest.
        if (AddRow(*header, row, inner)) ForEachRow(source, inner, each, table + 1);
    }
}

/// Evaluates the "choose" tables below an object: the row that begins with the parameter's value sets more parameters.
void Compiler::Choose(const Source& object, Scope& scope) {
    for (const Source& table : object.below) {
        if (!IsTable(table, "choose")) continue;
        // Tables are evaluated in order, so the key may be a name that an earlier "choose" has
        // set.
        const std::string* key = table.words.empty() ? nullptr : Look(table.words[0], scope);
        if (!key) {
            Fail(table.place, "\"choose\" needs the name of a parameter");
            continue;
        }
        auto row = std::find_if(table.below.begin(), table.below.end(), [&](const Source& line) { return line.words[0] == *key; });
        if (row == table.below.end()) {
            std::string known;
            for (const Source& line : table.below) known += " " + line.words[0];
            Fail(scope.Find(table.words[0])->place, "there is no " + table.words[0] + "=" + *key + "; choose from:" + known);
            if (table.below.empty()) continue;
            row = table.below.begin();  // sets the other parameters, or each of them would be reported, too
        }
        if (row->words.size() != table.words.size()) {
            Fail(row->place, "this row needs a value for each column of the table");
            continue;
        }
        for (std::size_t i = 1; i < row->words.size(); ++i) {
            Given* given = scope.Find(table.words[i]);
            // The user's value wins over the table, and the table over a default: for "choose size
            // width" with the row "big 40", size=big sets width to 40 unless the user gave a
            // width. `key` must not be used after this, as Set() can move the values.
            if (!given || given->role != Given::User) scope.Set({Given::Default, row->place, table.words[i], row->words[i], true, false});
        }
    }
}

// ---- objects

/// Fills an object with a piece and with what the piece's user adds to it.
void Compiler::Use(const Source& user, const Piece& piece, Values given, const std::vector<Source>& slot, Scope& slotScope, Part& object) {
    // Stops endless recursion. The count has not been raised yet at this point; a return further
    // down would have to lower it first.
    if (depth > 30) return Fail(user.place, "this piece contains itself");
    ++depth;
    Added added{object};
    // The piece does not see its user's names; it inherits only the palette. The user's lines are
    // stored with the user's scope, in which they are evaluated.
    Scope scope{piece.row, slotScope.palette, &slot, &slotScope, &added};
    for (const auto& [name, value, place] : piece.source->attributes) {
        if (name != "if") scope.Set({Given::Default, place, name, value, piece.mentioned.contains(name), false});
    }
    for (Given& value : given) {
        // A value passed on by another piece may arrive as a default, but here it is the user's,
        // which Choose() must not replace.
        value.role = Given::User;
        value.isParameter |= piece.mentioned.contains(value.name);
        scope.Set(std::move(value));
    }
    // Has to precede the filling of the other values, because each is filled only once, with the
    // palette of that moment.
    if (const std::string* palette = Look("palette", scope)) scope.palette = *palette;
    if (!scope.palette.empty() && !colours.Has(scope.palette)) Fail(user.place, "there is no palette " + scope.palette);
    Choose(*piece.source, scope);
    FillObject(*piece.source, scope, object);
    // A piece without "..." gets both kinds here. If "..." is in an inner object, only the
    // components remain; in the piece's own object it has taken both, and the mask is 0.
    AddBelow(slot, slotScope, object, (added.components ? 0 : components) | (added.parts ? 0 : parts));
    for (const Source& line : slot) {
        // Edits look for existing components and objects, so they wait until all other lines have
        // been added.
        if (line.kind == Kind::Edit) ForEachRow(line, slotScope, [&](Scope& row) { Edit(line, row, object); });
    }
    --depth;
}

/// The values in the scope become fields of the object. If it uses another piece, that piece gets them instead.
void Compiler::FillObject(const Source& source, Scope& scope, Part& object) {
    Values own;
    for (std::size_t i = 0; i < scope.values.size(); ++i) {
        Look(std::string(scope.values[i].name), scope);
        // Row names serve only expressions, and the palette travels in the scope. The copy is made
        // after Look(), so the next piece does not evaluate the value again among its own names.
        if (scope.values[i].role != Given::Row && scope.values[i].name != "palette") own.push_back(scope.values[i]);
    }
    if (!source.value.empty()) {
        const Piece* piece = FindPiece(source, Text(source.value, source.place, scope));
        // Passes on the same object, so a chain of pieces fills one object instead of nesting
        // several.
        if (piece) Use(source, *piece, std::move(own), source.below, scope, object);
        return;
    }
    for (Given& value : own) { object.below.push_back({Node::Kind::Field, value.name, value.text, value.place, value.isParameter, {}}); }
    AddBelow(source.below, scope, object);
}

/// Adds lines of the kinds in `which`. When a piece is used, Use() applies edits last, once the piece is complete.
void Compiler::AddBelow(const std::vector<Source>& lines, Scope& scope, Part& to, int which) {
    for (const Source& line : lines) {
        int kind = line.kind == Kind::Component ? components : line.kind == Kind::Edit ? edits : parts;
        if (line.kind == Kind::Table || !(which & kind)) continue;
        if (line.kind == Kind::Slot) {
            if (!scope.slot) continue;
            // Compares addresses: components may be placed only if "..." is directly in the
            // piece's own object.
            bool isPiece = &to == &scope.added->piece;
            scope.added->parts = true;
            scope.added->components |= isPiece;
            AddBelow(*scope.slot, *scope.slotScope, to, isPiece ? parts | components : parts);
        } else {
            bool chooses = std::any_of(line.below.begin(), line.below.end(), [](auto& below) { return IsTable(below, "choose"); });
            ForEachRow(line, scope, [&](Scope& row) {
                if (!chooses) return AddOne(line, row, to);
                // Without a "for" table, `row` is the surrounding scope itself, and the names set
                // by Choose() would leak into the following lines.
                Scope inner = row;
                Choose(line, inner);
                AddOne(line, inner, to);
            });
        }
    }
}

void Compiler::AddOne(const Source& source, Scope& scope, Part& to) {
    if (source.kind == Kind::Record) return Fail(source.place, "a record (Name = Class) has to begin at the left margin");
    bool inObject = to.kind == Node::Kind::Object;
    if (inObject && source.kind == Kind::Item) return Fail(source.place, "an item (- ...) has to be in a list");
    // Has to come before the next check, which would refuse an edit with a path inside a
    // component.
    if (source.kind == Kind::Edit) return Edit(source, scope, to);
    if (!inObject && (source.kind == Kind::Component || !source.value.empty()) && source.kind != Kind::Item) {
        return Fail(source.place, "this has to be below an object");
    }
    Part part;
    part.name = Text(source.name, source.place, scope);
    part.place = source.place;
    // Inside an object such a line is a child object; inside a component, field or item it becomes
    // a field.
    if (source.kind == Kind::Object && inObject) {
        AddObject(source, scope, part);
    } else {
        bool isComponent = source.kind == Kind::Component;
        part.kind = isComponent ? Node::Kind::Component : source.kind == Kind::Item ? Node::Kind::Item : Node::Kind::Field;
        (isComponent ? part.name : part.value) = Text(source.value, source.place, scope);
        AddFields(source, scope, part);
    }
    to.below.push_back(std::move(part));
}

/// An object inside a template can use the names around it. The values on its own line are visible only to itself and its piece.
void Compiler::AddObject(const Source& source, Scope& scope, Part& object) {
    if (source.value.empty()) return AddFields(source, scope, object);
    Values given;
    for (const auto& [name, value, place] : source.attributes) {
        // Filled here and marked as filled, because the names in it are the user's and unknown to
        // the piece.
        if (name != "if") given.push_back({Given::User, Origin(value, place, scope), name, Text(value, place, scope), false, true});
    }
    const Piece* piece = FindPiece(source, Text(source.value, source.place, scope));
    if (piece) Use(source, *piece, std::move(given), source.below, scope, object);
}

void Compiler::AddFields(const Source& source, Scope& scope, Part& to) {
    for (const auto& [name, value, place] : source.attributes) {
        if (name == "if") continue;
        to.below.push_back({Node::Kind::Field, name, Text(value, place, scope), Origin(value, place, scope), false, {}});
    }
    AddBelow(source.below, scope, to);
}

static Part* FindChild(Part& object, std::string_view name) {
    for (Part& part : object.below) {
        if (part.kind == Node::Kind::Object && part.name == name) return &part;
    }
    return nullptr;
}

/// Changes a component or object that a piece has created. Inside a component, adds items to a list.
void Compiler::Edit(const Source& source, Scope& scope, Part& object) {
    std::string path = Text(source.value, source.place, scope);
    const auto wanted = object.kind == Node::Kind::Object ? Node::Kind::Component : Node::Kind::Field;
    Part* found = nullptr;
    for (Part& part : object.below) {
        // A match here has priority over a child object with the same name, and the last of
        // several matches is taken.
        if (part.kind == wanted && part.name == path) found = &part;
    }
    if (!found) {
        found = &object;
        // Goes down one object per step: "Panel/Title" finds Panel, then Title in it. An empty
        // path stays at the object itself.
        for (std::string_view rest = path; found && !rest.empty();) {
            std::size_t cut = std::min(rest.find('/'), rest.size());
            found = FindChild(*found, rest.substr(0, cut));
            rest.remove_prefix(std::min(cut + 1, rest.size()));
        }
    }
    if (!found) return Fail(source.place, "there is no component or part " + path + " to change");
    AddFields(source, scope, *found);
}

}  // namespace engine::language
