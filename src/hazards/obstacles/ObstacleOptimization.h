#pragma once
#include <memory>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

class ObstacleAniEventListener;
class VisibleCheckControl;
struct EUIEvent;

/// Lets an obstacle rest while nobody sees it: its clips, its sounds and its particles. Those are only for the highest quality.
/// Shadows need no such care: unseen ones are not drawn, and at the lowest quality they are a disc each.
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
    std::vector<engine::Ref<engine::SceneObject>> particles;  // but for those tagged "except"
    bool hideParticle = false;                                // at this quality
};

}  // namespace pimlo
