#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include "core/GameTypes.h"

namespace pimlo {

class BaseScene;

/// Functions that core needs from the higher folders, which it may not include. The answers of this base class suffice for tests; in the
/// game, app/House.cpp forwards each call to the class that owns the service.
/// Services that are used in many places have an interface of their own in this folder, built in the same way.
class UpstairsImpl {
public:
    virtual ~UpstairsImpl() = default;

    // ---- program start
    virtual void InitLanguages() {}
    virtual void CreateFolder(std::string_view /*path*/) {}
    virtual std::optional<std::string> ReadTextTable() { return {}; }
    virtual void InitPermissions() {}
    virtual void InitAds(const std::map<std::string, std::string>& /*options*/) {}
    virtual void InitRecording() {}
    virtual void InitPushNotifications(void (*onReceivedId)(std::string_view)) { onReceivedId(""); }
    virtual void SetPushId(std::string_view /*id*/) {}  // sent along with requests
    virtual void StartAttribution(std::string_view /*key*/, std::string_view /*appId*/, std::string_view /*listener*/) {}

    // ---- scene start, in this order
    virtual void FindUiRoot() {}
    virtual void SetDefaultLight() {}
    virtual float SavedGameQuality() { return 1; }
    virtual void ClearPools() {}
    virtual void StartSound(TYPE_SCENE) {}
    virtual void StartMaterialColours() {}
    virtual void StartResolution() {}
    virtual void SetResolutionByQuality(std::function<void()> onEnd) { onEnd(); }
    virtual void StartLocalNotifications() {}
    virtual void AddBackButton(BaseScene&) {}

    // ---- table database. Calls back when it is connected, which may be immediately
    virtual void ConnectDatabase(std::function<void()> onConnected) { onConnected(); }

    // ---- popups
    virtual void ForgetPopups() {}
    virtual void OpenLoadingPopup() {}
    virtual void CloseLoadingPopup() {}
    virtual void OpenBlackScreen() {}
    virtual void ToggleMiniLoading(bool /*isShown*/) {}
    virtual bool HasRetryConfirmPopup() { return false; }
    virtual void CloseErrorPopups() {}
    virtual void ShowNotice(std::string_view /*textSpec*/, float /*seconds*/) {}

    // ---- state of the game server
    virtual void ResetServiceStatus() {}
    virtual void CheckServiceStatusOnResume(std::function<void()> onComplete) { onComplete(); }
    virtual void StopHeartbeat() {}
    virtual void ResetHeartbeat() {}

    // ---- saved settings and lobby records that determine the next scene
    virtual bool HasSeenIntro() { return true; }
    virtual void RememberIntro() {}
    virtual bool IsBossStageChosen() { return false; }
};

struct Upstairs {
    inline static std::unique_ptr<UpstairsImpl> impl = std::make_unique<UpstairsImpl>();
};

}  // namespace pimlo
