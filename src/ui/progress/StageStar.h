#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class TweenScale;
}

namespace pimlo {

/// The three stars of a stage; each pops in when it changes.
class StageStar : public engine::Component {
    struct Description;

public:
    static constexpr int STAR_NUM = 3;

    void Reset();            // none are to be seen
    void TurnOff();          // all
    void TurnOn(int count);  // the first ones

protected:
    void Awake() override;

private:
    struct StarInfo {
        engine::Ref<engine::TweenScale> onScale, offScale;  // on the lit and on the unlit star
    };
    std::vector<StarInfo> starInfos;
};

}  // namespace pimlo
