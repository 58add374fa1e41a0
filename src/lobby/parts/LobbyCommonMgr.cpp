/*
 * Wires up the UI that stays the same across the lobby parts and keeps its navigation bar up to
 * date. Clicks on the bar move the marker and are dispatched as events; a CHANGE_LOBBY_SCENE event
 * moves the marker too, whoever sent it. News events store their count in `news`, from which the
 * badge of the affected part is worked out again. Init must run first, because it looks up the
 * scene objects that the other methods use.
 */
#include "lobby/parts/LobbyCommonMgr.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/PopupControl.h"
#include "ui/lobby/TG.h"
#include "ui/money/LobbyBattery.h"
#include "ui/money/LobbyMoney.h"
#include "ui/settings/PanelSetting.h"

namespace pimlo {

using engine::SceneObject;
using enum PimloEventType;

DESCRIBE(LobbyCommonMgr) { FIELDS(coin, cube); }

void LobbyCommonMgr::Init(SceneObject& uiRoot) {
    commonRoot = uiRoot.Child("Common");
    // Needs `commonRoot`, and registers the news listeners before the "Init" messages go out
    // below.
    InitSceneNav();
    commonRoot->Child("TopLeft/Battery")->GetOrAdd<LobbyBattery>().Init();
    cube->Init();
    coin->Init();
    commonRoot->Child("TopRight/Corner/Setting")->Get<engine::Button>()->onClick.Set({this, &LobbyCommonMgr::OnClick_Setting});
    commonRoot->Child("TopRight/Corner/Friends")->Get<engine::Button>()->onClick.Set({this, &LobbyCommonMgr::OnClick_Friends});
    commonRoot->Send("Init");  // for components that the template adds: mail, events, offers
    for (SceneObject& tile : commonRoot->Child("TopLeft/GridButtons")->Children()) tile.Send("Init");
}

void LobbyCommonMgr::OnClick_Setting() {
    if (auto* panel = PopupControl::OpenPopup<PanelSetting>(TYPE_POPUP::setting)) panel->Init(PanelSetting::TabType::Game);
}
void LobbyCommonMgr::OnClick_Friends() { PopupControl::OpenPopup(TYPE_POPUP::friends); }

// ---- navigation

void LobbyCommonMgr::InitSceneNav() {
    struct Row {
        const char *button, *badge, *mark;
        void (LobbyCommonMgr::*onClick)();
    };
    // The row order must match the values of LobbySceneType, because the arrays filled from it are
    // indexed by part.
    static constexpr Row rows[PARTS] = {{"BtnHome", "NewNoticeHome", "SprHome", &LobbyCommonMgr::OnClick_Home},
                                        {"BtnStage", "NewNoticeAdventure", "SprStage", &LobbyCommonMgr::OnClick_Stage},
                                        {"BtnCrazy", "NewNoticeCrazy", "SprCrazy", &LobbyCommonMgr::OnClick_Crazy},
                                        {"BtnRace", "NewNoticeRace", "SprRace", &LobbyCommonMgr::OnClick_Race}};
    SceneObject& nav = *commonRoot->Child("BottomCenter/SceneNav");
    nav.SetActive(true);
    checkMark = nav.Child("SprCheckMarker");
    for (std::size_t i = 0; i < PARTS; ++i) {
        sceneNavList[i] = nav.Child(rows[i].button);
        newNoticeList[i] = nav.Child(rows[i].badge);
        checkMarkList[i] = checkMark->Child(rows[i].mark);
        sceneNavList[i]->Get<engine::Button>()->onClick.Set({this, rows[i].onClick});
    }
    commonRoot->Child("CenterLeft/BtnLeftScene")->GetBelow<engine::Button>(true)->onClick.Set({this, &LobbyCommonMgr::OnClick_PrevScene});
    commonRoot->Child("CenterRight/BtnRightScene")->GetBelow<engine::Button>(true)->onClick.Set({this, &LobbyCommonMgr::OnClick_NextScene});
    G::ED->AddEventListener(CHANGE_LOBBY_SCENE, this, &LobbyCommonMgr::OnChangeLobbyScene);
    for (const News& kind : news) G::ED->AddEventListener(kind.event, this, &LobbyCommonMgr::OnNews);
}

/// The marker replaces the button of the current part.
void LobbyCommonMgr::UpdateCheckMark(LobbySceneType part) {
    const auto current = std::size_t(part);
    if (current >= PARTS) return;
    checkMark->SetPosition(sceneNavList[current]->Position());
    for (std::size_t i = 0; i < PARTS; ++i) {
        checkMarkList[i]->SetActive(i == current);
        sceneNavList[i]->SetActive(i != current);
    }
}

void LobbyCommonMgr::OnClickPart(LobbySceneType part) {
    // Moves the marker at once instead of waiting for CHANGE_LOBBY_SCENE. Repeating the update for
    // the same part does no harm.
    UpdateCheckMark(part);
    G::DispatchEvent(EventCreator::ClickLobbyNavigation(part));
}

void LobbyCommonMgr::OnClick_PrevScene() { G::DispatchEvent(EventCreator::ClickPrevLobbyScene()); }
void LobbyCommonMgr::OnClick_NextScene() { G::DispatchEvent(EventCreator::ClickNextLobbyScene()); }
void LobbyCommonMgr::OnChangeLobbyScene(EUIEvent& e) { UpdateCheckMark(e.lobbySceneType); }

// ---- badges

void LobbyCommonMgr::OnNews(EUIEvent& e) {
    // The search needs no check for a miss, since this listener is registered just for the events
    // listed in `news`.
    const auto kind = std::ranges::find(news, e.type, &News::event);
    kind->count = e.num;
    ShowNews(kind->part);
}

// A badge stands for several kinds of news, so one count falling to 0 must not hide it by itself.
// With 0 achievements and 2 lucky spins, the Home badge stays on.
void LobbyCommonMgr::ShowNews(LobbySceneType part) {
    const bool isAny = std::ranges::any_of(news, [part](const News& kind) { return kind.part == part && kind.count > 0; });
    // Parts other than Home are judged by the race gate. That fits the present table, which names
    // just Home and Race; news for another part would need its own gate here.
    const bool isOpen = part == LobbySceneType::Home ? TG::IsOpenedHome() : TG::IsOpenedRace();
    newNoticeList[std::size_t(part)]->SetActive(isAny && isOpen);
}

}  // namespace pimlo
