#pragma once
#include <map>
#include <utility>
#include <vector>
#include "app/autoplay/AutoPlayer.h"
#include "engine/platform/Input.h"

/// A stage that the automatic player drives through. Hazards, pickups and signs are added beside its road until it has the given number
/// of objects. Every drive is exactly the same. The first two seconds of the run are over after construction.
class StageDrive {
public:
    StageDrive(int stage, int objects);
    ~StageDrive();

    bool IsOver() const;
    /// Plays one frame; `step` has to call world.Frame().
    template <class Step>
    void Frame(Step step) {
        Play();
        step();
        Remember();
    }

private:
    void Play();
    void Remember();

    /// Touches recorded in the first drive and replayed in later ones, because the automatic player would disturb the processor's cache.
    struct TouchAt {
        int frame;
        engine::Touch touch;
    };
    static inline std::map<std::pair<int, int>, std::vector<TouchAt>> known;
    std::vector<TouchAt>& touches;
    const bool isRepeated;
    int frame = 0;
    pimlo::AutoPlayer player;
};
