#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Tells the lobby after every answer of the server how many free turns of the lucky wheel wait.
class NewLuckySpinChecker : public engine::Component {
    struct Description;

public:
    void Init();

protected:
    void OnDestroy() override;

private:
    void OnCompleteNetworkRequest(EUIEvent& e);
};

}  // namespace pimlo
