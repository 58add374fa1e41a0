#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

struct EScoreEvent;

/// Shows the time of the race and, on tracks with several laps, the current lap.
class WidLapTime : public engine::Component {
    struct Description;

public:
    void Init(int lapMax);  // 0: a track without laps
    void UpdateLapCount(int lap);
    void UpdateTime(float elapsed);  // seconds

protected:
    void Awake() override;

private:
    engine::Ref<engine::Label> lblElapsed;
    engine::Ref<engine::SceneObject> widLapNormal;  // null on HUDs without laps, like the two labels below
    engine::Ref<engine::Label> lblLapCurrent, lblLapMax;
    int lap = 0;
    float elapsed = 0;
};

/// Shows the score. Counts up to each new total within 0.2 seconds.
class WidScoreStatus : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;

private:
    void OnIncreaseScore(EScoreEvent& e);

    engine::Ref<engine::Label> lblScore;
    int score = 0;                        // displayed value
    double curr = 0, last = 0, step = 0;  // counts from `curr` to `last`; double, so that large totals stay exact
};

/// Shows how many coins the car has taken.
class WidCoinStatus : public engine::Component {
    struct Description;

protected:
    void Awake() override;

private:
    void OnIncreaseCoin(EScoreEvent& e);

    engine::Ref<engine::Label> lblCoin;
};

/// Shows the car's speed in km/h.
class WidSpeedMeter : public engine::Component {
    struct Description;

public:
    void UpdateSpeed(float part, float speed);  // part: 0..1 of the top speed; speed: blocks per second

protected:
    void Awake() override { UpdateSpeed(0, 0); }

private:
    engine::Ref<engine::ProgressBar> bar;
    engine::Ref<engine::Label> lblSpeed;
};

/// Shows a boss's remaining health. The bar is never completely empty or full.
class WidBossEnergy : public engine::Component {
    struct Description;

public:
    void UpdateEnergy(float part);  // 0..1

protected:
    void Awake() override { UpdateEnergy(1); }

private:
    engine::Ref<engine::ProgressBar> bar;
};

}  // namespace pimlo
