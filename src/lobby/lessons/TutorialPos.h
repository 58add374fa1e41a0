#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

/// Keeps the hands and speech bubbles of a tutorial over the objects that they point at, while the camera or the map moves.
class TutorialPosStage : public engine::Component {
    struct Description;

public:
    /// Returns the object that the `index`-th pointer of a tutorial points at, or null.
    static engine::SceneObject* FindTarget(int lesson, std::size_t index);

protected:
    void LateUpdate() override;

private:
    void SetPos(std::size_t index);

    int lesson = 1;                                                // tutorial number, see `places` in the .cpp file
    std::vector<engine::Ref<engine::SceneObject>> targetRootList;  // targetList[i] follows only while [i] is active
    std::vector<engine::Ref<engine::SceneObject>> targetList;      // UI objects to move
    std::vector<engine::Ref<engine::SceneObject>> destList;        // objects that they follow
};

/// Keeps its object over a button of the panel that a tutorial explains, whatever the screen's size. Hidden until the button appears.
class LessonAim : public engine::Component {
    struct Description;

protected:
    void OnEnable() override;
    void LateUpdate() override;

private:
    engine::SceneObject* Find() const;

    std::string over;  // object names, each anywhere below the one before: "PanelGatcha/Pet/Draw"
    engine::Ref<engine::SceneObject> button;
    float waited = 0;  // seconds since it was enabled
};

}  // namespace pimlo
