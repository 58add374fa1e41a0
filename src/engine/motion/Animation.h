#pragma once
#include <memory>
#include <string_view>
#include <vector>
#include "engine/motion/AnimationClip.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Material;
class MeshRenderer;

/// How fast the clips of many models go, set in one place: a pause is rate 0.
class Pace {
public:
    void Go(float newRate);  // once a frame, before the clips are moved
    float Rate() const { return rate; }
    double Time() const { return time; }

private:
    float rate = 1;
    double time = 0;  // seconds that have passed at this pace
};

/// A clip as one model plays it.
class AnimationState : public Object {
public:
    explicit AnimationState(AnimationClip& clip) : wrap(clip.GetWrap()), length(clip.Length()), clip(clip) {}

    std::string_view Name() const { return clip.Name(); }
    AnimationClip& Clip() const { return clip; }
    float Length() const { return length; }
    void SetFraction(float fraction) { time = fraction * length; }

    /// It goes by some pace from now on, instead of the engine's time.
    void Follow(const Pace& pace, float speed);
    /// Nobody moves it from now on. When it is played again, it goes on as if it had run all the time.
    void Rest() { restsSince = Clock(); }
    void Wake();
    bool IsResting() const { return restsSince >= 0; }

    float time = 0;  // seconds; playing begins here. It stands while the state rests
    float speed = 1;
    bool enabled = false;  // it plays
    Wrap wrap;

private:
    friend class Animation;
    float PoseTime() const;
    float Period() const;  // 0 if it doesn't go round
    float Rate() const { return pace ? speed * pace->Rate() : speed; }
    double Clock() const;  // what its time follows, at its own speed

    const Pace* pace = nullptr;  // none: the engine's time
    double restsSince = -1;      // on its clock
    float length;
    AnimationClip& clip;
    std::vector<int> parts;  // of the component, for those of the clip
};

/// Plays clips on the parts of its object, one at a time. Ends are found by asking IsPlaying.
class Animation : public Component {
    struct Description;

public:
    /// What goes round and is to be animated only when seen rests out of sight, silently, and comes back in step.
    NAMED_ENUM_IN_CLASS(Culling, alwaysAnimate, whenSeen)

    const std::vector<std::unique_ptr<AnimationState>>& States();
    AnimationState* Find(std::string_view name);  // none if there is no such state
    AnimationState* DefaultState();
    void AddClip(AnimationClip& clip);

    /// Goes on from the state's present time, which is 0 after an end or a stop. An unknown name, or a hidden object, does nothing.
    AnimationState* Play(std::string_view name);
    AnimationState* Play();
    /// The same, coming out of the present pose.
    AnimationState* CrossFade(std::string_view name, float seconds = 0.3f);
    void Stop();  // the pose stays
    void Stop(std::string_view name);
    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;
    /// Puts the parts where the playing state has them now.
    void Sample();

    void SetCulling(Culling to);
    bool playsAutomatically = true;  // the default state, at every activation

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
        unsigned changed = 0;  // by any clip so far: one bit a channel
        Placement rest;        // as the template has it
        Placement last;        // as it was when the clip began
        Placement shown;       // as a clip has put it
        bool restActive = true;
        const AnimationState* movedBy = nullptr;
        std::unique_ptr<Material> paint;  // of its own, once a clip has coloured it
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
    bool isSeen = false;      // known of those that are animated only then
    bool isNew = false;       // its first pose has not been shown yet
    bool isSettling = false;  // parts that the clip does not move are on their way back
    bool isListed = false;
    float fadeSeconds = 0, fadeElapsed = 0;
};

}  // namespace engine
