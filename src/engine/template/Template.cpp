#include "engine/template/Template.h"
#include "engine/scene/World.h"

namespace engine {

SceneObject& Template::Instantiate(SceneObject* parent) const { return world.Create("", parent); }
SceneObject& Template::Instantiate(Vec3 position, Quat rotation, SceneObject* parent) const {
    SceneObject& object = Instantiate(parent);
    object.Place(position, rotation);
    return object;
}
void Template::InstantiateChildren() const {}
void Template::Check(Problems&) const {}

}  // namespace engine
