#pragma once
#include <memory>
#include <string_view>
#include <vector>
#include "engine/motion/AnimationClip.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Material;
class MeshRenderer;

/// A clip as one model plays it.
class AnimationState : public Object {
public:
    explicit AnimationState(AnimationClip& clip) : wrap(clip.GetWrap()), length(clip.Length()), clip(clip) {}

    std::string_view Name() const { return clip.Name(); }
    AnimationClip& Clip() const { return clip; }
    float Length() const { return length; }
    float Fraction() const { return length > 0 ? time / length : 0; }
    void SetFraction(float fraction) { time = fraction * length; }

    float time = 0;  // seconds; playing begins here
    float speed = 1;
    bool enabled = false;  // it plays
    Wrap wrap;

private:
    friend class Animation;
    float PoseTime() const;
    float Period() const { return wrap == Wrap::backAndForth ? 2 * length : length; }

    float length;
    AnimationClip& clip;
    std::vector<int> parts;  // of the component, for those of the clip
};

/// Plays clips on the parts of its object, one at a time. Ends are found by asking IsPlaying.
class Animation : public Component {
    struct Description;

public:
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

    bool playsAutomatically = true;  // the default state, at every activation
    Culling culling = Culling::alwaysAnimate;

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
        std::string_view path;
        Ref<SceneObject> object;
        Placement rest, last, shown;  // as the template has it; as it was when the clip began; as a clip has put it
        bool restActive = true;
        unsigned changed = 0;  // by any clip so far: one bit a channel
        const AnimationState* movedBy = nullptr;
        std::unique_ptr<Material> paint;  // of its own, once a clip has coloured it
    };
    struct Values;

    AnimationState* Begin(AnimationState* state, float fade);
    void Bind(AnimationState& state);
    int BindPart(std::string_view path);
    static Placement PlacementOf(const SceneObject& object);
    bool IsUnderWay() const { return current; }
    void Step();
    void Advance(AnimationState& state, float from, float to);
    void Tell(AnimationState& state, float from, float to);
    void Pose(const AnimationState& state);
    void Move(Part& part, const Values& values) const;
    static void Paint(Part& part, const Values& values);
    void NoteRenderers();
    bool IsSeen();

    std::vector<Ref<AnimationClip>> clips;
    std::string defaultName;
    std::vector<std::unique_ptr<AnimationState>> states;
    std::vector<Part> parts;  // of all states that have played
    std::vector<Ref<MeshRenderer>> renderers;
    AnimationState* current = nullptr;
    bool isNew = false;       // its first pose has not been shown yet
    bool isSettling = false;  // parts that the clip does not move are on their way back
    bool isListed = false;
    float fadeSeconds = 0, fadeElapsed = 0;
};

}  // namespace engine
