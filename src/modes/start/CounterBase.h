#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// Countdown before the car drives. Runs on the engine's clock, because the game is paused meanwhile.
class CounterBase : public engine::Component {
    struct Description;

public:
    void Play();  // from the beginning

    engine::Callback<> onClose;  // called at the end of each countdown

protected:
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

/// Countdown after a pause or a revival.
class ResumeCounter : public CounterBase {
    struct Description;
};

}  // namespace pimlo
