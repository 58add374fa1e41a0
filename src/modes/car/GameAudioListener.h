#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EGameEvent;

/// Audio listener of a game. Follows the player's car; in a replay, which has none, it stays where it is.
class GameAudioListener : public engine::Component {
    struct Description;

public:
    static void Create();
    static inline engine::Ref<GameAudioListener> instance;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void OnCarInit(EGameEvent& e);
    engine::Routine Track();

    engine::Ref<engine::SceneObject> target;
};

}  // namespace pimlo
