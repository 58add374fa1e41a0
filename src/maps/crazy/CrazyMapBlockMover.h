#pragma once
#include <functional>
#include <vector>
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

/// Moves one block of a crazy map, with everything on it, between its place and the lava below.
class CrazyMapBlock : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    void Init(SceneObject& block, float bottomY);
    void MoveDown(Action onEnd) { Move(originPos, bottomPos, 0.42f, engine::Ease::backIn, std::move(onEnd)); }
    void MoveUp(float duration, Action onEnd) { Move(bottomPos, originPos, duration, engine::Ease::backOut, std::move(onEnd)); }
    void MoveDownDirectly() { OnUpdateTween(bottomPos); }
    void Clear();

private:
    void Move(engine::Vec3 from, engine::Vec3 to, float duration, engine::Ease easing, Action onEnd);
    void OnUpdateTween(engine::Vec3 at);
    void OnCompleteTween();

    engine::Ref<SceneObject> block;
    engine::Vec3 originPos{0}, bottomPos{0};
    Action onMoveEnd;
};

/// Lowers and raises the blocks of a crazy map: those under its stages, in their order, and the one under the chest.
class CrazyMapBlockMover : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    /// Takes over the blocks of a new map. Stage plates and the chest are attached to the block below them, to move with it.
    void Init(const std::vector<SceneObject*>& holderList, SceneObject* rewardObj, const std::vector<SceneObject*>& mapBlockList,
              float bottomY);
    void Clear();

    // ---- `onEnd` is called when all blocks have arrived
    void MoveDownAll(Action onEnd);
    void MoveUpAll(Action onEnd);
    void MoveDownAllDirectly();

private:
    Action CountTo(std::size_t moves, Action onEnd) const;
    engine::Routine Sink(Action onEach);
    engine::Routine Rise(Action onEach);

    std::vector<engine::Ref<CrazyMapBlock>> crazyMapBlock;  // four stages and the chest
    std::size_t carried = 0;                                // number of them in use on this map
};

}  // namespace pimlo
