/*
 * Fills the support tab with the player's ID and the version, and connects its buttons. They lead
 * to web pages, other popups or the prologue. Web pages open in the game's own view or through the
 * device service, depending on the button and, for the privacy policy, on the configuration. The
 * prologue is a routine that plays two movies in turn while input is blocked.
 */
#include "ui/settings/SupportSetting.h"
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/services/DeviceService.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "net/GSStatus.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelWebViewDoor.h"
#include "ui/settings/PanelLanguageSelection.h"
#include "ui/views/Film.h"

namespace pimlo {

using engine::Seconds;
using ExternalUrlType = GSStatus::ExternalUrlType;

DESCRIBE(SupportSetting) {
    FIELDS(lblID, lblVersion, lblID_ios, lblVersion_ios, btnLanguage, btnTermOfService, btnPrivacyPolicy, btnCommunity, btnSupport,
           btnCredit, btnPrologue, btnCoupon, couponAndroid, couponIOS, sprPrologueCover);
}

void SupportSetting::Init() {
    // Both labels get the same text, and a template may lack either. Without a loaded player the
    // ID is left empty.
    for (const auto& label : {lblID, lblID_ios})
        if (label) label->SetText(G::ME ? G::ME->uid : "");
    for (const auto& label : {lblVersion, lblVersion_ios})
        if (label) label->SetText(CDSettings::versionString);
    btnLanguage->Init();

    struct Click {
        // Refers to the member itself. The table lives only during the loop below, so the
        // reference cannot outlast this component.
        engine::Ref<engine::Button>& button;
        void (SupportSetting::*operation)();
    };
    // Pairs each button with its handler. Buttons that the template lacks are skipped, so a new
    // optional button needs just another entry here.
    for (const Click& click : {Click{btnTermOfService, &SupportSetting::OnClick_TermOfService},
                               {btnPrivacyPolicy, &SupportSetting::OnClick_PrivacyPolicy},
                               {btnCommunity, &SupportSetting::OnClick_Community},
                               {btnSupport, &SupportSetting::OnClick_Support},
                               {btnCredit, &SupportSetting::OnClick_Credit},
                               {btnPrologue, &SupportSetting::OnClick_Prologue},
                               {btnCoupon, &SupportSetting::OnClick_Coupon}})
        if (click.button) click.button->onClick.Set({this, click.operation});
    // Stays hidden until PlayPrologue() needs it.
    if (sprPrologueCover) sprPrologueCover->SetActive(false);
    if (couponIOS) couponIOS->SetActive(false);
}

// ---- web pages

static void OpenPage(const std::string& url) {
    // If the popup cannot be opened, the tap has no effect.
    if (auto* view = PopupControl::OpenPopup<PanelWebViewDoor>(TYPE_POPUP::webview)) view->Init(url, false);
}

void SupportSetting::OnClick_TermOfService() { OpenPage(GSStatusImpl::GetExternalUrl(ExternalUrlType::Tos)); }

void SupportSetting::OnClick_PrivacyPolicy() {
    const PolicyInfo& policy = CDSettings::config().policy;
    // With urlFromL10N, policy.url is a text key and the address comes from the localized texts,
    // so it can differ by language. Otherwise policy.url is used directly.
    const std::string url = CDSettings::WholeAddress(policy.urlFromL10N ? Localization2::Get(policy.url) : policy.url);
    // Without a configured address, the page from the server status is shown, always in the game's
    // own view; openExternalBrowser applies only to a configured one.
    if (url.empty()) return OpenPage(GSStatusImpl::GetExternalUrl(ExternalUrlType::Privacy));
    policy.openExternalBrowser ? DeviceService::impl->OpenUrl(url) : OpenPage(url);
}

void SupportSetting::OnClick_Community() { DeviceService::impl->OpenUrl(GSStatusImpl::GetExternalUrl(ExternalUrlType::Community)); }
void SupportSetting::OnClick_Support() { DeviceService::impl->OpenUrl(GSStatus::impl->GetFaqUrl(G::ME->uid, G::ME->name)); }

// ---- panels

void SupportSetting::OnClick_Credit() { PopupControl::OpenPopup(TYPE_POPUP::credit); }
void SupportSetting::OnClick_Coupon() { PopupControl::OpenPopup(TYPE_POPUP::coupon); }

// ---- prologue

void SupportSetting::OnClick_Prologue() { StartRoutine(PlayPrologue()); }

engine::Routine SupportSetting::PlayPrologue() {
    const CDSettings& settings = CDSettings::instance();
    const BuildTargetSpecificConfig& build = CDSettings::config();
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);  // else the back key would close the panel behind the movie
    // Stays up through both movies and the pauses between and after them, and is removed only at
    // the end.
    if (sprPrologueCover) sprPrologueCover->SetActive(true);
    // Waits for the intro to end before going on, so the movies cannot overlap. Choose() gets the
    // build's own movie as well as the general one.
    co_await PlayFilm(MovieInfo::Choose(build.introMovie, settings.introMovie), false);
    co_await Seconds{1};
    co_await PlayFilm(MovieInfo::Choose(build.cutSceneMovie, settings.cutSceneMovie), false);
    co_await Seconds{1};
    if (sprPrologueCover) sprPrologueCover->SetActive(false);
    // Has to name the same type as the block opened above, and comes last so that input stays
    // blocked until the cover is gone.
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

}  // namespace pimlo
