#pragma once
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Announces a new league week, in which everybody starts at zero points.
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
    engine::Ref<engine::SceneObject> noRewardMode, rewardMode;  // rewardMode if PanelLeagueReward follows
    Action onPlayRace, onClose;
};

/// The player's result and reward of last week's league.
class PanelLeagueReward : public BasePanel {
    struct Description;

public:
    PanelLeagueReward() { autoStartTween = false; }
    void ShowSample() override;
    void Init(Action onClose);
    void Close() override;

private:
    engine::Ref<engine::SceneObject> gift;                  // hidden without a reward
    std::vector<engine::Ref<engine::SceneObject>> imgList;  // pictures by amount, smallest first
    engine::Ref<engine::Label> lblAmount, lblPoint, lblRank;
    Action onClose;
};

/// Announces that another league is unlocked.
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
