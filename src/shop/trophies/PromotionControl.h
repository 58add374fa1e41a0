#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Other apps that the game advertises. The list is loaded from the web once, at the start of the game. Apps whose reward has been given
/// are marked on the device.
class PromotionControl {
public:
    enum class PromotionRewardActionType { None = 0, Click = 1, Install = 2 };  // what earns the reward
    struct PromotionData {
        PromotionData() = default;
        explicit PromotionData(const engine::JsonValue& entry);
        std::vector<int> Stages() const;  // cleared stages after which it is offered

        std::string appId, appScheme, appName, appDesc, appLink;
        std::string imgThumb, imgBanner, imgPopup;  // addresses of pictures
        PromotionRewardActionType reward = PromotionRewardActionType::None;
        std::string extra;  // stage ids: "12,24"
    };

    static void FetchData(const std::string& url, std::function<void(bool hasData)> callback);
    static void Read(std::string_view feed);

    static const PromotionData* Get(const std::string& appId);
    static const PromotionData* GetOne();  // a random one, or null
    static std::vector<PromotionData> GetAll(PromotionRewardActionType type, bool hasExtra = false);
    static std::vector<PromotionData> GetAll(bool hasExtra);
    static bool IsInstalled(const PromotionData& info);
    /// Returns the URL-escaped ids of apps that are installed but have not been rewarded yet.
    static std::vector<std::string> GetInstalledApps();
    /// Returns the app to offer after this stage, or null.
    static const PromotionData* GetOffer(int finalClearedStageId);

    static bool IsMarked(const std::string& appId);  // its reward has been given
    static void MarkApp(const std::string& appId);

    static inline bool isReady = false;  // the list has been loaded
    static inline bool hasData = false;  // and is not empty
    static inline std::vector<PromotionData> infos;
};

}  // namespace pimlo
