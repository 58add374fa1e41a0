#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Names the item that was just picked up. Older ones move up and shrink as new ones come.
class AlertInGame : public engine::Component {
    struct Description;

public:
    void SetPos(int pos);  // 1: the newest

protected:
    void OnEnable() override { timeDestroy = 0; }
    void Update() override;

private:
    void MoveTo(float height, float scale);

    float timeDestroy = 0;  // seconds on screen
    float timeTween = 0;
    float tweenY = 0, tweenScale = 0;  // the way to go: up, and smaller
    float tweenOrigY = 0, tweenOrigScale = 1;
};

}  // namespace pimlo
