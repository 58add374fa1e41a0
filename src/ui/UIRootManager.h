#pragma once
#include <string>
#include "core/singletons/SingletonMB.h"

namespace engine {
class UiRoot;
}

namespace pimlo {

/// Carries the UI over a scene change: moves objects marked with `DontDestroy` to the new scene's UI root and destroys the old one.
class UIRootManager : public SingletonMB<UIRootManager> {
    struct Description;

public:
    void Init();

    engine::Ref<engine::UiRoot> uiRoot;

private:
    engine::UiRoot* FindUIRoot();
    engine::UiRoot* FindNewUIRoot();
    std::string scene;  // name of the scene that `uiRoot` came from
};

}  // namespace pimlo
