#pragma once
#include <memory>
#include <string>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/motion/Easing.h"
#include "engine/template/ClassInfo.h"
#include "engine/template/Resources.h"

namespace engine {

/// What follows the end of a clip: nothing, the clip again, the clip backwards, or its last pose for ever.
NAMED_ENUM(Wrap, once, loop, backAndForth, hold)

/// An event in a clip. It calls an operation by name on the components of the animated object.
struct ClipEvent {
    struct Description;
    float at = 0;  // seconds
    std::string call;
    Value value;
};

/// A number that changes over time. It changes smoothly and rests at turning points, unless a key names another way to reach it.
class Curve {
public:
    enum class Way : std::uint8_t { smooth, eased, jump };
    struct Key {
        float at, value;
        Way way = Way::smooth;
        Ease ease = Ease::linear;
        float slope = 0;
    };
    explicit Curve(std::vector<Key> keys);
    float At(float time) const;
    float Length() const { return keys.back().at; }

private:
    std::vector<Key> keys;
};

/// The movements of a model's parts, written as text. Parts are named by their path from the animated object; "." is that object itself.
/// Positions are offsets from the placement in the template; turns and scales are applied on top of it.
///
///     Jump = AnimationClip settles=1
///         parts
///             - Body scale="0 1,1,1  .1 1.1,.8,1.1  .25 .95,1.15,.95  .5 1,1,1"
///             - Body/Head turn.x="0 0  .25 -12 quadOut  .5 0"
///             - Flame active="0 0  .1 1  .4 0"
///         events
///             - at=.1 call=PlaySound value=2
class AnimationClip : public Asset {
public:
    struct Description;
    enum Channel { atX, atY, atZ, turnX, turnY, turnZ, scaleX, scaleY, scaleZ, active, red, green, blue, alpha, channelCount };
    struct Track {
        Channel channel;
        Curve curve;
    };
    struct Part {
        std::string path;
        std::vector<Track> tracks;
    };
    struct Parts : std::vector<Part> {};

    std::string_view Name() const;  // last part of its path
    float Length() const;           // seconds
    Wrap GetWrap() const { return wrap; }
    /// Whether parts that it does not move, but other clips have moved, return to their places.
    bool Settles() const { return settles; }
    const Parts& AllParts() const { return parts; }

    /// Shared by all copies of a model. A change makes a new list, because the old one may be in use.
    using Events = std::shared_ptr<const std::vector<ClipEvent>>;
    const Events& AllEvents() const { return events; }
    void ClearEvents() { events = std::make_shared<std::vector<ClipEvent>>(); }
    void AddEvent(ClipEvent event);

private:
    float length = 0;  // 0 = up to the last key
    Wrap wrap = Wrap::once;
    bool settles = false;
    Parts parts;
    Events events = std::make_shared<std::vector<ClipEvent>>();
};

}  // namespace engine
