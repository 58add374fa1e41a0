/*
 * Offers a revive while a countdown runs, and reports the outcome through one of two callbacks.
 * The caller hands them over with Init(): onRollback receives the kind of revive, and onCancel
 * runs when the panel is closed, the time runs out or a request fails. Buying and watching an ad
 * both need a successful server reply before Rollback() ends the panel. Either button stops the
 * countdown first, so that it cannot close the panel during a purchase or a video. Buying cubes in
 * the popup sets purchaseMoneyForRevive, and Show() then buys the revive.
 */
#include "ingame_ui/revive/PanelGameRollbackBuyConfirm.h"
#include <string>
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/tween/Tweens.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/TYPE_FILM.h"
#include "net/records/people/DUserMe.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/WatchFilm.h"
#include "ui/dialogs/PanelNeedCube.h"
#include "ui/money/LabelStyleBuyable.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::Seconds;
using engine::world;

DESCRIBE(PanelGameRollbackBuyConfirm) {
    FIELDS(BEGIN_COUNT, widAdValid, widAdInvalid, countLabel, countHop, countRing, sfxContinue, freeRoot, noFreeRoot, lblFreeCount,
           lblPrice, lblCubePriceStyle, pimloView);
    OPERATIONS(OnClick_Close, OnClick_Play, OnClick_Watch);
}

static std::string Stage() { return std::to_string(G::stageId); }
static int OwnedRevives() { return G::ME->GetItemCount(TYPE_REWARD::revive); }

void PanelGameRollbackBuyConfirm::Init(std::function<void(TYPE_REVIVE)> rollback, Action cancel) {
    onRollback = std::move(rollback);
    onCancel = std::move(cancel);
}

// ---- opening

void PanelGameRollbackBuyConfirm::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    ListenToShops();
    StartTweenDelay([this] {
        InitPrice();
        InitButtons();
        pimloView->CreateModel(G::ME->car->mid);
        pimloView->SetAnimation("Crash2");
        // The character lies to the left or to the right, as if thrown aside.
        engine::Vec3 at = pimloView->Owner().LocalPosition();
        // The distance stays between 380 and 580, so the character is never placed near the
        // middle: 450 gives x = 450 or -450.
        at.x = engine::Random::Range(380.f, 580.f) * (engine::Random::Range(0, 2) ? 1.f : -1.f);
        pimloView->Owner().SetLocalPosition(at);
        countLabel->SetText(std::to_string(BEGIN_COUNT));
    });
}

void PanelGameRollbackBuyConfirm::InitPrice() {
    const int owned = OwnedRevives();
    freeRoot->SetActive(owned > 0);
    noFreeRoot->SetActive(owned <= 0);
    lblFreeCount->SetText(std::to_string(owned));
    const DPrice& price = G::PRICE->retryRevive;
    lblPrice->SetText(engine::Format(price.type == TYPE_MONEY::coin ? ":coin: {0:N0}" : "💎 {0:N0}", price.price));
    lblCubePriceStyle->Init(*lblPrice);
    lblCubePriceStyle->SetData(price.type, price.price);
}

void PanelGameRollbackBuyConfirm::InitButtons() {
    // Kept before Reset(), so that the ad still shows as unavailable this time.
    const bool hasFailed = AdService::impl->IsFailedRequest();
    if (hasFailed) AdService::impl->Reset();
    widAdValid->SetActive(!hasFailed);
    widAdInvalid->SetActive(hasFailed);
}

void PanelGameRollbackBuyConfirm::ListenToShops() {
    using Self = PanelGameRollbackBuyConfirm;
    using enum PimloEventType;
    if (!G::ED) return;
    G::ED->AddEventListener(OPEN_SHOP_CUBE, this, &Self::OnOpenShopCube);
    G::ED->AddEventListener(CLOSE_SHOP_CUBE, this, &Self::OnCloseShopCube);
    G::ED->AddEventListener(OPEN_SHOP_COIN, this, &Self::OnOpenShopCoin);
    G::ED->AddEventListener(CLOSE_SHOP_COIN, this, &Self::OnCloseShopCoin);
}

void PanelGameRollbackBuyConfirm::LazyStart() {
    BasePanel::LazyStart();
    StartCount();
}

// ---- the countdown

void PanelGameRollbackBuyConfirm::StartCount() {
    // Ends an earlier countdown first; otherwise two would run, and the older one could close the
    // panel too soon.
    StopCount();
    countEnd = world.time + BEGIN_COUNT;
    countRoutine = StartRoutine(CountDown());
}

engine::Routine PanelGameRollbackBuyConfirm::CountDown() {
    // Zero is a tick of its own and lasts a second too: from 5, there are six ticks, and the panel
    // closes after about six seconds.
    for (int count = BEGIN_COUNT; count >= 0; --count) {
        sfxContinue->Play();
        countLabel->SetText(std::to_string(count));
        countHop->ResetToBeginning();
        countHop->PlayForward();
        co_await Seconds{1};
    }
    Close();
}

/// Moves the ring smoothly between the ticks of the countdown, and stops with it.
void PanelGameRollbackBuyConfirm::Update() {
    // Falls from 1 to 0 over BEGIN_COUNT seconds: with 10, the value is 0.6 after four seconds, as
    // the label changes to 6.
    if (countRoutine.IsRunning()) countRing->SetValue(float(countEnd - world.time) / float(BEGIN_COUNT));
}

// ---- revive for money

void PanelGameRollbackBuyConfirm::OnClick_Play() {
    StopCount();
    // An owned revive is used before money is spent. Both ways send the same request, but
    // TrackBuy() is called just for the paid one.
    if (OwnedRevives() > 0) return ProcBuy();
    if (G::MONEY->IsBuyable(G::PRICE->retryRevive)) return RequestReviveByMoney();
    // Without enough coins the countdown starts again from the top; without enough cubes it stays
    // stopped while the popup is open.
    G::PRICE->retryRevive.type == TYPE_MONEY::cube ? OpenNeedCube() : StartCount();
}

void PanelGameRollbackBuyConfirm::OpenNeedCube() {
    // The popup may outlive this panel, so the callbacks test the Ref before they use it.
    const auto countAgain = [self = engine::Ref(this)] {
        if (self) self->StartCount();
    };
    BasePanel* panel = PopupControl::OpenPopup(TYPE_POPUP::needCube);
    if (!panel) return countAgain();
    auto* needCube = dynamic_cast<PanelNeedCube*>(panel);
    if (!needCube) return void(panel->OnClosePanel = countAgain);
    needCube->onClickClose = countAgain;
    // Sets a flag and buys nothing yet; Show() acts on it once the shops are closed.
    needCube->onPurchase = [self = engine::Ref(this)] {
        if (self) self->purchaseMoneyForRevive = true;
    };
}

void PanelGameRollbackBuyConfirm::RequestReviveByMoney() {
    AnalyticService::impl->TrackBuy("REVIVE", 1, Stage());
    ProcBuy();
}

void PanelGameRollbackBuyConfirm::ProcBuy() {
    using Self = PanelGameRollbackBuyConfirm;
    // A failed request runs Close(), and so ends in onCancel.
    Ask(this, &GSApiImpl::BuyRevive, DRequestParam("stage", G::stageId), &Self::ProcBuy_Complete, &Self::Close);
}

void PanelGameRollbackBuyConfirm::ProcBuy_Complete(const engine::JsonValue&) {
    AnalyticService::impl->TrackUse("REVIVE", 1, Stage());
    Rollback(TYPE_REVIVE::money);
}

/// Called when a shop that covered the panel has closed. If the player has bought money there, buys the revive at once.
void PanelGameRollbackBuyConfirm::Show() {
    BasePanel::Show();
    // While a shop is open the flag is left alone, as the test stops before exchange(). Afterwards
    // it is read and cleared in one step, so one purchase leads to at most one attempt.
    if (openShopCube || openShopCoin || !std::exchange(purchaseMoneyForRevive, false)) return;
    if (G::MONEY->IsBuyable(G::PRICE->retryRevive)) RequestReviveByMoney();
}

// ---- revive for a video ad

/// If there is no video, the countdown stays stopped until the player presses a button.
void PanelGameRollbackBuyConfirm::OnClick_Watch() {
    StopCount();
    const auto claim = [self = engine::Ref(this)] {
        if (self) self->ProcWatch();
    };
    WatchFilm("REVIVE", claim, Stage());
}

void PanelGameRollbackBuyConfirm::ProcWatch() {
    using Self = PanelGameRollbackBuyConfirm;
    DRequestParam rp("scene", int(TYPE_FILM::revive));
    rp.Add("pcode", G::stageId);
    Ask(this, &GSApiImpl::ReportWatchAd, rp, &Self::ProcWatch_Complete, &Self::Close);
}

void PanelGameRollbackBuyConfirm::ProcWatch_Complete(const engine::JsonValue&) {
    AnalyticService::impl->TrackWatchComplete("REVIVE", Stage());
    Rollback(TYPE_REVIVE::watch);
}

// ---- result

void PanelGameRollbackBuyConfirm::Rollback(TYPE_REVIVE kind) {
    StopCount();
    // Dropped before the callback runs, so that a Close() during it cannot report a cancel as
    // well. The exchange() below empties onRollback, so the revive is reported once at most.
    onCancel = {};
    if (const auto revive = std::exchange(onRollback, {})) revive(kind);
    DestroyWithoutTween();
}

void PanelGameRollbackBuyConfirm::Close() {
    StopCount();
    // The reverse of Rollback(): the revive can no longer be reported, and a second Close() finds
    // onCancel empty.
    onRollback = {};
    if (const Action end = std::exchange(onCancel, {})) end();
    DestroyWithoutTween();
}

void PanelGameRollbackBuyConfirm::ShowSample() {
    // Replaces the shared records with a sample in which 10 cubes cover the price of 3.
    G::ME = std::make_shared<DUserMe>();
    G::ME->car = std::make_shared<DCar>();
    G::ME->car->mid = 1;
    G::MONEY = std::make_shared<DMoney>();
    G::MONEY->cube = 10;
    G::PRICE = std::make_shared<DPriceTable>();
    G::PRICE->retryRevive = {TYPE_MONEY::cube, 3};
}

}  // namespace pimlo
