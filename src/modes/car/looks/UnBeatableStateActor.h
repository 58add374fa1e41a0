#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

struct EActionEvent;

/// Lets the player's car blink while nothing can hurt it.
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
