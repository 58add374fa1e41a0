#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

class CTSAnimation;
class VisibleCheckControl;

/// Turns the animations of a model off while it is out of view. Has no effect before one of them has played for the first time.
class AnimationCull : public engine::Component {
    struct Description;

public:
    void SetVisibleCallback(VisibleCheckControl& visibleCheck);

protected:
    void Awake() override;

private:
    void OnPlayFirst();
    void Turn(bool on);

    std::vector<engine::Ref<CTSAnimation>> ctsAniList;
    bool visible = false;
    bool aniFirst = false;  // an animation has played
};

}  // namespace pimlo
