#pragma once
#include <array>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class LobbyPartMgr;
class LobbySceneMgrBase;
class SceneLobby;
struct EUIEvent;

/// Turns the lobby's camera, which sits on a pivot in the middle of the four parts, and decides which part is the current one. Driven by
/// drags, by the navigation buttons and by code.
class LobbySceneChanger : public engine::Component {
    struct Description;

public:
    static constexpr int PARTS = 4;

    void Init(SceneLobby& lobbyScene, LobbySceneType first);
    /// Also takes the camera from a finger that is dragging it, which would turn it away again when it is lifted.
    void RotateToScene(LobbySceneType part, bool immediately);
    /// Makes a part the current one, whose buttons respond. Does not turn the camera: call RotateToScene() first.
    void ChangeScene(LobbySceneType part);
    // Touches of the lobby, from any finger.
    void OnPress(bool isDown);
    void OnDrag(engine::Vec2 delta);

private:
    float GetAngleForLookingAtScene(int part) const;
    bool IsCamRightOfScene(int part) const;
    int Nearest() const;
    int GetNextSceneIndex() const { return (curSceneIndex + 1) % PARTS; }
    int GetPrevSceneIndex() const { return (curSceneIndex + PARTS - 1) % PARTS; }
    void Rotate(float angle, bool immediately);
    engine::Routine RotateCam(bool immediately);
    void LookAlong(float angle);
    void RotateToSceneByNav(int part, bool toRight);
    void SetActive(LobbySceneType part);
    void ShowDetails();

    void OnClick_LobbyNav(EUIEvent& e);
    void OnClick_PrevLobbyScene(EUIEvent&) { RotateToSceneByNav(GetPrevSceneIndex(), false); }
    void OnClick_NextLobbyScene(EUIEvent&) { RotateToSceneByNav(GetNextSceneIndex(), true); }
    void OnEndOpeningWholePopup(EUIEvent&);
    void OnStartClosingWholePopup(EUIEvent&) { SetActive(curSceneType); }

    engine::Ref<engine::SceneObject> camPivot, camTF;
    std::array<engine::Ref<LobbyPartMgr>, PARTS> parts;
    std::array<engine::Ref<LobbySceneMgrBase>, PARTS + 1> lobbySceneMgrList;  // the parts, then LobbyCommonMgr
    std::array<engine::Vec3, PARTS> sceneDirList{};                           // unit vectors from each part towards the pivot

    float targetAngle = 0, curAngle = 0;  // degrees, not wrapped at a full turn
    int curSceneIndex = 0;                // during a drag: the part that was nearest at its start
    LobbySceneType curSceneType = LobbySceneType::None;
    double pressDownTime = 0;
    int finger = -1;         // the touch that turns the camera, -1 = none; other fingers are ignored
    bool isCovered = false;  // by a full-screen popup
};

}  // namespace pimlo
