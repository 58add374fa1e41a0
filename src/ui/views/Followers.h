#pragma once
#include <memory>
#include <string>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Material;
class Widget;
}  // namespace engine

namespace pimlo {

/// Turns its object towards a camera, every frame or only once.
class LookAtCamera : public engine::Component {
protected:
    struct Description;

public:
    void Look();

protected:
    void Start() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Camera> lookAtCamera;  // null: the main camera
    bool lookOnlyOnAwake = false;
};

/// The same for quads, whose visible side faces backwards.
class QuadLookAtCamera : public LookAtCamera {
    struct Description;

protected:
    void Start() override;
};

/// Keeps a fixed heading, however its parent turns.
class LockRotationY : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;

private:
    float y = 0;  // degrees
};

/// Follows the object with a given name, as soon as it exists.
class ObjFollower : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;

private:
    std::string objFollowName;
    bool isRotating = true;  // also copies its heading
    engine::Ref<engine::SceneObject> target;
};

/// Draws the models below its object directly in front of a widget, or directly behind it.
class RenderQueueModifier : public engine::Component {
    struct Description;

public:
    NAMED_ENUM_IN_CLASS(RenderType, FRONT, BACK)
    ~RenderQueueModifier() override;

protected:
    void Start() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Widget> m_target;
    RenderType m_type = RenderType::FRONT;
    std::vector<std::unique_ptr<engine::Material>> _materials;  // the models' own copies, so that others keep their order
    int _lastQueue = -1;
};

}  // namespace pimlo
