#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

/// Calls an operation by name on the model's components when a clip comes by.
struct AnimEventData {
    struct Description;
    std::string clipName, eventName;
    float time = 0;  // seconds
    // what the operation gets: the text, if there is one, else the number
    std::string stringParam;
    int intParam = 0;
    float floatParam = 0;
};

/// Gives the clips of its model their events, in place of those that they had. Models of one template share them.
class AniEventListenerBase : public engine::Component {
    struct Description;

public:
    std::vector<AnimEventData> animEventDataList;

protected:
    void Awake() override;
};

}  // namespace pimlo
