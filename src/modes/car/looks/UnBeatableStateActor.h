#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

struct EActionEvent;

/// Makes the player's car blink while it is invulnerable.
class UnBeatableStateActor : public engine::Component {
    struct Description;

public:
    void Init();
    void StartAct();
    void StopAct();
    void SetBodyActive(bool on);

private:
    engine::Routine Blink();
    void OnStart(EActionEvent&) { StartAct(); }
    void OnEnd(EActionEvent&) { StopAct(); }

    std::vector<engine::Ref<engine::SceneObject>> bodyList;
    engine::RoutineHandle actRoutine;
};

}  // namespace pimlo
