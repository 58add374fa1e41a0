#pragma once
#include <memory>
#include <optional>
#include <vector>
#include "engine/motion/Easing.h"
#include "net/records/goods/DReward.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
class JsonValue;
class Label;
class Sequence;
class Sprite;
}  // namespace engine

namespace pimlo {

class SpinArrowHitSoundPlayer;

/// A slot of the lucky wheel.
class ItemSpinWheel : public engine::Component {
    struct Description;

public:
    void Init();  // shows a gift box
    void Init(const DReward& reward);

private:
    void SetIcon(const std::string& icon);

    engine::Ref<engine::Sprite> sprIcon, sprShadow;
    engine::Ref<engine::Label> lblAmount;
};

/// The lucky wheel: a free spin from time to time, and more for video ads. The server draws the reward, then the wheel stops at it.
class PanelRewardSpin : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void ShowSample() override {}
    void OnClick_Close() { Close(); }
    void OnClick_Spin();
    void OnClick_Ad();

protected:
    void Update() override;
    void LateUpdate() override;
    void OnDestroy() override;

private:
    void FillWheel();
    void SetSpinState();
    void ShowSpinRemainTime();
    void ProcSpin();
    void OnSpun(const engine::JsonValue& reply);
    void OnRefused();
    void AnimSpin(int slot);
    void AnimSpin_End();
    void OnStopped(engine::Sequence&) { AnimSpin_End(); }
    void ReportWatched();
    void OnWatched(const engine::JsonValue& reply);
    void OnStatus(const engine::JsonValue&) { SetSpinState(); }

    engine::Ref<engine::SceneObject> wheel;    // rotated by the tween
    engine::Ref<engine::SceneObject> wheelUI;  // the visible wheel, which follows `wheel`
    engine::Ref<engine::SceneObject> vfxPaper, widShining;
    engine::Ref<engine::Button> btnClose, btnSpinAd;
    engine::Ref<engine::SceneObject> btnSpin, btnSpinGuide;
    engine::Ref<engine::SceneObject> remainTimeRoot, adWait, adCountRoot;
    engine::Ref<engine::Label> lblRemainTime, lblAdCount;
    std::vector<engine::Ref<ItemSpinWheel>> items;  // anticlockwise, starting left of the arrow
    int spinCount = 5;
    float spinDuration = 8.2f;  // seconds
    engine::Ease ease = engine::Ease::elasticOut;
    engine::Ref<SpinArrowHitSoundPlayer> spinSoundPlayer;
    std::vector<engine::Ref<engine::SceneObject>> soundTriggerList;  // the pegs between the slots
    engine::Ref<engine::SceneObject> firstSoundTrigger;

    std::vector<int> rewardIds;  // of each slot: index in G::SPIN->items
    std::optional<DReward> spinReward;
    std::shared_ptr<engine::Sequence> tween;
    int shownSeconds = -1;
    float nextQuestion = 0;  // real time from which the server may be asked again for a free spin
};

}  // namespace pimlo
