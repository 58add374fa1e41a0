#pragma once
#include <string_view>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

struct EGameEvent;

/// Countdown before the car drives. Runs on the engine's clock, because the game is paused meanwhile.
class CounterBase : public engine::Component {
    struct Description;

public:
    void Play();  // from the beginning

    engine::Callback<> onClose;  // called at the end of each countdown

protected:
    virtual std::string_view NextClip() const;
    void Awake() override;
    void Update() override;

private:
    engine::Ref<engine::Animation> animCounter;
    bool isCounting = false;
};

/// Countdown at the start of a run.
class StartCounter : public CounterBase {
    struct Description;
};

/// Countdown after a pause. It is shorter after a revival, because the player has already waited.
class ResumeCounter : public CounterBase {
    struct Description;

protected:
    std::string_view NextClip() const override { return isBackToLife ? "CountBack" : "CountResume"; }
    void Awake() override;
    void OnDisable() override { isBackToLife = false; }

private:
    void OnRevive(EGameEvent&) { isBackToLife = true; }
    void OnPause(EGameEvent&) { isBackToLife = false; }

    bool isBackToLife = false;
};

}  // namespace pimlo
