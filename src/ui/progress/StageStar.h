#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class TweenScale;
}

namespace pimlo {

/// The three stars of a stage, which pop in when they change.
class StageStar : public engine::Component {
    struct Description;

public:
    static constexpr int STAR_NUM = 3;

    void Reset();            // hides all stars
    void TurnOff();          // shows all stars unlit
    void TurnOn(int count);  // lights the first `count` stars

protected:
    void Awake() override;

private:
    struct StarInfo {
        engine::Ref<engine::TweenScale> onScale, offScale;  // sit on the lit and the unlit star
    };
    std::vector<StarInfo> starInfos;
};

}  // namespace pimlo
