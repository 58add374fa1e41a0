#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

class CTSAnimation;
class VisibleCheckControl;

/// Stops the animations of a model while nobody sees it: from the first time on that one of them has played.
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
    bool aniFirst = false;  // one has played
};

}  // namespace pimlo
