#pragma once
#include <functional>
#include "maps/holders/MapBuilderBase.h"

namespace pimlo {

/// Lays the plates of a crazy chapter's stages.
class CrazyMapBuilder : public MapBuilderBase<CrazyMapBuilder> {
    struct Description;
    friend MapBuilderBase;

public:
    using OnComplete = std::function<void(SceneObject& crazyMap)>;
    static void Build(SceneObject& parent, const DMap& map, OnComplete onComplete);

private:
    void Finish(SceneObject& map);

    OnComplete onComplete;
};

}  // namespace pimlo
