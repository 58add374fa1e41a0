#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

enum class TYPE_GHOST_ACTION;

/// One action of a recorded run, parsed for the replay. Values that an action doesn't have stay unset.
///
/// Runs come from other players and cannot be trusted. A value that the game would never write invalidates the whole run.
struct GhostHistory {
    using Vec3 = engine::Vec3;
    using Quat = engine::Quat;

    /// Of a jump by CarControl::JumpCustom().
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
    /// Arguments of ParamControl::ProcAlign().
    struct AlignParam {
        Vec3 car{0}, sign{0};
        int to = 0;
        float signHalf = 0;
    };
    struct HitObsEnvStayEnter {
        Vec3 pushClampOffset{0}, pushOffset{0};
    };
    using MoveParam = std::array<float, 7>;   // for pimlo::MoveParam::Sync()
    using JumpParamP = std::array<float, 3>;  // for pimlo::JumpParam::Sync()

    /// Parses one record without its "@". Returns nothing if it is invalid.
    static std::optional<GhostHistory> Read(std::string_view record);
    /// Parses the records of a run, from the start record on. Returns an empty list if any of them is invalid.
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
    std::optional<bool> pauseParam, timeFeverParam, timeGiantParam;     // true = begins, false = ends
    std::optional<float> speedEnergyParam, hitObsEnvOnceEnter;          // speed after the action
    std::optional<float> timeSpeedMax, timeAccParam, timeGravityParam;  // new value in CarSetting
    std::optional<int> timeJumpParam;
};

}  // namespace pimlo
