#pragma once
#include <functional>
#include "engine/scene/Component.h"
#include "engine/text/Json.h"

namespace pimlo {

/// Ranking of the player's friends in an adventure stage, on a board that slides in beside a panel.
class AdvStageRankDoor : public engine::Component {
protected:
    struct Description;

public:
    using Action = std::function<void()>;
    virtual void Reset() = 0;
    /// Takes "rankAll" and "rankMe" of a server reply. Values of an unexpected type count as empty.
    virtual void Init(const engine::JsonValue& ranks, const engine::JsonValue& myRank) = 0;
    virtual void PlayAct(Action onEnd) = 0;
    virtual void SkipAct(Action onEnd) = 0;
};

}  // namespace pimlo
