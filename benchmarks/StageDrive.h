#pragma once
#include <string>
#include "app/AutoPlayer.h"

/// A stage as the game loads and builds it, with hazards, pickups and signs set beside its road until it has so many objects;
/// on its way through it, somebody who looks ahead and taps. It repeats to the last bit. Begins two seconds after the start.
class StageDrive {
public:
    static void OpenContent();  // before a window, which asks for colours
    StageDrive(int stage, int objects);
    ~StageDrive();

    bool IsOver() const;
    template <class Step>
    void Frame(Step step) {  // the player's part comes before it
        player.Play();
        step();
    }

private:
    pimlo::AutoPlayer player;
};
