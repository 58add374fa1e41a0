/*
 * Runs a ready panel from opening to the start of the game, while the game modes supply the hooks
 * for requests, battery type and StartGame. The first request brings the data of the game and
 * perhaps a reward for a video ad. The second begins in PrepareStartGame and runs alongside the
 * battery animation; CheckReadyActEnd brings the two together through the isFinished flags.
 * Boosters are paid during selection, so each way out must settle them: Close and Fail refund
 * them, and a start calls Spend.
 */
#include "ingame_ui/ready/PanelGameReadyBase.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/tween/Tweens.h"
#include "ingame_ui/ready/MyUnit.h"
#include "net/DRequestParam.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DBattery.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/DReward.h"
#include "net/records/goods/TYPE_FILM.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/WatchFilm.h"
#include "ui/doors/PanelKeyDoor.h"
#include "ui/money/LobbyBattery.h"
#include "ui/rewards/PanelRewardConfirmBase.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using enum PimloEventType;
using This = PanelGameReadyBase;

DESCRIBE(PanelGameReadyBase) {
    FIELDS(btnClose, btnStart, btnAd, aniBatteryUse, readyActEndPos, readyActEndScale, battery, booster, myUnitName, skillIconControlList,
           pimloView, petView, tweenAd, listAdTexture);
    OPERATIONS(OnClick_Close);
}

// ---- opening and closing

void PanelGameReadyBase::InitPanel() {
    autoStartTween = false;
    btnClose->onClick.Set({this, &This::OnClick_Close});
    if (btnStart) btnStart->onClick.Set({this, &This::OnClick_Start});
    if (readyActEndPos) readyActEndPos->onFinished.Set({this, &This::OnReadyActEnd_Pos});
    if (readyActEndScale) readyActEndScale->onFinished.Set({this, &This::OnReadyActEnd_Scale});
    if (aniBatteryUse) aniBatteryUse->SetActive(false);
    // Clears what an earlier opening may have left, since a flag that is still set would block the
    // start button or start the game too early.
    isStarting = isFinishedReadyActPos = isFinishedReadyActScale = isFinishedReadyActRequest = false;
    Listen(true);
    pimloView->Init();
    petView->Init();
    if (myUnitName) myUnitName->Init();
    for (auto& skills : skillIconControlList) skills->Init();
    InitAdButton();
    Game::isFirstPlay = false;  // only stages have a first time, which is in their reply
    InitGameMode();
    if (battery) battery->SetBatteryType(GetBatteryType());
    RequestGameReady();
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGameReadyBase::Listen(bool on) {
    if (!G::ED) return;
    EventDispatcher& events = *G::ED;
    // Removing first means that a repeated InitPanel doesn't leave two registrations, which would
    // handle one event twice.
    events.RemoveEventListener(CLICK_GAME_READY_BTN_CLOSE, this, &This::OnUIEvent_ClickClose);
    events.RemoveEventListener(CLICK_GAME_START_BTN, this, &This::OnUIEvent_ClickStart);
    if (!on) return;
    events.AddEventListener(CLICK_GAME_READY_BTN_CLOSE, this, &This::OnUIEvent_ClickClose);
    events.AddEventListener(CLICK_GAME_START_BTN, this, &This::OnUIEvent_ClickStart);
}

void PanelGameReadyBase::LazyStart() {
    BasePanel::LazyStart();
    OnShow();
}

void PanelGameReadyBase::Close() {
    Listen(false);
    // Gives the money back but keeps the saved selection, so the same boosters can be selected
    // again the next time.
    if (booster) booster->Clear();
    DestroyWithTween();
}

/// Called after a request has failed and the player has read the message.
void PanelGameReadyBase::Fail() {
    Listen(false);
    if (booster) booster->Clear();
    DestroyWithoutTween();
}

// ---- first request: data of the game

void PanelGameReadyBase::AskReady(Command command, const DRequestParam& rp) {
    Ask(this, command, rp, &This::RequestGameReady_Completed, &This::Fail);
}
void PanelGameReadyBase::AskReady(PlainCommand command) { Ask(this, command, &This::RequestGameReady_Completed, &This::Fail); }

/// Blocks input until the reply is displayed. If the player could close the panel before, boosters would be paid on a hidden panel.
void PanelGameReadyBase::RequestGameReady_Completed(const JsonValue& reply) {
    // The wait object is shared so that copies of this callback refer to the same one. It is
    // created when the reply arrives and ended when the opening tween is over.
    DoAfterTweenCompleted([this, reply, waiting = std::make_shared<Waiting>()] {
        waiting->End();
        HandleRequestGameReady(reply);
    });
}

void PanelGameReadyBase::HandleRequestGameReady(const JsonValue& reply) {
    if (!reply["lucky"].Size()) return;
    // Must be read before adReward is overwritten below. A later reply still replaces the reward
    // itself, only the button is left as it is.
    const bool isOffered = adReward != nullptr;
    adReward = std::make_shared<DReward>(reply["lucky"][0]);
    if (!isOffered) InitAdButton();  // otherwise the button would change its picture while the player looks at it
}

void PanelGameReadyBase::InitBooster() {
    if (booster) booster->Init();
}

// ---- second request: start of the game

bool PanelGameReadyBase::CheckBattery() const { return G::BATTERY->CanUse(GetBatteryType()); }

void PanelGameReadyBase::PrepareStartGame() {
    // Ignores a second tap while the start is under way. The flag is set only after the battery
    // check, so a player who was sent to the key popup can tap again. It isn't reset on failure,
    // because Fail removes the panel.
    if (isStarting) return;
    if (!CheckBattery()) {
        if (auto* keys = PopupControl::OpenPopup<PanelKeyDoor>(batteryPopupType)) keys->Init();
        return;
    }
    isStarting = true;
    ActGameReady();
    RequestGameStart();
}

void PanelGameReadyBase::ActGameReady() {
    if (battery && readyActEndPos && btnStart) {
        // Position tweens work in the space of the parent, so the world positions of the battery
        // icon and the start button are converted first.
        engine::SceneObject& way = *readyActEndPos->Owner().Parent();
        readyActEndPos->from = way.ToLocal(battery->GetIconWorldPos());
        readyActEndPos->to = way.ToLocal(btnStart->Owner().Position());
    }
    if (aniBatteryUse) aniBatteryUse->SetActive(true);
    if (!readyActEndPos) return;
    readyActEndPos->ResetToBeginning();
    readyActEndPos->PlayForward();
}

void PanelGameReadyBase::AskStart(Command command, DRequestParam rp, const char* place) {
    if (booster) booster->TrackBuy(place);
    // One digit for each booster: with only the second selected, the server gets "010". The
    // selection must be read here, before Spend clears it.
    rp.Add("boost", booster ? booster->GetBoosterInfoForServer() : "000");
    G::MONEY->Order();
    Ask(this, command, rp, &This::RequestGameStart_Completed, &This::Fail);
}

void PanelGameReadyBase::InitGame(const std::shared_ptr<DMap>& map, int heart, const JsonValue& reply) {
    // A missing map is reported as a failure, and RequestGameStart_Completed then stops at its
    // HasFailed check instead of starting a game without data.
    if (!map) return ReplyReader::Fail("map");
    Game::InitData(map, heart, reply);
}

void PanelGameReadyBase::RequestGameStart_Completed(const JsonValue& reply) {
    HandleRequestGameStart(reply);
    if (ReplyReader::HasFailed()) return;
    // Input stays blocked until CheckReadyActEnd closes this popup, right before the game starts.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    if (readyActEndScale) {
        readyActEndScale->ResetToBeginning();
        readyActEndScale->PlayForward();
    }
    isFinishedReadyActRequest = true;
    // Needed for a panel without a battery or one that is hidden: no animation callback may follow
    // that would start the game.
    CheckReadyActEnd();
}

void PanelGameReadyBase::OnReadyActEnd_Pos() {
    isFinishedReadyActPos = true;
    CheckReadyActEnd();
}
void PanelGameReadyBase::OnReadyActEnd_Scale() {
    isFinishedReadyActScale = true;
    CheckReadyActEnd();
}

/// Called when another panel covers this one, which can happen even when the game is about to start.
void PanelGameReadyBase::Hide() {
    BasePanel::Hide();
    // Hiding can be the last condition to be met, if the reply is already there and only the
    // animation was still running.
    CheckReadyActEnd();
}

/// Starts the game when request and animation are complete. While the panel is hidden, the animation is not waited for.
void PanelGameReadyBase::CheckReadyActEnd() {
    const bool isShown = !battery || !IsActive() || (isFinishedReadyActPos && isFinishedReadyActScale);
    // The order matters: the request flag is used up only when the animation condition holds. If
    // the position tween ends first and the scale tween later, the first call leaves the flag set
    // and the second starts the game. Any further call finds it false, so StartGame runs once.
    if (!isShown || !std::exchange(isFinishedReadyActRequest, false)) return;
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // Has to come before StartGame, because removing the panel destroys the booster row, which
    // refunds whatever is still selected.
    if (booster) booster->Spend();
    StartGame();
}

// ---- booster for a video ad

/// Offers a video ad, unless the last one has failed to load or no reply has named a reward yet.
void PanelGameReadyBase::InitAdButton() {
    if (!btnAd) return;
    for (auto& picture : listAdTexture) picture->SetActive(false);
    // One random picture is shown after all have been hidden, so two never overlap.
    if (!listAdTexture.empty()) listAdTexture[std::size_t(engine::Random::Range(0, int(listAdTexture.size())))]->SetActive(true);
    const bool isThere = adReward && !AdService::impl->IsFailedRequest();
    btnAd->Owner().SetActive(isThere);
    if (!isThere) return;
    btnAd->onClick.Set({this, &This::OnClick_Ad});
    if (!tweenAd) return;
    tweenAd->ResetToBeginning();
    tweenAd->PlayForward();
}

void PanelGameReadyBase::WatchAd() {
    WatchFilm("ready", [self = engine::Ref(this)] {
        if (self) self->ReportWatched();
    });
}

void PanelGameReadyBase::ReportWatched() {
    // No failure handler is passed, unlike in the two game requests, so Fail isn't called and the
    // panel isn't closed for the sake of an ad.
    Ask(this, &GSApiImpl::ReportWatchAd, DRequestParam("scene", int(TYPE_FILM::beforeRun)), &This::WatchAd_RequestRewardCompleted);
}

void PanelGameReadyBase::WatchAd_RequestRewardCompleted(const JsonValue&) {
    AnalyticService::impl->TrackWatchComplete("ready", "");
    // The reward is granted, so the offer disappears and can't be used a second time.
    btnAd->Owner().SetActive(false);
    const auto take = [self = engine::Ref(this)] {
        if (!self || !self->booster) return;
        // Refund before the stock changes, because Clear tells paid boosters from stocked ones by
        // the old amount. Refresh then selects the saved ones again, now taking the new booster
        // from stock where it can.
        self->booster->Clear();
        self->booster->UpdateAmount(self->adReward->type);
        self->booster->Refresh();
    };
    auto* panel = PopupControl::OpenPopup<PanelAdRewardConfirm>(TYPE_POPUP::adRewardConfirm);
    // If the confirmation can't open, the row is updated at once; otherwise this waits until the
    // player closes it.
    if (!panel) return take();
    panel->OnClosePanel = take;
    panel->Init(*adReward);
}

}  // namespace pimlo
