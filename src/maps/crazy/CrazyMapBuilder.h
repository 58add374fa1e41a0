#pragma once
#include <functional>
#include "maps/holders/MapBuilderBase.h"

namespace pimlo {

/// Builds the lobby map of a crazy chapter, with a plate on every stage.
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
