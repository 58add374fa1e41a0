#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

/// A new week: everybody begins at nothing again.
class PanelLeagueRestartInfo : public BasePanel {
    struct Description;

public:
    PanelLeagueRestartInfo() { autoStartTween = false; }
    void ShowSample() override { Init({}, {}); }
    void Init(Action onClick_PlayRace, Action onClick_Close);
    void Close() override { Leave(onClose); }
    void OnClick_PlayRace() { Leave(onPlayRace); }

private:
    void Leave(Action& then);
    engine::Ref<engine::SceneObject> noRewardMode, rewardMode;  // the second one when a reward follows
    Action onPlayRace, onClose;
};

/// What the last week was worth.
class PanelLeagueReward : public BasePanel {
    struct Description;

public:
    PanelLeagueReward() { autoStartTween = false; }
    void ShowSample() override { Init({}); }
    void Init(Action onClose);
    void Close() override;

private:
    engine::Ref<engine::SceneObject> gift;                  // where there is one
    std::vector<engine::Ref<engine::SceneObject>> imgList;  // the more, the larger
    engine::Ref<engine::Label> lblAmount, lblPoint, lblRank;
    Action onClose;
};

/// Another league is open.
class PanelOpenNewLeague : public BasePanel {
    struct Description;

public:
    PanelOpenNewLeague() { autoStartTween = false; }
    void ShowSample() override { Init(2); }
    void Init(int leagueID);  // from 1
    void Close() override { DestroyWithTween(); }

private:
    engine::Ref<engine::Label> lblLeagueName;
    std::vector<engine::Ref<engine::SceneObject>> trophyList;
};

}  // namespace pimlo
