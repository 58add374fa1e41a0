#pragma once
#include <limits>
#include <memory>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Camera;
}  // namespace engine

namespace pimlo {

struct DUser;

/// Picture of a player above an object in the lobby's 3D world, which it follows on the screen. Opens the player's card when tapped.
class StageMapFriendInfo : public engine::Component {
    struct Description;

public:
    /// parent: new parent of this object, or null to leave it where it is.
    void Init(engine::SceneObject* parent, std::shared_ptr<DUser> friendInfo, engine::SceneObject& target, engine::Camera& targetCam);
    void OnClick_Btn();

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Button> btn;
    engine::Ref<engine::SceneObject> target;
    engine::Ref<engine::Camera> targetCam;
    engine::Vec2 targetScreenPos{std::numeric_limits<float>::max()};
    std::shared_ptr<DUser> friendInfo;
};

}  // namespace pimlo
