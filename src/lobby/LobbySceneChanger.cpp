/*
 * Turns the camera pivot towards one of four lobby parts and keeps track of the current part.
 * Drags, navigation buttons and outside calls all lead to Rotate(), which sets targetAngle and
 * restarts the routine that eases curAngle towards it. Turning and choosing are separate:
 * RotateToScene() moves the camera, while ChangeScene() activates the managers and sends the
 * event. Init() must come first, because it fills the lists that the other methods index by part.
 */
#include "lobby/LobbySceneChanger.h"
#include <algorithm>
#include <cmath>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/sound/SoundType.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/touch/TouchRouter.h"
#include "lobby/SceneLobby.h"
#include "lobby/parts/LobbyCommonMgr.h"
#include "lobby/parts/LobbyHomeMgr.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "ui/doors/LobbyMapParts.h"

namespace pimlo {

using engine::AngleBetween;
using engine::Frames;
using engine::TouchRouter;
using engine::Vec3;
using engine::world;
using enum PimloEventType;

DESCRIBE(LobbySceneChanger) {}

void LobbySceneChanger::Init(SceneLobby& lobbyScene, LobbySceneType first) {
    // The order must match the values of LobbySceneType, which are used as indices into these
    // lists.
    parts = {lobbyScene.HomeMgr.Get(), lobbyScene.StageMgr.Get(), lobbyScene.CrazyMgr.Get(), lobbyScene.RaceMgr.Get()};
    std::ranges::copy(parts, lobbySceneMgrList.begin());
    lobbySceneMgrList.back() = lobbyScene.CommonMgr.Get();
    camPivot = Owner().Child("CamPivot");
    camTF = camPivot->Child("Cam");
    targetAngle = curAngle = camPivot->LocalEuler().y;
    for (int i = 0; i < PARTS; ++i) {
        const Vec3 centre = parts[i]->GetCenter()->Position();
        // Height is dropped, as the camera turns about the y axis alone. The centre must lie away
        // from that axis, or there is no direction to normalise.
        sceneDirList[i] = -glm::normalize(Vec3(centre.x, 0, centre.z));
    }
    G::ED->AddEventListener(CLICK_LOBBY_NAVIGATION, this, &LobbySceneChanger::OnClick_LobbyNav);
    G::ED->AddEventListener(CLICK_PREV_LOBBY_SCENE, this, &LobbySceneChanger::OnClick_PrevLobbyScene);
    G::ED->AddEventListener(CLICK_NEXT_LOBBY_SCENE, this, &LobbySceneChanger::OnClick_NextLobbyScene);
    G::ED->AddEventListener(END_OPENING_WHOLE_POPUP, this, &LobbySceneChanger::OnEndOpeningWholePopup);
    G::ED->AddEventListener(START_CLOSING_WHOLE_POPUP, this, &LobbySceneChanger::OnStartClosingWholePopup);
    RotateToScene(first, true);
    ChangeScene(first);
}

// ---- angles

bool LobbySceneChanger::IsCamRightOfScene(int part) const { return parts[part]->GetCenter()->ToLocal(camTF->Position()).x > 0; }

float LobbySceneChanger::GetAngleForLookingAtScene(int part) const {
    // AngleBetween() has no sign, so the side of the part on which the camera stands supplies it.
    // The result builds on curAngle and may pass a full turn: from 350 with the part 30 away it is
    // 380 or 320, which avoids a long way round.
    const float away = AngleBetween(camPivot->Forward(), sceneDirList[part]);
    return curAngle + (IsCamRightOfScene(part) ? away : -away);
}

int LobbySceneChanger::Nearest() const {
    const auto away = [this](Vec3 direction) { return AngleBetween(camPivot->Forward(), direction); };
    return int(std::ranges::min_element(sceneDirList, {}, away) - sceneDirList.begin());
}

// ---- rotation

void LobbySceneChanger::RotateToScene(LobbySceneType part, bool immediately) {
    finger = -1;
    Rotate(GetAngleForLookingAtScene(int(part)), immediately);
}

void LobbySceneChanger::Rotate(float angle, bool immediately) {
    // Stops the running turn, so that two routines do not pull at curAngle at once.
    StopRoutine("RotateCam");
    targetAngle = angle;
    StartRoutine(RotateCam(immediately));
}

engine::Routine LobbySceneChanger::RotateCam(bool immediately) {
    constexpr float KEPT_EACH_MILLISECOND = 0.98f, CLOSE_ENOUGH = 0.01f;
    // This makes both angles equal, so the loop below is skipped.
    if (immediately) LookAlong(targetAngle);
    while (curAngle != targetAngle) {
        const float milliseconds = std::round(std::min(world.deltaTime, 1.f) * 1000);
        // The remaining angle shrinks with elapsed time and not with the number of frames: 90
        // degrees are down to about 65 after 16 ms.
        const float rest = (curAngle - targetAngle) * std::pow(KEPT_EACH_MILLISECOND, milliseconds);
        // Shrinking by a factor does not reach the target exactly, so the last hundredth of a
        // degree is skipped to let the loop end.
        LookAlong(std::abs(rest) < CLOSE_ENOUGH ? targetAngle : targetAngle + rest);
        co_await Frames{1};
    }
}

void LobbySceneChanger::LookAlong(float angle) {
    curAngle = angle;
    camPivot->SetEuler({0, angle, 0});
    ShowDetails();
}

/// Hides the small details of parts that the camera does not face: they are too far away to be seen.
void LobbySceneChanger::ShowDetails() {
    constexpr float NEARLY = 62;  // degrees
    for (int i = 0; i < PARTS; ++i) parts[i]->ShowDetails(!isCovered && AngleBetween(camPivot->Forward(), sceneDirList[i]) < NEARLY);
}

// ---- input

void LobbySceneChanger::OnDrag(engine::Vec2 delta) {
    constexpr float DEGREES_ACROSS = 384;  // for a drag across the whole window
    // Adds to targetAngle, since curAngle lags behind and part of a quick drag would be lost. A
    // drag across a quarter of the window adds 96 degrees.
    if (finger == TouchRouter::Finger()) Rotate(targetAngle + DEGREES_ACROSS * delta.x / float(engine::Screen::width), false);
}

void LobbySceneChanger::OnPress(bool isDown) {
    constexpr float STAYS = 20;    // degrees; a drag that ends closer to its part turns back
    constexpr double FLICK = 0.5;  // seconds; only quicker drags play the sound
    if (isDown) {
        // A finger already has the camera, so a second one is ignored.
        if (finger >= 0) return;
        finger = TouchRouter::Finger();
        pressDownTime = world.time;
        curSceneIndex = Nearest();
        for (auto& manager : lobbySceneMgrList) manager->ShowModel(false);
        return;
    }
    if (finger != TouchRouter::Finger()) return;
    int target = curSceneIndex;
    // Measured from the part that was nearest at the press, so one drag moves on by at most one
    // part, however far it turned. At 19 degrees it turns back, at 20 it goes on to the neighbour.
    if (AngleBetween(camPivot->Forward(), sceneDirList[curSceneIndex]) >= STAYS)
        target = IsCamRightOfScene(curSceneIndex) ? GetNextSceneIndex() : GetPrevSceneIndex();
    const auto part = LobbySceneType(target);
    // Must precede ChangeScene(), which makes part the current one and so would silence the sound.
    if (world.time - pressDownTime < FLICK && part != curSceneType) G::DispatchEvent(EventCreator::PlaySfxUI(SoundType::LobbyRotation));
    RotateToScene(part, false);
    ChangeScene(part);
    for (auto& manager : lobbySceneMgrList) manager->ShowModel(true);
    // Uses the part that ChangeScene() has just set, after the loop has turned the models of all
    // managers on.
    lobbySceneMgrList[int(curSceneType)]->ShowModel(false);
}

/// Jumps to just before the part, then turns the last few degrees smoothly.
void LobbySceneChanger::RotateToSceneByNav(int part, bool toRight) {
    constexpr float SEEN = 15;  // degrees of the turn that are animated
    G::DispatchEvent(EventCreator::PlaySfxUI(SoundType::LobbyRotation));
    // With the part at 90 and toRight set, the camera jumps to 105 and then eases back to 90.
    // RotateToScene() measures afresh from the new angle.
    LookAlong(GetAngleForLookingAtScene(part) + (toRight ? SEEN : -SEEN));
    RotateToScene(LobbySceneType(part), false);
    ChangeScene(LobbySceneType(part));
}

void LobbySceneChanger::OnClick_LobbyNav(EUIEvent& e) {
    // The side follows from the order of the parts. The previous and next buttons pass it
    // themselves, because they wrap between the last part and the first.
    if (e.lobbySceneType != curSceneType) RotateToSceneByNav(int(e.lobbySceneType), e.lobbySceneType > curSceneType);
}

// ---- current part

void LobbySceneChanger::ChangeScene(LobbySceneType part) {
    if (part == curSceneType) return;
    SetActive(part);
    curSceneType = part;
    curSceneIndex = int(part);
    // Sent after the fields are updated, so that a listener asking this object for the current
    // part would get the new one.
    G::DispatchEvent(EventCreator::ChangeLobbyScene(part));
}

void LobbySceneChanger::SetActive(LobbySceneType part) {
    // Must be cleared before ShowDetails() below, which hides the details of every part while it
    // is set. This is also how the parts return when a full-screen popup starts to close.
    isCovered = false;
    for (auto& manager : lobbySceneMgrList) manager->SetActive(false);
    lobbySceneMgrList[int(part)]->SetActive(true);
    // The common manager is active together with whichever part is current.
    lobbySceneMgrList.back()->SetActive(true);
    ShowDetails();
}

/// Hides all parts, which a full-screen popup now covers.
void LobbySceneChanger::OnEndOpeningWholePopup(EUIEvent&) {
    // While this is set, a turn that is still running does not bring the details back.
    isCovered = true;
    for (auto& manager : lobbySceneMgrList) {
        manager->SetActive(false);
        manager->HideAllModel();
    }
}

}  // namespace pimlo
