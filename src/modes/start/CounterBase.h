#pragma once
#include <string_view>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

struct EGameEvent;

/// Counts down before the car drives, and tells when it is done. It keeps time while the game itself stands still.
class CounterBase : public engine::Component {
    struct Description;

public:
    void Play();  // from the beginning

    engine::Callback<> onClose;  // once for each play

protected:
    virtual std::string_view NextClip() const;
    void Awake() override;
    void Update() override;

private:
    engine::Ref<engine::Animation> animCounter;
    bool isCounting = false;
};

class StartCounter : public CounterBase {
    struct Description;
};

/// After a pause. Who comes back to life has waited already: one beat, and go.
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
