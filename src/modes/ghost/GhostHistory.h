#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

enum class TYPE_GHOST_ACTION;

/// One action of a recorded run, ready to be played. What an action does not carry stays unset.
///
/// Runs come from other players: whatever no game of ours would write makes the whole run unreadable.
struct GhostHistory {
    using Vec3 = engine::Vec3;
    using Quat = engine::Quat;

    struct JumpParamC {
        float downSpeed = 0, forwardSpeed = 0;  // factors
    };
    struct TurnParam {
        float speed = 0;
        int dirIdx = 0, amount = 0, comboCount = 0;
    };
    struct TeleportParam {
        Vec3 from{0}, to{0}, toRot{0};
    };
    struct ReviveParam {
        Vec3 pos{0};
        Quat rot = engine::noRotation;
        float spd = 0;
        int pathIdx = 0;
    };
    struct AlignParam {
        Vec3 car{0}, sign{0};
        int to = 0;
        float signHalf = 0;
    };
    struct HitObsEnvStayEnter {
        Vec3 pushClampOffset{0}, pushOffset{0};
    };
    using MoveParam = std::array<float, 7>;   // as pimlo::MoveParam::Sync takes them
    using JumpParamP = std::array<float, 3>;  // as pimlo::JumpParam::Sync does

    /// A record without its "@".
    static std::optional<GhostHistory> Read(std::string_view record);
    /// All of a run, from its start record on; none if one of them is broken.
    static std::vector<GhostHistory> ReadRun(const std::vector<std::string>& records);

    TYPE_GHOST_ACTION actionType{};
    float actionTime = 0;  // seconds of the race
    Vec3 actionPos{0};
    std::optional<JumpParamC> jumpParamC;
    std::optional<JumpParamP> jumpParamP;
    std::optional<MoveParam> moveParam;
    std::optional<TurnParam> turnParam;
    std::optional<TeleportParam> teleportParam;
    std::optional<ReviveParam> reviveParam;
    std::optional<AlignParam> alignParam;
    std::optional<HitObsEnvStayEnter> hitObsEnvStayEnter;
    std::optional<bool> pauseParam, timeFeverParam, timeGiantParam;     // it begins, or it ends
    std::optional<float> speedEnergyParam, hitObsEnvOnceEnter;          // the speed that was left
    std::optional<float> timeSpeedMax, timeAccParam, timeGravityParam;  // what the setting becomes
    std::optional<int> timeJumpParam;
};

}  // namespace pimlo
