#pragma once
#include <functional>
#include <string>
#include "core/GameTypes.h"
#include "engine/scene/Component.h"

namespace pimlo {

/// The root of every scene: brings its services up, and comes back from the background, or to the title if that took too long.
/// A scene sets its type in Awake and begins with InitScene, CheckAssetBundle or CheckDB.
class BaseScene : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;

    virtual void ExitApp() {}
    virtual void OnDestroyBefore() {}  // the scene's events still work
    virtual void OnDestroyAfter() {}
    virtual void ProcApplicationPause();
    virtual void ProcApplicationResume();
    virtual void ProcCheckServiceStatus();
    virtual void ProcCheckServiceStatus_Complete() {}
    /// Without an action the scene starts.
    virtual void CheckAssetBundle(Action nextAction);
    virtual void InitScene();

    /// Connects the table database first; without an action the scene starts then.
    void CheckDB(Action onConnected = nullptr);
    void OnLoadDB() { CheckAssetBundle(nullptr); }

    /// Leaves behind a black screen.
    void GotoScene(Action go);
    void GotoTitleByResume();
    /// The scene is ready for the player.
    void OnInitEnd() { OpenNotice(); }
    static void OpenNotice();

    static engine::Routine DoAfterDelay(float seconds, Action action);

    TYPE_SCENE sceneType = TYPE_SCENE::None;
    bool hasCustomExit = false;        // the back key calls ExitApp
    static inline std::string notice;  // what the next scene tells the player: a text spec

protected:
    void OnApplicationPause(bool paused) override;
    void OnDestroy() override;

    double pausedTime = -1;  // when it last went to the background: real time; never: -1

private:
    bool applicationPaused = false;
};

}  // namespace pimlo
