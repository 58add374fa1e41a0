#pragma once
#include <vector>
#include "core/singletons/SingletonMB.h"

namespace engine {
class MeshRenderer;
}

namespace pimlo {

struct EUIEvent;

/// Enables the shadows of a track's decorations only at the best picture quality.
class DecoControl : public SingletonMB2<DecoControl> {
    struct Description;

public:
    void Init();
    void Add(engine::SceneObject& deco);
    void SetShadowActive(float gameQuality);

private:
    void OnChangeGameQuality(EUIEvent& e);

    std::vector<engine::Ref<engine::MeshRenderer>> shadows;  // models that cast one
};

/// Shows the parts of a decoration listed in `effects` only at the best picture quality.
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

/// Shows each list of objects only at picture qualities above the one in its name. objectsHigh is therefore always hidden.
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
