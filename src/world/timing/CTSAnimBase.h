#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>
#include "core/time/CTSDeltaTimer.h"
#include "engine/motion/Animation.h"

namespace pimlo {

/// What to do when a certain clip ends.
struct CTSAnimationEndAction {
    enum TYPE_CTS_END_ACTION_ANIMATION { playNext } type = playNext;
    std::string target;  // the state to play next
};

/// Interface for playing clips on the game clock. CTSAnimation creates one of the two implementations below.
class CTSAnimBase {
public:
    virtual ~CTSAnimBase() = default;
    virtual engine::AnimationState* Play(std::string_view stateName) = 0;
    virtual void Stop(bool clearList) = 0;
    virtual void Stop(std::string_view stateName) = 0;
    virtual void SetSpeed(float speed) = 0;
    virtual bool IsPlaying(std::string_view stateName) const = 0;
    virtual bool IsPlaying() const = 0;
    virtual void Init(engine::SceneObject& owner, TYPE_CTS_END_ACTION endAction, const std::vector<std::string>& customActions);
    virtual void InitAnimationEvents(engine::SceneObject&) {}
    virtual void TurnOn() {}
    virtual void TurnOff() {}
    virtual void SetPauseFree(bool to) { pauseFree = to; }
    virtual void Update() {}
    virtual bool HasToUpdate() const { return started; }  // whether Update() has to be called each frame

    engine::AnimationState* Play();
    void OnEnable();
    void SetCullType(engine::Animation::Culling type);

    bool autoResetState = true;  // CTSAnimSimulation rewinds a clip when it starts and ends
    std::function<void()> onEnd;

protected:
    engine::AnimationState* Find(std::string_view stateName) const { return anim ? anim->Find(stateName) : nullptr; }
    void OnEnd();
    bool IsEndAwaited() const { return onEnd || endAction != TYPE_CTS_END_ACTION::none; }

    engine::Ref<engine::Animation> anim;
    engine::Ref<engine::SceneObject> owner;
    std::string lastStateName, defaultAniName;
    bool started = false, pauseFree = false;

private:
    TYPE_CTS_END_ACTION endAction = TYPE_CTS_END_ACTION::none;
    std::map<std::string, CTSAnimationEndAction, std::less<>> endActionList;  // key: name of the state that ends
};

/// Lets the engine play the clips at the pace of the game clock, and only watches for their end.
class CTSAnimOriginal : public CTSAnimBase {
public:
    using CTSAnimBase::Play;
    engine::AnimationState* Play(std::string_view stateName) override;
    void Stop(bool clearList) override;
    void Stop(std::string_view stateName) override;
    void SetSpeed(float speed) override;
    bool IsPlaying(std::string_view stateName) const override { return anim && anim->IsPlaying(stateName); }
    bool IsPlaying() const override { return anim && anim->IsPlaying(); }
    void TurnOn() override;
    void TurnOff() override;
    void SetPauseFree(bool to) override;
    void Update() override;
    bool HasToUpdate() const override { return started && IsEndAwaited(); }

private:
    void ApplySpeed();

    engine::Ref<engine::AnimationState> curState;
    float originSpeed = 1;
    bool turnOn = true;
};

/// Advances the engine's animation states itself, by exactly the game's time, and sends their events. Selected by G::ctsAnimType.
class CTSAnimSimulation : public CTSAnimBase {
public:
    using CTSAnimBase::Play;
    engine::AnimationState* Play(std::string_view stateName) override;
    void Stop(bool clearList) override;
    void Stop(std::string_view stateName) override;
    void SetSpeed(float speed) override;
    bool IsPlaying(std::string_view stateName) const override;
    bool IsPlaying() const override;
    void InitAnimationEvents(engine::SceneObject& owner) override;
    void Update() override;

private:
    struct Event {
        std::string name, text;
        float time;
        int number;
    };
    struct Playing {
        engine::Ref<engine::AnimationState> state;
        float elapsed = 0, duration = 0;  // seconds at the current speed
        std::size_t nextEvent = 0;
    };
    Playing* FindPlaying(std::string_view stateName);
    void Reset(engine::AnimationState& state) const;
    void Advance(std::size_t index, float seconds);
    const Event* DueEvent(Playing& clip) const;
    void Tell(const Event& event) const;
    void DropEnded();

    int speedN = 100;  // speed in hundredths, to detect changes
    float speedF = 1;  // 1 / speed: factor for all durations
    std::vector<Playing> playList;
    std::map<std::string, std::vector<Event>, std::less<>> animEvents;  // key: name of the clip; sorted by time
};

}  // namespace pimlo
