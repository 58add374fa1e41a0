#pragma once
#include <optional>
#include <string>
#include <utility>
#include <vector>
#include "app/autoplay/AutoPlayer.h"

namespace pimlo {

/// What the command line asks for.
struct Options {
    bool help = false, offscreen = false;
    int width = 1280, height = 720;
    std::string content;  // folder
    std::string save;     // folder; empty: a scripted run uses a temporary one
    // The automatic player plays one of these:
    int stage = 0, crazy = 0;   // stage id; crazy chapter, whose next stage is played
    std::string race;           // "league" or "duel"
    bool replay = false;        // also plays the race's replay
    AutoPlayer::Habit habit{};  // of the automatic player
    bool noTaps = false;        // the automatic player does not tap
    std::string stagePictures;  // folder for a picture of every second of the run
    std::string tour;           // folder for a picture of every screen that can be reached by touch
    std::string visit;          // steps for Visitor::Do(), starting in the lobby
    std::string show;           // name of a scene, panel or template to show
    bool list = false;          // prints all these names
    std::vector<float> angles;  // degrees around the object that is shown
    std::string sound;          // file for the sound of a scripted run
    std::string language;       // code; "ask": as at the very first start
    int quality = -1;           // of the graphics, 0 to 3; -1 = the player's setting

    // `pictures`, `touches`, `backs` and `end` make a run scripted: it goes in fixed time steps, as fast as possible, and always with
    // exactly the same result.
    struct PictureAt {
        double second = 0;
        std::string file;
    };
    struct TouchAt {
        double second = 0, seconds = 0.1;  // when, and how long
        struct Place {
            float x = 0, y = 0;  // pixels of the picture, from its top left
        } from, to;
    };
    std::vector<PictureAt> pictures;
    std::vector<TouchAt> touches;
    std::vector<double> backs;  // when the back key is pressed
    double end = 0;             // seconds; 0 = after the last picture, touch or key
    unsigned seed = 1;
    int rate = 60;        // frames a second
    bool digest = false;  // prints WorldDigest() at the end
    std::string ghosts;   // "folder/track": only records races there, see GhostRuns
    bool check = false;   // only checks the templates

    bool PlaysItself() const { return stage > 0 || crazy > 0 || !race.empty(); }
    bool IsScripted() const {
        return !pictures.empty() || !touches.empty() || !backs.empty() || end > 0 || PlaysItself() || !tour.empty() || !visit.empty() ||
               !ghosts.empty();
    }
    double LastMoment() const;

    /// Returns nothing if the arguments make no sense, and a message for the user in `error`.
    static std::optional<Options> Read(const std::vector<std::string>& words, std::string& error);
    static const char* HelpText();
};

}  // namespace pimlo
