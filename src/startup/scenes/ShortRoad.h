#pragma once
#include "core/scenes/BaseScene.h"
#include "engine/text/Json.h"
#include "net/TYPE_ERROR_MSG.h"

namespace pimlo {

/// From the splash straight into the stage that the player has reached, as a guest. It stands where title and lobby will.
class ShortRoad : public BaseScene {
    struct Description;

public:
    void InitScene() override;

    static constexpr int NONE = -1;     // signs in, and stays there
    static inline int wantedStage = 0;  // 0: the one that the player has reached
    static inline bool isSignedIn = false;

protected:
    void Awake() override;

private:
    static constexpr int LAST_STAGE = 9;  // of those that have a track
    void CheckService();
    void CheckAccount();
    void SignIn(const std::string& account);
    void StartStage();
};

}  // namespace pimlo
