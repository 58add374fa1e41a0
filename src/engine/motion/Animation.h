#pragma once
#include <memory>
#include <string_view>
#include <vector>
#include "engine/motion/AnimationClip.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Material;
class MeshRenderer;

/// A common rate for the clips of many models. Rate 0 pauses all of them.
class Pace {
public:
    void Go(float newRate);  // once a frame, before the clips are updated
    float Rate() const { return rate; }
    double Time() const { return time; }

private:
    float rate = 1;
    double time = 0;  // seconds that have passed at this rate
};

/// A clip as it is played by one model.
class AnimationState : public Object {
public:
    explicit AnimationState(AnimationClip& clip) : wrap(clip.GetWrap()), length(clip.Length()), clip(clip) {}

    std::string_view Name() const { return clip.Name(); }
    AnimationClip& Clip() const { return clip; }
    float Length() const { return length; }
    void SetFraction(float fraction) { time = fraction * length; }

    /// From now on, its time follows `pace` instead of engine time.
    void Follow(const Pace& pace, float speed);
    /// Stops updating `time`. When it is played again, it continues as if it had run all the time.
    void Rest() { restsSince = Clock(); }
    void Wake();
    bool IsResting() const { return restsSince >= 0; }

    float time = 0;  // in seconds; playing starts from here. Not updated while the state rests
    float speed = 1;
    bool enabled = false;  // it is playing
    Wrap wrap;

private:
    friend class Animation;
    float PoseTime() const;
    float Period() const;  // seconds until it repeats itself; 0 = it does not
    float Rate() const { return pace ? speed * pace->Rate() : speed; }
    double Clock() const;  // the time that it follows, without its own speed

    const Pace* pace = nullptr;  // null = engine time
    double restsSince = -1;      // Clock() at which it began to rest; -1 = it does not
    float length;
    AnimationClip& clip;
    std::vector<int> parts;  // for each part of the clip, the index in Animation::parts
};

/// Plays clips on the parts of its object, one at a time. To notice the end of a clip, ask IsPlaying().
class Animation : public Component {
    struct Description;

public:
    /// With whenSeen, repeating clips rest while the model is out of sight, and send no events. They continue in step.
    NAMED_ENUM_IN_CLASS(Culling, alwaysAnimate, whenSeen)

    const std::vector<std::unique_ptr<AnimationState>>& States();
    AnimationState* Find(std::string_view name);  // null if there is none
    AnimationState* DefaultState();
    void AddClip(AnimationClip& clip);

    /// Continues from the state's time, which is 0 after an end or a stop. Returns null for an unknown name or an inactive object.
    AnimationState* Play(std::string_view name);
    AnimationState* Play();
    /// Like Play(), but blends from the current pose into the clip.
    AnimationState* CrossFade(std::string_view name, float seconds = 0.3f);
    void Stop();  // keeps the pose
    void Stop(std::string_view name);
    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;
    /// Applies the pose of the current state at its current time.
    void Sample();

    void SetCulling(Culling to);
    bool playsAutomatically = true;  // plays the default state at every activation

protected:
    void OnEnable() override;
    void OnDisable() override { Stop(); }

private:
    template <class P>
    friend class PlayList;
    struct Placement {
        Vec3 at{0}, scale{1};
        Quat turn = noRotation;
    };
    struct Part {
        Ref<SceneObject> object;
        unsigned changed = 0;  // channels that any clip has changed so far, one bit each
        Placement rest;        // as in the template
        Placement last;        // when the current clip began
        Placement shown;       // as the last clip has placed it; only for the animated object itself
        bool restActive = true;
        const AnimationState* movedBy = nullptr;
        std::unique_ptr<Material> paint;  // of its own, once a clip has changed its colour
        std::string_view path;
    };
    struct Values;

    AnimationState* Begin(AnimationState* state, float fade);
    void Bind(AnimationState& state);
    int BindPart(std::string_view path);
    static Placement PlacementOf(const SceneObject& object);
    bool IsUnderWay() const { return current && !current->IsResting(); }
    void Step();
    void Advance(AnimationState& state, float from, float to);
    void Tell(AnimationState& state, float from, float to);
    void Pose(const AnimationState& state);
    void Move(Part& part, const Values& values) const;
    static void Paint(Part& part, const Values& values);
    void Watch();
    void OnSight(bool);
    void GoOn();

    std::vector<Ref<AnimationClip>> clips;
    std::string defaultName;
    std::vector<std::unique_ptr<AnimationState>> states;
    std::vector<Part> parts;  // of all states that have played
    std::vector<Ref<MeshRenderer>> renderers;
    AnimationState* current = nullptr;
    Culling culling = Culling::alwaysAnimate;
    bool isSeen = false;      // only kept up to date with Culling::whenSeen
    bool isNew = false;       // its first pose has not been shown yet
    bool isSettling = false;  // parts that the clip does not move are still returning to their places
    bool isListed = false;
    float fadeSeconds = 0, fadeElapsed = 0;
};

}  // namespace engine
