/*
 * Makes shadow projectors follow their targets. A projector is registered together with its
 * target, moved under the manager's own object and then placed in each Update at the target's
 * position plus a stored offset. The manager's object is created on first use. PimloProjectorData
 * changes the same entry and projector to switch between normal and giant values.
 */
#include "modes/car/looks/InGameShadowManager.h"
#include <algorithm>
#include "engine/draw/BlobShadow.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::BlobShadow;
using engine::SceneObject;

DESCRIBE(InGameShadowManager) {}

InGameShadowManager& InGameShadowManager::Instance() {
    if (!instance) instance = &engine::world.Create("InGameShadowManager").Add<InGameShadowManager>();
    return *instance;
}

auto InGameShadowManager::AddPimloShadow(BlobShadow& projector, SceneObject& target) -> ShadowData* {
    return AddShadow(projector, target, "PimloShadow");
}
auto InGameShadowManager::AddPetShadow(BlobShadow& projector, SceneObject& target) -> ShadowData* {
    return AddShadow(projector, target, "PetShadow");
}

auto InGameShadowManager::AddShadow(BlobShadow& projector, SceneObject& target, const std::string& name) -> ShadowData* {
    auto& list = Instance().shadowDataList;
    // A target gets one shadow; a second request returns null and leaves the projector untouched.
    if (std::ranges::any_of(list, [&](const auto& data) { return data->target == &target; })) return nullptr;
    projector.SetEnabled(false);
    SceneObject& object = projector.Owner();
    // Reads the offset before SetParent, while the local position still refers to the old parent.
    // The entry is allocated on its own, so the returned pointer survives growth of the vector.
    list.push_back(std::make_unique<ShadowData>(ShadowData{&projector, &target, object.LocalPosition()}));
    object.SetParent(&Instance().Owner());
    object.name = name;
    return list.back().get();
}

void InGameShadowManager::Update() {
    for (const auto& data : shadowDataList) {
        // The offset is added without the target's rotation, so a turning car does not swing its
        // shadow around.
        if (data->target && data->projector) data->projector->Owner().SetPosition(data->target->Position() + data->relativePos);
    }
}

// Takes the current values as the normal ones, so it must be created before the shadow becomes
// giant, and the entry must outlive it.
PimloProjectorData::PimloProjectorData(InGameShadowManager::ShadowData& shadowData)
    : shadowData(shadowData),
      nearOrig(shadowData.projector->near),
      farOrig(shadowData.projector->far),
      fovOrig(shadowData.projector->fieldOfView),
      relativeOrigPosY(shadowData.relativePos.y) {}

void PimloProjectorData::ChangeIntoGiant() { Set(NEAR_GIANT, FAR_GIANT, FOV_GIANT, RELATIVE_POS_Y_GIANT); }
void PimloProjectorData::Restore() { Set(nearOrig, farOrig, fovOrig, relativeOrigPosY); }

void PimloProjectorData::Set(float near, float far, float fov, float height) {
    shadowData.projector->near = near;
    shadowData.projector->far = far;
    shadowData.projector->fieldOfView = fov;
    // Takes effect at the next Update, which adds this offset to the target's position.
    shadowData.relativePos.y = height;
}

}  // namespace pimlo
