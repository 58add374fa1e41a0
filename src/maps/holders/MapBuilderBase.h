#pragma once
#include <string>
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"
#include "world/track/builders/BuilderChapterMap.h"

namespace pimlo {

/// Builds a map of the lobby, and lets `T`, which derives from this, finish it. One builder of each kind serves the whole scene.
/// Without a text nothing comes of it: the game goes back to the title.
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
            built.SetActive(false);  // it comes anew: what is seen to move does not shade the ground
            built.SetParent(parent.Get(), engine::Placing::Reset);
            built.SetActive(true);
            instance->Finish(built);
        });
        return *instance;
    }
    static inline engine::Ref<T> instance;
};

}  // namespace pimlo
