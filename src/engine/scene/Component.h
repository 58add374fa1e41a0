#pragma once
#include <cstdint>
#include "engine/base/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

class Collider;
class SceneObject;
struct ClassInfo;

/// The hooks that a component class overrides. Frame and collision steps skip classes without them.
enum Hook : std::uint8_t {
    hookUpdate = 1,
    hookAnimate = 2,
    hookLateUpdate = 4,
    hookPause = 8,
    hookEnter = 16,
    hookStay = 32,
    hookExit = 64,
    hookContacts = hookEnter | hookStay | hookExit
};

/// Base of all behaviours of scene objects. Each class describes itself with DESCRIBE in its .cpp file.
class Component : public Object {
    struct Description;

public:
    SceneObject& Owner() const { return *owner; }
    const ClassInfo& Class() const { return *info; }

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    /// True if it is enabled, and its object and all parents are active.
    bool IsActive() const;
    /// True from Destroy() on: other code should ignore the component, although its last hooks may still be called.
    bool IsDestroyed() const { return doomed; }

    /// Runs the routine up to its first wait inside this call. It ends when the object becomes inactive, and does not start if it is.
    RoutineHandle StartRoutine(Routine routine);
    /// Like StartRoutine(), but goes on while the object is inactive. Ends only when this component is destroyed.
    RoutineHandle StartFreeRoutine(Routine routine);
    void StopRoutine(RoutineHandle handle);
    void StopRoutine(const char* name);  // name of the coroutine function

    /// Calls an operation from the class's DESCRIBE after `seconds` of engine time, also while the object is inactive.
    void CallLater(const char* operation, float seconds);
    /// Cancels all pending CallLater() calls.
    void CancelCalls();

    /// Called by the collision step, on both objects of a pair.
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}

protected:
    virtual void Awake() {}       // once, inside the call that creates the object or first activates it
    virtual void OnEnable() {}    // at every activation, inside the call that activates
    virtual void Start() {}       // once, at the beginning of the next frame
    virtual void Update() {}      // every frame
    virtual void Animate() {}     // after all updates and routines; for tweens, clips and particles
    virtual void LateUpdate() {}  // after contacts, when positions are final; for cameras
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnApplicationPause(bool /*paused*/) {}

    /// Stops the calls of Update(), Animate() and LateUpdate() until Wake() is called or the component is enabled again. For classes with
    /// hundreds of instances that are mostly idle.
    void Rest() { resting = true; }
    void Wake();

private:
    friend class SceneObject;
    friend class TemplateCopy;
    friend class World;
    friend class Routines;

    SceneObject* owner = nullptr;
    const ClassInfo* info = nullptr;
    std::uint16_t spell = 0;  // number of deactivations so far; routines started before the last one have ended
    std::uint8_t listed = 0;  // hook bits of the per-frame lists that contain it
    bool enabled = true;
    bool awake = false;
    bool on = false;  // between OnEnable() and OnDisable()
    bool started = false;
    bool resting = false;
    bool doomed = false;  // Destroy() was called; the last hooks may still follow
    bool gone = false;    // the last hooks have been called
};

}  // namespace engine
