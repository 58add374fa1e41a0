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
    std::string save;     // folder; none: a scripted run starts from nothing and leaves nothing
    // One of these is played by itself.
    int stage = 0, crazy = 0;   // a stage; the next step of a crazy chapter
    std::string race;           // "league" or "duel",
    bool replay = false;        // and then watched again
    AutoPlayer::Habit habit{};  // of whoever plays it
    bool noTaps = false;        // the car is left alone
    std::string stagePictures;  // folder: one for each second of it
    std::string tour;           // folder: one for each screen that touch can reach
    std::string visit;          // what a visitor does, from the lobby on
    std::string show;           // a scene, panel or template by name
    bool list = false;          // all the names there are
    std::vector<float> angles;  // degrees about the shown thing
    std::string sound;          // file: what one would hear of a scripted run
    std::string language;       // code; "ask": as at the very first start
    int quality = -1;           // of the picture, 0 to 3; -1: as the player has it

    // A run with any of these is scripted: it steps by itself, as fast as it can, and repeats to the last bit.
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
    double end = 0;             // seconds; 0: with the last of these
    unsigned seed = 1;
    int rate = 60;        // frames a second
    bool digest = false;  // tell it at the end
    std::string ghosts;   // folder and track: the automatic player's races there, for the server, and nothing else
    bool check = false;   // the templates, and nothing else

    bool PlaysItself() const { return stage > 0 || crazy > 0 || !race.empty(); }
    bool IsScripted() const {
        return !pictures.empty() || !touches.empty() || !backs.empty() || end > 0 || PlaysItself() || !tour.empty() || !visit.empty() ||
               !ghosts.empty();
    }
    double LastMoment() const;

    /// None, and a sentence for the player in `error`, when the words make no sense.
    static std::optional<Options> Read(const std::vector<std::string>& words, std::string& error);
    static const char* HelpText();
};

}  // namespace pimlo
