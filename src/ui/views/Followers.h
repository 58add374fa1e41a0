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

/// Keeps its object facing a camera, or turns it there once.
class LookAtCamera : public engine::Component {
protected:
    struct Description;

public:
    void Look();

protected:
    void Start() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Camera> lookAtCamera;  // none: the main one
    bool lookOnlyOnAwake = false;
};

/// The same for a flat picture, whose front looks backwards.
class QuadLookAtCamera : public LookAtCamera {
    struct Description;

protected:
    void Start() override;
};

/// Keeps its heading, whatever carries it.
class LockRotationY : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;

private:
    float y = 0;  // degrees
};

/// Goes where an object of that name goes, as soon as there is one.
class ObjFollower : public engine::Component {
    struct Description;

protected:
    void LateUpdate() override;

private:
    std::string objFollowName;
    bool isRotating = true;  // takes its heading, too
    engine::Ref<engine::SceneObject> target;
};

/// Draws the models below it right in front of a widget, or right behind it.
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
    std::vector<std::unique_ptr<engine::Material>> _materials;  // of the models, and theirs alone
    int _lastQueue = -1;
};

}  // namespace pimlo
