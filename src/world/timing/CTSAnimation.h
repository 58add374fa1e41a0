#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "core/time/CTSDeltaTimer.h"
#include "engine/motion/Animation.h"
#include "engine/motion/PlayList.h"
#include "engine/scene/Component.h"

namespace pimlo {

class CTSAnimBase;

/// Plays the clips of a model on the game clock: they stand while the game is paused, follow its time scale, and tell their end.
/// While the model is off screen it can be turned off, and goes on in phase.
class CTSAnimation : public engine::Component {
    struct Description;

public:
    CTSAnimation();
    ~CTSAnimation() override;
    /// Once; by itself when the component is created, earlier for those that wait hidden in a pool.
    void Init();

    engine::AnimationState* Play();  // the default clip
    engine::AnimationState* Play(std::string_view stateName);
    engine::AnimationState* Play(std::string_view stateName, engine::Wrap mode);
    void Stop(bool clearList = false);
    void Stop(std::string_view stateName);
    void Stop(const char* stateName) { Stop(std::string_view(stateName)); }  // which would be a truth value otherwise
    void SetSpeed(float speed);
    bool IsPlaying(std::string_view stateName);
    bool isPlaying();
    void TurnOn();
    void TurnOff();

    void SetAutoResetState(bool enable);
    void SetEndCallback(std::function<void()> onEnd);  // called once
    void SetPauseFree(bool to);                        // then it goes on while the game is paused
    void SetCullType(engine::Animation::Culling type);

    std::function<void()> onPlayFirst;

protected:
    void Awake() override { Init(); }
    void OnEnable() override;

private:
    friend class engine::PlayList<engine::Ref<CTSAnimation>>;
    void NotePlay();
    void Watch();
    bool IsUnderWay() const;
    void Step();

    TYPE_CTS_END_ACTION endAction = TYPE_CTS_END_ACTION::none;
    std::vector<std::string> customActions;  // "state|0|next state"
    bool pauseFree = false;
    bool playFirst = false;
    bool isListed = false;
    std::unique_ptr<CTSAnimBase> ctsAnim;
};

}  // namespace pimlo
