#pragma once
#include <string>
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"
#include "world/track/builders/BuilderChapterMap.h"

namespace pimlo {

/// Base of the builders of lobby maps. Builds the map's objects and hands them to `T::Finish()`; `T` is the derived class. One builder of
/// each class serves the whole scene. If the map's data is missing, the game returns to the title instead.
template <class T>
class MapBuilderBase : public engine::Component {
public:
    using SceneObject = engine::SceneObject;

protected:
    static T& Begin(SceneObject& parent, const DMap& map) {
        const char* const name = engine::ClassOf<T>()->name;
        if (!instance) instance = &engine::world.Create(name).Add<T>();
        instance->Owner().template GetOrAdd<BuilderChapterMap>().Init(map, [parent = engine::Ref(&parent)](SceneObject& built) {
            if (!instance || !parent) return engine::world.Destroy(built);
            built.SetActive(false);  // renderers that have moved do not darken the ground; activating them again resets that
            built.SetParent(parent.Get(), engine::Placing::Reset);
            built.SetActive(true);
            instance->Finish(built);
        });
        return *instance;
    }
    static inline engine::Ref<T> instance;
};

}  // namespace pimlo
