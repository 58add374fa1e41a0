#pragma once
#include <memory>
#include <string>
#include <vector>
#include "core/singletons/SingletonMB.h"
#include "engine/math/Math.h"

namespace engine {
class BlobShadow;
}

namespace pimlo {

/// Keeps shadow projectors at a fixed offset from the objects that cast the shadows.
class InGameShadowManager : public engine::Component {
    struct Description;

public:
    struct ShadowData {
        engine::Ref<engine::BlobShadow> projector;
        engine::Ref<engine::SceneObject> target;
        engine::Vec3 relativePos{0};
    };

    static InGameShadowManager& Instance();
    static ShadowData* AddPimloShadow(engine::BlobShadow& projector, engine::SceneObject& target);
    static ShadowData* AddPetShadow(engine::BlobShadow& projector, engine::SceneObject& target);
    /// Returns null if the target already has a shadow. The projector is disabled; callers enable it when needed.
    static ShadowData* AddShadow(engine::BlobShadow& projector, engine::SceneObject& target, const std::string& name);

protected:
    void Update() override;

private:
    static inline engine::Ref<InGameShadowManager> instance;
    std::vector<std::unique_ptr<ShadowData>> shadowDataList;
};

/// Switches a shadow projector between normal and giant size.
class PimloProjectorData {
public:
    explicit PimloProjectorData(InGameShadowManager::ShadowData& shadowData);
    void ChangeIntoGiant();
    void Restore();

private:
    static constexpr float NEAR_GIANT = 11.5f, FAR_GIANT = 13.08f, FOV_GIANT = 4.72f, RELATIVE_POS_Y_GIANT = 11.54f;
    void Set(float near, float far, float fov, float height);

    InGameShadowManager::ShadowData& shadowData;
    float nearOrig, farOrig, fovOrig, relativeOrigPosY;
};

}  // namespace pimlo
