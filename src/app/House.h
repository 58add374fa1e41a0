#pragma once
#include "core/services/Upstairs.h"

namespace pimlo {

/// Implements what src/core needs from the layers above it, which core may not include.
class House : public UpstairsImpl {
public:
    /// Installs this and the other services, and sets the language of the texts. Called once, before the first scene.
    static void Open();

    void InitLanguages() override;
    void CreateFolder(std::string_view path) override;
    std::optional<std::string> ReadTextTable() override;
    void InitAds(const std::map<std::string, std::string>& options) override;
    void InitPermissions() override;
    void SetPushId(std::string_view id) override;

    void FindUiRoot() override;
    void SetDefaultLight() override;
    float SavedGameQuality() override;
    void ClearPools() override;
    void StartSound(TYPE_SCENE scene) override;
    void StartMaterialColours() override;
    void StartResolution() override;
    void SetResolutionByQuality(std::function<void()> onEnd) override;
    void StartLocalNotifications() override;
    void AddBackButton(BaseScene& scene) override;
    void ConnectDatabase(std::function<void()> onConnected) override;

    void ForgetPopups() override;
    void OpenLoadingPopup() override;
    void CloseLoadingPopup() override;
    void OpenBlackScreen() override;
    void ToggleMiniLoading(bool isShown) override;
    bool HasRetryConfirmPopup() override;
    void CloseErrorPopups() override;
    void ShowNotice(std::string_view textSpec, float seconds) override;

    void ResetServiceStatus() override;
    void CheckServiceStatusOnResume(std::function<void()> onComplete) override;
    void StopHeartbeat() override;
    void ResetHeartbeat() override;

    bool HasSeenIntro() override;
    void RememberIntro() override;
    bool IsBossStageChosen() override;
};

}  // namespace pimlo
