#pragma once
#include <string>
#include "core/events/Payloads.h"
#include "engine/draw/Camera.h"
#include "engine/math/Math.h"
#include "engine/scene/World.h"

namespace pimlo {

NAMED_ENUM(TutorialFocusType, None = -1, InGame, Count);

/// Tutorial mark for something in the 3D world. Reports when it appears and disappears; a TutorialFocusPosControlBase places it.
class TutorialFocus : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    engine::Ref<engine::SceneObject> focusMark;
    TutorialFocusType focusType = TutorialFocusType::None;
};

/// Follows another object, which it finds by its tag.
class Tutorial2DFocus : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void Update() override;

private:
    std::string targetTag;
    engine::Ref<engine::SceneObject> target;
};

/// Base of the classes that keep a scene's tutorial marks above positions in the 3D world. The subclass knows the positions, and listens to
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
    void Start() override {  // not in Awake(): the cameras have to exist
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
