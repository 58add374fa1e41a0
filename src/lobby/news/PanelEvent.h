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

/// A step of the ladder: what it asks for, what it gives, and a stamp once it is earned.
class ItemEvent : public engine::Component {
    struct Description;

public:
    void Init(int day, const DEvent& info, const std::string& condLabel);
    void UpdateStamp(float seconds);  // it comes down in so many; 0: it is there

private:
    engine::Routine Sound(float later);  // when the stamp is down

    std::vector<engine::Ref<engine::Label>> lblDay;
    engine::Ref<engine::Label> lblCond;
    engine::Ref<WidReward> widReward;
    engine::Ref<engine::SceneObject> sprStamp;
    std::vector<engine::Ref<engine::SceneObject>> sprBg;  // earned, and not yet
    engine::Ref<engine::AudioSource> sfxStamp;
    std::shared_ptr<engine::Sequence> tween;
    bool isEarned = false;
};

/// The event that runs just now: a ladder of things to do, each with a reward. What was earned since the last look is stamped.
class PanelEvent : public BasePanel {
    struct Description;

public:
    PanelEvent() { autoStartTween = false; }
    void Close() override { DestroyWithTween(); }
    void LazyStart() override;
    void ShowSample() override { Init(false); }
    void Init(bool useCache);  // what a reply has brought already, or else the server is asked
    void OnClickClose() { Close(); }

private:
    void OnEvents(const engine::JsonValue& reply);
    void InitProgress();
    void ProcReward();
    engine::Routine Stamp();

    engine::Ref<engine::Label> lblName, lblStep, lblCond, lblRemainDay, lblRemainTime;
    engine::Ref<engine::SceneObject> container;
    std::vector<engine::Ref<ItemEvent>> earned;
    bool isFilled = false, isOpen = false;
};

/// In the lobby, while an event runs.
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
