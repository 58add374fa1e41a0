#pragma once
#include <functional>
#include <string>
#include "core/GameTypes.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// Base class of all scenes. Starts the services of a scene and handles pause and resume of the program: after too long in the background
/// the game returns to the title.
/// Derived scenes set sceneType in Awake() and then call InitScene(), CheckAssetBundle() or CheckDB().
class BaseScene : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    virtual void ExitApp() {}
    virtual void OnDestroyBefore() {}  // G::ED still exists
    virtual void OnDestroyAfter() {}   // G::ED is null
    virtual void ProcApplicationPause();
    virtual void ProcApplicationResume();
    virtual void ProcCheckServiceStatus();
    virtual void ProcCheckServiceStatus_Complete() {}
    /// Calls `nextAction`, or InitScene() if there is none.
    virtual void CheckAssetBundle(Action nextAction);
    virtual void InitScene();

    /// Connects the table database, then calls `onConnected`, or OnLoadDB() if there is none.
    void CheckDB(Action onConnected = nullptr);
    void OnLoadDB() { CheckAssetBundle(nullptr); }

    /// Shows a black screen, then calls `go`, which changes the scene.
    void GotoScene(Action go);
    /// Back to the title after too long in the background; the player is told there.
    void GotoTitleByResume();
    /// Call when the scene is ready for the player.
    void OnInitEnd() { OpenNotice(); }
    static void OpenNotice();

    static engine::Routine DoAfterDelay(float seconds, Action action);

    TYPE_SCENE sceneType = TYPE_SCENE::None;
    bool hasCustomExit = false;        // the back key calls ExitApp() instead of the exit popup
    static inline std::string notice;  // message for the player, shown by the next scene: a text spec, see Localization2

protected:
    void OnApplicationPause(bool paused) override;
    void OnDestroy() override;

    double pausedTime = -1;  // real time when the program last went to the background; -1 = never

private:
    bool applicationPaused = false;
};

}  // namespace pimlo
