#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

/// Event of an animation clip: calls the operation `eventName` on the components of the animated object.
struct AnimEventData {
    struct Description;
    std::string clipName, eventName;
    float time = 0;  // seconds from the start of the clip
    // Argument of the operation: stringParam if it is not empty, else the number.
    std::string stringParam;
    int intParam = 0;
    float floatParam = 0;
};

/// Replaces the events of all clips of its object by animEventDataList. Clips are shared by all copies of a template.
class AniEventListenerBase : public engine::Component {
    struct Description;

public:
    std::vector<AnimEventData> animEventDataList;

protected:
    void Awake() override;
};

}  // namespace pimlo
