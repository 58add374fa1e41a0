/*
 * Fits a camera around the bounds of a model and joins pictures into a sheet. A caller passes the
 * box from BoundsBelow() to Aim(), which derives distance, clipping planes and placement from it.
 */
#include "engine/draw/pictures/Photo.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Bounds BoundsBelow(SceneObject& object) {
    // Begins inside out so that real bounds replace it. With no renderers it stays so, and the
    // object's position serves as a box without size.
    Bounds box{Vec3(1e9f), Vec3(-1e9f)};
    for (MeshRenderer* renderer : object.GetAllBelow<MeshRenderer>()) box.Add(renderer->WorldBounds());
    return box.low.x > box.high.x ? Bounds{object.Position(), object.Position()} : box;
}

void Photo::Aim(Camera& camera, const Bounds& box) const {
    // A narrow field of view from far away gives hardly any perspective, which suits pictures of models.
    camera.fieldOfView = 20;
    Quat turn = FromEuler({pitch, yaw, 0});
    Vec3 right = turn * right3, up = turn * up3, half = box.Size() * 0.5f;
    // Half the box's extent along a turned axis: half sizes 1, 2, 3 give 2 along y.
    auto reach = [&](Vec3 axis) { return glm::dot(glm::abs(axis), half); };
    float aspect = float(width) / float(height), size = std::max({reach(up), reach(right) / aspect, 0.05f});
    // The last term moves the camera back by half the depth, so that the box's near side fits too.
    float distance = size / std::tan(ToRadians(camera.fieldOfView / 2)) + reach(turn * forward3);
    camera.near = std::max(0.05f, distance - glm::length(half) * 1.5f - 1), camera.far = distance + glm::length(half) * 1.5f + 1;
    camera.Owner().Place(box.Centre() - turn * forward3 * distance, turn);
}

Picture Photo::Sheet(const std::vector<Picture>& pictures, int columns) {
    if (pictures.empty()) return {};
    int width = pictures[0].width, height = pictures[0].height, rows = (int(pictures.size()) + columns - 1) / columns;
    Picture sheet(width * columns, height * rows);
    // Row 0 is the bottom, so the first pictures go highest: of 5 in 3 columns, number 0 lands at
    // y = height and number 4 at x = width, y = 0.
    for (int i = 0; i < int(pictures.size()); ++i)
        sheet.Paste(pictures[std::size_t(i)], i % columns * width, (rows - 1 - i / columns) * height);
    return sheet;
}

}  // namespace engine
