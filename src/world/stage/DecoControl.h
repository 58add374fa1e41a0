#pragma once
#include <vector>
#include "core/singletons/SingletonMB.h"

namespace pimlo {

struct EUIEvent;

/// Knows the decorations of a track, and hides their shadows where drawing must be cheap.
class DecoControl : public SingletonMB2<DecoControl> {
    struct Description;

public:
    void Init();
    void Add(engine::SceneObject& deco);
    static engine::SceneObject* FindShadow(engine::SceneObject& deco);
    void SetShadowActive(float gameQuality);

private:
    void OnChangeGameQuality(EUIEvent& e);

    std::vector<engine::Ref<engine::SceneObject>> decos, shadows;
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
