/*
 * Runs the lobby's news steps, each of which opens its popups and then reports that it is done.
 * Open stores the callback and calls Begin; the popups' close callbacks lead on to End, which
 * calls the stored one. A step with nothing to show, or whose popup does not open, goes to End
 * without waiting for a player. The flags in G that make a step due are cleared as they are read,
 * so the same news is not shown again on the next run.
 */
#include "lobby/news/LobbyOpeners.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "lobby/SceneLobby.h"
#include "lobby/league/LeaguePopups.h"
#include "lobby/news/PanelEvent.h"
#include "lobby/news/PanelNotice.h"
#include "net/GSStatus.h"
#include "net/records/news/DEventList.h"
#include "net/records/news/DNoticeList.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelWebViewDoor.h"
#include "ui/lobby/TG.h"

namespace pimlo {

using engine::Ref;
using enum PimloEventType;

DESCRIBE(LobbyOpener) {}
DESCRIBE(LobbyNoticeOpener) {}
DESCRIBE(LobbyAttendOpener) {}
DESCRIBE(LobbyLeagueRestartOpener) {}
DESCRIBE(LobbyLeagueRewardOpener) {}

void LobbyOpener::Open(Action onEnd) {
    // Stored before Begin, which may reach End at once when there is nothing to show.
    onComplete = std::move(onEnd);
    Begin();
}

void LobbyOpener::End() {
    // Swapped for an empty function before the call, so a second End does nothing and the callback
    // may open this step again.
    std::exchange(onComplete, [] {})();
}

LobbyOpener::Action LobbyOpener::ToEnd() {
    // A popup may close after this component is gone, so the callback holds a reference and does
    // nothing once that is null.
    return [self = Ref(this)] {
        if (self) self->End();
    };
}

// ---- notices

void LobbyNoticeOpener::Begin() {
    noticeIdx = 0;
    // The flag is cleared first, even in the review version, so the notices are not due again
    // until it is set anew.
    const bool isDue = std::exchange(G::openNoticeAndEvent, false) && !GSStatus::impl->IsReviewVersion();
    isDue ? OpenNoticePanel() : End();
}

void LobbyNoticeOpener::OpenNoticePanel() {
    const auto& infos = G::NOTICE->infos;
    // A blocked notice is passed over as if it had just been closed. With two notices and the
    // first one blocked, the index goes from 0 to 1 and only the second opens.
    if (noticeIdx >= infos.size() || DNoticeList::IsBlocked(infos[noticeIdx].id)) return OnEndNoticePanel();
    auto* panel = PopupControl::OpenPopup<PanelNotice>(TYPE_POPUP::notice);
    if (!panel) return OnEndNoticePanel();
    panel->OnClosePanel = [self = Ref(this)] {
        if (self) self->OnEndNoticePanel();
    };
    panel->Init(infos[noticeIdx], infos[noticeIdx].type != TYPE_NOTICE::notice);
}

void LobbyNoticeOpener::OnEndNoticePanel() {
    if (++noticeIdx < G::NOTICE->infos.size()) return OpenNoticePanel();
    auto* page = DNoticeList::hasLobbyNotice() ? PopupControl::OpenPopup<PanelWebViewDoor>(TYPE_POPUP::webview) : nullptr;
    if (!page) return End();
    page->OnClosePanel = ToEnd();
    page->Init(GSStatus::impl->GetNoticePopupUrl(), true);
}

// ---- events

static PanelEvent* ShowEarned() {
    auto* panel = G::EVENT->hasCache() ? PopupControl::OpenPopup<PanelEvent>(TYPE_POPUP::events) : nullptr;
    if (panel) panel->Init(true);
    return panel;
}

void LobbyAttendOpener::Begin() {
    PanelEvent* panel = ShowEarned();
    // Added even if no panel opened, so that rewards earned later are still shown after the step
    // has ended.
    G::ED->AddEventListener(CLOSE_POPUP, this, &LobbyAttendOpener::OnClosePopup);
    if (!panel) return End();
    panel->OnClosePanel = ToEnd();
}

void LobbyAttendOpener::OnClosePopup(EUIEvent&) {
    if (PopupControl::Empty()) ShowEarned();
}

// ---- the league

void LobbyLeagueRestartOpener::Begin() {
    const bool isDue = TG::IsLocked(LOCK_NAV::RaceBronze) && std::exchange(G::leagueRestart, false);
    auto* panel = isDue ? PopupControl::OpenPopup<PanelLeagueRestartInfo>(TYPE_POPUP::leagueRestart) : nullptr;
    if (!panel) return End();
    panel->Init(
        [self = Ref(this)] {
            if (self) self->PlayRace();
        },
        ToEnd());
}

/// The player wants to race: the step ends when the lobby has turned to the race part.
void LobbyLeagueRestartOpener::PlayRace() {
    auto* scene = Owner().Get<SceneLobby>();
    if (!scene || scene->curSceneType == LobbySceneType::Race) return End();
    // Listens before asking for the turn, so the change is not missed even if it happens at once.
    G::ED->AddEventListener(CHANGE_LOBBY_SCENE, this, &LobbyLeagueRestartOpener::OnChangeLobbyScene);
    G::DispatchEvent(EventCreator::ClickLobbyNavigation(LobbySceneType::Race));
}

void LobbyLeagueRestartOpener::OnChangeLobbyScene(EUIEvent& e) {
    if (e.lobbySceneType == LobbySceneType::Race) End();  // calling End() again does nothing
}

void LobbyLeagueRewardOpener::Begin() {
    const bool isDue = TG::IsLocked(LOCK_NAV::RaceBronze) && std::exchange(G::leagueRewardOpen, false);
    auto* panel = isDue ? PopupControl::OpenPopup<PanelLeagueReward>(TYPE_POPUP::leagueReward) : nullptr;
    if (!panel) return End();
    panel->Init(ToEnd());
}

}  // namespace pimlo
