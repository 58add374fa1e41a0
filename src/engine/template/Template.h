#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"
#include "engine/template/Node.h"
#include "engine/template/Resources.h"

namespace engine {

class SceneObject;
struct Loading;

/// An object tree as text describes it. Every copy has its own records, and references that point into the copy.
class Template : public Asset {
public:
    /// Placed as the text says, below the parent.
    SceneObject& Instantiate(SceneObject* parent = nullptr) const;
    /// Placed in the world.
    SceneObject& Instantiate(Vec3 position, Quat rotation = noRotation, SceneObject* parent = nullptr) const;
    /// The children alone, as roots: how a scene begins.
    void InstantiateChildren() const;

    /// Finds unknown classes, fields, operations and broken references, all of them at once.
    void Check(Problems& problems) const;

    /// For tests and tools: templates from a text, as files below content/ hold them.
    static void LoadText(std::string_view text, Problems& problems);

    const Node& Root() const { return nodes.front(); }

private:
    std::vector<Node> nodes;
};

}  // namespace engine
