/*
 * Declares the manager of the shared lobby UI, along with the table that ties news events to
 * navigation badges. Four arrays of state work together: the buttons, markers and badges are
 * indexed by part, while `news` is searched by event type. A new kind of news needs a row in that
 * table, and the listener is then registered from it.
 */
#pragma once
#include <array>
#include "core/GameTypes.h"
#include "core/constants/TYPE_POPUP.h"
#include "core/events/PimloEventType.h"
#include "ui/lobby/LobbySceneMgrBase.h"

namespace pimlo {

class LobbyCoin;
class LobbyCube;
struct EUIEvent;

/// UI that all parts of the lobby share: money, navigation between the parts, and small buttons.
class LobbyCommonMgr : public LobbySceneMgrBase {
    struct Description;

public:
    void Init(SceneObject& uiRoot);
    // Hides or shows the whole shared UI through its root, so Init must have set `commonRoot`
    // before.
    void SetActive(bool enabled) override { commonRoot->SetActive(enabled); }
    // The shared UI has no model of its own to show.
    void ShowModel(bool) override {}

private:
    // Sizes the navigation arrays and bounds the part index in UpdateCheckMark().
    static constexpr std::size_t PARTS = 4;
    /// A kind of news, with the part whose navigation button shows a badge for it.
    struct News {
        PimloEventType event;
        LobbySceneType part;
        // The latest number reported, which replaces the previous one instead of adding to it.
        int count = 0;
    };

    void InitSceneNav();
    void UpdateCheckMark(LobbySceneType part);
    void ShowNews(LobbySceneType part);
    void OnClickPart(LobbySceneType part);
    void OnClick_Home() { OnClickPart(LobbySceneType::Home); }
    void OnClick_Stage() { OnClickPart(LobbySceneType::Stage); }
    void OnClick_Crazy() { OnClickPart(LobbySceneType::Crazy); }
    void OnClick_Race() { OnClickPart(LobbySceneType::Race); }
    void OnClick_PrevScene();
    void OnClick_NextScene();
    void OnClick_Setting();
    void OnClick_Friends();

    void OnChangeLobbyScene(EUIEvent& e);
    void OnNews(EUIEvent& e);

    engine::Ref<LobbyCoin> coin;
    engine::Ref<LobbyCube> cube;
    engine::Ref<SceneObject> commonRoot, checkMark;
    std::array<engine::Ref<SceneObject>, PARTS> checkMarkList, sceneNavList, newNoticeList;  // indexed by part
    std::array<News, 5> news{{{PimloEventType::CHANGE_NEW_ACHIEVEMENT_NUM, LobbySceneType::Home},
                              {PimloEventType::CHANGE_NEW_COMPLETED_COLLECTION_NUM, LobbySceneType::Home},
                              {PimloEventType::CHANGE_LUCKY_SPIN_NUM, LobbySceneType::Home},
                              {PimloEventType::CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM, LobbySceneType::Home},
                              {PimloEventType::CHANGE_RACE_CHALLENGE_NUM, LobbySceneType::Race}}};
};

}  // namespace pimlo
