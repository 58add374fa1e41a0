#pragma once
#include <string>
#include <vector>
#include "net/records/news/DEventList.h"
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class Label;
class Sequence;
}  // namespace engine

namespace pimlo {

class WidReward;

/// A step of the event: its condition, its reward, and a stamp once it is earned.
class ItemEvent : public engine::Component {
    struct Description;

public:
    void Init(int day, const DEvent& info, const std::string& condLabel);
    void UpdateStamp(float seconds);  // length of the stamp's animation; 0 = no animation

private:
    engine::Routine Sound(float later);  // plays the sound when the stamp lands

    std::vector<engine::Ref<engine::Label>> lblDay;
    engine::Ref<engine::Label> lblCond;
    engine::Ref<WidReward> widReward;
    engine::Ref<engine::SceneObject> sprStamp;
    std::vector<engine::Ref<engine::SceneObject>> sprBg;  // [0] earned, [1] not yet
    engine::Ref<engine::AudioSource> sfxStamp;
    std::shared_ptr<engine::Sequence> tween;
    bool isEarned = false;
};

/// The event that is running: a list of steps with conditions and rewards. Those earned since the player last looked are stamped in front
/// of the player.
class PanelEvent : public BasePanel {
    struct Description;

public:
    PanelEvent() { autoStartTween = false; }
    void Close() override { DestroyWithTween(); }
    void LazyStart() override;
    void ShowSample() override { Init(false); }
    void Init(bool useCache);  // true: shows what G::EVENT has already; false: asks the server
    void OnClickClose() { Close(); }

private:
    void OnEvents(const engine::JsonValue& reply);
    void InitProgress();
    void ProcReward();
    engine::Routine Stamp();

    engine::Ref<engine::Label> lblName, lblStep, lblCond, lblRemainDay;
    engine::Ref<engine::SceneObject> container;
    std::vector<engine::Ref<ItemEvent>> earned;
    bool isFilled = false, isOpen = false;  // the stamps start when both are true
};

/// Lobby button that opens PanelEvent. Visible while an event is running.
class EventButton : public engine::Component {
    struct Description;

public:
    void Init();
    void OnClick();

protected:
    void OnEnable() override;

private:
    engine::Routine CheckNew();
    engine::Ref<engine::SceneObject> newNotice;
};

}  // namespace pimlo
