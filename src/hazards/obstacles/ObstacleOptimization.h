#pragma once
#include <memory>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

class ObstacleAniEventListener;
class VisibleCheckControl;
struct EUIEvent;

/// Switches off the clips, sounds and particles of an obstacle while it is off screen. Particles are shown only at the highest quality.
/// At the two lowest it has no shadow.
class ObstacleOptimization : public engine::Component {
    struct Description;

public:
    ObstacleOptimization();
    ~ObstacleOptimization() override;
    bool IsVisible() const { return visible; }

protected:
    void Start() override;

private:
    void SetVisible(bool to);
    void ShowParticles();
    void OnChangeGameQuality(EUIEvent& e);

    std::unique_ptr<VisibleCheckControl> visibleCheck;
    bool visible = false;
    std::vector<engine::Ref<ObstacleAniEventListener>> aniEventListeners;
    std::vector<engine::Ref<engine::SceneObject>> particles;  // all except those tagged "except"
    bool hideParticle = false;                                // particles are hidden at this quality
};

}  // namespace pimlo
