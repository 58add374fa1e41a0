#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {
class Button;
}

namespace pimlo {

class GameModeBase;

/// Main input of the game: a press acts on the road sign below the car, or makes the car jump. The space bar does the same.
class BtnJump : public engine::Component, public engine::TouchReceiver {
    struct Description;

public:
    void Init(GameModeBase& game) { ctlGame = &game; }
    void Reset();
    void Toggle(bool on);
    void OnPress(bool isDown) override;
    void FireAction(bool isDown);  // also works while the car's `blockTouch` disables touches; used by tutorials

protected:
    void Update() override;

private:
    bool CanAct() const;
    void DoJump();

    engine::Ref<engine::Button> btn;  // shows every touch as pressed, wherever on the screen it is
    engine::Ref<GameModeBase> ctlGame;
    bool pressedKey = false;
};

}  // namespace pimlo
