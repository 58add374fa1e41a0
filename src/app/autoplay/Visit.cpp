/*
 * Carries out a list of steps, separated by spaces, on the game's screens and stops with false at
 * the first one that fails. Run loads the splash scene, goes on to the lobby unless the list
 * begins with "/Start", and passes the steps to Visitor::Do through Try; words that end in ".png"
 * save a picture instead.
 */
#include "app/autoplay/Visit.h"
#include <cstdio>
#include "app/Options.h"
#include "app/autoplay/Visitor.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"

namespace pimlo {

using engine::Format;

/// Tries for ten seconds, because the screen may still have to open.
static bool Try(Visitor& visitor, const std::string& step) {
    for (int second = 0; second < 10; ++second) {
        visitor.WaitUntilFree();
        if (visitor.Do(step)) return true;
        // 60 frames are one second of game time, spent only after a failed try and on top of the
        // wait above.
        visitor.Step(60);
    }
    return false;
}

bool Visit::Run(const Options& options) {
    Visitor visitor;
    if (!engine::world.LoadScene("Splash")) return false;
    if (!options.visit.starts_with("/Start") && !visitor.EnterLobby()) return false;
    for (const std::string_view word : engine::Split(options.visit, " ")) {
        if (word.empty()) continue;  // two spaces; an empty name would match any place
        const std::string step(word);
        if (step.ends_with(".png")) {
            Visitor::SavePicture(step);
        } else if (Try(visitor, step)) {
            visitor.WaitUntilFree();
            std::puts(Format("{0}: {1}", step, Visitor::Screen()).c_str());
        } else {
            std::puts(Format("{0}: there is no such button on {1}. These are there:", step, Visitor::Screen()).c_str());
            for (const Visitor::Place& place : Visitor::Places()) std::puts(("  " + place.name).c_str());
            return false;
        }
    }
    return true;
}

}  // namespace pimlo
