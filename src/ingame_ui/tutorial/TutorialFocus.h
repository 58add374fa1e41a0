#pragma once
#include <string>
#include "core/events/Payloads.h"
#include "engine/draw/Camera.h"
#include "engine/math/Math.h"
#include "engine/scene/World.h"

namespace pimlo {

NAMED_ENUM(TutorialFocusType, None = -1, InGame, Count);

/// A lesson's mark for something that stands in the 3D world. Whoever knows the places hears when it comes and goes.
class TutorialFocus : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    engine::Ref<engine::SceneObject> focusMark;
    TutorialFocusType focusType = TutorialFocusType::None;
};

/// Stays on another object, which it finds by its tag.
class Tutorial2DFocus : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void Update() override;

private:
    std::string targetTag;
    engine::Ref<engine::SceneObject> target;
};

/// Keeps the marks of a scene's lessons over what they mean. The scene's own class knows the places; it registers for
/// ENABLE_TUTORIAL_FOCUS and DISABLE_TUTORIAL_FOCUS.
template <class T>
class TutorialFocusPosControlBase : public engine::Component {
public:
    static T& Create() {
        instance = &engine::world.Create(engine::ClassOf<T>()->name).template Add<T>();
        return *instance;
    }
    static inline engine::Ref<T> instance;

protected:
    void Start() override {  // when the whole scene is there
        gameCam = engine::Camera::Main();
        uiCam = engine::Camera::ForUi();
    }
    void SetPos(engine::SceneObject& mark, const engine::Camera& camera, engine::Vec3 there, engine::Vec3 offset = engine::Vec3(0)) {
        const engine::Vec3 at = camera.WorldToViewport(there);
        mark.SetPosition(uiCam->ViewportToWorld({at.x, at.y, 0}));
        const engine::Vec3 local = mark.LocalPosition() + offset;
        mark.SetLocalPosition({local.x, local.y, 0});
    }

    engine::Ref<engine::Camera> gameCam, uiCam;
};

}  // namespace pimlo
