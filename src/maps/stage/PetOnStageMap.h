#pragma once
#include <functional>
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

class CharacterFall;
class CharacterOnStageMap;
struct EUIEvent;

/// The player's pet on the adventure map. Follows the character and stops half a unit behind it.
class PetOnStageMap : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    /// Replaces the instance of an earlier map.
    static PetOnStageMap& Create(SceneObject& stageMap, const CharacterOnStageMap& character);

    void Reset();
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    void StartTrack() { track = true; }
    void StopTrack() { track = false; }
    /// Drops the pet onto its spot behind the character. Heights are world y.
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
    bool isFollowing = false;  // until it has reached its spot
    bool track = true;         // false: stays where it is
};

}  // namespace pimlo
