#pragma once
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"

namespace pimlo {

enum class Lasts { Run, Scene };

/// Component with one global instance: the one that is placed in the scene, or else one that is created on an object of its own, named
/// after the class ("_SoundManager"). Main thread only, like all scene objects.
template <class T, Lasts lasts>
class ComponentSingleton : public engine::Component {
public:
    static T& instance() {
        if (!held) held = &FindOrMake();
        return *held;
    }
    static bool IsExistInstance() { return bool(held); }

private:
    static T& FindOrMake() {
        std::vector<T*> found = engine::world.FindComponents<T>();
        if (found.size() > 1) {
            engine::Log::Error(
                "[SingletonMB{}] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene might fix "
                "it.",
                lasts == Lasts::Run ? "" : "2");
        }
        if (!found.empty()) return *found.front();
        engine::SceneObject& object = engine::world.Create(std::string("_") + engine::ClassOf<T>()->name);
        if (lasts == Lasts::Run) engine::world.Keep(object);
        return object.Add<T>();
    }

    static inline engine::Ref<T> held;
};

/// Survives scene changes if instance() created it. One that is placed in a scene is destroyed with the scene.
template <class T>
using SingletonMB = ComponentSingleton<T, Lasts::Run>;
/// Destroyed with its scene; the next scene gets a new one.
template <class T>
using SingletonMB2 = ComponentSingleton<T, Lasts::Scene>;

}  // namespace pimlo
