#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EGameEvent;

/// Audio listener of a game. Follows the player's car, or the car that is watched in a replay.
class GameAudioListener : public engine::Component {
    struct Description;

public:
    static void Create();
    static inline engine::Ref<GameAudioListener> instance;
    void Follow(engine::SceneObject& to);

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnCarInit(EGameEvent& e);
    engine::Routine Track();

    engine::Ref<engine::SceneObject> target;
    engine::RoutineHandle tracking;
};

}  // namespace pimlo
