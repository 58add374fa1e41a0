#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// HUD label that names the item just picked up. Older labels move up and shrink as new ones appear.
class AlertInGame : public engine::Component {
    struct Description;

public:
    void SetPos(int pos);  // 1 = newest, 3 = oldest

protected:
    void Update() override;

private:
    void MoveTo(float height, float scale);

    float timeTween = 0;
    float tweenY = 0, tweenScale = 0;  // distance to move up, and how much to shrink
    float tweenOrigY = 0, tweenOrigScale = 1;
};

}  // namespace pimlo
