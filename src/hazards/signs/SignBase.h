#pragma once
#include <string_view>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CarActor;
struct EUIEvent;

/// A road sign: the player's car drives into it, and it acts at once or waits for the player's tap.
class SignBase : public engine::Component {
    struct Description;

public:
    enum class Acts { onTap, onEntry, onEntryAndExit };
    explicit SignBase(Acts acts = Acts::onTap) : useTriggerEnter(acts != Acts::onTap), useTriggerExit(acts == Acts::onEntryAndExit) {}

    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

    virtual bool GetCheckDirection() { return checkDirection; }
    virtual bool IsCorrectDirection(int dirIdx) { return dirIdx == this->dirIdx; }  // may a car with this heading use it?
    virtual bool NeedTouchGuide(int /*dirIdx*/) { return false; }
    virtual void Reset(CarActor&) {}    // the car was accepted
    virtual void ClearActionState() {}  // back to its untouched look
    virtual void OnSignAction(CarActor&) { ++touchCount; }
    virtual void OnSignActionStay(CarActor&) {}
    virtual void OnSignActionEnd(CarActor&) {}

    engine::Vec3 Position() const;
    bool IsMovable() const { return false; }
    void UpdateDirection();  // after its object was turned
    /// How far off a tap is along the car's way: 0 at the sign's centre, 1 from half a block on.
    float GetTouchScore(const engine::SceneObject& target, bool useXAxis) const;
    void ChangeActionState(int state);  // 0 pressed, 1 bad, 2 good, 3 great, else normal
    void ForgetAction();                // untouched again
    void TriggerCancel();
    void SetParticlesActive(float gameQuality);
    void InitParticles();

    bool useTouchRange = true;
    float distGreat = 0.3f, distGood = 0.75f;  // touch scores below these are great and good
    bool useGuideRange = true;
    float guideRadiusGreat = 0.36f, guideRadiusGood = 0.44f, guideRadiusMax = 0.9f;
    int dirIdx = 0;  // heading
    int touchCount = 0;

protected:
    void Awake() override;
    void OnChangeGameQuality(EUIEvent& e);
    void Gesture(std::string_view clip);

    bool usePressState = false, useResultState = false;
    engine::Ref<engine::SceneObject> stateNormal, statePress, stateGreat, stateGood, stateBad;
    bool useTriggerEnter;  // acts as soon as the car enters, without a tap
    bool useTriggerExit;   // the end action runs when the car leaves
    bool checkDirection = true;
    bool triggerEntered = false;
    std::vector<engine::Ref<engine::SceneObject>> particles;
};

}  // namespace pimlo
