/*
 * Plays clips on a scene object and the objects below it. Begin() binds a clip's parts to objects,
 * notes where they stand and adds the animation to the shared `playing` list. Step() then moves
 * the time on, and Advance() wraps it, has Pose() and Move() apply the curves, and lets Tell()
 * send the events that were passed. Position, turn and scale are relative to a rest placement, so
 * parts must be bound before they are posed. A repeating clip that is out of sight may rest;
 * Wake() later computes its time from the clock.
 */
#include "engine/motion/Animation.h"
#include <algorithm>
#include <bit>
#include <cmath>
#include "engine/base/Log.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/PlayList.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Widget.h"

namespace engine {

DESCRIBE(Animation) {
    FIELDS(clips);
    Field("play", &Animation::defaultName);
    Field("auto", &Animation::playsAutomatically);
    FIELDS(culling);
}

static PlayList<Ref<Animation>> playing;
static FrameStep clipStep{Phase::Motion, [] { playing.Step(); }, 1};

// ---- states

void Pace::Go(float newRate) {
    // The new rate already applies to the current frame, so it is stored before the time is added.
    rate = newRate;
    time += double(world.deltaTime) * rate;
}

double AnimationState::Clock() const { return pace ? pace->Time() : world.time; }
// The time after which the clip repeats, or 0 if it does not. Back and forth counts both ways: a
// clip of 1.5 seconds has a period of 3.
float AnimationState::Period() const { return wrap == Wrap::loop ? length : wrap == Wrap::backAndForth ? 2 * length : 0; }

void AnimationState::Follow(const Pace& newPace, float newSpeed) {
    const bool wasResting = IsResting();
    // Waking first settles the time slept so far with the old clock and speed. Replacing them
    // before that would apply the new ones to the past.
    Wake();
    pace = &newPace;
    speed = newSpeed;
    if (wasResting) Rest();
}

void AnimationState::Wake() {
    if (!IsResting()) return;
    // Catches up on the time slept: a loop of 3 seconds that rested at 0.5 for 10 seconds at speed
    // 1 continues at 10.5 mod 3 = 1.5. A length of 0 is handled apart, because fmod() by 0 gives
    // NaN.
    const double now = time + (Clock() - restsSince) * speed;
    time = length > 0 ? float(std::fmod(now, Period() > 0 ? Period() : length)) : 0;
    restsSince = -1;
}

// Turns the listed clips into states on first use. The list is emptied afterwards, so a clip is
// not added twice, and clips listed later are appended.
const std::vector<std::unique_ptr<AnimationState>>& Animation::States() {
    for (const Ref<AnimationClip>& clip : clips)
        if (clip) AddClip(*clip);  // null if its path is wrong, which has been logged
    clips.clear();
    return states;
}

void Animation::AddClip(AnimationClip& clip) {
    states.push_back(std::make_unique<AnimationState>(clip));
    const std::size_t count = clip.AllParts().size();  // reserved now, since its first play may come in the middle of a run
    states.back()->parts.reserve(count);
    // Counts from the capacity, not the size, because parts of earlier clips may be reserved but
    // not yet bound. Clips with 3 and 4 parts need room for 7, while the size is still 0.
    parts.reserve(parts.capacity() + count);
}

AnimationState* Animation::Find(std::string_view name) {
    for (const auto& state : States()) {
        if (state->Name() == name) return state.get();
    }
    return nullptr;
}

AnimationState* Animation::DefaultState() {
    // Find() must come first: it calls States(), which fills the `states` used below.
    if (AnimationState* named = Find(defaultName)) return named;
    return states.empty() ? nullptr : states.front().get();
}

// ---- playing

void Animation::OnEnable() {
    // An empty list means that no renderers are being watched yet; this keeps later activations
    // from subscribing again.
    if (culling == Culling::whenSeen && renderers.empty()) Watch();
    if (playsAutomatically && !current) Play();  // unless another component has already started one during this activation
}

AnimationState* Animation::Play() { return Begin(DefaultState(), 0); }
AnimationState* Animation::Play(std::string_view name) { return Begin(Find(name), 0); }
AnimationState* Animation::CrossFade(std::string_view name, float seconds) { return Begin(Find(name), seconds); }

AnimationState* Animation::Begin(AnimationState* state, float fade) {
    if (!state || !IsActive()) return nullptr;
    // Set before the comparison, so that playing the current state again revives it if it was
    // disabled, without restarting it.
    state->enabled = true;
    if (state == current) return state;
    // Rewinds the previous state but leaves the objects as posed, which is where the new fade
    // starts.
    Stop();
    state->Wake();
    current = state;
    isNew = true;
    isSettling = state->clip.Settles();
    // Must precede the loop below, which relies on the parts of this clip existing and on
    // `movedBy` naming the new state.
    Bind(*state);
    fadeSeconds = fade;
    fadeElapsed = 0;
    for (Part& part : parts) {
        if (!part.object) continue;
        // Recorded for the parts of all clips, not just this one, since parts that settle back to
        // rest are faded as well.
        part.last = PlacementOf(*part.object);
        const bool isOwn = part.path.empty(), wasPut = part.last.at != part.shown.at || part.last.turn != part.shown.turn;
        // Other code has placed it since: it must not return to its old place.
        if (isOwn && wasPut && part.movedBy != state) part.changed = 0;
    }
    playing.Add(this);
    return state;
}

void Animation::Stop() {
    if (!current) return;
    // Ends any rest before the time is reset; otherwise a later Wake() would add the time slept to
    // the 0.
    current->Wake();
    current->time = 0;
    current->enabled = false;
    current = nullptr;
}

void Animation::Stop(std::string_view name) {
    AnimationState* const state = Find(name);
    if (state && state == current) return Stop();
    // A state that is not current is merely rewound; whatever is playing goes on.
    if (state) state->time = 0;
}

bool Animation::IsPlaying() const { return current && current->enabled && IsActive(); }
bool Animation::IsPlaying(std::string_view name) const { return IsPlaying() && current->Name() == name; }

void Animation::Sample() {
    // Applies the current time at once, without advancing it or sending events.
    if (current) Pose(*current);
}

/// The first step shows the beginning of the clip; time advances from the next one on.
void Animation::Step() {
    AnimationState& state = *current;
    if (!state.enabled) return Stop();
    // Tell() leaves out events exactly at `from`. Starting a hair earlier includes an event at the
    // very first moment.
    const float rate = state.Rate(), from = isNew ? std::nextafter(state.time, -1.0f) : state.time;
    if (!isNew) {
        state.time += world.deltaTime * rate;
        fadeElapsed += world.deltaTime;
    }
    // Decided before Advance(), because event handlers may change the time or the state. A rate of
    // 0 never ends a clip.
    const bool isOver = !isNew && state.wrap == Wrap::once && (rate > 0 ? state.time >= state.length : rate < 0 && state.time <= 0);
    Advance(state, from, state.time);
    isNew = false;
    // An event has stopped this state or started another, which must not be stopped or put to rest
    // here.
    if (current != &state) return;
    if (isOver) return Stop();
    // Only repeating clips rest, since their position can be computed later. One that plays once
    // must keep stepping to reach its end.
    if (culling == Culling::whenSeen && !isSeen && !renderers.empty() && state.Period() > 0) state.Rest();
}

/// Events are sent after the pose is set. They may do anything, even stop this state, so it is checked again each time.
void Animation::Advance(AnimationState& state, float from, float to) {
    // With a period of 2, a time of 2.3 gives 1 round and 0.3; running backwards, -0.2 gives -1
    // round and 1.8.
    const float period = state.Period(), rounds = period > 0 ? std::floor(to / period) : 0;
    state.time = to - rounds * period;
    // Out of sight only the pose is skipped; events are still sent.
    if (culling == Culling::alwaysAnimate || isSeen) Pose(state);
    if (state.Rate() == 0) return;  // `time` is set by other code, if at all
    if (rounds == 0) return Tell(state, from, to);
    // A step across the seam is told in two pieces. The -1 lies outside the clip, so that an event
    // at 0 is included.
    Tell(state, from, rounds > 0 ? period : -1);
    if (current == &state) Tell(state, rounds > 0 ? -1 : period, state.time);
}

/// Sends the events after `from`, up to and including `to`. For a clip that runs backwards, `to` is smaller than `from`.
void Animation::Tell(AnimationState& state, float from, float to) {
    if (state.clip.AllEvents()->empty()) return;
    const AnimationClip::Events events = state.clip.AllEvents();
    const auto isPassed = [&](float at) { return from <= to ? at > from && at <= to : at < from && at >= to; };
    for (const ClipEvent& event : *events) {
        // On the way back an event is met at its mirrored time: in a clip of 1.5 seconds, one at
        // 0.5 is also due at 2.5.
        const bool isDue = isPassed(event.at) || (state.wrap == Wrap::backAndForth && isPassed(2 * state.length - event.at));
        if (isDue && current == &state) Owner().Send(event.call, event.value);
    }
}

// ---- parts

void Animation::Bind(AnimationState& state) {
    state.parts.clear();
    for (const AnimationClip::Part& moved : state.clip.AllParts()) {
        const int index = BindPart(moved.path);
        // Stays in the order of the clip's own parts, because Pose() pairs both by index. Indices
        // are kept rather than pointers, since `parts` may grow and move.
        state.parts.push_back(index);
        parts[index].movedBy = &state;
        // Bits gather over all clips bound so far, which tells a settling clip what it has to put
        // back.
        for (const auto& track : moved.tracks) parts[index].changed |= 1u << track.channel;
    }
}

Animation::Placement Animation::PlacementOf(const SceneObject& object) {
    return {object.LocalPosition(), object.LocalScale(), object.LocalRotation()};
}

/// Stores the placement of a part before any clip moves it. The animated object itself may have been placed elsewhere since it last played.
int Animation::BindPart(std::string_view path) {
    auto part = std::find_if(parts.begin(), parts.end(), [&](const Part& other) { return other.path == path; });
    if (part == parts.end()) {
        parts.emplace_back().path = path;
        part = parts.end() - 1;
        if (!path.empty() && !Owner().Child(path)) Log::Warn("{} has no part {}, which one of its clips moves", Owner().name, path);
    }
    const bool isKnown = bool(part->object);
    // A part that was not found is looked up again at each binding, so an object created later is
    // picked up. The warning appears just the first time.
    if (!isKnown) part->object = path.empty() ? &Owner() : Owner().Child(path);
    if (!part->object) return int(part - parts.begin());
    const Placement now = PlacementOf(*part->object);
    if (!isKnown) {
        part->rest = now;
        part->restActive = part->object->IsSelfActive();
    } else if (path.empty()) {
        // A placement that differs from the one last shown was set by other code and becomes the
        // new rest. Taking over our own result would add up: a clip ending 5 units away would end
        // at 10 the next time.
        if (now.at != part->shown.at) part->rest.at = now.at;
        if (now.turn != part->shown.turn) part->rest.turn = now.turn;
    }
    return int(part - parts.begin());
}

float AnimationState::PoseTime() const {
    // On the way back the time is mirrored: with a length of 2, time 3 shows the pose at 1.
    const float folded = wrap == Wrap::backAndForth && time > length ? 2 * length - time : time;
    return std::clamp(folded, 0.0f, length);
}

/// The values of a clip for one part at one moment.
struct Animation::Values {
    // Neutral values for channels without a curve: no offset, no turn, and 1 for the others. A
    // channel that is marked as given but has no curve therefore returns to rest.
    float of[AnimationClip::channelCount] = {0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1};
    unsigned given = 0;  // channels that have a value, one bit each

    static constexpr unsigned placement = (1u << AnimationClip::active) - 1;
    // Bits(3, 3) is 7 << 3 = 56, which covers channels 3 to 5. Has() is true if at least one of
    // the channels is given.
    static constexpr unsigned Bits(int first, int count) { return ((1u << count) - 1) << first; }
    bool Has(int first, int count = 3) const { return given & Bits(first, count); }
    Vec3 Three(int first) const { return {of[first], of[first + 1], of[first + 2]}; }
};

void Animation::Pose(const AnimationState& state) {
    const float time = state.PoseTime();
    for (std::size_t i = 0; i < state.parts.size(); ++i) {
        Values values;
        Part& part = parts[state.parts[i]];
        // Channels that earlier clips have changed count as given, so this clip brings them back
        // to rest where it has no curve.
        if (state.clip.Settles()) values.given = part.changed & Values::placement;
        for (const auto& [channel, curve] : state.clip.AllParts()[i].tracks) {
            values.of[channel] = curve.At(time);
            values.given |= 1u << channel;
        }
        Move(part, values);
    }
    // Parts that this clip does not move go back to their rest placement, along the same fade.
    for (std::size_t i = 0; isSettling && i < parts.size(); ++i) {
        if (parts[i].movedBy == &state) continue;
        Values values;
        values.given = parts[i].changed & (Values::placement | 1u << AnimationClip::active);
        values.of[AnimationClip::active] = parts[i].restActive;
        Move(parts[i], values);
    }
    // Evaluated after the parts have moved, so the last pass runs with the full share. Without a
    // fade a single pass is enough.
    isSettling &= fadeElapsed < fadeSeconds;
}

void Animation::Move(Part& part, const Values& values) const {
    SceneObject* const object = part.object.Get();
    if (!object) return;
    const float share = fadeSeconds > 0 ? Eased(Ease::sineInOut, std::min(fadeElapsed, fadeSeconds), fadeSeconds) : 1;
    if (values.Has(AnimationClip::atX)) {
        Vec3 at = object->LocalPosition();
        for (int i = 0; i < 3; ++i) {
            // Position is handled per axis: an axis without a curve keeps its current value, so
            // other code can drive it. Turn and scale are replaced as a whole.
            if (values.Has(AnimationClip::atX + i, 1)) at[i] = part.rest.at[i] + values.of[AnimationClip::atX + i];
        }
        object->SetLocalPosition(Lerp(part.last.at, at, share));
    }
    if (values.Has(AnimationClip::turnX)) {
        const Quat turn = part.rest.turn * FromEuler(values.Three(AnimationClip::turnX));
        object->SetLocalRotation(share < 1 ? Slerp(part.last.turn, turn, share) : turn);
    }
    if (values.Has(AnimationClip::scaleX)) {
        object->SetLocalScale(Lerp(part.last.scale, part.rest.scale * values.Three(AnimationClip::scaleX), share));
    }
    // Remembered after moving, so that BindPart() and Begin() can tell our own placement from one
    // set by other code.
    if (part.path.empty()) part.shown = PlacementOf(*object);
    if (values.Has(AnimationClip::red, 4)) Paint(part, values);
    if (values.Has(AnimationClip::active, 1)) object->SetActive(values.of[AnimationClip::active] > 0.5f);
}

/// Widgets have a colour of their own. A model first gets its own material, because it shares the old one with others.
void Animation::Paint(Part& part, const Values& values) {
    const Colour colour(values.of[AnimationClip::red], values.of[AnimationClip::green], values.of[AnimationClip::blue],
                        values.of[AnimationClip::alpha]);
    if (auto* widget = part.object->Get<Widget>()) widget->SetColour(colour);
    auto* renderer = part.object->Get<MeshRenderer>();
    if (!renderer) return;
    if (!part.paint) part.paint = renderer->OwnMaterial();
    part.paint->colour = colour;
}

// ---- visibility

void Animation::Watch() {
    for (MeshRenderer* renderer : Owner().GetAllBelow<MeshRenderer>(true)) {
        renderers.push_back(renderer);
        renderer->visibilityChanged.Add(this, &Animation::OnSight);
    }
    OnSight(true);
}

void Animation::OnSight(bool) {
    // The argument is ignored, because one renderer going out of sight says nothing about the
    // others.
    isSeen = std::any_of(renderers.begin(), renderers.end(), [](const auto& renderer) { return renderer && renderer->IsVisible(); });
    if (isSeen) GoOn();
}

void Animation::SetCulling(Culling to) {
    culling = to;
    if (culling == Culling::whenSeen && renderers.empty()) Watch();
    // Wakes a resting clip under the new setting; if it may still rest, Step() puts it back to
    // rest.
    GoOn();
}

void Animation::GoOn() {
    if (!current || !current->IsResting()) return;
    current->Wake();
    playing.Add(this);
}

}  // namespace engine
