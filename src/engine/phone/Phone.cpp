#include "engine/phone/Phone.h"
#include <SDL2/SDL.h>
#include <sys/utsname.h>
#include <unistd.h>
#include <cstdlib>
#include <filesystem>
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"
#include "engine/text/Pattern.h"

namespace engine {

static std::string clipboard;
static std::vector<Phone::Notification> notifications;

Phone::Region Phone::CurrentRegion() {
    Region region{.language = "en", .country = "US"};
    SDL_Locale* locales = SDL_GetPreferredLocales();
    if (locales && locales[0].language) region.language = locales[0].language;
    if (locales && locales[0].country) region.country = locales[0].country;
    SDL_free(locales);
    return region.language == "C" ? Region{.language = "en", .country = "US"} : region;
}

std::string Phone::TimeZone() {
    if (const char* zone = std::getenv("TZ"); zone && *zone) return *zone == ':' ? zone + 1 : zone;
    std::error_code error;
    const std::string place = std::filesystem::read_symlink("/etc/localtime", error).string();
    const std::string_view folder = "zoneinfo/";
    const auto found = place.find(folder);
    return found == std::string::npos ? "UTC" : place.substr(found + folder.size());
}

std::string Phone::Model() {
    utsname about{};
    return uname(&about) == 0 ? std::string("PC ") + about.machine : "PC";
}

std::string Phone::SystemName() {
    utsname about{};
    return uname(&about) == 0 ? std::string(about.sysname) + " " + about.release : "Linux";
}

bool Phone::IsInstalled(const std::string&) { return false; }

bool Phone::OpenAddress(const std::string& address) {
    static const Pattern web("^[a-z][a-z0-9+.-]*:", Pattern::IgnoreCase), local("^file:", Pattern::IgnoreCase);
    if (!web.Matches(address) || local.Matches(address)) {
        Log::Warn("This is no address for a browser: \"{}\"", address);
        return false;
    }
    return SDL_OpenURL(address.c_str()) == 0;
}

void Phone::SetClipboard(const std::string& text) {
    clipboard = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

std::string Phone::Clipboard() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return clipboard;
    char* text = SDL_GetClipboardText();
    const std::string result = text ? text : "";
    SDL_free(text);
    return result;
}

void Phone::Share(const std::string& text, const std::string& picturePath) {
    SetClipboard(text);
    Log::Info("To share: \"{}\" {}", text, picturePath);
}

void Phone::RequestPermission(const std::string& object, const std::string& operation) {
    if (SceneObject* receiver = world.Find(object)) receiver->Send(operation, "success");
}

void Phone::Notify(Notification notification) {
    Log::Info("In {} s: \"{}\"", notification.delay / 1000, notification.message);
    std::erase_if(notifications, [&](const Notification& other) { return other.id == notification.id; });
    notifications.push_back(std::move(notification));
}

void Phone::ClearNotifications() { notifications.clear(); }
const std::vector<Phone::Notification>& Phone::Notifications() { return notifications; }

}  // namespace engine
