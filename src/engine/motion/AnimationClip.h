#pragma once
#include <memory>
#include <string>
#include <vector>
#include "engine/base/NamedEnum.h"
#include "engine/motion/Easing.h"
#include "engine/template/ClassInfo.h"
#include "engine/template/Resources.h"

namespace engine {

/// What comes after a clip's end: nothing, the clip anew, the way back, or its last pose for ever.
NAMED_ENUM(Wrap, once, loop, backAndForth, hold)

/// Calls an operation by name on the components of the object that plays.
struct ClipEvent {
    struct Description;
    float at = 0;  // seconds
    std::string call;
    Value value;
};

/// One number over time. Between keys it runs smoothly and rests at its turning points, unless a key names another way to come to it.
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

/// How the parts of a model move, as a text tells it. Whoever names a part names it from the object that plays; "." is that itself.
/// Places are offsets from where the template has the part, turns and scales come on top of its own.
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

    std::string_view Name() const;  // the end of its path
    float Length() const;           // seconds
    Wrap GetWrap() const { return wrap; }
    /// Parts that it does not move, but others have, go back to their places.
    bool Settles() const { return settles; }
    const Parts& AllParts() const { return parts; }

    /// All copies of a model share them. A list that is being told stays as it was.
    using Events = std::shared_ptr<const std::vector<ClipEvent>>;
    const Events& AllEvents() const { return events; }
    void ClearEvents() { events = std::make_shared<std::vector<ClipEvent>>(); }
    void AddEvent(ClipEvent event);

private:
    float length = 0;  // 0: up to the last key
    Wrap wrap = Wrap::once;
    bool settles = false;
    Parts parts;
    Events events = std::make_shared<std::vector<ClipEvent>>();
};

}  // namespace engine
