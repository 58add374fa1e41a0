/*
 * Turns the text of a recorded run into a list of typed actions, or into an empty list if one
 * record fails. ReadRun() passes each record to Read(), which looks up the action by the first
 * field, takes the time from the last one and lets ReadPayload() fill the optional members of that
 * action. Values are read through Fields, which notes a bad one in isBroken and carries on with a
 * substitute. Read() checks that flag once, after the last field, so the readers in between need
 * no error handling.
 */
#include "modes/ghost/GhostHistory.h"
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <span>
#include "core/constants/Constants.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"

namespace pimlo {

using engine::Quat;
using engine::Vec3;

namespace {

/// Reads the fields of one record. A missing, unreadable or implausible value sets isBroken.
class Fields {
public:
    explicit Fields(std::string_view record) : fields(engine::Split(record, "|")) {}

    std::string_view Text(std::size_t at) {
        if (at < fields.size()) return fields[at];
        isBroken = true;
        return "";
    }
    float Number(std::size_t at, float low = -MOST, float high = MOST) { return Check(engine::ParseFloat(Text(at)), low, high); }
    int Whole(std::size_t at, int low, int high) { return Check(engine::ParseInt(Text(at)), low, high); }
    // Any text but "1" means false; only an absent field breaks the record.
    bool Flag(std::size_t at) { return Text(at) == "1"; }
    Vec3 Vector(std::size_t at) {
        // An unreadable vector becomes 10,001 on each axis, just outside the limit, so the loop
        // below rejects it like one that is too far away.
        const Vec3 found = ToVector3(Text(at)).value_or(Vec3(FARTHEST + 1));
        for (int i = 0; i < 3; ++i) Check(std::optional(found[i]), -FARTHEST, FARTHEST);
        return found;
    }
    Quat Rotation(std::size_t at) { return engine::FromEuler(Vector(at)); }
    template <std::size_t N>
    std::array<float, N> List(std::size_t at) {
        const std::vector<float> found = ToFloatArray(Text(at));
        std::array<float, N> values{};
        // Too few values break the record, while surplus ones are ignored: "1,2,3,4" read as
        // List<3> gives 1, 2, 3.
        if (found.size() < N) isBroken = true;
        for (std::size_t i = 0; i < std::min(N, found.size()); ++i) values[i] = Check(std::optional(found[i]), -MOST, MOST);
        return values;
    }
    /// Any other number of values counts as standing still.
    GhostHistory::MoveParam Move(std::size_t at) {
        // Six commas mean seven values. They are counted first because List<7>() would break the
        // record on a shorter text.
        return std::ranges::count(Text(at), ',') == 6 ? List<7>(at) : GhostHistory::MoveParam{};
    }
    // Counts from the end, since the number of fields before the time differs between actions and
    // even between two turns.
    float Time() { return Number(fields.size() - 1, 0, LONGEST); }

    bool isBroken = false;

private:
    static constexpr float MOST = 100;         // limit of speeds in blocks per second, and of factors
    static constexpr float FARTHEST = 10'000;  // blocks from the origin
    static constexpr float LONGEST = 3600;     // seconds

    /// NaN fails the comparisons, too.
    template <class T>
    T Check(std::optional<T> found, T low, T high) {
        if (found && *found >= low && *found <= high) return *found;
        isBroken = true;
        return low;
    }

    std::vector<std::string_view> fields;
};

/// Only checks the settings in the start record. ParamControl::InitGhost() parses them.
void CheckStart(Fields& in) {
    // Fields 3 to 12 are the ten fields of CarSetting::ToString() in the same order, so a change
    // there needs one here. The values are dropped; only isBroken counts.
    for (std::size_t at : {1, 2, 5, 8, 10}) in.Number(at, 0);  // gravity, friction, accelerations
    for (std::size_t at : {4, 7}) in.Number(at, 0.1f);         // speeds
    for (std::size_t at : {3, 11}) in.Whole(at, 1, 1000);      // energy, jumps
    in.List<5>(6);                                             // gears
    in.List<3>(9);                                             // penalties
    in.List<4>(12);                                            // slopes
}

void ReadTurn(Fields& in, GhostHistory& to, bool hasSync) {
    constexpr int brokenCombo = -1;
    // The sign of the amount is dropped: -2 is stored as 2, while 3 or -3 breaks the record.
    to.turnParam = {in.Number(2), in.Whole(3, 0, 3), std::abs(in.Whole(4, -2, 2)), in.Whole(5, brokenCombo, 100'000)};
    // A turn with sync values has nine fields: key, position, four turn values, two lists and the
    // time. With only seven, field 6 is already the time, and List<3>(7) would break the record.
    if (!hasSync) return;
    to.moveParam = in.Move(6);
    to.jumpParamP = in.List<3>(7);
}

void ReadPayload(Fields& in, GhostHistory& to, std::size_t count) {
    using enum TYPE_GHOST_ACTION;
    switch (to.actionType) {
        case gameStart:
            return CheckStart(in);
        case actJumpC:
            return void(to.jumpParamC = {in.Number(2), in.Number(3)});
        case actJumpP:
            to.moveParam = in.Move(2);
            return void(to.jumpParamP = in.List<3>(3));
        case actTurn:
            return ReadTurn(in, to, count >= 9);
        case actPause:
            to.pauseParam = in.Flag(2);
            // Only the end of a pause carries movement values; at its beginning moveParam stays
            // unset.
            if (!*to.pauseParam) to.moveParam = in.Move(4);
            return;
        case actTeleport:
            to.moveParam = in.Move(5);
            return void(to.teleportParam = {in.Vector(2), in.Vector(3), in.Vector(4)});
        case actRevive:
            return void(to.reviveParam = {in.Vector(2), in.Rotation(3), in.Number(4), in.Whole(5, 0, 100'000)});
        case actAlign:
            return void(to.alignParam = {in.Vector(1), in.Vector(2), in.Whole(3, -1, 1), in.Number(4)});
        case paramSpeedEnergy:
            return void(to.speedEnergyParam = in.Number(2));
        case timeParamFever:
            return void(to.timeFeverParam = in.Flag(2));
        case timeParamGiant:
            return void(to.timeGiantParam = in.Flag(2));
        case timeParamSpeedMax:
            return void(to.timeSpeedMax = in.Number(3, 0.1f));
        case timeParamAcc:
            return void(to.timeAccParam = in.Number(3, 0));
        case timeParamGravity:
            return void(to.timeGravityParam = in.Number(3, 0));
        case timeParamJump:
            return void(to.timeJumpParam = in.Whole(3, 1, 1000));
        case hitObsEnvOnceEnter:
            return void(to.hitObsEnvOnceEnter = in.Number(2));
        case hitObsEnvStayEnter:
            return void(to.hitObsEnvStayEnter = {in.Vector(2), in.Vector(3)});
        case gameInit:
        case gameEnd:
        case actJump1:
        case actJumpX:
        case hitObsDeath:
        case hitObsEnvOnceExit:
        case hitObsEnvStayExit:
            return;
    }
}

}  // namespace

std::optional<GhostHistory> GhostHistory::Read(std::string_view record) {
    Fields in(record);
    const auto found = Constants::GHOST_KEY_TO_ACTION.find(in.Text(0));
    if (found == Constants::GHOST_KEY_TO_ACTION.end()) return std::nullopt;
    GhostHistory history{.actionType = found->second, .actionTime = in.Time()};
    // Relies on the order of the enumerators: an action with a greater value than gameStart must
    // have a position in field 1.
    const bool isPlaced = history.actionType > TYPE_GHOST_ACTION::gameStart;
    if (isPlaced) history.actionPos = in.Vector(1);
    ReadPayload(in, history, std::size_t(std::ranges::count(record, '|')) + 1);
    return in.isBroken ? std::nullopt : std::optional(history);
}

static bool HasArrived(const std::vector<GhostHistory>& run) { return !run.empty() && run.back().actionType == TYPE_GHOST_ACTION::gameEnd; }

std::vector<GhostHistory> GhostHistory::ReadRun(const std::vector<std::string>& records) {
    std::vector<GhostHistory> run;
    for (const std::string& record : records) {
        const std::optional<GhostHistory> history = Read(record);
        const bool isFirst = run.empty();
        // Both sides must agree: the first record has to be the start, and no later one may be.
        if (!history || isFirst != (history->actionType == TYPE_GHOST_ACTION::gameStart)) return {};
        // Equal times are fine, so several actions may share a moment, but a step back such as
        // 12.5 to 12.4 is not. Nothing may follow gameEnd, so the time of the last record is the
        // finish time that CarGhost::EndTime() returns.
        const bool isOutOfOrder = !isFirst && (history->actionTime < run.back().actionTime || HasArrived(run));
        if (isOutOfOrder) return {};
        run.push_back(*history);
    }
    // Runs that never reach the finish are rejected, too.
    return HasArrived(run) ? run : std::vector<GhostHistory>();
}

}  // namespace pimlo
