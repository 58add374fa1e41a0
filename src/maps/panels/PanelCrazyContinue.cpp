/*
 * Offers two ways to go on with a crazy chapter, each of which needs an answer from the server.
 * OnClick_Play sends the retry request, after a check of the money if no free continue is left,
 * while OnClick_Watch shows a film first and then reports it. Both replies end in
 * OnSuccess_Continue, which sets the static flags of DCrazyLobby and changes the scene.
 */
#include "maps/panels/PanelCrazyContinue.h"
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AdService.h"
#include "core/services/AnalyticService.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "net/records/goods/DMoney.h"
#include "net/records/goods/TYPE_FILM.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DCrazyLobby.h"
#include "ui/Ask.h"
#include "ui/WatchFilm.h"
#include "ui/dialogs/PanelNeedCoin.h"
#include "ui/money/LabelStyleBuyable.h"

namespace pimlo {

DESCRIBE(PanelCrazyContinue) {
    FIELDS(widAdValid, widAdInvalid, sfxContinue, freeRoot, lblFreeCount, noFreeRoot, noFreePrice, lblNoFreePrice);
    OPERATIONS(OnClick_Close, OnClick_Play, OnClick_Watch);
}

static constexpr const char* WHAT = "RETRY_CRAZY";  // name for analytics

static int FreeContinues() { return G::ME ? G::ME->GetItemCount(TYPE_REWARD::retryCrazy) : 0; }
static std::string Stage() { return std::to_string(G::stageId); }

void PanelCrazyContinue::InitPanel() {
    autoStartTween = false;
    ShowPrice();
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        if (sfxContinue) sfxContinue->Play();
        ShowFilm();
    });
}

/// The price is the text of lblNoFreePrice in the template. It has to match what the server charges.
void PanelCrazyContinue::ShowPrice() {
    const int free = FreeContinues();
    freeRoot->SetActive(free > 0);
    noFreeRoot->SetActive(free == 0);
    if (free > 0) return lblFreeCount->SetText(std::to_string(free));
    noFreePrice->Init(*lblNoFreePrice);
    // A text that isn't a number gives a price of 0. Only the display uses this value:
    // OnClick_Play checks the money against G::PRICE->retryRevive.
    noFreePrice->SetData(TYPE_MONEY::cube, int(engine::ParseInt(lblNoFreePrice->Text()).value_or(0)));
}

void PanelCrazyContinue::ShowFilm() {
    const bool isThere = !AdService::impl->IsFailedRequest();
    // isThere was read before the reset, so this opening still shows widAdInvalid.
    if (!isThere) AdService::impl->Reset();
    widAdValid->SetActive(isThere);
    widAdInvalid->SetActive(!isThere);
}

// ---- free continue or money

void PanelCrazyContinue::OnClick_Play() {
    // With 2 free continues, the money check and TrackBuy are skipped. The request below is the
    // same either way and doesn't tell the server which way was used.
    if (FreeContinues() == 0) {
        const DPrice& price = G::PRICE->retryRevive;
        if (!G::MONEY->IsBuyable(price)) return PanelNeedCoin::Offer(price);
        AnalyticService::impl->TrackBuy(WHAT, 1, Stage());
    }
    Ask(this, &GSApiImpl::BuyRetryCrazyMode, DRequestParam("crazy", G::LOBBY_CRA->id), &PanelCrazyContinue::OnBought,
        &PanelCrazyContinue::Close);
}

void PanelCrazyContinue::OnBought(const engine::JsonValue&) {
    AnalyticService::impl->TrackUse(WHAT, 1, Stage());
    OnSuccess_Continue();
}

// ---- video ad

void PanelCrazyContinue::OnClick_Watch() {
    // The panel may be gone when the film ends, so the callback keeps a Ref and stops if it is
    // empty.
    const auto report = [self = engine::Ref(this)] {
        if (!self) return;
        DRequestParam rp("scene", int(TYPE_FILM::crazyContinue));
        rp.Add("pcode", G::LOBBY_CRA->id);
        Ask(self.Get(), &GSApiImpl::ReportWatchAd, rp, &PanelCrazyContinue::OnFilmReported, &PanelCrazyContinue::Close);
    };
    WatchFilm(WHAT, report, std::to_string(G::LOBBY_CRA->id));
}

void PanelCrazyContinue::OnFilmReported(const engine::JsonValue&) {
    // Counted when the server has answered the report, not when the film ends.
    AnalyticService::impl->TrackWatchComplete(WHAT, std::to_string(G::LOBBY_CRA->id));
    OnSuccess_Continue();
}

void PanelCrazyContinue::OnSuccess_Continue() {
    // The panel is on its way out from here on, so the rest uses static state only.
    DestroyWithoutTween();
    DCrazyLobby::IsCrazyFailed = false;
    DCrazyLobby::Continue = true;
    SceneChanger::ChangeIntoLobbyAndOpenReady();
}

}  // namespace pimlo
