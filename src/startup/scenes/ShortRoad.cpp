#include "startup/scenes/ShortRoad.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/GSStatus.h"
#include "net/SocialControl.h"
#include "net/account/GSLogin.h"
#include "net/records/LiveRecords.h"
#include "net/records/people/DUserMe.h"
#include "net/records/people/PimloUtil.h"
#include "net/records/runs/DAdventureLobby.h"
#include "startup/scenes/StageStart.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(ShortRoad) { FIELDS(signsIn); }

void ShortRoad::Awake() {
    G::Init();
    sceneType = signsIn ? TYPE_SCENE::Title : TYPE_SCENE::Lobby;
    CheckDB();
}

void ShortRoad::InitScene() {
    BaseScene::InitScene();
    MakeLiveRecords();
    Upstairs::impl->ToggleMiniLoading(true);  // hidden when the stage starts or an error is shown
    OnInitEnd();
    signsIn ? SignIn() : StartStage();
}

/// Called after an error, which the player has already seen.
static void StartAgain() { SceneChanger::ChangeToTitle(); }

/// Logs in like the title for a player who only taps Start.
void ShortRoad::SignIn() {
    const auto isIn = [self = engine::Ref(this)](GSLogin::LoginStatus, bool success) {
        if (self) success ? self->StartStage() : StartAgain();
    };
    const auto logIn = [isIn](bool success, GSLoginImpl::Account account) {
        success ? GSLogin::impl->Login(std::move(account), isIn) : StartAgain();
    };
    const auto checkAccount = [logIn](bool) { GSLogin::impl->CheckAccounts(logIn); };
    const auto findGuest = [checkAccount](bool) { SocialControl::CheckAuth(checkAccount); };
    GSStatus::impl->CheckServiceStatus([findGuest] { SocialControl::Init(findGuest); }, GSStatus::ServiceStatusCheckType::Default);
}

void ShortRoad::StartStage() {
    isSignedIn = true;
    if (wantedStage == NONE) {
        Upstairs::impl->CloseLoadingPopup();
        return Upstairs::impl->ToggleMiniLoading(false);
    }
    if (start) return start();
    const int next = std::exchange(G::isAdvRetry, false) ? G::stageId : G::ME->lastUnlockStageID();
    const int stage = wantedStage ? wantedStage : std::clamp(next, 1, PimloUtil::GetFinalStageID(DAdventureLobby::CHAPTER_LIMIT));
    DRequestParam rp;
    rp.Add("stage", stage);
    rp.Add("boost", "000");
    rp.Add("retry", "1");  // asks for a start without a key, since there is no lobby to get one
    GSApi::impl->StartAdventureMode(
        false, rp, [stage](const JsonValue& reply) { EnterStage(stage, reply); },
        [](TYPE_ERROR_MSG error) { onRefused ? onRefused(error) : StartAgain(); });
}

}  // namespace pimlo
