/*
 * SetPos puts the object at a fixed height at once or starts a move there with a change of scale,
 * which Update carries out over a quarter of a second. A `tweenY` above 0 means that a move is
 * running.
 */
#include "world/effects/AlertInGame.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/easing/EasingUtil.h"

namespace pimlo {

DESCRIBE(AlertInGame) {}

void AlertInGame::SetPos(int pos) {
    timeTween = 0;
    if (pos == 1) {
        engine::Vec3 at = Owner().LocalPosition();
        at.y = 210;
        Owner().SetLocalPosition(at);
        // Ends a move still running, which would overwrite the height just set.
        tweenY = 0;
    } else if (pos == 2) {
        MoveTo(420, 0.6f);
    } else if (pos == 3) {
        MoveTo(605, 0.2f);
    }
}

void AlertInGame::MoveTo(float height, float scale) {
    tweenOrigY = Owner().LocalPosition().y;
    tweenOrigScale = Owner().LocalScale().y;
    tweenY = height - tweenOrigY;
    // Counted as a decrease: from scale 1 to 0.6 it is 0.4, which Update subtracts.
    tweenScale = tweenOrigScale - scale;
}

void AlertInGame::Update() {
    constexpr float moving = 0.25f;
    if (tweenY <= 0) return;
    timeTween += engine::world.deltaTime;
    // Exactly 1 at the end, so a late frame does not carry the object past its goal.
    const float way = timeTween >= moving ? 1 : EasingUtil::SineOut(timeTween, 0, 1, moving);
    engine::Vec3 at = Owner().LocalPosition();
    at.y = tweenOrigY + way * tweenY;
    Owner().SetLocalPosition(at);
    Owner().SetLocalScale(engine::Vec3(tweenOrigScale - way * tweenScale));
    if (timeTween >= moving) tweenY = tweenScale = 0;
}

}  // namespace pimlo
