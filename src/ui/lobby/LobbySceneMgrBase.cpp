#include "ui/lobby/LobbySceneMgrBase.h"
#include <utility>
#include "engine/draw/Camera.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/objects/ObjectButton.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec2;

DESCRIBE(LobbySceneMgrBase) {}
DESCRIBE(LobbyPartMgr) {}

// ---- models

void LobbySceneMgrBase::SetSceneModel(SceneObject& parent) {
    sceneModelList.clear();
    for (SceneObject& model : parent.Children()) sceneModelList.push_back(&model);
    if (isHidden) HideAllModel();
}

void LobbySceneMgrBase::ShowModel(bool) {
    isHidden = false;
    for (auto& model : sceneModelList) {
        if (model) model->SetActive(true);
    }
}

void LobbySceneMgrBase::HideAllModel() {
    isHidden = true;
    for (auto& model : sceneModelList) {
        if (model) model->SetActive(false);
    }
}

// ---- position

SceneObject* LobbyPartMgr::GetCenter() const { return Owner().Parent()->Child("Center"); }
void LobbyPartMgr::InitCenter() { GetCenter()->LookAt(engine::Vec3(0)); }

// ---- details

static void AddDetailsBelow(SceneObject& object, std::vector<engine::Ref<SceneObject>>& to) {
    for (SceneObject& child : object.Children()) child.name == "Details" ? to.push_back(&child) : AddDetailsBelow(child, to);
}

void LobbyPartMgr::GatherDetails() {
    details.clear();
    AddDetailsBelow(Owner(), details);
    for (auto& detail : details) detail->SetActive(isNear);
}

void LobbyPartMgr::AddDetail(SceneObject& object) {
    details.push_back(&object);
    object.SetActive(isNear);
}

void LobbyPartMgr::ShowDetails(bool nowNear) {
    if (std::exchange(isNear, nowNear) == nowNear) return;
    for (auto& detail : details) {
        if (detail) detail->SetActive(isNear);
    }
    SetCurrent(isCurrent);
}

/// The part's UI is only visible from near, since its signs follow the 3D objects and would slide over other parts during a drag.
void LobbyPartMgr::SetCurrent(bool current) {
    isCurrent = current;
    if (uiRoot) uiRoot->SetActive(isCurrent && isNear);
}

// ---- 3D buttons

/// Returns the part's button at a screen position, or null. Other parts can be seen behind it, but their buttons do not count.
static ObjectButton* ButtonAt(const engine::Ref<engine::Camera>& cam, Vec2 screenPos, const SceneObject& part) {
    ObjectButton* button = cam ? ObjectButton::At(*cam, screenPos) : nullptr;
    return button && button->Owner().IsBelow(part) ? button : nullptr;
}

/// Releases the pressed button even if the finger has left it, or another finger presses the next one.
void LobbyPartMgr::OnPress(Vec2 screenPos, bool isDown) {
    if (pressed) pressed->OnPress(false);
    pressed = isDown ? ButtonAt(cam, screenPos, Owner()) : nullptr;
    if (pressed) pressed->OnPress(true);
}

void LobbyPartMgr::OnClick(Vec2 screenPos) {
    if (ObjectButton* button = ButtonAt(cam, screenPos, Owner())) button->OnClick();
}

void LobbyPartMgr::AddObjectBtn(SceneObject* object, ObjectButton* button, std::string_view btn2DPath, Vec2 offset, Action onClick) {
    objectButtons.push_back(button);
    SceneObject* sign = btn2DPath.empty() ? nullptr : uiRoot->Child(btn2DPath);
    if (button) return button->Init(sign ? sign->Get<engine::Button>() : nullptr, offset, *cam, std::move(onClick));
    if (sign) sign->SetActive(false);
    if (SceneObject* news = object ? object->Child("Show_New") : nullptr) news->SetActive(false);
}

void LobbyPartMgr::SetObjectButtons(bool enabled) {
    for (auto& button : objectButtons) {
        if (button) button->SetActive(enabled);
    }
}

}  // namespace pimlo
