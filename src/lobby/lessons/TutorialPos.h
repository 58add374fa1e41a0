#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

/// Keeps the hands and bubbles of a lesson over what they tell of, while the lobby turns and maps move.
class TutorialPosStage : public engine::Component {
    struct Description;

public:
    /// Where the lesson after a stage points: in the order in which it does so.
    static engine::SceneObject* FindTarget(int lesson, std::size_t index);

protected:
    void Awake() override { StartRoutine(Follow()); }

private:
    engine::Routine Follow();
    void SetPos(std::size_t index);

    int lesson = 1;                                                // its number, as the templates have it
    std::vector<engine::Ref<engine::SceneObject>> targetRootList;  // only while this is there ...
    std::vector<engine::Ref<engine::SceneObject>> targetList;      // ... is that placed
    std::vector<engine::Ref<engine::SceneObject>> destList;
};

/// Stays over a button of the panel that a lesson explains, wherever this screen has it.
class LessonAim : public engine::Component {
    struct Description;

protected:
    void Update() override;

private:
    engine::SceneObject* Find() const;

    std::string over;  // names, each somewhere below the one before: "PanelGatcha/Pet/Draw"
    engine::Ref<engine::SceneObject> button;
};

}  // namespace pimlo
