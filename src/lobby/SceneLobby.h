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

/// The place that players come home to: four small worlds under one turning camera. A visit begins with a schedule of steps, one after
/// the other, which depends on where the player comes from: they build the worlds, tell what is new, and lead on.
class SceneLobby : public BaseScene, public engine::TouchReceiver {
    struct Description;

public:
    SceneLobby();
    ~SceneLobby() override;

    void InitScene() override;

    // Touches that nothing of the interface takes.
    void OnPress(bool isDown) override;
    void OnClick() override;
    void OnDrag(engine::Vec2 delta) override;

    // None until their steps have come.
    engine::Ref<LobbyHomeMgr> HomeMgr;
    engine::Ref<LobbyStagePart> StageMgr;
    engine::Ref<LobbyCrazyPart> CrazyMgr;
    engine::Ref<LobbyRaceMgr> RaceMgr;
    engine::Ref<LobbyCommonMgr> CommonMgr;
    engine::Ref<LobbySceneChanger> sceneChanger;

    LobbySceneType curSceneType = LobbySceneType::None;
    LobbyEntry::Way way = LobbyEntry::Way::Normal;  // that the player has come

protected:
    void Awake() override;

private:
    using Map = ChapterInfoRequest::Map;
    using Step = std::function<void()>;

    void AddListeners();
    LobbyPartMgr* CurrentPart() const;
    engine::Camera& Cam() const;

    // ---- the schedule
    void InitScheduler(const LobbyEntry& entry);
    void ScheduleWorlds(const LobbyEntry& entry);
    void ScheduleNews(const LobbyEntry& entry);
    void ScheduleWayOn(const LobbyEntry& entry);  // to where the player was going
    void Schedule(auto step, auto... arguments) {
        initScheduler.push_back([this, step, arguments...] { (this->*step)(arguments...); });
    }
    bool HasCome(auto... ways) const { return ((way == ways) || ...); }
    void PlayNextInitSchedule();
    engine::Routine PlayNextInitSchedule_();
    /// For whoever does the work of the present step: to be called at its end. Later calls do nothing.
    Step Next();
    void AfterHalfASecond(Step step);  // touches wait

    // ---- steps that build the lobby
    void RequestChapterInfo(int advChapterID, int crazyChapterID, ChapterInfoRequest::OnChapter onSuccess);
    void InitStep_ChapterInfo(int advChapterID, int crazyChapterID);
    void InitStep_LoadBundles() { PlayNextInitSchedule(); }  // all are shipped with the game
    void InitStep_StageMap(int stageID);
    void InitStep_CrazyMap(bool openCrazyReadyPopup);
    void InitStep_CompleteCrazyMap();
    void InitStep_SceneManagers();
    void InitStep_SceneChanger();
    void InitStep_CloseLoading();
    void CompleteInit();
    void BuildCrazyMap(int stageIdForPimloPos);

    // ---- steps that show how the player comes back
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

    // ---- steps that open a popup, if there is something to tell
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

    // ---- another chapter, another character
    void CreateStageMap(int chapterID, int stageID, Step onEnd);
    void RequestCrazyInfo(int chapterID);
    void OnChangeLobbyScene(EUIEvent& e);
    void OnClickStageChapter(EUIEvent& e);
    void OnClickCrazyChapter(EUIEvent& e);
    void OnRequestCreatingCrazyMap(EUIEvent& e);
    void OnChangedCPE(EUIEvent& e);

    engine::Ref<engine::SceneObject> uiRoot;
    std::vector<Step> initScheduler;
    int curScheduleIndex = -1;  // no step runs
    int finger = -1;            // the one that turns the camera; another does nothing
};

}  // namespace pimlo
