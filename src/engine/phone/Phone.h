#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

/// What a phone's system offers to a game, implemented for a desktop. All functions can be called before any initialisation.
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

    /// Opens an address in the system's browser. Addresses come from servers, so local files and texts without a scheme are refused.
    static bool OpenAddress(const std::string& address);
    static void SetClipboard(const std::string& text);
    static std::string Clipboard();
    /// There is no dialog for sharing here: the text goes to the clipboard, and the picture is copied to the player's pictures.
    static void Share(const std::string& text, const std::string& picturePath = "");
    static std::string PicturesFolder();  // where the desktop keeps the player's pictures
    /// Answers by calling `operation` with "success" on the object with that name.
    static void RequestPermission(const std::string& object, const std::string& operation);

    // ---- local notifications. When they are due, the desktop shows them or, if it cannot, they are logged

    /// All that a phone's notifications have. A desktop shows the title and the message.
    struct Notification {
        int id = 0;
        std::int64_t delay = 0;  // milliseconds
        double due = 0;          // real time in seconds, set by Notify()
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
    static const std::vector<Notification>& Notifications();  // that are not due yet
    /// Shows the notifications that are due. Called by the frame loop while the game is in the background.
    static void TellNotifications();
    static inline bool usesDesktop = true;  // if false, they are only logged
};

}  // namespace engine
