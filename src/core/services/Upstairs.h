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

/// What the core asks of the rooms above it, which it may not include. This base answers as if all were well, which is all
/// that a test needs; app/House.cpp passes every line on to the room that owns the service.
/// A service that many rooms call has a holder of its own in this folder, of the same shape.
class UpstairsImpl {
public:
    virtual ~UpstairsImpl() = default;

    // ---- the program's start
    virtual void InitLanguages() {}
    virtual void CreateFolder(std::string_view /*path*/) {}
    virtual std::optional<std::string> ReadTextTable() { return {}; }
    virtual void InitPermissions() {}
    virtual void InitAds(const std::map<std::string, std::string>& /*options*/) {}
    virtual void InitRecording() {}
    virtual void InitPushNotifications(void (*onReceivedId)(std::string_view)) { onReceivedId(""); }
    virtual void SetPushId(std::string_view /*id*/) {}  // sent along with requests
    virtual void StartAttribution(std::string_view /*key*/, std::string_view /*appId*/, std::string_view /*listener*/) {}

    // ---- every scene's start, in this order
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

    // ---- the table database: calls back when it is connected, at once if it is already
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

    // ---- the game server's state
    virtual void ResetServiceStatus() {}
    virtual void CheckServiceStatusOnResume(std::function<void()> onComplete) { onComplete(); }
    virtual void StopHeartbeat() {}
    virtual void ResetHeartbeat() {}

    // ---- saved settings and lobby records that decide on the next scene
    virtual bool HasSeenIntro() { return true; }
    virtual void RememberIntro() {}
    virtual bool IsBossStageChosen() { return false; }
};

struct Upstairs {
    inline static std::unique_ptr<UpstairsImpl> impl = std::make_unique<UpstairsImpl>();
};

}  // namespace pimlo
