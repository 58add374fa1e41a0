#pragma once
#include <functional>
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

class CharacterFall;
class CharacterOnStageMap;
struct EUIEvent;

/// The player's pet on the adventure's map. It trots behind the character and settles half a unit from it.
class PetOnStageMap : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    /// In place of the one of an earlier map.
    static PetOnStageMap& Create(SceneObject& stageMap, const CharacterOnStageMap& character);

    void Reset();
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    void StartTrack() { track = true; }
    void StopTrack() { track = false; }
    /// Onto its place behind the character, from one height to another.
    void Fall(float fromY, float toY, float duration, Action onEnd);

protected:
    void Start() override;
    void Update() override;

private:
    void CreatePet();
    void Follow(const CharacterOnStageMap& character);
    void OnChangeMyPimlo(EUIEvent& e);
    void OnChangeMyPet(EUIEvent&) { CreatePet(); }
    engine::Routine Watch();
    void Step();
    void SetActive(bool on);
    engine::Vec3 CalcTargetPosition() const;
    bool IsOnSpot() const;

    engine::Ref<SceneObject> parent, pet;
    engine::Ref<SceneObject> carBody, carTail;
    engine::Ref<CharacterFall> fall;
    bool isFollowing = false;  // until it is on its spot
    bool track = true;
};

}  // namespace pimlo
