#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CarActor;
struct EUIEvent;

/// Base of all road signs. A sign acts when the player's car enters it, or when the player taps while the car is inside.
class SignBase : public engine::Component {
    struct Description;

public:
    enum class Acts { onTap, onEntry, onEntryAndExit };
    explicit SignBase(Acts acts = Acts::onTap) : useTriggerEnter(acts != Acts::onTap), useTriggerExit(acts == Acts::onEntryAndExit) {}

    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

    virtual bool GetCheckDirection() { return checkDirection; }
    virtual bool IsCorrectDirection(int dirIdx) { return dirIdx == this->dirIdx; }  // can a car with this heading use the sign?
    virtual bool NeedTouchGuide(int /*dirIdx*/) { return false; }
    virtual void Reset(CarActor&) {}    // called when a car enters that can use the sign
    virtual void ClearActionState() {}  // restores the untouched look, if the sign can be used again
    virtual void OnSignAction(CarActor&) { ++touchCount; }
    virtual void OnSignActionStay(CarActor&) {}
    virtual void OnSignActionEnd(CarActor&) {}

    engine::Vec3 Position() const;
    bool IsMovable() const { return false; }
    void UpdateDirection();  // call after rotating the object
    /// Returns the distance of the car from the sign's centre along the driving direction: 0 at the centre, 1 at half a block or more.
    float GetTouchScore(const engine::SceneObject& target, bool useXAxis) const;
    void ChangeActionState(int state);  // 0 pressed, 1 bad, 2 good, 3 great, else normal
    void ForgetAction();                // resets touch count and look
    void TriggerCancel();
    void SetParticlesActive(float gameQuality);
    void InitParticles();

    bool useTouchRange = true;                                                       // no effect; templates may contain it
    float distGreat = 0.3f, distGood = 0.75f;                                        // a GetTouchScore() below these is great or good
    bool useGuideRange = true;                                                       // no effect; templates may contain it
    float guideRadiusGreat = 0.36f, guideRadiusGood = 0.44f, guideRadiusMax = 0.9f;  // no effect; templates may contain it
    int dirIdx = 0;                                                                  // heading: index into Constants::DIRECTIONS
    int touchCount = 0;

protected:
    void Awake() override;
    void OnChangeGameQuality(EUIEvent& e);

    bool usePressState = false, useResultState = false;  // no effect; templates may contain it
    engine::Ref<engine::SceneObject> stateNormal, statePress, stateGreat, stateGood, stateBad;
    bool useTriggerEnter;  // acts as soon as the car enters, without a tap
    bool useTriggerExit;   // OnSignActionEnd() is called when the car leaves
    bool checkDirection = true;
    bool triggerEntered = false;
    std::vector<engine::Ref<engine::SceneObject>> particles;
};

}  // namespace pimlo
