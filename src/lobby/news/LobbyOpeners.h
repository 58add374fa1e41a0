#pragma once
#include <functional>
#include <utility>
#include "engine/scene/Component.h"

namespace pimlo {

class BasePanel;
struct EUIEvent;

/// On the lobby's scene object: one step of a visit that tells what is new. Whoever calls `Open` hears of its end, once, as soon as all
/// that it opened has gone.
class LobbyOpener : public engine::Component {
protected:
    struct Description;

public:
    using Action = std::function<void()>;
    void Open(Action onComplete);

protected:
    virtual void Begin() = 0;
    void End();
    Action ToEnd();

private:
    Action onComplete = [] {};
};

/// The notices of the day, one after the other, and then the page of notices.
class LobbyNoticeOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;

private:
    void OpenNoticePanel();
    void OnEndNoticePanel();
    std::size_t noticeIdx = 0;
};

/// What the player has earned by coming, and from then on whatever they earn on the way, as soon as nothing else is open.
class LobbyAttendOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;

private:
    void OnClosePopup(EUIEvent& e);
};

/// A new week in the league.
class LobbyLeagueRestartOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;

private:
    void PlayRace();
    void OnChangeLobbyScene(EUIEvent& e);
};

/// What the week before was worth.
class LobbyLeagueRewardOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;
};

}  // namespace pimlo
