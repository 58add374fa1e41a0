#pragma once
#include "engine/base/Object.h"
#include "hazards/signs/GameTutorialInfo.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace pimlo {

// The places that a lesson's panel offers, one record for each that its steps name.

/// What is to be looked at, and hands that show how to tap.
struct GameTutorialFocusInfo {
    struct Description;
    TYPE_GAME_TUTORIAL_POS pos{};
    engine::Ref<engine::SceneObject> root;
    engine::Ref<engine::SceneObject> widBackdrop;  // darkens what lies around
    engine::Ref<engine::SceneObject> widHandReady, widHandTab, widHandTab2;
};

struct GameTutorialTextInfo {
    struct Description;
    TYPE_GAME_TUTORIAL_POS pos{};
    engine::Ref<engine::SceneObject> widContainer;
    engine::Ref<engine::Label> lblText;
    engine::Ref<engine::SceneObject> widSkip;  // tells that a tap goes on
};

struct GameTutorialPointerInfo {
    struct Description;
    TYPE_GAME_TUTORIAL_POS pos{};
    engine::Ref<engine::SceneObject> widContainer, widPointer;
};

}  // namespace pimlo
