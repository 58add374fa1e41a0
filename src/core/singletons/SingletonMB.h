#pragma once
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"

namespace pimlo {

enum class Lasts { Run, Scene };

/// A component of which there is one: that of the scene, or one on an object of its own ("_SoundManager").
/// On the main thread only, like everything that has to do with scene objects.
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

/// Made by us, it stays for the whole run; placed in a scene, it goes with that.
template <class T>
using SingletonMB = ComponentSingleton<T, Lasts::Run>;
/// Goes with its scene: the next one gets a new one.
template <class T>
using SingletonMB2 = ComponentSingleton<T, Lasts::Scene>;

}  // namespace pimlo
