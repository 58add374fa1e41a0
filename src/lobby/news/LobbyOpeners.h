#pragma once
#include <functional>
#include <utility>
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Base of the lobby's start-up steps that open popups with news. Lives on the lobby's scene object. `onComplete` is called once, when all
/// popups of the step have closed.
class LobbyOpener : public engine::Component {
protected:
    struct Description;

public:
    using Action = std::function<void()>;
    void Open(Action onComplete);

protected:
    virtual void Begin() = 0;  // has to lead to End()
    void End();
    Action ToEnd();  // a callback that calls End()

private:
    Action onComplete = [] {};
};

/// Today's notices one after the other, then the web page with all notices. Shows them once after each visit to the title.
class LobbyNoticeOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;

private:
    void OpenNoticePanel();
    void OnEndNoticePanel();
    std::size_t noticeIdx = 0;
};

/// Opens PanelEvent if event rewards were earned. From then on checks for new ones whenever the last open popup has closed.
class LobbyAttendOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;

private:
    void OnClosePopup(EUIEvent& e);
};

/// Announces a new league week.
class LobbyLeagueRestartOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;

private:
    void PlayRace();
    void OnChangeLobbyScene(EUIEvent& e);
};

/// Shows the result and reward of last week's league.
class LobbyLeagueRewardOpener : public LobbyOpener {
    struct Description;

protected:
    void Begin() override;
};

}  // namespace pimlo
