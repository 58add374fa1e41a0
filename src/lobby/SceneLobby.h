#pragma once
#include <vector>
#include "core/constants/TYPE_POPUP.h"
#include "core/scenes/BaseScene.h"
#include "engine/math/Math.h"
#include "engine/ui/touch/TouchReceiver.h"
#include "lobby/LobbyEntry.h"
#include "net/ChapterInfoRequest.h"

namespace engine {
class Camera;
}

namespace pimlo {

class LobbyCommonMgr;
class LobbyCrazyPart;
class LobbyHomeMgr;
class LobbyPartMgr;
class LobbyRaceMgr;
class LobbySceneChanger;
class LobbyStagePart;
struct EUIEvent;

/// The lobby scene: four small 3D parts (home, adventure map, crazy map, race) around one rotating camera. Every visit begins with a
/// schedule of steps, chosen by where the player comes from: they build the parts, open popups with news, and lead on to the next game.
class SceneLobby : public BaseScene, public engine::TouchReceiver {
    struct Description;

public:
    SceneLobby();
    ~SceneLobby() override;

    void InitScene() override;

    // Touches that hit no UI element.
    void OnPress(bool isDown) override;
    void OnClick() override;
    void OnDrag(engine::Vec2 delta) override;

    // Null until their start-up step has run.
    engine::Ref<LobbyHomeMgr> HomeMgr;
    engine::Ref<LobbyStagePart> StageMgr;
    engine::Ref<LobbyCrazyPart> CrazyMgr;
    engine::Ref<LobbyRaceMgr> RaceMgr;
    engine::Ref<LobbyCommonMgr> CommonMgr;
    engine::Ref<LobbySceneChanger> sceneChanger;

    LobbySceneType curSceneType = LobbySceneType::None;
    LobbyEntry::Way way = LobbyEntry::Way::Normal;  // how the player got here

protected:
    void Awake() override;

private:
    using Map = ChapterInfoRequest::Map;
    using Step = std::function<void()>;

    void AddListeners();
    LobbyPartMgr* CurrentPart() const;
    engine::Camera& Cam() const;

    // ---- start-up schedule
    void InitScheduler(const LobbyEntry& entry);
    void ScheduleWorlds(const LobbyEntry& entry);
    void ScheduleNews(const LobbyEntry& entry);
    void ScheduleWayOn(const LobbyEntry& entry);  // the act or ready panel at its end
    void Schedule(auto step, auto... arguments) {
        initScheduler.push_back([this, step, arguments...] { (this->*step)(arguments...); });
    }
    bool HasCome(auto... ways) const { return ((way == ways) || ...); }
    void PlayNextInitSchedule();
    engine::Routine PlayNextInitSchedule_();
    /// Returns the callback that ends the current step and starts the next one. Only its first call counts.
    Step Next();
    void AfterHalfASecond(Step step);  // blocks input meanwhile

    // ---- steps that build the lobby
    void RequestChapterInfo(int advChapterID, int crazyChapterID, ChapterInfoRequest::OnChapter onSuccess);
    void InitStep_ChapterInfo(int advChapterID, int crazyChapterID);
    void InitStep_LoadBundles() { PlayNextInitSchedule(); }  // nothing to load: all bundles ship with the game
    void InitStep_StageMap(int stageID);
    void InitStep_CrazyMap(bool openCrazyReadyPopup);
    void InitStep_CompleteCrazyMap();
    void InitStep_SceneManagers();
    void InitStep_SceneChanger();
    void InitStep_CloseLoading();
    void CompleteInit();
    void BuildCrazyMap(int stageIdForPimloPos);

    // ---- steps that play the player's return from a game
    void TurnTo(LobbySceneType part);
    void InitStep_HideCharacterOnCrazyMap();
    void InitStep_ResetHolders(int failedCrazyID);
    void InitStep_PlayCrazyCompleteAct();
    void InitStep_PlayCrazyFailAct(bool gameReady);
    void InitStep_OpenCrazyReady();
    void InitStep_OpenRaceRank();
    void InitStep_PlayNewAdvStageOpenAct(bool openReadyPopup, int targetStageID);
    void InitStep_PlayAdvChapterClearAct(bool gameReady);
    void InitStep_PlayAdvReadyAct(int targetStageID);
    void InitStep_PlayGameReadyAct(TYPE_POPUP readyPopupType);
    void OpenLater(TYPE_POPUP popup);

    // ---- steps that open a popup if there is something to show
    void InitStep_ClearYesterdayNoticeIDs();
    void InitStep_OpenmonthlyReward();
    void InitStep_OpenAttend();
    void InitStep_OpenPromotionReward();
    void InitStep_OpenPromotion();
    void InitStep_OpenNotice();
    void InitStep_OpenLeagueRestart();
    void InitStep_OpenLeagueReward();
    void InitStep_AdvClearReward(bool beforeNextChapter);
    void OpenClearReward(bool beforeNextChapter, Step next);
    void InitStep_CheckTutorials();
    void InitStep_ChapterTutorial(bool gameReady);

    // ---- changing the chapter or the character
    void CreateStageMap(int chapterID, int stageID, Step onEnd);
    void RequestCrazyInfo(int chapterID);
    void OnChangeLobbyScene(EUIEvent& e);
    void OnClickStageChapter(EUIEvent& e);
    void OnClickCrazyChapter(EUIEvent& e);
    void OnRequestCreatingCrazyMap(EUIEvent& e);
    void OnChangedCPE(EUIEvent& e);

    engine::Ref<engine::SceneObject> uiRoot;
    std::vector<Step> initScheduler;
    int curScheduleIndex = -1;  // -1 = no step is running
};

}  // namespace pimlo
