#pragma once
#include <memory>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/text/Json.h"
#include "ingame_ui/ready/BoosterBase.h"
#include "net/GSApi.h"
#include "net/records/runs/DMap.h"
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
struct DReward;
struct EUIEvent;

/// Every game starts from here: the player sees with whom they drive, takes boosters along, and pays a key. The modes say what they ask the
/// server when the panel opens and when the game starts, and what they do with its answers.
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

    // ---- what the modes fill in
    virtual void OnShow() {}
    virtual void InitGameMode() {}
    virtual TYPE_BATTERY GetBatteryType() const { return TYPE_BATTERY::normal; }
    virtual bool CheckBattery() const;
    virtual void RequestGameReady() = 0;
    virtual void HandleRequestGameReady(const JsonValue& reply);
    /// Where the game may lead. Known once the server has answered what there is to know.
    virtual std::vector<std::shared_ptr<DMap>> Maps() const = 0;
    virtual void RequestGameStart() = 0;
    virtual void HandleRequestGameStart(const JsonValue& reply) = 0;
    virtual void StartGame() = 0;

    // ---- what they use
    using Command = void (GSApiImpl::*)(GSApiImpl::Param, GSApiImpl::Success, GSApiImpl::Failure);
    using PlainCommand = void (GSApiImpl::*)(GSApiImpl::Success, GSApiImpl::Failure);
    void AskReady(Command command, const DRequestParam& rp);
    void AskReady(PlainCommand command);
    /// Once the maps are here: nobody pays for a game that cannot begin. The choice of boosters goes along last; `place` is where they
    /// were bought.
    void AskStart(Command command, DRequestParam rp, const char* place);
    void InitBooster();
    /// Into the record of the game that starts. A reply without a map cannot be played.
    static void InitGame(const std::shared_ptr<DMap>& map, int heart, const JsonValue& reply);

    TYPE_POPUP batteryPopupType = TYPE_POPUP::batteryNormal;  // the offer of keys

private:
    void Listen(bool on);
    void OnUIEvent_ClickClose(EUIEvent&) { Close(); }
    void OnUIEvent_ClickStart(EUIEvent&) { PrepareStartGame(); }
    void InitAdButton();
    void PrepareStartGame();
    void ActGameReady();
    void FetchMaps(std::vector<std::shared_ptr<DMap>> maps, Action onEnd);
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
    engine::Ref<engine::SceneObject> aniBatteryUse;     // may be none, as the others down to the skills
    engine::Ref<engine::TweenPosition> readyActEndPos;  // a key flies from the counter to the start button ...
    engine::Ref<engine::TweenScale> readyActEndScale;   // ... which it opens
    engine::Ref<LobbyBattery> battery;
    engine::Ref<BoosterBase> booster;
    engine::Ref<MyUnitName> myUnitName;
    std::vector<engine::Ref<SkillIconControl>> skillIconControlList;
    engine::Ref<MyCharacter3DView> pimloView;
    engine::Ref<MyPet3DView> petView;
    engine::Ref<engine::UiTween> tweenAd;
    std::vector<engine::Ref<engine::SceneObject>> listAdTexture;  // one of them is shown

    bool isFinishedReadyActPos = false, isFinishedReadyActScale = false, isFinishedReadyActRequest = false;
    bool isStarting = false;            // a second press must not pay a second key
    std::shared_ptr<DReward> adReward;  // none: there is nothing for a film
};

}  // namespace pimlo
