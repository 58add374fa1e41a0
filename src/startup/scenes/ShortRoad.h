#pragma once
#include <functional>
#include "core/scenes/BaseScene.h"
#include "net/TYPE_ERROR_MSG.h"

namespace pimlo {

/// Into the stage that the player has reached, without a word. It stands where the lobby will; `signsIn` makes it the way for whoever wants
/// to see a stage or a panel without the title.
class ShortRoad : public BaseScene {
    struct Description;

public:
    void InitScene() override;

    static constexpr int NONE = -1;                               // signs in, and stays there
    static inline int wantedStage = 0;                            // 0: the one that the player has reached
    static inline std::function<void()> start;                    // of another game in its place
    static inline std::function<void(TYPE_ERROR_MSG)> onRefused;  // a stage; without it the title begins again
    static inline bool isSignedIn = false;

protected:
    void Awake() override;

private:
    void SignIn();
    void StartStage();

    bool signsIn = false;
};

}  // namespace pimlo
