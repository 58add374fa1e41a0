#pragma once
#include <vector>
#include "core/scenes/BaseScene.h"

namespace pimlo {

/// The first scene: initialises the game, plays the logo, and changes to the title or the intro.
class SceneSplash : public BaseScene {
    struct Description;

public:
    void InitScene() override;
    /// Called when the logo has ended. Only the first call counts.
    void ProcEnd();

protected:
    void Awake() override;
    void Start() override;

private:
    void InitTweener();
    void PlayTweener();

    engine::Ref<engine::SceneObject> splash;                   // optional; shown when the logo starts
    std::vector<engine::Ref<engine::SceneObject>> tweenRoots;  // objects with the logo's tweens, of which the longest ends the scene
    int endCount = 0;
};

}  // namespace pimlo
