#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

class CharacterOnCrazyMap;
class CrazyMapBlockMover;
class PanelCrazyRewardView;
struct EUIEvent;

// Acts on the crazy map. They block input while they run, and always call `onEnd`.

/// Plays after the last stage of a chapter: the character walks to the chest, the reward is shown, and the chapter list opens at the next
/// chapter. Serves one act only.
class CrazyCompleteActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Play(CharacterOnCrazyMap& character, float delay, Action onEnd);

protected:
    void Awake() override;

private:
    void OnReachReward();
    void OnCloseReward();
    void OnCreateCrazyMap(EUIEvent&);
    void End();

    engine::Ref<CharacterOnCrazyMap> character;
    engine::Ref<PanelCrazyRewardView> rewardView;
    Action onEnd;
    bool isRewardClosed = false;
};

/// Plays after a lost game: the blocks sink and rise again for another try. Serves one act only.
class CrazyFailActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Play(CharacterOnCrazyMap& character, CrazyMapBlockMover& crazyMapBlockMover, Action onEnd);

private:
    void Rise();

    engine::Ref<CharacterOnCrazyMap> character;
    engine::Ref<CrazyMapBlockMover> crazyMapBlockMover;
    Action onEnd;
};

/// Plays when a chapter is seen for the first time: its blocks rise out of the lava.
class CrazyUnlockActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Init(CharacterOnCrazyMap& character, CrazyMapBlockMover& crazyMapBlockMover);
    void Play(Action onEnd);

private:
    engine::Ref<CharacterOnCrazyMap> character;
    engine::Ref<CrazyMapBlockMover> crazyMapBlockMover;
};

}  // namespace pimlo
