#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CTSAnimation;

/// What the boss has guarded all the time, with the stone in it.
class PumpkinInBoss : public engine::Component {
    struct Description;

public:
    void Init(engine::Vec3 stone);  // waits hidden, with its stone there
    void Show();
    void Hide();
    void PlayPimloStoneGetAct(std::function<void()> onEnd);

private:
    engine::Routine PlayAni(std::string clip, std::function<void()> onEnd);

    engine::Ref<CTSAnimation> anim;  // "Get"
    engine::Ref<engine::SceneObject> model, pimloStone;
    std::vector<engine::Ref<engine::SceneObject>> friends;  // one for each chapter
};

}  // namespace pimlo
