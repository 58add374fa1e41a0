#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EGameEvent;

/// The ears of a game: they go with the player's car, or with whom one watches.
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
