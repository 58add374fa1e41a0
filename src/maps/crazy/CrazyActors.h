#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

class CharacterOnCrazyMap;
class CrazyMapBlockMover;
class PanelCrazyRewardView;
struct EUIEvent;

// Short shows on the crazy map. Touches wait from their first step to their last, and the end always comes.

/// The last stage of a chapter has been cleared: on to the chest, and then to the list, where the next chapter waits. Made for one act.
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

/// A game was lost: everything sinks, and rises again for another try. Made for one act.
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

/// A chapter is seen for the first time: it rises out of the lava.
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
