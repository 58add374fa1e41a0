#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Names the item that was just picked up. Older ones move up and shrink as new ones come.
class AlertInGame : public engine::Component {
    struct Description;

public:
    void SetPos(int pos);  // 1: the newest

protected:
    void Update() override;

private:
    void MoveTo(float height, float scale);

    float timeTween = 0;
    float tweenY = 0, tweenScale = 0;  // the way to go: up, and smaller
    float tweenOrigY = 0, tweenOrigScale = 1;
};

}  // namespace pimlo
