/*
 * Runs the start of the game as a chain of callbacks, from the server's status to the lobby or a
 * cutscene. Awake resets global state and calls InitScene, which adds the event listeners and asks
 * for the service status; the later steps are reached through callbacks that first check that the
 * title still exists. The chain waits for an event in two places: CHANGE_LANGUAGE, let through
 * once by waitFontLoad, and COMPLETE_AGREEMENT. The update and login panels get the next step as
 * their callback.
 */
#include "startup/scenes/SceneTitle.h"
#include <algorithm>
#include <cctype>
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/constants/TYPE_POPUP.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "core/services/DeviceService.h"
#include "data/bundles/AssetBundleManager.h"
#include "data/resources/ResourceAssetService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/storage/UserStorage.h"
#include "data/texts/Localization2.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/tween/UiTween.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/GSStatus.h"
#include "net/account/GSLogin.h"
#include "startup/login/PanelLogin.h"
#include "startup/update/PanelUpdate.h"
#include "ui/PopupControl.h"
#include "ui/settings/PanelLanguageSelection.h"

namespace pimlo {

using engine::Application;
using engine::Format;
using engine::JsonValue;
using engine::Ref;
using engine::Seconds;
using enum PimloEventType;

DESCRIBE(SceneTitle) { FIELDS(uiRoot, lblVersion, widTitleDef, containerL10N, objMask, maskAni, widFontLoad, pbarFontLoad, pbarText); }

/// Callback that calls `next` on this title, if it still exists by then.
static auto Then(SceneTitle* title, auto next) {
    // Holds a Ref and not the bare pointer, since a reply can arrive after the scene has changed.
    // The callback's arguments are dropped, so one helper fits different signatures.
    return [self = Ref(title), next](auto&&...) {
        if (self) (self.Get()->*next)();
    };
}

void SceneTitle::Awake() {
    EventCreator::Init();
    G::Init();
    Application::SetScreenSleep(Application::NEVER_SLEEP);
    sceneType = TYPE_SCENE::Title;
    G::ME = nullptr;  // no player before the login
    widTitleDef->SetActive(false);
    widFontLoad->SetActive(false);
    objMask->SetActive(false);
    PopupControl::CloseLoadingPopup();
    // Has to come before InitScene, which reads the language from UserStorage for the logo and the
    // requests.
    if (UserStorage::IsStructChanged()) UserStorage::Clear();
    ShowVersion("-");
    InitScene();
}

// With version 1.2.0, a test server named "dev" and "7" as `server`, the label reads "1.2.0DEV /
// 7"; on the live server it reads "1.2.0 / 7". Awake passes "-" until the server's reply brings a
// value.
void SceneTitle::ShowVersion(const std::string& server) {
    std::string name = CDSettings::isLiveServer() ? "" : CDSettings::server().name;
    // std::toupper is undefined for most negative values, which a plain char may have, hence the
    // unsigned char.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
    CDSettings::versionString = Format("{0}{1} / {2}", CDSettings::instance().version, name, server);
    lblVersion->SetText(CDSettings::versionString);
}

void SceneTitle::InitScene() {
    BaseScene::InitScene();
    // Both listeners must be in place before the flow starts, because it waits for these events
    // and would otherwise stop there.
    G::ED->AddEventListener(CHANGE_LANGUAGE, this, &SceneTitle::OnChangeLanguage);
    G::ED->AddEventListener(COMPLETE_AGREEMENT, this, &SceneTitle::OnCompleteAgreement);
    InitScene_Title();
    widFontLoad->SetActive(true);
    pbarText->SetText(Localization2::Get("@UI_DYN_INIT_1|1|1"));
    pbarFontLoad->SetValue(0);
    FlowInitScene_RequestServiceStatus();
}

/// Shows the logo of the player's language, or the default one.
void SceneTitle::InitScene_Title() {
    const std::string path = Format("Scene/Panels/Title/TitleL10N/WidTitleBI_{0}", UserStorage::Setting::GetCurLanguage());
    const auto* own = ResourceAssetService::Load<engine::Template>(path);
    if (!own) return widTitleDef->SetActive(true);
    engine::UiRoot::AddChild(*containerL10N, *own);
}

// ---- service status and resources

void SceneTitle::FlowInitScene_RequestServiceStatus() {
    DRequestDefaultParam::LANGUAGE = UserStorage::Setting::GetCurLanguage();
    DRequestDefaultParam::COUNTRY = DeviceService::impl->GetCountryCode(false);
    DRequestParam::defaultParam.isDirty = true;
    // Errors in other scenes also lead back to this one, so an earlier login may still be
    // recorded.
    GSLogin::impl->ClearLoginStatus();
    G::isLockedCSS = true;
    const auto next = Then(this, &SceneTitle::FlowInitScene_RequestResourcesData);
    GSStatus::impl->CheckServiceStatus(next, GSStatus::ServiceStatusCheckType::Default);
}

void SceneTitle::FlowInitScene_RequestResourcesData() {
    G::isLockedCSS = false;
    const auto take = [self = Ref(this)](const JsonValue& reply) {
        if (self) self->FlowInitScene_RequestResourcesData_Complete(reply);
    };
    GSApi::impl->GetResources(DRequestParam("build", CDSettings::instance().bundleNo), take,
                              [](TYPE_ERROR_MSG) { SceneChanger::ChangeToTitle(); });
}

void SceneTitle::FlowInitScene_RequestResourcesData_Complete(const JsonValue& reply) {
    if (reply.Has("bundle")) AssetBundleManager::instance().SetBundleInfos(reply["bundle"]);
    ShowVersion(reply["sv"].Text());
    // Has to be set before CheckLanguage: if the language event came while the flag was still
    // false, OnChangeLanguage would ignore it and the flow would stop.
    waitFontLoad = true;
    G::FONT_LOAD_PROGRESS = 0;
    pbarText->SetText(Localization2::Get("@UI_0166") + " : " + Localization2::Get("@UI_DYN_INIT_5|1|1"));
    StartRoutine(CheckFontLoadProgress());
    CheckLanguage();
    OnInitEnd();
}

engine::Routine SceneTitle::CheckFontLoadProgress() {
    // Has no end of its own; FlowInitScene_RequestNoticeData_Complete stops it by name, so
    // renaming this method means changing the string there too.
    while (true) {
        pbarFontLoad->SetValue(G::FONT_LOAD_PROGRESS);
        co_await Seconds{0.1f};
    }
}

// ---- language

/// Lets the player choose on the first start, after which the title restarts. Otherwise sets the saved language again, which loads its
/// font.
void SceneTitle::CheckLanguage() {
    const bool isChosen = !EncryptedPlayerPrefs::GetString("Setting.language").empty();
    auto* panel = isChosen ? nullptr : PopupControl::OpenPopup<PanelLanguageSelection>(TYPE_POPUP::LanguageSelection, uiRoot.Get());
    // `panel` is also null if the popup does not open; then the current language is set, and the
    // start goes on without a choice.
    panel ? panel->Init(false) : UserStorage::Setting::SetCurLanguage(UserStorage::Setting::GetCurLanguage());
}

void SceneTitle::OnChangeLanguage(EUIEvent&) {
    // The first event clears the flag, so a later change of language does not run the rest of the
    // flow a second time.
    if (std::exchange(waitFontLoad, false)) FlowInitScene_RequestNoticeData();
}

// ---- news and updates

void SceneTitle::FlowInitScene_RequestNoticeData() {
    GSStatus::impl->GetNoticeDataLastUpdated(Then(this, &SceneTitle::FlowInitScene_RequestNoticeData_Complete));
}

void SceneTitle::FlowInitScene_RequestNoticeData_Complete() {
    widFontLoad->SetActive(false);
    StopRoutine("CheckFontLoadProgress");
    FlowInitScene_Agreement();
}

/// New players in Korea have to accept the terms first.
void SceneTitle::FlowInitScene_Agreement() {
    const bool isNew = UserStorage::User::userId.Get().empty();
    // The popup is tried only for a new player in Korea. If it opens, the flow waits for
    // OnCompleteAgreement; in the other cases, including a popup that does not open, the update
    // step follows at once.
    if (!G::IsKorea() || !isNew || !PopupControl::OpenPopup(TYPE_POPUP::agreement, uiRoot.Get())) FlowInitScene_DoUpdateProcess();
}

void SceneTitle::OnCompleteAgreement(EUIEvent&) { FlowInitScene_DoUpdateProcess(); }

void SceneTitle::FlowInitScene_DoUpdateProcess() {
    if (auto* panel = PopupControl::OpenPopup<PanelUpdate>(TYPE_POPUP::update, uiRoot.Get()))
        panel->Init(Then(this, &SceneTitle::FlowInitScene_LoadLocalDatabase));
}

void SceneTitle::FlowInitScene_LoadLocalDatabase() { CheckDB(Then(this, &SceneTitle::FlowInitScene_LoadAssetBundles)); }

void SceneTitle::FlowInitScene_LoadAssetBundles() {
    AssetBundleManager::instance().UnloadBundles(true);
    CheckAssetBundle(Then(this, &SceneTitle::FlowInitScene_Login));
}

// ---- login and start

void SceneTitle::FlowInitScene_Login() {
    AnalyticService::impl->TrackCustomEvent(AnalyticServiceImpl::EVENT_CUSTOM_RESOURCE_LOADED);
    if (auto* panel = PopupControl::OpenPopup<PanelLogin>(TYPE_POPUP::login, uiRoot.Get()))
        panel->Init(Then(this, &SceneTitle::FlowInitScene_Final));
}

void SceneTitle::FlowInitScene_Final() {
    Application::SetScreenSleep(Application::SYSTEM_SLEEP);
    objMask->SetActive(true);
    maskAni->Run();
    AnalyticService::impl->TrackCustomEvent(AnalyticServiceImpl::EVENT_CUSTOM_CLICK_START);
    // The scene changes after this fixed delay and not at the end of the animation, so a longer
    // animation would be cut short.
    StartRoutine(DoAfterDelay(1, Then(this, &SceneTitle::EndMaskAni)));
}

void SceneTitle::EndMaskAni() { G::isFirstAccessRegist ? SceneChanger::ChangeToCutscene() : SceneChanger::ChangeIntoLobbyFromTitle(); }

}  // namespace pimlo
