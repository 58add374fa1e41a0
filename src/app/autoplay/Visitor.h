#pragma once
#include <string>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

/// Plays by touch alone, as fast as the machine can: sees which screen is open, and presses what can be pressed on it.
class Visitor {
public:
    /// A place to touch. Its name stays the same from visit to visit.
    struct Place {
        std::string name;
        engine::Vec2 pixel;  // from the bottom left
    };

    void Step(int frames = 1);
    /// Nothing is on its way any more, and the next touch counts. False if it never comes to that.
    bool WaitUntilFree(float seconds = 20);
    static bool IsFree();

    /// The name of the template that the player sees: the panel on top, or the scene.
    static std::string Screen();
    static std::vector<Place> Places();
    /// What is in sight without being of use: buttons that lie below something else, and words that are cut. A line for each.
    static std::vector<std::string> Flaws();
    static bool IsDriving();

    void Tap(engine::Vec2 pixel);
    bool Press(const std::string& name);  // or its end. False: there is no such place now
    void Back();
    /// A place to press, or a word: "drive" drives to the end of a run, "fall" loses it without a touch, "skip" passes what its result
    /// shows, "news" closes what the lobby tells those who come home, "back" is the phone's key, "wait" lets two seconds go by.
    /// False when it cannot be done here.
    bool Do(const std::string& step);
    /// What the lobby tells those who come home: events, notices, the league.
    void ReadNews();
    /// From the title, or from wherever the player is, into the lobby, with all panels closed.
    bool EnterLobby();
    /// Drives to the end of a run, and looks at its result.
    bool PlayRun();

    static void SavePicture(const std::string& file);
};

}  // namespace pimlo
