#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"
#include "engine/template/Node.h"
#include "engine/template/Problems.h"
#include "engine/template/Resources.h"

namespace engine {

class SceneObject;

/// An object tree described by text. Each copy has its own records, and references that point into that copy.
class Template : public Asset {
public:
    explicit Template(std::vector<Node> nodes);

    /// Creates a copy below `parent`, placed as the text says.
    SceneObject& Instantiate(SceneObject* parent = nullptr) const;
    /// Creates a copy at the given place in the world.
    SceneObject& Instantiate(Vec3 position, Quat rotation = noRotation, SceneObject* parent = nullptr) const;
    /// Creates the objects of a scene: each child becomes a root object.
    void InstantiateScene() const;

    struct AssetName {
        std::string_view path;
        const std::type_info* type;
    };
    /// The assets that its components refer to: textures, sounds, other templates.
    std::vector<AssetName> Assets() const;

    /// Reports all unknown classes, fields and operations and all broken references.
    void Check(Problems& problems) const;
    /// Checks all templates and records.
    static void CheckAll(Problems& problems);

    /// Unlike Load(), does not log a missing template.
    static bool Exists(std::string_view path);
    /// The paths of all templates and records.
    static std::vector<std::string> Paths();
    /// True for a record such as "Car = CarSetting speed=5", which makes an asset, not a scene object.
    static bool IsRecord(std::string_view path);
    /// Adds the templates and records of a text that is written like the files in content/. For tests.
    static void AddText(std::string_view text, Problems& problems);
    /// Removes everything that AddText() has added. No object made from it may be left.
    static void DropTexts();

private:
    std::unique_ptr<SceneObject> Build(Problems& problems) const;
    std::unique_ptr<SceneObject> BuildAndTell() const;

    std::vector<Node> nodes;
    mutable bool hasTold = false;  // its problems have been logged
};

}  // namespace engine
