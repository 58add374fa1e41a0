#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Tells the lobby how many collections wait for the player to take what they bring.
class NewCompletedCollectionChecker : public engine::Component {
    struct Description;

public:
    void Init();

private:
    void Tell(EUIEvent&);
};

}  // namespace pimlo
