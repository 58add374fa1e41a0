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

/// Plays the clips of a model on the game clock: they pause with the game and follow its time scale.
/// Can be turned off while the model is off screen; when turned on again, the clip continues as if it had kept playing.
class CTSAnimation : public engine::Component {
    struct Description;

public:
    CTSAnimation();
    ~CTSAnimation() override;
    /// Called by Awake(), and before the race for inactive objects, whose Awake() is still to come. Further calls do nothing.
    void Init();

    engine::AnimationState* Play();  // the default clip
    engine::AnimationState* Play(std::string_view stateName);
    engine::AnimationState* Play(std::string_view stateName, engine::Wrap mode);
    void Stop(bool clearList = false);
    void Stop(std::string_view stateName);
    void Stop(const char* stateName) { Stop(std::string_view(stateName)); }  // a literal would convert to bool
    void SetSpeed(float speed);
    bool IsPlaying(std::string_view stateName);
    bool isPlaying();
    void TurnOn();  // see AnimationCull
    void TurnOff();

    void SetAutoResetState(bool enable);
    void SetEndCallback(std::function<void()> onEnd);  // called once
    void SetPauseFree(bool to);                        // true: keeps playing while the game is paused
    void SetCullType(engine::Animation::Culling type);

    std::function<void()> onPlayFirst;  // called at the first play only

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
