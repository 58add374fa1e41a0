/*
 * Runs two popups about advertised apps, one that offers an app and one that shows the reward for
 * an installed one, and opens them as steps of a chain in the lobby. Each step picks its data
 * first and only then opens its popup. It calls `next` at once if there is nothing to show, or
 * else leaves it to the panel's OnClosePanel, so the chain goes on either way.
 */
#include "shop/trophies/PanelPromotion.h"
#include "core/G.h"
#include "core/services/AnalyticService.h"
#include "core/services/DeviceService.h"
#include "engine/template/Describe.h"
#include "engine/text/Hash.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "net/RequestUtil.h"
#include "net/records/goods/DPromotionReward.h"
#include "net/records/people/DUserMe.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(PanelPromotion) { FIELDS(btnClose, btnDownload, sprTexture); }
DESCRIBE(PanelPromotionReward) { FIELDS(lblAmount, sprTexture); }
DESCRIBE(LobbyPromotions) {}

// ---- the offer

void PanelPromotion::Init(const PromotionControl::PromotionData& promoted) {
    info = promoted;
    btnClose->onClick.Set({this, &BasePanel::Close});
    btnDownload->onClick.Set({this, &PanelPromotion::OnClick_Download});
    StartTweenWithPicture(info.imgPopup, *sprTexture);
}

void PanelPromotion::OnClick_Download() {
    // An app that is already installed goes straight to the store without a report. Otherwise both
    // handlers given to Ask end in OpenStore, so the store opens whichever of them is called.
    if (PromotionControl::IsInstalled(info)) return OpenStore();
    Ask(this, &GSApiImpl::ReportPromotion, DRequestParam("appid", engine::UrlEscape(info.appId)), &PanelPromotion::OnReported,
        &PanelPromotion::OpenStore);
}

void PanelPromotion::OpenStore() {
    AnalyticService::impl->TrackPromotionClickDownload(info.appId);
    DeviceService::OpenMarket(info.appId);
}

void PanelPromotion::ShowSample() { Init({}); }

// ---- the reward

void PanelPromotionReward::Init(const PromotionControl::PromotionData& info, const DReward& reward) {
    // From now on this mark makes GetInstalledApps and GetOffer pass over the app.
    PromotionControl::MarkApp(info.appId);
    lblAmount->SetText(std::to_string(reward.amount));
    RequestUtil::Texture(info.imgThumb, *sprTexture);
    AnalyticService::impl->TrackPromotionInstalled(info.appId);
}

void PanelPromotionReward::ShowSample() { lblAmount->SetText("20"); }

// ---- in the lobby

void LobbyPromotions::OpenReward(Action next) {
    const auto reward = G::promotionRewards.empty() ? nullptr : G::promotionRewards.front();
    const auto* info = reward ? PromotionControl::Get(reward->appId) : nullptr;
    auto* panel = info ? PopupControl::OpenPopup<PanelPromotionReward>(TYPE_POPUP::promotionReward) : nullptr;
    // `next` may be moved only after this check, because a moved-from action could not be called
    // here.
    if (!panel) return next();
    panel->OnClosePanel = std::move(next);
    panel->Init(*info, *reward);
}

void LobbyPromotions::OpenOffer(Action next) {
    const auto* info = PromotionControl::GetOffer(G::ME->finalClearedStageId);
    auto* panel = info ? PopupControl::OpenPopup<PanelPromotion>(TYPE_POPUP::promotion) : nullptr;
    if (!panel) return next();
    panel->OnClosePanel = std::move(next);
    panel->Init(*info);
}

}  // namespace pimlo
