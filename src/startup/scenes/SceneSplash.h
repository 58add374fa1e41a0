#pragma once
#include <vector>
#include "core/scenes/BaseScene.h"

namespace pimlo {

/// The first scene: starts the program, plays the logo, and moves on.
class SceneSplash : public BaseScene {
    struct Description;

public:
    void InitScene() override;
    /// The logo has been seen. Only the first call counts.
    void ProcEnd();

protected:
    void Awake() override;
    void Start() override;

private:
    void InitTweener();
    void PlayTweener();

    engine::Ref<engine::SceneObject> splash;                   // shown when the logo plays; may be none
    std::vector<engine::Ref<engine::SceneObject>> tweenRoots;  // the longest tween on or below them is the end
    int endCount = 0;
};

}  // namespace pimlo
