/*
 * Takes pictures of models with a camera made for the purpose. TakeTemplate() builds a temporary
 * stage and hands it to Take(), which measures what is there, lets Aim() place the camera, draws
 * once and reads the pixels back. Both remove what they created before they return.
 */
#include "engine/draw/Photo.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/RenderTarget.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

namespace engine {

Bounds BoundsBelow(SceneObject& object) {
    Bounds box{Vec3(1e9f), Vec3(-1e9f)};
    for (MeshRenderer* renderer : object.GetAllBelow<MeshRenderer>()) box.Add(renderer->WorldBounds());
    // Without any renderer the box is still inside out, and a point at the object takes its place.
    return box.low.x > box.high.x ? Bounds{object.Position(), object.Position()} : box;
}

void Photo::Aim(Camera& camera, const Bounds& box) const {
    // A narrow lens from afar shows models as one remembers them: hardly any perspective.
    camera.fieldOfView = 20;
    Quat turn = FromEuler({pitch, yaw, 0});
    Vec3 right = turn * right3, up = turn * up3, half = box.Size() * 0.5f;
    // Half the extent of the box along a direction.
    auto reach = [&](Vec3 axis) { return glm::dot(glm::abs(axis), half); };
    // The width is divided by the aspect to compare it with the height; the minimum keeps the
    // distance above zero for an empty box.
    float aspect = float(width) / float(height), size = std::max({reach(up), reach(right) / aspect, 0.05f});
    // Backs off until the box fits, measured from its front face. A cube with half size 1, seen
    // straight on in a square picture, gives 1 / tan(10°) + 1 = 6.67.
    float distance = size / std::tan(ToRadians(camera.fieldOfView / 2)) + reach(turn * forward3);
    camera.near = std::max(0.05f, distance - glm::length(half) * 1.5f - 1), camera.far = distance + glm::length(half) * 1.5f + 1;
    camera.Owner().Place(box.Centre() - turn * forward3 * distance, turn);
}

Picture Photo::Take(SceneObject& model) const {
    SceneObject& stand = world.Create("Photographer");
    RenderTarget target{float(width), float(height)};
    Camera& camera = stand.Add<Camera>();
    camera.SetEnabled(false);  // it draws this one picture only
    camera.target = &target;
    Aim(camera, BoundsBelow(model));
    camera.Render();
    // Goes while `target` still exists, since the camera points to that local object.
    world.DestroyNow(stand);
    return target.Read();
}

Picture Photo::TakeTemplate(const std::string& path) const {
    const Template* wanted = Resources::Load<Template>(path);
    if (!wanted) return Picture(width, height);
    SceneObject& stage = world.Create("Stage");
    SceneObject& model = wanted->Instantiate(&stage);
    // Measured before the plinth joins the stage, because the plinth's size and height follow from
    // the model alone. Take() then measures both together.
    Bounds box = BoundsBelow(model);
    if (const Template* plinth = Resources::Load<Template>("models/Plinth")) {
        // Reaches from the origin to the farthest side, plus a fifth: x from -0.5 to 1 gives 1.2.
        float radius = std::max({-box.low.x, box.high.x, -box.low.z, box.high.z, 0.3f}) * 1.2f;
        SceneObject& foot = plinth->Instantiate({0, std::min(box.low.y - 0.08f, 0.0f), 0}, noRotation, &stage);
        foot.SetLocalScale({radius, 1, radius});
    }
    Picture picture = Take(stage);
    world.DestroyNow(stage);
    return picture;
}

Picture Photo::Sheet(const std::vector<Picture>& pictures, int columns) {
    if (pictures.empty()) return {};
    // Rounds up, so 7 pictures in 3 columns need (7 + 2) / 3 = 3 rows. `columns` must be at least
    // 1, and the first picture sets the size of all cells.
    int width = pictures[0].width, height = pictures[0].height, rows = (int(pictures.size()) + columns - 1) / columns;
    Picture sheet(width * columns, height * rows);
    // The first row gets the largest y: of those 7, picture 0 goes to 2 * height and picture 6 to
    // 0.
    for (int i = 0; i < int(pictures.size()); ++i)
        sheet.Paste(pictures[std::size_t(i)], i % columns * width, (rows - 1 - i / columns) * height);
    return sheet;
}

}  // namespace engine
