#pragma once
#include <vector>
#include "core/singletons/SingletonMB.h"

namespace engine {
class BlobShadow;
}

namespace pimlo {

struct EUIEvent;

/// Takes the shadows of a track's decorations away where drawing must be cheap. At the best quality the sun throws them.
class DecoControl : public SingletonMB2<DecoControl> {
    struct Description;

public:
    void Init();
    void Add(engine::SceneObject& deco);
    void SetShadowActive(float gameQuality);

private:
    void OnChangeGameQuality(EUIEvent& e);

    std::vector<engine::Ref<engine::BlobShadow>> shadows;
};

/// Stands on decorations that have parts only for the best quality.
class HeavyDeco : public engine::Component {
    struct Description;

public:
    void SetEffectActive(float gameQuality);

protected:
    void Start() override;

private:
    void OnChangeGameQuality(EUIEvent& e);

    std::vector<engine::Ref<engine::SceneObject>> effects;
};

/// Shows each of its lists only above the quality that the list is named after.
class ObjectLevelControl : public engine::Component {
    struct Description;
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

public:
    void SetLevel(float gameQuality);
    static void SetActive(bool active, const Objects& list);

protected:
    void Start() override;

private:
    void OnChangeGameQuality(EUIEvent& e);

    Objects objectsHigh, objectsNormal, objectsLow, objectsVeryLow;
};

}  // namespace pimlo
