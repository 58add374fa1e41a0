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

/// An object tree as text describes it. Every copy has its own records, and references that point into the copy.
class Template : public Asset {
public:
    explicit Template(std::vector<Node> nodes);

    /// Placed as the text says, below the parent.
    SceneObject& Instantiate(SceneObject* parent = nullptr) const;
    /// Placed in the world.
    SceneObject& Instantiate(Vec3 position, Quat rotation = noRotation, SceneObject* parent = nullptr) const;
    /// How a scene begins: each child stands by itself.
    void InstantiateScene() const;

    struct AssetName {
        std::string_view path;
        const std::type_info* type;
    };
    /// What its components refer to: textures, sounds, other templates.
    std::vector<AssetName> Assets() const;

    /// Finds unknown classes, fields and operations and broken references, all of them at once.
    void Check(Problems& problems) const;
    /// The same for all templates and records that there are.
    static void CheckAll(Problems& problems);

    /// Without a word in the log where there is none.
    static bool Exists(std::string_view path);
    /// The paths of all templates and records.
    static std::vector<std::string> Paths();
    /// Adds those of a text in the form of the files below content/; for tests.
    static void AddText(std::string_view text, Problems& problems);
    /// Takes back all that were added so, once no object made from them is left.
    static void DropTexts();

private:
    std::unique_ptr<SceneObject> Build(Problems& problems) const;
    std::unique_ptr<SceneObject> BuildAndTell() const;

    std::vector<Node> nodes;
    mutable bool hasTold = false;  // what is wrong with it
};

}  // namespace engine
