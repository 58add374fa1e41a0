#pragma once
#include <string>
#include "core/singletons/SingletonMB.h"

namespace engine {
class UiRoot;
}

namespace pimlo {

/// Hands the interface over from scene to scene: what is marked with `DontDestroy` moves to the new root, the old one ends.
class UIRootManager : public SingletonMB<UIRootManager> {
    struct Description;

public:
    void Init();

    engine::Ref<engine::UiRoot> uiRoot;

private:
    engine::UiRoot* FindUIRoot();
    engine::UiRoot* FindNewUIRoot();
    std::string scene;  // in which it was found
};

}  // namespace pimlo
