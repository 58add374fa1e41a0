#include "app/autoplay/Tour.h"
#include <algorithm>
#include <cctype>
#include <cstdio>
#include <deque>
#include <filesystem>
#include <map>
#include <set>
#include "app/Options.h"
#include "app/autoplay/Visitor.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"

namespace pimlo {

namespace {

using Way = std::vector<std::string>;  // names of the places to press from the lobby on

/// Buttons that sign the player out, delete the account, end the game or change the language.
constexpr const char* NOT_FOR_VISITORS[] = {"Unregist", "Logout", "PanelExitApp", "/Languages/"};

/// Goes to every known screen in turn, and tries all places on it to find new screens.
class Walk {
public:
    explicit Walk(std::string folder) : folder(std::move(folder)) {}

    Tour::Seen Go() {
        if (!Begin()) return {};
        Note({});
        while (!ways.empty()) {
            const Way way = ways.front();
            ways.pop_front();
            Explore(way);
        }
        return seen;
    }

private:
    /// Records the current screen. A new one will be explored later.
    void Note(const Way& way) {
        const std::string screen = Visitor::Screen();
        if (seen.screens.insert(screen).second) {
            if (!folder.empty()) SavePicture(screen);
            ways.push_back(way);
        }
        if (!Visitor::IsFree() || Visitor::IsDriving()) return;  // things are still moving
        for (const std::string& flaw : Visitor::Flaws()) {
            if (seen.flaws.insert(flaw).second) std::puts(("  " + flaw).c_str());
        }
    }

    void SavePicture(const std::string& screen) {
        Visitor::SavePicture(folder + "/" + screen + ".png");
        const auto& picture = engine::Renderer::LastFrame();
        std::puts(engine::Format("{0}: {1} draws, {2:N0} triangles", screen, picture.draws, picture.triangles).c_str());
    }

    /// Goes to the home part of the lobby, where every way begins.
    bool Begin() {
        if (!visitor.EnterLobby()) return false;
        if (visitor.Press("UI Root/Common/BottomCenter/SceneNav/BtnHome")) visitor.WaitUntilFree();
        return true;
    }

    bool Follow(const Way& way) {
        if (!Begin()) return false;
        for (const std::string& place : way) {
            if (!Do(place)) return false;
        }
        return true;
    }

    bool Do(const std::string& place) {
        if (place == DRIVE) return visitor.PlayRun();
        if (!visitor.Press(place)) return false;
        visitor.WaitUntilFree();
        return true;
    }

    /// Of places whose names differ by a number only, such as the rows of a list, only the first ones are tried.
    std::vector<std::string> PlacesToTry() {
        constexpr int ENOUGH = 2;
        std::map<std::string, int> kinds;
        std::vector<std::string> names;
        for (const Visitor::Place& place : Visitor::Places()) {
            std::string kind = place.name;
            std::erase_if(kind, [](char c) { return std::isdigit(static_cast<unsigned char>(c)); });
            const bool isForbidden =
                std::ranges::any_of(NOT_FOR_VISITORS, [&](const char* word) { return place.name.find(word) != std::string::npos; });
            if (!isForbidden && ++kinds[kind] <= ENOUGH) names.push_back(place.name);
        }
        if (Visitor::IsDriving()) names.push_back(DRIVE);
        return names;
    }

    void Explore(const Way& way) {
        if (!Follow(way)) return;
        const std::string here = Visitor::Screen();
        const std::vector<std::string> places = PlacesToTry();
        std::set<std::string> known(places.begin(), places.end());
        for (const std::string& place : places) {
            if (Visitor::Screen() != here && !Follow(way)) return;
            if (!Do(place)) continue;
            Way longer = way;
            longer.push_back(place);
            Note(longer);
            // The press may have brought new buttons on the same screen.
            for (const std::string& next : Visitor::Screen() == here ? PlacesToTry() : std::vector<std::string>()) {
                if (!known.insert(next).second || !Do(next)) continue;
                longer.push_back(next);
                Note(longer);
                break;
            }
        }
    }

    static constexpr const char* DRIVE = "(drive)";
    const std::string folder;
    Visitor visitor;
    Tour::Seen seen;
    std::deque<Way> ways;
};

}  // namespace

Tour::Seen Tour::Go(const std::string& folder) {
    if (!engine::world.LoadScene("Splash")) return {};
    return Walk(folder).Go();
}

bool Tour::Run(const Options& options) {
    std::filesystem::create_directories(options.tour);
    const std::size_t screens = Go(options.tour).screens.size();
    std::puts(engine::Format("tour: {0} screens", screens).c_str());
    return screens > 0;
}

}  // namespace pimlo
