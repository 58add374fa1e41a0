#pragma once
#include <string>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

/// Plays by touch alone, as fast as the machine can. Knows which screen is open, and what can be pressed on it.
class Visitor {
public:
    /// A place to touch. Its name stays the same from run to run.
    struct Place {
        std::string name;
        engine::Vec2 pixel;  // from the bottom left
    };

    void Step(int frames = 1);
    /// Waits until nothing is loading, opening or blocking input. Returns false if that takes longer than this, in seconds of game time.
    bool WaitUntilFree(float seconds = 20);
    static bool IsFree();

    /// The name of the template that the player sees: the panel on top, or the scene.
    static std::string Screen();
    static std::vector<Place> Places();
    /// Returns a line for each fault that can be seen: buttons that are covered, and texts that are cut off.
    static std::vector<std::string> Flaws();
    static bool IsDriving();

    void Tap(engine::Vec2 pixel);
    bool Press(const std::string& name);  // the name or its end; false if there is no such place now
    void Back();
    /// Does one step: the name of a place presses it. "drive" plays a run to its end, "fall" loses it by not tapping, "skip" passes the
    /// result's animations and notices, "news" is ReadNews(), "back" the back key, and "wait" waits two seconds. Returns false if that is
    /// not possible here.
    bool Do(const std::string& step);
    /// Closes the popups with news that the lobby opens at the start: events, notices, the league.
    void ReadNews();
    /// Goes from any scene to the lobby, and closes all panels.
    bool EnterLobby();
    /// Plays a run to its end, and waits until its result has been shown.
    bool PlayRun();

    static void SavePicture(const std::string& file);
};

}  // namespace pimlo
