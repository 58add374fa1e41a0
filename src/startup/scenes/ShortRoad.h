#pragma once
#include <functional>
#include "core/scenes/BaseScene.h"
#include "net/TYPE_ERROR_MSG.h"

namespace pimlo {

/// Goes straight into a stage, for `./play --stage` and tests. Takes the place of the lobby, or with `signsIn` that of the title, where it
/// also logs the player in.
class ShortRoad : public BaseScene {
    struct Description;

public:
    void InitScene() override;

    static constexpr int NONE = -1;                               // as `wantedStage`: only logs in
    static inline int wantedStage = 0;                            // 0: the next one for the player
    static inline std::function<void()> start;                    // if set, starts another kind of run instead
    static inline std::function<void(TYPE_ERROR_MSG)> onRefused;  // called if the server refuses the stage; if empty, the title restarts
    static inline bool isSignedIn = false;

protected:
    void Awake() override;

private:
    void SignIn();
    void StartStage();

    bool signsIn = false;
};

}  // namespace pimlo
