#pragma once
#include "data/storage/Saved.h"

namespace pimlo {

/// Everything that is saved between program runs: settings, account, progress, connected logins.
/// The tables below give the key, the value while nothing is saved, and the value that Clear() sets, if it changes the entry.
class UserStorage {
    using Texts = std::vector<std::string>;
    using Numbers = std::vector<int>;

    struct Volume : Saved<float> {
        using Saved::Saved;
        using Saved::operator=;
        void Set(const float& value) override;  // also sends CHANGE_SFX_VOLUME or CHANGE_BGM_VOLUME
    };
    struct Quality : Saved<float> {
        using Saved::Saved;
        using Saved::operator=;
        void Set(const float& value) override;  // sends CHANGE_GAME_QUALITY if the value has changed

    protected:
        float Fallback() const override { return GetDefaultGameQuality(); }
        void Reset() override { Set(GetDefaultGameQuality()); }
    };

public:
    // ---- game quality
    static constexpr float QUALITY_HIGH = 1.0f;
    static constexpr float QUALITY_NORMAL = 0.6666667f;
    static constexpr float QUALITY_LOW = 0.33333334f;
    static constexpr float QUALITY_VERY_LOW = 0.0f;
    static constexpr float DEFAULT_BGM_VOLUME = 1.0f;
    static constexpr float DEFAULT_SFX_VOLUME = 1.0f;
    static inline float defaultGameQuality = -1;  // -1 = not set; the highest is used
    static float GetDefaultGameQuality();

    // clang-format off
    struct Setting {
        static inline Saved<std::string> clientVersion{"Setting.clientVersion", ""};
        static inline Saved<int>    dataVersion  {"Setting.dataVersion", 0, 0};  // version of the installed table database
        static inline Saved<int>    l10nVersion  {"Setting.l10nVersion", 0, 0};  // version of the installed text table
        static inline Volume        sfxVolume    {"Setting.sfxVolume", DEFAULT_SFX_VOLUME, DEFAULT_SFX_VOLUME};
        static inline Volume        bgmVolume    {"Setting.bgmVolume", DEFAULT_BGM_VOLUME, DEFAULT_BGM_VOLUME};
        static inline Quality       gameQuality  {"Setting.gameQuality", QUALITY_HIGH, QUALITY_HIGH};
        static inline Saved<bool>   disableGfx   {"Setting.disableGfx", false, false};
        static inline Saved<int>    smsStatus    {"Setting.smsStatus", 0, 3};
        static inline Saved<bool>   push         {"Setting.push", true, true};
        static inline Saved<bool>   pushNight    {"Setting.pushNight", true, true};
        static inline Saved<int>    publicStatus {"Setting.publicStatus", 0, 1};
        static inline Saved<bool>   hasSeenIntro {"Setting.hasSeenIntro", false};
        static inline Saved<bool>   fps          {"Setting.fps", false};
        static inline Saved<bool>   preload      {"Setting.preload", false};  // use the ResourcePreLoader before a game
        static inline Saved<bool>   video        {"Setting.video", false};    // the snapshot camera may record
        static inline Saved<bool>   photo        {"Setting.photo", false};    // the snapshot camera may take pictures

        /// Both push settings in one number, as the server keeps them: 2 for push, 1 for pushes at night.
        static int GetPushStatus();
        static void SetPushStatus(int status);
        static bool IsPush(int status) { return status == 2 || status == 3; }
        static bool IsPushNight(int status) { return status == 1 || status == 3; }

        static std::string GetCurLanguage();
        static void SetCurLanguage(std::string_view language);
    };

    struct User {
        static inline Saved<bool>        isFirstRun        {"User.isFirstRun", false, true};  // true until the first login
        static inline Saved<std::string> userId            {"User.userId", "", ""};
        static inline Saved<std::string> name              {"User.name", "", ""};
        static inline Saved<std::string> faceUrl           {"User.faceUrl", "", ""};
        static inline Saved<bool>        GameCenterNotWork {"User.GameCenterNotWork", false};
        static inline Saved<bool>        didStoragePermissionRequest{"User.didStoragePermissionRequest", false};
    };

    struct Game {
        static inline Saved<int>     lastEnteredChapterId    {"Game.lastEnteredChapterId", 1, -1};  // -1 = take it from the account
        static inline Saved<Numbers> openedChapterIds        {"Game.openedChapterIds", {}, Numbers{}};
        static inline Saved<int>     lastPlayedStageId       {"Game.lastPlayedStageId", 1, 0};
        static inline Saved<int>     lastPlacedStageId       {"Game.lastPlacedStageId", 1, 0};  // where the character stands on the map
        static inline Saved<int>     lastPlacedCrazyChapterID{"Game.lastPlacedCrazyChapterID", 0, 0};
        static inline Saved<std::string> lobbyPopupData      {"Game.lobbyPopupData", "", ""};
        static inline Saved<Numbers> boosterLockAdv          {"Game.boosterLockAdv", {0, 0, 0}, Numbers{0, 0, 0}};
        static inline Saved<Numbers> boosterLockCrazy        {"Game.boosterLockCrazy", {0, 0, 0}, Numbers{0, 0, 0}};
        static inline Saved<Numbers> boosterLockRace         {"Game.boosterLockRace", {0, 0, 0}, Numbers{0, 0, 0}};
        static inline Saved<Numbers> closedQuests            {"Game.closedQuests", {}, Numbers{}};
        static inline Saved<Texts>   tutorial                {"Game.tutorial", {}, Texts{}};  // ids of the finished tutorials
        static inline Saved<Numbers> newCars                 {"Game.newCars", {}, Numbers{}};
        static inline Saved<Numbers> newPets                 {"Game.newPets", {}, Numbers{}};
        static inline Saved<Numbers> unlockCrazyList         {"Game.unlockCrazyList", {}};  // chapters whose unlocking was shown
        static inline Saved<int>     leagueRestartWeek       {"Game.leagueRestartWeek", -1};
        static inline Saved<bool>    leagueRestartOpen       {"Game.leagueRestartOpen", false};
        static inline Saved<int>     leagueRewardWeek        {"Game.leagueRewardWeek", -1};
        static inline Saved<bool>    leagueRewardOpen        {"Game.leagueRewardOpen", false};
        static inline Saved<bool>    leaguePlay              {"Game.leaguePlay", false};  // somebody has raced in a league here
    };

    struct Social {
        static inline Saved<bool> guestConnected {"Social.guestConnected", false};
        static inline Saved<bool> gameConnected  {"Social.gameConnected", false};
        static inline Saved<bool> friendConnected{"Social.friendConnected", false};
    };
    // clang-format on

    /// True if nothing was saved yet, or only by an old version with fewer values.
    static bool IsStructChanged();
    /// Resets the values for a new player on this device.
    static void Clear();
    static void Clear(const std::string& name, const std::string& faceUrl);

    static bool HasKey_Tutorial(int id) { return HasKey_Tutorial(std::to_string(id)); }
    static bool HasKey_Tutorial(const std::string& id);
    static void SetKey_Tutorial(int id) { SetKey_Tutorial(std::to_string(id)); }
    static void SetKey_Tutorial(const std::string& id);

    static bool HasKey_NewCars(int id);
    static void SetKey_NewCars(int id);
    static void DelKey_NewCars(int id);
    static bool HasKey_NewPets(int id);
    static void SetKey_NewPets(int id);
    static void DelKey_NewPets(int id);
};

}  // namespace pimlo
