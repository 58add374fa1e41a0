#pragma once
#include <functional>
#include "engine/scene/Component.h"
#include "engine/text/Json.h"

namespace pimlo {

/// The best friends in an adventure stage, on a board that slides in beside a panel.
class AdvStageRankDoor : public engine::Component {
public:
    using Action = std::function<void()>;
    virtual void Reset() = 0;
    /// The "rankAll" and "rankMe" of a reply; anything else counts as none.
    virtual void Init(const engine::JsonValue& ranks, const engine::JsonValue& myRank) = 0;
    virtual void PlayAct(Action onEnd) = 0;
    virtual void SkipAct(Action onEnd) = 0;
};

}  // namespace pimlo
