#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// What a phone's system offers to a game, as a desktop can answer it. Everything works before any start-up call.
class Phone {
public:
    // ---- the device
    struct Region {
        std::string language, country;  // "ko", "KR"
    };
    static Region CurrentRegion();
    static std::string TimeZone();  // "Asia/Seoul"
    static std::string Model();
    static std::string SystemName();
    static constexpr const char* PLATFORM_CODE = "8";  // Linux desktop

    // ---- this program and others
    static constexpr const char* APPLICATION_ID = "pimlo";
    static constexpr const char* APPLICATION_NAME = "Pimlo";
    static constexpr const char* APPLICATION_VERSION = "1.0.0";
    static bool IsInstalled(const std::string& applicationId);

    /// Handed to the system's browser as one argument. Addresses come from servers: local files and bare words are refused.
    static bool OpenAddress(const std::string& address);
    static void SetClipboard(const std::string& text);
    static std::string Clipboard();
    /// There is no share sheet here: the text goes to the clipboard, the picture to the player's own pictures, where the system shows it.
    static void Share(const std::string& text, const std::string& picturePath = "");
    /// The answer, "success", comes as a call by name to an object that is found by name.
    static void RequestPermission(const std::string& object, const std::string& operation);

    // ---- local notifications: when their time has come, the desktop shows them, if it has a place for such things; else the log does
    struct Notification {
        int id = 0;
        std::int64_t delay = 0;  // milliseconds
        std::int64_t due = 0;    // Unix seconds: follows from the delay
        std::string title, message, ticker;
        bool sound = true;
        std::string soundName;
        bool vibration = true, lights = true;
        std::string largeIcon, smallIcon;
        int colour = 0;
        std::string application, channel;
        std::vector<std::string> actions;
    };
    static void Notify(Notification notification);  // replaces the one with the same id
    static void ClearNotifications();
    static const std::vector<Notification>& Notifications();  // that are still to come
    /// Shows those that are due: the frame loop's business, also while the game is in the background.
    static void TellNotifications();
    static inline bool usesDesktop = true;  // otherwise the log
};

}  // namespace engine
