#pragma once
#include "core/scenes/BaseScene.h"
#include "net/TYPE_ERROR_MSG.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// Starts a new player's first run: requests the first stage from the server and enters it.
class SceneTutorial : public BaseScene {
    struct Description;

public:
    void InitScene() override;

protected:
    void Awake() override;

private:
    void StartTutorial();
    void OnSuccess_Request(const engine::JsonValue& reply);
    void OnError_Request(TYPE_ERROR_MSG error);
};

}  // namespace pimlo
