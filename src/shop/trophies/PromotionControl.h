#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Other apps that the game tells of: a list from the web, read once at the start, and a mark for each that was rewarded.
class PromotionControl {
public:
    enum class PromotionRewardActionType { None = 0, Click = 1, Install = 2 };  // what earns the reward
    struct PromotionData {
        PromotionData() = default;
        explicit PromotionData(const engine::JsonValue& entry);
        std::vector<int> Stages() const;  // where it is offered

        std::string appId, appScheme, appName, appDesc, appLink;
        std::string imgThumb, imgBanner, imgPopup;  // addresses of pictures
        PromotionRewardActionType reward = PromotionRewardActionType::None;
        std::string extra;  // "12,24"
    };

    static void FetchData(const std::string& url, std::function<void(bool hasData)> callback);
    static void Read(std::string_view feed);

    static const PromotionData* Get(const std::string& appId);
    static const PromotionData* GetOne();  // any of them
    static std::vector<PromotionData> GetAll(PromotionRewardActionType type, bool hasExtra = false);
    static std::vector<PromotionData> GetAll(bool hasExtra);
    static bool IsInstalled(const PromotionData& info);
    /// Those that are installed and have brought no reward yet, as the server is told of them.
    static std::vector<std::string> GetInstalledApps();
    /// What the player may be offered after this stage, or none.
    static const PromotionData* GetOffer(int finalClearedStageId);

    static bool IsMarked(const std::string& appId);
    static void MarkApp(const std::string& appId);

    static inline bool isReady = false;  // the list has come
    static inline bool hasData = false;  // and there is something in it
    static inline std::vector<PromotionData> infos;
};

}  // namespace pimlo
