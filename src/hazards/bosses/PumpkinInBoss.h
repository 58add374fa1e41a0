#pragma once
#include <functional>
#include <string>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CTSAnimation;

/// What a boss has guarded: a pumpkin with a stone in it, shown when he is beaten for the first time.
class PumpkinInBoss : public engine::Component {
    struct Description;

public:
    void Init(engine::Vec3 stone);  // puts the stone at this position, and hides everything
    void Show();
    void Hide();
    void PlayPimloStoneGetAct(std::function<void()> onEnd);

private:
    engine::Routine PlayAni(std::string clip, std::function<void()> onEnd);

    engine::Ref<CTSAnimation> anim;  // has the clip "Get"
    engine::Ref<engine::SceneObject> model, pimloStone;
};

}  // namespace pimlo
