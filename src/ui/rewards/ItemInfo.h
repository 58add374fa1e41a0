#pragma once
#include <functional>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
class TweenPosition;
}  // namespace engine

namespace pimlo {

class ItemDesc;
class ItemGrade;
class ItemIcon;
class ItemImage;
class ItemRewardActControl;
class ItemSkill;
class ItemTitle;
class ItemZoom;

/// The card of a reward, wherever the game hands something out: `itemInfo->Init(reward)`. It can slide in and out, and let the reward fly
/// to a counter before it goes.
class ItemInfo : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    void Init(const DReward& reward);
    void Init(const DReward& reward, engine::Vec3 finalTargetPos);  // in the world: where it flies to
    void Open();
    /// Of several calls the last one's action is run.
    void Close(Action onClose);

protected:
    void Awake() override;

private:
    void Leave();
    void OnEnd_Tween();
    void End();

    int baseDepth = 0;
    engine::Ref<engine::TweenPosition> tweenPos;  // may be none
    engine::Ref<ItemTitle> itemTitle;
    engine::Ref<ItemImage> itemImage;
    engine::Ref<ItemIcon> itemIcon;
    engine::Ref<ItemGrade> itemGrade;
    engine::Ref<ItemDesc> itemDesc;
    engine::Ref<ItemSkill> itemSkill;  // may be none
    engine::Ref<ItemZoom> itemZoom;
    engine::Ref<ItemRewardActControl> rewardActControl;
    engine::Vec3 rewardActFinalTargetPos{0};
    bool isClosing = false;
    DReward reward;
    Action onClose;
};

/// Tells what a thing is good for.
class PanelItemInfo : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Init(TYPE_REWARD rewardType);
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { Init(TYPE_REWARD::booster2); }

private:
    engine::Ref<ItemInfo> itemInfo;
    engine::Ref<engine::Button> btnClose;
};

}  // namespace pimlo
