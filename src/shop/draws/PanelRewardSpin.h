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
struct EUIEvent;

/// One of the lucky wheel's prizes.
class ItemSpinWheel : public engine::Component {
    struct Description;

public:
    void Init();  // a wrapped gift
    void Init(const DReward& reward);

private:
    void SetIcon(const std::string& icon);

    engine::Ref<engine::Sprite> sprIcon, sprShadow;
    engine::Ref<engine::Label> lblAmount;
};

/// The lucky wheel: a free turn now and then, and some for films. The server draws the prize, the wheel stops at it.
class PanelRewardSpin : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }
    void Show() override;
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
    void SetTurning(bool isTurning);
    void ProcSpin();
    void OnSpun(const engine::JsonValue& reply);
    void OnRefused();
    void AnimSpin(int slot);
    void AnimSpin_End();
    void OnStopped(engine::Sequence&) { AnimSpin_End(); }
    void ReportWatched();
    void OnWatched(const engine::JsonValue& reply);
    void OnStatus(const engine::JsonValue&) { SetSpinState(); }

    engine::Ref<engine::SceneObject> wheel;    // turns
    engine::Ref<engine::SceneObject> wheelUI;  // what is seen of it
    engine::Ref<engine::SceneObject> vfxPaper, widShining, money;
    engine::Ref<engine::Button> btnClose, btnSpinAd;
    engine::Ref<engine::SceneObject> btnSpin, btnSpinGuide;
    engine::Ref<engine::SceneObject> remainTimeRoot, adWait, adCountRoot;
    engine::Ref<engine::Label> lblRemainTime, lblAdCount;
    std::vector<engine::Ref<ItemSpinWheel>> items;  // against the clock, the first one left of the arrow
    int spinCount = 5;
    float spinDuration = 8.2f;
    engine::Ease ease = engine::Ease::elasticOut;
    engine::Ref<SpinArrowHitSoundPlayer> spinSoundPlayer;
    std::vector<engine::Ref<engine::SceneObject>> soundTriggerList;  // the pegs between the prizes
    engine::Ref<engine::SceneObject> firstSoundTrigger;

    std::vector<int> rewardIds;  // of each prize on the wheel: which of the server's it is
    std::optional<DReward> spinReward;
    std::shared_ptr<engine::Sequence> tween;
    int shownSeconds = -1;
    float nextQuestion = 0;  // when the server may be asked again whether a turn is there
};

}  // namespace pimlo
