#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// Counts down before the car drives, and tells when it is done. It keeps time while the game itself stands still.
class CounterBase : public engine::Component {
    struct Description;

public:
    void Play();  // from the beginning

    engine::Callback<> onClose;  // once for each play

protected:
    void Awake() override;
    void Update() override;

private:
    engine::Ref<engine::Animation> animCounter;
    bool isCounting = false;
};

class StartCounter : public CounterBase {
    struct Description;
};

/// After a pause or a revive.
class ResumeCounter : public CounterBase {
    struct Description;
};

}  // namespace pimlo
