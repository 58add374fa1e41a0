#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
class TweenScale;
}  // namespace engine

namespace pimlo {

struct EScoreEvent;

/// The time of the race and, on tracks with several, the lap.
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
    engine::Ref<engine::SceneObject> widLapNormal;  // these three only where there are laps
    engine::Ref<engine::Label> lblLapCurrent, lblLapMax;
    int lap = 0;
    float elapsed = 0;
};

/// Counts up to every new total in a fifth of a second.
class WidScoreStatus : public engine::Component {
    struct Description;

protected:
    void Awake() override;
    void Update() override;

private:
    void OnIncreaseScore(EScoreEvent& e);

    engine::Ref<engine::Label> lblScore;
    int score = 0;                        // shown
    double curr = 0, last = 0, step = 0;  // on the way to `last`; large totals are exact, too
};

class WidCoinStatus : public engine::Component {
    struct Description;

protected:
    void Awake() override;

private:
    void OnIncreaseCoin(EScoreEvent& e);

    engine::Ref<engine::Label> lblCoin;
    engine::Ref<engine::TweenScale> hop;  // of the picture beside it
};

/// How fast the car is, as drivers say it.
class WidSpeedMeter : public engine::Component {
    struct Description;

public:
    void UpdateSpeed(float part, float speed);  // 0..1 of what it can do; blocks a second

protected:
    void Awake() override { UpdateSpeed(0, 0); }

private:
    engine::Ref<engine::ProgressBar> bar;
    engine::Ref<engine::Label> lblSpeed;
};

/// What a boss has left. The bar is never quite empty, nor quite full.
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
