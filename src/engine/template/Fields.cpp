// How the fields of components and records are read from text.
#include <charconv>
#include <cmath>
#include "engine/base/NamedEnum.h"
#include "engine/template/Describe.h"

namespace engine {

// Returns false whatever happens, so a reader can end in `|| in.Fail(...)` and report and fail in
// one expression. A field speed=abc is listed as "speed=abc: not a number", behind its file and
// line.
bool Loading::Fail(const Node& node, std::string_view what) {
    problems.Add(node, std::string(node.name) + "=" + std::string(node.value) + ": " + std::string(what));
    return false;
}

// Looks at the direct children and not deeper, because the iterator jumps over whole subtrees by
// their size. Of two fields with the same name the first one wins.
const Node* Node::Find(std::string_view field) const {
    for (const Node& item : *this) {
        if (item.kind == Kind::Field && item.name == field) return &item;
    }
    return nullptr;
}

// ---- numbers and texts

template <class N>
static bool ParseNumber(N& to, std::string_view text) {
    // from_chars takes a range without a terminator, as a view has none. It skips no blanks, so "
    // 5" fails, and the comparison with the end rejects "12x". When it fails, `to` keeps its
    // value.
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
    return error == std::errc{} && end == text.data() + text.size();
}

/// Reads numbers separated by commas. Returns how many there are, or -1 if the text is malformed or has more than `most`.
static int ParseNumbers(float* to, int most, std::string_view text) {
    // With most = 3, "1,2" stores two numbers and returns 2 because no comma follows the second.
    // "1,2," fails on the empty third piece, and "1,2,3,4" leaves the loop with a comma still
    // pending, which gives -1. Numbers stored before a failure stay in `to`.
    for (int count = 0; count < most; ++count) {
        std::size_t cut = text.find(',');
        if (!ParseNumber(to[count], text.substr(0, cut))) return -1;
        if (cut == text.npos) return count + 1;
        text.remove_prefix(cut + 1);
    }
    return -1;
}

bool Read(bool& to, const Node& node, Loading& in) {
    // Assigned before the text is checked, so a malformed text leaves `to` false.
    to = node.value == "1" || node.value == "true";
    return to || node.value == "0" || node.value == "false" || in.Fail(node, "neither true nor false");
}
bool Read(int& to, const Node& node, Loading& in) { return ParseNumber(to, node.value) || in.Fail(node, "not a whole number"); }
bool Read(std::int64_t& to, const Node& node, Loading& in) { return ParseNumber(to, node.value) || in.Fail(node, "not a whole number"); }
bool Read(float& to, const Node& node, Loading& in) { return ParseNumber(to, node.value) || in.Fail(node, "not a number"); }
bool Read(double& to, const Node& node, Loading& in) { return ParseNumber(to, node.value) || in.Fail(node, "not a number"); }
bool Read(std::string& to, const Node& node, Loading&) {
    to = node.value;
    return true;
}

// Writes through the address of x, so x and y must lie next to each other as plain floats. The
// readers of Vec3 and Vec4 rely on the same layout.
bool Read(Vec2& to, const Node& node, Loading& in) { return ParseNumbers(&to.x, 2, node.value) == 2 || in.Fail(node, "not two numbers"); }
bool Read(Vec3& to, const Node& node, Loading& in) {
    // Two numbers leave z as it was before the call, so the caller's initial value decides what a
    // missing z means.
    int count = ParseNumbers(&to.x, 3, node.value);
    return count == 2 || count == 3 || in.Fail(node, "not two or three numbers");
}
bool Read(Vec4& to, const Node& node, Loading& in) { return ParseNumbers(&to.x, 4, node.value) == 4 || in.Fail(node, "not four numbers"); }
bool Read(Quat& to, const Node& node, Loading& in) {
    // The angles go into a local first, so a malformed text leaves `to` untouched. The inner
    // Read() has then reported the problem already.
    Vec3 angles{0};
    if (!Read(angles, node, in)) return false;
    to = FromEuler(angles);
    return true;
}

bool Read(Colour& to, const Node& node, Loading& in) {
    std::optional<Colour> colour = Colour::Parse(node.value);
    if (!colour) return in.Fail(node, "not a colour: RRGGBB or RRGGBBAA");
    to = *colour;
    return true;
}

// `names` serves both the lookup and the message, which shows the reader of the log what would
// have been accepted.
bool ReadEnum(int& to, const Node& node, Loading& in, const char* names) {
    const std::optional<int> member = EnumValue(names, node.value);
    if (!member) return in.Fail(node, std::string("none of ") + names);
    to = *member;
    return true;
}

// ---- records

bool ReadRecord(void* to, const ClassInfo& info, const Node& node, Loading& in) {
    // One bad field does not end the loop: the remaining ones are still read, so that one run
    // reports all mistakes of the record.
    bool ok = true;
    for (const Node& item : node) {
        if (item.kind != Node::Kind::Field) continue;
        // The lookup by name happens once per node, and later copies reuse the pointer. It belongs
        // to the class of the first call, so a node must be read with that same class again. An
        // unknown name stays null and is looked up anew.
        if (!item.known) item.known = info.FindField(item.name);
        auto* field = static_cast<const FieldInfo*>(item.known);
        if (field) {
            // The offset counts from the start of the record, so `to` must point to an object of
            // the class that `info` describes. `&=` runs the reader even if an earlier field has
            // failed, which `&&` would not.
            ok &= field->read(static_cast<char*>(to) + field->offset, item, in);
        } else {
            ok = in.Fail(item, std::string("no such field in the DESCRIBE of ") + info.name);
        }
    }
    return ok;
}

const ClassInfo* ReadRecordClass(const Node& node, Loading& in, const ClassInfo& base) {
    // A node without a value means the base class itself; otherwise the value names the class.
    const ClassInfo* info = node.value.empty() ? &base : FindClass(node.value);
    // The base class has to pass this test too: if it has no makeRecord, a node without a value is
    // reported.
    if (info && info->makeRecord && IsKindOf(*info, base)) return info;
    in.Fail(node, std::string("no class of ") + base.name);
    return nullptr;
}

// ---- references

/// Searches the children first, then everything below them, because a template does not show how deep in a piece an object lies.
static SceneObject* FindBelow(SceneObject& object, std::string_view path) {
    if (SceneObject* found = object.Child(path)) return found;
    // Goes down branch by branch, so a match deep in the first child wins over a direct child of
    // the second.
    for (SceneObject& child : object.Children()) {
        if (SceneObject* found = FindBelow(child, path)) return found;
    }
    return nullptr;
}

/// Finds an object by its path, searching from the object that refers to it outwards, so that the nearest one wins. "." is that object.
static SceneObject* FindPart(std::string_view path, Loading& in) {
    if (path == ".") return in.here;
    // Each step outwards compares the object's own name before it searches below it, so a part can
    // refer to its ancestors by name. The branch it came from is searched again, which finds
    // nothing new.
    for (SceneObject* from = in.here; from; from = from->Parent()) {
        if (from->name == path) return from;
        if (SceneObject* found = FindBelow(*from, path)) return found;
    }
    return nullptr;
}

SceneObject* ReadObject(const Node& node, Loading& in) {
    // An empty value is a valid reference to nothing and is not reported. Callers that get null
    // need not report it either: it was empty or Fail() has been called.
    if (node.value.empty()) return nullptr;
    SceneObject* found = FindPart(node.value, in);
    if (!found) in.Fail(node, "no such part");
    return found;
}

Component* ReadComponent(const Node& node, Loading& in, const std::type_info& type) {
    SceneObject* object = ReadObject(node, in);
    if (!object) return nullptr;
    // Null if the type is not a described class. Then no component matches, and the message falls
    // back to the name from the type_info.
    const ClassInfo* wanted = FindClass(type);
    for (Component& component : object->Components()) {
        // The first match in the object's order wins, and a derived class satisfies a reference to
        // its base.
        if (wanted && IsKindOf(component.Class(), *wanted)) return &component;
    }
    in.Fail(node, std::string("that part has no ") + (wanted ? wanted->name : type.name()));
    return nullptr;
}

Asset* ReadAsset(const Node& node, Loading& in, const std::type_info& type) {
    if (node.value.empty()) return nullptr;
    Asset* asset = Resources::Load(node.value, type);
    if (!asset) in.Fail(node, "no such resource");
    return asset;
}

// ---- callbacks: "Class.Operation" on the object or the nearest parent with such a component, or "Path:Class.Operation"

static Component* FindByClassName(SceneObject& object, const ClassInfo& wanted) {
    for (Component& component : object.Components()) {
        if (IsKindOf(component.Class(), wanted)) return &component;
    }
    return nullptr;
}

const OperationInfo* ReadOperation(const Node& node, Loading& in, const std::type_info& signature, Object*& target) {
    std::string_view text = node.value;
    // No text means no callback. `target` is not touched in this case.
    if (text.empty()) return nullptr;
    SceneObject* from = in.here;
    std::size_t colon = text.find(':');
    if (colon != text.npos) {
        // For "Door:Lift.Open" this finds Door and leaves "Lift.Open", which the dot splits into
        // class and operation. An unknown path gives null, so the loop below does not run and the
        // missing component is reported.
        from = FindPart(text.substr(0, colon), in);
        text.remove_prefix(colon + 1);
    }
    std::size_t dot = text.find('.');
    const ClassInfo* info = FindClass(text.substr(0, dot));
    Component* component = nullptr;
    while (info && from && !component) {
        component = FindByClassName(*from, *info);
        // With a path, that one object is asked and the search ends; without one, it climbs to the
        // parent until a component fits.
        from = colon == text.npos ? from->Parent() : nullptr;
    }
    // Asks the class of the component that was found, which may be derived from the one in the
    // text. Without a dot the whole text is taken as the class and no operation is found.
    const OperationInfo* operation = component && dot != text.npos ? component->Class().FindOperation(text.substr(dot + 1)) : nullptr;
    target = component;
    if (!component) {
        // `operation` is null as well here, so the return at the end reports the failure to the
        // caller.
        in.Fail(node, "no part with such a component");
    } else if (!operation || *operation->signature != signature) {
        // The signature must be exactly the one the caller expects, because no arguments are
        // converted.
        in.Fail(node, operation ? "that operation takes other arguments"
                                : std::string("no such operation in the DESCRIBE of ") + component->Class().name);
        return nullptr;
    }
    return operation;
}

}  // namespace engine
