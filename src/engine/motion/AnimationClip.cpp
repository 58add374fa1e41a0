/*
 * Turns the text form of a clip into keyed curves, and evaluates them. A field of a part selects a
 * row of trackNames, ReadTracks() splits its text into one list of keys per channel, and the Curve
 * constructor works out the slopes from that list once. At() then only reads, so a curve can be
 * sampled at any time and in any order. Its divisions rely on times that rise from key to key,
 * which ReadTracks() enforces. Events are kept in a shared list that is replaced as a whole and
 * not altered in place.
 */
#include "engine/motion/AnimationClip.h"
#include <algorithm>
#include <optional>
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"

namespace engine {

// ---- curves

/// A curve that ends with its first value is treated as closed, so that a loop has no dent where it repeats.
Curve::Curve(std::vector<Key> all) : keys(std::move(all)) {
    const int last = int(keys.size()) - 1;
    // Keys at the same time would divide by zero, so the stretch between them counts as level.
    const auto steepness = [&](int key) {  // slope from this key to the next
        const float seconds = keys[key + 1].at - keys[key].at;
        return seconds > 0 ? (keys[key + 1].value - keys[key].value) / seconds : 0;
    };
    // Two keys with equal values are just a level line, so a closed curve needs at least three.
    const bool isCircle = last > 1 && keys[0].value == keys[last].value;
    for (int i = 0; i <= last; ++i) {
        const bool isEnd = i == 0 || i == last;
        if (isEnd && !isCircle) continue;
        // At both ends of a closed curve, the last stretch comes before and the first one after,
        // so the two ends get the same slope.
        const float before = steepness(i == 0 ? last - 1 : i - 1), after = steepness(i == last ? 0 : i);
        if (before * after <= 0) continue;  // a turning point
        const float least = std::min(std::abs(before), std::abs(after));
        // The mean of both slopes, but at most three times the flatter one, so that a smooth curve
        // does not overshoot its keys. Slopes of 1 and 9 have the mean 5, which is cut to 3.
        keys[i].slope = std::clamp((before + after) / 2, -3 * least, 3 * least);
    }
}

// Looks for the first key later than `time`. That key decides how the stretch leading to it is
// covered. Before the first key and after the last, the value stays that of the nearest key.
float Curve::At(float time) const {
    auto next = keys.begin();  // linear search, since most curves have two or three keys
    while (next != keys.end() && next->at <= time) ++next;
    if (next == keys.begin()) return keys.front().value;
    const Key& from = *(next - 1);
    // A jump keeps the earlier value until the key's own time. At exactly that time, the search
    // has already moved on and the key is `from`.
    if (next == keys.end() || next->way == Way::jump) return from.value;
    const float seconds = next->at - from.at, part = (time - from.at) / seconds;
    if (next->way == Way::eased) {
        return from.value + (next->value - from.value) * (next->ease == Ease::linear ? part : Eased(next->ease, part, 1));
    }
    // A cubic Hermite curve, which meets both keys with their slopes. Slopes are per second while
    // `part` runs from 0 to 1, hence the factor `seconds`. With two slopes of 0, the middle is the
    // mean of both values.
    const float rest = 1 - part;
    return from.value * rest * rest * (1 + 2 * part) + next->value * part * part * (1 + 2 * rest) +
           seconds * part * rest * (from.slope * rest - next->slope * part);
}

// ---- reading them from text

namespace {

/// The name of a curve in templates, and the channels that it sets.
struct TrackName {
    std::string_view name;
    int first, count;
};
// Rows with several channels depend on the order of AnimationClip::Channel: "turn" begins at turnX
// and also fills the two channels after it.
constexpr TrackName trackNames[] = {
    {"at", AnimationClip::atX, 3},         {"at.x", AnimationClip::atX, 1},       {"at.y", AnimationClip::atY, 1},
    {"at.z", AnimationClip::atZ, 1},       {"turn", AnimationClip::turnX, 3},     {"turn.x", AnimationClip::turnX, 1},
    {"turn.y", AnimationClip::turnY, 1},   {"turn.z", AnimationClip::turnZ, 1},   {"scale", AnimationClip::scaleX, 3},
    {"scale.x", AnimationClip::scaleX, 1}, {"scale.y", AnimationClip::scaleY, 1}, {"scale.z", AnimationClip::scaleZ, 1},
    {"active", AnimationClip::active, 1},  {"colour", AnimationClip::red, 4},
};

// Cuts the next word off the front of `text`. Repeated separators count as one, and an empty
// result means that the text is used up. The word is a view into the same characters, so nothing
// is copied.
std::string_view NextWord(std::string_view& text, char separator = ' ') {
    while (!text.empty() && text.front() == separator) text.remove_prefix(1);
    const std::string_view word = text.substr(0, text.find(separator));
    text.remove_prefix(word.size());
    return word;
}

/// Reads "1,2,3", a single number for all components, or a colour.
bool ReadValue(std::string_view word, const TrackName& track, float* values) {
    if (track.first == AnimationClip::red) {
        const std::optional<Colour> colour = Colour::Parse(word);
        if (colour) values[0] = colour->r, values[1] = colour->g, values[2] = colour->b, values[3] = colour->a;
        return colour.has_value();
    }
    int count = 0;
    while (!word.empty()) {
        const std::optional<float> number = ParseFloat(NextWord(word, ','));
        // Checked before the value is stored, so surplus numbers make the text invalid and never
        // reach the array.
        if (!number || count == track.count) return false;
        values[count++] = *number;
    }
    // A scale of "2" becomes 2,2,2. Two numbers for three channels are refused.
    if (count == 1) std::fill(values + 1, values + track.count, values[0]);
    return count == 1 || count == track.count;
}

// The position of a name in the text of the enumeration is its number. "linear" gives a straight
// line, unlike a key without a word, which stays smooth. "jump" is not an Ease, so it passes
// through the whole loop and is accepted at the end.
bool ReadWay(std::string_view word, Curve::Key& key) {
    key.way = word == "jump" ? Curve::Way::jump : Curve::Way::eased;
    std::string_view names = EnumText(Ease());
    for (int i = 0; !names.empty(); ++i) {
        std::string_view name = NextWord(names, ',');
        if (NextWord(name) == word) {
            key.ease = Ease(i);
            return true;
        }
    }
    return word == "jump";
}

/// Reads "0 1,1,1  .5 2,2,2 quadOut": times with values, each with an optional way to reach it. A value alone is constant.
bool ReadTracks(std::string_view text, const TrackName& name, std::vector<AnimationClip::Track>& tracks) {
    std::vector<Curve::Key> keys[4];
    // Text without a space has no times, so it becomes a single key at time 0.
    const bool isConstant = text.find(' ') == text.npos;
    std::string_view word = isConstant ? "0" : NextWord(text);
    while (!word.empty()) {
        const std::optional<float> time = ParseFloat(word);
        float values[4] = {};
        // Times must rise strictly. All channels share them, so looking at the first list is
        // enough.
        if (!time || (!keys[0].empty() && *time <= keys[0].back().at) || !ReadValue(NextWord(text), name, values)) return false;
        Curve::Key key{*time, 0};
        // An object is either active or not, so there is nothing to blend. "0 0  .1 1" switches it
        // on at .1 and not gradually before.
        if (name.first == AnimationClip::active) key.way = Curve::Way::jump;
        word = NextWord(text);
        // Whatever is not a number here must be the way to reach this key; a number is already the
        // time of the next one.
        if (!word.empty() && !ParseFloat(word)) {
            if (!ReadWay(word, key)) return false;
            word = NextWord(text);
        }
        for (int i = 0; i < name.count; ++i) {
            key.value = values[i];
            keys[i].push_back(key);
        }
    }
    for (int i = 0; i < name.count; ++i) tracks.push_back({AnimationClip::Channel(name.first + i), Curve(std::move(keys[i]))});
    return true;
}

}  // namespace

static bool ReadField(AnimationClip::Parts& to, const Node& node, Loading& in) {
    bool isRight = true;
    for (const Node& item : node) {
        AnimationClip::Part& part = to.emplace_back();
        part.path = item.value == "." ? "" : item.value;
        for (const Node& field : item) {
            const auto name =
                std::find_if(std::begin(trackNames), std::end(trackNames), [&](auto& track) { return track.name == field.name; });
            if (name == std::end(trackNames)) {
                // Reading goes on after a failure, so the remaining curves are still checked.
                isRight = in.Fail(field, "a part has no such curve");
            } else if (!ReadTracks(field.value, *name, part.tracks)) {
                isRight = in.Fail(field, "a curve is a list of times and values: \"0 1,1,1  0.5 2,2,2 quadOut\"");
            }
        }
    }
    return isRight;
}

static bool ReadField(AnimationClip::Events& to, const Node& node, Loading& in) {
    std::vector<ClipEvent> events;
    const bool isRight = FieldOf<std::vector<ClipEvent>>::Read(events, node, in);
    to = std::make_shared<const std::vector<ClipEvent>>(std::move(events));
    return isRight;
}

/// Keeps both text and number, because only the operation knows which of them it needs.
static bool ReadField(Value& to, const Node& node, Loading&) {
    to.text = node.value;
    // Text that is not a number is no error here; its number is 0.
    to.number = ParseFloat(node.value).value_or(0);
    return true;
}

DESCRIBE_RECORD(ClipEvent) { FIELDS(at, call, value); }

DESCRIBE_RECORD(AnimationClip) {
    FIELDS(length);
    FIELDS(wrap, settles, parts, events);
}

// ---- the clip

std::string_view AnimationClip::Name() const {
    // Without a slash, rfind() gives npos, and adding 1 wraps it to 0, so the whole path is the
    // name.
    const std::string_view path = Path();
    return path.substr(path.rfind('/') + 1);
}

// A length from the template wins, even if it is shorter than the curves. Otherwise the latest key
// of all tracks counts; events do not extend the clip. Constant curves end at 0, so a clip made
// only of them has length 0. The search runs on every call.
float AnimationClip::Length() const {
    if (length > 0) return length;
    float last = 0;
    for (const Part& part : parts) {
        for (const Track& track : part.tracks) last = std::max(last, track.curve.Length());
    }
    return last;
}

// Copies the list before adding to it, so whoever still holds the earlier pointer can go on
// reading it unchanged. The new event goes to the end, whatever its time.
void AnimationClip::AddEvent(ClipEvent event) {
    auto more = std::make_shared<std::vector<ClipEvent>>(*events);
    more->push_back(std::move(event));
    events = std::move(more);
}

}  // namespace engine
