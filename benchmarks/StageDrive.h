#pragma once
#include <map>
#include <utility>
#include <vector>
#include "app/autoplay/AutoPlayer.h"
#include "engine/platform/Input.h"

/// A stage as the game loads and builds it, with hazards, pickups and signs set beside its road until it has so many objects;
/// on its way through it, somebody who looks ahead and taps. It repeats to the last bit. Begins two seconds after the start.
class StageDrive {
public:
    static void OpenContent();  // before a window, which asks for colours
    StageDrive(int stage, int objects);
    ~StageDrive();

    bool IsOver() const;
    template <class Step>
    void Frame(Step step) {
        Play();
        step();
        Remember();
    }

private:
    void Play();
    void Remember();

    /// To look ahead fills the processor's cache with the whole stage: from the second drive on, the same touches just come again.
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
