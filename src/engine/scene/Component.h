#pragma once
#include <cstdint>
#include "engine/base/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

class Collider;
class SceneObject;
struct ClassInfo;

/// Which of its hooks a component fills: nobody walks through objects that do not listen.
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

/// A part of a scene object: what it does. Each class describes itself in its .cpp file, by DESCRIBE.
class Component : public Object {
    struct Description;

public:
    SceneObject& Owner() const { return *owner; }
    const ClassInfo& Class() const { return *info; }

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    /// Enabled, on an object that is active in its tree.
    bool IsActive() const;
    /// Its last hooks may still come, but nobody is to meet it any more.
    bool IsDestroyed() const { return doomed; }

    /// Runs to its first wait inside this call. Ends for good when the object is deactivated; on an inactive one nothing starts.
    RoutineHandle StartRoutine(Routine routine);
    /// Ends only with this component: it runs on while the object is hidden.
    RoutineHandle StartFreeRoutine(Routine routine);
    void StopRoutine(RoutineHandle handle);
    void StopRoutine(const char* name);  // the name of the function that it is

    /// Calls an operation that the class describes, after some seconds of engine time, also while the object is hidden.
    void CallLater(const char* operation, float seconds);
    void CancelCalls();

    /// Told by the collision step, on both objects of a pair.
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}

protected:
    virtual void Awake() {}       // once, inside the call that creates or first activates
    virtual void OnEnable() {}    // at every activation, inside the call
    virtual void Start() {}       // at the head of the next frame
    virtual void Update() {}      // every frame
    virtual void Animate() {}     // after all updates and routines: tweens, clips, particles
    virtual void LateUpdate() {}  // after contacts: the camera sees final positions
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnApplicationPause(bool /*paused*/) {}

    /// For hundreds that mostly have nothing to do: no frame step calls it, or looks at it, until it is woken or enabled anew.
    void Rest() { resting = true; }
    void Wake();

private:
    friend class SceneObject;
    friend class TemplateCopy;
    friend class World;
    friend class Routines;

    SceneObject* owner = nullptr;
    const ClassInfo* info = nullptr;
    std::uint16_t spell = 0;  // counts the times of activity: routines of an older one are over
    std::uint8_t listed = 0;  // in which lists of frame steps it stands
    bool enabled = true;
    bool awake = false;
    bool on = false;  // OnEnable was the last of the two
    bool started = false;
    bool resting = false;
    bool doomed = false;  // destroyed; its last hooks may still come
    bool gone = false;    // they have come
};

}  // namespace engine
