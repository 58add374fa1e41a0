#pragma once
#include "engine/base/Object.h"
#include "hazards/signs/GameTutorialInfo.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace pimlo {

// Places on a tutorial panel. A tutorial step selects them by `pos`.

/// Highlighted area, with hands that show how to tap.
struct GameTutorialFocusInfo {
    struct Description;
    TYPE_GAME_TUTORIAL_POS pos{};
    engine::Ref<engine::SceneObject> root;
    engine::Ref<engine::SceneObject> widBackdrop;  // darkens the surroundings
    engine::Ref<engine::SceneObject> widHandReady, widHandTab, widHandTab2;
};

/// Text box.
struct GameTutorialTextInfo {
    struct Description;
    TYPE_GAME_TUTORIAL_POS pos{};
    engine::Ref<engine::SceneObject> widContainer;
    engine::Ref<engine::Label> lblText;
    engine::Ref<engine::SceneObject> widSkip;  // hint that a tap continues
};

/// Pointer to a place on the screen.
struct GameTutorialPointerInfo {
    struct Description;
    TYPE_GAME_TUTORIAL_POS pos{};
    engine::Ref<engine::SceneObject> widContainer, widPointer;
};

}  // namespace pimlo
