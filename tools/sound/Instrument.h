#pragma once
#include <string>
#include "sound/Layer.h"

namespace band {

/// Where notes go: the dry mix, and what is sent to the shared effects.
struct Mix {
    Stereo dry, room, chorus;
    explicit Mix(double seconds) : dry(size_t(seconds * sampleRate)), room(dry.Size()), chorus(dry.Size()) {}
    void Add(size_t at, float l, float r, double toRoom, double toChorus);
    /// The finished sound; nothing is left behind.
    Stereo Finish(double roomSeconds);
};

/// A stack of layers that sound together.
struct Instrument {
    double level = 0;       // decibels; at 0 all instruments are equally loud
    double reference = 72;  // the pitch at which that holds, and a drum's own
    double trim = 0;        // what makes them so
    double pan = 0, room = .15, chorus = 0;
    double wander = 0;  // cents a played note may be off
    std::vector<Layer> layers;
    std::string text;  // the recipe itself: a change asks for a new rendering

    /// Finds the trim by playing one note.
    void Calibrate();
    void Play(const Note& note, Mix& mix, Random& random, double decibels = 0) const;
};

}  // namespace band
