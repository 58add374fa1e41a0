#pragma once
#include <string>
#include "sound/Layer.h"

namespace band {

/// Collects the notes of a sound: the dry mix, and what is sent to the shared room and chorus effects.
struct Mix {
    Stereo dry, room, chorus;
    explicit Mix(double seconds) : dry(size_t(seconds * sampleRate)), room(dry.Size()), chorus(dry.Size()) {}
    void Add(size_t at, float l, float r, double toRoom, double toChorus);
    /// Adds the effects and returns the finished sound. The mix is empty afterwards.
    Stereo Finish(double roomSeconds);
};

/// Several layers that sound together.
struct Instrument {
    double level = 0;       // in decibels; at 0 all instruments are equally loud
    double reference = 72;  // pitch for measuring loudness, and for notes without a pitch
    double trim = 0;        // correction in decibels that makes it as loud as the others
    double pan = 0, room = .15, chorus = 0;
    double wander = 0;  // most that a note is out of tune, in cents
    std::vector<Layer> layers;
    std::string text;  // its recipe, to notice changes

    /// Sets the trim by playing one note and measuring it.
    void Calibrate();
    void Play(const Note& note, Mix& mix, Random& random, double decibels = 0) const;
};

}  // namespace band
