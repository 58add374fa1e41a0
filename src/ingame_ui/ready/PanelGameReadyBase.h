#pragma once
#include <memory>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/text/Json.h"
#include "ingame_ui/ready/BoosterBase.h"
#include "net/GSApi.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
class TweenPosition;
class TweenScale;
class UiTween;
}  // namespace engine

namespace pimlo {

class DRequestParam;
class LobbyBattery;
class MyCharacter3DView;
class MyPet3DView;
class MyUnitName;
class SkillIconControl;
struct DMap;
struct DReward;
struct EUIEvent;

/// Base of the panels from which games start. Shows the player's character and pet, offers boosters, and takes the key that a game costs.
/// The subclass of each game mode sends one request when the panel opens and one when the game starts, and handles the replies.
class PanelGameReadyBase : public BasePanel {
protected:
    struct Description;

public:
    void Close() override;
    void InitPanel() override;
    void LazyStart() override;
    void Hide() override;
    void ShowSample() override {}
    void OnClick_Close() { Close(); }
    void OnClick_Start() { PrepareStartGame(); }
    void OnClick_Ad() { WatchAd(); }

protected:
    using JsonValue = engine::JsonValue;

    // ---- implemented by the game modes
    virtual void OnShow() {}
    virtual void InitGameMode() {}
    virtual TYPE_BATTERY GetBatteryType() const { return TYPE_BATTERY::normal; }
    virtual bool CheckBattery() const;
    virtual void RequestGameReady() = 0;
    virtual void HandleRequestGameReady(const JsonValue& reply);
    virtual void RequestGameStart() = 0;
    virtual void HandleRequestGameStart(const JsonValue& reply) = 0;
    virtual void StartGame() = 0;

    // ---- helpers for the game modes
    using Command = void (GSApiImpl::*)(GSApiImpl::Param, GSApiImpl::Success, GSApiImpl::Failure);
    using PlainCommand = void (GSApiImpl::*)(GSApiImpl::Success, GSApiImpl::Failure);
    void AskReady(Command command, const DRequestParam& rp);
    void AskReady(PlainCommand command);
    /// Adds the selected boosters to `rp`; `place` tells analytics where they were bought.
    void AskStart(Command command, DRequestParam rp, const char* place);
    void InitBooster();
    /// Passes the reply to Game::InitData(). Without a map, the reply counts as damaged.
    static void InitGame(const std::shared_ptr<DMap>& map, int heart, const JsonValue& reply);

    TYPE_POPUP batteryPopupType = TYPE_POPUP::batteryNormal;  // opened if the player has no key left

private:
    void Listen(bool on);
    void OnUIEvent_ClickClose(EUIEvent&) { Close(); }
    void OnUIEvent_ClickStart(EUIEvent&) { PrepareStartGame(); }
    void InitAdButton();
    void PrepareStartGame();
    void ActGameReady();
    void RequestGameReady_Completed(const JsonValue& reply);
    void RequestGameStart_Completed(const JsonValue& reply);
    void Fail();
    void OnReadyActEnd_Pos();
    void OnReadyActEnd_Scale();
    void CheckReadyActEnd();

    void WatchAd();
    void ReportWatched();
    void WatchAd_RequestRewardCompleted(const JsonValue& reply);

    engine::Ref<engine::Button> btnClose, btnStart, btnAd;
    engine::Ref<engine::SceneObject> aniBatteryUse;     // this and the following members up to skillIconControlList may be null
    engine::Ref<engine::TweenPosition> readyActEndPos;  // moves a key from the counter to the start button
    engine::Ref<engine::TweenScale> readyActEndScale;   // plays when the server has accepted the start
    engine::Ref<LobbyBattery> battery;
    engine::Ref<BoosterBase> booster;
    engine::Ref<MyUnitName> myUnitName;
    std::vector<engine::Ref<SkillIconControl>> skillIconControlList;
    engine::Ref<MyCharacter3DView> pimloView;
    engine::Ref<MyPet3DView> petView;
    engine::Ref<engine::UiTween> tweenAd;
    std::vector<engine::Ref<engine::SceneObject>> listAdTexture;  // one of them is shown, at random

    bool isFinishedReadyActPos = false, isFinishedReadyActScale = false, isFinishedReadyActRequest = false;
    bool isStarting = false;            // ignores further presses, which would cost another key
    std::shared_ptr<DReward> adReward;  // reward for a video ad; null until a reply has named one
};

}  // namespace pimlo
