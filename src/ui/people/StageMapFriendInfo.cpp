/*
 * Binds a player's picture to an object in the 3D world and moves it each frame to where that
 * object appears on the screen. Init() supplies the player, the object and the camera; until then
 * LateUpdate() does nothing.
 */
#include "ui/people/StageMapFriendInfo.h"
#include <utility>
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(StageMapFriendInfo) {
    FIELDS(btn);
    OPERATIONS(OnClick_Btn);
}

void StageMapFriendInfo::Awake() {
    if (btn) btn->onClick.Set({this, &StageMapFriendInfo::OnClick_Btn});
}

void StageMapFriendInfo::Init(engine::SceneObject* parent, std::shared_ptr<DUser> user, engine::SceneObject& place,
                              engine::Camera& camera) {
    friendInfo = std::move(user);
    target = &place;
    targetCam = &camera;
    if (parent) Owner().SetParent(parent, engine::Placing::Reset);
    // The player is dereferenced here, so `user` must not be null if there is a picture below this
    // object.
    if (auto* picture = Owner().GetBelow<ProfilePictureSetter>(true)) picture->Set(*friendInfo);
}

void StageMapFriendInfo::OnClick_Btn() {
    if (auto* panel = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) panel->Init(friendInfo);
}

void StageMapFriendInfo::LateUpdate() {
    const engine::Camera* flat = target && targetCam ? engine::Camera::ForUi() : nullptr;
    if (!flat) return;
    const engine::Vec2 onScreen(targetCam->WorldToScreen(target->Position()));
    // Skips the move while the target stands still on the screen. The huge initial value lets the
    // first frame through.
    if (onScreen == targetScreenPos) return;
    targetScreenPos = onScreen;
    // Only x and y follow the target; the picture keeps its own depth.
    Owner().SetPosition(Vec3(engine::Vec2(flat->ScreenToWorld(Vec3(onScreen, 0))), Owner().Position().z));
}

}  // namespace pimlo
