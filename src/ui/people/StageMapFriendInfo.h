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

/// Somebody's face over their place in the lobby's world. It follows that place over the screen, and opens the player's card.
class StageMapFriendInfo : public engine::Component {
    struct Description;

public:
    /// Without a parent it stays where the scene has it.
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
