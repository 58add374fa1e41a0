/*
 * Answers questions about the device from the environment, uname, SDL and the desktop's files,
 * with fallbacks where a source gives nothing. The clipboard text and the pending notifications
 * are kept in this program: SetClipboard() also passes its text to SDL once video is initialised,
 * and Notify() queues what TellNotifications() later shows or logs. Share() builds on the
 * clipboard and on PicturesFolder().
 */
#include "engine/phone/Phone.h"
#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <sys/utsname.h>
#include <unistd.h>
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/platform/Clock.h"
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"
#include "engine/text/Date.h"
#include "engine/text/Pattern.h"

namespace engine {

static std::string clipboard;
static std::vector<Phone::Notification> notifications;

Phone::Region Phone::CurrentRegion() {
    Region region{.language = "en", .country = "US"};
    SDL_Locale* locales = SDL_GetPreferredLocales();
    // The list may be null, and an entry may lack a country: "fr" alone gives fr and US.
    if (locales && locales[0].language) region.language = locales[0].language;
    if (locales && locales[0].country) region.country = locales[0].country;
    SDL_free(locales);
    return region.language == "C" ? Region{.language = "en", .country = "US"} : region;
}

std::string Phone::TimeZone() {
    // POSIX allows a colon before the name: ":Asia/Seoul" becomes "Asia/Seoul".
    if (const char* zone = std::getenv("TZ"); zone && *zone) return *zone == ':' ? zone + 1 : zone;
    std::error_code error;
    // A link to /usr/share/zoneinfo/Asia/Seoul gives "Asia/Seoul". On failure the path is empty,
    // which leads to "UTC".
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
    // Success means that the request was passed on, not that a page has loaded.
    return SDL_OpenURL(address.c_str()) == 0;
}

void Phone::SetClipboard(const std::string& text) {
    // Kept for Clipboard(), which returns it as long as SDL's video is not initialised.
    clipboard = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

std::string Phone::Clipboard() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return clipboard;
    char* text = SDL_GetClipboardText();
    const std::string result = text ? text : "";
    // SDL allocated the text, so SDL must free it, after the copy.
    SDL_free(text);
    return result;
}

/// False in scripted runs, which must not leave anything on the machine.
static bool HasDesktop() {
    // Null until video is initialised, which counts as having no desktop.
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

/// The folder's name depends on the player's language. Desktops store it in a file for shells.
std::string Phone::PicturesFolder() {
    const auto read = [](const char* variable) {
        const char* value = std::getenv(variable);
        return std::string(value ? value : "");
    };
    const std::string own = read("XDG_PICTURES_DIR"), home = read("HOME"), settings = read("XDG_CONFIG_HOME");
    // The environment comes first, then the settings file, then Pictures in the home folder.
    if (!own.empty()) return own;
    // Group 1 is the optional $HOME, group 2 the rest: "$HOME/Bilder" gives the home folder plus
    // /Bilder, while "/data/art" stays as it is.
    static const Pattern line(R"((?m)^XDG_PICTURES_DIR="(\$HOME)?(/[^"\n]*))");
    const std::string places = ReadFile((settings.empty() ? home + "/.config" : settings) + "/user-dirs.dirs").value_or("");
    const auto found = line.Find(places);
    return found ? ((*found)[1].empty() ? "" : home) + std::string((*found)[2]) : home + "/Pictures";
}

void Phone::Share(const std::string& text, const std::string& picturePath) {
    SetClipboard(text);
    Log::Info("To share: \"{}\" {}", text, picturePath);
    if (picturePath.empty() || !HasDesktop()) return;
    std::string now = Date::FromSeconds(Clock::Utc()).Text();
    // Some file systems allow no colons in names.
    std::ranges::replace(now, ':', '.');
    const std::filesystem::path copy = PicturesFolder() + "/" + APPLICATION_NAME + " " + now + ".png";
    std::error_code error;
    std::filesystem::create_directories(copy.parent_path(), error);
    // If the folder could not be created, this fails too and sets the error, so one check is
    // enough.
    std::filesystem::copy_file(picturePath, copy, std::filesystem::copy_options::overwrite_existing, error);
    if (error) return Log::Warn("The picture could not be copied to {}: {}", copy.string(), error.message());
    SDL_OpenURL(("file://" + copy.string()).c_str());
}

void Phone::RequestPermission(const std::string& object, const std::string& operation) {
    // Without an object of that name there is no answer.
    if (SceneObject* receiver = world.Find(object)) receiver->Send(operation, "success");
}

// ---- notifications

/// Uses the desktop's library for notifications. It is loaded at run time, so that the game also works without it.
static bool ShowOnDesktop(const Phone::Notification& notification) {
    using Init = int (*)(const char*);
    using New = void* (*)(const char*, const char*, const char*);
    using Show = int (*)(void*, void**);
    // Loaded once; a failure is remembered too, so later calls return at once.
    static void* const library = dlopen("libnotify.so.4", RTLD_LAZY);
    if (!library) return false;
    const auto init = reinterpret_cast<Init>(dlsym(library, "notify_init"));
    const auto make = reinterpret_cast<New>(dlsym(library, "notify_notification_new"));
    const auto show = reinterpret_cast<Show>(dlsym(library, "notify_notification_show"));
    // notify_init must come before the other calls; the chain keeps that order and stops if a
    // function is missing or the start fails.
    return init && make && show && init(Phone::APPLICATION_NAME) &&
           show(make(notification.title.c_str(), notification.message.c_str(), nullptr), nullptr);
}

void Phone::Notify(Notification notification) {
    std::erase_if(notifications, [&](const Notification& other) { return other.id == notification.id; });
    // Milliseconds become seconds: a delay of 1500 is due 1.5 seconds from now. Sending the same
    // id again restarts the wait.
    notification.due = world.realTime + double(notification.delay) / 1000;
    notifications.push_back(std::move(notification));
}

void Phone::TellNotifications() {
    // Moves those still waiting to the front, in their order, and returns the due ones behind
    // them.
    const auto due = std::ranges::stable_partition(notifications, [](const Notification& one) { return one.due > world.realTime; });
    for (const Notification& one : due) {
        if (!usesDesktop || !HasDesktop() || !ShowOnDesktop(one)) Log::Info("{}: {}", one.title, one.message);
    }
    notifications.erase(due.begin(), due.end());
}

void Phone::ClearNotifications() { notifications.clear(); }
const std::vector<Phone::Notification>& Phone::Notifications() { return notifications; }

}  // namespace engine
