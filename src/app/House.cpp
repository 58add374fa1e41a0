/*
 * Fills the hooks through which lower layers call upwards. Open installs a House, the sound
 * surroundings, the bundle requests and several callbacks, then sets the language of the texts.
 * Many of the methods pass the call straight on to a singleton or a static control.
 * ConnectDatabase does more: it runs its callback once the tables are loaded, or shows an error
 * whose OK button leads to the title. Apart from these calls, a frame step watches for failed
 * saves.
 */
#include "app/House.h"
#include "app/StandIns.h"
#include "core/G.h"
#include "core/scenes/BaseScene.h"
#include "core/scenes/SceneChanger.h"
#include "core/schedule/TaskRunner.h"
#include "core/services/AdService.h"
#include "core/services/PermissionService.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/files/PersistentAssetService.h"
#include "data/looks/MaterialColorManager.h"
#include "data/pools/ObjectPool.h"
#include "data/pools/ResourcePreLoader.h"
#include "data/sound/SoundManager.h"
#include "data/sound/SoundSurroundings.h"
#include "data/storage/UserStorage.h"
#include "data/tables/SQLiteManager.h"
#include "data/texts/LanguageSettings.h"
#include "data/texts/Localization2.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "engine/ui/TextTable.h"
#include "modes/car/CarActor.h"
#include "modes/motion/ParamControl.h"
#include "net/BundleRequests.h"
#include "net/ChapterInfoRequest.h"
#include "net/DRequestParam.h"
#include "net/GSStatus.h"
#include "net/RequestUtil.h"
#include "net/account/GSHeartBeat.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "shop/trophies/PromotionControl.h"
#include "startup/services/AdServiceSdk.h"
#include "startup/services/LocalNotificationControl.h"
#include "startup/update/PanelUpdate.h"
#include "ui/BackButtonControl.h"
#include "ui/PopupControl.h"
#include "ui/UIRootManager.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/notices/CommonNotificationGame.h"
#include "ui/settings/ResolutionControl.h"
#include "world/effects/GameFX.h"
#include "world/maps/MapDataLoader.h"
#include "world/stage/LightControl.h"
#include "world/stage/StageSetting.h"

namespace pimlo {

using engine::Frames;

// The player, the car and the pet may each be null. What is missing is left out, so the list has
// zero, one or two names, the car's first.
static std::vector<std::string> PlayerBundles() {
    std::vector<std::string> names;
    if (G::ME && G::ME->car) names.push_back(AssetBundleSettings::GetCarBundleName(G::ME->car->mid));
    if (G::ME && G::ME->pet) names.push_back(AssetBundleSettings::GetPetBundleName(G::ME->pet->mid));
    return names;
}

// Without a GameFX in the world there is nothing to create, and the list stays empty.
static std::vector<engine::SceneObject*> GameEffects() {
    auto* effects = engine::world.FindComponent<GameFX>();
    return effects ? effects->Instantiate() : std::vector<engine::SceneObject*>();
}

/// Tells the sound system about the stage and its cars.
struct SoundHouse : SoundSurroundingsImpl {
    // Returns nothing for a world without a StageSetting, which differs from a stage whose music
    // name is empty.
    std::optional<Stage> CurrentStage() override {
        const auto* setting = engine::world.FindComponent<StageSetting>();
        return setting ? std::optional(Stage{setting->bgmName, setting->ambientSoundType}) : std::nullopt;
    }
    PimloSfxRepository* SfxRepositoryOf(engine::Ref<CarActor> car) override { return car ? car->sfxRepository.Get() : nullptr; }
    bool IsGiant(engine::Ref<CarActor> car) override { return car && car->ctlParam->isGiantMode; }
};

void House::Open() {
    StandIns::Open();
    Upstairs::impl = std::make_unique<House>();
    SoundSurroundings::impl = std::make_unique<SoundHouse>();
    AssetBundleRequests::impl = std::make_unique<BundleRequests>();
    // Stores only the address of the function, so the car and pet are looked up at each call and
    // not now.
    AssetBundleSettings::GetPlayerBundles = &PlayerBundles;
    ResourcePreLoader::CreateEffects = &GameEffects;
    ChapterInfoRequest::GetInstalledApps = &PromotionControl::GetInstalledApps;
    PanelUpdate::FetchPromotion = [](const std::string& address, std::function<void()> onEnd) {
        // onEnd takes no argument, so the flag from FetchData is dropped and the caller goes on in
        // the same way for both values.
        PromotionControl::FetchData(address, [onEnd](bool) { onEnd(); });
    };
    MapDataLoader::request = [](const std::string& url, auto onSuccess, auto onFailure) {
        // Drops the kind of error, because onFailure takes no argument. Both lambdas hold copies,
        // so they do not depend on the locals of this function after it has returned.
        const auto fail = [onFailure](TYPE_ERROR_MSG) { onFailure(); };
        const auto take = [onSuccess, fail](const engine::JsonValue& reply) {
            // A reply without a map counts as a failed request; the player is told of both.
            reply.Has("blocks") ? onSuccess(reply) : RequestUtil::OnFailure(Request::HttpError::InternalServerError, fail);
        };
        RequestUtil::TextJson(url, take, fail, true);
    };
    engine::TextTable::SetLanguage(LanguageSettings::instance().GetCurLanguage());
}

void House::InitLanguages() { LanguageSettings::instance().Init(); }
void House::CreateFolder(std::string_view path) { PersistentAssetService::impl->CreateDirectory(path); }
std::optional<std::string> House::ReadTextTable() { return Localization2::ReadTable(); }

// The options are not used: the service is created without them.
void House::InitAds(const std::map<std::string, std::string>&) { AdService::impl = std::make_unique<AdServiceSdk>(); }

void House::InitPermissions() { PermissionService::impl->Init(); }
void House::StartLocalNotifications() { LocalNotificationControl::instance().Init(); }

void House::SetPushId(std::string_view id) {
    // The id is stored before the flag is set, so whoever reacts to the flag finds the new id.
    DRequestDefaultParam::PUSH_ID = id;
    DRequestParam::defaultParam.isDirty = true;
}

void House::FindUiRoot() { UIRootManager::instance().Init(); }
void House::SetDefaultLight() { LightControl::instance().SetDefaultLight(); }
float House::SavedGameQuality() { return UserStorage::Setting::gameQuality; }
void House::ClearPools() { ObjectPool::AllClear(); }
void House::StartSound(TYPE_SCENE scene) { SoundManager::instance().Init(scene); }
void House::StartMaterialColours() { MaterialColorManager::Init(); }
void House::StartResolution() { ResolutionControl::instance().Init(); }
void House::SetResolutionByQuality(std::function<void()> onEnd) { ResolutionControl::instance().SetResolutionByQuality(std::move(onEnd)); }
void House::AddBackButton(BaseScene& scene) { scene.Owner().Add<BackButtonControl>().Init(scene, scene.sceneType); }

/// The game cannot run without its tables: shows an error, then returns to the title, which tries again.
static engine::Routine TellOfNoDatabase() {
    co_await Frames{1};  // the scene that asks is still being built
    // OpenErrorPopup may return null, and then no message appears. The change to the title waits
    // for OK, while this routine ends as soon as the panel is set up.
    if (CommonErrorPanel* panel = PopupControl::OpenErrorPopup())
        panel->SetType(TYPE_ERROR_MSG::none).SetOkCallback([](TYPE_ERROR_MSG) { SceneChanger::ChangeToTitle(); }).Init(0);
}

// If the tables are already loaded, the callback runs before this returns. Otherwise it is stored
// first and Connect is called afterwards, so that a load which ends inside Connect still finds it.
// If Connect returns false, the callback is dropped and the error is shown instead.
void House::ConnectDatabase(std::function<void()> onConnected) {
    SQLiteManager& manager = SQLiteManager::instance();
    if (manager.connected()) return onConnected();
    manager.onLoadDB = [&manager, onConnected = std::move(onConnected)] {
        std::function<void()> next = onConnected;  // a copy, because the next line destroys this function
        // Cleared before next() and not after it, because next() may store a new callback, which
        // would then be lost.
        manager.onLoadDB = nullptr;
        next();
    };
    if (manager.Connect("kiva7")) return;
    // Otherwise a later load could still run the callback of this failed attempt.
    manager.onLoadDB = nullptr;
    TaskRunner::Run(TellOfNoDatabase());
}

void House::ForgetPopups() { PopupControl::Clear(); }
void House::OpenLoadingPopup() { PopupControl::OpenLoadingPopup(); }
void House::CloseLoadingPopup() { PopupControl::CloseLoadingPopup(); }
void House::OpenBlackScreen() { PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::black); }
void House::ToggleMiniLoading(bool isShown) { PopupControl::ToggleMiniLoadingPopup(isShown); }
bool House::HasRetryConfirmPopup() { return PopupControl::HasRetryConfirmPopup(); }
void House::CloseErrorPopups() { PopupControl::PassErrorPopups(); }
void House::ShowNotice(std::string_view textSpec, float seconds) {
    PopupControl::ShowGameNotification(Localization2::Get(textSpec), seconds);
}

/// Tells the player when saving fails. Shown once until saving works again, or again in the next scene if the notice disappeared with the
/// old one.
static engine::FrameStep unsaved{engine::Phase::End,
                                 [] {
                                     // The step has no object to keep its state in, so both values
                                     // are static and last from frame to frame. end is the time at
                                     // which the notice should have run its course; 0 means that
                                     // none has been shown since saving last worked.
                                     static engine::Ref<CommonNotificationGame> notice;
                                     static double end = 0;
                                     const double now = engine::world.realTime;
                                     // Once saving works, end goes back to 0, so the next failure
                                     // is told at once.
                                     if (!engine::Preferences::HasFailed()) return void(end = 0);
                                     // Waits while the notice is visible, and stays quiet after it
                                     // has had its full time. If it is shown at 100, end is 104.
                                     // If it vanishes with its scene at 102, it is shown again and
                                     // end becomes 106; if it lasts until after 104, nothing more
                                     // appears.
                                     if (notice || (end > 0 && now > end)) return;
                                     notice = PopupControl::ShowGameNotification(Localization2::Get("@UI_DYN_NOT_SAVED"), 4);
                                     // Without a notice end keeps its value. For a first attempt
                                     // that is 0, so the next frame tries again.
                                     if (notice) end = now + 4;
                                 },
                                 101};

void House::ResetServiceStatus() { GSStatus::impl->ResetServiceStatus(GSStatus::ServiceStatusResetType::Default); }
void House::CheckServiceStatusOnResume(std::function<void()> onComplete) {
    GSStatus::impl->CheckServiceStatus(std::move(onComplete), GSStatus::ServiceStatusCheckType::Resume);
}
void House::StopHeartbeat() { GSHeartBeatControl::instance().Stop(); }
void House::ResetHeartbeat() { GSHeartBeatControl::instance().Reset(GSHeartBeat::HeartBeatResetType::All); }

bool House::HasSeenIntro() { return UserStorage::Setting::hasSeenIntro; }
void House::RememberIntro() { UserStorage::Setting::hasSeenIntro = true; }
bool House::IsBossStageChosen() {
    // Each pointer is tested before it is followed, so the answer without a lobby or a chosen
    // stage is false.
    return G::LOBBY_ADV && G::LOBBY_ADV->stage && G::LOBBY_ADV->stage->gameMode == TYPE_GAME_MODE::adventureBoss;
}

}  // namespace pimlo
