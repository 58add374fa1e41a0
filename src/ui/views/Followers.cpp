/*
 * Small components that adjust their object to something else in the scene: a camera, a fixed
 * heading, a named object or a widget's draw order. Apart from the one-time look, they work in
 * LateUpdate.
 */
#include "ui/views/Followers.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Widget.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(LookAtCamera) { FIELDS(lookAtCamera, lookOnlyOnAwake); }
DESCRIBE(QuadLookAtCamera) {}
DESCRIBE(LockRotationY) { FIELDS(y); }
DESCRIBE(ObjFollower) { FIELDS(objFollowName, isRotating); }
DESCRIBE(RenderQueueModifier) { FIELDS(m_target, m_type); }

// ---- facing a camera

void LookAtCamera::Start() {
    if (!lookAtCamera) lookAtCamera = engine::Camera::Main();
    if (lookOnlyOnAwake) Look();
}
void LookAtCamera::LateUpdate() {
    if (!lookOnlyOnAwake) Look();
}
void LookAtCamera::Look() {
    if (lookAtCamera) Owner().LookAt(lookAtCamera->Owner().Position());
}

void QuadLookAtCamera::Start() {
    LookAtCamera::Start();
    // Mirrors the quad along its depth, so that its visible side is turned to the camera.
    Owner().SetLocalScale(Owner().LocalScale() * Vec3(1, 1, -1));
}

// ---- following

void LockRotationY::LateUpdate() {
    const Vec3 now = Owner().Euler();
    Owner().SetEuler({now.x, y, now.z});
}

void ObjFollower::LateUpdate() {
    // Searches by name in each frame until the object is found, then keeps the reference.
    if (!target) target = engine::world.Find(objFollowName);
    if (!target) return;
    Owner().SetPosition(target->Position());
    // Takes over the heading alone; pitch and roll become 0.
    if (isRotating) Owner().SetEuler({0, target->Euler().y, 0});
}

// ---- draw order between widgets

RenderQueueModifier::~RenderQueueModifier() = default;

void RenderQueueModifier::Start() {
    // Collected once, so models added below the object later keep their own order.
    for (engine::MeshRenderer* renderer : Owner().GetAllBelow<engine::MeshRenderer>(true)) _materials.push_back(renderer->OwnMaterial());
}

void RenderQueueModifier::LateUpdate() {
    if (!m_target || m_target->DrawOrder() < 0) return;
    // For a widget with order 12, the models get 13 in front or 11 behind.
    const int queue = m_target->DrawOrder() + (m_type == RenderType::FRONT ? 1 : -1);
    // Stores the new value and compares the old one, so the materials are written only after a
    // change.
    if (queue == std::exchange(_lastQueue, queue)) return;
    for (const auto& material : _materials) material->order = queue;
}

}  // namespace pimlo
