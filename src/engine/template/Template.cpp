/*
 * Turns the nodes of templates and records into scene objects and assets. Nodes come from a list
 * of packages in which the first one that has a path wins, and the kind of the first node decides
 * between a template and a record. A copy is built in two passes over the same nodes: Make()
 * creates objects and components, then Fill() reads their fields, pairing nodes and objects by
 * order alone. Both passes must therefore skip the same nodes. Problems are collected on the way
 * and do not stop a copy; instantiating logs them, while checking hands them to the caller.
 */
#include "engine/template/Template.h"
#include <algorithm>
#include <deque>
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/Layers.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/text/Compiler.h"
#include "engine/template/text/Package.h"

namespace engine {

using language::Package;

// ---- where templates come from

/// Number of packages added by AddText(). They come first in Packages(), so that tests can replace shipped templates.
static std::size_t addedPackages = 0;
// The shipped package is opened at the first call that knows the shipped folder; until then each
// call tries again. It goes to the back, so packages added earlier stay in front of it. A deque
// does not move its elements when it grows at either end.
static std::deque<Package>& Packages() {
    static std::deque<Package> packages;
    static bool isOpen = false;
    if (isOpen || Files::ShippedFolder().empty()) return packages;
    // Set before the package is mapped, so that a failure is logged once and not at each lookup.
    isOpen = true;
    const std::string_view bytes = Files::MapShipped("templates");
    if (bytes.empty() || !packages.emplace_back().Use(bytes)) Log::Error("no templates: is the content built?");
    return packages;
}

// Packages are not merged: the first one that has the path supplies all nodes. An empty result
// means that none has it.
static std::vector<Node> ReadNodes(std::string_view path) {
    for (const Package& package : Packages()) {
        if (package.Has(path)) return package.Read(path);
    }
    return {};
}

bool Template::Exists(std::string_view path) {
    return std::ranges::any_of(Packages(), [&](const Package& package) { return package.Has(path); });
}

std::vector<std::string> Template::Paths() {
    std::vector<std::string> all;
    for (const Package& package : Packages()) {
        for (std::string& path : package.Paths()) all.push_back(std::move(path));
    }
    // A path may be in an added package and in the shipped one. Sorting puts equal paths side by
    // side, which std::unique needs to remove them.
    std::sort(all.begin(), all.end());
    all.erase(std::unique(all.begin(), all.end()), all.end());
    return all;
}

bool Template::IsRecord(std::string_view path) {
    const std::vector<Node> nodes = ReadNodes(path);
    // A missing path gives false, just like a template.
    return !nodes.empty() && nodes[0].kind != Node::Kind::Object;
}

void Template::AddText(std::string_view text, Problems& problems) {
    language::Compiler compiler;
    compiler.AddFile("text", text);
    std::vector<language::CompiledTemplate> templates = compiler.Run();
    // Replaces what the caller's list held before. The package is added even if there were
    // problems, with whatever the compiler returned.
    problems = std::move(compiler.problems);
    Packages().emplace_front().Open(Package::Write(templates));
    ++addedPackages;
    // Assets loaded under these paths came from older packages. Forgetting them makes the next
    // Load() find the new text.
    for (const language::CompiledTemplate& one : templates) Resources::Forget(one.path);
}

void Template::DropTexts() {
    for (; addedPackages > 0; --addedPackages) {
        // The paths must be read before the package is removed. Afterwards the next Load() sees
        // the shipped version again, if there is one.
        for (const std::string& path : Packages().front().Paths()) Resources::Forget(path);
        Packages().pop_front();
    }
}

static AssetLoader<Template> loader{[](const std::string& path) -> std::unique_ptr<Asset> {
    std::vector<Node> nodes = ReadNodes(path);
    // Null tells Resources::Load() to go on to other loaders of this type and then to
    // LoadRecord(). This keeps a record from being loaded as a template.
    if (nodes.empty() || nodes[0].kind != Node::Kind::Object) return nullptr;
    return std::make_unique<Template>(std::move(nodes));
}};

/// Creates an asset from a record such as "Car = CarSetting speed=5". It may refer to other assets, but not to scene objects.
static std::unique_ptr<Asset> MakeRecord(const std::vector<Node>& nodes, const ClassInfo* wanted, Problems& problems) {
    // The class is in the value of the first node: CarSetting in "Car = CarSetting speed=5".
    const ClassInfo* info = FindClass(nodes[0].value);
    // `wanted` is null when everything is checked; then any class that can make an asset will do.
    if (!info || !info->makeAsset || (wanted && !IsKindOf(*info, *wanted))) {
        problems.Add(nodes[0], std::string(nodes[0].value) + " is no class of " + (wanted ? wanted->name : "assets"));
        return nullptr;
    }
    // Readers of references need an object to search from. This one has no name and no children,
    // so a reference to "Door" is reported as "no such part".
    SceneObject nobody("");
    Loading loading{problems, nobody, &nobody};
    // One pointer is the asset to own, the other the address from which the offsets of the fields
    // count. They are kept apart because the two addresses may differ.
    ClassInfo::MadeAsset made = info->makeAsset();
    std::unique_ptr<Asset> asset(made.asset);
    // The result is ignored on purpose: the problem is in the list, and the asset is still
    // returned with the fields that could be read.
    ReadRecord(made.record, *info, nodes[0], loading);
    return asset;
}

static void Tell(const Problems& problems) {
    for (const std::string& line : problems.lines) Log::Error("{}", line);
}

std::unique_ptr<Asset> Resources::LoadRecord(const std::string& path, const std::type_info& type) {
    const ClassInfo* wanted = FindClass(type);
    // A type without a class description cannot come from a record, so the packages are not
    // searched for it.
    std::vector<Node> nodes = wanted ? ReadNodes(path) : std::vector<Node>();
    if (nodes.empty() || nodes[0].kind != Node::Kind::Item) return nullptr;
    Problems problems;
    std::unique_ptr<Asset> asset = MakeRecord(nodes, wanted, problems);
    Tell(problems);
    return asset;
}

// ---- the fields on an object's own line

using ReadObjectField = bool (*)(SceneObject&, const Node&, Loading&);

static bool ReadScale(SceneObject& object, const Node& node, Loading& in) {
    Vec3 scale{1};
    // "2" scales all axes by 2. "1,2" is read as a vector and leaves z at the initial 1, so a
    // missing axis is not scaled to zero.
    bool isOne = node.value.find(',') == node.value.npos;
    if (isOne ? !Read(scale.x, node, in) : !Read(scale, node, in)) return false;
    object.SetLocalScale(isOne ? Vec3(scale.x) : scale);
    return true;
}
static bool ReadLayer(SceneObject& object, const Node& node, Loading& in) {
    int layer = Layers::Find(node.value);
    if (layer < 0) return in.Fail(node, "no such layer");
    object.SetLayer(layer);
    return true;
}
// The setter is a template argument, so each instance is a plain function that fits into the
// table. The value is parsed into a local, and a malformed text does not reach the setter.
template <class V, void (SceneObject::*set)(const V&)>
static bool ReadWith(SceneObject& object, const Node& node, Loading& in) {
    V value{};
    if (!Read(value, node, in)) return false;
    (object.*set)(value);
    return true;
}

// Its reader gets the whole object instead of an address in it, so that it can go through the
// setters.
struct ObjectField {
    std::string_view name;
    ReadObjectField read;
};

/// Creates the objects of a template copy and fills them.
class TemplateCopy {
public:
    // Creates the objects and components below the node but reads no fields. Components without a
    // usable class are reported and left out.
    static std::unique_ptr<SceneObject> Make(const Node& node, Problems& problems);
    // Needs the object that Make() created from this same node, still with the same order of
    // children and components.
    static void Fill(SceneObject& object, const Node& node, Loading& in);
    static bool ReadActive(SceneObject& object, const Node& node, Loading& in) { return Read(object.active, node, in); }

private:
    static Component& Hang(std::unique_ptr<Component> made, const ClassInfo& info, SceneObject& object);
    static void ReadObjectLine(SceneObject& object, const Node& node, Loading& in);
};

// These names take precedence: a component field called "at" cannot be reached from the object's
// own line.
static const ObjectField objectFields[] = {
    {"at", &ReadWith<Vec3, &SceneObject::SetLocalPosition>},
    {"turn", &ReadWith<Vec3, &SceneObject::SetLocalEuler>},
    {"scale", &ReadScale},
    {"layer", &ReadLayer},
    {"active", &TemplateCopy::ReadActive},
    {"tag", [](SceneObject& object, const Node& node, Loading&) { return object.tag = node.value, true; }},
};
static const ObjectField* FindObjectField(std::string_view name) {
    for (const ObjectField& field : objectFields) {
        if (field.name == name) return &field;
    }
    return nullptr;
}

// ---- copies

/// Drops the parameters of pieces that are not fields, so that copies need not look at them.
static void KeepFields(const Node& node, std::vector<Node>& kept) {
    // Drops the node with all that lies below it. An unknown name that is not optional is kept, so
    // that ReadObjectLine() can report it.
    if (node.optional && !FindObjectField(node.name) && !FindLineField(node.name)) return;
    // An index, not a reference, because the recursion appends to the vector and may move its
    // elements.
    std::size_t at = kept.size();
    kept.push_back(node);
    for (const Node& item : node) KeepFields(item, kept);
    // The iterator steps by size, so it must count what was kept: a node of size 4 that loses one
    // leaf gets size 3. With the old size, a walk would run into the next sibling.
    kept[at].size = std::uint32_t(kept.size() - at);
}

// `all` must not be empty. The loader and CheckAll() pass nodes whose first one is an object.
Template::Template(std::vector<Node> all) { KeepFields(all[0], nodes); }

// All objects and components are created first. Their fields are read afterwards, so that references find their targets.

Component& TemplateCopy::Hang(std::unique_ptr<Component> made, const ClassInfo& info, SceneObject& object) {
    // Taken before the pointer is moved away. The component itself stays where it is, so the
    // reference remains valid.
    Component& component = *made;
    component.owner = &object;
    component.info = &info;
    // The object holds the union of the hooks of its components.
    object.hooks |= info.hooks;
    object.components.Add(std::move(made));
    return component;
}

std::unique_ptr<SceneObject> TemplateCopy::Make(const Node& node, Problems& problems) {
    auto object = std::make_unique<SceneObject>(std::string(node.name));
    for (const Node& item : node) {
        if (item.kind == Node::Kind::Object) {
            std::unique_ptr<SceneObject> child = Make(item, problems);
            child->parent = object.get();
            object->children.Add(std::move(child));
        } else if (item.kind == Node::Kind::Component) {
            // Kept in the node, so later copies of the template skip the lookup. Fill() relies on
            // it as well to tell which components exist.
            if (!item.known) item.known = FindClass(item.name);
            auto* info = static_cast<const ClassInfo*>(item.known);
            // A class that is described but has no make function is treated like an unknown one.
            std::unique_ptr<Component> made(info && info->make ? info->make() : nullptr);
            if (made) {
                Hang(std::move(made), *info, *object);
            } else {
                problems.Add(item, "there is no component class " + std::string(item.name) + " with a DESCRIBE");
            }
        }
    }
    return object;
}

void TemplateCopy::Fill(SceneObject& object, const Node& node, Loading& in) {
    // The parent's layer is the default, and a layer field on the object's own line overrides it.
    // Children copy it when their turn comes, so that field must come before them in the text.
    if (object.parent) object.layer = object.parent->layer;
    auto components = object.Components();
    auto component = components.begin();
    auto children = object.Children();
    auto child = children.begin();
    for (const Node& item : node) {
        // Set again for each item, because filling a child leaves `here` on an object further
        // down, and references would then be searched from the wrong place.
        in.here = &object;
        if (item.kind == Node::Kind::Field) {
            ReadObjectLine(object, item, in);
        } else if (item.kind == Node::Kind::Object) {
            Fill(*child, item, in);
            ++child;
        } else if (item.known && static_cast<const ClassInfo*>(item.known)->make) {
            // A component node that Make() could not use has no counterpart in the list. Advancing
            // for it would read the fields of all later components into the wrong ones.
            ReadRecord(&*component, (*component).Class(), item, in);
            ++component;
        }
    }
}

void TemplateCopy::ReadObjectLine(SceneObject& object, const Node& node, Loading& in) {
    if (const ObjectField* field = FindObjectField(node.name)) {
        field->read(object, node, in);
        return;
    }
    // Not a field of the object itself, so it may be a component's field that can be written on
    // the object's line.
    const LineField* line = FindLineField(node.name);
    if (!line) {
        in.Fail(node, "an object has no such field");
        return;
    }
    Component* component = nullptr;
    // Make() has created all components by now, so it does not matter whether the component stands
    // before or after this field. The first that is of the class or derived from it gets the
    // value.
    for (Component& other : object.Components()) {
        if (!component && IsKindOf(other.Class(), *line->info)) component = &other;
    }
    // The field alone is enough to give the object the component. Further fields of the same class
    // then find this one.
    if (!component) component = &Hang(std::unique_ptr<Component>(line->info->make()), *line->info, object);
    line->field->read(reinterpret_cast<char*>(component) + line->field->offset, node, in);
}

std::unique_ptr<SceneObject> Template::Build(Problems& problems) const {
    std::unique_ptr<SceneObject> object = TemplateCopy::Make(nodes[0], problems);
    // `here` starts as null; Fill() sets it before it reads a field.
    Loading loading{problems, *object, nullptr};
    TemplateCopy::Fill(*object, nodes[0], loading);
    return object;
}

std::unique_ptr<SceneObject> Template::BuildAndTell() const {
    Problems problems;
    std::unique_ptr<SceneObject> object = Build(problems);
    // A template that is instantiated a hundred times logs its problems once. The flag belongs to
    // the loaded asset, so a template that was forgotten and loaded again reports anew.
    if (!problems.lines.empty() && !hasTold) Tell(problems);
    hasTold |= !problems.lines.empty();
    return object;
}

SceneObject& Template::Instantiate(SceneObject* parent) const { return world.Enter(BuildAndTell(), parent); }

SceneObject& Template::Instantiate(Vec3 position, Quat rotation, SceneObject* parent) const {
    std::unique_ptr<SceneObject> object = BuildAndTell();
    // Set before Place(), because the position is given in the world and what the object stores
    // depends on its parent.
    object->parent = parent;
    object->Place(position, rotation);
    return world.Enter(std::move(object), parent);
}

void Template::InstantiateScene() const {
    // The scene's own object serves as a container. If it has no components it is destroyed at the
    // end, so the children are taken out of it first.
    std::unique_ptr<SceneObject> whole = BuildAndTell();
    std::vector<std::unique_ptr<SceneObject>> roots;
    while (auto child = whole->children.Take([](auto&) { return true; })) roots.push_back(std::move(child));
    // Components on the scene's own line go to an object with the scene's name.
    if (whole->components.Count()) world.Enter(std::move(whole), nullptr);
    for (auto& root : roots) world.Enter(std::move(root), nullptr);
}

std::vector<Template::AssetName> Template::Assets() const {
    std::vector<AssetName> assets;
    // Remembers the class of the latest component, because the nodes are walked as a flat list and
    // a field does not know its component.
    const ClassInfo* info = nullptr;
    for (const Node& node : nodes) {  // in the order of the text: a component's fields follow it
        if (node.kind == Node::Kind::Component) info = FindClass(node.name);
        const FieldInfo* field = info && node.kind == Node::Kind::Field ? info->FindField(node.name) : nullptr;
        // `asset` is null for fields that do not refer to assets.
        if (!field || !field->asset) continue;
        // A list such as "a,b" gives two entries of the same type. The paths are views and not
        // copies.
        EachItem(node, ',', [&](const Node& item) { assets.push_back({item.value, field->asset}); });
    }
    return assets;
}

// Builds a complete copy and drops it without entering it into the world, so checking reports the
// same problems as instantiating.
void Template::Check(Problems& problems) const { Build(problems); }

void Template::CheckAll(Problems& problems) {
    for (const std::string& path : Paths()) {
        std::vector<Node> nodes = ReadNodes(path);
        if (nodes[0].kind == Node::Kind::Object) {
            // Made directly and not through Resources, so nothing is cached or logged.
            Template(std::move(nodes)).Check(problems);
        } else {
            MakeRecord(nodes, nullptr, problems);
        }
    }
    std::sort(problems.lines.begin(), problems.lines.end());
}

}  // namespace engine
